import { MATERIAL } from '../../core/coat-kit.ts'
import type { Rgb, Vec3 } from '../../core/vec.ts'
import { paintFur, type Paint } from '../../kit/paint.ts'
import type { Place } from './coat-places.ts'

export interface CowPaint extends Paint {
  gloss: number
  /** Depth of the skin's relief, in metres. */
  relief: number
  /** Where the hair lies, if not as around it. */
  comb?: Vec3
}

/** Paints a place that lies in the coat's white or not. */
export type Painter = (place: Place, pale: boolean) => CowPaint

export const hair = (colour: Rgb, fur: number): CowPaint => ({
  ...paintFur(colour, fur),
  gloss: 0.55,
  relief: 0,
})

export const bare = (colour: Rgb, gloss: number, material: number = MATERIAL.KERATIN): CowPaint => ({
  colour,
  gloss,
  material,
  fur: 0,
  mark: 1,
  relief: 0,
})
