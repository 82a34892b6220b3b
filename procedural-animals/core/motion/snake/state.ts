import type { Matrix4, Quaternion, Vector3 } from 'three'
import type { AnimalSkeleton } from '../../render/skeleton.ts'
import type { CriticalSpring } from '../easing.ts'
import type { Emit, HeightAt, MotionEngine } from '../engine.ts'
import type { SnakeLayer } from './action-plan.ts'
import type { BodyPath } from './body-path.ts'
import type { Coil } from './coil.ts'
import type { SnakeConfig } from './config.ts'
import type { SnakeBody } from './measures.ts'
import type { SnakePose } from './pose.ts'
import type { SnakeGaitRow } from './table.ts'

/**
 * A snake's head weaves along its way, and the body lies on the path that the head has left.
 * Metres, seconds and radians. Joints and segments are counted from the head's base: segment i lies between
 * joints i and i + 1.
 */
export interface SnakeEngine extends MotionEngine {
  readonly cfg: SnakeConfig
  readonly body: SnakeBody
  readonly sk: AnimalSkeleton
  readonly joints: readonly SnakeJoint[]
  readonly segments: readonly SnakeSegment[]
  readonly emit: Emit
  readonly rand: () => number
  readonly terrainH: HeightAt
  time: number
  actionsLayer: SnakeLayer
  /** What actions ask of the body in this frame. */
  readonly P: SnakePose

  wantSpeed: number
  wantHeading: number
  /** On the ground, in the middle of the way. */
  readonly pos: Vector3
  readonly velocity: Vector3
  heading: number
  speed: number
  yawRate: number
  /** This speed's row of the gait table. */
  gait: Required<SnakeGaitRow>
  /** Waves per second. */
  freq: number
  readonly follow: { started: boolean; x: number; z: number }

  readonly trail: BodyPath
  readonly wave: {
    /** How far the head weaves to each side, and how long a wave is. */
    amplitude: CriticalSpring
    length: CriticalSpring
    phase: number
  }
  /** Draws the path's head after the weave, never in too tight a curve. */
  readonly leader: SnakeLeader
  /** The next step sets out from where the head lies. */
  setOut: boolean
  /** Being laid. */
  coil: Coil | null
  /** The body lies in a coil. */
  coiled: boolean

  /** The path and level of detail for which `joints` were laid. */
  laid: { version: number; lod: number }
  /** Some frame has posed the bones, `unposed` seconds ago. */
  posed: boolean
  unposed: number
  /** Joints by place, for finding those that cross: the first of each bucket, and the next after each joint. */
  readonly crossing: { first: Int16Array; next: Int16Array }
  readonly skull: SnakeHead
  readonly tongue: SnakeTongue

  reset(position: { x: number; z: number }, heading?: number): void
}

export interface SnakeLeader {
  place: Vector3
  /** It has a goal to come from. */
  on: boolean
  heading: number
  /** Per metre, positive to the left. */
  curvature: number
  goalX: number
  goalZ: number
}

export interface SnakeJoint {
  /** From the head's base. */
  along: number
  rideHeight: number
  halfWidth: number
  /** The ground under its place on the path. */
  path: Vector3
  pathNormal: Vector3
  /** The ground under the joint itself. */
  ground: Vector3
  normal: Vector3
  /** The joint, in the body's middle. */
  centre: Vector3
  /** How firmly actions hold it; 0 is free. */
  held: number
  /** How much higher it lies where the body crosses itself. */
  stack: number
}

export interface SnakeSegment {
  length: number
  /** Its heading on the path, toward the head; and the same without jumps along the body. */
  yaw: number
  turned: number
  /** On the path. */
  chord: number
  /** Sine of the path's slope. */
  slope: number
  /** Its left, rolled. */
  side: Vector3
  bone: Matrix4
}

export interface SnakeHead {
  yaw: CriticalSpring
  pitch: CriticalSpring
  roll: CriticalSpring
  gape: CriticalSpring
  fang: CriticalSpring
  /** False until the springs have their first values. */
  started: boolean
  rotation: Quaternion
  lookTarget: Vector3
}

export interface SnakeTongue {
  /** Seconds into a flick, and of a whole one; 0 while none runs. */
  t: number
  duration: number
  /** Seconds to the next. */
  next: number
  /** How far it is out, 0 to 1; how far its tip and all of it bend down. */
  out: CriticalSpring
  tip: CriticalSpring
  pitch: CriticalSpring
  /** Keeps it off the ground. */
  lift: number
}
