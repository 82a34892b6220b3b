/*
 * Lays out the rabbit's joints in its crouch and builds the rig from them. The rear joints of the
 * spine are written for a flat back and then raised by `archBack`: not at all ahead of z 0.03, and
 * by the full 0.037 behind z -0.09, so the lumbosacral joint goes from 0.135 to 0.172. Of the
 * parameters, the ears' hang and length shape the joints, and `hindField` the hold of the hind
 * legs.
 */
import { quadrupedBones, quadrupedLimbs, tailChainJoints } from '../../core/rig/quadruped-rig.ts'
import { buildRig, type Joints, type RigRecord } from '../../core/rig/rig.ts'
import { smoothstep } from '../../core/scalar.ts'
import { vAdd, vScale, type Vec3 } from '../../core/vec.ts'
import { axialChain, earAppendages } from '../../kit/rig.ts'
import { HEAD_ORIGIN } from './head.ts'
import type { RabbitParams } from './variation.ts'

/** Lifts a place of the trunk as the back arches toward the rump. */
export const archBack = ([x, y, z]: Vec3): Vec3 => [x, y + 0.037 * smoothstep(0.03, -0.09, z), z]

export const NECK = {
  base: [0, 0.184, 0.076],
  middle: [0, 0.205, 0.097],
  occiput: [0, 0.23, 0.115],
} as const satisfies Record<string, Vec3>

/**
 * An upright tip is measured from here, so it moves with the base and `earLen` stretches it: at
 * 0.92 it stands 0.080 above the base instead of 0.087. The hanging tip is a fixed place that
 * neither changes.
 */
const EAR_BASE: Vec3 = [0.012, 0.238, 0.122]
/**
 * One pitch for each length in `TAIL_LENGTHS`; add or remove segments in both lists.
 */
const TAIL_PITCHES = [-12, -24, -36]
const TAIL_LENGTHS = [0.016, 0.016, 0.014]
const TAIL_SEGMENTS = TAIL_LENGTHS.length

/** Crouched: the hind feet lie on the ground up to the hocks. */
const rabbitJoints = ({ lop, earLen }: RabbitParams): Joints =>
  tailChainJoints(
    {
      nose: [0, 0.2, 0.191],
      occiput: NECK.occiput,
      neckMid: NECK.middle,
      neckBase: NECK.base,
      chestMid: [0, 0.17, 0.05],
      thoraxRear: [0, 0.171, -0.003],
      lumbarMid: archBack([0, 0.163, -0.052]),
      lumbosacral: archBack([0, 0.135, -0.092]),
      tailBase: archBack([0, 0.084, -0.146]),
      scapTopL: [0.024, 0.178, 0.058],
      shoulderL: [0.036, 0.126, 0.1],
      elbowL: [0.05, 0.076, 0.064],
      wristL: [0.045, 0.022, 0.079],
      mcpL: [0.043, 0.0075, 0.094],
      ftoeL: [0.043, 0.004, 0.111],
      hipL: [0.031, 0.125, -0.086],
      kneeL: [0.05, 0.0762, -0.0277],
      hockL: [0.044, 0.0234, -0.0981],
      mtpL: [0.044, 0.0085, -0.048],
      htoeL: [0.043, 0.0045, -0.02],
      snoutBase: [0, 0.208, 0.174],
      jawHinge: [0, 0.206, 0.13],
      jawTip: [0, 0.185, 0.171],
      earBaseL: EAR_BASE,
      earTipL: lop ? [0.05, 0.15, 0.136] : vAdd(EAR_BASE, vScale([0.017, 0.087, -0.02], earLen)),
    },
    'tailBase',
    TAIL_PITCHES,
    TAIL_LENGTHS,
  )

/**
 * `TAIL_SEGMENTS` goes to both the bones and the axial chain, which have to agree with the joints
 * made above. A given `hindField` replaces the default record whole and isn't merged with it.
 */
export const rabbitRig = (params: RabbitParams): RigRecord =>
  buildRig({
    joints: rabbitJoints(params),
    bones: quadrupedBones({
      tailSegs: TAIL_SEGMENTS,
      // It twitches with the nose.
      extra: [['snout', 'snoutBase', 'nose', 'head', { region: 'head', group: 'snout' }]],
    }),
    axial: axialChain({
      tailSegs: TAIL_SEGMENTS,
      blend: { 1: [-0.25, 0.3, 1], 2: [-0.12, 0.12], 8: [0.03, 0.09] },
    }),
    limbs: quadrupedLimbs({
      front: { tCore: 0.9, aCore: 0.07, aBody: 0.05, midX: 0 },
      hind: params.hindField ?? { tCore: 1, aCore: 0.12, aBody: 0.1, midX: 0.01 },
    }),
    unit: 0.18,
    headOrigin: HEAD_ORIGIN,
    appendages: [...earAppendages([-0.06, 0.08]), { group: 'snout', bone: 'snout', blend: [-0.004, 0.01] }],
    webTags: ['flankfold', 'scapmuscle'],
  })
