import { vAdd, vLerp, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { HEAD } from './head.ts'

const WITHERS: Vec3 = [0, 1.64, 0.5]
const POLL = HEAD.point(0, 0, -0.2)
export const THROAT_START: Vec3 = [0, 1.15, 0.86]
export const THROAT_END = HEAD.point(0, -0.17, 0.07)

const START = vLerp(WITHERS, THROAT_START, 0.5)
const END = vLerp(POLL, THROAT_END, 0.5)

/** At right angles to a line in the animal's middle, up and back. */
const aboveLine = ([, y, z]: Vec3): Vec3 => [0, z, -y]

export const NECK_AXIS = vNormalize(vSub(END, START))
export const ABOVE_NECK = aboveLine(NECK_AXIS)
export const CREST_AXIS = vNormalize(vSub(POLL, WITHERS))
export const ABOVE_THROAT = aboveLine(vNormalize(vSub(THROAT_END, THROAT_START)))

/** The middle of the neck, from 0 at the chest to 1 at the head. */
export const alongNeck = (share: number): Vec3 => vLerp(START, END, share)

/** Its top line, which is bowed up: from 0 at the withers to 1 at the poll. */
export const alongCrest = (share: number): Vec3 =>
  vAdd(vLerp(WITHERS, POLL, share), vScale(ABOVE_NECK, 0.045 * Math.sin(Math.PI * share)))
