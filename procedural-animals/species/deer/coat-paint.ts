import { MATERIAL } from '../../core/coat-kit.ts'
import type { Rgb } from '../../core/vec.ts'
import { paintFur, type Paint } from '../../kit/paint.ts'
import type { Place } from './coat-places.ts'
import { NO_WHITE } from './coat-white.ts'

export interface DeerPaint extends Paint {
  gloss: number
  /** Metres to the white of the coat, negative in it. */
  white: number
}

/** Paints a place that is so far from the coat's white. */
export type Painter = (place: Place, white: number) => DeerPaint

export const hair = (colour: Rgb, fur: number, white: number): DeerPaint => ({
  ...paintFur(colour, fur),
  gloss: 0.5,
  white,
})

/** Takes hair and white off a place. */
export const bare = (paint: DeerPaint, colour: Rgb, material: number = MATERIAL.KERATIN): void => {
  Object.assign(paint, { colour, material, fur: 0, white: NO_WHITE })
}
