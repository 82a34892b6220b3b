/*
 * Builds the painters for the body, tail, ears and antlers. Each takes the palette once, works out
 * what stays the same for the whole animal, and returns a function that gives colour and hair
 * length for one place on the skin. Inside a painter the layers go on in order, broad colours
 * first and small marks later, so a later layer covers an earlier one. Most layers fade in from 0
 * at their limit, which avoids hard edges.
 */
import { mixColor } from '../../core/coat-kit.ts'
import { valueNoise3 } from '../../core/noise.ts'
import type { Joints } from '../../core/rig/rig.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vLength, vScale, vSub } from '../../core/vec.ts'
import { earPlaceFinder, isOneOf, shareAlong } from '../../kit/anatomy.ts'
import { isHoofHorn } from '../../kit/hoofed-legs.ts'
import { bare, hair, type DeerPaint, type Painter } from './coat-paint.ts'
import { upperFace, type Place } from './coat-places.ts'
import { HEAD } from './head.ts'
import type { Palette } from './palette.ts'
import { isFawn, type DeerParams } from './variation.ts'

export function bodyPainter({ rig, params }: CoatContext<DeerParams>, colours: Palette): Painter {
  const { body, dorsal, side, head, legs, fur } = colours
  // Only a male past the fawn stage gets the buck's colour on the hocks.
  const tarsal = params.sex === 'male' && !isFawn(params) ? colours.tarsalOfBuck : colours.tarsal

  return (place, white) => {
    const { zone, point, normal, tag, leg, legBone } = place
    const [, y, z] = point
    const up = clamp(normal[1], -1, 1)
    // Skin facing up takes the dorsal colour: nothing below 0.35, 0.425 of it at 0.65, and 0.85
    // from 0.95 on.
    const back = mixColor(body, dorsal, 0.85 * smoothstep(0.35, 0.95, up))
    const paint = hair(mixColor(back, side, 0.6 * smoothstep(0, -0.6, up)), fur, white)
    if (zone === 'neck') {
      paint.colour = mixColor(paint.colour, head, 0.25)
      paint.fur = 1.1 * fur
    } else if (z > 0.3 && y < 0.66) {
      // Darkens the low front of the trunk, starting from nothing at the same 0.3 that the
      // condition tests.
      paint.colour = mixColor(paint.colour, dorsal, 0.35 * smoothstep(0.3, 0.42, z))
    }
    if (leg > 0) {
      // The leg colour is complete below a height of 0.3 and absent above 0.55. It is then mixed
      // in by how far the place belongs to the leg, so the join with the trunk stays soft.
      let ofLeg = mixColor(paint.colour, legs, smoothstep(0.55, 0.3, y))
      if (y < 0.35) ofLeg = mixColor(ofLeg, dorsal, 0.25 * smoothstep(0.1, 0.8, normal[2]))
      paint.colour = mixColor(paint.colour, ofLeg, leg)
      // Hair shortens down the leg, from 0.8 of the body's length at 0.55 to 0.004 at 0.2 and
      // below.
      paint.fur = lerp(paint.fur, lerp(0.004, 0.8 * fur, smoothstep(0.2, 0.55, y)), leg)
    }
    if (legBone && leg > 0 && isOneOf(legBone, ['tibia', 'metatarsus'])) {
      paintGlands(paint, place, rig.J[`hock${legBone.side}`], colours, tarsal)
    }
    // Comes last so that horn replaces any hair painted on the same place.
    if (isHoofHorn(place, rig.J, { above: 0.006 })) {
      bare(paint, tag === 'heelbulb' ? mixColor(colours.hoof, colours.heel, 0.5) : colours.hoof)
    }
    return paint
  }
}

