import { Vector3 } from 'three'
import { CriticalSpring } from '../../core/motion/easing.ts'
import type { QuadOneShot } from '../../core/motion/quadruped/hooks.ts'
import { stateOf } from '../../kit/behaviour.ts'
import type { DogParams } from './variation.ts'

/** It cocks its head, for so many seconds. */
interface HeadTilt {
  t: number
  duration: number
  side: number
  /** Then to the other side. */
  again: boolean
}

/** Radians and radians per second, ahead and to the left. */
export interface HangingEar {
  ahead: number
  aheadV: number
  aside: number
  asideV: number
}
const hangingEar = (): HangingEar => ({ ahead: 0, aheadV: 0, aside: 0, asideV: 0 })

const SWING: Readonly<Record<DogParams['earType'], number>> = { prick: 0, drop: 1, button: 0.45 }

/** Timers in seconds, phases in radians. */
export const dogOf = stateOf(({ rand, params, J, extraBones, bone }) => ({
  /** Happiness, 0.15 to 1. */
  happy: 0.4 + 0.3 * rand(),
  nextAct: 4 + 6 * rand(),
  tilt: null as HeadTilt | null,
  /** The attack for which it has snarled. */
  snarled: null as QuadOneShot | null,

  wag: {
    phase: 0,
    amplitude: new CriticalSpring(),
    /** How much farther it swings to one side. */
    bias: new CriticalSpring(),
    /** Cycles per second. */
    rate: 2.4,
    wanted: 0,
    wantedRate: 2.4,
    /** Counts down through a burst of wagging, and below 0 through the pause after it. */
    burst: 0,
  },
  tongue: {
    /** How far it is out: 1 hangs from the mouth. */
    out: new CriticalSpring(),
    wanted: 0,
    length: J.tongueBase.distanceTo(J.tongueTip),
    carried: extraBones.find((extra) => extra.bone === bone.tongue)!,
  },
  lapping: { weight: 0, t: 0 },
  jaw: {
    length: J.jawHinge.distanceTo(J.jawTip),
    /** Radians by which the ground shuts it. */
    shut: 0,
  },
  ears: {
    /** How freely they swing. */
    swing: SWING[(params as DogParams).earType],
    length: J.earBaseL.distanceTo(J.earTipL),
    hanging: [hangingEar(), hangingEar()] as const,
  },
  /** Of the head: where it was, its velocity and smoothed acceleration. */
  head: { position: new Vector3(), velocity: new Vector3(), pull: new Vector3(), frames: 0 },
}))

export type DogState = ReturnType<typeof dogOf>
