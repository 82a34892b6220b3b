import type { SdfModel } from '../../core/rig/sdf.ts'
import { mirrorX, type Vec3 } from '../../core/vec.ts'
import { lineOnSkin, type Line } from './coat-lines.ts'
import { skullOf } from './head.ts'

/** On the left side of a tabby's head. */
const LINES: readonly Line[] = [
  // The M on the forehead, which runs on over the crown.
  [
    [[2.6, 9, 17.5], 1.2],
    [[3.2, 17, 12], 1.6],
    [[3.6, 23, 3], 1.8],
    [[4.2, 27, -10], 1.9],
    [[4.8, 27, -25], 2],
    [[5.2, 22, -40], 1.8],
  ],
  [
    [[7.5, 6, 18], 1.1],
    [[9, 12, 15.5], 1.5],
    [[10, 19, 9], 1.7],
    [[11, 25, -4], 1.8],
    [[12, 26, -20], 1.8],
    [[12.5, 21, -37], 1.6],
  ],
  // Over the eye, and from its outer corner.
  [
    [[12.5, 12, 14.5], 0.9],
    [[18, 14, 11], 1.1],
    [[23, 12, 6], 0.7],
  ],
  [
    [[26, 1, 9], 1.3],
    [[32, 0, 1], 1.9],
    [[37, -4, -10], 2.1],
    [[38, -11, -21], 1.9],
    [[35, -17, -29], 1.4],
  ],
  // Over the cheek.
  [
    [[22, -11, 12], 1.1],
    [[29, -15, 4], 1.6],
    [[35, -19, -7], 1.7],
    [[36, -24, -17], 1.3],
  ],
  // Below the eye's inner corner.
  [
    [[11.5, -4, 19.5], 1],
    [[10.8, -9, 22.5], 0.9],
    [[10, -13, 24.5], 0.6],
  ],
]

const MIDDLE: Line = [
  [[0, 22, 6], 0.9],
  [[0, 27, -10], 1.5],
  [[0, 26, -26], 1.7],
  [[0, 21, -42], 1.6],
]

const mirrored = (line: Line): Line => line.map(([point, halfWidth]) => [mirrorX(point), halfWidth])

/** Metres to the nearest line, negative inside it. */
export function headLines(model: SdfModel): (point: Vec3) => number {
  const skull = skullOf(model)
  const toLines = [...LINES, ...LINES.map(mirrored), MIDDLE].map((line) => lineOnSkin(skull, line))
  return (point) => Math.min(...toLines.map((toLine) => toLine(point)))
}
