import { hexToLinear, MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import type { Rgb } from '../../core/vec.ts'
import type { SkinPlace, SnakeSurface } from './coat-places.ts'
import { blotchDistance, type Blotch } from './pattern.ts'

/** What covers one vertex. Distances in metres. */
export interface Skin {
  colour: Rgb
  material: number
  gloss: number
  /** Size of a scale. */
  scale: number
  /** How far a scale is keeled; −1: a broad plate of the belly. */
  keel: number
  /** Negative on scales: how smooth they are. */
  smooth: number
  /** To the nearest patch's edge, negative inside; and the patches' colour. */
  pattern: number
  patternColour: Rgb | null
  /** To the nearest thin line. */
  mark: number
}

/** How one kind of snake is covered. */
export interface SnakeCoat {
  /** Its scales where the body is so wide. */
  scales: (halfWidth: number) => Pick<Skin, 'gloss' | 'scale' | 'keel' | 'smooth'>
  /** Body and head. */
  trunk: (place: SkinPlace) => Skin
  jaw: Partial<Skin> & { colour: Rgb }
  tongue: Rgb
  fork: Rgb
  rattle?: Rgb
}

export const MOUTH_LINING = hexToLinear(0x8a5a58)
/** Far from every edge. */
const NONE = 1

export const plainSkin = (colour: Rgb, skin: Partial<Skin> = {}): Skin => ({
  colour,
  material: MATERIAL.SCALES,
  gloss: 0,
  scale: 0,
  keel: 0,
  smooth: 0,
  pattern: NONE,
  patternColour: null,
  mark: NONE,
  ...skin,
})

/** The patches near a place along the body. */
function blotchesNear(blotches: readonly Blotch[], along: number): readonly Blotch[] {
  const from = firstFrom(blotches, along - 0.06)
  let to = from
  while (to < blotches.length && blotches[to].at < along + 0.06) to++
  return blotches.slice(from, to)
}

function firstFrom(blotches: readonly Blotch[], along: number): number {
  let low = 0
  let high = blotches.length
  while (low < high) {
    const middle = (low + high) >> 1
    if (blotches[middle].at < along) low = middle + 1
    else high = middle
  }
  return low
}

/** Paints the nearest patch; `ragged`: metres by which its edge strays. */
export function paintBlotches(
  skin: Skin,
  place: SkinPlace,
  blotches: readonly Blotch[],
  ragged: number,
  colourOf: (blotch: Blotch, distance: number) => Rgb,
): void {
  const { along, angle, halfWidth, fine } = place
  for (const blotch of blotchesNear(blotches, along)) {
    const around = (angle - blotch.angle) * halfWidth
    const distance = blotchDistance(blotch, along - blotch.at, around, halfWidth) + ragged * fine
    if (distance >= skin.pattern) continue
    skin.pattern = distance
    skin.patternColour = colourOf(blotch, distance)
  }
}

/** The underside is pale and without the back's pattern. */
export function paintUnderside(skin: Skin, { belly, angle }: SkinPlace, colour: Rgb): void {
  const share = belly ? 1 : smoothstep(2.55, 2.75, Math.abs(angle))
  skin.colour = mixColor(skin.colour, colour, share)
  if (share <= 0.5) return
  skin.pattern = skin.mark = NONE
  skin.patternColour = null
}

/** The belly's scales are as broad as the body. */
export const layPlates = (skin: Skin, scale: number): void =>
  void Object.assign(skin, { gloss: 0.7, scale, keel: -1, smooth: -0.3 })

/** How far a place behind the head has the body's scales, not the head's larger ones; `null` beyond the neck. */
export function neckShare({ behindHead }: SkinPlace, { plan }: SnakeSurface): number | null {
  const { length } = plan.head
  return behindHead < 1.2 * length ? smoothstep(-0.1 * length, 1.2 * length, behindHead) : null
}

export function blendScales(
  skin: Skin,
  body: number,
  head: Readonly<Record<'gloss' | 'scale' | 'smooth', number>>,
): void {
  skin.gloss = lerp(head.gloss, skin.gloss, body)
  skin.scale = lerp(head.scale, skin.scale, body)
  skin.smooth = lerp(head.smooth, skin.smooth, body)
}

/** The palate, which the open mouth shows. */
export function lineMouth(
  skin: Skin,
  { x, y, up, behindHead, belly }: SkinPlace,
  { plan }: SnakeSurface,
): void {
  const { width, height, length } = plan.head
  const inside = up < -0.6 && y < 0.4 * height && Math.abs(x) < 0.15 * width && behindHead < -0.12 * length
  if (!inside || belly) return
  skin.material = MATERIAL.MOUTH
  skin.colour = MOUTH_LINING
  skin.pattern = skin.mark = NONE
}

/** No two places are quite alike. */
export const varyColour = ({ colour: [r, g, b] }: Skin, { coarse }: SkinPlace): Rgb => [
  r * (1 + 0.1 * coarse),
  g * (1 + 0.1 * coarse),
  b * (1 + 0.08 * coarse),
]
