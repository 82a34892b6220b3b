/*
 * Paints an ear from the direction its surface faces and how high it lies on the ear. The painter
 * finds the ear's frame for each place, divides the surface into rim, front, hollow and back, and
 * blends length and colour by these shares. It also returns `rim` for its caller.
 */
import { hexToLinear, mixColor } from '../../core/coat-kit.ts'
import { valueNoise3 } from '../../core/noise.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vCross, vDot, vNormalize, vSub } from '../../core/vec.ts'
import { cover } from '../../kit/paint.ts'
import { bearFur, type BearPaint } from './bear-paint.ts'
import { noiseOffset, type BearPlace } from './coat-places.ts'
import { earFinder, fromEarMiddle } from './ear-frame.ts'
import type { BearPalette } from './palette.ts'
import type { BearParams } from './variation.ts'

/** `rim`: how much a place is the ear's edge, 0 to 1. */
export type EarPainter = (place: BearPlace) => { paint: BearPaint; rim: number }

const PALE = hexToLinear(0xd9c3a2)

export function earPainter({ rig, params }: CoatContext<BearParams>, colours: BearPalette): EarPainter {
  const offset = noiseOffset(params)
  const earAt = earFinder(rig)
  const frost = mixColor(colours.tip, PALE, 0.15)
  return ({ point, normal }) => {
    const [x, y, z] = point
    const ear = earAt(point)
    // Near 1 on the open side, near -1 behind, and around 0 at the edge.
    const opens = vDot(normal, ear.facing)
    const height = clamp(vDot(vSub(point, ear.root), ear.up) / 0.1, 0, 1)
    // Without a sign, so both halves of an ear are treated alike.
    const aside = Math.abs(vDot(fromEarMiddle(ear, point), vNormalize(vCross(ear.up, ear.facing))))
    const rim = smoothstep(0.7, 0.25, Math.abs(opens)) * smoothstep(0.2, 0.45, height)
    // The rim's share is taken off, so the two never add up to more than 1.
    const front = smoothstep(0.2, 0.6, opens) * (1 - rim)
    const hollow =
      front * smoothstep(0.026, 0.012, aside) * smoothstep(0.7, 0.42, height) * smoothstep(0.1, 0.28, height)
    const back = smoothstep(-0.2, -0.6, opens) * smoothstep(0.35, 0.7, height)
    const fine = valueNoise3(110 * x + offset, 110 * y, 110 * z) - 0.5
    const tufts = valueNoise3(65 * x + 13 + offset, 65 * y, 65 * z) - 0.5

    // The back has 0.02, the rim 0.033, the open front 0.022 and the hollow 0.013.
    const length = lerp(lerp(0.02, 0.033, rim), lerp(0.022, 0.013, hollow), front)
    const fur = length * (1 + 0.4 * fine) * (1 + 0.8 * tufts * Math.max(rim, back)) * (1 + 0.2 * back)
    const paint = bearFur(mixColor(colours.head, colours.ear, 0.15), fur, 0.5 * colours.grizzle.head, 0.35)
    cover(paint, frost, 0.55 * rim)
    cover(paint, mixColor(colours.head, frost, 0.45), front * (1 - hollow))
    cover(paint, colours.earInner, 0.7 * hollow)
    // Only where the tuft noise is high, which leaves the pale hair behind the ear patchy.
    cover(paint, frost, 0.3 * back * smoothstep(-0.1, 0.25, tufts))
    return { paint, rim }
  }
}
