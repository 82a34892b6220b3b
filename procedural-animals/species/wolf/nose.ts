import { taperedPolylineDistance } from '../../core/coat-kit.ts'
import { vAdd, vDot, vLength, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'

// All in the head's own numbers. Places on the nose are told as it is seen from the front: x to the side, y up.

export const NOSE_PAD = {
  at: [0, -0.0015, 0.1485],
  radii: [0.0182, 0.0122, 0.0095],
  axis: vNormalize([0, -0.25, 1]),
} as const satisfies Record<string, Vec3>

export const NOSE_TOP = {
  at: [0, 0.0075, 0.142],
  radii: [0.0184, 0.006, 0.017],
  axis: vNormalize([0, -0.12, 1]),
} as const satisfies Record<string, Vec3>

const { at: CENTRE, axis: AHEAD, radii: RADII } = NOSE_PAD
const UP: Vec3 = [0, AHEAD[2], -AHEAD[1]]

/** The left nostril, which ends in a slit to the side. */
const NOSTRIL = {
  at: [0.0088, -0.0036],
  radii: [0.0048, 0.0051],
  slit: [
    [0.0124, -0.0012, 0],
    [0.0148, 0.0004, 0],
    [0.0172, 0.001, 0],
  ],
  slitRadii: [0.0015, 0.0007],
} as const
export const { at: NOSTRIL_AT, slit: NOSTRIL_SLIT, radii: NOSTRIL_RADII } = NOSTRIL

const onPad = (x: number, y: number, ahead: number): Vec3 =>
  [vScale(UP, y), vScale(AHEAD, ahead)].reduce(vAdd, [x, 0, 0])

/** How much of its depth the pad has there, as a square. */
const depth2 = (x: number, y: number) => 1 - (x / RADII[0]) ** 2 - (y / RADII[1]) ** 2

/** A place on the pad, or `lift` in front of it. */
export const nosePadPoint = (x: number, y: number, lift: number): Vec3 =>
  vAdd(CENTRE, onPad(x, y, RADII[2] * Math.sqrt(Math.max(0, depth2(x, y))) + lift))

/** Where the pad faces there. */
export function nosePadNormal(x: number, y: number): Vec3 {
  const depth = RADII[2] * Math.sqrt(Math.max(0.0001, depth2(x, y)))
  return vNormalize(onPad(x / RADII[0] ** 2, y / RADII[1] ** 2, depth / RADII[2] ** 2))
}

/** How a point of the head is seen from the nose's front. */
export const fromNoseFront = (onHead: Vec3): readonly [x: number, y: number] => [
  onHead[0] - CENTRE[0],
  vDot(vSub(onHead, CENTRE), UP),
]

const SLIT_RADII = (() => {
  const [from, to] = NOSTRIL.slitRadii
  const [first, second] = [0, 1].map((at) => vLength(vSub(NOSTRIL.slit[at + 1], NOSTRIL.slit[at])))
  return [from, from + ((to - from) * first) / (first + second), to]
})()

/** To the nearer nostril's outline, negative inside it. */
export function toNostril(x: number, y: number): number {
  const aside = Math.abs(x)
  const { at, radii, slit } = NOSTRIL
  const round = (Math.hypot((aside - at[0]) / radii[0], (y - at[1]) / radii[1]) - 1) * radii[0]
  return Math.min(round, taperedPolylineDistance([aside, y, 0], slit, SLIT_RADII))
}
