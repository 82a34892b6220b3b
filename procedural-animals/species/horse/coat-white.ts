/*
 * Measures how far a vertex lies from white markings on the face and legs. Face marks are unions
 * of flat shapes in the head's own numbers, and socks are heights above the ground plane, both
 * made ragged by noise. The sign decides the colour of hair, nose and hoof elsewhere, so it must
 * stay negative inside the white.
 */
import { fbmNoise3 } from '../../core/noise.ts'
import { smoothstep } from '../../core/scalar.ts'
import { vDot, vScale, type Vec3 } from '../../core/vec.ts'
import type { Place } from './coat-places.ts'
import { HEAD } from './head.ts'
import type { FaceMark, HorseParams } from './variation.ts'

/**
 * A full metre, far beyond any edge that is drawn.
 */
const NONE = 1
const LEGS = ['FL', 'FR', 'HL', 'HR']

/** Metres from a place to the white on face and legs, negative in it. */
export function whiteMarks({ face, socks }: HorseParams): (place: Place) => number {
  const shapes = FACES[face]
  return ({ zone, point, normal, onHead, legBone, leg }) => {
    const ragged = () => 0.02 * (fbmNoise3(...vScale(point, 60), 2) - 0.5)
    if (zone === 'head' || zone === 'jaw') {
      if (!shapes.length || !isFront(normal, onHead)) return NONE
      return Math.min(NONE, ...shapes.map((shape) => shape(onHead))) + ragged()
    }
    // The order of `LEGS` must match that of `socks`. With a sock of 0.3, a point at 0.25 gives
    // -0.05, before the noise, and is white; a sock of 0 means none.
    const sock = legBone && leg > 0.3 ? socks[LEGS.indexOf(legBone.group)] : 0
    return sock ? point[1] - sock + 1.5 * ragged() : NONE
  }
}

/** Neither the cheeks nor the throat. */
const isFront = (normal: Vec3, [, up, ahead]: Vec3): boolean =>
  ahead > 0.3 || (vDot(normal, HEAD.up) > -0.2 && up > -0.07 + 0.12 * smoothstep(0.1, -0.1, ahead))

/** In the head's own numbers. */
type Shape = (place: Vec3) => number

/**
 * Exact only across the face. For the star, a point 0.034 past the edge lengthwise gives (2 - 1) *
 * 0.028 = 0.028.
 */
const ellipse =
  (middle: number, across: number, along: number): Shape =>
  ([x, , ahead]) =>
    (Math.hypot(x / across, (ahead - middle) / along) - 1) * across

const star = ellipse(0.028, 0.028, 0.034)
const snip = ellipse(0.36, 0.022, 0.035)
const stripe: Shape = ([x, , ahead]) =>
  Math.max(Math.abs(x) - 0.014 - 0.006 * smoothstep(0, 0.3, ahead), -0.02 - ahead, ahead - 0.3)
const blaze: Shape = ([x, , ahead]) =>
  Math.max(Math.abs(x) - (0.03 + 0.03 * smoothstep(0.15, 0.4, ahead)), -0.07 - ahead)

const FACES: Readonly<Record<FaceMark, readonly Shape[]>> = {
  none: [],
  star: [star],
  stripe: [star, stripe],
  blaze: [blaze],
  snip: [snip],
  starsnip: [star, snip],
}
