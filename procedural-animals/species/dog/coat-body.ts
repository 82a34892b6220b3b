/*
 * Paints the coat of the trunk, neck, legs, tail and ears, one vertex at a time. Each factory
 * takes the context and palette once, prepares its lookups and returns a Painter for coat.ts to
 * call per vertex. The body painter starts from a plain flank, lets the trunk or neck step change
 * that same paint object, then mixes in the leg, and adds claws and pads last. Tail and ears build
 * their paint in one go.
 */
import { MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { dist } from '../../core/rig/sdf.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vDot, vNormalize, type Rgb } from '../../core/vec.ts'
import {
  carnivoreBare,
  carnivoreFur,
  tailUpFinder,
  type CarnivorePaint,
  type CarnivorePlace,
} from '../../kit/carnivore-coat.ts'
import { soleFinder } from '../../kit/cat-paw.ts'
import type { Palette } from './palette.ts'
import type { DogParams } from './variation.ts'

export type Painter = (place: CarnivorePlace, vertex: number) => CarnivorePaint

export function bodyPainter({ model, params }: CoatContext<DogParams>, colours: Palette): Painter {
  const { banded, gloss } = colours
  const claws = model.prims.filter(({ tag }) => tag === 'claw')
  const isSole = soleFinder(model)

  const paws = (paint: CarnivorePaint, { point, normal }: CarnivorePlace) => {
    // Claws are tested before soles, so a vertex within 0.0009 of a claw becomes keratin even
    // where it also counts as sole.
    if (claws.some((claw) => dist(claw, ...point) < 0.0009)) {
      carnivoreBare(paint, MATERIAL.KERATIN, colours.claw)
    } else if (isSole(point, normal)) {
      carnivoreBare(paint, MATERIAL.SKIN, colours.pad)
      paint.gloss = 0.2
    }
  }

  return (place) => {
    const { normal, noise, leg, zone, foot } = place
    const up = normal[1]
    // The edges run from high to low, so the share grows as the surface turns down: without noise,
    // an up of -0.4 gives half tanLight and one of 0.2 gives plain tan.
    const flank = mixColor(
      colours.tan,
      colours.tanLight,
      0.5 * smoothstep(0.2, -0.4, up + 0.2 * noise.coarse),
    )
    const paint = carnivoreFur(flank, 0.02, { gloss, wool: 0.35 })
    if (zone === 'neck') paintNeck(paint, place, colours)
    else paintTrunk(paint, place, colours, params)
    if (!leg) return paint
    const ofLeg = legColour(place, paint.colour, colours)
    paint.colour = mixColor(paint.colour, ofLeg, leg)
    paint.banded = lerp(paint.banded, banded.leg * smoothstep(0.12, 0.35, place.point[1]), leg)
    paint.fur = lerp(paint.fur, legFur(place), leg)
    // This must follow the mixing above, which would otherwise blend leg colour and fur length
    // into the claws and pads.
    if (foot && leg > 0.5) paws(paint, place)
    return paint
  }
}

function paintTrunk(
  paint: CarnivorePaint,
  { point: [, y, z], normal: [, up, nz], noise, belly }: CarnivorePlace,
  { scheme, saddle, cream, banded }: Palette,
  params: DogParams,
): void {
  const upward = up + 0.3 * noise.coarse + 0.22 * params.saddle + 0.2 * smoothstep(0.42, 0.55, y)
  // The saddle is a product of three ramps, so it vanishes where one of them is zero: on surfaces
  // turned down, in front of z 0.3 and behind z -0.36. Midway along the back, an upward of 0 gives
  // t = 0.08 / 0.2 = 0.4, a share of about 0.35.
  const saddled = smoothstep(-0.08, 0.12, upward) * smoothstep(0.3, 0.2, z) * smoothstep(-0.36, -0.26, z)
  paint.banded = lerp(0.7 * banded.side, banded.side, smoothstep(-0.3, 0.3, up))
  if (scheme === 'blackTan') paint.colour = mixColor(paint.colour, saddle, saddled)
  else {
    paint.colour = mixColor(paint.colour, saddle, saddled * (scheme === 'sable' ? 0.7 : 0.25))
    paint.banded = lerp(paint.banded, banded.back, saddled)
  }
  // Cream goes over the saddle, so a belly of 1 hides it completely, and the banding fades by the
  // same share.
  paint.colour = mixColor(paint.colour, cream, belly)
  paint.banded *= 1 - belly
  const back = lerp(0.02, 0.027, smoothstep(0.2, 0.85, up)) * (1 + 0.1 * noise.fine)
  paint.fur = lerp(back, 0.02, smoothstep(0.3, 0.9, belly))
  // Long hair on the rear.
  if (z < -0.28) paint.fur = Math.max(paint.fur, 0.036 * smoothstep(-0.2, -0.7, nz))
}

function paintNeck(
  paint: CarnivorePaint,
  { normal: [, up], noise, belly }: CarnivorePlace,
  { scheme, saddled, saddle, headTop, cream, banded }: Palette,
): void {
  const nape = smoothstep(0.2, 0.85, up + 0.25 * noise.coarse)
  const dark =
    scheme === 'blackTan'
      ? mixColor(paint.colour, mixColor(saddle, headTop, 0.5), 0.9 * nape)
      : mixColor(paint.colour, saddle, nape * (scheme === 'sable' ? 0.55 : 0.2))
  // Here saddled is the palette's flag, not the share of the same name in paintTrunk. It only
  // decides how strongly cream covers the throat.
  paint.colour = mixColor(dark, cream, smoothstep(0.35, 0.8, belly) * (saddled ? 0.8 : 0.6))
  paint.banded = lerp(0.7 * banded.side, banded.back, nape) * (1 - smoothstep(0.3, 0.7, belly))
  paint.fur = lerp(0.03, 0.026, belly) * (1 + 0.12 * noise.fine)
}

function legColour({ point: [, y], belly, foot }: CarnivorePlace, ofBody: Rgb, colours: Palette): Rgb {
  if (foot) return colours.paw
  const light = mixColor(colours.tan, colours.cream, 0.6 * smoothstep(0.2, 0.8, belly))
  // Body colour returns up the leg: none below y 0.26, 30 percent at 0.34, and at most 60 percent
  // from 0.42.
  return mixColor(light, ofBody, 0.6 * smoothstep(0.26, 0.42, y))
}

function legFur({ point: [, y], normal: [, , nz], front, foot }: CarnivorePlace): number {
  if (foot) return 0.004
  const short = lerp(0.008, 0.018, smoothstep(0.08, 0.34, y))
  const behind = front
    ? 0.02 * smoothstep(-0.2, -0.8, nz) * smoothstep(0.12, 0.24, y)
    : 0.04 * smoothstep(-0.1, -0.7, nz) * smoothstep(0.2, 0.38, y)
  // The longer of the two wins, so feathering never thins the coat. On a front leg at y 0.24, a
  // surface facing straight back gets 0.02 instead of about 0.0147.
  return Math.max(short, behind)
}

export function tailPainter(context: CoatContext<DogParams>, colours: Palette): Painter {
  const { scheme, banded, gloss } = colours
  const upOf = tailUpFinder(context)
  const bushy = context.params.variant === 'shepherd'
  return ({ normal, noise, tail }, vertex) => {
    const top = smoothstep(-0.35, 0.55, vDot(normal, upOf(vertex)) + 0.3 * noise.coarse)
    const colour = mixColor(colours.tailUnder, colours.tailTop, top)
    const tip =
      scheme === 'blackTan'
        ? mixColor(colour, colours.saddle, smoothstep(0.75, 0.92, tail + 0.05 * noise.coarse))
        : scheme === 'sable'
          ? mixColor(colour, colours.sableTip, smoothstep(0.82, 0.95, tail))
          : colour
    // A bushy tail is longest past 0.4 of its length, at 0.045, then loses a quarter towards the
    // tip and ends at 0.03375.
    const fur = bushy
      ? lerp(0.03, 0.045, smoothstep(0.05, 0.4, tail)) * (1 - 0.25 * smoothstep(0.85, 1, tail))
      : lerp(0.016, 0.02, tail)
    return carnivoreFur(tip, fur, { gloss, banded: banded.tail * top })
  }
}

export const earPainter =
  ({ params: { earType } }: CoatContext<DogParams>, colours: Palette): Painter =>
  ({ point: [x], normal }) => {
    const side = x < 0 ? -1 : 1
    const opening = vNormalize([0.5 * side, 0.05, 1])
    // Prick ears open forwards and a little outwards, so the normal is compared with that
    // direction. On other ears the inside is the face turned towards the head, hence the sign flip
    // by side.
    const inner = earType === 'prick' ? vDot(normal, opening) : -normal[0] * side
    const more = { gloss: colours.gloss, wool: 0.35, banded: 0.5 * colours.banded.head }
    // The ramp below also starts at 0.3, so the colour leaves earBack without a jump at this
    // threshold.
    if (inner > 0.3) {
      return carnivoreFur(
        mixColor(colours.earBack, colours.earInner, smoothstep(0.3, 0.75, inner)),
        0.006,
        more,
      )
    }
    return carnivoreFur(colours.earBack, earType === 'drop' ? 0.009 : 0.006, more)
  }
