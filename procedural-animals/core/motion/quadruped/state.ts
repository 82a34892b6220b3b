import type { Bone, Matrix4, Quaternion, Vector3 } from 'three'
import type { AnimalSkeleton } from '../../render/skeleton.ts'
import type { AnimalSpecies, SpeciesParams } from '../../species.ts'
import type { CriticalSpring } from '../easing.ts'
import type { Emit, HeightAt, MotionEngine, MotionInput } from '../engine.ts'
import type { LegDef, QuadConfig } from './config.ts'
import type { QuadEar } from './ears.ts'
import type { HeadClearing } from './head.ts'
import type { QuadHooks, QuadLayer } from './hooks.ts'
import type { QuadPose } from './pose.ts'
import type { TailChain } from './tail-chain.ts'

/**
 * A four-legged animal in motion: one record, which the functions of this folder advance in the order that
 * `engine.ts` gives. Metres, seconds, radians. In the body's frame x is to the left, y up and z ahead; a positive
 * pitch raises the nose, a positive roll the left side.
 */
export interface QuadrupedEngine extends MotionEngine, QuadOperations {
  input: QuadInput
  species: AnimalSpecies
  cfg: QuadConfig
  params: SpeciesParams
  hooks: QuadHooks
  sk: AnimalSkeleton
  bone: Readonly<Record<string, Bone>>
  /** Each bone's rotation at rest. */
  bindQ: Readonly<Record<string, Quaternion>>
  /** Joints at rest. */
  J: Readonly<Record<string, Vector3>>
  /** Bones that nothing here moves: their parents carry them. */
  extraBones: { bone: Bone; parent: Bone; rel: Matrix4 }[]
  actionsLayer: QuadLayer
  /** A host may set false: the species' own idle behaviours pause. */
  idleVariants?: boolean

  emit: Emit
  /** Idling, sides and flicks. */
  rand: () => number
  /** How strides differ. */
  randS: () => number

  // Steering writes these.
  /** Wishes for this frame; actions and hooks may change them. */
  wantSpeed: number
  wantHeading: number
  /** Replaces the speed while an action sets it. */
  speedOverride: number | null
  /** On the ground. */
  pos: Vector3
  velocity: Vector3
  lastVel: Vector3
  accel: Vector3
  heading: number
  speed: number
  /** Positive to the left. */
  yawRate: number
  yawAcc: number
  /** From the heading to the direction of travel, while it follows. */
  crab: number
  /** Velocity of a blow, which dies away. */
  push: Vector3
  /** Exertion, 0 to 1. */
  heat: number
  /** The heading of a turn toward the look. */
  turnTo: number | null
  follow: {
    speed: CriticalSpring
    /** The leader's heading in the last frame, and how fast it turns. */
    heading: number | null
    turnRate: number
    /** The leader was already moving: late legs lift at once. */
    started: boolean
  }

  // The gait.
  /** Of the stride, in cycles: 0 up to 1. */
  phase: number
  gait: QuadGait
  /** The stride's differences: from `a` to `b` over a cycle; `x` now. Each −1 to 1. */
  sv: { a: number[]; b: number[]; x: number[] }
  /** Speeds of the gait that the input holds or held last, and its weight. */
  band: { range: readonly [from: number, to: number] | null; w: number }

  time: number
  frameDt: number
  legs: readonly QuadLeg[]
  air: {
    active: boolean
    /** Seconds since take-off. */
    t: number
    /** Speeds up and ahead at take-off. */
    vy: number
    vh: number
    y0: number
    /** Expected duration. */
    T: number
  }
  /** Height of the body above where the ground would have it. */
  lift: number
  /** Shoulders and hips sink after a landing: heights, and the rates at which they rise. */
  sag: { on: boolean; F: CriticalSpring; H: CriticalSpring; wF: number; wH: number }

