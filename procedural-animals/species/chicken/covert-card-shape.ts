import { clamp, DEG, lerp } from '../../core/scalar.ts'

// Lengths in millimetres, on the plane over the forearm.

/** A small feather that grows from under the covert shield's edge. */
export interface CardShape {
  origin: readonly [x: number, y: number]
  outline: readonly (readonly [x: number, y: number])[]
  /** A point along it, from 0 at its root to 1, and across it, from −1 to 1. */
  point: (along: number, across: number) => [x: number, y: number]
  /** Half its width, along its middle. */
  halfWidth: (along: number) => number
}

interface CardRow {
  at: readonly [x: number, y: number]
  degrees: number
  longer: number
  inset?: number
}

/** Where it leaves the shield, its direction, and how far its root reaches under it. */
const CARDS: CardRow[] = [
  { at: [15, 3.6], degrees: 50, longer: 0.8, inset: 3 },
  { at: [21, 3.8], degrees: 48, longer: 0.95 },
  { at: [30, 4.4], degrees: 45, longer: 1.08 },
  { at: [39, 4.6], degrees: 43, longer: 0.97 },
  { at: [48, 4.4], degrees: 41, longer: 1.06 },
  { at: [57, 3.6], degrees: 37, longer: 0.98 },
  { at: [65, 1.8], degrees: 29, longer: 1.04 },
  { at: [71, -4], degrees: 14, longer: 1 },
]

/** `toCore` is the distance to the shield, negative inside it. */
export const cardShapes = (toCore: (x: number, y: number) => number, size: number): CardShape[] =>
  CARDS.map((row) => cardShape(row, toCore, size))

function cardShape(
  { at, degrees, longer, inset = 8 }: CardRow,
  toCore: (x: number, y: number) => number,
  size: number,
): CardShape {
  const origin = [at[0] * size, at[1] * size] as const
  const cos = Math.cos(degrees * DEG)
  const sin = Math.sin(degrees * DEG)
  const onPlane = (along: number, across: number): [number, number] => [
    origin[0] + cos * along - sin * across,
    origin[1] + sin * along + cos * across,
  ]
  const length = 21 * longer * size
  const full = 6.8 * size
  const tip = Math.min(0.55 * length, 1.5 * full)
  const body = length - tip

  /** Where the card comes out of the shield, at places across it. */
  const roots = Array.from({ length: 21 }, (_, i) => {
    const reach = 20 * size
    let along = reach
    while (along >= -reach && toCore(...onPlane(along, (i / 10 - 1) * full)) >= 0) along -= 0.2
    return Math.min(Math.max(along + 0.2, -reach) - inset * size, body)
  })
  const rootAt = (across: number) => {
    const place = clamp((across + 1) * 10, 0, 20)
    const below = Math.min(19, Math.floor(place))
    return lerp(roots[below], roots[below + 1], place - below)
  }
  const reachAt = (along: number, across: number) => lerp(rootAt(across), length, along)
  const halfWidth = (along: number, across = 0) => {
    const root = rootAt(across)
    const reach = reachAt(along, across)
    const inTip = Math.max(0, (reach - body) / tip)
    const grown = clamp((reach - root) / Math.max(1e-6, body - root), 0, 1)
    return full * Math.sqrt(Math.max(0, 1 - inTip ** 2)) * (0.55 + 0.45 * Math.min(1, grown / 0.6))
  }
  const point: CardShape['point'] = (along, across) =>
    onPlane(reachAt(along, across), across * Math.max(halfWidth(along, across), 0.05))
  const edge = (count: number, at: (i: number) => [number, number]) =>
    Array.from({ length: count }, (_, i) => at(i))
  return {
    origin,
    point,
    halfWidth,
    outline: [
      ...edge(11, (i) => point(0, i / 5 - 1)),
      ...edge(12, (i) => point((i + 1) / 12, 1)),
      ...edge(11, (i) => point((11 - i) / 12, -1)),
    ],
  }
}
