/*
 * Tells Crest where the back of a fish runs, so that ice, flames and moss sit on it. backOf picks
 * a curve by form, and its sizes follow the drawing of that form, so the two must change together.
 */
import { clamp } from '#shared/numbers.ts'
import { AXIS, MIDDLE, type FishFrame } from './frame.ts'
import { eelEdge } from './eel-spine.ts'

/** The upper edge of a fish, where things grow. */
export interface Back {
  from: number
  to: number
  height: (x: number) => number
}

function standardBack({ length, depth, nose, tailRoot }: FishFrame): Back {
  const highest = MIDDLE + 0.08 * length
  return {
    from: tailRoot + 4,
    to: nose - 8,
    // The front is a quarter ellipse that needs x no further than the nose, or the root is NaN;
    // the rear falls to 0.26 of the peak at the tail's root. With length 84 and depth 20, x = 92
    // gives a share of 0.63 and a height of 28.3.
    height: (x) => {
      const share =
        x > highest
          ? Math.sqrt(1 - ((x - highest) / (nose - highest)) ** 2)
          : 1 - 0.74 * ((highest - x) / (highest - tailRoot)) ** 1.7
      return AXIS - 0.92 * depth * share
    },
  }
}

/** Of something round about the middle. */
const roundBack = (rx: number, ry: number): Back => ({
  from: MIDDLE - 0.7 * rx,
  to: MIDDLE + 0.7 * rx,
  height: (x) => AXIS - 0.95 * ry * Math.sqrt(1 - clamp((x - MIDDLE) / rx, -1, 1) ** 2),
})

export function backOf(fish: FishFrame): Back {
  // These are the look's scales, not the length in drawing units that standardBack reads from the
  // frame.
  const { form, length, height } = fish.look
  switch (form) {
    case 'serpente':
      return { from: 36, to: 84, height: (x) => eelEdge(height, x) }
    case 'baiacu':
      return roundBack(22 * length + 4, 22 * length + 4)
    case 'lua':
      return roundBack(26 * length, 24 * height)
    case 'arraia':
      return roundBack(26 * length, 36 * height)
    case 'cavalo':
      return roundBack(14, 26)
    default:
      return standardBack(fish)
  }
}
