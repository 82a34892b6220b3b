/*
 * Makes the painters for a rabbit's body, tail and ears. Each is built once from the palette and
 * then called with a place on the skin, for which it returns colour, fur length and ticking. They
 * go by the direction in which the surface faces and by position, so the shades run into each
 * other without seams. On a leg the body's paint is worked out first and then blended with the
 * leg's.
 */
import { mixColor } from '../../core/coat-kit.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import { vCross, vDot, vNormalize, vSub } from '../../core/vec.ts'
import { earPlaceFinder, isOneOf } from '../../kit/anatomy.ts'
import { paintFur, type Paint } from '../../kit/paint.ts'
import type { Place } from './coat-places.ts'
import type { Palette } from './palette.ts'
import type { RabbitParams } from './variation.ts'

export interface RabbitPaint extends Paint {
  /** How banded its hairs are. */
  ticking: number
}
export type Painter = (place: Place) => RabbitPaint

export function bodyPainter(colours: Palette): Painter {
  return (place) => {
    const { point, normal, zone, legBone, leg } = place
    const [, y, z] = point
    const up = clamp(normal[1], -1, 1)
    const flank = mixColor(colours.low, colours.flank, smoothstep(-0.3, 0.3, up))
    const back = mixColor(flank, colours.back, smoothstep(0.3, 0.9, up))
    const nape = smoothstep(0.2, 0.7, up) * (zone === 'neck' ? 1 : smoothstep(0.06, 0.085, z))
    // Where the first edge is the larger one, `smoothstep` falls instead of rising: the last
    // factor is 1 below a height of 0.08, 0.5 at 0.115 and 0 above 0.15.
    const chest = smoothstep(0.03, 0.08, z) * smoothstep(0.1, 0.5, normal[2]) * smoothstep(0.15, 0.08, y)
    // Low on the body a slight downward slant is enough; higher up the surface must face clearly
    // down.
    const belly = Math.max(
      smoothstep(-0.1, -0.6, normal[1]) * smoothstep(0.14, 0.07, y),
      smoothstep(0.35, 0.8, -normal[1]),
    )
    const withNape = mixColor(back, colours.nape, 0.8 * nape)
    const colour = mixColor(mixColor(withNape, colours.chest, 0.8 * chest), colours.belly, belly)

    // Longest on the back and underneath, 0.012 each, and about 0.011 on an upright flank. The
    // rump gets up to 0.002 more.
    const fur =
      Math.max(
        lerp(0.0105, 0.012, smoothstep(0.3, -0.6, normal[1])),
        0.012 * smoothstep(0.6, 0.95, normal[1]),
      ) +
      0.002 * smoothstep(-0.1, -0.16, z)
    const paint = paintFur(colour, fur)
    const ticking = colours.ticking * (1 - smoothstep(0.2, 0.7, -normal[1]))
    if (!leg) return { ...paint, ticking }
    // The body's paint goes in as well, because a thigh blends back into it.
    const ofLeg = paintLeg(place, colours, paint)
    const isLower = isOneOf(legBone, ['fpaw', 'hpaw', 'metacarpus', 'metatarsus', 'radius'])
    return {
      ...paintFur(mixColor(colour, ofLeg.colour, leg), lerp(fur, ofLeg.fur, leg)),
      ticking: isLower ? ticking * (1 - 0.6 * leg) : ticking,
    }
  }
}

function paintLeg({ point, normal, legBone }: Place, colours: Palette, body: Paint): Paint {
  const [x, y] = point
  if (isOneOf(legBone, ['fpaw', 'hpaw', 'metacarpus', 'metatarsus'])) {
    const foot = mixColor(colours.feet, colours.flank, 0.35)
    return paintFur(mixColor(foot, colours.belly, 0.4 * smoothstep(0, -0.7, normal[1])), 0.006)
  }
  if (isOneOf(legBone, ['radius'])) return paintFur(mixColor(colours.feet, colours.flank, 0.5), 0.005)
  // Mirrors the normal on the side where x is negative, so that positive means away from the body
  // on both sides and only the inner side turns to the belly's colour.
  const outward = normal[0] * (x < 0 ? -1 : 1)
  const colour = mixColor(colours.flank, colours.belly, 0.7 * smoothstep(0, -0.8, outward))
  const fur = lerp(0.005, 0.0105, smoothstep(0.02, 0.1, y))
  if (!legBone?.name.startsWith('femur')) return paintFur(colour, fur)
  // A thigh is part of the flank.
  return paintFur(mixColor(body.colour, colour, smoothstep(0.08, 0.03, y)), lerp(body.fur, fur, 0.4))
}

/** White above, where it shows while the rabbit sits. */
export function tailPainter(colours: Palette): Painter {
  return ({ bone, normal }) => {
    // Square to the bone: for a tail pointing straight back this is straight up. A surface facing
    // that way gets `tailUnder`, and one facing the opposite way gets `tailTop`.
    const above = vNormalize(vCross([1, 0, 0], vSub(bone.tail, bone.head)))
    const dark = smoothstep(-0.1, 0.45, -vDot(normal, above))
    return {
      ...paintFur(mixColor(colours.tailUnder, colours.tailTop, dark), 0.016),
      ticking: 0.3 * colours.ticking,
    }
  }
}

export function earPainter(model: SdfModel, colours: Palette, { colour }: RabbitParams): Painter {
  const placeOnEar = earPlaceFinder(model)
  return ({ point, normal }) => {
    const { up, inside, facing } = placeOnEar(point, normal)
    const hollow = smoothstep(0.1, 0.5, facing) * smoothstep(0.02, 0.12, inside)
    const paint = paintFur(mixColor(colours.earOut, colours.earIn, hollow), lerp(0.0022, 0.0009, hollow))
    // A wild rabbit's ears have dark tips.
    if (colour === 'agouti' && up > 0.1) {
      // Below zero only near the rim and high on the ear: with `inside` at 0 it is about −0.001 at
      // an `up` of 0.6, but +0.0016 at 0.2.
      paint.mark = Math.min(1, 0.03 * (inside - 0.035) + 0.003 * (1 - smoothstep(0.1, 0.6, up)))
    }
    return { ...paint, ticking: 0.5 * colours.ticking * (1 - hollow) }
  }
}
