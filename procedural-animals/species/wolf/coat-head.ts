/*
 * Paints head and jaw, one vertex at a time, as layers over plain crown fur. `paintFace` lays the
 * markings, whisker spots and frost follow, and `growFur` sets the length. Then eye rims, nose and
 * lips make skin bare or shorten the fur, and teeth come last. Each layer changes the same paint
 * object, so a later one covers or reads what earlier ones left. Positions are in the head's own
 * frame, where larger z lies nearer the nose and x is mirrored by taking its absolute value.
 */
import { MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { dist } from '../../core/rig/sdf.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import {
  carnivoreBare,
  carnivoreFur,
  type CarnivorePaint,
  type CarnivorePlace,
} from '../../kit/carnivore-coat.ts'
import { cover, mirroredBlob } from '../../kit/paint.ts'
import { line, type Painter } from './coat-body.ts'
import { eyeRims, noseLeather } from './coat-features.ts'
import { lips } from './coat-lips.ts'
import { isTooth } from './lip-line.ts'
import { FIXED, type Palette } from './palette.ts'
import type { WolfParams } from './variation.ts'
import { whiskerSpotFinder } from './whisker-spots.ts'

export function headPainter(
  context: CoatContext<WolfParams>,
  places: readonly CarnivorePlace[],
  colours: Palette,
): Painter {
  const { model, params } = context
  const spotAt = whiskerSpotFinder(context)
  // Set up once for the whole mesh, since finding the line of the lips needs all places; only the
  // returned functions run for each vertex.
  const features = [eyeRims(context), noseLeather(context), lips(context, places)]
  const teeth = model.prims.filter(isTooth)
  return (place, vertex) => {
    const { onHead, noise, point } = place
    const paint = carnivoreFur(colours.crown, 0, { banded: colours.banded.head, wool: 0.3 })
    const masked = paintFace(paint, place, colours, params)
    cover(paint, FIXED.whiskerSpot, 0.88 * spotAt(place))
    // Lies low on the front of the muzzle. The noise breaks it up: a coarse value of -0.22 or less
    // leaves no frost, 0.13 or more leaves it whole.
    const frosted =
      params.frost *
      smoothstep(0.06, 0.1, onHead[2]) *
      smoothstep(-0.015, -0.04, onHead[1]) *
      smoothstep(-0.1, 0.25, noise.coarse + 0.12)
    cover(paint, FIXED.frost, 0.55 * frosted)
    // Must come before the features, which shorten the fur length that is set here.
    growFur(paint, place, colours, params, masked)

    for (const feature of features) feature(paint, place, vertex)
    // Exact near the dark lines, and soon far from them.
    if (paint.mark >= 0.03) paint.mark = Math.min(1, 0.03 + 20 * (paint.mark - 0.03))
    // Comes last so that a tooth wins over lips and gums. Raising the mark to at least 0.004 keeps
    // it positive, and so takes the dark line of the lips off the tooth.
    if (teeth.some((tooth) => dist(tooth, ...point) < 0.0012)) {
      carnivoreBare(paint, MATERIAL.KERATIN, FIXED.tooth)
      paint.mark = Math.max(paint.mark, 0.004)
    }
    return paint
  }
}

