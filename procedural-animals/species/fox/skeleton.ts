/*
 * Places the fox's joints and builds its rig from them. Trunk and legs are the same for all foxes
 * here; head, ears and tail follow the params, and differences in leg and body length are left to
 * the warps in variation.ts. The tail's segment count is shared with the sculpting, so bones and
 * shapes agree.
 */
import { quadrupedBones, tailChainJoints } from '../../core/rig/quadruped-rig.ts'
import { buildRig, type Joints, type RigRecord } from '../../core/rig/rig.ts'
import { vAdd, vScale, type Vec3 } from '../../core/vec.ts'
import { axialChain, earAppendages, pawedLimbs } from '../../kit/rig.ts'
import { HEAD_ORIGIN, HEAD_SCALE, headOf } from './head.ts'
import type { FoxParams } from './variation.ts'

export const NECK_MID: Vec3 = [0, 0.378, 0.27]
/** On the head, and the same for all foxes. */
export const OCCIPUT: Vec3 = [0, 0.02, -0.095]

/**
 * Limb joints are given for the left side only, with positive x.
 */
const BODY = {
  neckMid: NECK_MID,
  neckBase: [0, 0.335, 0.245],
  chestMid: [0, 0.338, 0.14],
  thoraxRear: [0, 0.345, 0.03],
  lumbarMid: [0, 0.35, -0.065],
  lumbosacral: [0, 0.345, -0.135],
  tailBase: [0, 0.336, -0.19],
  scapTopL: [0.022, 0.372, 0.2],
  shoulderL: [0.038, 0.283, 0.252],
  elbowL: [0.034, 0.19, 0.184],
  wristL: [0.029, 0.067, 0.19],
  mcpL: [0.028, 0.019, 0.197],
  ftoeL: [0.028, 0.0085, 0.222],
  hipL: [0.036, 0.3, -0.168],
  kneeL: [0.046, 0.18, -0.118],
  hockL: [0.035, 0.078, -0.212],
  mtpL: [0.033, 0.019, -0.205],
  htoeL: [0.033, 0.0085, -0.18],
} as const satisfies Joints

/** Degrees above level, from root to tip. */
const TAIL_PITCHES = [-12, -18, -23, -26, -28, -29, -29, -28, -27, -26]
/**
 * The weights add up to 10, so the shares add up to 1 and the tail keeps its length. There must be
 * as many as there are pitches.
 */
const TAIL_SHARES = [1.06, 1.06, 1.05, 1.03, 1.01, 0.99, 0.97, 0.95, 0.94, 0.94].map((weight) => weight / 10)
const TAIL_LENGTH = 0.4
export const TAIL_SEGMENTS = TAIL_SHARES.length

/**
 * The ear's tip is set off from its base, so it moves with the head, and ear alters only the
 * distance between them. A tail factor of 0.72 makes a tail of 0.288 m.
 */
function foxJoints(params: FoxParams): Joints {
  const { headW, ear, tail } = params
  const { point } = headOf(params)
  const earBaseL = point(0.046, 0.048, -0.034)
  return tailChainJoints(
    {
      ...BODY,
      nose: point(0, -0.014, 0.16),
      occiput: point(...OCCIPUT),
      jawHinge: point(0, -0.034, -0.03),
      jawTip: point(0, -0.057, 0.127),
      earBaseL,
      earTipL: vAdd(earBaseL, vScale([0.05 * headW, 0.118, -0.006], HEAD_SCALE * ear)),
    },
    'tailBase',
    TAIL_PITCHES,
    TAIL_SHARES.map((share) => share * TAIL_LENGTH * tail),
  )
}

export const foxRig = (params: FoxParams): RigRecord =>
  buildRig({
    joints: foxJoints(params),
    unit: 0.4 / 0.76,
    headOrigin: HEAD_ORIGIN,
    bones: quadrupedBones({ tailSegs: TAIL_SEGMENTS }),
    axial: axialChain({ tailSegs: TAIL_SEGMENTS, blend: { 1: [-0.08, 0.17, 3] }, bodyTail: 0 }),
    ...pawedLimbs(),
    appendages: earAppendages([-0.003, 0.006]),
  })
