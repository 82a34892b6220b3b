/*
 * Paints the skin, bristles and hooves of the pig's body and, separately, its tail. Each factory
 * takes the palette and returns a painter that turns one place on the surface into a finished
 * paint. A painter starts from the common skin paint, adds blood flush where the skin is thin of
 * hair, and replaces values for special parts.
 */
import { hexToLinear, MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { fbmNoise3 } from '../../core/noise.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vScale } from '../../core/vec.ts'
import { isHoofHorn } from '../../kit/hoofed-legs.ts'
import { bodyColour, flush, paintSkin, type Painter, type PigPaint } from './coat-paint.ts'
import type { Place } from './coat-places.ts'
import type { Palette } from './palette.ts'
import type { PigParams } from './variation.ts'

const PINK_TEAT = hexToLinear(0xd49a8e)
const DARK_TEAT = hexToLinear(0x6a5050)
const PINK_HEEL = hexToLinear(0xc89c8a)

export function bodyPainter({ rig, params }: CoatContext<PigParams>, colours: Palette): Painter {
  const { skin, body } = colours
  const teat = skin === 'pink' ? PINK_TEAT : mixColor(body, DARK_TEAT, 0.3)
  return (place) => {
    const { point, normal, tag, leg, belly } = place
    const [x, y] = point
    // Bristles are longest along the spine.
    const onSpine = smoothstep(0.75, 0.97, normal[1]) * smoothstep(0.05, 0.015, Math.abs(x))
    const ofBody = lerp(lerp(0.0065, 0.01, onSpine), 0.004, belly)
    const ofLeg = lerp(0.0025, 0.004, smoothstep(0.12, 0.4, y))
    // Three lengths are blended by region: 0.0065 on the flank, up to 0.01 on the spine, 0.004 on
    // the belly. The leg share then moves the result towards 0.0025 near the ground or 0.004
    // higher up.
    const paint = paintSkin(colours, bodyColour(colours, place), lerp(ofBody, ofLeg, leg))
    flush(paint, colours, 0.25 * smoothstep(0.3, 0.1, y) * leg)
    // Horn is tested before the tags, so a heel bulb that counts as horn is finished in hoof().
    if (isHoofHorn(place, rig.J, { above: 0.009, slope: 0.3 }))
      return hoof(paint, place, colours, params.coatSeed)
    if (tag === 'teat') return { ...paint, colour: teat, fur: 0, gloss: 0.4 }
    if (tag === 'scrotum' || tag === 'sheath') {
      paint.colour = mixColor(paint.colour, colours.flush, skin === 'pink' ? 0.35 : 0.1)
      paint.fur = 0.005
    }
    return paint
  }
}

function hoof(
  paint: PigPaint,
  { point: [x, y, z], tag }: Place,
  { skin, hoof: horn }: Palette,
  seed: number,
): PigPaint {
  const pink = skin === 'pink'
  // Noise that changes about 15 times faster sideways than upwards gives upright streaks. The seed
  // shifts it, so hooves differ between pigs.
  const streak = smoothstep(0.45, 0.65, fbmNoise3(140 * x + (seed % 97), 9 * y, 140 * z, 2))
  // Streaks darken pale horn but lighten dark horn, as they would hardly show the other way round.
  let colour = pink
    ? mixColor(horn, vScale(horn, 0.55), 0.35 * streak)
    : mixColor(horn, vScale(horn, 1.5), 0.3 * streak)
  if (tag === 'heelbulb') colour = mixColor(colour, pink ? PINK_HEEL : vScale(colour, 0.8), 0.5)
  return { ...paint, colour, material: MATERIAL.KERATIN, fur: 0, gloss: -0.3 }
}

/** With a tassel at its tip. */
export const tailPainter =
  (colours: Palette): Painter =>
  ({ toTip }) => {
    const { body, dorsal } = colours
    // The bristles grow from 0.004 to 0.024 over the last fifth of the tail.
    const bristles = 0.004 + 0.02 * smoothstep(0.8, 1, toTip)
    const paint = paintSkin(colours, mixColor(body, dorsal, 0.4), bristles)
    paint.thin = 0.3 + 0.3 * toTip
    flush(paint, colours, 0.15)
    return paint
  }
