import type { Vector3 } from 'three'

/** What actions ask of the body in a frame. Weights from 0 to 1, radians, metres. */
export interface SpiderPose {
  /** Factor on the wanted speed. At 0.5 or less it neither walks nor turns. */
  gaitW: number
  crouch: number
  /** Nose up. */
  pitch: number
  /** The body leans forward over its feet. */
  fwd: number
  /** The feet rest nearer to the body. */
  legIn: number
  /** Standing feet slide toward the body, half or all of the way. */
  drawIn: number
  pullIn: number
  /** The legs curl up in death. */
  curl2: number
  /** For each leg: raised, and folded forward. */
  raise: Float32Array
  hold: Float32Array
  /** The legs hang in the air. */
  air: number
  palpRaise: number
  palpReach: number
  palpWork: number
  palpDown: number
  palpFold: number
  chelOpen: number
  /** Chewing. */
  chelWork: number
  fangOpen: number
  abdPitch: number
  /** The abdomen sinks toward the ground. */
  abdDown: number
  /** Factors. */
  breathRate: number
  breathAmp: number
  /** How far the dead have rolled over, to which side and to what angle. */
  flip: number
  flipSide: number
  flipAngle: number
  /** 1 while the dead rise. */
  reviving: number
  dead: number
  /** How far it turns to what it looks at, and what that is while it idles. */
  lookW: number
  look: Vector3 | null
  /** Factor on the small motions of palps and spinnerets. */
  twitch: number
}

/** The roll of the dead outlasts the frame. */
const NEUTRAL: Omit<SpiderPose, 'raise' | 'hold' | 'flipSide' | 'flipAngle'> = {
  gaitW: 1,
  crouch: 0,
  pitch: 0,
  fwd: 0,
  legIn: 0,
  drawIn: 0,
  pullIn: 0,
  curl2: 0,
  air: 0,
  palpRaise: 0,
  palpReach: 0,
  palpWork: 0,
  palpDown: 0,
  palpFold: 0,
  chelOpen: 0,
  chelWork: 0,
  fangOpen: 0,
  abdPitch: 0,
  abdDown: 0,
  breathRate: 1,
  breathAmp: 1,
  flip: 0,
  reviving: 0,
  dead: 0,
  lookW: 1,
  look: null,
  twitch: 1,
}

export const newSpiderPose = (): SpiderPose => ({
  ...NEUTRAL,
  raise: new Float32Array(8),
  hold: new Float32Array(8),
  flipSide: 1,
  flipAngle: Math.PI,
})

export function resetSpiderPose(pose: SpiderPose): void {
  Object.assign(pose, NEUTRAL)
  pose.raise.fill(0)
  pose.hold.fill(0)
}

/** Eases both legs of a pair. */
export function easePair(legs: Float32Array, pair: number, value: number, weight: number): void {
  for (let leg = pair - 1; leg < 8; leg += 4) legs[leg] += (value - legs[leg]) * weight
}
