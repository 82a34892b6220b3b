import { BARN_FEEDER, BARN_ROOM } from '#shared/world/farm/land/interiors.ts'
import { ShapeBuilder } from '../../../../stage/shapes/shape-builder.ts'
import { inRoom } from '../room.ts'

const WALL = '#9a3b2c'
const BEAM = '#6b3a22'
const WALL_HEIGHT = 9

/** By how much farther from the corner, and how much higher. */
const BALES = [
  [0, 0],
  [1.25, 0],
  [0.6, 0.7],
]

/** Floor, back and sides: the front is low, so that one can look in. */
export function barnShell(width: number, depth: number): ShapeBuilder {
  const back = -depth / 2
  const shell = new ShapeBuilder()
    .box(width + 0.8, 0.3, depth + 0.8, 0, -0.15, 0, '#b98452', { dark: 0 })
    .box(width + 0.8, WALL_HEIGHT, 0.4, 0, WALL_HEIGHT / 2, back - 0.2, WALL, { dark: 0.25 })
  for (let z = back + 0.35; z < depth / 2; z += 0.7) shell.box(width, 0.012, 0.04, 0, 0, z, '#8a5a32')
  for (let x = -width / 2; x <= width / 2; x += 1.2)
    shell.box(0.05, WALL_HEIGHT, 0.05, x, WALL_HEIGHT / 2, back, '#6e2a1e')
  for (const y of [3.2, 6.4]) shell.box(width, 0.35, 0.3, 0, y, back + 0.15, BEAM, { dark: 0.1 })
  for (const side of [-1, 1]) {
    const wall = (width / 2 + 0.2) * side
    shell.box(0.4, WALL_HEIGHT, depth + 0.8, wall, WALL_HEIGHT / 2, 0, '#8e3628', { dark: 0.25 })
    for (const y of [3.2, 6.4]) shell.box(0.3, 0.35, depth, wall - 0.35 * side, y, 0, BEAM, { dark: 0.1 })
    shell.box(3.4, 0.14, 1.2, (width / 2 - 1.7) * side, 7.18, back + 0.6, BEAM)
    shell.box(2.2, 1.6, 0.1, (width / 3) * side, 5.1, back + 0.08, '#ffe9a8', { dark: 0 })
    for (const [aside, up] of BALES)
      shell.box(1.2, 0.7, 0.85, (width / 2 - 1 - aside) * side, 7.6 + up, back + 0.6, '#f2c94c', {
        dark: 0.25,
      })
  }
  return shell
}

/** With an opening in the middle, where one comes in. */
export function barnFront(width: number, depth: number): ShapeBuilder {
  const front = new ShapeBuilder()
  const length = width / 2 - 3
  for (const side of [-1, 1]) {
    front.box(length, 1.1, 0.3, (3 + length / 2) * side, 0.55, depth / 2 + 0.15, WALL, { dark: 0.2 })
    for (const x of [3, width / 2 + 0.2]) front.box(0.4, 3.6, 0.4, x * side, 1.8, depth / 2 + 0.15, BEAM)
  }
  return front
}

const feeder = inRoom(BARN_ROOM, BARN_FEEDER)

/** Where the feed lies. */
export const TROUGH = { x: feeder.x, z: feeder.z + 0.3 }

/** The hopper with its trough, and the notice board above. */
export function barnFeeder(depth: number): ShapeBuilder {
  const { x, z } = feeder
  const wall = -depth / 2 + 0.1
  const model = new ShapeBuilder()
    .box(2.2, 2.6, 1.3, x, 1.3, z - 1.2, '#8a5634')
    .box(2.4, 0.2, 1.5, x, 2.7, z - 1.2, BEAM)
    .box(0.9, 0.5, 0.3, x, 0.35, z - 0.45, BEAM)
    .box(3.6, 0.28, 0.8, x, 0.14, TROUGH.z, '#9a6436')
    .box(3.3, 0.04, 0.6, x, 0.28, TROUGH.z, '#5a3520')
    .box(2.6, 1.7, 0.12, x, 4.6, wall, '#5b3b25')
    .box(2.3, 1.4, 0.06, x, 4.6, wall + 0.06, '#2f5a3a')
  for (const side of [-1, 1]) {
    model
      .box(3.6, 0.55, 0.1, x, 0.28, TROUGH.z + 0.35 * side, '#9a6436')
      .box(0.15, 0.55, 0.6, x + 1.725 * side, 0.28, TROUGH.z, '#9a6436')
  }
  for (const [aside, y] of [
    [-0.6, 4.85],
    [0.5, 4.4],
    [-0.3, 4.2],
  ])
    model.box(0.55, 0.42, 0.02, x + aside, y, wall + 0.1, '#f6efe0')
  return model
}
