/*
 * Chooses colour and hair length for places on the trunk, neck, tail and ears, and then how far
 * that hair grows. A painter takes the palette and other fixed data once and returns a function
 * that is called for one place at a time. growFur changes a finished paint in place and picks its
 * factors from the hair length it finds there, so it has to run after the painter.
 */
import { mixColor } from '../../core/coat-kit.ts'
import type { Joints } from '../../core/rig/rig.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import { mirrorX, vDot, vSub } from '../../core/vec.ts'
import { catFur, type CatPaint } from './coat-paint.ts'
import { isPaw, type Place } from './coat-places.ts'
import { leftEarFrame } from './ear-frame.ts'
import type { Palette } from './palette.ts'
import { EAR_HALF_WIDTH } from './sculpt-head.ts'
import type { CatParams } from './variation.ts'

export type Painter = (place: Place) => CatPaint

export const bodyPainter =
  (colours: Palette, zone: 'trunk' | 'neck'): Painter =>
  (place) => {
    const { around, belly, leg } = place
    // The limits run downwards, here as in other calls: the share is 1 up to an around of 0.2, 0.5
    // at 0.55 and 0 from 0.9 on.
    const back = mixColor(colours.ground, colours.dorsal, smoothstep(0.9, 0.2, around))
    const ofFlank = lerp(0.0105, 0.0125, smoothstep(1, 0.3, around))
    const ofBody = lerp(ofFlank, 0.0125, smoothstep(0.3, 0.9, belly))
    const fur = zone === 'neck' ? Math.max(0.013, ofBody) : ofBody
    const paint = catFur(mixColor(back, colours.belly, belly), fur, colours)
    paint.ticking *= 1 - 0.7 * belly
    if (!leg) return paint
    paint.colour = mixColor(paint.colour, mixColor(colours.legGround, colours.belly, 0.8 * belly), leg)
    paint.fur = lerp(fur, legFur(place), leg)
    return paint
  }

function legFur({ point: [, y, z], normal, legBone }: Place): number {
  if (isPaw(legBone)) return 0.0035
  const fur = lerp(0.0075, 0.0135, smoothstep(0.03, 0.14, y))
  // Longer hair on the back of the hind legs only: the place must lie far enough back, face
  // backwards and be above 0.08.
  const breeches = z < -0.12 ? 0.013 * smoothstep(-0.2, -0.8, normal[2]) * smoothstep(0.08, 0.14, y) : 0
  return Math.max(fur, breeches)
}

export const tailPainter =
  (colours: Palette): Painter =>
  ({ normal, belly, tail }) => {
    const ground = mixColor(colours.ground, colours.belly, 0.6 * belly)
    const colour = mixColor(ground, colours.dorsal, 0.5 * smoothstep(0.3, 0.9, normal[1]))
    return catFur(colour, lerp(0.016, 0.018, tail), colours)
  }

/** Skin shows in its hollow, and long hairs grow across it from the inner edge. */
export function earPainter(J: Joints, colours: Palette, { longhair }: CatParams): Painter {
  const ear = leftEarFrame(J)
  const { dorsal, ground, earInner, nose, chin } = colours
  return ({ point, normal }) => {
    // The frame describes the left ear alone, so places on the right are mirrored into it. The
    // side is read from the point for the normal too, since a normal on either ear can face both
    // ways.
    const asLeft = point[0] >= 0 ? (vector: typeof point) => vector : mirrorX
    const fromBase = vSub(asLeft(point), ear.base)
    const up = vDot(fromBase, ear.up) / ear.height
    // Signed, with −1 at the inner edge and 1 at the outer. The width shrinks towards the tip: at
    // half height it is 0.6 of that at the base.
    const outward = vDot(fromBase, ear.outward) / (EAR_HALF_WIDTH * (1 - 0.8 * clamp(up, 0, 1)) + 0.0001)
    const inHollow = smoothstep(0.05, 0.4, vDot(asLeft(normal), ear.front))
    const toEdge = Math.abs(outward)

    const back = mixColor(mixColor(dorsal, ground, 0.3), dorsal, 0.5 * smoothstep(0.5, 1, up))
    const deep = 0.7 * smoothstep(0.65, 0.15, up) * smoothstep(0.9, 0.3, toEdge)
    // Negating outward limits both terms to the inner half, where the long hairs are rooted.
    const tuft = Math.max(
      smoothstep(0.35, 0.95, -outward) * smoothstep(0.8, 0.35, up),
      0.4 * smoothstep(0.22, 0, up) * smoothstep(0, 0.9, -outward),
    )
    const skin = mixColor(earInner, mixColor(earInner, nose, 0.3), deep)
    const hollow = mixColor(skin, chin, 0.12 + 0.45 * tuft)
    const rim = 0.85 * smoothstep(0.8, 1, toEdge)

    const fur = lerp(0.003, lerp(0.0016, 0.0095, tuft), inHollow * (1 - rim))
    const paint = catFur(
      mixColor(back, mixColor(hollow, back, rim), inHollow),
      longhair && up > 0.88 ? Math.max(0.008, fur) : fur,
      colours,
    )
    if (inHollow > 0.5) {
      paint.inEar = true
      paint.ticking = paint.undercoat = 0
    }
    return paint
  }
}

/** What long hair, a stocky build and youth add. Longer hair grows more. */
export function growFur(
  paint: CatPaint,
  { point, leg }: Place,
  zone: Place['zone'],
  { longhair, cob, juv }: CatParams,
): void {
  const { fur } = paint
  const ofBody = zone === 'trunk' || zone === 'neck'
  const ofHead = zone === 'head' || zone === 'jaw'
  if (longhair) {
    // Hair that is short stays shorter: 0.0045 grows by 1.4, 0.00825 by 2 and 0.012 by 2.6.
    const onHead = lerp(1.4, 2.6, smoothstep(0.0045, 0.012, fur))
    const longer = { trunk: 3.2, neck: 3.8, tail: 3.8, head: onHead, jaw: 2.2, ear: 1.3 }[zone]
    // Replaces the growth, while the steps for build and youth multiply it, so this one has to
    // come first.
    paint.growth = zone === 'trunk' ? lerp(longer, point[1] < 0.03 ? 2.2 : 2.8, leg) : longer
  }
  if (cob > 0) {
    const onHead = zone === 'head' && !longhair ? smoothstep(0.006, 0.011, fur) : 0
    const plush = ofBody ? 1 - smoothstep(0.3, 0.9, leg) : zone === 'tail' ? 0.6 : onHead
    paint.growth *= lerp(1, 1 + 0.3 * cob, plush)
  }
  if (juv) {
    const short = ofHead ? smoothstep(0.0072, 0.0038, fur) : 0
    paint.growth *= lerp(1.15, 1.1, short)
    paint.fluff = lerp(0.002, 0.0013, short)
  }
}
