import { Vector3 } from 'three'
import { easeField } from '../ease-pose.ts'
import { tmpVec } from '../scratch.ts'
import type { QuadrupedEngine } from './state.ts'

/**
 * What actions and hooks ask of the body in a frame. The layer makes it neutral, then each eases it by its weight.
 * Radians; lengths marked k are in the animal's length scale. Whoever raises a weight sets its vector in that frame.
 */
export interface QuadPose extends QuadPoseNumbers {
  /** Where the head goes, by `headW`. */
  headPos: Vector3
  /** Moves the head in the body's frame, by `headLocalW`; k. */
  headLocal: Vector3
  /** Looked at when the input has nothing. */
  look: Vector3 | null
  /** Front left and right, hind left and right. */
  legs: readonly QuadLegPose[]
}

export interface QuadLegPose extends QuadLegNumbers {
  /** Where the foot goes, by `reach`. */
  target: Vector3
}

type QuadPoseNumbers = Record<keyof typeof NEUTRAL, number>
type QuadLegNumbers = Record<keyof typeof NEUTRAL_LEG, number>

const NEUTRAL = {
  /** How much the gait moves the body … */
  gaitW: 1,
  /** … and the legs: below 0.5 a foot steps only when it is left behind. */
  legGait: 1,
  /** From 0.5 not even then. */
  holdFeet: 0,
  /** Factor on the pace of the body's springs. */
  bodyOmega: 1,
  speedScale: 1,
  /** Metres from ground to shoulders, and its weight. */
  frontH: 0,
  frontHW: 0,
  /** Lowers chest and pelvis: 1 lays them on the ground. */
  dropF: 0,
  dropH: 0,
  pitch: 0,
  roll: 0,
  /** Bends the spine up and to the side. */
  flex: 0,
  bend: 0,
  /** Metres up. */
  lift: 0,
  /** Forward and to the left; k. */
  fwd: 0,
  side: 0,
  /** The body keeps to the ground and out of it. */
  groundW: 0,
  headW: 0,
  headLocalW: 0,
  /** Lowers the shoulders until the neck reaches `headPos`. */
  headReach: 0,
  /** Up and forward; k. */
  headRaise: 0,
  neckReach: 0,
  /** A positive pitch lowers the nose. */
  headPitch: 0,
  headYaw: 0,
  headRoll: 0,
  /** How far the head hangs with the neck. */
  headLimp: 0,
  headOmega: 1,
  /** How much it looks at anything, the input's point too. */
  lookW: 1,
  /** How wide the mouth opens, and how fast. */
  jaw: 0,
  jawOmega: 12,
  /** Lifts the whole tail at its root, half as much at its tip. */
  tailLift: 0,
  tailGround: 0,
  tailSide: 0,
  tailCurl: 0,
  tailWag: 0,
  tailIdle: 1,
  tailStiff: 1,
  earFlat: 0,
  earTwitch: 1,
  earSwivel: 0,
  /** 1 is closed. */
  eyelid: 0,
  breathRate: 1,
  breathAmp: 1,
  furRaise: 0,
}

const NEUTRAL_LEG = {
  /** Folded under a lying body. */
  fold: 0,
  sit: 0,
  /** Of an animal on its side, and how far such legs are apart. */
  side: 0,
  spread: 0,
  /** Drawn up in the air, or stretched within that. */
  tuck: 0,
  extend: 0,
  reach: 0,
}

export const newQuadPose = (): QuadPose => ({
  ...NEUTRAL,
  headPos: new Vector3(),
  headLocal: new Vector3(),
  look: null,
  legs: Array.from({ length: 4 }, () => ({ ...NEUTRAL_LEG, target: new Vector3() })),
})

/** Its vectors stay as they are. */
export function resetQuadPose(pose: QuadPose): void {
  Object.assign(pose, NEUTRAL)
  pose.look = null
  for (const leg of pose.legs) Object.assign(leg, NEUTRAL_LEG)
}

/** Puts a foot at a place. Actions that want it elsewhere share by their weights. */
export function reachFoot(leg: QuadLegPose, place: Vector3, weight: number): void {
  leg.target.lerp(place, weight / Math.max(0.001, leg.reach + weight))
  easeField(leg, 'reach', 1, weight)
}

/** The same with the head. */
export function reachHead(pose: QuadPose, place: Vector3, weight: number): void {
  pose.headPos.lerp(place, weight / Math.max(0.001, pose.headW + weight))
  easeField(pose, 'headW', 1, weight)
}

/** Lays the head on the ground: neck lengths ahead of the neck's base and to its left, and `above` the ground; k. */
export function layHead(
  pose: QuadPose,
  { fr, cfg, terrainH }: QuadrupedEngine,
  ahead: number,
  aside: number,
  above: number,
  weight: number,
): void {
  const place = tmpVec().copy(fr.neckBase)
  place.addScaledVector(fr.F, ahead * cfg.neckLen).addScaledVector(fr.Lf, aside * cfg.neckLen)
  place.y = terrainH(place.x, place.z) + above * cfg.k
  reachHead(pose, place, weight)
}
