import { isOneOf } from '../../kit/anatomy.ts'
import type { Place } from './coat-places.ts'

/** Metres to the edge of a Dutch rabbit's white, negative inside it. */
export function toDutchWhite({ zone, point: [x, y, z], onHead, legBone }: Place): number {
  switch (zone) {
    case 'tail':
    case 'ear':
      return 1
    case 'head':
    case 'jaw':
    case 'snout': {
      const [aside, up, ahead] = onHead
      const blaze = Math.abs(aside) - (0.003 + 0.3 * Math.max(0, ahead + 0.004))
      return Math.min(blaze, 0.024 - ahead, up + 0.027)
    }
    default: {
      // From the middle of the back it slants toward the belly.
      const shoulders = -0.02 - 0.25 * (0.12 - y) + 0.003 * Math.sin(70 * x) - z
      return isOneOf(legBone, ['hpaw', 'metatarsus']) ? Math.min(shoulders, -0.072 - z) : shoulders
    }
  }
}
