import { MATERIAL } from '../../core/coat-kit.ts'
import type { Rgb } from '../../core/vec.ts'
import { paintFur, type Paint } from '../../kit/paint.ts'
import type { Place } from './coat-places.ts'

export interface BoarPaint extends Paint {
  gloss: number
  /** How much it hides the single hairs that stand out at the outline, 0 to 1. */
  smooth: number
  /** Metres to a piglet's next stripe, negative in it. */
  stripe: number
}

export type Painter = (place: Place) => BoarPaint
/** Adds to what is painted. */
export type Layer = (paint: BoarPaint, place: Place) => void

/** Metres from a stripe beyond which nothing changes. */
export const UNSTRIPED = 0.02

export const hair = (colour: Rgb, fur: number): BoarPaint => ({
  ...paintFur(colour, fur),
  gloss: 0.45,
  smooth: 0,
  stripe: UNSTRIPED,
})

/** Takes the hair off a place. */
export function bare(paint: BoarPaint, material: number, colour = paint.colour): void {
  Object.assign(paint, { material, colour, fur: 0 })
}

export const isFur = ({ material }: BoarPaint): boolean => material === MATERIAL.FUR
