/*
 * Places the wolf's joints and builds its rig from them. The body's joints are fixed, those of the
 * head follow the muzzle and ears through `headOf`, and the tail is laid out from pitches and
 * lengths. The sculpt reads the joints for ears, legs and tail, but the trunk and neck have
 * numbers of their own, which have to be moved by hand along with a joint.
 */
import { quadrupedBones, tailChainJoints } from '../../core/rig/quadruped-rig.ts'
import { buildRig, type Joints, type RigRecord } from '../../core/rig/rig.ts'
import { axialChain, earAppendages, pawedLimbs } from '../../kit/rig.ts'
import { HEAD_ORIGIN, headOf } from './head.ts'
import type { WolfParams } from './variation.ts'

/**
 * `neckMid` is the same place as `NECK` in `regions.ts`, from which the seam between body and head
 * is set; keep the two alike.
 */
const BODY = {
  neckMid: [0, 0.685, 0.45],
  neckBase: [0, 0.615, 0.4],
  chestMid: [0, 0.635, 0.21],
  thoraxRear: [0, 0.645, 0.03],
  lumbarMid: [0, 0.655, -0.1],
  lumbosacral: [0, 0.65, -0.21],
  tailBase: [0, 0.635, -0.31],
  scapTopL: [0.042, 0.675, 0.315],
  shoulderL: [0.076, 0.516, 0.418],
  elbowL: [0.068, 0.344, 0.29],
  wristL: [0.058, 0.125, 0.305],
  mcpL: [0.056, 0.036, 0.32],
  ftoeL: [0.056, 0.016, 0.37],
  hipL: [0.07, 0.545, -0.255],
  kneeL: [0.088, 0.33, -0.173],
  hockL: [0.068, 0.14, -0.327],
  mtpL: [0.064, 0.037, -0.315],
  htoeL: [0.064, 0.016, -0.268],
} as const satisfies Joints

/** Degrees above level, and metres. */
const TAIL = {
  pitches: [-14, -24, -31, -37, -41, -44, -45, -45],
  lengths: [0.06, 0.057, 0.054, 0.051, 0.048, 0.045, 0.042, 0.039],
}
/**
 * `pitches` needs as many entries as `lengths`, since the bones and the tail's sculpt both count
 * by this.
 */
export const TAIL_SEGMENTS = TAIL.lengths.length

function wolfJoints({ muzzle, ear, tail }: WolfParams): Joints {
  // Wide heads have their joints where narrow ones do.
  const { point } = headOf({ muzzle, headW: 1 })
  // With `ear` 1 the left tip is at 0.084, 0.13, −0.054 in the head's numbers. With `tail` 1 the
  // lengths add up to 1.08 × 0.396, about 0.43 metres.
  return tailChainJoints(
    {
      ...BODY,
      nose: point(0, -0.012, 0.155),
      occiput: point(0, 0.02, -0.095),
      jawHinge: point(0, -0.035, -0.035),
      jawTip: point(0, -0.058, 0.128),
      earBaseL: point(0.054, 0.046, -0.048),
      earTipL: point(0.054 + 0.03 * ear, 0.046 + 0.084 * ear, -0.048 - 0.006 * ear),
    },
    'tailBase',
    TAIL.pitches,
    TAIL.lengths.map((length) => 1.08 * tail * length),
  )
}

export const wolfRig = (params: WolfParams): RigRecord =>
  buildRig({
    joints: wolfJoints(params),
    unit: 0.75 / 0.76,
    headOrigin: HEAD_ORIGIN,
    bones: quadrupedBones({ tailSegs: TAIL_SEGMENTS }),
    axial: axialChain({ tailSegs: TAIL_SEGMENTS, blend: { 1: [-0.07, 0.16, 2] }, bodyTail: 0 }),
    ...pawedLimbs(),
    appendages: earAppendages([-0.006, 0.014]),
  })
