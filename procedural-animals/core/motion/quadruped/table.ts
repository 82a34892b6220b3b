import type { QuadHooks } from './hooks.ts'

/**
 * How a four-legged species moves. Metres, metres per second and strides per second hold for an animal of size 1;
 * a "normalised" speed is one divided by √size. What is absent takes the engine's default.
 */
export interface QuadrupedMotion {
  gaits: readonly GaitRow[]
  /** Length of its legs, 1 for 0.5995 m; measured when absent. */
  unit?: number
  /** Height of the shoulder blade at size 1, for species whose parameters have no size. */
  refHeight?: number
  maxSpeed?: number
  /** Metres per second squared at low and at high speed. */
  accel?: readonly [low: number, high: number]
  decel?: number
  /** Radians per second. */
  turnRate?: number
  /** Sideways acceleration that a turn may reach. */
  latAccelMax?: number
  /** How far it lowers itself to move, as a share of its height. */
  moveCrouch?: number
  /** How far hoofed front legs stay straight under load, 0 to 1. */
  carpusLock?: number
  /** Scales how long a foot may stand for its reach; 0 lifts the limit. */
  reachDuty?: number
  bankScale?: number
  /** Named travel speeds. */
  gears?: Readonly<Record<string, number>>
  /** Normalised speeds between which it passes into the gallop … */
  gallopBlend?: readonly [from: number, to: number]
  /** … and between which its spine begins to flex. */
  flexBlend?: readonly [from: number, to: number]
  stride?: Partial<StrideTuning>
  stance?: Partial<StanceTuning>
  head?: Partial<HeadTuning>
  tail?: Partial<TailTuning>
  ears?: Partial<EarTuning>
  breath?: Partial<BreathTuning>
  /** Sections of the trunk; measured from the joints when absent. */
  body?: {
    chest?: Partial<TrunkSection>
    mid?: Partial<TrunkSection>
    pelvis?: Partial<TrunkSection>
    rump?: Partial<TrunkSection> & { z: number }
    /** Height of the back above the spine. */
    back?: number
  }
  feet?: { front?: Partial<FootTuning>; hind?: Partial<FootTuning> }
  actions?: QuadActionTunings
  hooks?: QuadHooks
  attachments?: Readonly<Record<string, AttachmentRow>>
  /** Laid over this table for animals of that variant. */
  variants?: Readonly<Record<string, Partial<Omit<QuadrupedMotion, 'variants' | 'hooks' | 'attachments'>>>>
}

/** Rising by `v`. Rows of one name span that gait's speeds. */
export interface GaitRow {
  name: string
  /** The normalised speed at which the row holds. */
  v: number
  /** When in its cycle each foot touches down, in cycles: front left and right, hind left and right. */
  off: readonly [FL: number, FR: number, HL: number, HR: number]
  /** Strides per second; 1 when absent. */
  f?: number
  /** Share of a stride that a foot stands; 0.6. */
  D?: number
  /** Height of front and hind feet in swing; 0.06. */
  liftF?: number
  liftH?: number
  /** How far shoulders and hips bob. */
  bobF?: number
  bobH?: number
  /** Radians by which the spine flexes and sways. */
  flex?: number
  lat?: number
  /** Radians by which a swinging front foot folds; 1. */
  fold?: number
  /** How much farther ahead feet land. */
  lead?: number
  /** Degrees by which the heel rises before the foot lifts; 30. */
  heel?: number
  /** How far the body sinks. */
  drop?: number
  /** Factor on the width of the stance. */
  width?: number
}

export interface StrideTuning {
  /** Factors on bob and roll, on how strides differ, and on how braking pitches the body. */
  bob: number
  roll: number
  vary: number
  brake: number
  /** The body bobs on springs. */
  bobSpring: boolean
  /** How much of the gallop's own motion it shows, 0 to 1. */
  gallop: number
}

export interface StanceTuning {
  /** Factors on the feet's distance from the middle, at a walk and at a gallop. */
  width: number
  gallopWidth: number
  /** How far the feet stand out, 0 to 1. */
  sprawl: number
  crouch: number
  /** Standing feet slide between these normalised speeds, up to this share of the body's speed. */
  scuff: readonly [from: number, to: number, share: number]
}

/** Rows rise by normalised speed. */
export interface HeadTuning {
  /** Metres up and forward, radians down. */
  carriage: readonly (readonly [speed: number, raise: number, forward: number, pitch: number])[]
  /** How steady it is held, 0 to 1. */
  stab: readonly (readonly [speed: number, weight: number])[]
  /** Degrees. */
  neckBend: number
  neckPivot: number
  /** Radians to each side, up and down. */
  yaw: number
  pitchUp: number
  pitchDown: number
  /** The joint at the mouth. */
  mouth: string
  /** Shares of the neck's length, and an offset in cycles. */
  nod: readonly [walk: number, trot: number, gallop: number, phase: number]
}

