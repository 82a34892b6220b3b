/*
 * Decides where a cow is white, as a signed distance that is negative inside the white. The breed
 * picks a pattern function, and the seed slides its noise, so the same seed gives the same coat.
 * Pied coats add up weighted fields and turn the sum into a distance by its slope, while
 * white-faced ones build distances directly and join areas by a minimum. The coat uses the sign to
 * choose pale paint and the size to place the edge.
 */
import { fbmNoise3, mulberry32, valueNoise3 } from '../../core/noise.ts'
import { eyeFrame } from '../../core/rig/eye-frame.ts'
import { smoothstep } from '../../core/scalar.ts'
import { vLength, vSub, type Vec3 } from '../../core/vec.ts'
import { isFrontLeg } from '../../kit/anatomy.ts'
import type { Place } from './coat-places.ts'
import { EYE } from './eyes.ts'
import { HEAD, HEAD_ORIGIN } from './head.ts'
import type { CowParams, FaceMark } from './variation.ts'

/** Metres from a place to the white of the coat, negative in it. */
export type WhitePattern = (place: Place) => number

/** Well outside of all white. */
const NONE = 1
/** Well within it. */
const WHITE = -0.02

export function whitePattern(params: CowParams): WhitePattern {
  const random = mulberry32(9311 + params.coatSeed)
  const offset: Vec3 = [100 * random(), 100 * random(), 100 * random()]
  if (params.variant === 'holstein') return pied(params, offset)
  if (params.variant === 'hereford') return whiteFaced(params, offset)
  return () => NONE
}

type Field = (point: Vec3) => number

/** Metres to where a field passes zero, negative where it is positive. */
function distanceToContour(field: Field, point: Vec3): number {
  const step = 0.01
  const [x, y, z] = point
  const here = field(point)
  const slope: Vec3 = [
    (field([x + step, y, z]) - here) / step,
    (field([x, y + step, z]) - here) / step,
    (field([x, y, z + step]) - here) / step,
  ]
  // A first-order estimate: the field's value over its slope. A value of 0.1 on a slope of 2 gives
  // -0.05; the floor of 0.5 keeps flat stretches of noise from dividing by almost nothing.
  return -here / Math.max(0.5, vLength(slope))
}

/** Large patches, white below, with a mark on the face. */
function pied({ patchFreq, blackCover, face, faceWidth }: CowParams, [kx, ky, kz]: Vec3): WhitePattern {
  // Positive is white. More blackCover raises the threshold and so shrinks the white: 0.55
  // subtracts 0.5, and 0.75 subtracts 0.61.
  const patches: Field = ([x, y, z]) =>
    fbmNoise3(1.35 * patchFreq * x + kx, patchFreq * y + ky, 0.85 * patchFreq * z + kz, 3) +
    0.035 * (valueNoise3(26 * x + ky, 26 * y, 26 * z + kz) - 0.5) -
    (0.5 + 0.55 * (blackCover - 0.55))

  const onHead: Field = (point) => {
    const local = HEAD.local(point)
    const elsewhere = patches(point) - 0.3 - 0.25 * smoothstep(-0.1, 0.2, local[2])
    // The factor makes the mark outweigh the noise, and the division by slope takes it out again:
    // a mark of 0.01 that falls by 1 per metre comes back as -0.01.
    return Math.max(8 * faceMark(face, faceWidth, local), elsewhere)
  }
  const onEar: Field = (point) => patches(point) - 0.25

  return (place) => {
    const { zone, point, tag, leg, legBone } = place
    switch (zone) {
      case 'ear':
        return distanceToContour(onEar, point)
      case 'head':
      case 'jaw':
        return distanceToContour(onHead, point)
      case 'switch':
        return WHITE
      case 'trunk':
      case 'neck':
      case 'tail': {
        const stocking = legBone && isFrontLeg(legBone) ? 0.46 : 0.58
        const stockings = legBone || leg > 0 ? 0.9 * Math.max(leg, 0.3) : 0
        const underneath = 0.55 * (1 - 0.5 * leg)
        const always = tag === 'udder' || tag === 'teat' ? 0.5 : 0
        const towardSwitch = zone === 'tail' ? 0.5 : 0
        // Only the point varies between the samples; zone, tag and leg share belong to the vertex
        // and are held fixed, so they add nothing to the slope.
        const onBody: Field = (at) =>
          patches(at) +
          stockings * smoothstep(stocking + 0.1, stocking - 0.12, at[1]) +
          underneath * smoothstep(0.8, 0.62, at[1]) +
          always +
          towardSwitch * smoothstep(1.2, 0.8, at[1])
        return distanceToContour(onBody, point)
      }
      default:
        return NONE
    }
  }
}