/** Tufts inside the hock and, ringed with white, on the outside below it. */
function paintGlands(
  paint: DeerPaint,
  { point: [x, y, z], normal }: Place,
  hock: Joints[string],
  { metatarsal, metatarsalRing }: Palette,
  tarsal: Palette['tarsal'],
): void {
  // Positive when the skin faces away from the middle, on either side of the body.
  const outward = x >= 0 ? normal[0] : -normal[0]
  // Distance from an oval centred 0.015 above the hock and 0.012 behind it, where 1 is its edge.
  // The colour has faded to nothing at 1.2, the limit tested next.
  const inside = Math.hypot((y - hock[1] - 0.015) / 0.028, (z - hock[2] + 0.012) / 0.02)
  if (inside < 1.2 && outward < -0.2) {
    paint.colour = mixColor(paint.colour, tarsal, smoothstep(1.2, 0.7, inside))
    // Taking the larger value means a tuft can lengthen the hair but never shorten it.
    paint.fur = Math.max(paint.fur, 0.02 * smoothstep(1.2, 0.5, inside))
  }
  // A smaller oval, 0.12 below the hock. Up to 0.7 it has the tuft's colour, beyond that the
  // ring's, which fades out between 0.9 and 1.3.
  const outside = Math.hypot((y - hock[1] + 0.12) / 0.018, (z - hock[2] - 0.004) / 0.012)
  if (outside < 1.3 && outward > 0.3) {
    const tuft = outside < 0.7 ? metatarsal : metatarsalRing
    paint.colour = mixColor(paint.colour, tuft, smoothstep(1.3, 0.9, outside))
    paint.fur = Math.max(paint.fur, 0.012)
  }
}

/** Long hair at its sides, the longest beneath, and a dark tip above. */
export const tailPainter =
  ({ dorsal, body, tailTip }: Palette): Painter =>
  (place, white) => {
    const aside = Math.abs(place.normal[0])
    const above = upperFace(place)
    const colour = mixColor(dorsal, body, smoothstep(0.3, 0.9, aside))
    // Only the last two tail bones can get the dark tip, and only where they face up.
    const dark = ['tail4', 'tail5'].includes(place.bone.name) ? 0.4 * smoothstep(0.2, 0.9, above) : 0
    // The two additions are independent: skin facing straight up has 0.02, straight down 0.035,
    // and places facing both out and down get the most.
    const fur = 0.02 + 0.03 * smoothstep(0.2, 0.9, aside) + 0.015 * smoothstep(0.2, -0.5, above)
    return hair(mixColor(colour, tailTip, dark), fur, white)
  }

export function earPainter({ model }: CoatContext, { head, face, earRim, earIn }: Palette): Painter {
  const placeOnEar = earPlaceFinder(model)
  const outside = mixColor(head, face, 0.4)
  return ({ point, normal, bone }, white) => {
    const { facing } = placeOnEar(point, normal)
    const toTip = shareAlong(bone, point)
    // Neither face is turned toward the viewer of the rim, so a facing near 0 marks the edge of
    // the ear.
    const atRim = smoothstep(0.55, 0.9, 1 - Math.abs(facing))
    const dark = 0.7 * atRim + 0.5 * smoothstep(0.8, 1, toTip)
    const paint = hair(mixColor(outside, earRim, dark), 0.005, white)
    if (facing > 0.25) {
      const pale = 0.85 * smoothstep(0.25, 0.6, facing) * smoothstep(1, 0.75, toTip)
      // Replaces the outer length on the inner face: 0.011 over the lower half, thinning to
      // nothing just before the tip.
      paint.fur = 0.011 * smoothstep(0.95, 0.5, toTip)
      paint.colour = mixColor(paint.colour, earIn, pale)
    }
    return paint
  }
}

/** Paler toward the tips, streaked along the beam. */
export function antlerPainter({ antlers }: DeerParams, colours: Palette): Painter {
  const { antlerRoot, antler, antlerTip, velvet } = colours
  // Without antlers the zeros merely let the painter be built.
  const [x, y, z] = antlers?.burr ?? [0, 0, 0]
  const burrs = [HEAD.point(x, y, z), HEAD.point(-x, y, z)]
  return ({ point, tag }, white) => {
    // The noise changes more slowly with height than across, which draws the patches out into
    // upright streaks.
    const streaks = 0.85 + 0.3 * valueNoise3(300 * point[0], 90 * point[1], 300 * point[2])
    if (antlers?.velvet) return { ...hair(vScale(velvet, streaks), 0.003, white), gloss: 0.3 }
    // Straight distance to the nearer burr, so one painter serves both antlers. At 0.225 the tip
    // colour has half its full share, 0.225 of the mix.
    const fromRoot = Math.min(...burrs.map((burr) => vLength(vSub(point, burr))))
    const beam = mixColor(antlerRoot, antler, smoothstep(0.012, 0.05, fromRoot))
    const toTip = mixColor(beam, antlerTip, 0.45 * smoothstep(0.1, 0.35, fromRoot))
    const colour = tag === 'tine' ? mixColor(toTip, antlerTip, 0.2) : toTip
    const paint = { ...hair(colour, 0, white), gloss: 0.35 }
    bare(paint, vScale(colour, streaks))
    return paint
  }
}
