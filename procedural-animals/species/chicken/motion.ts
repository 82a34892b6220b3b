/*
 * Holds the numbers by which a chicken walks, flies and acts. A full set describes the hen, and
 * two partial sets describe what differs in chicks and cocks. The exported record is the hen's
 * plus a function that returns the overrides for one individual. Groups that are overridden start
 * from a copy of the hen's or are written out whole, so they stay complete.
 */
import type { BirdGaitRow, BirdMotion } from '../../core/motion/bird/table.ts'
import type { ChickenParams } from './variation.ts'
import { chickenFeathers, chickenWing } from './wing.ts'

/**
 * Rows stand in order of rising v, and a gait name may repeat: three rows walk and two run. From
 * row to row f rises while D falls.
 */
const GAITS: BirdGaitRow[] = [
  {
    name: 'walk',
    v: 0,
    f: 1.3,
    D: 0.74,
    lift: 0.03,
    bob: 0.004,
    sway: 0.008,
    pitch: 0,
    headBob: 1,
    tail: 0.5,
  },
  {
    name: 'walk',
    v: 0.55,
    f: 1.9,
    D: 0.66,
    lift: 0.038,
    bob: 0.006,
    sway: 0.009,
    pitch: -2,
    headBob: 1,
    tail: 0.7,
  },
  {
    name: 'walk',
    v: 0.95,
    f: 2.4,
    D: 0.6,
    lift: 0.04,
    bob: 0.007,
    sway: 0.007,
    pitch: -5,
    headBob: 0.8,
    wings: 0.03,
    tail: 0.7,
  },
  {
    name: 'run',
    v: 1.4,
    f: 2.9,
    D: 0.52,
    lift: 0.042,
    bob: 0.006,
    sway: 0.004,
    pitch: -12,
    headBob: 0.25,
    tail: 0.5,
  },
  {
    name: 'run',
    v: 2.6,
    f: 3.6,
    D: 0.42,
    lift: 0.046,
    bob: 0.005,
    sway: 0.003,
    pitch: -18,
    headBob: 0.05,
    tail: 0.4,
  },
]

/** A hen walks all day and flies badly. */
const HEN = {
  gears: { walk: 0.55, run: 1.9, fly: 5 },
  maxSpeed: 7,
  ground: { maxSpeed: 3.6, accel: [2.5, 5], decel: 5.5, turnRate: 5 },
  gaits: GAITS,
  feet: { curl: 75, pad: 0.009, hock: 0.0085, sole: 0.0125 },
  body: { tilt: 22, belly: { y: 0.15, hh: 0.08, hw: 0.068 } },
  head: {
    bob: 1.33,
    bobHold: 0.62,
    yaw: 2.6,
    pitchUp: 1,
    pitchDown: 1.25,
    saccade: 1,
    cock: 0.45,
    jawRest: -2,
    radius: 0.017,
  },
  tail: { walkBob: 5, sway: 4, fanRest: 0.02 },
  wing: chickenWing({}),
  feathers: chickenFeathers({}),
  flight: {
    minSpeed: 2.6,
    cruise: 5,
    maxSpeed: 7,
    climb: [2.4, -3.5],
    bankMax: 45,
    turnRate: 3.2,
    clearance: 0.8,
    glideRatio: 2.5,
    sustained: false,
    maxTime: 2.5,
  },
  takeoff: { crouch: 0.18, jump: 2.4, angle: 50 },
  landing: { approach: 4, touch: 1.2 },
  actions: {
    attack: { style: 'peck' },
    eat: { style: 'scratch' },
    jump: { height: 0.25, distance: 0.35 },
    lie: { wings: 0 },
    death: { wings: 0 },
    sleep: { style: 'sink', fluff: 0.4 },
  },
} satisfies BirdMotion

/**
 * CHICK and COCK are declared further down. That works because individual reads them when it is
 * called, not while the module loads.
 */
export const CHICKEN_MOTION: BirdMotion = {
  ...HEN,
  individual({ form, age, sex }: ChickenParams) {
    const { wingK, priK, recK, sickles } = form
    // One factor that is set is enough to rebuild wing and feathers together, so the two come from
    // the same form. A factor of 0 counts as absent.
    const ownWings = wingK || priK || recK || sickles
    // Spreading undefined, 0 or false adds nothing, so a grown hen with no wing factors yields an
    // empty object. Age is tested before sex: a young male gets the chick's values and neither
    // crows nor fights with spurs.
    return {
      ...(ownWings && { wing: chickenWing(form), feathers: chickenFeathers(form) }),
      ...(age === 'juvenile' ? CHICK : sex === 'male' && COCK),
    }
  },
}

/**
 * Derived from GAITS and HEN, so changes there carry over. The first walk row's f of 1.3 becomes
 * 1.43, while v stays as it is.
 */
const CHICK: Partial<BirdMotion> = {
  gaits: GAITS.map((row) => ({ ...row, f: row.f! * 1.1, lift: row.lift! * 1.1 })),
  gears: { walk: 0.4, run: 1.25, fly: 3.2 },
  maxSpeed: 4,
  ground: { ...HEN.ground, maxSpeed: 2.4 },
  flight: { ...HEN.flight, minSpeed: 2, cruise: 3.2, maxSpeed: 4, maxTime: 0.6, climb: [1.2, -3] },
  body: { tilt: 18, belly: { y: 0.15, hh: 0.075, hw: 0.075 } },
  actions: { ...HEN.actions, attack: { style: 'peck' }, eat: { style: 'peck', rate: 3 } },
  feet: { ...HEN.feet, pad: 0.011 },
}

/** It fights with its spurs, and crows. */
const COCK: Partial<BirdMotion> = {
  actions: { ...HEN.actions, attack: { style: 'spur' }, idle: { crow: 0.22 } },
  tail: { ...HEN.tail, flight: 0.45 },
}
