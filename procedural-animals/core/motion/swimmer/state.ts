import type { Matrix4, Quaternion, Vector3 } from 'three'
import type { AnimalSkeleton } from '../../render/skeleton.ts'
import type { CriticalSpring } from '../easing.ts'
import type { Emit, HeightAt, MotionEngine } from '../engine.ts'
import type { SwimmerLayer } from './action-plan.ts'
import type { SwimmerConfig } from './config.ts'
import type { SwimmerPose } from './pose.ts'
import type { WaveRow } from './table.ts'

/**
 * A fish in motion: one record, which the functions of this folder advance in the order that `engine.ts` gives.
 * Metres, seconds, radians. In the body's frame x is to the left, y up and z ahead; a positive pitch raises the
 * nose, a positive roll the left side. Heights are those of the body's centre of mass.
 */
export interface SwimmerEngine extends MotionEngine {
  cfg: SwimmerConfig
  sk: AnimalSkeleton
  emit: Emit
  rand: () => number
  /** The bottom, under water or not. */
  ground: HeightAt
  /** The surface, or null where there is no water. Without the function, water is everywhere and has no surface. */
  water: ((x: number, z: number) => number | null) | null
  /** The surface's last known height; infinite before. */
  surfaceY: number
  actionsLayer: SwimmerLayer
  P: SwimmerPose
  time: number
  measures: SwimmerMeasures
  /** How far the resting body reaches below and above its centre. */
  below: number
  above: number

  /** Wishes for this frame. */
  wantSpeed: number
  wantHeading: number
  wantPitch: number
  wantVy: number
  /** The height of what it swims to. */
  targetY: number | null
  /** The height that it keeps. */
  wantY: number
  /** The heading of a turn toward the look. */
  turnTo: number | null

  pos: Vector3
  velocity: Vector3
  heading: number
  /** Along the body. */
  speed: number
  /** How fast the speed grows, smoothed. */
  thrust: number
  pitch: number
  roll: number
  /** Positive to the left. */
  yawRate: number
  vy: number
  /** In a leap, over the water. */
  air: boolean
  leapSpeed: number
  /** On dry ground: the side on which it lies, the way to the nearest water, and when it last looked for it. */
  beached: boolean
  strandSide: number
  toWater: NearWater | null
  searched: number

  /** In cycles: tail beats, strokes of the pectoral fins, breaths. */
  phase: number
  rowPhase: number
  breathPhase: number
  wave: Omit<WaveRow, 'speed'>
  springs: SwimmerSprings
  lookTarget: Vector3
  body: SwimmerBody
  fins: readonly SwimmerPart[]
  /** How far the last pose had to be lifted out of the ground, or pressed below the surface. */
  lift: number

  /** Puts it there at rest, in the water if there is enough. */
  reset(position: Readonly<Pick<Vector3, 'x' | 'y' | 'z'>>, heading?: number): void
}

export interface NearWater {
  heading: number
  distance: number
}

export type SwimmerSprings = Record<
  | 'pitch'
  | 'roll'
  | 'yawRate'
  | 'bend'
  | 'arch'
  | 'amplitude'
  | 'freq'
  | 'wavelength'
  | 'rowing'
  | 'rowFreq'
  | 'fold'
  | 'flare'
  | 'pelvics'
  | 'gape'
  | 'protrusion'
  | 'gills'
  | 'lookYaw'
  | 'lookPitch'
  | 'headLift'
  | 'eyeRoll'
  | 'nictitate',
  CriticalSpring
>

/** Of the resting skin. */
export interface SwimmerMeasures {
  /** Around each bone's skin, in the bone's own frame: middle and half size along x, y and z. */
  boxes: Float64Array
  /** 1 for each bone of the chain and for the head. */
  trunk: Uint8Array
  /** Each bone's share of the body's mass: those of the chain, then the head. */
  mass: Float64Array
  /** Half the trunk's width, where it is widest. */
  halfWidth: number
  lowest: number
  highest: number
}

/** The chain of this frame. Its points run from the first joint of the spine to the tail's tip; the snout is last. */
export interface SwimmerBody {
  /** In the body's frame, seen from above: a positive yaw swings the tail's end to the left. */
  yaw: Float64Array
  pitch: Float64Array
  /** How far the wave carries each joint aside. */
  offset: Float64Array
  headYaw: number
  headPitch: number
  /** Around the centre of mass, and in the world. */
  local: readonly Vector3[]
  world: readonly Vector3[]
  /** To the left of each bone of the chain, then of the head. */
  sides: readonly Vector3[]
  forward: Vector3
  up: Vector3
  left: Vector3
}

/** A jaw, gill cover or fin, which turns about its joint on the bone that carries it. */
export interface SwimmerPart {
  kind: 'jaw' | 'upperJaw' | 'operculum' | 'pectoral' | 'pelvic'
  /** 1 left, −1 right. */
  side: 1 | -1
  matrix: Matrix4
  parent: Matrix4
  /** From the carrying bone to the joint. */
  pivot: Matrix4
  /** The resting bone about its joint. */
  rest: Matrix4
  /** Away from the body, for a jaw downward. */
  open: Vector3
  /** Along the fin's rays, and the axis about which it rows. */
  along: Vector3
  row: Vector3
  turn: Quaternion
}
