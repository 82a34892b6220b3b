import type { Matrix4, Quaternion, Vector3 } from 'three'
import type { SkinTransforms } from '../../render/skin-transforms.ts'
import type { AnimalSkeleton } from '../../render/skeleton.ts'
import type { FeatherFrame } from '../../rig/feathers.ts'
import type { WingAngles, WingFrame } from '../../rig/wing.ts'
import type { CriticalSpring } from '../easing.ts'
import type { Emit, HeightAt, MotionEngine, MotionState } from '../engine.ts'
import type { BirdLayer } from './action-plan.ts'
import type { BirdConfig } from './config.ts'
import type { BirdLegDef } from './leg-defs.ts'
import type { BirdPose } from './pose.ts'
import type { BodySupport, HeadSupport, PreenSpot, WingSupport } from './support.ts'

export type BirdMode = NonNullable<MotionState['mode']>

/**
 * A bird in motion: one record, which the functions of this folder advance in the order that `engine.ts` gives.
 * Metres, seconds, radians. In the body's frame x is to the left, y up and z ahead; a positive pitch raises the
 * front, a positive roll the left side. The head's pitch is positive downward.
 */
export interface BirdEngine extends MotionEngine {
  cfg: BirdConfig
  sk: AnimalSkeleton
  emit: Emit
  rand: () => number
  terrainH: HeightAt
  /** The ground's normal. */
  terrainN(x: number, z: number, out: Vector3): Vector3
  /** Null where there is no water. */
  water: (x: number, z: number) => number | null
  /** Where it may land. */
  perches: readonly Vector3[]
  actionsLayer: BirdLayer
  P: BirdPose
  /** Circles in the air while no speed is asked for. */
  loiter: boolean
  /** An action keeps it in the air. */
  keepsFlying(): boolean
  /** Tells actions of a take-off that has become flight, and of a touch-down. */
  onAirborne(): void
  onLand(perch: Perch | null): void

  // Bones.
  bones: BirdBones
  /** Of each bone, from the frame made of its direction and hint to its rotation at rest: three columns. */
  corrections: readonly Float64Array[]
  bindQ: readonly Quaternion[]
  /** Toes and feathers on the bones that carry them, as last posed. */
  rel: readonly Matrix4[]
  /** Toes and feathers are posed in this frame; otherwise they are carried. */
  fullFrame: boolean
  /** Which frames those are, so that a crowd takes turns. */
  lodPhase: number
  posedFrames: number
  /** Seconds since the last pose. */
  poseDt: number
  /** The bird's place and heading in the last pose, from which it is carried: of its body when airborne. */
  root: { frame: Matrix4; stored: boolean; airborne: boolean }

  time: number
  frameDt: number
  mode: BirdMode
  /** Wishes for this frame. */
  wantSpeed: number
  wantHeading: number
  wantClimb: number
  /** Under the bird: on the ground, on its perch, or in the air. */
  pos: Vector3
  /** Between the hips. */
  body: Vector3
  /** Of a hop or fall. */
  bodyV: Vector3
  velocity: Vector3
  lastVel: Vector3
  accel: Vector3
  heading: number
  /** Horizontal. */
  speed: number
  vy: number
  /** Positive to the left. */
  yawRate: number
  /** Velocity of a blow, which dies away. */
  push: Vector3
  /** The heading of a turn toward the look. */
  turnTo: number | null

  // On the ground.
  /** Of the stride, in cycles: 0 up to 1. */
  phase: number
  gait: BirdGait
  legs: readonly [left: BirdLeg, right: BirdLeg]
  /** Seconds that a landing foot looks ahead in a turn. */
  yawAhead: number
  /** A turn on the spot, one step at a time. */
  pivot: { h0: number; dh: number; t: number; dur: number } | null
  /** It stands, and may turn by such steps. */
  standTurn: boolean

