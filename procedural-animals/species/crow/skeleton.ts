/*
 * Lays out the crow's joints and makes the rig from them. For the limbs, the left side alone is
 * spelled out here. The same skeleton serves every crow; individuals differ by the warps from
 * variation.
 */
import type { RigRecord } from '../../core/rig/rig.ts'
import { vAdd, type Vec3 } from '../../core/vec.ts'
import { birdRig, layNeckAndWings, toeJoints, type Toe } from '../../kit/bird-rig.ts'
import { CROW_FEATHERS, CROW_WING } from './wing.ts'

/**
 * The rig, the head's shapes, the eyes and the head's paint hang on this point. The boxes in
 * regions.ts, the bill's warp centre and the throat and nape are absolute, so move those by hand
 * with it.
 */
export const HEAD_ORIGIN: Vec3 = [0, 0.295, 0.103]

const onHead = (y: number, z: number): Vec3 => vAdd(HEAD_ORIGIN, [0, y, z])

const TOES: readonly Toe[] = [
  { toe: 3, angle: 2, first: 0.02, second: 0.021 },
  { toe: 2, angle: -22, first: 0.014, second: 0.016 },
  { toe: 4, angle: 24, first: 0.015, second: 0.017 },
  { toe: 1, angle: -6, first: 0.014, second: 0.015 },
]

function crowJoints(): Record<string, Vec3> {
  const mtpL: Vec3 = [0.024, 0.0062, -0.02]
  const joints = {
    synsacrum: [0, 0.166, -0.034],
    tailBase: [0, 0.168, -0.074],
    tailTip: [0, 0.166, -0.097],
    neckBase: [0, 0.205, 0.046],
    occiput: onHead(-0.019, -0.042),
    bill: onHead(0.005, 0.081),
    jawHinge: onHead(-0.01, -0.006),
    jawTip: onHead(-0.004, 0.075),
    shoulderL: [0.03, 0.213, 0.03],
    hipL: [0.026, 0.15, -0.03],
    kneeL: [0.033, 0.122, 0.008],
    ankleL: [0.03, 0.058, -0.044],
    mtpL,
    ...toeJoints(mtpL, TOES, { middle: 0.0034, tip: 0.0022 }),
  } satisfies Record<string, Vec3>
  // Writes the neck's and wings' joints into joints itself; its result is not used, so it must run
  // before the return.
  layNeckAndWings(joints, {
    neck: { leaving: [0, 0.45, 1], arriving: [0, 1, -0.35], handle: 0.42 },
    wing: CROW_WING,
    feathers: CROW_FEATHERS,
  })
  return joints
}

export const crowRig = (): RigRecord =>
  birdRig({
    joints: crowJoints(),
    headOrigin: HEAD_ORIGIN,
    unit: 0.25,
    feathers: CROW_FEATHERS,
    blend: {
      // Farther ahead, a bent neck would crumple the face.
      1: [-0.035, 0.2],
      2: [-0.1, 0.1],
      3: [-0.1, 0.1],
      4: [-0.1, 0.1],
      5: [-0.45, 0.03],
    },
    leg: { tCore: 0.95, aCore: 0.07, aBody: -0.05, midX: 0.012 },
    wing: { tCore: 0.3, aCore: 0.16, aBody: -0.16, midX: 0.02 },
  })
