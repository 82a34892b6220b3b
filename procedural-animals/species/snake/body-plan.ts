import { clamp, lerp } from '../../core/scalar.ts'
import { hermite } from '../../core/motion/easing.ts'
import type { Vec3 } from '../../core/vec.ts'
import type { SnakeParams, SnakeVariantId } from './variation.ts'

/** An adult of size 1, in metres. */
interface SnakeTable {
  /** From nose to tail tip. */
  length: number
  head: { length: number; width: number; height: number }
  /** Share of the length behind the vent. */
  tail: number
  /** Height of the body over its width. */
  flat: number
  /** Half its width by share of the body, from the head's base to the tail's tip. */
  halfWidths: readonly (readonly [share: number, metres: number])[]
  /** The left one; angles in radians, outward and upward. */
  eye: { r: number; at: Vec3; yaw: number; pitch: number }
  rattle?: { length: number; segments: number }
}

const SNAKE_BODY: Readonly<Record<SnakeVariantId, SnakeTable>> = {
  corn: {
    length: 1.2,
    head: { length: 0.034, width: 0.0185, height: 0.0112 },
    tail: 0.17,
    flat: 0.74,
    halfWidths: [
      [0, 0.0071],
      [0.05, 0.0076],
      [0.22, 0.0112],
      [0.45, 0.0135],
      [0.66, 0.0128],
      [0.8, 0.0098],
      [0.88, 0.0068],
      [0.95, 0.0036],
      [1, 0.0011],
    ],
    eye: { r: 0.0026, at: [0.006, 0.0027, 0.0205], yaw: 1.05, pitch: 0.2 },
  },
  rattlesnake: {
    length: 1.2,
    head: { length: 0.052, width: 0.038, height: 0.02 },
    tail: 0.075,
    flat: 0.64,
    halfWidths: [
      [0, 0.0092],
      [0.04, 0.0105],
      [0.2, 0.019],
      [0.46, 0.0265],
      [0.7, 0.0238],
      [0.86, 0.016],
      [0.92, 0.0112],
      [0.97, 0.0078],
      [1, 0.0062],
    ],
    eye: { r: 0.0029, at: [0.0133, 0.0052, 0.032], yaw: 1, pitch: 0.22 },
    rattle: { length: 0.05, segments: 7 },
  },
}

/** One individual's proportions, in metres at size 1. */
export interface SnakePlan extends Pick<SnakeTable, 'eye' | 'flat' | 'rattle'> {
  /** Factors on the table's head and girth. */
  headScale: number
  girth: number
  head: SnakeTable['head']
  /** From the head's base to the tail's tip. */
  bodyLength: number
  /** Share of the body behind the vent. */
  tail: number
  /** Half the width at a share of the body. */
  halfWidth: (share: number) => number
}

export function snakePlan({ variant, shape }: Pick<SnakeParams, 'variant' | 'shape'>): SnakePlan {
  const table = SNAKE_BODY[variant] ?? SNAKE_BODY.corn
  const { length = 1, girth = 1, head: headScale = 1, tail: tailScale = 1 } = shape ?? {}
  const head = {
    length: table.head.length * headScale,
    width: table.head.width * headScale,
    height: table.head.height * headScale,
  }
  const bodyLength = table.length * length - head.length
  const tail = Math.min(0.3, (table.tail * tailScale * table.length * length) / bodyLength)
  const profile = monotoneCubic(table.halfWidths)
  // The profile narrows behind its own vent.
  const profileTail = (table.tail * table.length) / (table.length - table.head.length)
  const onProfile = (share: number) =>
    share <= 1 - tail
      ? (share / (1 - tail)) * (1 - profileTail)
      : 1 - profileTail + ((share - (1 - tail)) / tail) * profileTail
  return {
    ...table,
    headScale,
    girth,
    head,
    bodyLength,
    tail,
    halfWidth(share) {
      const neck = 1 - Math.min(1, share / 0.1)
      return profile(onProfile(share)) * lerp(girth, (girth + headScale) / 2, neck)
    },
  }
}

/** A smooth curve through points with rising x that never swings past one. */
function monotoneCubic(points: readonly (readonly [x: number, y: number])[]): (x: number) => number {
  const slopes = points.slice(1).map(([x, y], at) => (y - points[at][1]) / (x - points[at][0]))
  const tangents = points.map((_, at) => {
    const before = slopes[Math.max(0, at - 1)]
    const after = slopes[Math.min(at, slopes.length - 1)]
    return before * after <= 0 ? 0 : (before + after) / 2
  })
  for (const [at, slope] of slopes.entries()) {
    if (slope === 0) {
      tangents[at] = tangents[at + 1] = 0
      continue
    }
    const steepness = Math.hypot(tangents[at], tangents[at + 1]) / Math.abs(slope)
    if (steepness <= 3) continue
    tangents[at] *= 3 / steepness
    tangents[at + 1] *= 3 / steepness
  }
  return (x) => {
    const within = clamp(x, points[0][0], points.at(-1)![0])
    const at =
      Math.max(
        1,
        points.findIndex(([end]) => end >= within),
      ) - 1
    const [x0, y0] = points[at]
    const [x1, y1] = points[at + 1]
    const span = x1 - x0
    return hermite(y0, tangents[at] * span, y1, tangents[at + 1] * span, (within - x0) / span)
  }
}