/** The face's markings; returns how far the pale mask covers it. */
function paintFace(
  paint: CarnivorePaint,
  { onHead, normal, noise, zone }: CarnivorePlace,
  colours: Palette,
  { juv, mask }: WolfParams,
): number {
  const [x, y, z] = onHead
  const aside = Math.abs(x)
  const sideways = Math.abs(normal[0])
  // Shifts the borders below by the same noise, so that they waver together instead of running
  // straight.
  const uneven = 0.003 * noise.coarse
  const { maneDark, banded } = colours
  // Fades the darkest marks out with youth: at a `juv` of 1 they are gone.
  const grown = 1 - juv
  const band = (value: number, share: number) => {
    paint.banded = lerp(paint.banded, value, share)
  }

  const brow = smoothstep(-0.03, 0.02, z) * smoothstep(0.075, 0.03, z) * smoothstep(0, 0.03, y)
  cover(paint, colours.brow, 0.6 * brow)
  band(banded.mane, 0.5 * brow)
  const stripe =
    line(aside, 0, 0.012) *
    smoothstep(0.012, 0.032, y) *
    smoothstep(0.062, 0.03, z) *
    smoothstep(-0.06, -0.015, z)
  cover(paint, maneDark, 0.45 * stripe * grown)
  band(banded.mane, 0.6 * stripe)

  // The muzzle is dark on top, down to a line that runs back along the cheeks.
  const muzzle = smoothstep(0.036, 0.052, z)
  // Level at 0.012 ahead of z 0.03 and sinking behind it: at z -0.02 it is 0.012 - 0.22 * 0.05 =
  // 0.001, before the noise.
  const cheekLine = 0.012 + 0.22 * Math.min(0, z - 0.03) + uneven
  const below = smoothstep(cheekLine + 0.009, cheekLine - 0.012, y)
  const halfWidth = lerp(0.036, 0.024, smoothstep(0.05, 0.14, z)) + uneven
  // How far down the dark reaches on the muzzle. It sinks slightly towards the front, then climbs
  // to about 0 at z 0.145.
  const lowest =
    lerp(-0.012, -0.016, smoothstep(0.06, 0.14, z)) + 0.016 * smoothstep(0.105, 0.145, z) + uneven
  const inside = smoothstep(halfWidth + 0.005, halfWidth - 0.003, aside)
  // Dark is whatever lies above the cheek line, and also the ridge within `halfWidth` down to
  // `lowest`; the stronger of the two counts.
  const top = muzzle * Math.max(inside * smoothstep(lowest - 0.009, lowest + 0.01, y), 1 - below)
  // Full strength is kept for the front: 0.9 from z 0.115 on, but only 0.9 * 0.15 = 0.135 at 0.07
  // and behind.
  cover(paint, colours.muzzleTop, 0.9 * top * (1 - 0.85 * smoothstep(0.115, 0.07, z)))
  band(banded.head, top)

  // Off the muzzle the skin must face sideways and lie away from the midline. On it, adding
  // `muzzle` meets both conditions, so the pale colour can reach all the way round.
  const cheeks =
    smoothstep(0.1, 0.35, sideways + muzzle) *
    smoothstep(0.018, 0.03, aside + 0.03 * muzzle) *
    smoothstep(-0.075, -0.045, z)
  const aboveEyes = 0.5 * mirroredBlob(onHead, [0.03, 0.041, 0.037], [0.013, 0.008, 0.014])
  const ofJaw = zone === 'jaw'
  const chin = smoothstep(-0.03, -0.055, y) * smoothstep(-0.1, -0.6, normal[1]) * (ofJaw ? 0.55 : 1)
  // The strongest claim wins, so overlapping patches do not add up. The jaw is at least 0.3 pale
  // everywhere.
  const palest = Math.max(below * (1 - top) * cheeks, aboveEyes, 0.85 * chin, ofJaw ? 0.3 : 0)
  const masked = clamp(1.05 * palest * mask, 0, 1)
  cover(paint, colours.cheek, masked)
  if (!ofJaw) {
    // Peaks at 1 where the mask is half strength and vanishes at 0 and 1, so it tints only the
    // mask's border: a mask of 0.9 gives 0.36.
    const edge = 4 * masked * (1 - masked) * smoothstep(-0.02, 0.01, z)
    cover(paint, mixColor(colours.muzzleTop, colours.cheek, 0.35), 0.45 * edge)
  }
  paint.banded *= 1 - 0.95 * masked

  const besideMuzzle =
    line(aside, halfWidth, 0.004) * muzzle * smoothstep(0.075, 0.05, z) * smoothstep(-0.01, 0.008, y)
  const alongCheek =
    line(y, cheekLine + 0.006, 0.006) *
    (1 - muzzle) *
    smoothstep(0.036, 0.05, aside) *
    smoothstep(-0.06, -0.03, z)
  const tear = mirroredBlob(onHead, [0.036, 0.008, 0.036], [0.012, 0.005, 0.011])
  const aroundEye = mirroredBlob(onHead, [0.034, 0.021, 0.036], [0.017, 0.013, 0.015])
  // Taken as a maximum so that the marks do not grow darker where they overlap.
  const darkest = Math.max(0.6 * besideMuzzle, 0.65 * tear, 0.6 * alongCheek, 0.45 * aroundEye)
  cover(paint, maneDark, clamp(darkest, 0, 1) * grown)

  const besideNeck = smoothstep(0.035, 0.055, aside)
  const ruff = smoothstep(-0.035, -0.075, z) * besideNeck * smoothstep(0.02, -0.01, y)
  const ruffEdge =
    line(z + 0.004 * noise.coarse, -0.06, 0.01) *
    besideNeck *
    smoothstep(0.03, 0, y) *
    smoothstep(-0.08, -0.04, y)
  cover(paint, mixColor(colours.mane, maneDark, 0.35), 0.75 * ruff)
  cover(paint, maneDark, 0.5 * ruffEdge * grown)
  // Comes after the mask has cut the banding down to as little as a twentieth, and so gives it
  // back to the ruff.
  band(banded.mane, Math.max(ruff, ruffEdge))
  return masked
}