  // Off the ground.
  to: Takeoff | null
  ld: Landing | null
  perch: Perch | null
  fl: BirdFlight
  /** Weight of the climb after a take-off. */
  toW: number
  /** Already turning in flight. */
  flying: boolean
  turnBank: number
  turnBankS: CriticalSpring
  /** Pitch and bank at which it began to fall dead. */
  fallPitch: number
  fallBank: number
  /** Time and frame of the last touch-down; −1 before. */
  touchTime: number
  touchFrame: number
  /** How far the landing body slides on, and how fast. */
  landOff: { x: number; z: number; vx: number; vz: number }

  // The body.
  hY: CriticalSpring
  pitchS: CriticalSpring
  bankS: CriticalSpring
  swayS: CriticalSpring
  hopS: CriticalSpring
  /** The paces of pitch and bank. */
  pitchOmega: number
  bankOmega: number
  flare: CriticalSpring
  /** Weight of the silhouette in flight. */
  shapeW: CriticalSpring
  /** Phase in radians. */
  breath: number
  /** Ahead and to the left, level. */
  F: Vector3
  Lf: Vector3
  qH: Quaternion
  qB: Quaternion
  qChest: Quaternion
  support: BirdSupport
  /** How deep the body was in the ground. */
  restPen: number
  /** Height between the hips when it sits. */
  sitHeight: number

  // Legs.
  /** 0 standing, 1 tucked up in flight. */
  airLeg: CriticalSpring
  /** How far they reach for the ground. */
  legReach: number

  // Wings, tail and head.
  wings: readonly [left: BirdWingState, right: BirdWingState]
  wingInit: boolean
  /** Beats that an action asks for, and the share of the hard stroke. */
  flapS: CriticalSpring
  strokeS: CriticalSpring
  /** How far air bends the feathers. */
  featherAir: number
  ff: FeatherFrame
  tailS: Record<'pitch' | 'yaw' | 'fan' | 'twist', CriticalSpring>
  /** From the body, once it is set. */
  headS: Record<'x' | 'y' | 'z', CriticalSpring>
  headInit: boolean
  /** Where the gaze holds, and for how long. */
  gaze: { yaw: number; pitch: number; roll: number; hold: number }
  gazeS: Record<'yaw' | 'pitch' | 'roll', CriticalSpring>
  jaw: CriticalSpring
  lookTarget: Vector3
  neck: NeckScratch

  /** Puts the bird on the ground there, standing. */
  reset(position: { x: number; z: number }, heading?: number): void
  /** Off the ground. */
  readonly airborne: boolean
}

/** Numbers of bones; −1 where the skeleton lacks one. Sides are left, then right. */
export interface BirdBones {
  pelvis: number
  chest: number
  neck: readonly number[]
  head: number
  jaw: number
  tail: number
  wing: readonly (readonly [humerus: number, ulna: number, hand: number])[]
  pri: readonly (readonly number[])[]
  sec: readonly (readonly number[])[]
  rec: readonly (readonly number[])[]
  leg: readonly (readonly [femur: number, tibia: number, tarsus: number])[]
  /** The four near bones, then the four far ones. */
  toes: readonly (readonly number[])[]
}

/** The gait of the moment, at the bird's size. */
export interface BirdGait {
  name: string
  /** Strides per second. */
  f: number
  /** Share of a stride that a foot stands. */
  D: number
  /** When each foot's cycle begins. */
  off: [left: number, right: number]
  lift: number
  bob: number
  hop: number
  sway: number
  pitch: number
  headBob: number
  wings: number
  tail: number
  /** 0 for steps in turn, 1 for both feet together. */
  hopW: number
}

