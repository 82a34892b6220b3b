import { Vector3 } from 'three'
import { angleDelta } from '../easing.ts'

/** What actions ask of the body in a frame. A field that ends in W is the weight of the one before it. */
export interface SwimmerPose {
  speed: number
  speedW: number
  /** Factors on braking and speeding up, less 1; braking also spreads the fins. */
  brake: number
  accelK: number
  heading: number
  headingW: number
  turnK: number
  /** Added to the turn that the steering asks for. */
  yawRate: number
  pitch: number
  pitchW: number
  pitchK: number
  /** Above 0, it may leave the water, or touch its surface. */
  breach: number
  surfaceOK: number
  vy: number
  vyW: number
  /** Metres per second, for this frame. */
  push: Vector3
  /** How far it may sink into the clearance over the ground. */
  groundW: number
  /** How far the body is laid along the ground. */
  conform: number
  roll: number
  rollW: number
  rollK: number
  /** Factors on the wave and on the pectoral fins' beat. */
  freqK: number
  ampK: number
  pectAmp: number
  fold: number
  flare: number
  /** Degrees by which the pelvic fins are spread. */
  pelvicAb: number
  /** Added to the bend of a turn, its pace, and how far the turn's own bend is held off. */
  bend: number
  bendK: number
  bendHold: number
  /** Bows the back upward. */
  arch: number
  /** Pitch of the rear half. */
  droop: number
  breathRate: number
  breathAmp: number
  /** 0 to 1: it breathes faster and deeper. */
  stress: number
  opFlare: number
  gape: number
  gapeFast: number
  protrude: number
  /** Where it looks while it idles. */
  look: Vector3 | null
  lookW: number
  /** 0 once it is dead. */
  alive: number
  headLift: number
  headShake: number
  eyeRoll: number
  nictitate: number
}

const NEUTRAL: Omit<SwimmerPose, 'push' | 'stress'> = {
  speed: 0,
  speedW: 0,
  brake: 0,
  accelK: 0,
  heading: 0,
  headingW: 0,
  turnK: 0,
  yawRate: 0,
  pitch: 0,
  pitchW: 0,
  pitchK: 0,
  breach: 0,
  surfaceOK: 0,
  vy: 0,
  vyW: 0,
  groundW: 0,
  conform: 0,
  roll: 0,
  rollW: 0,
  rollK: 0,
  freqK: 1,
  ampK: 1,
  pectAmp: 1,
  fold: 0,
  flare: 0,
  pelvicAb: 0,
  bend: 0,
  bendK: 0,
  bendHold: 0,
  arch: 0,
  droop: 0,
  breathRate: 1,
  breathAmp: 1,
  opFlare: 0,
  gape: 0,
  gapeFast: 0,
  protrude: 0,
  look: null,
  lookW: 1,
  alive: 1,
  headLift: 0,
  headShake: 0,
  eyeRoll: 0,
  nictitate: 0,
}

export const newSwimmerPose = (): SwimmerPose => ({ ...NEUTRAL, push: new Vector3(), stress: 0 })

export function resetSwimmerPose(pose: SwimmerPose, stress: number): void {
  Object.assign(pose, NEUTRAL)
  pose.push.set(0, 0, 0)
  pose.stress = stress
}

/** Later actions turn the heading on from where earlier ones left it. */
export function easeHeading(pose: SwimmerPose, heading: number, weight: number): void {
  if (pose.headingW <= 0) {
    pose.heading = heading
    pose.headingW = weight
    return
  }
  pose.heading += angleDelta(pose.heading, heading) * weight
  pose.headingW += (1 - pose.headingW) * weight
}
