import { ConeGeometry, Mesh, MeshBasicMaterial, PlaneGeometry, type Scene, SRGBColorSpace } from 'three'
import { idsOf } from '#shared/tables.ts'
import { HOUSE_ROOM, HOUSE_SPOTS } from '#shared/world/farm/land/interiors.ts'
import { ShapeBuilder } from '../../../../stage/shapes/shape-builder.ts'
import type { StageKit } from '../../../../stage/stage-kit.ts'
import { mirroredSky } from '../../../../stage/view/palette.ts'
import { createRoom, hangLamp, inRoom } from '../room.ts'
import { FURNITURE } from './furniture.ts'
import { addWalls, houseFront } from './walls.ts'

const FIRE = 9

/** The farmhouse from inside, with a live fire and the sky of the hour in its window. */
export function buildHouseRoom(
  { keep, propMat, structMat, onFrame }: StageKit,
  isSeen: () => boolean,
): Scene {
  const room = createRoom(HOUSE_ROOM, {
    background: '#1e1610',
    sky: ['#fff3df', '#7a5636', 1.5],
    sun: ['#ffeccc', 1.2, [-5, 20, 10]],
  })
  const { inside, width, depth } = room
  hangLamp(room, '#ffd9a0', [6, 14, 1.4], [0, 3.6, 0])

  const walls = new ShapeBuilder()
  addWalls(walls, width, depth, inRoom(HOUSE_ROOM, HOUSE_SPOTS.calendario).x)
  for (const id of idsOf(FURNITURE)) FURNITURE[id](walls, inRoom(HOUSE_ROOM, HOUSE_SPOTS[id]))
  const windowX = inRoom(HOUSE_ROOM, HOUSE_SPOTS.cama).x + 1.1
  const sky = keep(new MeshBasicMaterial({ name: 'window' }))
  const pane = new Mesh(keep(new PlaneGeometry(1.5, 1.3)), sky)
  pane.position.set(windowX, 2.55, -depth / 2 + 0.05)
  inside.add(
    new Mesh(keep(walls.geometry()), propMat),
    new Mesh(keep(houseFront(width, depth, windowX).geometry()), structMat),
    pane,
  )

  const hearth = inRoom(HOUSE_ROOM, HOUSE_SPOTS.lareira)
  const glow = hangLamp(room, '#ff9a4a', [FIRE, 12, 1.5], [hearth.x - 0.6, 1, hearth.z])
  const fire = keep(new MeshBasicMaterial({ name: 'fire', color: '#ff9a2e' }))
  const cone = keep(new ConeGeometry(0.26, 0.8, 6))
  const flames = [-0.3, 0, 0.3].map((aside) => {
    const flame = new Mesh(cone, fire)
    flame.position.set(hearth.x - hearth.w / 2 - 0.08, 0.68, hearth.z + aside)
    inside.add(flame)
    return flame
  })
  onFrame(({ t, night }) => {
    if (!isSeen()) return
    mirroredSky(sky.color, night)
    glow.intensity = FIRE * (0.85 + 0.1 * Math.sin(11 * t) + 0.06 * Math.sin(23 * t))
    fire.color.setHSL(0.08 + 0.012 * Math.sin(7 * t), 1, 0.56, SRGBColorSpace)
    for (const { scale, position } of flames) scale.y = 0.85 + 0.22 * Math.sin(13 * t + 9 * position.z)
  })
  return room.scene
}
