import { TAU } from '../../core/scalar.ts'
import { stateOf } from '../../kit/behaviour.ts'
import { EarSwivel } from '../../kit/habits.ts'
import { sideWhiskers, type SideWhiskers } from '../../kit/whisker-sweep.ts'
import { HEAD } from './head.ts'
import { WHISKER_BONE } from './skeleton.ts'
import { WHISKERS } from './whiskers.ts'

/** What a cat keeps from frame to frame. Moods from 0 to 1. */
interface CatState {
  annoyed: number
  hunts: number
  /** Radians of its lashing tail and of the tail's twitching tip. */
  lash: number
  twitch: number
  ears: readonly [EarSwivel, EarSwivel]
  whiskers: readonly SideWhiskers[]
  /** Radians by which the whiskers are to point forward. */
  fan: number
  /** Seconds into a slow blink, −1 without one; and to the next. */
  blink: number
  nextBlink: number
  /** Seconds to the next idle act, and for which a blow still annoys it. */
  nextAct: number
  resents: number
}

const WHISKER_FORM = {
  base: HEAD.point(...WHISKER_BONE.base),
  tip: HEAD.point(...WHISKER_BONE.tip),
  curves: WHISKERS,
}

export const catOf = stateOf((engine): CatState => {
  const { rand } = engine
  return {
    annoyed: 0,
    hunts: 0,
    lash: TAU * rand(),
    twitch: 0,
    ears: [new EarSwivel(0.4), new EarSwivel(1.1)],
    whiskers: ([1, -1] as const).map((side) => sideWhiskers(engine, side, WHISKER_FORM)),
    fan: 0,
    blink: -1,
    nextBlink: 4 + 6 * rand(),
    nextAct: 8 + 6 * rand(),
    resents: 0,
  }
})
