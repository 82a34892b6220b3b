/*
 * Supplies what a species' motion table leaves out, for a bird of size 1. birdConfig spreads each
 * group of defaults under the table's own, so a table can override a single field, but a pair such
 * as accel or climb is replaced whole. Scaling by size and the change from degrees to radians
 * follow that merge, so values here stay in the table's units.
 */
import type {
  BirdFeetTuning,
  BirdFlightTuning,
  BirdGaitRow,
  BirdGroundTuning,
  BirdHeadTuning,
  BirdLandingTuning,
  BirdTailTuning,
  BirdTakeoffTuning,
  WingBeat,
} from './table.ts'

export const BIRD_DEFAULTS: {
  maxSpeed: number
  ground: BirdGroundTuning
  feet: BirdFeetTuning
  head: BirdHeadTuning
  tail: BirdTailTuning
  /**
   * Climb holds the upward speed, then the downward one as a negative number.
   */
  flight: BirdFlightTuning
  takeoff: BirdTakeoffTuning
  landing: BirdLandingTuning
} = {
  maxSpeed: 14,
  ground: { maxSpeed: 2, accel: [2.5, 4], decel: 5, turnRate: 4 },
  feet: { curl: 70, pad: 0.005 },
  head: { bob: 0.6, yaw: 2.4, pitchUp: 0.9, pitchDown: 1.2, saccade: 1, cock: 0.3, jawRest: 0 },
  tail: { walkBob: 5, sway: 4, fanRest: 0.05 },
  flight: {
    minSpeed: 5,
    cruise: 10,
    maxSpeed: 14,
    climb: [3, -5],
    bankMax: 55,
    turnRate: 2.2,
    clearance: 1.5,
    glideRatio: 7,
    sustained: true,
    maxTime: 6,
  },
  takeoff: { crouch: 0.16, jump: 2.2, angle: 35 },
  landing: { approach: 7, touch: 1 },
}

/**
 * Each row has to bring its own name and speed.
 */
export const BIRD_GAIT: Omit<Required<BirdGaitRow>, 'name' | 'v'> = {
  f: 2,
  D: 0.65,
  off: [0, 0.5],
  lift: 0.02,
  bob: 0.004,
  hop: 0,
  sway: 0,
  pitch: 0,
  headBob: 0,
  wings: 0,
  tail: 0,
}

/** The beat in level flight. */
export const WING_FLAP: WingBeat = {
  freq: 4,
  amp: 100,
  mid: 5,
  down: 0.55,
  upFlex: 30,
  upWrist: 40,
  sweep: 10,
  twist: 12,
}

/** The beat at full effort. */
export const WING_POWER: WingBeat = {
  freq: 6,
  amp: 140,
  mid: 12,
  down: 0.52,
  upFlex: 50,
  upWrist: 65,
  sweep: 20,
  twist: 18,
}
