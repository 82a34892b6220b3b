import { CriticalSpring } from '../../core/motion/easing.ts'
import { stateOf } from '../../kit/behaviour.ts'
import { EarSwivel } from '../../kit/habits.ts'
import { sideWhiskers, type SideWhiskers } from '../../kit/whisker-sweep.ts'
import { WHISKER_BONE } from './skeleton.ts'
import { WHISKERS } from './whiskers.ts'

/** What a rat keeps from frame to frame. */
interface RatState {
  sniff: Sniffing
  whisk: Whisking
  ears: readonly [EarSwivel, EarSwivel]
  /** Seconds to the next idle act. */
  nextAct: number
  /** Swings its head about: whether it is in the mood, how much it does, and in cycles. */
  scan: { on: boolean; weight: number; phase: number }
  scurry: Scurry | null
  /** Seconds for which it still freezes. */
  freeze: number
}

/** The nose moves with it, and the whiskers in its rhythm. */
interface Sniffing {
  /** Radians. */
  phase: number
  /** Per second, and how strongly; both follow what is wanted. */
  rate: number
  wantedRate: number
  strength: number
  wantedStrength: number
  /** Of this bout, and seconds to the next. */
  bout: number
  next: number
}

interface Whisking {
  /** Radians by which they sweep. */
  strength: number
  wantedStrength: number
  bout: number
  /** Radians forward. */
  fan: number
  sides: readonly (SideWhiskers & { length: CriticalSpring })[]
}

/** A dash to somewhere else. */
export interface Scurry {
  t: number
  heading: number
  /** Metres, of which it has run some. */
  distance: number
  ran: number
  /** Metres per second at size 1. */
  speed: number
  /** When it began to stop; null while it runs. */
  stopsAt: number | null
}

export const ratOf = stateOf((engine): RatState => ({
  sniff: { phase: 0, rate: 7, wantedRate: 7, strength: 0, wantedStrength: 1, bout: 1, next: 0 },
  whisk: {
    strength: 0,
    wantedStrength: 0.6,
    bout: 0.5,
    fan: 0.1,
    sides: ([1, -1] as const).map((side) => ({
      ...sideWhiskers(engine, side, { ...WHISKER_BONE, curves: WHISKERS }),
      length: new CriticalSpring(1),
    })),
  },
  ears: [new EarSwivel(0.7), new EarSwivel(1.6)],
  nextAct: 3 + 4 * engine.rand(),
  scan: { on: false, weight: 0, phase: 0 },
  scurry: null,
  freeze: 0,
}))
