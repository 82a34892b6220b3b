import { MATERIAL } from '../../core/coat-kit.ts'
import type { Rgb } from '../../core/vec.ts'
import type { Paint } from '../../kit/paint.ts'
import type { Place } from './coat-places.ts'

export interface FrogPaint extends Paint {
  gloss: number
  /** Depth of its warts, in metres. */
  relief: number
  /** Distance to the edge of a spot, band or mask, negative inside, with its colour and opacity. */
  pattern: number
  patternColour: Rgb
  opacity: number
}
export type Painter = (paint: FrogPaint, place: Place) => void

/** Where `distance` is the least, the skin shows this pattern. */
export function lay(paint: FrogPaint, distance: number, patternColour: Rgb, opacity = paint.opacity): void {
  if (distance < paint.pattern) Object.assign(paint, { pattern: distance, patternColour, opacity })
}

/** Draws a dark line where `distance` is negative. */
export function drawLine(paint: FrogPaint, distance: number): void {
  paint.mark = Math.min(paint.mark, distance)
}

export const paintSkin = (colour: Rgb, patternColour: Rgb): FrogPaint => ({
  colour,
  material: MATERIAL.WET_SKIN,
  fur: 0,
  mark: 1,
  gloss: 0.85,
  relief: 0.0012,
  pattern: 1,
  patternColour,
  opacity: 0.9,
})
