import type { Changes } from '../variant.ts'

/**
 * How a swimmer moves. Lengths are body lengths, speeds body lengths per second, angles radians unless they say
 * otherwise.
 */
export interface SwimmerTuning {
  /** Named travel speeds, from slow to fast. They are the gaits. */
  speeds: Readonly<Record<string, number>>
  /** No caller can ask for more … */
  maxSpeed: number
  /** … but a fleeing fish reaches this. */
  burstSpeed: number
  /** Above 0, it never stops while it lives: it circles, at this radius (0: just turning). */
  minSpeed: number
  patrolRadius: number
  accel: number
  decel: number
  /** Radians per second. */
  turnRate: number
  turnRadius: number
  /** Rising by speed. */
  wave: readonly WaveRow[]
  /** How the wave grows toward the tail: by this exponential, or by the power of the way from the snout. */
  envelope: { exp: number; pow?: number }
  /** Between which shares of its length the body bends in a turn. */
  flex: readonly [from: number, to: number]
  /** Largest bend in a turn, and that of a fleeing fish. */
  bend: number
  cBend: number
  /** Largest roll in a turn, and roll per turn rate and speed. */
  bank: number
  bankGain: number
  pitchMax: number
  /** Fastest hovering up and down. */
  hover: number
  /** Kept from the ground and from the surface. */
  clearance: number
  /** Height over the ground of a fish that was put where it can't swim. */
  cruiseDepth: number
  /** How far the tail fin follows the line of the tail's stem, 0 to 1. */
  caudalStiff: number
  /** Roll of a stranded fish. */
  strandRoll: number
  pectoral: PectoralTuning
  pelvic: PelvicTuning
  breath: BreathTuning
  jaw: JawTuning
  actions: SwimmerActionTunings
}

/** A species' own values, over the engine's. */
export interface SwimmerMotion extends Changes<SwimmerTuning> {
  /** Laid over this table for animals of that variant. */
  variants?: Readonly<Record<string, Changes<SwimmerTuning>>>
}

export interface WaveRow {
  speed: number
  /** Tail beats per second. */
  freq: number
  /** Of the tail's tip, from side to side. */
  amplitude: number
  wavelength: number
  /** How much the pectoral fins row, 0 to 1, and their beats per second. */
  rowing: number
  rowFreq: number
  /** 1: the paired fins lie against the body. */
  fold: number
}

/** Degrees. */
export interface PectoralTuning {
  /** Away from the body, rowing and feathering. */
  rest: readonly [abduction: number, row: number, feather: number]
  flap: number
  row: number
  feather: number
  fold: number
  flare: number
  /** 0: both beat together; 1: in turn. */
  alternate: number
  /** 1: they don't beat. */
  stiff: number
}

/** Degrees. */
export interface PelvicTuning {
  rest: number
  spread: number
  fold: number
}

export interface BreathTuning {
  /** Breaths per second. */
  rate: number
  /** Degrees by which the gill covers open. */
  operculum: number
  /** How far the mouth opens, 0 to 1. */
  mouth: number
  /** The speed about which water flows in by itself. */
  ram: number
}

export interface JawTuning {
  /** Degrees. */
  gape: number
  /** How far the upper jaw is pushed out, and where to. */
  protrude: number
  protrudeDir: readonly [x: number, y: number, z: number]
}

export interface SwimmerActionTunings {
  /** Degrees of a turn to no side in particular, and seconds of gliding after it. */
  burst?: { turn?: number; coast?: number }
  hit?: { coast?: number }
  /** `lunge`: factor on its speed. */
  attack?: BiteTuning & { lunge?: number }
  eat?: BiteTuning & { style?: 'suction' | 'bottom' | 'tear' }
  /** From how far below it rises to the surface. */
  drink?: { reach?: number }
  /** `roll`: radians in the air. */
  jump?: { height?: number; bite?: boolean; roll?: number }
  lie?: { style?: 'bottom' | 'side' }
  sleep?: { style?: 'bottom' | 'side' | 'hover' }
  death?: { roll?: number }
}

/** A shark's bite. */
export interface BiteTuning {
  /** Radians. */
  headLift?: number
  /** How often it shakes its head. */
  shake?: number
  /** How it guards its eyes. */
  eye?: 'roll' | 'nictitate'
}
