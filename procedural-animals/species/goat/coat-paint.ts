import { MATERIAL } from '../../core/coat-kit.ts'
import type { Rgb } from '../../core/vec.ts'
import { paintFur, type Paint } from '../../kit/paint.ts'
import type { Place } from './coat-places.ts'

export interface GoatPaint extends Paint {
  /** What the material makes of it: how worn or wet it looks. */
  surface: number
  /** How far the coat's pattern may paint over it, 0 to 1. */
  patterned: number
}

/** Paints a place that lies so far outside the coat's pattern. */
export type Painter = (place: Place, toPattern: number) => GoatPaint

export const paintHair = (colour: Rgb, fur: number): GoatPaint => ({
  ...paintFur(colour, fur),
  surface: 0.5,
  patterned: 1,
})

export const bare = (paint: GoatPaint, colour: Rgb, material: number = MATERIAL.SKIN): void => {
  paint.colour = colour
  paint.material = material
  paint.fur = 0
}
