/*
 * Defines where the rat's joints stand and turns them into its rig. Trunk points pass through
 * onBody and head points through HEAD, while the paws are given directly. Only the ear and tail
 * factors move joints here; the sculpting code reads the same joints and constants, so flesh and
 * bones shift together.
 */
import { quadrupedBones, quadrupedLimbs, tailChainJoints } from '../../core/rig/quadruped-rig.ts'
import { buildRig, type Joints, type RigRecord } from '../../core/rig/rig.ts'
import type { Vec3 } from '../../core/vec.ts'
import { axialChain, earAppendages, jointBetween } from '../../kit/rig.ts'
import { HEAD, HEAD_ORIGIN } from './head.ts'
import type { RatParams } from './variation.ts'

/** From the trunk's numbers to its place: higher, and shorter behind the neck. */
export const onBody = (x: number, y: number, z: number): Vec3 => [
  x,
  y + 0.006,
  z < 0.019 ? 0.019 + 0.92 * (z - 0.019) : z,
]

/**
 * The base sits exactly at 0.019, where both branches of onBody agree, so nothing jumps there. The
 * sculpted neck uses the middle as well.
 */
export const NECK = {
  base: onBody(0, 0.06, 0.019),
  middle: onBody(0, 0.058, 0.034),
  occiput: HEAD.point(0, 0.004, -0.026),
} as const satisfies Record<string, Vec3>

/** From root to tip of the left whiskers' middle, in the head's numbers. */
export const WHISKER_BONE = { base: [0.0055, -0.0125, 0.0155], tip: [0.045, -0.013, 0.03] } as const

/**
 * Paired by index with the lengths below, so both lists must keep the same count. The tail factor
 * scales the lengths only, which add up to 0.1873 at factor 1.
 */
const TAIL_PITCHES = [-52, -45, -32, -19, -10, -4, -1.5, 0, 0, 0, 0, 1]
const TAIL_LENGTHS = [
  ...[0.0145, 0.0148, 0.015, 0.0155],
  ...[0.016, 0.016, 0.016, 0.016, 0.016, 0.016, 0.016, 0.0155],
]
export const TAIL_SEGMENTS = TAIL_LENGTHS.length

const SHOULDER = onBody(0.0175, 0.048, 0.033)
/**
 * Given without onBody, as is the hock: raising the trunk by 0.006 must not lift the paws off the
 * ground.
 */
const WRIST: Vec3 = [0.019, 0.0065, 0.029]
/**
 * Becomes [0.018, 0.06, -0.049], as 0.019 + 0.92 × (-0.055 - 0.019) is about -0.049.
 */
const HIP = onBody(0.018, 0.054, -0.055)
const HOCK: Vec3 = [0.0235, 0.0062, -0.042]

/**
 * Gives the left side and the midline only. Elbow and knee are found from their neighbours and two
 * bone lengths, the elbow bending back and the knee forward. Those lengths must together exceed
 * the gap: 0.028 + 0.029 spans the 0.048 from shoulder to wrist.
 */
const ratJoints = ({ ear, tail }: RatParams): Joints =>
  tailChainJoints(
    {
      nose: HEAD.point(0, -0.0125, 0.0235),
      occiput: NECK.occiput,
      neckMid: NECK.middle,
      neckBase: NECK.base,
      chestMid: onBody(0, 0.07, 0),
      thoraxRear: onBody(0, 0.062, -0.03),
      lumbarMid: onBody(0, 0.064, -0.055),
      lumbosacral: onBody(0, 0.066, -0.071),
      tailBase: onBody(0, 0.047, -0.087),
      scapTopL: onBody(0.013, 0.066, 0.008),
      shoulderL: SHOULDER,
      elbowL: jointBetween(SHOULDER, WRIST, [0.028, 0.029], [0.1, 0, -1]),
      wristL: WRIST,
      mcpL: [0.019, 0.0042, 0.037],
      ftoeL: [0.0195, 0.0018, 0.047],
      hipL: HIP,
      kneeL: jointBetween(HIP, HOCK, [0.036, 0.041], [0.12, 0, 1]),
      hockL: HOCK,
      mtpL: [0.024, 0.0045, -0.015],
      htoeL: [0.0245, 0.0018, -0.002],
      snoutBase: HEAD.point(0, -0.009, 0.012),
      jawHinge: HEAD.point(0, -0.011, -0.012),
      jawTip: HEAD.point(0, -0.0215, 0.0175),
      earBaseL: HEAD.point(0.0115, 0.009, -0.0195),
      earTipL: HEAD.point(0.0115 + 0.0085 * ear, 0.009 + 0.0185 * ear, -0.0195 - 0.0045 * ear),
      whiskerBaseL: HEAD.point(...WHISKER_BONE.base),
      whiskerTipL: HEAD.point(...WHISKER_BONE.tip),
    },
    'tailBase',
    TAIL_PITCHES,
    TAIL_LENGTHS.map((length) => length * tail),
  )

/**
 * A frontField or hindField in the parameters replaces the whole default object and isn't merged
 * with it, so it must be complete. The webTags must match the names the legs are sculpted with.
 */
export const ratRig = (params: RatParams): RigRecord =>
  buildRig({
    joints: ratJoints(params),
    bones: quadrupedBones({
      tailSegs: TAIL_SEGMENTS,
      extra: [
        ['snout', 'snoutBase', 'nose', 'head', { region: 'head', group: 'snout' }],
        ['whisker{S}', 'whiskerBase{S}', 'whiskerTip{S}', 'head', { region: 'head', group: 'whisk{S}' }],
      ],
    }),
    axial: axialChain({
      tailSegs: TAIL_SEGMENTS,
      blend: { 1: [-0.2, 0.3, 2.5], 2: [-0.12, 0.12] },
      bodyTail: 0,
    }),
    limbs: quadrupedLimbs({
      front: params.frontField ?? { tCore: 0.9, aCore: 0.07, aBody: 0.05, midX: 0 },
      hind: params.hindField ?? { tCore: 1, aCore: 0.12, aBody: 0.1, midX: 0.01 },
    }),
    unit: 0.075 / 0.76,
    headOrigin: HEAD_ORIGIN,
    appendages: [...earAppendages([-0.03, 0.05]), { group: 'snout', bone: 'snout', blend: [-0.004, 0.01] }],
    webTags: ['flankfold', 'thighfront', 'scapmuscle'],
  })
