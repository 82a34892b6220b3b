import type { FeatherForm } from '../../rig/feathers.ts'
import type { WingForm } from '../../rig/wing.ts'
import type { SpeciesParams } from '../../species.ts'

/**
 * How a bird moves. Metres, metres per second and cycles per second hold for a bird of size 1. What is absent takes
 * the engine's default.
 */
export interface BirdMotion {
  gaits: readonly BirdGaitRow[]
  /** Named travel speeds. */
  gears?: Readonly<Record<string, number>>
  /** No flight is faster. */
  maxSpeed?: number
  ground?: Partial<BirdGroundTuning>
  feet?: Partial<BirdFeetTuning>
  body?: {
    /** Degrees by which the body's front is raised at rest; 30. */
    tilt?: number
    /** The belly: height of its middle, half its height and half its width. Measured when absent. */
    belly?: { y?: number; hh?: number; hw?: number }
  }
  head?: Partial<BirdHeadTuning>
  tail?: Partial<BirdTailTuning>
  flight?: Partial<BirdFlightTuning>
  takeoff?: Partial<BirdTakeoffTuning>
  landing?: Partial<BirdLandingTuning>
  wing?: BirdWing
  feathers?: FeatherForm
  actions?: BirdActionTunings
  /** Laid over this table for birds of that variant: records within by their fields. */
  variants?: Readonly<Record<string, Partial<Omit<BirdMotion, 'variants'>>>>
  /** Replaces whole entries of this table for one bird. */
  individual?(params: SpeciesParams): Partial<BirdMotion> | undefined
}

/** Rising by `v`. */
export interface BirdGaitRow {
  name: string
  /** The speed at which the row holds. */
  v: number
  /** Strides per second; 2 when absent. */
  f?: number
  /** Share of a stride that a foot stands; 0.65. */
  D?: number
  /** When in its stride each foot touches down, in cycles: half a cycle apart (the default) to walk, together to hop. */
  off?: readonly [left: number, right: number]
  /** How high a swinging foot is lifted; 0.02. */
  lift?: number
  /** How far the body bobs (0.004), hops and sways. */
  bob?: number
  hop?: number
  sway?: number
  /** Degrees by which the front is raised. */
  pitch?: number
  /** How much the head and the tail bob, and how far the wings open, 0 to 1. */
  headBob?: number
  tail?: number
  wings?: number
}

export interface BirdGroundTuning {
  /** Any faster, and it flies. */
  maxSpeed: number
  /** Metres per second squared at low and at high speed. */
  accel: readonly [low: number, high: number]
  decel: number
  /** Radians per second. */
  turnRate: number
}

export interface BirdFeetTuning {
  /** Degrees by which the toes of a lifted foot curl. */
  curl: number
  /** Height of the joint between tarsus and toes over the ground: standing … */
  pad: number
  /** … with the legs free, and how much higher when sitting. */
  sole?: number
  sitPad?: number
  /** Lowest height of the ankle. */
  hock?: number
  toeClear?: number
}

export interface BirdHeadTuning {
  /** Strength of the walking bob, and the share of a stride in which the head holds still. */
  bob: number
  bobHold?: number
  /** Radians to each side, up and down. */
  yaw: number
  pitchUp: number
  pitchDown: number
  /** 0: the gaze glides; 1: it jumps and holds. */
  saccade: number
  /** Radians by which it cocks its head at what it looks at. */
  cock: number
  /** Degrees by which the bill stays open. */
  jawRest: number
  /** Measured when absent. */
  radius?: number
}

export interface BirdTailTuning {
  /** Degrees. */
  walkBob: number
  sway: number
  /** How far it is fanned at rest, and how much farther when gliding, 0 to 1. */
  fanRest: number
  soarFan?: number
  /** How far it is levelled with the body in flight; 1. */
  flight?: number
}

export interface BirdFlightTuning {
  minSpeed: number
  cruise: number
  maxSpeed: number
  /** Fastest climb, and fastest descent below 0. */
  climb: readonly [up: number, down: number]
  /** Degrees. */
  bankMax: number
  /** Radians per second. */
  turnRate: number
  /** Height that it keeps above the ground ahead. */
  clearance: number
  /** Metres ahead for each metre down in a glide. */
  glideRatio: number
  /** False: it lands after `maxTime` seconds. */
  sustained: boolean
  maxTime: number
  /** Where the feet are held, in leg lengths behind and below; `side` is a share of their distance from the middle. */
  legTuck?: { back: number; down?: number; side?: number }
  shape?: FlightShape
}

/** How a bird's silhouette changes in flight. */
export interface FlightShape {
  /** Metres that the head is pushed forward and lowered. */
  reach?: number
  drop?: number
  /** Shares by which the neck and the legs are drawn in, and by which the tail opens. */
  neck?: number
  legs?: number
  fan?: number
  /** Factors on the body's width, height and length. */
  body?: readonly [x?: number, y?: number, z?: number]
  /** Metres from the middle to the back, which keeps its place. */
  back?: number
}

export interface BirdTakeoffTuning {
  /** Seconds. */
  crouch: number
  jump: number
  /** Degrees. */
  angle: number
  /** How far the wings open before it leaves, 0 to 1. */
  open?: number
}

export interface BirdLandingTuning {
  /** Speeds of the approach and at touch-down. */
  approach: number
  touch: number
}

/** Angles in degrees. */
export interface BirdWing extends WingForm {
  /** Beats in level flight, and at full effort (as `flap` when absent). */
  flap?: Partial<WingBeat>
  power?: Partial<WingBeat>
  /** How readily level flight turns into a glide, 0 to 1, and how readily it soars. */
  glideShare?: number
  soar?: number
  /** By how much the wing tips are lifted in a glide, and near the ground. */
  fingerLift?: number
  groundLift?: number
  /** Metres between the wing's bones and its lower side. */
  skin?: number
}

export interface WingBeat {
  /** Beats per second. */
  freq: number
  /** Angle from top to bottom, and its middle above level. */
  amp: number
  mid: number
  /** Share of a beat that the wing goes down. */
  down: number
  /** How far elbow and wrist fold on the way up. */
  upFlex: number
  upWrist: number
  sweep: number
  twist: number
}

/** By action. */
export interface BirdActionTunings {
  jump?: { height?: number; distance?: number }
  attack?: {
    style?: 'peck' | 'lunge' | 'spur' | 'talons'
    height?: number
    /** How far it spreads its wings over its prey, 0 to 1. */
    mantle?: number
  }
  eat?: BirdEatTuning
  drink?: object
  lie?: { wings?: number }
  sleep?: { style?: 'tuck' | 'sink'; stance?: 'oneLeg' | 'sit'; fluff?: number }
  death?: { wings?: number }
  preen?: {
    /** Metres from between the hips, on the preened side. */
    spot?: readonly [x: number, y: number, z: number]
    /** Radians. */
    pitch?: number
  }
  /** Weights of behaviours that not every bird has. */
  idle?: { crow?: number }
}

export interface BirdEatTuning {
  style?: 'peck' | 'scratch' | 'tear'
  /** Pecks or tears per second. */
  rate?: number
  /** Leg lengths from the feet to the food. */
  reach?: number
  /** Radians. */
  billPitch?: number
  bodyPitch?: number
  /** Share of the way down to sitting. */
  drop?: number
  mantle?: number
}
