import { stateOf } from '../../kit/behaviour.ts'
import { EarSwivel, type Flight } from '../../kit/habits.ts'

/** What a rabbit keeps from frame to frame. */
interface RabbitState {
  nose: NoseTwitch
  ears: readonly [RabbitEar, RabbitEar]
  /** How lively the ears scan. */
  scan: number
  /** How far it has settled into its crouch; null before its first frame. */
  crouched: number | null
  /** Seconds to the next idle act, and to a thump after a hit; 0 for none. */
  nextAct: number
  thumpAfter: number
  flight: Flight | null
}

export interface NoseTwitch {
  /** Radians, and twitches per second. */
  phase: number
  rate: number
  /** 0 in a pause. */
  strength: number
  /** Seconds to the next bout. */
  next: number
}

export interface RabbitEar {
  swivel: EarSwivel
  /** Radians by which the ground lifts it, and whether the ground was near. */
  lift: number
  nearGround: boolean
}

const newEar = (next: number): RabbitEar => ({ swivel: new EarSwivel(next), lift: 0, nearGround: true })

export const rabbitOf = stateOf(({ rand }): RabbitState => ({
  nose: { phase: 0, rate: 2.2, strength: 1, next: 0 },
  ears: [newEar(0.5), newEar(1.3)],
  scan: 1,
  crouched: null,
  nextAct: 7 + 6 * rand(),
  thumpAfter: 0,
  flight: null,
}))
