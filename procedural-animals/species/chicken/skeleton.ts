/*
 * Works out where a chicken's joints lie at rest and hands them, with its feathers, to the bird
 * rig. Measures start from a hen, in metres with y up and z forward, and the form's factors turn
 * or stretch them. Legs and trunk stand on their own, the head grows from the trunk's neck base
 * and the toes from the foot joint; the neck curve and wings are laid last, once those are known.
 */
import type { RigRecord } from '../../core/rig/rig.ts'
import { DEG } from '../../core/scalar.ts'
import { vAdd, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { birdRig, layNeckAndWings, toeJoints, type Toe } from '../../kit/bird-rig.ts'
import type { ChickenForm } from './form.ts'
import { chickenFeathers, chickenWing } from './wing.ts'

/** A hen's hips, about which an upright bird's body is turned. */
const HIP_HEIGHT = 0.205
const HIP_DEPTH = -0.028
const NECK_BASE: Vec3 = [0, 0.25, 0.07]
const HEAD_ORIGIN: Vec3 = [0, 0.328, 0.108]
/** Height of the joint between tarsus and toes. */
const FOOT_HEIGHT = 0.009

/** Turns a point about a line from left to right; a positive angle in degrees raises what lies in front of it. */
function raiseFront([x, y, z]: Vec3, [, aboutY, aboutZ]: Vec3, degrees: number): Vec3 {
  const cos = Math.cos(degrees * DEG)
  const sin = Math.sin(degrees * DEG)
  const dy = y - aboutY
  const dz = z - aboutZ
  return [x, aboutY + dy * cos + dz * sin, aboutZ - dy * sin + dz * cos]
}

/** Places a point of a hen's body on a chicken of this form. */
export function bodyPivot({ hipK = 1, up = 0 }: ChickenForm): (point: Vec3) => Vec3 {
  const hipHeight = HIP_HEIGHT * hipK
  // Lifts the point by as much as the hips rise, then turns it about the raised hips. With hipK
  // 1.06 that lift is 0.0123.
  return ([x, y, z]) => raiseFront([x, y + hipHeight - HIP_HEIGHT, z], [0, hipHeight, HIP_DEPTH], up)
}

function legJoints({ legK = 1, femurK = legK, tarK = legK, hipK = 1 }: ChickenForm) {
  const femur = 0.078 * femurK
  const tibia = 0.118 * legK
  const tarsus = 0.08 * tarK
  const hip: Vec3 = [0.03, HIP_HEIGHT * hipK, HIP_DEPTH]
  const knee: Vec3 = [0.042, hip[1] - femur * Math.sin(32 * DEG), hip[2] + femur * Math.cos(32 * DEG)]
  const ankleHeight = FOOT_HEIGHT + tarsus * Math.cos(16 * DEG)
  // The foot fixes the ankle's height and the hip fixes the knee's, so the tibia's reach backward
  // follows from Pythagoras. For a hen, 0.1637 - 0.0859 = 0.0778 of height leaves about 0.0887 of
  // reach, which puts the ankle at z = -0.0506. The floor of 1e-6 keeps the root real when the
  // heights lie farther apart than the tibia is long.
  const run = Math.sqrt(Math.max(1e-6, tibia ** 2 - (knee[1] - ankleHeight) ** 2))
  const ankle: Vec3 = [0.034, ankleHeight, knee[2] - run]
  const mtp: Vec3 = [0.03, FOOT_HEIGHT, ankle[2] + tarsus * Math.sin(16 * DEG)]
  return { hipL: hip, kneeL: knee, ankleL: ankle, mtpL: mtp }
}

function trunkJoints(form: ChickenForm) {
  // A chick's body is set straight from its hip height and isn't turned, so up and tailUp have no
  // say here.
  if (form.chick) {
    const { hipK = 1 } = form
    const above = (x: number, y: number, z: number): Vec3 => [x, HIP_HEIGHT * hipK + y, z]
    return {
      synsacrum: above(0, 0.012, -0.03),
      tailBase: above(0, 0.02, -0.075),
      tailTip: above(0, 0.03, -0.088),
      neckBase: above(0, 0.05, 0.045),
      shoulderL: above(0.068, 0.045, 0.03),
    }
  }
  const place = bodyPivot(form)
  const tailBase = place([0, 0.244, -0.128])
  return {
    synsacrum: place([0, 0.218, -0.04]),
    tailBase,
    // The tail lies behind its base, so raising it lowers what is in front.
    tailTip: raiseFront(place([0, 0.262, -0.156]), tailBase, -(form.tailUp ?? 0)),
    neckBase: place(NECK_BASE),
    shoulderL: place([0.057, 0.232, 0.052]),
  }
}

function headJoints(form: ChickenForm, neckBase: Vec3) {
  const { chick, headK = 1, neckK = 1, billK = 1, headO = HEAD_ORIGIN } = form
  const fromOcciput: Vec3 = [0, 0.01 * headK, 0.02 * headK]
  // For a hen with neckK 1 the head origin lands back on headO, since her neck base is NECK_BASE.
  // This step isn't turned with the body, so tilting the body shifts the head without tilting the
  // line of the neck.
  const neck = chick ? ([0, 0.042, 0.012] as const) : vScale(vSub(vSub(headO, fromOcciput), NECK_BASE), neckK)
  const occiput = vAdd(neckBase, neck)
  const origin = vAdd(occiput, fromOcciput)
  const inHead = (y: number, z: number): Vec3 => vAdd(origin, [0, y * headK, z * headK])
  return {
    origin,
    joints: {
      occiput,
      bill: inHead(-0.007 * billK, 0.017 + 0.027 * billK),
      jawHinge: inHead(-0.012, -0.007),
      jawTip: inHead(-0.012, 0.017 + 0.023 * billK),
    },
  }
}

const TOES: readonly Toe[] = [
  { toe: 3, angle: 3, first: 0.032, second: 0.027 },
  { toe: 2, angle: -24, first: 0.024, second: 0.021 },
  { toe: 4, angle: 27, first: 0.026, second: 0.022 },
  { toe: 1, angle: -10, first: 0.013, second: 0.013 },
]

export function chickenJoints(form: ChickenForm): { joints: Record<string, Vec3>; headOrigin: Vec3 } {
  const legs = legJoints(form)
  const trunk = trunkJoints(form)
  const head = headJoints(form, trunk.neckBase)
  const toes = toeJoints(legs.mtpL, TOES, { middle: 0.005, tip: 0.0035 }, form.toeK)
  // Steps forward for each step up: an adult's neck leaves the body at about 32 degrees from
  // upright and meets the head at about 3.
  const [leaving, arriving] = form.chick ? [0.5, 0.2] : [0.62, 0.05]
  const joints = { ...legs, ...trunk, ...head.joints, ...toes }
  // The result isn't taken, so what this lays must land in joints itself, which is then returned.
  layNeckAndWings(joints, {
    neck: { leaving: [0, 1, leaving], arriving: [0, 1, arriving], handle: 0.42 },
    wing: chickenWing(form),
    feathers: chickenFeathers(form),
  })
  return { joints, headOrigin: head.origin }
}

export const chickenRig = (form: ChickenForm): RigRecord =>
  birdRig({
    ...chickenJoints(form),
    unit: 0.34,
    feathers: chickenFeathers(form),
    blend: {
      // Farther ahead, a bent neck would crumple the face.
      1: [-0.035, 0.1],
      2: [-0.035, 0.035],
      3: [-0.035, 0.035],
      4: [-0.035, 0.035],
      5: [-0.5, 0.035],
    },
    leg: { tCore: 0.95, aCore: 0.04, aBody: -0.045, midX: 0.014 },
    wing: { tCore: 0.3, aCore: 0.06, aBody: form.chick ? -0.16 : -0.05, midX: 0.02 },
  })
