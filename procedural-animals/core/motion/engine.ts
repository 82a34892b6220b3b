import type { Matrix4, Quaternion, Vector3 } from 'three'
import type { AnimalData } from '../animal-data.ts'
import type { AnimalSkeleton } from '../render/skeleton.ts'
import type { AnimalSpecies } from '../species.ts'
import type { ActionOptions, ActionResult } from './actions.ts'

/**
 * Moves one animal: it reads `input`, writes every bone's world matrix and publishes `state`.
 * Metres, seconds and radians; y is up. A heading h faces (sin h, 0, cos h), and its left is (cos h, 0, −sin h).
 */
export interface MotionEngine {
  /** The caller's wishes; written at any time, read at the next update. */
  readonly input: MotionInput
  /** The same record for the engine's life. */
  readonly state: MotionState
  /** What `play` accepts. */
  actions: readonly string[]
  readonly gaits: readonly string[]
  /** Named travel speeds. */
  readonly gears: Readonly<Record<string, number>>
  readonly attachmentPoints: Readonly<Record<string, AttachmentPoint>>
  /** Updates so far. */
  frame: number
  headPose: { position: Vector3; quaternion: Quaternion }
  /** Level of detail: 0 full, 1 reduced, 2 for crowds. */
  lod: number
  /** Set when this frame moved all bones by one matrix, and nothing else. */
  rigidCarry?: Matrix4 | null

  /** Once a frame, before the bones are read. */
  update(dt: number): void
  play(name: string, options?: ActionOptions): Promise<ActionResult>
  /** Ends an action or leaves a posture; without a name, all but death. */
  stop(name?: string): void
  setLod(level: number): this
  /** Every pending action ends "stopped". */
  dispose(): void
}

export interface MotionInput {
  speed: number
  /** Engines and actions write it too, as they turn toward a target or a look. */
  heading: number
  /** −1 to 1, or a bird's metres per second. */
  climb: number
  /** A point to look at. It goes before what actions and idling look at. */
  look: Vector3 | null
  /** A leader in whose place the animal moves. */
  follow: Leader | null
  /** A point to walk to, unless it follows. */
  target: Vector3 | null
  /** The speed on the way there. */
  targetSpeed: number
  /** 0 to 1. */
  crouch: number
  /** A gait to hold. */
  gait: string | null
}

export interface Leader {
  position: Vector3
  velocity?: Vector3 | null
  /** The velocity's direction when absent. */
  heading?: number | null
}

export interface MotionState {
  /** The engine's own vectors: they change in place. */
  position: Vector3
  velocity: Vector3
  heading: number
  speed: number
  /** "stand", a gait, or the plan's word for what it does in the air or ashore. */
  gait: string
  grounded: boolean
  action: string | null
  /** "stand", "standing-up", a posture's name or "dead". */
  posture: string
  /** The eyes of the dead stay as they are. */
  dead: boolean
  /** 0 open to 1 closed. */
  eyelid: number
  lookTarget: Vector3 | null
  stats: {
    gait: string
    /** Strides or tail beats per second; 0 at rest. */
    freq: number
    /** Share of a stride that a foot stands. */
    duty: number
    /** A bird's wing beats per second. */
    flapFreq?: number
  }
  legs: LegState[]
  /** 0 to 1. */
  furRaise?: number
  /** A snake's joints. */
  contacts?: { key: string; contact: boolean; position: Vector3 }[]
  eyeRoll?: number
  nictitate?: number
  inWater?: boolean
  beached?: boolean
  breaching?: boolean
  /** Metres below the surface; infinite without water. */
  depth?: number
  pitch?: number
  roll?: number
  /** A bird's. */
  mode?: 'ground' | 'perch' | 'takeoff' | 'air' | 'landing'
  /** Metres above the ground. */
  altitude?: number
}

export interface LegState {
  key: string
  /** Planted and carrying weight. */
  stance: boolean
  contact: Vector3
}

/** A point that a bone carries: the bone's world matrix times `local`. */
export interface AttachmentPoint {
  bone: string
  local: Matrix4
}

/** Payloads by event. Positions are copies. */
export interface MotionEvents {
  actionStart: { name: string }
  /** With a reason for all but postures and "stand". */
  actionEnd: { name: string; reason?: ActionResult }
  death: { position: Vector3 }
  arrive: object
  /** `strength` from 0 to 1. Actions mark their own strikes of a foot. */
  footstep: {
    foot: string
    position: Vector3
    speed: number
    strength: number
    stomp?: boolean
    stamp?: boolean
    paw?: boolean
    thump?: boolean
  }
  takeoff: { position?: Vector3; speed?: number }
  land: { position?: Vector3; speed?: number; splash?: boolean }
  beach: { position: Vector3; speed: number }
  attackHit: { position: Vector3; direction: Vector3; style: string; target?: Vector3 | null }
  wingbeat: { amp: number }
  vocalize: { kind: string; position?: Vector3 }
}
export type Emit = <Type extends keyof MotionEvents>(type: Type, payload: MotionEvents[Type]) => void

/** Height at a place. */
export type HeightAt = (x: number, z: number) => number
/** The surface's height, or nothing where there is no water. */
export type WaterAt = (x: number, z: number) => number | null | undefined

export interface MotionOptions {
  species: AnimalSpecies
  data: AnimalData
  skeleton: AnimalSkeleton
  /** Flat ground at 0 when absent. */
  ground?: HeightAt | null
  water?: WaterAt | null
  /** Where a bird may land. */
  perches?: readonly Readonly<Pick<Vector3, 'x' | 'y' | 'z'>>[] | null
  position?: Readonly<Pick<Vector3, 'x' | 'y' | 'z'>> | null
  heading?: number | null
  emit?: Emit | null
}
