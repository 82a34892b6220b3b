import type { Quaternion, Vector3 } from 'three'
import type { AnimalSkeleton } from '../../render/skeleton.ts'
import type { CriticalSpring } from '../easing.ts'
import type { Emit, HeightAt, MotionEngine } from '../engine.ts'
import type { SpiderLayer } from './action-plan.ts'
import type { SpiderConfig } from './config.ts'
import type { SpiderBody, SpiderChain, SpiderLegBody } from './measures.ts'
import type { SpiderPose } from './pose.ts'
import type { SpiderGaitRow } from './table.ts'

/** Metres, seconds and radians. Places in the body are those of `SpiderBody`. */
export interface SpiderEngine extends MotionEngine {
  readonly cfg: SpiderConfig
  readonly body: SpiderBody
  readonly sk: AnimalSkeleton
  readonly emit: Emit
  readonly rand: () => number
  readonly terrainH: HeightAt
  time: number
  /** Seconds since it last moved. */
  waited: number
  actionsLayer: SpiderLayer
  /** What actions ask of the body in this frame. */
  readonly P: SpiderPose

  wantSpeed: number
  wantHeading: number
  /** The bearing toward which it turns as it stands. */
  turnTo: number | null

  /** On the ground under the body. */
  readonly pos: Vector3
  readonly velocity: Vector3
  heading: number
  speed: number
  yawRate: number
  /** What blows add to the velocity: it fades, and the second follows the first. */
  readonly push: Vector3
  readonly pushed: Vector3
  readonly accel: Vector3
  readonly lastVelocity: Vector3

  readonly gait: SpiderGait
  /** 0 to 1. */
  phase: number
  /** The legs step. */
  moving: boolean
  readonly legs: readonly SpiderLeg[]

  readonly air: SpiderFlight
  readonly landing: SpiderLanding

  readonly springs: SpiderSprings
  /** The body's place and rotation in the world, that rotation's inverse, and the world's up in the body. */
  readonly root: Vector3
  readonly turn: Quaternion
  readonly unturn: Quaternion
  readonly up: Vector3
  /** Against the body. */
  readonly abdomenTurn: Quaternion
  readonly pedicelTurn: Quaternion
  /** The plane of the ground under the feet. */
  readonly slope: { height: number; pitch: number; roll: number }
  /** How far the body is lifted out of the ground. */
  lifted: number
  breath: number
  readonly lookTarget: Vector3
  readonly palps: readonly SpiderPalp[]
  /** 0 to 1: how far the palps tap with the steps. */
  tapping: number
  /** Between the eyes, in the body. */
  readonly eyes: Vector3

  reset(position: Readonly<Pick<Vector3, 'x' | 'z'>>, heading?: number): void
}

export type SpiderGait = Omit<Required<SpiderGaitRow>, 'v' | 'off'> & { off: Float64Array }

export interface SpiderSprings {
  height: CriticalSpring
  pitch: CriticalSpring
  roll: CriticalSpring
  lookYaw: CriticalSpring
  lookPitch: CriticalSpring
  abdomenPitch: CriticalSpring
  abdomenYaw: CriticalSpring
  support: CriticalSpring
  /** After a leader. */
  speed: CriticalSpring
}

/** A jump. */
export interface SpiderFlight {
  active: boolean
  t: number
  /** Upward at take-off; forward, which the speed `from` becomes as the legs push. */
  vy: number
  vh: number
  from: number
  direction: Vector3
  /** The body's height at take-off, in the world and above the ground; and now. */
  startY: number
  startHeight: number
  y: number
  /** All feet have left the ground. */
  legsOff: boolean
}

export interface SpiderLanding {
  /** Since it landed, and how fast it was then. */
  t: number
  speed: number
  /** How the legs slow the falling body: m/s², and frames so far. */
  brake: number
  frames: number
}

/** One azimuth and elevation for each segment. */
export interface ChainAngles {
  readonly az: Float64Array
  readonly el: Float64Array
}

export interface SpiderLimb extends ChainAngles {
  readonly def: SpiderChain
  /** In the world; the last is the tip. */
  readonly joints: readonly Vector3[]
}

export interface SpiderPalp extends SpiderLimb {
  /** Small motions of its own: now, where they go, and seconds to the next. */
  readonly twitch: Float64Array
  readonly twitchTo: Float64Array
  nextTwitch: number
}

export interface SpiderLeg extends SpiderLimb {
  readonly def: SpiderLegBody
  state: 'stance' | 'swing' | 'air'
  /** What it swings for. */
  mode: 'gait' | 'step' | 'twitch' | 'land'
  /** Where the claw stands. */
  readonly plant: Vector3
  /** Where a swing began, where it should end and where it does end, within reach. */
  readonly from: Vector3
  readonly aim: Vector3
  readonly land: Vector3
  aimed: boolean
  /** 0 to 1. */
  progress: number
  duration: number
  /** How high it is lifted, and how much higher because of the ground. */
  lift: number
  clearance: number
  stanceTime: number
  /** In its own cycle, as of the last step. */
  phase: number
  /** It has stepped in this cycle. */
  stepped: boolean

  /** Before actions posed it. */
  readonly solved: ChainAngles
  /** Of the last frame. */
  readonly last: ChainAngles
  /** As it left the ground. */
  readonly lifting: ChainAngles
  /** The swing has not been posed yet. */
  swingStarts: boolean
  /** 0 to 1: how far the heel has risen. */
  heel: number
  /** How far the standing claw is from its place. */
  miss: number
  /** In a jump: where claw and body were, how far it has let go (0 to 1), and how far it had before. */
  readonly air: { from: Vector3; root: Vector3; t: number; carried: number }
}
