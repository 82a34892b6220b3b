import type { Vector3 } from 'three'
import type { ActionLayer } from '../action-layer.ts'
import type { OneShotDefinition, OneShotRecord, PostureDefinition, PostureRecord } from '../actions.ts'
import type { Behaviour } from './idle.ts'
import type { BirdEngine, Perch } from './state.ts'

export type BirdLayer = ActionLayer<BirdPlan>
export type BirdPostureDefinition = PostureDefinition<BirdPlan>
export type BirdOneShotDefinition<Rec extends BirdOneShot = BirdOneShot> = OneShotDefinition<BirdPlan, Rec>

export interface BirdPlan {
  engine: BirdEngine
  oneshot: BirdOneShot
  posture: BirdPosture
  idle: BirdIdle
}

export type BirdOneShot = OneShotRecord

export interface BirdPosture extends PostureRecord {
  /** On its way to a perch, or there. */
  phase?: 'fly' | 'hold'
  perch?: Perch
  /** Death: it fell out of the air, when it came down, how fast it moved, and how far its head has sunk. */
  fell?: boolean
  landedAt?: number
  paceAtDeath?: number
  headDown?: number
}

export interface BirdIdle {
  w: number
  /** Cycles of shifting its weight. */
  shiftPh: number
  /** Seconds to the next choice of a point to look at, and how it cocks its head at it. */
  lookT: number
  look: Vector3
  hasLook: boolean
  cock: number
  /** 0 while it turns. */
  still: number
  behaviours: readonly Behaviour[]
  /** What it does now, for how long already, and of how many seconds. */
  now: Behaviour | null
  t: number
  dur: number
  /** Seconds to the next. */
  nextT: number
  side: number
  /** 0 to 1, drawn anew for each. */
  chance: number
  called: boolean
  /** Asked for, and done once the bird stands about. */
  wanted: Behaviour | null
}
