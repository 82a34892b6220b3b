/*
 * Builds the painters for trunk, legs, tail, ears and teeth. Each factory does its shared work
 * once and returns a function that turns one Place into a fresh RatPaint. The body painter layers
 * its result: hair coloured by how far the surface faces up, then the leg's own colour and length,
 * then claws and soles, and last the short fur at the rear. Later layers read and change what
 * earlier ones left, so their order matters.
 */
import { hexToLinear, MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { dist, type SdfModel } from '../../core/rig/sdf.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import { vCross, vDot, vNormalize, vSub } from '../../core/vec.ts'
import { earPlaceFinder, isOneOf } from '../../kit/anatomy.ts'
import { bare, paintHair, type Painter, type RatPaint } from './coat-paint.ts'
import type { Place } from './coat-places.ts'
import type { Palette } from './palette.ts'
import type { RatParams } from './variation.ts'

export function bodyPainter(model: SdfModel, colours: Palette): Painter {
  const claws = model.prims.filter(({ tag }) => tag === 'claw')
  return (place) => {
    const { point, normal, leg, legBone } = place
    const [, y, z] = point
    const up = clamp(normal[1], -1, 1)
    // Two blends in a row: low to flank is complete at an up of 0.2, before flank to back starts
    // at 0.25, so the three colours don't mix at one point. An up of 0 gives about 70% flank and
    // no back.
    const flank = mixColor(colours.low, colours.flank, smoothstep(-0.35, 0.2, up))
    const back = mixColor(flank, colours.back, smoothstep(0.25, 0.85, up))
    const paint = paintHair(mixColor(back, colours.belly, bellyOf(place)), bodyFur(place), colours)
    // Banding fades as the surface turns down and is gone once the normal's height is −0.6.
    paint.ticking *= 1 - smoothstep(0.1, 0.6, -normal[1])
    if (leg) {
      paintLeg(paint, place, colours)
      if (isOneOf(legBone, ['radius', 'tibia', 'metacarpus', 'fpaw', 'metatarsus', 'hpaw'])) {
        // Lower legs lose up to 80% of their banding: an agouti's 0.95 becomes 0.19 where the
        // vertex is all leg.
        paint.ticking *= 1 - 0.8 * leg
      }
      // Claws are tested before soles, so a claw that faces down keeps its own colour.
      if (claws.some((claw) => dist(claw, ...point) < 0.00025)) {
        bare(paint, MATERIAL.KERATIN, colours.claw, 0.7)
      } else if (paint.material === MATERIAL.SKIN && normal[1] < -0.5) {
        // Only skin that paintLeg has already bared gets here. Mixing by 0.6 leaves 91% of the red
        // and about 87% of the green and blue, a darker and slightly redder sole.
        const [r, g, b] = paint.colour
        bare(paint, MATERIAL.SKIN, mixColor([r, g, b], [0.85 * r, 0.78 * g, 0.78 * b], 0.6), 0.4)
      }
    }
    const isVent = z < -0.078 && y < 0.045 && normal[2] < -0.3
    // The minimum can only shorten fur, so places that are already bare stay bare.
    if (isVent) paint.fur = Math.min(paint.fur, 0.004)
    return paint
  }
}

/**
 * The strongest of three signs wins, so overlapping ones don't add up. The first two need a low
 * point, but a surface facing steeply down counts at any height: a normal of −0.6 gives at least
 * 0.5.
 */
function bellyOf({ point: [, y, z], normal }: Place): number {
  const low = smoothstep(0.045, 0.02, y)
  const below = smoothstep(-0.2, -0.55, normal[1]) * low
  const chest = smoothstep(0, 0.03, z) * smoothstep(0.2, 0.6, normal[2]) * low
  return clamp(Math.max(below, 0.8 * chest, smoothstep(0.4, 0.8, -normal[1])), 0, 1)
}

function bodyFur({ point: [, , z], normal: [, up] }: Place): number {
  const top = smoothstep(0.5, 0.95, up)
  // The two lengths cross over between 2 cm behind and 2 cm ahead of the origin, and their weights
  // add up to 1. At z = 0 on a level back the fur is 10.65 mm.
  const back = 0.0115 * top * smoothstep(0.02, -0.02, z) + 0.0098 * top * smoothstep(-0.02, 0.02, z)
  const fur = Math.max(lerp(0.0068, 0.0095, smoothstep(-0.4, 0.3, up)), back)
  return lerp(fur, 0.0055, smoothstep(-0.3, -0.8, up))
}

/** Down to the bare feet. */
function paintLeg(paint: RatPaint, { point, normal, legBone, leg }: Place, colours: Palette): void {
  const [x, y] = point
  // Feet go bare whatever their leg weight. Returning here matters, as the blend at the end would
  // give them fur again.
  if (y < 0.013 && isOneOf(legBone, ['fpaw', 'hpaw', 'metacarpus', 'metatarsus'])) {
    bare(paint, MATERIAL.SKIN, colours.feet, 0.25)
    return
  }
  // Flipping the sign on the right side makes positive mean away from the midline on both, so
  // inner surfaces of either leg take on the belly's colour.
  const outward = normal[0] * (x < 0 ? -1 : 1)
  let colour = mixColor(colours.flank, colours.belly, 0.6 * smoothstep(0, -0.8, outward))
  let fur = lerp(0.003, 0.006, smoothstep(0.01, 0.04, y))
  if (isOneOf(legBone, ['radius', 'tibia'])) {
    // Runs from 0 at 16 mm above the ground to 1 at 6 mm. Halfway, at 11 mm, the fur is 2.55 mm
    // long.
    const toFoot = smoothstep(0.016, 0.006, y)
    colour = mixColor(mixColor(colours.flank, colours.belly, 0.35), colours.feet, 0.6 * toFoot)
    fur = lerp(0.0035, 0.0016, toFoot)
  } else if (isOneOf(legBone, ['femur'])) {
    // A thigh is part of the flank.
    colour = mixColor(paint.colour, colour, smoothstep(0.035, 0.015, y))
    fur = lerp(paint.fur, fur, 0.4)
  }
  // Blending by the leg's weight hides the join: at 0 the body's paint stays, at 1 the leg's
  // replaces it.
  paint.colour = mixColor(paint.colour, colour, leg)
  paint.fur = lerp(paint.fur, fur, leg)
}

/** Bare and ringed with scales, but for its root. */
export function tailPainter(colours: Palette): Painter {
  return ({ bone, normal, behindRoot, tail }) => {
    if (behindRoot < 0.009) return paintHair(mixColor(colours.flank, colours.tailTop, 0.4), 0.004, colours)
    // For a tail bone that points straight back, along −z, this cross product is straight up. It
    // turns with the bone, so the darker top follows a tail that bends up or down.
    const above = vNormalize(vCross([1, 0, 0], vSub(bone.tail, bone.head)))
    const top = smoothstep(-0.45, 0.35, vDot(normal, above))
    const colour = mixColor(mixColor(colours.tailUnder, colours.tailTop, top), colours.tailUnder, 0.25 * tail)
    return bare(paintHair(colour, 0, colours), MATERIAL.SCALES, colour, 0.3)
  }
}

/** Metres from one ring of a tail's scales to the next. */
export const scaleSize = ({ tail }: Place, { juv }: RatParams): number =>
  0.00095 * (1 - 0.35 * tail) * (juv ? 0.75 : 1)

export function earPainter(model: SdfModel, colours: Palette): Painter {
  const placeOnEar = earPlaceFinder(model)
  return ({ point, normal }) => {
    const { up, inside, facing } = placeOnEar(point, normal)
    const hollow = smoothstep(0, 0.4, facing) * smoothstep(0.02, 0.12, inside)
    const skin = mixColor(colours.earSkin, colours.earIn, hollow)
    // Toward its root the ear takes the head's colour, and its fur grows from 0.4 to 3 mm to meet
    // the head's.
    const root = smoothstep(-0.2, -0.75, up)
    const paint = paintHair(mixColor(skin, colours.head, root), lerp(0.0004, 0.003, root), colours)
    return { ...paint, ticking: 0, undercoat: 0.6 }
  }
}

const TOOTH_ROOT = hexToLinear(0xd4a050)
const TOOTH_TIP = hexToLinear(0xeed8a8)

/** Yellow at their roots. */
export function toothPainter(colours: Palette, { colour }: RatParams): Painter {
  return ({ onHead, region }) => {
    const [, y] = onHead
    // Upper teeth grow down and lower ones up, so the two ramps run in opposite directions along
    // y.
    const toTip = region === 'uteeth' ? smoothstep(-0.016, -0.019, y) : smoothstep(-0.019, -0.0165, y)
    const enamel = mixColor(TOOTH_ROOT, TOOTH_TIP, colour === 'albino' ? 0.5 : 0.6 * toTip)
    return bare(paintHair(enamel, 0, colours), MATERIAL.KERATIN, enamel, 0.8)
  }
}
