/*
 * Defines the cat's resting joints and assembles its rig from them. Points on the head go through
 * `HEAD.point`, so they follow the head's placement, while the others are given directly. `catRig`
 * extends the joints by a chain of tail joints, then describes bones, blends and limbs to
 * `buildRig`. Age and tail length are the only parameters that alter the result.
 */
import { quadrupedBones, quadrupedLimbs, tailChainJoints } from '../../core/rig/quadruped-rig.ts'
import { buildRig, type AxialBlend, type Joints, type RigRecord } from '../../core/rig/rig.ts'
import { axialChain, earAppendages } from '../../kit/rig.ts'
import { HEAD, HEAD_ORIGIN } from './head.ts'
import type { CatParams } from './variation.ts'

/** From root to tip of the left whiskers' middle, in millimetres on the head. */
export const WHISKER_BONE = { base: [10.5, -26.5, 32.5], tip: [60, -34, 46] } as const

/**
 * Pitches and lengths pair up by index, ten of each. The segment count comes from the lengths and
 * feeds both the bones and the axial chain, so a segment added to one list needs its partner in
 * the other.
 */
const TAIL_PITCHES = [-9, -18, -24, -27, -28, -26, -22, -15, -8, 0]
const TAIL_LENGTHS = [0.033, 0.032, 0.031, 0.03, 0.029, 0.029, 0.028, 0.027, 0.026, 0.025]
export const TAIL_SEGMENTS = TAIL_LENGTHS.length

/**
 * Paired joints are listed for the left side only, at positive x.
 */
export const JOINTS = {
  nose: HEAD.point(0, -19, 46),
  occiput: HEAD.point(0, -4, -38),
  neckMid: [0, 0.21, 0.13],
  neckBase: [0, 0.186, 0.102],
  chestMid: [0, 0.19, 0.052],
  thoraxRear: [0, 0.194, -0.012],
  lumbarMid: [0, 0.197, -0.07],
  lumbosacral: [0, 0.195, -0.122],
  tailBase: [0, 0.188, -0.172],
  scapTopL: [0.021, 0.221, 0.074],
  shoulderL: [0.033, 0.166, 0.103],
  elbowL: [0.03, 0.12, 0.04],
  wristL: [0.027, 0.037, 0.043],
  mcpL: [0.027, 0.0125, 0.051],
  ftoeL: [0.027, 0.005, 0.068],
  hipL: [0.032, 0.176, -0.134],
  kneeL: [0.0396, 0.1062, -0.08],
  hockL: [0.033, 0.058, -0.17],
  mtpL: [0.03, 0.0125, -0.165],
  htoeL: [0.03, 0.005, -0.148],
  jawHinge: HEAD.point(0, -19, -12),
  jawTip: HEAD.point(0, -31, 30),
  earBaseL: HEAD.point(27.5, 22, -12),
  earTipL: HEAD.point(47, 61, -19.5),
  whiskerBaseL: HEAD.point(...WHISKER_BONE.base),
  whiskerTipL: HEAD.point(...WHISKER_BONE.tip),
} as const satisfies Joints

/** Where the neck hands over to the head. A kitten's large head has less room for it. */
const NECK_BLEND: Readonly<Record<number, AxialBlend>> = { 1: [-0.1, 0.16, 4] }
/**
 * The first two numbers of entry 1 lie 0.155 apart here instead of 0.26, and entry 2 gets a blend
 * of its own.
 */
const KITTEN_NECK_BLEND: Readonly<Record<number, AxialBlend>> = {
  1: [-0.07, 0.085, 0],
  2: [-0.035, 0.035, 0.3],
}

/**
 * Without parameters this is an adult with a full tail. The factor scales every segment: a tail of
 * 0.78 shrinks the chain from 0.29 to about 0.226.
 */
export const catRig = ({ tail = 1, juv }: Partial<CatParams>): RigRecord =>
  buildRig({
    joints: tailChainJoints(
      { ...JOINTS },
      'tailBase',
      TAIL_PITCHES,
      TAIL_LENGTHS.map((length) => length * tail),
    ),
    unit: 0.245 / 0.76,
    headOrigin: HEAD_ORIGIN,
    bones: quadrupedBones({
      tailSegs: TAIL_SEGMENTS,
      extra: [
        ['whisker{S}', 'whiskerBase{S}', 'whiskerTip{S}', 'head', { region: 'head', group: 'whisk{S}' }],
      ],
    }),
    axial: axialChain({
      tailSegs: TAIL_SEGMENTS,
      blend: juv ? KITTEN_NECK_BLEND : NECK_BLEND,
      bodyTail: 0,
    }),
    limbs: quadrupedLimbs({
      front: { tCore: 0.55, aCore: 0.07, aBody: -0.24, midX: 0 },
      hind: { tCore: 0.5, aCore: 0.05, aBody: -0.13, midX: 0.008 },
    }),
    appendages: [...earAppendages([-0.005, 0.011]), { group: 'lips', bone: 'head', blend: [-0.1, 0.06] }],
    webTags: ['flankfold', 'thighfront', 'scapmuscle'],
  })
