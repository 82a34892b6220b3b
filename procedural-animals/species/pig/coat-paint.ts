import { MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { smoothstep } from '../../core/scalar.ts'
import type { Rgb, Vec3 } from '../../core/vec.ts'
import type { Paint } from '../../kit/paint.ts'
import type { Place } from './coat-places.ts'
import type { Palette } from './palette.ts'

/** `colour` is the skin's, and `fur` the length of its bristles. Shares from 0 to 1. */
export interface PigPaint extends Paint {
  gloss: number
  /** How much light passes through. */
  thin: number
  /** How far its bristles are eyelashes. */
  lash: number
  /** How far it is inside a nostril, whose colour shines through all patterns. */
  nostril: number
  nostrilColour: Rgb
  /** How far it is an ear's rim. */
  rim: number
  /** Metres to a vein under the skin, negative on it, and its colour. */
  vein: { distance: number; colour: Rgb } | null
  /** Where the hair lies, if not as around it. */
  comb?: Vec3
}

export type Painter = (place: Place) => PigPaint

const GLOSS = { pink: 0.24, red: 0.2, black: -0.4 }

export const paintSkin = (colours: Palette, colour: Rgb, bristles: number): PigPaint => ({
  colour,
  material: MATERIAL.SKIN,
  fur: bristles,
  mark: 1,
  gloss: GLOSS[colours.skin],
  thin: 0,
  lash: 0,
  nostril: 0,
  nostrilColour: colour,
  rim: 0,
  vein: null,
})

/** The skin's colour by where it looks. */
export const bodyColour = ({ body, dorsal, belly }: Palette, place: Place): Rgb =>
  mixColor(mixColor(body, dorsal, 0.7 * smoothstep(0.3, 0.95, place.normal[1])), belly, place.belly)

/** Blood shows only through pink skin. */
export function flush(paint: PigPaint, { skin, flush: blood }: Palette, share: number): void {
  if (skin === 'pink') paint.colour = mixColor(paint.colour, blood, share)
}
