/*
 * Colours the cow's body and the parts attached to it: for a point on the surface it yields a
 * colour, a fur length or bare surface, and a material. Most functions take the animal's traits or
 * palette, settle what does not depend on the point, and return a painter for the points. The body
 * is built up in layers of fur colour, which hooves, udder and teats then replace. Body and nape
 * go through the same darkness rule, so that head and neck meet in one tone.
 */
import { hexToLinear, MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { fbmNoise3 } from '../../core/noise.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vDot, vScale, type Rgb, type Vec3 } from '../../core/vec.ts'
import { isHoofHorn } from '../../kit/hoofed-legs.ts'
import { bare, hair, type CowPaint, type Painter } from './coat-paint.ts'
import type { Place } from './coat-places.ts'
import type { Palette } from './palette.ts'
import { isCalf, type CowParams } from './variation.ts'

export function bodyPainter({ rig, params }: CoatContext<CowParams>, colours: Palette): Painter {
  const { bull, coatSeed } = params
  const udderColour = udderColourOf(params, colours)
  return (place, pale) => {
    const { zone, point, normal, tag, leg, belly } = place
    const { dark } = colours
    // Surfaces facing upward take on up to 80 percent of the back's colour. The belly is mixed in
    // afterwards and so covers it.
    let colour = mixColor(colours.body, colours.dorsal, 0.8 * smoothstep(0.3, 0.95, normal[1]))
    colour = mixColor(colour, colours.belly, belly)
    let fur = lerp(0.008, 0.011, belly)
    if (zone === 'neck' && bull > 0.5) fur = 0.014
    // Darkening fades toward the belly, which keeps its own colour.
    if (dark) colour = mixColor(colour, dark, darkness(shareOfDark(place), bull) * (1 - belly))
    if (leg > 0) {
      fur = lerp(fur, lerp(0.004, 0.008, smoothstep(0.25, 0.8, point[1])), leg)
      // With its edges in falling order the ramp is turned round: full at a height of 0.15 and
      // below, gone from 0.5 up.
      if (dark) colour = mixColor(colour, dark, 0.5 * smoothstep(0.5, 0.15, point[1]) * leg)
    }
    // From here on the part decides. Hooves, udder and teats return a surface of their own and
    // drop the fur colour mixed so far; the two tags after them change just the hair's length.
    if (isHoofHorn(place, rig.J, { above: 0.016 })) return hoof(point, tag, colours, pale, coatSeed)
    if (tag === 'udder' || tag === 'teat') {
      return { ...bare(udderColour, 0.35, MATERIAL.SKIN), fur: tag === 'teat' ? 0 : 0.0025 }
    }
    if (tag === 'sheath') fur = 0.02
    if (tag === 'scrotum') fur = 0.004
    return hair(colour, fur)
  }
}

/** How a Jersey darkens toward neck and rump. */
const shareOfDark = ({ neck, point: [, y, z] }: Place): number =>
  lerp(
    0.25 * smoothstep(0.55, 0.85, z) + 0.3 * smoothstep(-0.55, -0.85, z) * smoothstep(1, 1.3, y),
    DARK_NECK,
    neck,
  )
/**
 * The share where the neck counts fully, used for the nape as well. A cow gets 0.55 from it; for a
 * bull of 1 it would be 0.99, which darkness limits to 0.85.
 */
const DARK_NECK = 0.55

/** Bulls are darker than cows. */
const darkness = (share: number, bull: number): number => clamp(share * (1 + 0.8 * bull), 0, 0.85)

/** The neck's colour, which the back of the head takes up. */
export const napeColour = ({ body, dark }: Palette, bull: number): Rgb =>
  dark ? mixColor(body, dark, darkness(DARK_NECK, bull)) : body

/**
 * The skin is almost black in angus and highland whatever the palette says, and in jersey it leans
 * toward the coat.
 */
function udderColourOf({ variant }: CowParams, { udder, body }: Palette): Rgb {
  if (variant === 'angus' || variant === 'highland') return [0.05, 0.04, 0.04]
  return variant === 'jersey' ? mixColor(udder, body, 0.45) : udder
}

/**
 * The noise changes fifteen times faster across the hoof than along its height, which draws it out
 * into upright streaks. The remainder of the seed shifts the pattern between animals without
 * moving it far out.
 */
function hoof([x, y, z]: Vec3, tag: string, colours: Palette, pale: boolean, seed: number): CowPaint {
  // White feet have streaked hooves.
  const streaks = smoothstep(0.45, 0.62, fbmNoise3(90 * x + (seed % 97), 6 * y, 90 * z, 2))
  // Even between the streaks a pale hoof has a quarter of the dark horn in it, and 85 percent at
  // their strongest.
  const horn = pale ? mixColor(colours.paleHoof, colours.hoof, 0.25 + 0.6 * streaks) : colours.hoof
  return bare(tag === 'heelbulb' ? mixColor(horn, [0.08, 0.06, 0.05], 0.4) : horn, 0.5)
}

export const tailPainter =
  ({ body, dorsal }: Palette): Painter =>
  () =>
    hair(mixColor(body, dorsal, 0.4), 0.006)

export function switchPainter(params: CowParams, { white, body }: Palette): Painter {
  const colours: Partial<Record<string, Rgb>> = {
    jersey: hexToLinear(0x1a1614),
    holstein: white,
    hereford: white,
  }
  // Angus and highland are not listed and get their coat colour, a fifth of the way to black.
  const colour = colours[params.variant] ?? mixColor(body, [0.02, 0.02, 0.02], 0.2)
  return () => hair(colour, isCalf(params) ? 0.03 : 0.05)
}

/** Long hair in the hollow and along its rim. */
export function earPainter(model: SdfModel, { head }: Palette): Painter {
  // The left ear has to come first, as points with positive x look up entry 0. The model must have
  // an ear on both bones.
  const ears = ['earL', 'earR'].map((bone) =>
    model.prims.find((prim) => prim.tag === 'ear' && prim.bone === bone)!,
  )
  const inside = mixColor(head, hexToLinear(0x9a8a80), 0.12)
  return ({ point, normal }) => {
    const { P } = ears[point[0] > 0 ? 0 : 1]
    // Near 1 in the hollow and negative on the back of the ear; the values between give the rim
    // its middling hair length.
    const facesOpening = vDot(normal, [P[9], P[10], P[11]])
    if (facesOpening > 0.3) return hair(inside, 0.016)
    return hair(head, facesOpening > -0.2 ? 0.012 : 0.006)
  }
}

export function hornPainter({ horns }: CowParams, { hornBase, hornTip }: Palette): Painter {
  const root = vScale(hornBase, 0.75)
  // The lower limit keeps the division below from failing when there are no horns.
  const reach = Math.max(0.08, 0.85 * (horns?.len ?? 0))
  return ({ point }) => {
    // Measured sideways from the middle of the head. A horn of length 0.3 has a reach of 0.255, so
    // the tip's colour sets in at about 0.22 and is complete at about 0.32.
    const toTip = clamp((Math.abs(point[0]) - 0.082) / reach, 0, 1)
    const colour = mixColor(hornBase, hornTip, smoothstep(0.55, 0.95, toTip))
    // The first 15 percent from the root are darkened, most of all at the root itself.
    return bare(mixColor(colour, root, 0.25 * smoothstep(0.15, 0, toTip)), 0.7)
  }
}

export const tagPainter: Painter = () => bare(TAG_YELLOW, 0.75, MATERIAL.SKIN)
export const ringPainter: Painter = () => bare(RING_METAL, 0.95)
export const tonguePainter: Painter = () => bare([0.3, 0.12, 0.13], 0.55, MATERIAL.MOUTH)
/**
 * May stand below the painters, as they read it when they are called and not when they are
 * defined.
 */
const TAG_YELLOW = hexToLinear(0xe8c020)
const RING_METAL = hexToLinear(0x8a8a86)
