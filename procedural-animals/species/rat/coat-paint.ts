/*
 * Defines the paint that the rat's painters return and the two steps that make it. paintHair
 * starts a new one with the palette's banding and undercoat; bare then turns it into skin, scales
 * or the like.
 */
import { MATERIAL } from '../../core/coat-kit.ts'
import type { Rgb } from '../../core/vec.ts'
import { paintFur, type Paint } from '../../kit/paint.ts'
import type { Place } from './coat-places.ts'
import type { Palette } from './palette.ts'

export interface RatPaint extends Paint {
  gloss: number
  /** How banded its hairs are, and how dense at the skin. */
  ticking: number
  undercoat: number
}
export type Painter = (place: Place) => RatPaint

export const paintHair = (colour: Rgb, fur: number, { ticking, undercoat }: Palette): RatPaint => ({
  ...paintFur(colour, fur),
  gloss: 0,
  ticking,
  undercoat,
})

/** Takes the fur off. */
export function bare(paint: RatPaint, material: number, colour: Rgb, gloss = 0): RatPaint {
  // Changes the given paint and returns the same object, so callers may ignore the result. Ticking
  // and undercoat keep their values.
  return Object.assign(paint, { material, colour, gloss, fur: 0 })
}

export const isFurry = ({ material }: Paint): boolean => material === MATERIAL.FUR
