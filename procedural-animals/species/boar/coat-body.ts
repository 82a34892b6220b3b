/*
 * Builds the painters for trunk, neck, tail, ears and tusks. Each builder settles once what
 * depends on the individual, such as age, winter coat and colours, and returns a function that
 * paints a single place. A paint usually starts as hair, and later steps lengthen, tint or bare
 * it, so their order decides what wins. The mane layer is exported because the head needs the same
 * bristles.
 */
import { MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { valueNoise3 } from '../../core/noise.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { mirrorX, vScale, type Rgb } from '../../core/vec.ts'
import { earPlaceFinder, shareAlong } from '../../kit/anatomy.ts'
import { isHoofHorn } from '../../kit/hoofed-legs.ts'
import { placeOnHorn } from '../../kit/horn-line.ts'
import { cover } from '../../kit/paint.ts'
import { bare, hair, type Layer, type Painter } from './coat-paint.ts'
import { stripeFinder } from './coat-stripes.ts'
import type { Palette } from './palette.ts'
import type { TuskLine } from './tusks.ts'
import { isYoung, type BoarParams } from './variation.ts'

const TEAT: Rgb = [0.12, 0.08, 0.07]
const HEEL: Rgb = [0.06, 0.05, 0.045]

export function bodyPainter({ rig, params }: CoatContext<BoarParams>, colours: Palette): Painter {
  const { base, dorsal, belly, legs } = colours
  const young = isYoung(params)
  const piglet = params.coat === 'piglet'
  // An adult's longest body hair grows from 2.2 cm in summer to 4 cm in full winter coat; at
  // winter 1 a young one has 2.4 cm.
  const longest = lerp(0.022, 0.04, params.winter) * (young ? 0.6 : 1)
  const bristles = maneLayer(params, colours)
  const toStripe = stripeFinder(params)

  return (place) => {
    const {
      point: [, y, z],
      normal,
      tag,
      leg,
    } = place
    const above = mixColor(base, dorsal, 0.8 * smoothstep(0.2, 0.95, normal[1]))
    const paint = hair(mixColor(above, belly, place.belly), longest * lerp(1, 0.6, place.belly))
    // Longer toward the shoulders, shorter toward the rump.
    paint.fur *= (1 + 0.2 * smoothstep(0, 0.3, z)) * (1 - 0.3 * smoothstep(-0.15, -0.45, z))
    bristles(paint, place)
    if (tag === 'teat') {
      // Baring sets the fur to 0, so the short fuzz has to be set after it. The early return keeps
      // leg colour and stripes off the teat.
      bare(paint, MATERIAL.SKIN, TEAT)
      paint.fur = 0.002
      return paint
    }
    if (tag === 'sheath') paint.fur = 0.05
    const ofLeg = lerp(0.012, 0.03, smoothstep(0.08, 0.3, y)) * (young ? 0.8 : 1)
    paint.fur = lerp(paint.fur, ofLeg, leg)
    // Below 0.2 the legs take their full colour. Above 0.34 an adult's keep 0.3 of it and a
    // piglet's none; halfway, at 0.27, that makes 0.8 against 0.5.
    cover(paint, legs, leg * Math.min(1, smoothstep(0.34, 0.2, y) + (piglet ? 0 : 0.3)))
    // Comes after the leg's fur and colour, because horn has to replace both.
    if (isHoofHorn(place, rig.J, { above: 0.006 })) {
      bare(paint, MATERIAL.KERATIN, tag === 'heelbulb' ? mixColor(colours.hoof, HEEL, 0.5) : colours.hoof)
    } else if (piglet) {
      const stripe = toStripe(place)
      // Is 1 up to 7.2 mm from a stripe and 0 from 19.2 mm, so the band colour lies between the
      // stripes and not against them.
      const inside = clamp(1.6 - stripe / 0.012, 0, 1)
      cover(paint, colours.band, 0.55 * (1 - inside) * smoothstep(0.28, 0.45, y) * (1 - leg))
      // Low on a leg this adds up to 0.4, far beyond UNSTRIPED, so stripes fade out there.
      paint.stripe = stripe + 0.4 * leg * smoothstep(0.32, 0.2, y)
    }
    return paint
  }
}

/** Long bristles, which rise when the boar is alarmed. */
export function maneLayer(params: BoarParams, { mane }: Palette): Layer {
  const length = isYoung(params) ? 0.045 : 0.11 + 0.04 * params.winter
  return (paint, place) => {
    // Place and individual multiply, so an animal with params.mane at 0 has no bristles. With a
    // share of 0.5, 3 cm fur under an 11 cm mane becomes 7 cm.
    const share = place.mane * params.mane
    paint.fur = lerp(paint.fur, length, share)
    cover(paint, mane, 0.8 * share)
  }
}

export function tailPainter(params: BoarParams, { dorsal, legs, mane }: Palette): Painter {
  const colour = mixColor(dorsal, legs, 0.3)
  const tassel = isYoung(params) ? 0.035 : 0.075
  return ({ tag }) => (tag === 'tassel' ? hair(mane, tassel) : hair(colour, 0.012))
}

const INSIDE_EAR: Rgb = [0.05, 0.045, 0.04]

/** With a fringe along the rim toward the tip. */
export function earPainter({ model, params }: CoatContext<BoarParams>, { dorsal, face }: Palette): Painter {
  const placeOnEar = earPlaceFinder(model)
  const young = isYoung(params)
  const outside = mixColor(dorsal, face, 0.2)
  const inside = mixColor(outside, INSIDE_EAR, 0.3)
  return ({ point, normal, bone }) => {
    const { facing } = placeOnEar(point, normal)
    const paint = facing > 0.3 ? hair(inside, 0.016) : hair(outside, young ? 0.012 : 0.02)
    // Facing is near 0 where the surface turns from inside to outside, so the fringe peaks there
    // and is gone once facing reaches 0.7 either way. At the tip an adult's rim has 2 + 3 = 5 cm.
    const atRim = smoothstep(0.3, 0.9, 1 - Math.abs(facing)) * smoothstep(0.3, 0.9, shareAlong(bone, point))
    paint.fur += (young ? 0.01 : 0.03) * atRim
    return paint
  }
}

/** Yellowish at the root, ivory toward the tip. */
export function tuskPainter(line: TuskLine | null, { tusk, tuskRoot }: Palette): Painter {
  const points = line?.points ?? []
  return ({ point }) => {
    // The line describes the tusk on the positive side, so points on the other are mirrored onto
    // it. Dividing by the number of segments gives a share: place 2 on five points is 0.5, where
    // the ivory is complete.
    const share = placeOnHorn(points, point[0] >= 0 ? point : mirrorX(point)) / (points.length - 1)
    const grain = 0.92 + 0.12 * valueNoise3(...vScale(point, 400))
    const paint = hair(tusk, 0)
    bare(paint, MATERIAL.KERATIN, vScale(mixColor(tuskRoot, tusk, smoothstep(0.1, 0.5, share)), grain))
    paint.gloss = 0.7
    return paint
  }
}
