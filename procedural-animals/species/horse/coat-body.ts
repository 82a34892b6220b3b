/*
 * Makes the painters for the trunk, neck, legs, mane, dock, tail and ears. Each factory settles
 * what depends on the coat or the palette once and returns a function that is then called per
 * vertex. On the body, horn is tested before hair, so hooves and callosities return early and get
 * none of the shading that follows. The rest is mixed in layers: back, belly, then leg.
 */
import { hexToLinear, mixColor } from '../../core/coat-kit.ts'
import { fbmNoise3 } from '../../core/noise.ts'
import type { Joints } from '../../core/rig/rig.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vDot, vectorAt, type Rgb } from '../../core/vec.ts'
import { isFrontLeg, isOneOf } from '../../kit/anatomy.ts'
import { isHoofHorn } from '../../kit/hoofed-legs.ts'
import { hair, horn, type Painter } from './coat-paint.ts'
import type { Place } from './coat-places.ts'
import type { Palette } from './palette.ts'
import { isFoal, type HorseParams } from './variation.ts'

export function bodyPainter({ rig, params }: CoatContext<HorseParams>, colours: Palette): Painter {
  const dun = params.coat === 'dun'
  const legColour = legColourOf(params, colours)
  return (place, toWhite) => {
    const { zone, point, normal, tag, legBone, leg, belly } = place
    if (isHoofHorn(place, rig.J, HOOF)) {
      // A negative `toWhite` means that the place lies within a white sock, so the hoof below it
      // turns pale.
      const colour = toWhite < 0 ? colours.paleHoof : colours.hoof
      return horn(tag === 'heelbulb' ? mixColor(colour, colours.muzzle, 0.5) : colour, 0.55)
    }
    if (isCallosity(place, rig.J)) return horn(CALLOSITY, 0.6)

    // Only skin that faces up takes the dorsal colour: none of it at a normal of 0.3 or less, and
    // 80 percent from 0.95 on.
    const above = mixColor(colours.body, colours.dorsal, 0.8 * smoothstep(0.3, 0.95, normal[1]))
    const ofBody = mixColor(above, colours.belly, belly)
    const paint = hair(ofBody, zone === 'trunk' ? 0.008 + 0.003 * belly : 0.008)
    // The stripe reaches 22 mm to each side, widening to 32 mm toward the rump. At x = 0.01, z =
    // -0.6 on a flat back the mark is 0.01 - 0.022 - 0.01 = -0.022, so inside. Skin that doesn't
    // face up gets 0.1 added, which keeps the stripe off the midline of the belly.
    if (dun && zone === 'trunk') paint.mark = dorsalStripe(place)
    if (!legBone || !leg) return paint
    // The leg's colour starts from the body's and is weighed by `leg`, so shoulder and thigh pass
    // into it without an edge.
    paint.colour = mixColor(ofBody, legColour(ofBody, place), leg)
    paint.fur = lerp(paint.fur, 0.004 + 0.004 * smoothstep(0.3, 0.9, point[1]), leg)
    // The maximum lets this lengthen hair but never shorten it. It grows to 18 mm where the skin
    // faces straight back.
    if (point[1] > 0.1 && point[1] < 0.24 && isOneOf(legBone, BELOW_KNEE)) {
      // The feather behind the fetlock.
      paint.fur = Math.max(paint.fur, 0.018 * smoothstep(0, -0.8, normal[2]))
    }
    return paint
  }
}

const HOOF = { above: 0.012, slope: 0.45, tags: ['hoof', 'coronet', 'heelbulb'] }
const BELOW_KNEE = ['metacarpus', 'metatarsus', 'fpaw', 'hpaw'] as const

/** Metres to its edge. */
const dorsalStripe = ({ point: [x, , z], normal: [, up] }: Place): number =>
  Math.min(1, Math.abs(x) - 0.022 - 0.01 * smoothstep(0.3, -0.6, z) + 0.1 * (1 - smoothstep(0.85, 0.97, up)))

