/*
 * Decides by the pig's variant where its patches lie and what colour they have. The result is a
 * pair of functions that the coat asks per vertex: a signed distance to the nearest edge, and a
 * colour. Shapes are built from such distances, where `Math.max` keeps what two areas share,
 * `Math.min` joins them, and added noise makes the edge uneven. Only the spotted variant uses the
 * list of places and draws random numbers; the others follow from the parameters and the noise
 * offset.
 */
import { hexToLinear, mixColor } from '../../core/coat-kit.ts'
import { fbmNoise3, type Random } from '../../core/noise.ts'
import { smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vLength, vSub, type Rgb, type Vec3 } from '../../core/vec.ts'
import { discFinder } from './coat-head.ts'
import type { Place } from './coat-places.ts'
import { mayBeSpotted, placePatches } from './coat-spots.ts'
import type { PigParams } from './variation.ts'

/** Well outside of all patches. */
export const UNPATTERNED = 1

export interface Pattern {
  /** Metres to the edge of a patch, negative inside. */
  distance: (place: Place) => number
  colour: (place: Place) => Rgb
  /** Patches are part of the skin, and of its bristles; otherwise they are painted over it with sharp edges. */
  inSkin: boolean
  /** How many patches were placed. */
  spots: number
}

/** Noise around 0 at a frequency per metre. */
type Jitter = (point: Vec3, frequency: number, size: number) => number

const WHITE = hexToLinear(0xe8d6cc)
const DARK = hexToLinear(0x3a3436)
const WHITE_SNOUT = hexToLinear(0xe2b4aa)

export function coatPattern(
  context: CoatContext<PigParams>,
  places: readonly Place[],
  random: Random,
  [offsetX, offsetY, offsetZ]: Vec3,
): Pattern {
  const { params } = context
  // The offset comes from the coat's seed, so two pigs with the same belt or blaze still differ
  // along its edge.
  const jitter: Jitter = ([x, y, z], frequency, size) =>
    size * (fbmNoise3(frequency * x + offsetX, frequency * y + offsetY, frequency * z + offsetZ, 2) - 0.5)
  const plain = { distance: () => UNPATTERNED, colour: () => WHITE, inSkin: false, spots: 0 }
  switch (params.variant) {
    case 'spotted': {
      const patches = placePatches(context, places, random)
      const distance = spotted(patches.flat(), jitter)
      return { distance, colour: () => DARK, inSkin: true, spots: patches.length }
    }
    case 'hampshire':
      return { ...plain, distance: belted(params, jitter), inSkin: true }
    case 'berkshire': {
      const onDisc = discFinder(params)
      return {
        ...plain,
        distance: whitePoints(params, jitter),
        // The white of the face turns up to 0.7 pinker on the disc, with the same soft border as
        // the disc itself.
        colour: ({ zone, onHead }) =>
          zone === 'head' || zone === 'snout' ? mixColor(WHITE, WHITE_SNOUT, 0.7 * onDisc(onHead[2])) : WHITE,
      }
    }
    default:
      return plain
  }
}

function spotted(balls: readonly { centre: Vec3; radius: number }[], jitter: Jitter): Pattern['distance'] {
  return (place) => {
    const { zone, tag, point } = place
    if (zone === 'ear' || tag === 'teat' || !mayBeSpotted(place)) return UNPATTERNED
    // The nearest ball wins, so overlapping balls merge into one patch: 0.07 from the middle of a
    // ball of 0.08 gives −0.01, just inside. Without balls the start value remains.
    const nearest = balls.reduce(
      (least, { centre, radius }) => Math.min(least, vLength(vSub(point, centre)) - radius),
      UNPATTERNED,
    )
    // The first noise bends the outline broadly, the second frays it finely.
    return nearest + jitter(point, 12, 0.06) + jitter(point, 45, 0.012)
  }
}

/** A white belt over shoulders and front legs. */
function belted({ belt: [front, rear] }: PigParams, jitter: Jitter): Pattern['distance'] {
  return ({ zone, point, onHead: [, up, ahead], front: onFrontLeg, leg }) => {
    if (zone !== 'trunk' && zone !== 'neck' && zone !== 'head') return UNPATTERNED
    // A constant inside value keeps the front leg white all the way down, wherever the belt's
    // edges would fall.
    if (onFrontLeg && leg > 0.4) return -0.03
    const [, y, z] = point
    // Negative behind `front`, but above 0.025 on the head only from 0.115 behind its origin. The
    // belt thus reaches further ahead at the throat than at the nape.
    const beforeBelt = Math.max(ahead - front, Math.min(up - 0.025, ahead + 0.115))
    // The rear edge leans forward with height: 0.2 above the level of 0.45 it lies 0.01 further
    // ahead.
    return Math.max(beforeBelt, rear + 0.05 * (y - 0.45) - z) + jitter(point, 18, 0.03)
  }
}

/** White on face, feet and the end of the tail. */
function whitePoints({ blaze, socks }: PigParams, jitter: Jitter): Pattern['distance'] {
  return ({ zone, point, onHead: [x, up, ahead], toTip, legBone, front, leg }) => {
    switch (zone) {
      case 'snout':
        return -0.02
      case 'head':
      case 'jaw': {
        // Half the blaze's width: 12 mm up to 0.05 ahead, and 42 mm from 0.16 on if `blaze` is 1.
        const half = 0.012 + 0.03 * smoothstep(0.05, 0.16, ahead) * blaze
        // White starts 0.08 ahead, and further ahead below −0.03: at −0.07 it starts at 0.1.
        const face = 0.08 + 0.5 * Math.max(0, -0.03 - up)
        const toBlaze = zone === 'head' && up > -0.03 ? Math.abs(x) - half : UNPATTERNED
        return Math.min(toBlaze, face - ahead) + jitter(point, 30, 0.012)
      }
      case 'tail':
        return (0.55 - toTip) * 0.05 + jitter(point, 40, 0.004)
      default:
        if (!legBone || leg <= 0.2) return UNPATTERNED
        // A sock ends at a height above the ground, not at a joint; with `socks` at 1 that is 0.13
        // in front and 0.14 behind.
        return point[1] - (front ? 0.13 : 0.14) * socks + jitter(point, 25, 0.03)
    }
  }
}
