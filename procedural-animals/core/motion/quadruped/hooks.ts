import type { Vector3 } from 'three'
import type { ActionLayer } from '../action-layer.ts'
import type { OneShotDefinition, OneShotRecord, PostureDefinition, PostureRecord } from '../actions.ts'
import type { QuadPose } from './pose.ts'
import type { QuadrupedEngine } from './state.ts'

/** A species' own behaviour. Nothing here may allocate from frame to frame. */
export interface QuadHooks {
  /** After all actions have eased the pose; it may ease it further. */
  update?(pose: QuadPose, dt: number, layer: QuadLayer): void
  /** Last in a frame, with every bone placed; it may move bones. */
  pose?(engine: QuadrupedEngine, dt: number): void
  /** New actions, and replacements of the built-in ones. */
  actions?: Readonly<Record<string, QuadAction>>
}

export type QuadLayer = ActionLayer<QuadPlan>
/** `kind` tells postures from one-shots. */
export type QuadAction = (QuadPostureDefinition & { kind: 'posture' }) | QuadOneShotDefinition
export type QuadPostureDefinition<Rec = QuadPosture> = PostureDefinition<QuadPlan, Rec>
export type QuadOneShotDefinition<Rec extends QuadOneShot = QuadOneShot> = OneShotDefinition<QuadPlan, Rec>

export interface QuadPlan {
  engine: QuadrupedEngine
  oneshot: QuadOneShot
  posture: QuadPosture
  idle: QuadIdle
}

export interface QuadOneShot extends OneShotRecord {
  /** Of an action that leaves the ground: nothing stops a jump in its "push". */
  phase?: string
}

export interface QuadPosture extends PostureRecord {
  /** How far front and hind have lain down, on springs, with their speeds and the time of their last step. */
  kF?: number
  kH?: number
  vF?: number
  vH?: number
  tk?: number
}

export interface QuadIdle {
  w: number
  /** Seconds to the next choice of a point to look at. */
  lookT: number
  look: Vector3
  hasLook: boolean
  /** Seconds to the next shift of a foot. */
  stepT: number
  /** Cycles of shifting its weight. */
  shiftPh: number
}
