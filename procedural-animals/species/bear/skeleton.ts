/*
 * Turns a bear's parameters into its rig: joints, bones, limbs and ears. Trunk and legs have fixed
 * joints, whereas the joints of head, ears and tail are worked out for each individual; bearRig
 * hands them to buildRig with the bone lists and skinning settings.
 */
import { quadrupedBones, quadrupedLimbs, tailChainJoints } from '../../core/rig/quadruped-rig.ts'
import { buildRig, type Joints, type RigRecord } from '../../core/rig/rig.ts'
import { axialChain, earAppendages } from '../../kit/rig.ts'
import { HEAD_ORIGIN, headOf } from './head.ts'
import type { BearParams } from './variation.ts'

/**
 * Metres, with y up from the ground, z toward the head and positive x to the animal's left. Paired
 * joints are given for the left side alone.
 */
const BODY = {
  neckMid: [0, 0.79, 0.49],
  neckBase: [0, 0.81, 0.35],
  chestMid: [0, 0.845, 0.14],
  thoraxRear: [0, 0.835, -0.04],
  lumbarMid: [0, 0.825, -0.2],
  lumbosacral: [0, 0.815, -0.34],
  tailBase: [0, 0.78, -0.48],
  scapTopL: [0.075, 0.9, 0.2],
  shoulderL: [0.152, 0.635, 0.38],
  elbowL: [0.167, 0.38, 0.205],
  wristL: [0.157, 0.078, 0.275],
  mcpL: [0.157, 0.034, 0.395],
  ftoeL: [0.157, 0.012, 0.515],
  hipL: [0.115, 0.77, -0.32],
  kneeL: [0.175, 0.4, -0.195],
  hockL: [0.157, 0.09, -0.41],
  mtpL: [0.157, 0.034, -0.24],
  htoeL: [0.157, 0.012, -0.145],
} as const satisfies Joints

/**
 * The angles and lengths given to tailChainJoints have one entry per segment, and `tail` in
 * sculpt-body.ts uses three joints, so a new count means changing those as well.
 */
const TAIL_SEGMENTS = 2

function bearJoints({ muzzle, headW, ear, tail }: BearParams): Joints {
  // Of a wide head only the ears stand farther apart.
  const { point } = headOf({ muzzle, headW: 1 })
  // `point` was made with a width of 1, so the width is applied here by hand: a headW of 1.1 puts
  // the ear's base at 0.134. The tip adds 0.03 * ear to that and so moves out with it.
  const earBase = 0.122 * headW
  return tailChainJoints(
    {
      ...BODY,
      nose: point(0, -0.012, 0.215),
      occiput: point(0, 0.025, -0.125),
      jawHinge: point(0, -0.045, -0.04),
      jawTip: point(0, -0.08, 0.172),
      earBaseL: point(earBase, 0.082, -0.05),
      earTipL: point(earBase + 0.03 * ear, 0.082 + 0.062 * ear, -0.05 - 0.012 * ear),
    },
    'tailBase',
    [-40, -62],
    [0.055 * tail, 0.05 * tail],
  )
}

function bearLimbs() {
  const limbs = quadrupedLimbs({
    front: { tCore: 0.68, aCore: 0.08, aBody: -0.06, midX: 0 },
    hind: { tCore: 0.75, aCore: 0.07, aBody: -0.14, midX: 0.008 },
  })
  // The wrist lies low: the lower arm's skin belongs to the arm.
  limbs.FL.distal = ['fpawL']
  // Must stay the same as the left, or the two forelegs would be skinned differently.
  limbs.FR.distal = ['fpawR']
  return limbs
}

export const bearRig = (params: BearParams): RigRecord =>
  buildRig({
    joints: bearJoints(params),
    unit: 1 / 0.76,
    headOrigin: HEAD_ORIGIN,
    bones: quadrupedBones({ tailSegs: TAIL_SEGMENTS }),
    axial: axialChain({ tailSegs: TAIL_SEGMENTS, blend: { 1: [0, 0.16, 1.5] }, bodyTail: 0 }),
    limbs: bearLimbs(),
    appendages: earAppendages([-0.012, 0.018]),
    webTags: ['flankfold', 'thighfront', 'scapmuscle', 'armpit'],
  })