export interface TailTuning {
  stiffness: number
  /** Degrees. */
  sway: number
  flick: number
  wag: number
  swish: number
  /** Degrees at the tip. */
  curl: number
  balance: number
  /** Metres it keeps from the ground, at root and tip. */
  radius: readonly [root: number, tip: number]
  inertia?: number
  /** By normalised speed, degrees above level from root to tip. */
  carriage?: readonly (readonly [speed: number, pitches: readonly number[]])[]
}

export interface EarTuning {
  /** Radians of pitch and roll. */
  rest: readonly [pitch: number, roll: number]
  mobility: number
  speedFlatten: number
  twitch: number
  prick: number
  /** Normalised speeds. */
  flattenSpeeds?: readonly [from: number, to: number]
}

export interface BreathTuning {
  /** Breaths per second, and how far the chest swells. */
  rate: number
  amp: number
  pant: boolean
  pantRate: number
  pantAmp: number
  /** Normalised speed above which it heats up. */
  heatSpeed: number
}

/** An upright ellipse of the trunk: height of its middle, half its height and half its width. */
export interface TrunkSection {
  y: number
  hh: number
  hw: number
}

export type FootType = 'digitigrade' | 'unguligrade' | 'plantigrade'

export interface FootTuning {
  type: FootType
  /** Where it bears weight: 0 at the heel or ball, 1 at the toe. */
  contact: number
  /** Degrees: the toes' curl in swing, the carpus' give, a hoof's sinking and a heel that lands first. */
  curl: number
  flex: number
  sink: number
  heelStrike: number
  /** How much of the toes' roll turns the bone above them. */
  couple: number
  /** Degrees by which the front metacarpus leans at rest. */
  a0?: number
  /** Share of the leg's length. */
  reach?: number
  /** Degrees by which the hind metatarsus rises at rest. */
  restTilt?: number
  /** Shares of the leg's length that a foot may land ahead, and stay behind. */
  lead?: number
  liftBehind?: number
  /** Radians. */
  toeOut?: number
  /** How the paw draws back before it reaches forward. */
  retract?: number
  /** Metres that a swing passes farther back. */
  swingBack?: number
  /** How flat the sole stays in swing, 0 to 1. */
  swingFlat?: number
  /** At rest the hind metatarsus lies as in the rest pose. */
  plantRest?: boolean
  /** Degrees. */
  hoofFlex?: number
  /** The hind leg may fold until its bones lie beside each other. */
  zfold?: boolean
  /** How much lower the elbow points. */
  elbowDown?: number
}

export interface AttachmentRow {
  bone: string
  /** The joint at the point, or between it and `to` at the share `t`. */
  from: string
  to?: string
  t?: number
  /** Metres at size 1. */
  offset?: readonly [x: number, y: number, z: number]
}

/** By action. A species with actions of its own adds theirs to this interface. */
export interface QuadActionTunings {
  idle?: {
    /** How far it shifts its weight; 1. */
    shift?: number
    /** Whether it moves a foot now and then; true. */
    restep?: boolean
  }
  jump?: {
    /** Metres at size 1. */
    height?: number
    distance?: number
    /** How far chest and pelvis dip on landing. */
    land?: readonly [chest: number, pelvis: number]
    /** Factor on the impact. */
    give?: number
  }
  attack?: {
    style?: 'bite-lunge' | 'pounce' | 'charge' | 'headbutt' | 'kick'
    kick?: 'double' | 'rear'
    /** False: it lunges with its neck and strikes with no paw. */
    paws?: boolean
    /** Leg lengths behind the hip and above the ground. */
    kickReach?: readonly [behind: number, above: number]
  }
  eat?: FeedTuning & { style?: 'tear' | 'graze' }
  drink?: FeedTuning
  /** Some species lie down instead. */
  sit?: LieTuning & { frontH?: number }
  lie?: LieTuning
  sleep?: LieTuning
  /** A pig's. */
  wallow?: LieTuning
  /** Feet folded under the lying body. */
  fold?: { front?: FoldTuning; hind?: HindFoldTuning }
}

/** Shares of the clearance by which chest and pelvis are lowered. */
interface DropTuning {
  dropF?: number
  dropH?: number
}

interface FeedTuning extends DropTuning {
  /** Radians by which the head points down. */
  pitch?: number
  /** Leg lengths from the front feet to the food. */
  ahead?: number
}

interface LieTuning extends DropTuning {
  /** Which end goes down and which rises first. */
  down?: 'front' | 'hind'
  up?: 'front' | 'hind'
  /** How it sleeps, and how it lies where its species lies as it sleeps. */
  style?: 'curl' | 'lateral'
}

export interface FoldTuning {
  /** Leg lengths ahead of the shoulder. */
  z: number
  /** Radians of the carpus and of the toes. */
  k: number
  beta: number
}

interface HindFoldTuning {
  /** Factor on the hip's distance from the middle; 1.7. */
  x: number
  /** Leg lengths ahead of the hip. */
  z: number
}
