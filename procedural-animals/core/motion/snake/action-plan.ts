import type { Vector3 } from 'three'
import type { ActionLayer } from '../action-layer.ts'
import type { OneShotDefinition, OneShotRecord, PostureDefinition, PostureRecord } from '../actions.ts'
import type { CriticalSpring } from '../easing.ts'
import type { Coil } from './coil.ts'
import type { SnakeEngine } from './state.ts'

export type SnakeLayer = ActionLayer<SnakePlan>
export type SnakePostureDefinition = PostureDefinition<SnakePlan>
export type SnakeOneShotDefinition<Rec extends SnakeOneShot = SnakeOneShot> = OneShotDefinition<
  SnakePlan,
  Rec
>

export interface SnakePlan {
  engine: SnakeEngine
  oneshot: SnakeOneShot
  posture: SnakePosture
  idle: SnakeIdle
}

/** The part of the body that reaches for something. */
export interface Reach {
  /** Metres from the head, and the joint where it begins. */
  length: number
  base: number
  /** Its turn toward the target, and how high it lifts the head there. */
  yaw: number
  lift: number
}

export interface SnakeOneShot extends OneShotRecord {
  reach?: Reach
  target?: Vector3
  /** Seconds after which it is drawn up, shoots forward, has arrived, draws back, is back and lies again. */
  beats?: { cock: number; hold: number; hit: number; stay: number; back: number; end: number }
  bitten?: boolean
  side?: number
}

export interface SnakePosture extends PostureRecord {
  /** Makes each death its own. */
  phase?: number
  /** In which it winds up first, unless it lay so already. */
  coil?: Coil
  /** When the coil came to rest. */
  restedAt?: number
  reach?: Reach
}

export interface SnakeIdle {
  w: number
  /** Shares of its length to which it raises its head, and how far it turns it; seconds to the next choice. */
  rise: number
  bend: number
  next: number
  risen: CriticalSpring
  bent: CriticalSpring
  /** The same for what it looks at. */
  look: { weight: CriticalSpring; rise: CriticalSpring; bend: CriticalSpring }
  /** 0 to 1: how far the tail's tip is carried. */
  tail: number
}