  // The body.
  P: QuadPose
  fr: QuadBodyFrame
  /** Heights of shoulders, hips and body, and angles. */
  shY: CriticalSpring
  hipY: CriticalSpring
  height: CriticalSpring
  pitch: CriticalSpring
  bank: CriticalSpring
  flexS: CriticalSpring
  latS: CriticalSpring
  latH: CriticalSpring
  /** How far the spine bends to the side toward shoulders and hips, without what actions add. */
  bendF: number
  bendH: number
  /** The heading for which `fr` was made. */
  poseHeading: number
  /** The body's rotation in the last frame. */
  qBprev: Quaternion
  /** Weight that front and hind feet carry, 0 to 1; null before the first frame. */
  load: { F: number | null; H: number | null }
  /** How much the gait bobs the body: 0 in the air. */
  bobGate: number
  /** Smoothed, ahead. */
  thrust: number
  /** Braking, 0 to 0.9. */
  brake: number
  /** How much a lying body rests on its skin, 0 to 1, and not on the sections of its trunk, which only surround it. */
  rests: number
  /** Phase in radians. */
  breath: number

  // Head and tail.
  /** Where the head is held steady, in the heading's frame, once it is set. */
  hx: CriticalSpring
  hy: CriticalSpring
  hz: CriticalSpring
  headInit: boolean
  /** To the left, down, and left side up. */
  lookYaw: CriticalSpring
  headPitch: CriticalSpring
  headRollS: CriticalSpring
  /** How wide the mouth is open. */
  jaw: CriticalSpring
  /** What the head turns to. */
  lookTarget: Vector3
  headClearings: readonly HeadClearing[]
  ears: readonly QuadEar[]
  tail: QuadTail
  tailNames: readonly string[]
}

/** Flags that hosts set for a species' hooks. */
export interface QuadInput extends MotionInput {
  mood?: string
  alarm?: boolean
  howl?: boolean
  roar?: boolean
}

/** The gait of the moment, at the animal's size. */
export interface QuadGait {
  name: string
  /** 0 to 1. */
  gallop: number
  /** When each foot's cycle begins, in cycles. */
  off: number[]
  /** Share of a stride that feet stand, and that each does within its reach. */
  D: number
  DL: number[]
  /** Strides per second. */
  f: number
  liftF: number
  liftH: number
  bobF: number
  bobH: number
  flex: number
  lat: number
  fold: number
  lead: number
  /** Degrees. */
  heel: number
  drop: number
  width: number
}

export interface QuadLeg {
  def: LegDef
  state: 'stance' | 'swing'
  /** A step of the gait, or one that only puts the foot right. */
  mode: 'gait' | 'idle'

  /** Where the foot stands, and the ground's normal there. */
  plant: Vector3
  plantN: Vector3
  /** The foot's direction while it stands, once it is set. */
  plantFwd: Vector3
  fwdInit: boolean
  /** Where it lifted, in the body's frame but for its height, and the normal there. */
  liftLocal: Vector3
  liftN: Vector3
  /** Where it will land, in the world and in the body's frame. */
  land: Vector3
  landLocal: Vector3
  contact: Vector3
  /** Moves the place where it rests: x and z. */
  idleOff: Vector3

  /** Share of the swing that has passed; `w` never above 1. */
  swingT: number
  w: number
  swingDur: number
  swingNom: number
  /** Swings per second. */
  wPace: number
  /** The swing ends with the leg's time in the cycle … */
  track: boolean
  /** … which has already passed. */
  overdue: boolean
  stanceTime: number
  /** Share of the stance that has passed, and its pace per second. */
  u: number
  uPace: number
  prevPhase: number
  /** It has lifted in this cycle. */
  windowUsed: boolean
  /** Height of this swing. */
  liftH: number
  /** How far the toes curl in this swing, 0 to 1. */
  swingAmp: number

  /** How far ahead of and behind its resting place the foot can stand, and lift, and the span between. */
  reachF: number
  reachB: number
  reachBL: number
  sweep: number
  /** How far the leg is stretched, 1 at its limit, and its change per second. */
  overreach: number
  ovRate: number
  /** The last solve: root, targets, and how far from the root each may be. */
  ikJ: Vector3
  ikT1: Vector3
  ikT2: Vector3
  ikM1: number
  ikM2: number

