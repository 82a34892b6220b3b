/*
 * Builds the paint that all the horse's painters return. Hair has a fixed gloss and a given
 * length; horn has no fur, and its mark of 1 keeps it a metre from any marking.
 */
import { MATERIAL } from '../../core/coat-kit.ts'
import type { Rgb } from '../../core/vec.ts'
import { paintFur, type Paint } from '../../kit/paint.ts'
import type { Place } from './coat-places.ts'

export interface HorsePaint extends Paint {
  gloss: number
}

/** `toWhite`: metres to the white of the coat, negative in it. */
export type Painter = (place: Place, toWhite: number) => HorsePaint

export const hair = (colour: Rgb, fur: number): HorsePaint => ({ ...paintFur(colour, fur), gloss: 0.6 })

export const horn = (colour: Rgb, gloss: number): HorsePaint => ({
  colour,
  gloss,
  material: MATERIAL.KERATIN,
  fur: 0,
  mark: 1,
})
