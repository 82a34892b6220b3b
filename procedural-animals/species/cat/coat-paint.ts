import { MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { lerp } from '../../core/scalar.ts'
import type { Rgb } from '../../core/vec.ts'
import type { Paint } from '../../kit/paint.ts'
import type { Palette } from './palette.ts'

export interface CatPaint extends Paint {
  /** Distance to the edge of its pattern, enlarged so that the edge is crisp; negative inside. */
  pattern: number
  patternColour: Rgb
  /** 0 to 1, as the next three. */
  patternStrength: number
  ticking: number
  gloss: number
  undercoat: number
  /** What long hair or a kitten's makes of the fur: a factor, and metres more. */
  growth: number
  fluff: number
  /** Inside an ear, where skin shows through. */
  inEar: boolean
  /** Its fur must stay as short as it is, whatever is around. */
  trimmed: boolean
}

/** How much patterns and marks are enlarged. */
export const CRISP = 2.5

export const catFur = (colour: Rgb, fur: number, { stripe, stripes, ...palette }: Palette): CatPaint => ({
  colour,
  fur,
  material: MATERIAL.FUR,
  mark: 1,
  pattern: 1,
  patternColour: stripe,
  patternStrength: stripes,
  ticking: palette.ticking,
  gloss: palette.gloss,
  undercoat: palette.undercoat,
  growth: 1,
  fluff: 0,
  inEar: false,
  trimmed: false,
})

export const mixPaint = (a: CatPaint, b: CatPaint, t: number): CatPaint => ({
  ...a,
  colour: mixColor(a.colour, b.colour, t),
  patternColour: mixColor(a.patternColour, b.patternColour, t),
  fur: lerp(a.fur, b.fur, t),
  mark: lerp(a.mark, b.mark, t),
  pattern: lerp(a.pattern, b.pattern, t),
  patternStrength: lerp(a.patternStrength, b.patternStrength, t),
  ticking: lerp(a.ticking, b.ticking, t),
  gloss: lerp(a.gloss, b.gloss, t),
  undercoat: lerp(a.undercoat, b.undercoat, t),
  growth: lerp(a.growth, b.growth, t),
  fluff: lerp(a.fluff, b.fluff, t),
})

/** Turns it into bare skin. */
export function strip(paint: CatPaint, colour: Rgb): void {
  Object.assign(paint, { material: MATERIAL.NOSE, colour, fur: 0, mark: 1, pattern: 1 })
}
