/*
 * Works out the colour of the bristles and lashes from the painted skin, and lays dried or wet mud
 * over the lower body. The bristle colour depends on the finished skin paint, including the rim
 * and lash shares that the ear and eye painters leave in it. Mud changes skin, bristles and patch
 * together, so it belongs after those colours are known.
 */
import { hexToLinear, mixColor } from '../../core/coat-kit.ts'
import { fbmNoise3 } from '../../core/noise.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import { vScale, type Rgb, type Vec3 } from '../../core/vec.ts'
import type { PigPaint } from './coat-paint.ts'
import type { Place } from './coat-places.ts'
import type { Palette } from './palette.ts'
import type { PigParams } from './variation.ts'

const PALE_SHEEN = hexToLinear(0xf4efe6)
const WHITE_SHEEN = hexToLinear(0xf8f4ee)
const RED_BRISTLE = hexToLinear(0xc89064)
const PINK_LASH = hexToLinear(0xf2eae2)
const RED_LASH = hexToLinear(0xd8b890)

const darkened = ([r, g, b]: Rgb, pale: number): Rgb => {
  // A channel of 0.5 becomes 0.438. The floor keeps dark channels from turning negative.
  const darker = (channel: number) => Math.max(0, 0.93 * channel - 0.027)
  return mixColor([darker(r), darker(g), darker(b)], PALE_SHEEN, pale)
}
const lightened = ([r, g, b]: Rgb): Rgb => {
  // A channel of 0.5 becomes 0.583, and bright ones stop at 0.97, before the sheen is mixed in.
  const lighter = (channel: number) => Math.min(0.97, 1.22 * channel - 0.027)
  return mixColor([lighter(r), lighter(g), lighter(b)], WHITE_SHEEN, 0.12)
}

/** Bristles take their colour from the skin below, but for a black pig's. */
export function bristleColour({ colour, rim }: PigPaint, { zone }: Place, { skin, bristle }: Palette): Rgb {
  if (skin === 'black') return bristle
  if (skin === 'red') return mixColor(darkened(colour, 0), RED_BRISTLE, 0.3)
  // On a pale pig's ear the bristles are darker than the skin on the faces and lighter along the
  // rim.
  return zone === 'ear' ? mixColor(darkened(colour, 0.05), lightened(colour), rim) : lightened(colour)
}

export const withLashes = (colour: Rgb, { lash }: PigPaint, { skin }: Palette): Rgb =>
  skin === 'black' ? colour : mixColor(colour, skin === 'pink' ? PINK_LASH : RED_LASH, lash)

const WET_MUD = hexToLinear(0x857060)
const DRY_MUD = hexToLinear(0xa89c8c)

/**
 * Changed in place: the caller's bristle and patch are replaced, and the paint object itself is
 * altered.
 */
interface Covered {
  paint: PigPaint
  bristle: Rgb
  patch: Rgb
}

/** Some pigs have stood in mud. */
export function muddier(
  { mud }: PigParams,
  [offsetX, offsetY, offsetZ]: Vec3,
): (covered: Covered, place: Place) => void {
  // Clean pigs get an empty function, which spares them the noise for each place.
  if (!mud) return () => undefined
  const noise = ([x, y, z]: Vec3, frequency: number, shift: number) =>
    fbmNoise3(frequency * x + offsetX + shift, frequency * y + offsetY, frequency * z + offsetZ - shift, 3)
  return (covered, { zone, point }) => {
    if (zone !== 'trunk' && zone !== 'neck') return
    // The noise shifts the height a little, so the mud ends in a ragged line instead of a level
    // one.
    const height = point[1] + 0.02 * (noise(point, 9, 3) - 0.5)
    // Mud is thickest below 0.035 and gone above 0.075. An amount of 0.5 covers up to 80%, and the
    // cap of 0.85 lets some skin show through.
    const share = clamp(smoothstep(0.075, 0.035, height) * Math.min(1, 1.6 * mud), 0, 0.85)
    if (share <= 0) return
    const colour = mixColor(WET_MUD, DRY_MUD, smoothstep(0.4, 0.65, noise(point, 5, 9)))
    const { paint, bristle, patch } = covered
    covered.bristle = mixColor(bristle, vScale(colour, 0.9), Math.min(1, 1.6 * share))
    covered.patch = mixColor(patch, colour, share)
    paint.colour = mixColor(paint.colour, colour, share)
    paint.gloss = lerp(paint.gloss, 0.05, share)
    // At the cap of 0.85 the fur keeps about 45% of its length, as if matted down.
    paint.fur *= 1 - 0.65 * share
  }
}
