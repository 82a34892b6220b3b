import type { Vector3 } from 'three'
import type { ActionLayer } from '../action-layer.ts'
import type { OneShotDefinition, OneShotRecord, PostureDefinition, PostureRecord } from '../actions.ts'
import type { SwimmerEngine } from './state.ts'

export type SwimmerLayer = ActionLayer<SwimmerPlan>
export type SwimmerPostureDefinition = PostureDefinition<SwimmerPlan>
export type SwimmerOneShotDefinition<Rec extends SwimmerOneShot = SwimmerOneShot> = OneShotDefinition<
  SwimmerPlan,
  Rec
>

export interface SwimmerPlan {
  engine: SwimmerEngine
  oneshot: SwimmerOneShot
  posture: SwimmerPosture
  idle: SwimmerIdle
}

export type SwimmerOneShot = OneShotRecord

export interface SwimmerPosture extends PostureRecord {
  /** How close a fish that lies down has come to the bottom, 0 to 1. */
  near?: number
}

export interface SwimmerIdle {
  w: number
  /** 1 after a fright; it fades. */
  stress: number
  /** Seconds of drifting up and down. */
  bob: number
  /** Seconds to the next choice of a point to look at, and to the next turn. */
  lookT: number
  look: Vector3
  hasLook: boolean
  turnT: number
}
