/*
 * Paints the fur of trunk, neck, tail and legs, one surface place at a time. `bodyPainter`
 * prepares what stays the same for a bear and returns a painter that makes a fresh paint from
 * `trunkFur`. The later steps change that paint in place, so their order matters: neck or tail,
 * strand noise, breastbone, legs, collar and finally shagginess. Lengths are in metres, and most
 * masks are smooth steps multiplied together, so that one zero switches the whole mask off.
 */
import { hexToLinear, MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { dist } from '../../core/rig/sdf.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { axialMarks, isFrontLeg } from '../../kit/anatomy.ts'
import { cover } from '../../kit/paint.ts'
import { bearFur, type BearPaint } from './bear-paint.ts'
import { noiseOffset, type BearPlace } from './coat-places.ts'
import { greyed, type BearPalette } from './palette.ts'
import { streakNoise } from './streaks.ts'
import type { BearParams } from './variation.ts'

type BodyPart = 'trunk' | 'neck' | 'tail'
export type BodyPainter = (place: BearPlace, part: BodyPart) => BearPaint

const PAD = hexToLinear(0x1c1814)
const COLLAR = hexToLinear(0xe8e0cc)

/** Legs belong to the trunk. */
export function bodyPainter(context: CoatContext<BearParams>, colours: BearPalette): BodyPainter {
  const { params } = context
  const offset = noiseOffset(params)
  const { occiput } = axialMarks(context)
  const legs = legPainter(context, colours)
  return (place, part) => {
    const { point, comb, grain, along } = place
    const paint = trunkFur(place, part, params, colours)
    if (part === 'neck') neckFur(paint, place, colours, occiput)
    if (part === 'tail') {
      paint.fur = 0.05
      paint.colour = mixColor(colours.flank, colours.back, 0.5)
    }
    // Fur shorter than 0.03 gets no strands, and from 0.06 on they count in full.
    const strands = streakNoise(point, comb, 40, 3.2, 57 + offset) * smoothstep(0.03, 0.06, paint.fur)
    // Close behind the head the noise is halved, and it reaches full strength 0.2 past the
    // occiput.
    const loose = part === 'neck' ? lerp(0.5, 1, smoothstep(occiput + 0.05, occiput + 0.2, along)) : 1
    paint.fur *= 1 + (0.3 * grain + 0.9 * strands) * loose
    // This only shortens: fur of 0.03 stays as it is, while 0.08 goes down to 0.045 where the mask
    // is 1.
    paint.fur = lerp(paint.fur, Math.min(paint.fur, 0.045), sternum(place))
    // It comes after the noise because a full `leg` weight replaces the fur length, which leaves
    // paws and legs without the trunk's strands.
    legs(paint, place)
    if (params.collar > 0 && (part === 'neck' || (part === 'trunk' && point[2] > 0.3))) {
      cover(paint, COLLAR, clamp(1.3 * params.collar * collarBand(place), 0, 0.9))
    }
    if (paint.material === MATERIAL.FUR) paint.fur *= params.shag
    return paint
  }
}

/** Grizzled shoulders, and a long fringe along the belly. */
function trunkFur(
  { point: [x, y, z], normal: [, ny, nz], blotch, grain }: BearPlace,
  part: BodyPart,
  { bleach }: BearParams,
  { back, flank, tip, belly, grizzle }: BearPalette,
): BearPaint {
  const top = smoothstep(-0.15, 0.7, ny + 0.3 * blotch)
  // The hump rises from z 0.02 to 0.3 and fades from 0.5 to 0.62. The neck's share may push the
  // sum above 1, hence the clamps below.
  const shoulders =
    smoothstep(0.02, 0.3, z) * smoothstep(0.62, 0.5, z) * smoothstep(0.2, 0.8, ny) +
    (part === 'neck' ? 0.7 * smoothstep(0, 0.7, ny) : 0)
  const grizzled = clamp(shoulders, 0, 1)
  const paleTips = clamp(0.75 * shoulders + 0.35 * bleach * top, 0, 1)
  const under = smoothstep(-0.1, -0.7, ny) * smoothstep(0.62, 0.45, y)
  const aside = Math.abs(x)
  const breast = Math.max(
    smoothstep(0.15, 0.5, nz) * smoothstep(0.08, 0.22, z),
    smoothstep(0.04, 0.14, z) * smoothstep(0.14, 0.07, aside),
  )
  const midline = smoothstep(0.12, 0.05, aside) * smoothstep(-0.2, 0.05, z)
  // Full under the belly's sides at 0.12. In the middle of the breast it is 0.12 * 0.54 * 0.65,
  // about 0.042, so the plain length of 0.06 wins there.
  const fringe = 0.12 * under * (1 - 0.46 * breast) * (1 - 0.35 * midline)
  const length = lerp(0.06, 0.075, smoothstep(-0.2, 0.6, ny))
  const banded = lerp(0.6 * grizzle.back, grizzle.back, top) + 0.15 * grizzled
  const paint = bearFur(
    mixColor(flank, back, top),
    Math.max(length, 0.085 * grizzled, fringe),
    banded * (1 - 0.8 * under),
    0.35,
  )
  cover(paint, tip, clamp(paleTips * (1 + 0.6 * grain) + 0.15 * grain * top, 0, 1))
  cover(paint, belly, 0.85 * under)
  return paint
}

/** Toward the head it is shorter, plainer and greyer. */
function neckFur(
  paint: BearPaint,
  { normal: [, ny], along }: BearPlace,
  { flank, greyFace }: BearPalette,
  occiput: number,
): void {
  const shortest = lerp(0.7, 0.65, smoothstep(0.6, 0.2, ny))
  // Fur of 0.08 becomes 0.056 on top of the neck near the occiput and 0.052 on its sides and
  // below. From 0.26 past the occiput on, it keeps its length.
  paint.fur = Math.max(paint.fur, 0.08) * lerp(shortest, 1, smoothstep(occiput + 0.02, occiput + 0.26, along))
  cover(paint, flank, 0.6 * smoothstep(0, -0.6, ny))
  paint.banded *= lerp(0.3, 1, smoothstep(occiput + 0.08, occiput + 0.3, along))
  paint.colour = greyed(paint.colour, 0.5 * greyFace * smoothstep(occiput + 0.25, occiput, along))
}

/**
 * The low, downward side between the forelegs: full within 0.07 of the middle and gone at 0.13.
 */
const sternum = ({ point: [x, y, z], normal: [, ny] }: BearPlace): number =>
  smoothstep(0.13, 0.07, Math.abs(x)) *
  smoothstep(0.06, 0.16, z) *
  smoothstep(0.1, -0.4, ny) *
  smoothstep(0.62, 0.5, y)

/** Around a cub's lower neck and chest. */
const collarBand = ({ point: [, , z], normal: [nx, ny], blotch }: BearPlace): number =>
  Math.exp(-(((z - 0.47 + 0.04 * blotch) / 0.06) ** 2)) *
  smoothstep(0.2, -0.3, ny + 0.4 * smoothstep(0.3, 0.9, Math.abs(nx)))

/** Dark legs, long hair behind them, and bare pads. */
function legPainter(
  { model }: CoatContext<BearParams>,
  { leg: legColour, grizzle }: BearPalette,
): (paint: BearPaint, place: BearPlace) => void {
  // Gathered once per painter, since the returned function runs for every place.
  const carpalPads = model.prims.filter(({ tag }) => tag === 'carpalpad')
  return (paint, { point, normal: [, ny, nz], legBone, leg, paw, blotch }) => {
    if (!legBone || leg <= 0) return
    const [, y] = point
    const front = isFrontLeg(legBone)
    if (paw) {
      cover(paint, legColour, leg)
      paint.banded *= 1 - leg
      // At full weight, hair grows from 0.008 near the sole to 0.035 at a height of 0.12.
      paint.fur = lerp(paint.fur, lerp(0.008, 0.035, smoothstep(0.025, 0.12, y)), leg)
      // A front foot also has pads above the ground, found by their distance of less than 0.004.
      // The hind sole counts up to a height of 0.03 and may be tilted further.
      const isPad = front
        ? (y < 0.016 && ny < -0.55) || (ny < -0.2 && carpalPads.some((pad) => dist(pad, ...point) < 0.004))
        : y < 0.03 && ny < -0.35
      if (isPad) {
        paint.material = MATERIAL.NOSE
        paint.colour = PAD
        paint.fur = 0
      } else if (y < 0.035 && ny < -0.3) paint.fur = Math.min(paint.fur, 0.008)
      // A paw is finished here. The leg's lengths below would put fur back on its pads.
      return
    }
    const low = smoothstep(0.62, 0.3, y + 0.06 * blotch)
    // Long hair grows only on faces that point backward, higher up on a hind leg (from 0.25) than
    // on a front leg (from 0.12).
    const behind = front
      ? 0.09 * smoothstep(-0.2, -0.8, nz) * smoothstep(0.12, 0.3, y)
      : 0.1 * smoothstep(-0.1, -0.7, nz) * smoothstep(0.25, 0.5, y)
    cover(paint, legColour, low * leg)
    paint.banded = lerp(paint.banded, lerp(grizzle.leg, grizzle.back, 0.6 * (1 - low)), leg)
    // The longer of the two wins, so the hair behind never thins the leg's own 0.05 to 0.07.
    paint.fur = lerp(paint.fur, Math.max(lerp(0.05, 0.07, smoothstep(0.12, 0.45, y)), behind), leg)
  }
}
