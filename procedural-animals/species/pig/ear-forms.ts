import type { Vec3 } from '../../core/vec.ts'
import type { EarType } from './breeds.ts'

/** How a left ear grows. Angles in degrees; shares count from its root, 0, to its tip, 1. */
export interface EarForm {
  /** Where it leaves the head to, and where its hollow looks; with an H, told in the head's frame. */
  root?: Vec3
  rootH?: Vec3
  facing?: Vec3
  facingH?: Vec3
  /** Metres. */
  len: number
  /** How far it bends toward its hollow in all, from which share on, and how late. */
  bend: number
  s0: number
  bendPow: number
  /** The same to its side and about its length; from where it bends when no share is given. */
  sweep?: number
  sweepS0?: number
  sweepPow?: number
  twist?: number
  twistS0?: number
  twistPow?: number
  /** How far its rims curl, in radians from the middle, at root and tip. */
  cup: readonly [root: number, tip: number]
  /** Half its greatest width, as a share of its length. */
  width: number
  /** Metres, in the middle of the root and at rim and tip. */
  thick: readonly [root: number, rim: number]
  /** How much its rims ripple. */
  wave: number
  /** Patches along and across it. */
  ns: number
  na: number
}

export const EAR_FORMS: Readonly<Record<EarType, EarForm>> = {
  erect: {
    root: [0.58, 0.8, 0.2],
    facing: [0.45, -0.4, 0.9],
    len: 0.2,
    bend: 12,
    s0: 0.1,
    bendPow: 2,
    cup: [0.95, 0.28],
    width: 0.41,
    thick: [0.012, 0.0055],
    wave: 0,
    ns: 12,
    na: 10,
  },
  semi: {
    root: [0.9, 0, 0.45],
    facing: [0.1, -0.45, 1],
    len: 0.235,
    bend: 45,
    s0: 0.4,
    bendPow: 1.2,
    sweep: 75,
    sweepS0: 0.2,
    sweepPow: 1.3,
    cup: [0.7, 0.35],
    width: 0.29,
    thick: [0.014, 0.0055],
    wave: 0,
    ns: 22,
    na: 10,
  },
  lop: {
    rootH: [0.3, 0.55, 0.78],
    facingH: [-0.5, -0.85, 0.15],
    len: 0.22,
    bend: 95,
    s0: 0.3,
    bendPow: 1.5,
    cup: [0.45, 0.2],
    width: 0.28,
    thick: [0.015, 0.0055],
    wave: 0.015,
    ns: 14,
    na: 10,
  },
}

/** Widths along an ear, as shares of its greatest. */
export const EAR_OUTLINES: Readonly<Record<EarType, readonly (readonly [share: number, width: number])[]>> = {
  erect: [
    [0, 0.5],
    [0.08, 0.68],
    [0.22, 0.94],
    [0.4, 1],
    [0.6, 0.9],
    [0.78, 0.66],
    [0.9, 0.38],
    [1, 0.06],
  ],
  semi: [
    [0, 0.5],
    [0.08, 0.7],
    [0.24, 0.95],
    [0.45, 1],
    [0.66, 0.9],
    [0.84, 0.64],
    [0.95, 0.36],
    [1, 0.12],
  ],
  lop: [
    [0, 0.46],
    [0.08, 0.64],
    [0.24, 0.9],
    [0.46, 1],
    [0.66, 0.92],
    [0.84, 0.66],
    [0.95, 0.36],
    [1, 0.1],
  ],
}