export interface BirdLeg {
  def: BirdLegDef
  state: 'stance' | 'swing'
  /** A step of the gait, or one that only puts the foot right. */
  mode: 'gait' | 'idle'
  /** Where the foot stands, the ground's normal there, and its heading. */
  plant: Vector3
  plantN: Vector3
  yaw: number
  /** Where it lifted, in the body's frame but for its height, and its heading then. */
  liftLocal: Vector3
  liftYaw: number
  /** Where it will land, in the world and in the body's frame. */
  land: Vector3
  landLocal: Vector3
  contact: Vector3
  /** Share of the swing that has passed; `w` never above 1. */
  swingT: number
  w: number
  swingDur: number
  /** Height of this swing. */
  liftH: number
  stanceTime: number
  /** Share of the stance that has passed. */
  u: number
  prevPhase: number
  /** It has lifted in this cycle. */
  windowUsed: boolean
  /** Where the foot's joint should be, and where it is. */
  mtp: Vector3
  mtpReal: Vector3
  ankle: Vector3
  knee: Vector3
  /** Toward which the knee bends. */
  kneePole: Vector3
  /** The foot stands still where it should. */
  planted: boolean
  /** Where it left the ground, from which it is drawn up. */
  frozen: Vector3
  frozenOn: boolean
  /** Where a hop takes the foot from and to. */
  hop0: Vector3
  hop1: Vector3
  /** How high a scratching foot is lifted, 0 to 1. */
  scratchLift: number
  /** Of the toes: rolling over them, curling, spreading, and how far the ground lets each curl. */
  roll: CriticalSpring
  curl: CriticalSpring
  spread: CriticalSpring
  toeLo: readonly CriticalSpring[]
}

export interface Takeoff {
  t: number
  /** Seconds of crouching, and of pushing off. */
  crouch: number
  push: number
  pushing: boolean
  /** The body's height as it begins to push. */
  y0: number
  /** The feet have left the ground, and how long ago. */
  air: boolean
  tAir: number
  /** Speeds up and ahead. */
  vy: number
  vh: number
  /** Without flight, and how long it will last. */
  hopOnly: boolean
  tFlight: number
  /** The wings carry part of the weight. */
  flapLift: boolean
  /** How far the legs reach for the ground. */
  reach: number
  /** A dead bird that falls, and has touched the ground. */
  dead: boolean
  touch: boolean
}

export interface Perch {
  point: Vector3
  top: number
  /** Along the branch, level. */
  axis: Vector3
  radius: number
  /** How far toes curl around it. */
  curl: number
}

export interface Landing {
  target: Vector3
  perch: Perch | null
  why: 'auto' | 'land' | 'perch'
  t: number
  phase: 'approach' | 'final'
  /** It flies on, to gain room for its turn. */
  extend: boolean
  /** The last curve: from where to where, with which velocities, its seconds and the heading at its end. */
  p0: Vector3
  v0: Vector3
  p1: Vector3
  v1: Vector3
  T: number
  tf: number
  h1: number
  /** Metres to the target as it began. */
  dist: number
  /** 0 to 1: body reared up, legs stretched out, feet drawn to their places. */
  flare: number
  reach: number
  feetW: number
}

export interface BirdFlight {
  /** Of the wing beat, in cycles. */
  psi: number
  /** Angle from top to bottom. */
  amp: number
  ampS: CriticalSpring
  /** Beats per second. */
  freq: number
  /** How hard it works, 0 to 1. */
  power: number
  powerS: CriticalSpring
  /** 0 flapping to 1 gliding. */
  glide: number
  glideS: CriticalSpring
  /** Seconds until it changes between the two by itself. */
  glideT: number
  gliding: 0 | 1
  /** Opening of the wings. */
  open: CriticalSpring
  /** Seconds since it left the ground. */
  time: number
  /** Set by actions. */
  forceGlide: number
  forceFlap: number
  beatCount: number
}

export interface BirdWingState {
  frame: WingFrame
  angles: WingAngles
  springs: Record<keyof Omit<WingAngles, 'uTwist' | 'tilt'>, CriticalSpring>
  /** How far the ground lifts the wing, and about which axis. */
  lift: CriticalSpring
  liftAxis: Vector3
}

/** The skin that touches the ground, where the record has any. */
export interface BirdSupport {
  body: BodySupport | null
  wings: readonly (readonly WingSupport[])[] | null
  head: HeadSupport | null
  preen: readonly PreenSpot[] | null
  skin: SkinTransforms | null
  /** The body in the last pose. */
  frame: Matrix4
  posed: boolean
}

interface NeckScratch {
  /** The curve, and the length up to each point. */
  points: readonly Vector3[]
  lengths: Float64Array
  joints: readonly Vector3[]
  /** Of each bone: direction, left side and stretch. */
  directions: readonly Vector3[]
  sides: readonly Vector3[]
  stretch: Float64Array
}
