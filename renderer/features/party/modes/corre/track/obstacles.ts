import { BoxGeometry, type BufferGeometry, Group, type Material, type Object3D, PlaneGeometry } from 'three'
import type { RunnerObstacle } from '#shared/party/levels/runner.ts'
import { isDuct } from '#shared/party/levels/runner-lookup.ts'
import { RUNNER_RULES } from '#shared/party/runner-rules.ts'
import { addMesh, addUnshadowed, roundedBox } from '../../../core/models.ts'
import { addStripe } from './ground.ts'
import { RUNNER_TRACK_Z, type TrackParts } from './parts.ts'

const { BOX, WALL_TOP, GLASS_Y, GLASS_TOP } = RUNNER_RULES
const HIGH_SAW = 1.4
const SAW_Z = -0.1

export interface ObstacleModel {
  group: Group
  /** Of a saw: what bobs, and what turns. */
  saw?: { mount: Object3D; blade: Object3D }
}

const addSolid = (parent: Object3D, geometry: BufferGeometry, material: Material, ...place: number[]) =>
  Object.assign(addMesh(parent, geometry, material, ...place), { receiveShadow: true })

/** Its group stands on the track at the obstacle's x. A gap's is empty. */
export function buildObstacle(obstacle: RunnerObstacle, parts: TrackParts): ObstacleModel {
  const { mats, geos } = parts
  const group = new Group().translateX(obstacle.x)

  switch (obstacle.k) {
    case 'box':
      for (let column = 0; column < obstacle.w; column++)
        for (let row = 0; row < obstacle.h; row++) {
          const askew = ((7 * column + 3 * row) % 5) * 0.012 - 0.024
          addSolid(group, geos.box, mats.crate, (column + 0.5) * BOX, (row + 0.5) * BOX, -0.3, 0, askew)
        }
      break
    case 'saw': {
      const { y, r } = obstacle
      const blade = new Group()
      const mount = new Group().add(blade).translateY(y).translateZ(SAW_Z)
      addSolid(blade, geos.blade, mats.steel).scale.setScalar(r)
      addSolid(blade, geos.hub, mats.red)
      if (y > HIGH_SAW) addSolid(mount, geos.pole, mats.dark, 0, 4, -0.1).scale.y = 8
      else addSolid(group, new BoxGeometry(2.2 * r, 0.05, 0.3), mats.dark, 0, 0.01, SAW_Z)
      return { group: group.add(mount), saw: { mount, blade } }
    }
    case 'hole': {
      const { w, y: sill, h } = obstacle
      for (const [from, to] of [
        [0, sill],
        [sill + h, WALL_TOP],
      ])
        addSolid(group, roundedBox(w, to - from, 2.3, 0.05), mats.wall, w / 2, (from + to) / 2, -0.75)
      const bar = new BoxGeometry(w + 0.12, 0.12, 0.05)
      for (const y of [sill, sill + h]) addUnshadowed(group, bar, mats.ring, w / 2, y, 0.42)
      addStripe(group, parts, w, w / 2, sill - 0.1, 0.42)
      break
    }
    case 'plat': {
      const { w, y, h } = obstacle
      const hangs = isDuct(obstacle)
      addSolid(
        group,
        roundedBox(w, h, 3, 0.06),
        hangs ? mats.duct : mats.plat,
        w / 2,
        y + h / 2,
        RUNNER_TRACK_Z,
      )
      addStripe(group, parts, w, w / 2, hangs ? y + 0.1 : y + h - 0.08, 1.01)
      if (!hangs) addSolid(group, geos.pole, mats.dark, w / 2, (y - 6) / 2, -1.4).scale.y = y + 6
      break
    }
    case 'glass':
      group.position.z = RUNNER_TRACK_Z
      addUnshadowed(group, geos.pane, mats.glass, 0, (GLASS_TOP + GLASS_Y) / 2)
      addUnshadowed(group, geos.edge, mats.glassEdge, 0, GLASS_Y)
      addSolid(group, geos.beam, mats.dark, 0, GLASS_TOP + 0.15)
      addUnshadowed(group, new PlaneGeometry(0.08, 2.4), mats.shine, 0, 2.6, 1.61, 0, 0, 0.5)
      break
    case 'gap':
  }
  return { group }
}
