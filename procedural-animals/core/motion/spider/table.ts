import type { Changes } from '../variant.ts'

/**
 * How a spider moves, at size 1. Metres, seconds and radians, where nothing else is said. Legs follow the order of
 * `SPIDER_LEGS`.
 */
export interface SpiderMotion extends Partial<SpiderTuning> {
  gaits: readonly SpiderGaitRow[]
  /** A variant's changes, to any depth; lists are whole. */
  variants?: Readonly<Record<string, Changes<Omit<SpiderMotion, 'variants'>>>>
}

/** A gait at one speed. Rows rise by `v`. */
export interface SpiderGaitRow {
  name: string
  v: number
  /** Steps of each leg per second. */
  f: number
  /** Share of a step in which the foot stands. */
  D: number
  /** When in the cycle each of the eight feet comes down. */
  off: readonly number[]
  /** How high a foot is lifted; 0.003. */
  lift?: number
  /** How far the body bobs up and down, and swings from side to side; 0. */
  bob?: number
  sway?: number
}

export interface SpiderTuning {
  maxSpeed: number
  accel: number
  decel: number
  turnRate: number
  /** Limits turning at speed: m/s². */
  latAccelMax: number
  gears: Readonly<Record<string, number>>
  stance: {
    /** For each pair, how far out the feet rest, as a share of the way to where the legs were drawn. */
    reach: readonly number[]
    /** Factors on the body's height and on the feet's distance from its middle. */
    height: number
    width: number
  }
  /** Degrees. */
  feet: { heelLift: number }
  /** How fast it follows the body, how far it lags, and how far it hangs. */
  abdomen: { stiffness: number; lag: number; droop: number }
  /** Breaths per second, and how much the abdomen swells. */
  breath: { rate: number; amp: number }
  chelicerae: {
    /** Fangs that close sideways, or that strike down. */
    fang: 'labidognath' | 'orthognath'
    fangOpen: number
    spread: number
    pitch: number
  }
  /** Factors. */
  palps: { twitch: number; tap: number }
  idle: {
    /** Factor on how often a leg twitches. */
    twitch: number
    /** 0 to 1: how far the front legs are raised. */
    raiseFront: number
    look: number
  }
  look: { yaw: number; pitch: number }
  actions: SpiderActionTunings
}

export interface SpiderActionTunings {
  jump?: { crouch?: number; height?: number; distance?: number }
  /** How long it threatens, how far it rears and lunges, and how far it raises its second legs: 0 to 1. */
  attack?: { threat?: number; rear?: number; lunge?: number; raise2?: number }
  /** 0 to 1: how far the legs are drawn in. */
  sleep?: { tuck?: number }
}
