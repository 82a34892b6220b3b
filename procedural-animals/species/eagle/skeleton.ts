import type { RigRecord } from '../../core/rig/rig.ts'
import { DEG } from '../../core/scalar.ts'
import { vAdd, vLength, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { birdRig, layNeckAndWings, toeJoints, type Toe } from '../../kit/bird-rig.ts'
import { squareTo } from '../../kit/bird-sculpt.ts'
import { EAGLE_FEATHERS, EAGLE_WING } from './wing.ts'

export const HEAD_ORIGIN: Vec3 = [0, 0.595, 0.205]

/** An eagle sits upright: so many degrees does its trunk rise to the front. */
export const TRUNK_TILT = 48
const HIPS: Vec3 = [0, 0.285, -0.03]
export const TRUNK_AXIS: Vec3 = [0, Math.sin(TRUNK_TILT * DEG), Math.cos(TRUNK_TILT * DEG)]
const BACK: Vec3 = [0, TRUNK_AXIS[2], -TRUNK_AXIS[1]]

/** A point of the trunk, in metres from between the hips toward the neck, the back and the left. */
export const onTrunk = (ahead: number, back: number, left = 0): Vec3 =>
  vAdd(vAdd(HIPS, [left, 0, 0]), vAdd(vScale(TRUNK_AXIS, ahead), vScale(BACK, back)))

const onHead = (y: number, z: number): Vec3 => vAdd(HEAD_ORIGIN, [0, y, z])

const TOES: readonly Toe[] = [
  { toe: 3, angle: 3, first: 0.046, second: 0.05 },
  { toe: 2, angle: -24, first: 0.036, second: 0.048 },
  { toe: 4, angle: 28, first: 0.037, second: 0.04 },
  { toe: 1, angle: -8, first: 0.03, second: 0.05 },
]

const THIGH = 0.098
const SHANK = 0.1595

/** Where the thigh ends when the shank reaches the ankle; it bends forward. */
function kneeBetween(hip: Vec3, ankle: Vec3): Vec3 {
  const toAnkle = vSub(ankle, hip)
  const distance = vLength(toAnkle)
  const down = vNormalize(toAnkle)
  const cos = (THIGH ** 2 + distance ** 2 - SHANK ** 2) / (2 * THIGH * distance)
  const forward = squareTo([0, 0, 1], down)
  return vAdd(
    hip,
    vAdd(vScale(down, THIGH * cos), vScale(forward, THIGH * Math.sqrt(Math.max(0, 1 - cos ** 2)))),
  )
}

function eagleJoints(): Record<string, Vec3> {
  const tailBase = onTrunk(-0.06, 0.05)
  const hipL = onTrunk(0, 0.015, 0.055)
  const ankleL: Vec3 = [0.064, 0.108, -0.03]
  const mtpL: Vec3 = [0.05, 0.016, 0]
  const joints = {
    synsacrum: HIPS,
    tailBase,
    tailTip: vAdd(tailBase, vScale([0, -Math.sin(38 * DEG), -Math.cos(38 * DEG)], 0.042)),
    neckBase: onTrunk(0.19, -0.03),
    occiput: onHead(-0.026, -0.058),
    bill: onHead(-0.046, 0.109),
    jawHinge: onHead(-0.027, -0.002),
    jawTip: onHead(-0.04, 0.094),
    shoulderL: onTrunk(0.2, 0.045, 0.056),
    hipL,
    kneeL: kneeBetween(hipL, ankleL),
    ankleL,
    mtpL,
    ...toeJoints(mtpL, TOES, { middle: 0.011, tip: 0.0085 }),
  }
  layNeckAndWings(joints, {
    neck: { leaving: [0, 1, 0.15], arriving: [0, 1, 0.7], handle: 0.35 },
    wing: EAGLE_WING,
    feathers: EAGLE_FEATHERS,
  })
  return joints
}

export const eagleRig = (): RigRecord =>
  birdRig({
    joints: eagleJoints(),
    headOrigin: HEAD_ORIGIN,
    unit: 0.5,
    feathers: EAGLE_FEATHERS,
    blend: {
      // Farther ahead, a bowed head would pull its eyes out of shape.
      1: [-0.1, 0.1],
      2: [-0.03, 0.03],
      3: [-0.03, 0.03],
      4: [-0.03, 0.03],
      5: [-0.45, 0.03],
    },
    leg: { tCore: 0.95, aCore: 0.07, aBody: -0.05, midX: 0.012 },
    wing: { tCore: 0.4, aCore: 0.16, aBody: -0.24, midX: 0.02 },
  })
