import type { Vector3 } from 'three'
import type { ActionLayer } from '../action-layer.ts'
import type { OneShotDefinition, OneShotRecord, PostureDefinition, PostureRecord } from '../actions.ts'
import type { SpiderEngine } from './state.ts'

export type SpiderLayer = ActionLayer<SpiderPlan>
export type SpiderPostureDefinition = PostureDefinition<SpiderPlan>
export type SpiderOneShotDefinition<Rec extends OneShotRecord = OneShotRecord> = OneShotDefinition<
  SpiderPlan,
  Rec
>

export interface SpiderPlan {
  engine: SpiderEngine
  oneshot: OneShotRecord
  posture: SpiderPosture
  idle: SpiderIdle
}

export interface SpiderPosture extends PostureRecord {
  /** How far the dead roll over. */
  flipAngle?: number
}

export interface SpiderIdle {
  w: number
  /** Seconds to the next glance, and to the next twitch of a leg. */
  lookT: number
  look: Vector3
  hasLook: boolean
  twitchT: number
}
