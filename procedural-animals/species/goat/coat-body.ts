/*
 * Makes the painters that give each place on trunk, legs, tail and ears its colour, fur length and
 * material. Each outer function works out once what depends on the goat alone and returns a
 * function to be called for every place. The body painter starts with plain hair and lets special
 * parts overwrite it, so later steps win. `toPattern` is negative inside the markings and positive
 * outside; several ramps have their edges swapped in order to fall instead of rise.
 */
import { MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { fbmNoise3 } from '../../core/noise.ts'
import type { Joints } from '../../core/rig/rig.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { mirrorX, vDot, vNormalize, vScale, vSub } from '../../core/vec.ts'
import { axialMarks, boneDirection } from '../../kit/anatomy.ts'
import { isHoofHorn } from '../../kit/hoofed-legs.ts'
import { bare, paintHair, type GoatPaint, type Painter } from './coat-paint.ts'
import { crestDirection, type Place } from './coat-places.ts'
import { earOpening } from './ears.ts'
import { DUSKY, type Palette } from './palette.ts'
import { isBuck, isKid, type GoatParams } from './variation.ts'

export function bodyPainter(context: CoatContext<GoatParams>, colours: Palette): Painter {
  const { params, rig } = context
  const { shaggy } = params
  const { occiput } = axialMarks(context)
  const crest = crestDirection(rig.J)
  const buck = isBuck(params)

  // Longer up the leg, with a fringe on the rear of the hind legs. At a height of 0.5, facing
  // backward, a buck that isn't shaggy gets 0.008 + 0.03 = 0.038.
  const legFur = ({ point: [, y], normal, front }: Place): number => {
    const breeches = front ? 0 : smoothstep(0.1, -0.8, normal[2]) * smoothstep(0.33, 0.47, y)
    return (
      lerp(0.003, 0.008, smoothstep(0.1, 0.45, y)) +
      (buck ? 0.03 : 0.006) * breeches +
      shaggy * 0.04 * smoothstep(0.15, 0.5, y)
    )
  }
  /** Short behind the head, and long along a buck's back. */
  const bodyFur = ({ zone, normal, along, belly }: Place): number => {
    const up = normal[1]
    const atCrest = zone === 'neck' ? smoothstep(-0.1, 0.5, vDot(normal, crest)) : 0
    // Along the crest the short hair reaches 0.06 further back than on the rest of the neck.
    const behindHead = occiput + 0.06 * atCrest
    const short =
      zone === 'neck'
        ? lerp(
            0.0035 + 0.0015 * (1 - atCrest),
            0.009,
            smoothstep(behindHead, occiput + 0.04 + 0.08 * atCrest, along),
          )
        : lerp(0.009, 0.011, belly)
    // Shaggy hair is longest on flanks and underside; where the surface faces straight up it has
    // little more than 0.4 of that length.
    const long =
      (buck ? 0.007 : 0) * smoothstep(0.7, 0.97, up) +
      shaggy * 0.035 * (0.4 + 0.6 * smoothstep(-0.3, 0.6, 0.8 - up))
    // The long part sets in over 0.08 behind the head, so there is no visible edge.
    return short + long * smoothstep(behindHead, behindHead + 0.08, along)
  }

  return (place, toPattern) => {
    const { point, normal, belly, leg, mane, tag, front } = place
    const back = mixColor(colours.base, colours.dorsal, 0.8 * smoothstep(0.3, 0.95, normal[1]))
    // Where the markings include a belly of their own, the paler underside is mixed in at half
    // strength.
    const colour = mixColor(back, colours.belly, belly * (colours.masks.has('belly') ? 0.5 : 1))
    const paint = paintHair(colour, lerp(bodyFur(place), legFur(place), leg))
    // A worn patch on the front of the knees, between heights of 0.188 and 0.232. Kids don't have
    // it yet.
    if (leg && front && !isKid(params) && Math.abs(point[1] - 0.21) < 0.022 && normal[2] > 0.5) {
      // Goats kneel to graze.
      paint.colour = mixColor(colour, [0.08, 0.065, 0.055], 0.5)
      paint.fur = Math.min(paint.fur, 0.003)
    }
    // The maximum means that a mane can lengthen the fur but not shorten it.
    paint.fur = lerp(paint.fur, Math.max(paint.fur, 0.022 + 0.028 * params.mane), mane)
    if (tag === 'udder' || tag === 'teat') paintUdder(paint, place, toPattern, colours, rig.J)
    if (tag === 'scrotum') paint.fur = lerp(0.005, 0.0065, smoothstep(0.42, 0.49, point[1]))
    if (isHoofHorn(place, rig.J, { above: 0.006 })) paintHoof(paint, place, toPattern, colours, params)
    return paint
  }
}

function paintUdder(
  paint: GoatPaint,
  { point: [x, y, z], tag }: Place,
  toPattern: number,
  { pink, pinkSkin, mark }: Palette,
  { udderTop, udderBot }: Joints,
): void {
  // 0 at the top of the udder and 1 at its bottom; teats hang lower and go up to 1.3. The two
  // joints must differ in height, as their distance is the divisor.
  const down = clamp((udderTop[1] - y) / (udderTop[1] - udderBot[1]), 0, 1.3)
  const darker = mixColor(pinkSkin, [0.03, 0.025, 0.022], pink ? 0.1 : 0.45)
  const plain = mixColor(darker, [0.8, 0.78, 0.75], pink ? 0.2 : 0)
  // Noise shifts the height at which the hair ends, so that the edge isn't a level line.
  const bareFrom = 0.56 + 0.24 * (fbmNoise3(26 * x + 7.7, 26 * y, 26 * z, 2) - 0.5)
  const bareness = smoothstep(bareFrom - 0.04, bareFrom + 0.14, down)
  const inPattern = smoothstep(0.004, -0.004, toPattern)
  // Judged by red and green alone. Dark markings carry on into the bare skin, at three quarters of
  // their strength; light ones stop with the hair.
  const isDark = mark[0] + mark[1] < 0.2
  const skin = mixColor(plain, vScale(mark, 1.6), isDark ? 0.75 * inPattern : 0)
  const thinning = smoothstep(0.1, bareFrom, down)
  const hair = mixColor(paint.colour, mark, inPattern)
  const isTeat = tag === 'teat'
  paint.material = MATERIAL.SKIN
  paint.surface = lerp(0.2, 0.35, bareness)
  paint.patterned = 0
  // The shares add up to 1: skin first shows through thinning hair, up to 0.3, and takes over
  // entirely where the udder is bare. Teats are skin throughout.
  paint.colour = isTeat ? skin : mixColor(hair, skin, 0.3 * thinning + 0.7 * bareness)
  paint.fur = isTeat ? 0 : lerp(lerp(0.006, 0.0025, smoothstep(0.15, bareFrom, down)), 0, bareness)
}

function paintHoof(
  paint: GoatPaint,
  { tag }: Place,
  toPattern: number,
  colours: Palette,
  { coat }: GoatParams,
): void {
  const { masks, mark, pink } = colours
  const whiteLeg = pink && toPattern > 0 && coat !== 'boer'
  // Fully pale below a white leg, 0.7 below a leg whose marking is itself light, and dark
  // otherwise.
  const pale = whiteLeg ? 1 : masks.has('legs') && mark[0] > 0.5 ? 0.7 : 0
  const horn = mixColor(colours.hoof, colours.paleHoof, pale)
  bare(paint, tag === 'heelbulb' ? mixColor(horn, DUSKY, 0.4) : horn, MATERIAL.KERATIN)
}

export function tailPainter(context: CoatContext<GoatParams>, { base, dorsal }: Palette): Painter {
  const { tailBase, tailLength } = axialMarks(context)
  const colour = mixColor(base, dorsal, 0.5)
  const { shaggy } = context.params
  return ({ along }) => {
    // The lower bound on the length keeps a very short tail from dividing by almost nothing.
    const way = clamp((along - tailBase) / Math.max(0.05, tailLength), 0, 1)
    return paintHair(colour, lerp(0.012, 0.045, smoothstep(0.05, 0.9, way)) + 0.02 * shaggy * way)
  }
}

export function earPainter({ params }: CoatContext<GoatParams>, { head, pink, pinkSkin }: Palette): Painter {
  const left = earOpening(params)
  const lop = params.ear === 'lop'
  return ({ point, normal, bone }, toPattern) => {
    // The opening is worked out for the left ear, at positive x, and mirrored for the other.
    const opening = point[0] >= 0 ? left : mirrorX(left)
    const along = boneDirection(bone)
    // Takes away the part that runs along the ear, so that the test below asks only which way a
    // place faces around it.
    const out = vNormalize(vSub(opening, vScale(along, vDot(opening, along))))
    // Places that don't face the opening are the outside of the ear and get plain head hair.
    if (vDot(normal, out) <= 0.3) return paintHair(head, 0.004)
    const showsPink = pink && toPattern > 0
    if (lop) return paintHair(showsPink ? mixColor(head, pinkSkin, 0.2) : head, 0.003)
    return paintHair(showsPink ? mixColor(head, pinkSkin, 0.35) : mixColor(head, DUSKY, 0.3), 0.0025)
  }
}