/** Positive in the white of a face; `point` in the head's own numbers. */
export function faceMark(face: FaceMark, width: number, [x, up, ahead]: Vec3): number {
  const aside = Math.abs(x)
  const front = up + 0.06 - 0.25 * Math.max(0, -ahead - 0.05)
  switch (face) {
    case 'blaze': {
      const wider = 0.03 * smoothstep(0.2, 0.36, ahead) + 0.02 * smoothstep(-0.05, -0.16, ahead)
      // The minimum keeps what lies within every limit. With width 1, at 0.2 ahead, up 0 and 0.03
      // aside, the first limit is the tightest: 0.04 - 0.03 = 0.01, so just white.
      return Math.min(0.04 * width + wider - aside, front, 0.44 - ahead)
    }
    case 'star':
      return 0.035 * width - Math.hypot(aside, 0.6 * ahead)
    case 'white':
      return Math.min(0.11 - 0.8 * Math.max(0, aside - 0.03) - 0.8 * Math.max(0, -up - 0.05), 0.45 - ahead)
    case 'strip':
      return Math.min(0.022 * width - aside, front, 0.3 - ahead, ahead + 0.02)
    default:
      return -1
  }
}

/** Red, with white face, crest, underline and feet. */
function whiteFaced({ spectacles }: CowParams, [kx, ky]: Vec3): WhitePattern {
  const eyes = ([1, -1] as const).map((side) => eyeFrame(EYE, HEAD_ORIGIN, side).c)
  return (place) => {
    const { zone, point } = place
    const [x, y, z] = point
    const jitter = 0.03 * (fbmNoise3(40 * x + kx, 40 * y, 40 * z, 2) - 0.5)
    switch (zone) {
      case 'head':
      case 'jaw': {
        // Ends the white at 0.19 behind the origin, before jitter, where 0.5 * 0.04 cancels WHITE.
        const behind = 0.5 * Math.max(0, -0.15 - place.onHead[2])
        const rings = spectacles ? eyes.map((eye) => 0.03 - vLength(vSub(point, eye))) : []
        // The maximum cuts the eye rings out of the white: 0.01 from an eye's centre gives 0.02,
        // which is red.
        return Math.max(WHITE + behind, ...rings) + jitter
      }
      case 'ear':
      case 'tail':
        return 0.02
      case 'switch':
        return WHITE
      case 'trunk':
      case 'neck':
        if (place.tag === 'udder' || place.tag === 'teat') return WHITE + jitter
        return whiteOfBody(place, [kx, ky]) + jitter
      default:
        return NONE
    }
  }
}

function whiteOfBody({ zone, point: [x, y, z], leg, legBone }: Place, [, ky]: readonly number[]): number {
  const aside = Math.abs(x)
  let toWhite = NONE
  if (zone === 'neck') {
    const crest = 0.06 + 0.06 * smoothstep(0.85, 1.08, z)
    toWhite = aside - crest + 0.6 * (1.36 - y) + 0.2 * smoothstep(0.85, 0.7, z)
  }
  // Between leg shares of 0.3 and 0.5 both the underline and the sock apply, and the smaller
  // distance wins.
  if (leg < 0.5) {
    const underline = 0.7 + 0.3 * smoothstep(0.45, 0.8, z) + 0.05 * smoothstep(-0.3, -0.6, z)
    toWhite = Math.min(toWhite, y - underline + (z < 0.5 ? 0.25 * Math.max(0, aside - 0.12) : 0))
  }
  if (leg > 0.3 && legBone) {
    const sock = isFrontLeg(legBone) ? 0.3 : 0.36
    const ragged = 0.12 * (fbmNoise3(18 * x + ky, 9 * y, 18 * z, 2) - 0.5)
    toWhite = Math.min(toWhite, y - sock + ragged)
  }
  return toWhite
}
