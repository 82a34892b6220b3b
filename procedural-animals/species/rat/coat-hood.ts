import { clamp, smoothstep } from '../../core/scalar.ts'
import { isOneOf } from '../../kit/anatomy.ts'
import type { Place } from './coat-places.ts'
import type { RatParams } from './variation.ts'

/** Deeper in the hood or farther from it makes no difference. */
const MOST = 0.006

/** Metres to the edge of a hooded rat's dark head and stripe, negative inside. */
export function toHood(place: Place, { blaze }: RatParams): number {
  switch (place.zone) {
    case 'tail':
    case 'teeth':
      return MOST
    case 'trunk':
    case 'neck':
      return clamp(toStripe(place, toShoulders(place)), -MOST, MOST)
    default:
      return blaze > 0 && place.onHead[1] > -0.02 ? toFace(place, blaze) : -MOST
  }
}

/** A white blaze down the face, wider toward the nose. */
function toFace({ onHead: [x, , z] }: Place, blaze: number): number {
  if (z <= -0.014) return -MOST
  const fromBlaze = Math.abs(x) - (0.0012 + 0.16 * Math.max(0, z + 0.012)) * blaze
  return clamp(-fromBlaze, -0.004, 0.004)
}

/** The hood's edge runs over the shoulders. Front legs and underside stay white. */
function toShoulders({ point: [x, y, z], normal, leg, legBone }: Place): number {
  let edge = 0.004 + 0.3 * (y - 0.04) + 0.0012 * Math.sin(700 * x) - z
  if (leg > 0.5 && isOneOf(legBone, ['radius', 'metacarpus', 'fpaw'])) edge = Math.max(edge, 0.003)
  if (normal[1] < -0.3) edge = Math.max(edge, -0.002 + 0.4 * (0.03 - y))
  return edge
}

/** From the hood to the tail. */
function toStripe({ point: [x, , z], normal }: Place, toHoodEdge: number): number {
  const onTop = smoothstep(0.1, 0.5, normal[1])
  if (!onTop) return toHoodEdge
  const halfWidth = 0.0085 * (1 + 0.15 * Math.sin(180 * z)) * smoothstep(-0.095, -0.075, z) + 0.002
  return Math.min(toHoodEdge, Math.abs(x) - halfWidth * onTop)
}
