import { vAdd, vScale, vSub, type Vec3 } from '../../core/vec.ts'

/** What the head's shapes and eyes are measured from. */
export const HEAD_ORIGIN: Vec3 = [0, 0.95, 0.8]

const HEAD_SCALE = 1.15

export const onHead = (x: number, y: number, z: number): Vec3 =>
  vAdd(HEAD_ORIGIN, vScale([x, y, z], HEAD_SCALE))

/** The face is told on a grid of its own, which is as wide as the individual's head. */
export interface HeadGrid {
  point: (x: number, y: number, z: number) => Vec3
  radii: (across: number, up: number, along: number) => Vec3
}

const ACROSS = 0.1
const UP = 0.112
const CENTRE: Vec3 = [0, 0.047, 0.05]

/** Metres that one step of the grid goes up or ahead. */
export const GRID_STEP = UP * HEAD_SCALE

export const headGrid = (width: number): HeadGrid => ({
  point: (x, y, z) => onHead(...vAdd(CENTRE, [ACROSS * width * x, UP * y, UP * z])),
  radii: (across, up, along) => vScale([ACROSS * width * across, UP * up, UP * along], HEAD_SCALE),
})

/** The head that the skeleton is laid into: a lioness'. */
export const USUAL_WIDTH = 1.12

/** Back from a place on the body to the grid, for any width. */
export function toGrid(point: Vec3): Vec3 {
  const [x, y, z] = vSub(vScale(vSub(point, HEAD_ORIGIN), 1 / HEAD_SCALE), CENTRE)
  return [x / ACROSS, y / UP, z / UP]
}
