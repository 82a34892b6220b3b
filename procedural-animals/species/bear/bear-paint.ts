import { MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { lerp } from '../../core/scalar.ts'
import type { Rgb } from '../../core/vec.ts'
import type { Paint } from '../../kit/paint.ts'

/** Without a dark line near, `mark` is this far. */
export const NO_MARK = 0.02

export interface BearPaint extends Paint {
  /** How far its hairs are banded, and how much wool is between them. */
  banded: number
  wool: number
  /** Of nose leather: how deep in a nostril, 0 to 1. */
  inNostril: number
  /** Skin without hair among fur: its neighbours' fur doesn't grow over it. */
  bare: boolean
}

export const bearFur = (colour: Rgb, fur: number, banded: number, wool: number): BearPaint => ({
  colour,
  material: MATERIAL.FUR,
  fur,
  mark: NO_MARK,
  banded,
  wool,
  inNostril: 0,
  bare: false,
})

/** Fur gives way to whatever else meets it. */
export const mixPaint = (a: BearPaint, b: BearPaint, share: number): BearPaint => ({
  colour: mixColor(a.colour, b.colour, share),
  material: a.material === MATERIAL.FUR ? b.material : a.material,
  fur: lerp(a.fur, b.fur, share),
  mark: Math.min(a.mark, b.mark),
  banded: lerp(a.banded, b.banded, share),
  wool: lerp(a.wool, b.wool, share),
  inNostril: Math.max(a.inNostril, b.inNostril),
  bare: a.bare || b.bare,
})
