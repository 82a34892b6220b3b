import { fillVec4, hexToLinear, MATERIAL, mixColor } from '../core/coat-kit.ts'
import { fbmNoise3, valueNoise3 } from '../core/noise.ts'
import type { CoatResult } from '../core/species.ts'
import { vCross, vDot, vLength, vNormalize, vScale, vSub, type Rgb, type Vec3 } from '../core/vec.ts'

/** What covers one vertex. Distances and lengths in metres. */
export interface Paint {
  colour: Rgb
  material: number
  fur: number
  /** Distance to the edge of a mark, negative inside. */
  mark: number
}

export const paintFur = (colour: Rgb, fur: number): Paint => ({
  colour,
  fur,
  material: MATERIAL.FUR,
  mark: 1,
})

/** Lays a colour over what is there. */
export function cover(paint: Pick<Paint, 'colour'>, colour: Rgb, share: number): void {
  paint.colour = mixColor(paint.colour, colour, share)
}

/** Draws a dark line where `toEdge` is negative. */
export function mark(paint: { mark: number }, toEdge: number): void {
  paint.mark = Math.min(paint.mark, toEdge)
}

/** Lets fur be no longer than that. */
export function shorten(paint: { fur: number }, fur: number): void {
  paint.fur = Math.min(paint.fur, fur)
}

export type CoatArrays = Required<Omit<CoatResult, 'surf' | 'furSlope' | 'stats'>>

export const coatArrays = (nV: number, patternColour: Rgb): CoatArrays => ({
  comb: new Float32Array(3 * nV),
  tint: new Float32Array(4 * nV),
  pattern: new Float32Array(nV).fill(1),
  mark: new Float32Array(nV).fill(1),
  furLen: new Float32Array(nV),
  patternColor: fillVec4(nV, [...patternColour, 0]),
})

export function writePaint(arrays: CoatArrays, vertex: number, { colour, material, fur, mark }: Paint): void {
  arrays.tint.set(colour, 4 * vertex)
  arrays.tint[4 * vertex + 3] = material
  arrays.furLen[vertex] = fur
  arrays.mark[vertex] = mark
}

/** A direction laid onto the skin. */
export function tangent(direction: Vec3, normal: Vec3): Vec3 {
  const along = vSub(direction, vScale(normal, vDot(direction, normal)))
  return vNormalize(vLength(along) < 1e-4 ? vCross(normal, [1, 0, 0]) : along)
}

/** A colour of a warmer or lighter individual; `gains` says how each channel takes warmth. */
export const shadeColour = ([r, g, b]: Rgb, warmth: number, lightness: number, gains: Rgb): Rgb => [
  r * (1 + gains[0] * warmth + lightness),
  g * (1 + gains[1] * warmth + lightness),
  b * (1 + gains[2] * warmth + lightness),
]

/** The same for a palette's 0xRRGGBB. */
export const shade = (rgb: number, warmth: number, lightness: number, gains: Rgb): Rgb =>
  shadeColour(hexToLinear(rgb), warmth, lightness, gains)

/** A palette with each of its colours (0xRRGGBB) converted. */
export const linearPalette = <Place extends string>(
  colours: Readonly<Record<Place, number>>,
  convert: (rgb: number, place: Place) => Rgb,
): Record<Place, Rgb> =>
  Object.fromEntries(
    Object.entries<number>(colours).map(([place, rgb]) => [place, convert(rgb, place as Place)]),
  ) as Record<Place, Rgb>

/** A soft spot on both sides of the head: 1 in its middle. */
export const mirroredBlob = ([x, y, z]: Vec3, centre: Vec3, size: Vec3): number =>
  Math.exp(
    -(
      ((Math.abs(x) - centre[0]) / size[0]) ** 2 +
      ((y - centre[1]) / size[1]) ** 2 +
      ((z - centre[2]) / size[2]) ** 2
    ),
  )

/** Hair that is a little lighter in some places; `gains` says how much each channel varies. */
export function mottled([r, g, b]: Rgb, point: Vec3, scale: number, gains: Rgb): Rgb {
  const noise = fbmNoise3(...vScale(point, scale), 3) - 0.5
  return [r * (1 + gains[0] * noise), g * (1 + gains[1] * noise), b * (1 + gains[2] * noise)]
}

/** Locks of long hair, from 0 to 1: `scale` across a metre, and `along` as many down their length. */
export function lockNoise(point: Vec3, comb: Vec3, scale: number, along: number, offset = 0): number {
  const down = vDot(point, comb)
  const [x, y, z] = vScale(vSub(point, vScale(comb, down)), scale)
  return valueNoise3(x + offset, y, z + along * down)
}
