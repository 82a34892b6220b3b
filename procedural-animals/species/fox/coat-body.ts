/*
 * Paints the fox's trunk, neck and legs vertex by vertex. Each painter reads its landmarks from
 * the rig's joints once and returns a function that alters a shared paint: colour, strength of the
 * banding and length of the fur. bodyPainter mixes a ground from flank to back and then lays the
 * painters over it in a fixed order. Many smoothsteps here have their edges in falling order,
 * which makes them rise to 1 as the value drops.
 */
import { mixColor } from '../../core/coat-kit.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { carnivoreFur, type CarnivorePaint, type CarnivorePlace } from '../../kit/carnivore-coat.ts'
import { cover } from '../../kit/paint.ts'
import type { Palette } from './palette.ts'
import type { FoxParams } from './variation.ts'

export type Painter = (place: CarnivorePlace, vertex: number) => CarnivorePaint

/** A kit's. */
export const FLUFF = { face: 0.008, body: 0.016, plain: 0.8 }

/** A soft band: 1 where `x` is 0. */
export const band = (x: number, width: number): number => Math.exp(-((x / width) ** 2))

/** How far a vertex faces the animal's outer side. */
const outward = ({ point: [x], normal: [aside] }: CarnivorePlace): number => (x >= 0 ? aside : -aside)

export function bodyPainter(context: CoatContext<FoxParams>, colours: Palette): Painter {
  const paintTrunk = trunkPainter(context, colours)
  const paintLeg = legPainter(context, colours)
  // False for other variants, which skips the step below.
  const paintCross = context.params.variant === 'cross' && crossPainter(context, colours)
  const { banded } = colours
  return (place) => {
    const {
      normal: [, up],
      noise: { coarse },
      zone,
      leg,
    } = place
    // Noise shifts the border between back and flank so that it wavers. Without noise, the back's
    // colour begins at up = -0.1 and is complete at 0.7.
    const top = smoothstep(-0.1, 0.7, up + 0.3 * coarse)
    const side = mixColor(colours.lowFlank, colours.flank, smoothstep(-0.4, 0.2, up + 0.25 * coarse))
    const paint = carnivoreFur(mixColor(side, colours.back, 0.85 * top), 0, {
      banded: lerp(banded.flank, banded.back, top),
      wool: 0.45,
    })
    if (zone === 'neck') paintNeck(paint, place, colours, context.params)
    else paintTrunk(paint, place)
    if (paintCross) paintCross(paint, place)
    // Legs come last: they blend over whatever trunk and cross have left. Trunk and neck set the
    // fur length outright and would wipe out a leg's if they followed.
    if (leg) paintLeg(paint, place)
    return paint
  }
}

type Paints = (paint: CarnivorePaint, place: CarnivorePlace) => void

function trunkPainter({ rig: { J } }: CoatContext<FoxParams>, colours: Palette): Paints {
  const back = J.thoraxRear[1]
  const shoulder = J.shoulderL[2]
  const hip = J.hipL[2]

  return (paint, place) => {
    const {
      point: [, y, z],
      normal: [, up, ahead],
      noise,
      belly,
    } = place
    // Centred 0.01 behind the shoulder joint; 0.05 away from there the band has sunk to 0.37.
    const onShoulder = band(z - shoulder + 0.01, 0.05) * smoothstep(-0.3, 0.3, outward(place))
    cover(paint, colours.shoulder, 0.6 * onShoulder)
    // Needs three things at once: behind the hip, facing backward, and below the line of the back.
    const rump =
      smoothstep(hip + 0.02, hip - 0.05, z) *
      smoothstep(-0.2, -0.8, ahead) *
      smoothstep(back + 0.02, back - 0.06, y)
    cover(paint, colours.rump, 0.6 * rump)
    const chest = smoothstep(shoulder - 0.06, shoulder + 0.01, z) * belly
    // Belly goes over shoulder and rump, and white over the belly, since a later cover hides an
    // earlier one.
    cover(paint, colours.belly, belly)
    cover(paint, colours.white, chest)
    paint.banded *= 1 - belly

    const ofBack = lerp(0.017, 0.024, smoothstep(0.1, 0.85, up)) * (1 + 0.1 * noise.fine)
    // The larger value wins, so the chest keeps long fur where the belly alone would have 0.014.
    paint.fur = Math.max(lerp(ofBack, 0.014, smoothstep(0.3, 0.9, belly)), 0.022 * chest)
    // The rump's tint begins slightly ahead of the hip, but its longer fur waits until behind it.
    if (z < hip) paint.fur = Math.max(paint.fur, 0.024 * rump)
  }
}