  ft: QuadFootTarget
  /** Rolls of the toes: in the last solve, of the gait alone, with postures, and what the next swing starts from. */
  betaLast: number
  betaGait: number
  betaMixed: number
  betaGaitLast: number | null
  betaStart: number
  /** The heel's part of the roll while the foot stands. */
  betaHeel: number
  /** Rolls that the leg needs in order to reach: farther over the toes, and out of a hoof's sinking. */
  betaAdd: number
  sinkLift: number
  toeS: CriticalSpring
  sinkS: CriticalSpring
  /** The carpus' angle of the gait, and at lift-off. */
  kGait: number | null
  kStart: number
  /** How far the shoulder blade is swung ahead, now and at lift-off. */
  protS: CriticalSpring
  protInit: boolean
  protStart: number
  /** Tilt of the metacarpus toward the shoulder. */
  strS: CriticalSpring
  /** How straight the carpus is locked, 0 to 1. */
  lockW: number
  /** How much a hind foot's metatarsus lies as the ground has it. */
  restW: number
  /** How far it is folded under the body. */
  foldS: CriticalSpring
  /** Directions in which its joints bent last, once they are set. */
  bend: readonly [Vector3, Vector3]
  bendInit: [boolean, boolean]
  /** How far knee or elbow is swung out of the ground. */
  liftPhi: number
}

/** Where a foot is and how it is held. */
export interface QuadFootTarget {
  c: Vector3
  /** The ground's normal. */
  n: Vector3
  /** Where the foot points, at right angles to `n`. */
  fwd: Vector3
  /** Rolls the foot over its toes; a negative roll lifts them or sinks the fetlock. */
  beta: number
  /** Front: angle of the metacarpus from `n` toward `fwd`. */
  k: number
  /** Hind: where the metatarsus points, and how much that counts. */
  dir: Vector3
  dirW: number
  /** How freely the foot reaches into the air, 0 to 1. */
  free: number
}

export interface QuadTail extends TailChain {
  /** Joints in the world, and the segments' lengths. */
  p: readonly Vector3[]
  len: readonly number[]
  /** The shape that it wants: how far each segment rises and turns to the left. */
  pitch: number[]
  yaw: number[]
  /** It hangs somewhere: its directions and its root are set. */
  init: boolean
  prevV: number
  /** Accelerations of the body: ahead, and to the left, smoothed a little and more. */
  aFwdS: number
  aLatFast: number
  aLatSlow: number
  /** Seconds to the next flick of its tip, its size and side, and how long ago it began; then the same of swishes. */
  flickT: number
  flickAmp: number
  flickAge: number
  swishT: number
  swishAmp: number
  swishAge: number
  /** Where its root was, with velocity and the acceleration that swings the tail. */
  root: Vector3
  rootV: Vector3
  rootA: Vector3
}

/** The trunk as posed. */
export interface QuadBodyFrame {
  qB: Quaternion
  qS3: Quaternion
  qCh: Quaternion
  qS2: Quaternion
  qS1: Quaternion
  qPel: Quaternion
  qHeading: Quaternion
  /** On the ground under the body's middle, as lifted. */
  origin: Vector3
  /** The joint `thoraxRear`, from which both halves of the spine start. */
  root: Vector3
  chestMid: Vector3
  neckBase: Vector3
  lumbarMid: Vector3
  lumbo: Vector3
  tailBase: Vector3
  /** Between both shoulders, and between both hips. */
  shC: Vector3
  hipC: Vector3
  /** Ahead and to the left, level. */
  F: Vector3
  Lf: Vector3
  pos: Vector3
  /** How much shorter the flexed loin is. */
  comp: number
  /** How wide breath makes the chest. */
  bs: number
}

/** What actions and hooks call. */
interface QuadOperations {
  forward(heading: number, out: Vector3): Vector3
  left(heading: number, out: Vector3): Vector3
  bodyToWorld(x: number, y: number, z: number, heading: number, origin: Vector3, out: Vector3): Vector3
  worldToBody(point: Vector3, out: Vector3): Vector3
  terrainH: HeightAt
  terrainN(x: number, z: number, out: Vector3): Vector3
  /** Null where there is no water. */
  water(x: number, z: number): number | null
  takeOff(up: number, ahead: number): void
  touchDown(): void
  neutralContact(def: LegDef, ahead: number, later: number, out: Vector3, leg?: QuadLeg): Vector3
  setBoneQ(name: string, position: Vector3, rotation: Quaternion, scale?: Vector3): void
  setBoneF(name: string, origin: Vector3, direction: Vector3, side: Vector3): void
  reset(position: { x: number; z: number }, heading?: number): void
}
