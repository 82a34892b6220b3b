/*
 * Builds the painters for the parts other than the face: body hair, udder, hooves, ears and horns.
 * Each builder does its slow work once, such as blending palette colours, finding the ear shapes
 * or tracing the horn's line, and returns a closure that turns one place into a paint. The body
 * painter gives only the hair under the wool, and wool is laid over its result afterwards.
 */
import { MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { valueNoise3 } from '../../core/noise.ts'
import { dist, type SdfModel } from '../../core/rig/sdf.ts'
import { lerp, smoothstep, TAU } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vDot, vScale } from '../../core/vec.ts'
import { isHoofHorn } from '../../kit/hoofed-legs.ts'
import { placeOnHorn } from '../../kit/horn-line.ts'
import { bare, hair, type Painter } from './coat-paint.ts'
import type { Place } from './coat-places.ts'
import { hornPath } from './horns.ts'
import type { Palette } from './palette.ts'
import type { SheepParams } from './variation.ts'

/** Trunk, neck, legs and tail, without their wool. */
export function bodyPainter(
  { rig, params }: CoatContext<SheepParams>,
  colours: Palette,
  sculptedWool: boolean,
): Painter {
  const { skin, clean, darkFace } = colours
  const udderColour = darkFace ? mixColor(skin, [0.1, 0.08, 0.08], 0.3) : skin
  return (place) => {
    const { normal, zone, tag, leg } = place
    let colour = mixColor(colours.hair, colours.hairShade, 0.6 * smoothstep(0.2, -0.6, normal[1]))
    // Under a sculpted fleece the neck already starts from the wool's colour: wholly at leg 0,
    // half at 0.15, not at all from 0.3.
    if (sculptedWool && zone === 'neck' && leg < 0.3) colour = mixColor(colour, clean, 1 - leg / 0.3)
    // Comes before the tags, so a place that counts as hoof can't take a tag's paint.
    if (isHoofHorn(place, rig.J, { above: 0.006 })) return hoof(place, colours, params.hoofStripe)
    switch (tag) {
      case 'udder':
      case 'teat':
        return { ...bare(udderColour, 0.35, MATERIAL.SKIN), fur: tag === 'teat' ? 0 : 0.002 }
      case 'scrotum':
        return hair(mixColor(colour, skin, 0.25), 0.005)
      default:
        return hair(colour, lerp(0.006, 0.004, leg))
    }
  }
}

function hoof({ point: [x, , z], tag }: Place, { hoof: horn, darkFace }: Palette, streaks: number) {
  // Height is left out of the noise, so a streak runs straight from top to bottom of the hoof.
  const dark = darkFace ? 0 : 0.7 * streaks * smoothstep(0.3, 0.7, valueNoise3(300 * x, 3.1, 90 * z))
  const colour = mixColor(horn, [0.06, 0.05, 0.045], dark)
  return bare(tag === 'heelbulb' ? mixColor(colour, [0.1, 0.08, 0.07], 0.4) : colour, 0.45)
}

/** Pink in its hollow. */
export function earPainter(model: SdfModel, { hair: outside, earIn }: Palette): Painter {
  // Needs a model with an 'ear' and an 'earinner' shape on both ear bones; the first match is
  // taken.
  const [left, right] = ['earL', 'earR'].map((bone) => {
    const shape = (tag: string) => model.prims.find((prim) => prim.tag === tag && prim.bone === bone)!
    return { blade: shape('ear').P, hollow: shape('earinner') }
  })
  return ({ point, normal }) => {
    const { blade, hollow } = point[0] > 0 ? left : right
    const facesOpening = vDot(normal, [blade[9], blade[10], blade[11]])
    const toHollow = Math.abs(dist(hollow, ...point))
    // Facing the opening alone gives at most 0.2. Within 0.5 mm of the hollow's surface it reaches
    // 1, and then 0.55 of the colour is earIn.
    const inside = Math.max(
      0.2 * smoothstep(0.35, 0.8, facesOpening),
      smoothstep(0.0025, 0.0005, toHollow) * smoothstep(-0.3, 0, facesOpening),
    )
    return hair(mixColor(outside, earIn, 0.55 * inside), lerp(0.0035, 0.002, inside))
  }
}

/** Metres from one ridge of a horn to the next, and length of a turn. */
const RIDGE = 0.012
const TURN = 0.5

export function hornPainter({ horns }: SheepParams, { horn, hornDark }: Palette): Painter {
  const line = hornPath(horns).map(({ point }) => point)
  const turns = horns?.turns ?? 0
  const paleTip = vScale(horn, 1.12)
  return (place) => {
    const [x, y, z] = place.point
    // Both horns share one line, so the right one is mirrored by its x. Dividing by the number of
    // segments makes this 0 at the line's start and 1 at its end.
    const along = placeOnHorn(line, [Math.abs(x), y, z]) / (line.length - 1)
    const colour = mixColor(
      mixColor(hornDark, horn, smoothstep(0, 0.35, along)),
      paleTip,
      0.5 * smoothstep(0.75, 1, along),
    )
    // One turn gives 0.5 / 0.012, about 42 ridges. Their shadow fades out over the last fifth of
    // the horn.
    const ridge = 0.5 + 0.5 * Math.sin((TAU * TURN * turns * along) / RIDGE)
    const shadow = 1 - 0.14 * ridge * (1 - smoothstep(0.8, 1, along))
    return bare(vScale(colour, shadow * (0.9 + 0.2 * valueNoise3(300 * x, 60 * y, 300 * z))), 0.3)
  }
}