function growFur(
  paint: CarnivorePaint,
  { onHead: [x, y, z], zone }: CarnivorePlace,
  { mane, banded }: Palette,
  { ruff }: WolfParams,
  masked: number,
): void {
  // The jaw has its own lengths, 0.006 to 0.014, and returns before the mane's colour and length
  // can reach it.
  if (zone === 'jaw') {
    const chin = smoothstep(0.095, 0.112, z) * smoothstep(-0.03, -0.036, y)
    paint.fur = lerp(lerp(0.006, 0.0085, chin), 0.014, smoothstep(0.08, 0, z))
    return
  }
  const aside = Math.abs(x)
  // Shortens towards the nose: 0.0125 at the back, 0.0095 between z 0.01 and 0.03, and 0.007 from
  // 0.09 on.
  const face = lerp(lerp(0.0125, 0.0095, smoothstep(-0.03, 0.01, z)), 0.007, smoothstep(0.03, 0.09, z))
  const crown = smoothstep(0.006, 0.022, y) * smoothstep(0.05, 0.036, aside) * smoothstep(-0.085, -0.06, z)
  // Can only raise the banding, and does so less where the pale mask lies.
  paint.banded = lerp(paint.banded, Math.max(paint.banded, banded.mane * (1 - masked)), 0.7 * crown)
  const temples =
    smoothstep(0.04, 0.058, aside) *
    smoothstep(0.02, -0.02, z) *
    smoothstep(-0.005, 0.015, y) *
    smoothstep(0.075, 0.05, y)
  const cheeks = smoothstep(-0.02, -0.085, z) * smoothstep(0.03, 0.075, aside) * smoothstep(0.035, -0.035, y)
  // The longest wins. With a `ruff` of 1 and `cheeks` at 0.5, the cheeks' 0.02 beats the 0.0125 of
  // the face.
  paint.fur = Math.max(lerp(face, Math.min(face, 0.008), crown), 0.022 * temples, 0.04 * ruff * cheeks)
  // By z -0.12 the length is that of the ruff alone, whatever was worked out above, and the mane's
  // colour covers 0.6.
  const toNeck = smoothstep(-0.055, -0.12, z)
  cover(paint, mane, 0.6 * toNeck)
  paint.fur = lerp(paint.fur, 0.04 * ruff, toNeck)
}