/** Dark from the nape along the back, and across the shoulders. */
function crossPainter({ rig: { J } }: CoatContext<FoxParams>, colours: Palette): Paints {
  const elbow = J.elbowL[1]
  const back = J.thoraxRear[1]
  const shoulder = J.shoulderL[2]
  const neck = J.neckBase[2]
  const hip = J.hipL[2]

  return (paint, { point: [, y, z], normal: [, up], noise: { coarse }, belly }) => {
    const onBack = 0.92 * smoothstep(0.4, 0.8, up + 0.15 * coarse) * smoothstep(hip - 0.06, hip + 0.02, z)
    const onNape = 0.6 * smoothstep(0.6, 0.95, up)
    // Hands over from back to nape around the base of the neck, easing the darkest value from 0.92
    // to 0.6.
    const along = lerp(onBack, onNape, smoothstep(neck - 0.01, neck + 0.05, z))
    const across =
      0.92 * band(z - shoulder + 0.035 + 0.02 * coarse, 0.05) * smoothstep(elbow + 0.02, back - 0.04, y)
    // The larger of the two and not their sum, so the stripes' crossing gets no darker than
    // either. Nothing dark is left from belly 0.65 on.
    const dark = Math.max(along, across) * smoothstep(0.65, 0, belly)
    cover(paint, colours.dark, dark)
    paint.banded = lerp(paint.banded, 0.3, dark)
  }
}

function paintNeck(
  paint: CarnivorePaint,
  { noise, belly }: CarnivorePlace,
  colours: Palette,
  { ruff }: FoxParams,
): void {
  cover(paint, colours.white, smoothstep(0.2, 0.65, belly + 0.15 * noise.coarse))
  paint.banded *= 1 - smoothstep(0.2, 0.6, belly)
  // A ruff of 1 leaves the length as it is, 0 takes 15 percent off.
  paint.fur = lerp(0.026, 0.024, belly) * (0.85 + 0.15 * ruff) * (1 + 0.1 * noise.fine)
}

function legPainter({ rig: { J }, params: { stockings } }: CoatContext<FoxParams>, colours: Palette): Paints {
  const elbow = J.elbowL[1]
  const knee = J.kneeL[1]
  const hock = J.hockL[1]

  /** How far the black reaches: up to the joint, and higher in front. */
  const stocking = ({ point: [, y], normal: [, , ahead], noise, front }: CarnivorePlace) => {
    // The front leg's black ends about the elbow, the hind leg's just above the hock; stockings
    // and a forward-facing surface raise it.
    const top = front
      ? elbow + 0.01 * stockings + 0.02 * smoothstep(-0.2, 0.8, ahead)
      : hock + 0.012 + 0.03 * stockings * smoothstep(0.1, 0.8, ahead)
    // The edge is 0.024 wide and wavers with the noise: full black 0.012 below the top, none 0.012
    // above.
    const black = smoothstep(top + 0.012, top - 0.012, y + 0.012 * noise.coarse)
    // A streak that runs on up the front of the leg beyond the stocking.
    const inFront = front
      ? 0.8 * smoothstep(0.4, 0.85, ahead) * smoothstep(elbow + 0.075, elbow + 0.03, y)
      : 0.85 * smoothstep(0.35, 0.8, ahead) * smoothstep(knee - 0.01, hock + 0.03, y)
    // The streak grows with stockings and may pass 1, hence the clamp.
    return clamp(Math.max(black, inFront * stockings), 0, 1)
  }

  const fur = ({ point: [, y], normal: [, , ahead], front, foot }: CarnivorePlace) => {
    if (foot) return 0.005
    const short = front ? smoothstep(elbow - 0.06, elbow + 0.06, y) : smoothstep(hock, knee + 0.04, y)
    // The fringe behind the leg, up to 0.009 in front and 0.024 on the hind leg. Taken as a
    // maximum, it shows just where it is longer than the fur around it.
    const behind = front
      ? 0.009 * smoothstep(-0.2, -0.8, ahead) * smoothstep(elbow - 0.1, elbow - 0.02, y)
      : 0.024 * smoothstep(-0.1, -0.7, ahead) * smoothstep(knee - 0.04, knee + 0.05, y)
    return Math.max(lerp(0.007, 0.018, short), behind)
  }

  return (paint, place) => {
    const { leg, foot, belly } = place
    const inner = smoothstep(0.2, 0.7, belly) * (1 - smoothstep(-0.2, 0.5, outward(place)))
    const black = stocking(place)
    const sock = mixColor(colours.stockingEdge, colours.stocking, smoothstep(0.3, 0.9, black))
    // Reads the paint's colour before the cover below, so the trunk's colour runs on into the
    // upper leg. Feet are dark whatever the stocking's height.
    const colour = foot
      ? colours.stocking
      : mixColor(mixColor(paint.colour, colours.belly, inner), sock, black)
    cover(paint, colour, leg)
    // Black hair shows no bands, so banding fades as the black grows; leg blends this, like colour
    // and fur, into the trunk.
    paint.banded = lerp(paint.banded, colours.banded.leg * (1 - black), leg)
    paint.fur = lerp(paint.fur, fur(place), leg)
  }
}