/** What the body's colour becomes on a leg. */
function legColourOf({ coat }: HorseParams, { points, blackPoints }: Palette) {
  return (body: Rgb, { point: [x, y, z], legBone }: Place): Rgb => {
    let colour = body
    if (blackPoints) {
      // On a front leg the black is full below a height of 0.5 and gone above 0.7; on other legs
      // the limits are 0.58 and 0.78. Noise added to the height makes the edge uneven.
      const top = legBone && isFrontLeg(legBone) ? 0.52 : 0.6
      const ragged = 0.12 * (fbmNoise3(20 * x, 8 * y, 20 * z, 2) - 0.5)
      colour = mixColor(colour, points, smoothstep(top + 0.18, top - 0.02, y + ragged))
    } else if (coat === 'grey') colour = mixColor(colour, points, 0.8 * smoothstep(0.6, 0.2, y))
    if (coat === 'dun' && y > 0.5 && y < 0.95) {
      // The sine repeats every 2π / 70, or about 9 cm of height, and only its peaks pass the first
      // step. The second step fades the bars out between 0.75 and 0.95.
      const bars = smoothstep(0.82, 0.95, Math.sin(70 * y)) * smoothstep(0.95, 0.75, y)
      colour = mixColor(colour, points, 0.22 * bars)
    }
    return colour
  }
}

const CALLOSITY = hexToLinear(0x3a302a)

/** The horny patch on the inner face of each leg, which riders call a chestnut. */
function isCallosity({ point: [x, y, z], normal, legBone, leg }: Place, J: Joints): boolean {
  // Multiplying by the sign of x makes one test serve both sides: the result is negative where the
  // skin faces the animal's midline.
  if (!legBone || !leg || normal[0] * (x >= 0 ? 1 : -1) >= -0.6) return false
  const front = isOneOf(legBone, ['radius'])
  if (!front && !isOneOf(legBone, ['metatarsus'])) return false
  const joint = J[`${front ? 'wrist' : 'hock'}${legBone.side}`]
  // An ellipse 24 mm up and down and 14 mm fore and aft from its middle. Its height is fixed in
  // the animal's space, while its depth follows the joint, so a change to leg lengths must also
  // move 0.62 and 0.46.
  return Math.hypot((y - (front ? 0.62 : 0.46)) / 0.024, (z - joint[2]) / 0.014) < 1
}

export function manePainter(params: HorseParams, { mane }: Palette): Painter {
  if (isFoal(params)) return () => hair(mane, 0.03)
  return ({ tag }) => hair(mane, tag === 'manecrest' ? 0.022 : tag === 'forelock' ? 0.012 : 0.018)
}

export const dockPainter =
  ({ body, mane }: Palette): Painter =>
  ({ normal }) =>
    hair(mixColor(body, mane, 0.6 + 0.4 * smoothstep(-0.2, 0.6, normal[1])), 0.035)

export const tailPainter =
  (params: HorseParams, { mane }: Palette): Painter =>
  () =>
    hair(mane, isFoal(params) ? 0.04 : 0.055)

const INSIDE_EAR = hexToLinear(0xb0a090)

export function earPainter({ prims }: SdfModel, { head, points, blackPoints }: Palette): Painter {
  // Both ears must have a shape tagged `ear`, or this throws. The direction read from each is
  // later compared with the normal to tell the inside of the ear from its outside.
  const [left, right] = ['earL', 'earR'].map((bone) =>
    vectorAt(prims.find((prim) => prim.tag === 'ear' && prim.bone === bone)!.P, 3),
  )
  const outside = blackPoints ? mixColor(head, points, 0.5) : head
  const inside = mixColor(outside, INSIDE_EAR, 0.25)
  return ({ point, normal }) =>
    vDot(normal, point[0] >= 0 ? left : right) > 0.3 ? hair(inside, 0.016) : hair(outside, 0.005)
}
