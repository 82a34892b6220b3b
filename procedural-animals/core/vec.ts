/** Metres or a direction: x to the animal's left, y up, z forward. */
export type Vec3 = readonly [x: number, y: number, z: number]
/** Linear RGB. */
export type Rgb = readonly [r: number, g: number, b: number]

export const vAdd = (a: Vec3, b: Vec3): Vec3 => [a[0] + b[0], a[1] + b[1], a[2] + b[2]]
export const vSub = (a: Vec3, b: Vec3): Vec3 => [a[0] - b[0], a[1] - b[1], a[2] - b[2]]
export const vScale = (a: Vec3, s: number): Vec3 => [a[0] * s, a[1] * s, a[2] * s]
export const vDot = (a: Vec3, b: Vec3): number => a[0] * b[0] + a[1] * b[1] + a[2] * b[2]
export const vCross = (a: Vec3, b: Vec3): Vec3 => [
  a[1] * b[2] - a[2] * b[1],
  a[2] * b[0] - a[0] * b[2],
  a[0] * b[1] - a[1] * b[0],
]
export const vLength = (a: Vec3): number => Math.sqrt(vDot(a, a))
/** A zero vector stays zero. */
export const vNormalize = (a: Vec3): Vec3 => vScale(a, 1 / (vLength(a) || 1))
export const vLerp = (a: Vec3, b: Vec3, t: number): Vec3 => [
  a[0] + (b[0] - a[0]) * t,
  a[1] + (b[1] - a[1]) * t,
  a[2] + (b[2] - a[2]) * t,
]
/** One of many vectors, which lie one after the other. */
export const vectorAt = (values: ArrayLike<number>, at: number): Vec3 => [
  values[3 * at],
  values[3 * at + 1],
  values[3 * at + 2],
]
/** The same place on the animal's other side. */
export const mirrorX = (a: Vec3): Vec3 => [-a[0], a[1], a[2]]

/** Three unit vectors at right angles: side, up and the axis itself. */
export function frameFromAxis(axis: Vec3, up: Vec3 = [0, 1, 0]): [side: Vec3, up: Vec3, axis: Vec3] {
  const main = vNormalize(axis)
  const across = vCross(up, main)
  const side = vNormalize(vLength(across) < 1e-6 ? vCross([1, 0, 0], main) : across)
  return [side, vCross(main, side), main]
}
