import { Group, type Sphere } from 'three'
import { Solids } from '../../../core/blocks/solids.ts'
import { mergeAlike } from '../../../core/models.ts'
import { addBalloons, addBunting, addBushes, addLandscape, addPads, addRoof } from './decoration.ts'
import { buildFurniture } from './furniture.ts'

/** Each faces the centre. */
export const SPAWNS = [
  [0, 13],
  [0, -13],
  [14, 0],
  [-6, 6],
  [6, -5],
  [-14, 14.5],
  [15, 15],
  [-4, -15.5],
].map(([x, z]) => ({ x, z, yaw: Math.atan2(-x, -z) }))

export const PADS = [
  { x: -12, z: 6 },
  { x: 13.5, z: -4.5 },
]

export interface PlayroomMap {
  root: Group
  solids: Solids
  /** The bushes: they hide names, and stop neither bodies nor potatoes. */
  cover: Sphere[]
  /** `t` is in seconds. */
  tick: (t: number) => void
}

export function buildPlayroom(shadows: boolean): PlayroomMap {
  const furniture = buildFurniture(shadows)
  const solids = new Solids(furniture)
  mergeAlike(furniture)
  const root = new Group().add(furniture)
  addRoof(root, shadows)
  addBunting(root)
  addLandscape(root)
  const cover = addBushes(root)
  const animations = [addPads(root, PADS), addBalloons(root)]
  return { root, solids, cover, tick: (t) => animations.forEach((animate) => animate(t)) }
}
