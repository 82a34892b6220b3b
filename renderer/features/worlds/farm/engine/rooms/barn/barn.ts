import { BoxGeometry, Mesh, MeshLambertMaterial } from 'three'
import { clamp } from '#shared/numbers.ts'
import { BARN_ROOM } from '#shared/world/farm/land/interiors.ts'
import type { StageKit } from '../../../../stage/stage-kit.ts'
import type { FarmController } from '../../farm-controller.ts'
import { createRoom, hangLamp, type Room } from '../room.ts'
import { barnFeeder, barnFront, barnShell, TROUGH } from './shell.ts'
import { barnStalls } from './stalls.ts'

/** The inside of the barn, still without its animals. */
export function buildBarnRoom(kit: StageKit): Room & Pick<FarmController, 'setFeeder'> {
  const { keep, propMat, structMat, r } = kit
  const room = createRoom(BARN_ROOM, {
    background: '#24170e',
    sky: ['#fff1d8', '#6a4428', 1.35],
    sun: ['#ffe2b0', 1.5, [-8, 24, 14]],
  })
  const { inside, width, depth } = room
  for (const side of [-1, 0, 1])
    hangLamp(room, '#ffc77a', [7, 18, 1.4], [(width / 3) * side, 4.2, side ? -depth / 6 : 0])
  inside.add(
    new Mesh(keep(barnShell(width, depth).geometry()), propMat),
    new Mesh(keep(barnFront(width, depth).geometry()), structMat),
    new Mesh(keep(barnStalls(width, r).geometry()), propMat),
    new Mesh(keep(barnFeeder(depth).geometry()), propMat),
  )

  const feed = new Mesh(
    keep(new BoxGeometry(3.2, 1, 0.5)),
    keep(new MeshLambertMaterial({ name: 'feed', color: '#c99a4a' })),
  )
  feed.visible = false
  inside.add(feed)
  return {
    ...room,
    setFeeder(fill) {
      const full = clamp(fill, 0, 1)
      feed.visible = full > 0
      feed.scale.y = Math.max(0.001, 0.4 * full)
      feed.position.set(TROUGH.x, 0.32 + 0.2 * full, TROUGH.z)
    },
  }
}
