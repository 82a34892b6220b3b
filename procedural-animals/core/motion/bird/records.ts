/*
 * Makes the starting records for a bird's gait, legs, flight, wings, root and head. Each call
 * builds new vectors and springs, so two legs, two wings or two birds share none that are changed
 * in motion.
 */
import { Matrix4, Quaternion, Vector3 } from 'three'
import { newWingFrame } from '../../rig/wing.ts'
import { CriticalSpring } from '../easing.ts'
import type { BirdConfig } from './config.ts'
import type { BirdLegDef } from './leg-defs.ts'
import type { BirdFlight, BirdGait, BirdLeg, BirdWingState } from './state.ts'

const spring = (x?: number) => new CriticalSpring(x)

/**
 * The feet start half a cycle apart; with each standing for 0.65 of the stride, both are down for
 * 0.3 of it.
 */
export const newGait = (): BirdGait => ({
  name: 'walk',
  f: 0,
  D: 0.65,
  off: [0, 0.5],
  lift: 0,
  bob: 0,
  hop: 0,
  sway: 0,
  pitch: 0,
  headBob: 0,
  wings: 0,
  tail: 0,
  hopW: 0,
})

/**
 * It begins standing on level ground, and gets one `toeLo` spring for each toe in `def`.
 */
export const newLeg = (def: BirdLegDef): BirdLeg => ({
  def,
  state: 'stance',
  mode: 'gait',
  plant: new Vector3(),
  plantN: new Vector3(0, 1, 0),
  yaw: 0,
  liftLocal: new Vector3(),
  liftYaw: 0,
  land: new Vector3(),
  landLocal: new Vector3(),
  contact: new Vector3(),
  swingT: 0,
  w: 0,
  swingDur: 0.2,
  liftH: 0.02,
  stanceTime: 0,
  u: 0,
  prevPhase: 0,
  windowUsed: false,
  mtp: new Vector3(),
  mtpReal: new Vector3(),
  ankle: new Vector3(),
  knee: new Vector3(),
  kneePole: new Vector3(),
  planted: true,
  frozen: new Vector3(),
  frozenOn: false,
  hop0: new Vector3(),
  hop1: new Vector3(),
  scratchLift: 0,
  roll: spring(),
  curl: spring(),
  spread: spring(1),
  toeLo: def.toes.map(() => spring(1)),
})

/**
 * `power` and its spring both start at 0.5, so neither has to catch up with the other.
 */
export const newFlight = (): BirdFlight => ({
  psi: 0,
  amp: 0,
  ampS: spring(),
  freq: 0,
  power: 0.5,
  powerS: spring(0.5),
  glide: 0,
  glideS: spring(),
  glideT: 3,
  gliding: 0,
  open: spring(),
  time: 0,
  forceGlide: 0,
  forceFlap: 0,
  beatCount: 0,
})

/**
 * The fold angles are copied, so moving a wing leaves the config and the other wing as they were.
 */
export const newWing = ({ wing }: BirdConfig): BirdWingState => ({
  frame: newWingFrame(),
  angles: { ...wing.fold },
  springs: {
    elev: spring(),
    pitch: spring(),
    alpha: spring(),
    elbow: spring(),
    wrist: spring(),
    bend: spring(),
    twist: spring(),
  },
  lift: spring(),
  liftAxis: new Vector3(),
})

export const newRoot = () => ({ frame: new Matrix4(), stored: false, airborne: false })
export const newHeadPose = () => ({ position: new Vector3(), quaternion: new Quaternion() })
