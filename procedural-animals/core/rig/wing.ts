import { DEG, smoothstep } from '../scalar.ts'
import { vAdd, type Vec3 } from '../vec.ts'
import { copyXyz, mixXyz, put, turnXyz, xyz, type ReadXyz, type Xyz } from './xyz.ts'

/**
 * How a wing is held, in radians; in species' tables in degrees. With all angles 0 it is stretched out level, and
 * its normal points up.
 */
export interface WingAngles {
  /** Raises the whole wing … */
  elev: number
  /** … and its leading edge. */
  pitch: number
  /** Sweeps the humerus backward. */
  alpha: number
  /** Folds the forearm forward over the humerus, and the hand backward. */
  elbow: number
  wrist: number
  /** Lifts the hand out of the wing's plane. */
  bend: number
  /** Turns the hand, its leading edge down, and the forearm. */
  twist: number
  uTwist: number
  /** Raises the front of the wing as the body's tilt does. */
  tilt: number
}

/** A wing's pose as species give it: degrees, 0 when absent. */
export type WingPose = Partial<WingAngles> & Pick<WingAngles, 'elbow' | 'wrist'>

/** What a species' wing gives its skeleton. */
export interface WingForm {
  /** Metres: humerus, forearm and hand. */
  lengths: readonly [humerus: number, ulna: number, hand: number]
  /** Degrees. */
  tilt?: number
  /** In the resting skeleton, folded, and gliding. */
  bind: WingPose
  fold: WingPose
  glide: WingPose
  /** Where the feathers are fully spread, if not in the glide. */
  open?: WingPose
}

/** Metres. */
export interface WingLengths {
  /** Humerus, ulna and hand. */
  h: number
  u: number
  m: number
}

/** A wing in one pose: directions and normals of length 1, joints from the shoulder. */
export interface WingFrame {
  /** Outward along the span. */
  xw: Xyz
  n: Xyz
  /** Humerus, ulna and hand. */
  dH: Xyz
  nH: Xyz
  dU: Xyz
  nU: Xyz
  dM: Xyz
  nM: Xyz
  elbow: Xyz
  wrist: Xyz
  tip: Xyz
  /** The axis about which the wing folds. */
  k: Xyz
}

export const newWingFrame = (): WingFrame => ({
  xw: xyz(),
  n: xyz(),
  dH: xyz(),
  nH: xyz(),
  dU: xyz(),
  nU: xyz(),
  dM: xyz(),
  nM: xyz(),
  elbow: xyz(),
  wrist: xyz(),
  tip: xyz(),
  k: xyz(),
})

export const wingAnglesRad = (pose: Partial<WingAngles>): WingAngles => ({
  elev: (pose.elev ?? 0) * DEG,
  pitch: (pose.pitch ?? 0) * DEG,
  alpha: (pose.alpha ?? 0) * DEG,
  elbow: (pose.elbow ?? 0) * DEG,
  wrist: (pose.wrist ?? 0) * DEG,
  bend: (pose.bend ?? 0) * DEG,
  twist: (pose.twist ?? 0) * DEG,
  uTwist: (pose.uTwist ?? 0) * DEG,
  tilt: (pose.tilt ?? 0) * DEG,
})

export const wingLengths = ([h, u, m]: WingForm['lengths']): WingLengths => ({ h, u, m })

const ACROSS: ReadXyz = xyz(1)

/** `side`: 1 left, −1 right. The two are mirror images. */
export function solveWingFrame(
  out: WingFrame,
  side: number,
  { h, u, m }: WingLengths,
  angles: Readonly<WingAngles>,
): WingFrame {
  const { xw, n, dH, nH, dU, nU, dM, nM, k } = out
  const { elev, pitch, alpha, elbow, wrist, bend, twist, uTwist, tilt } = angles
  put(xw, side * Math.cos(elev), Math.sin(elev), 0)
  put(n, -side * Math.sin(elev), Math.cos(elev), 0)
  turnXyz(n, n, xw, -side * pitch)
  put(k, side * n.x, side * n.y, side * n.z)

  turnXyz(dH, xw, k, alpha)
  copyXyz(nH, n)
  turnXyz(dU, dH, k, -elbow)
  copyXyz(nU, n)
  if (uTwist) turnXyz(nU, nU, dU, side * uTwist)
  turnXyz(dM, dU, k, wrist)
  const cos = Math.cos(bend)
  const sin = Math.sin(bend)
  mixXyz(nM, nU, cos, dM, -sin)
  mixXyz(dM, dM, cos, nU, sin)
  if (twist) turnXyz(nM, nM, dM, side * twist)
  if (tilt) {
    turnXyz(xw, xw, ACROSS, -tilt)
    turnXyz(n, n, ACROSS, -tilt)
    turnXyz(dH, dH, ACROSS, -tilt)
    turnXyz(nH, nH, ACROSS, -tilt)
    turnXyz(dU, dU, ACROSS, -tilt)
    turnXyz(nU, nU, ACROSS, -tilt)
    turnXyz(dM, dM, ACROSS, -tilt)
    turnXyz(nM, nM, ACROSS, -tilt)
  }
  put(out.elbow, dH.x * h, dH.y * h, dH.z * h)
  mixXyz(out.wrist, out.elbow, 1, dU, u)
  mixXyz(out.tip, out.wrist, 1, dM, m)
  return out
}

/** The left wing of the resting skeleton. */
export const bindWingFrame = ({ lengths, bind, tilt }: WingForm): WingFrame =>
  solveWingFrame(newWingFrame(), 1, wingLengths(lengths), wingAnglesRad({ ...bind, tilt }))

/** Sets the wing's joints beyond the shoulder. */
export function bindWingJoints(joints: Record<string, Vec3>, wing: WingForm): WingFrame {
  const frame = bindWingFrame(wing)
  const fromShoulder = ({ x, y, z }: ReadXyz) => vAdd(joints.shoulderL, [x, y, z])
  joints.elbowL = fromShoulder(frame.elbow)
  joints.wristL = fromShoulder(frame.wrist)
  joints.handTipL = fromShoulder(frame.tip)
  return frame
}

/** How far a joint of the wing is opened, from 0 folded to 1. The two ends must differ. */
export const wingOpenness = (value: number, folded: number, open: number): number =>
  smoothstep(folded, open, value)
