/*
 * Turns a dog's parameters into its rig. Joint positions come from a shared front half, a body for
 * the variant and the head's own frame, and a tail is then grown from its base out of pitches and
 * segment lengths. The finished joints go to buildRig together with bones, axial chain, limbs and
 * ears, where the number of tail segments must agree throughout.
 */
import { quadrupedBones, tailChainJoints } from '../../core/rig/quadruped-rig.ts'
import { buildRig, type Joints, type RigRecord } from '../../core/rig/rig.ts'
import { vAdd, type Vec3 } from '../../core/vec.ts'
import { axialChain, earAppendages, pawedLimbs } from '../../kit/rig.ts'
import { HEAD_ORIGIN, headOf } from './head.ts'
import type { DogParams } from './variation.ts'
import { variantOf, type DogVariant } from './variants.ts'

/**
 * Serves as the default for the front half. Paired joints are given for the left side alone, and a
 * body may replace some of them, as the terrier does with shoulder blade, shoulder and elbow.
 */
const FRONT = {
  neckMid: [0, 0.556, 0.405],
  neckBase: [0, 0.5, 0.33],
  chestMid: [0, 0.51, 0.17],
  thoraxRear: [0, 0.514, 0.02],
  scapTopL: [0.034, 0.54, 0.255],
  shoulderL: [0.06, 0.41, 0.335],
  elbowL: [0.054, 0.27, 0.238],
  wristL: [0.047, 0.1, 0.247],
  mcpL: [0.046, 0.029, 0.259],
  ftoeL: [0.046, 0.012, 0.299],
} as const satisfies Joints

/**
 * The first two groups have no default in FRONT, so a body has to supply them. The last group is
 * optional and replaces what FRONT says.
 */
type BodyJoint =
  | ('lumbarMid' | 'lumbosacral' | 'tailBase')
  | ('hipL' | 'kneeL' | 'hockL' | 'mtpL' | 'htoeL')
  | ('scapTopL' | 'shoulderL' | 'elbowL')

interface Body {
  /**
   * Partial is there for the optional front joints, but it also lets a forgotten hip or tail base
   * compile, because dogJoints casts this to a full record.
   */
  joints: Partial<Record<BodyJoint, Vec3>>
  /** Degrees above level, from root to tip, and metres. */
  tail: { pitches: readonly number[]; length: number }
}

/**
 * A tail needs one pitch for each entry of TAIL_SHARES, eight at present. The type accepts lists
 * of other lengths, so change both together.
 */
const BODIES: Readonly<Record<DogVariant, Body>> = {
  shepherd: {
    joints: {
      lumbarMid: [0, 0.505, -0.1],
      lumbosacral: [0, 0.488, -0.205],
      tailBase: [0, 0.468, -0.285],
      hipL: [0.056, 0.41, -0.24],
      kneeL: [0.07, 0.245, -0.165],
      hockL: [0.055, 0.105, -0.318],
      mtpL: [0.052, 0.03, -0.305],
      htoeL: [0.052, 0.012, -0.267],
    },
    tail: { pitches: [-20, -32, -40, -45, -47, -47, -45, -41], length: 0.39 },
  },
  retriever: {
    joints: {
      lumbarMid: [0, 0.512, -0.095],
      lumbosacral: [0, 0.505, -0.195],
      tailBase: [0, 0.498, -0.27],
      hipL: [0.058, 0.425, -0.23],
      kneeL: [0.072, 0.252, -0.158],
      hockL: [0.056, 0.105, -0.295],
      mtpL: [0.053, 0.03, -0.283],
      htoeL: [0.053, 0.012, -0.245],
    },
    tail: { pitches: [-10, -16, -20, -23, -25, -26, -26, -25], length: 0.36 },
  },
  terrier: {
    joints: {
      lumbarMid: [0, 0.515, -0.09],
      lumbosacral: [0, 0.51, -0.185],
      tailBase: [0, 0.505, -0.255],
      hipL: [0.056, 0.43, -0.215],
      kneeL: [0.068, 0.26, -0.145],
      hockL: [0.054, 0.108, -0.268],
      mtpL: [0.051, 0.03, -0.258],
      htoeL: [0.051, 0.012, -0.22],
      scapTopL: [0.034, 0.53, 0.255],
      shoulderL: [0.06, 0.398, 0.333],
      elbowL: [0.054, 0.264, 0.232],
    },
    tail: { pitches: [38, 52, 62, 68, 70, 70, 68, 64], length: 0.3 },
  },
}

/**
 * The weights add up to 7.8, so the shares add up to 1 and the tail keeps its whole length while
 * its segments shorten towards the tip. For the shepherd's 0.39 with a tail factor of 1, the first
 * segment is about 0.057 and the last about 0.041.
 */
const TAIL_SHARES = [1.14, 1.09, 1.04, 0.99, 0.95, 0.91, 0.86, 0.82].map((weight) => weight / 7.8)
export const TAIL_SEGMENTS = TAIL_SHARES.length

/** On the head. */
const EARS: Readonly<Record<DogParams['earType'], { base: Vec3; toTip: Vec3 }>> = {
  prick: { base: [0.04, 0.045, -0.037], toTip: [0.034, 0.116, -0.012] },
  drop: { base: [0.05, 0.036, -0.026], toTip: [0.026, -0.08, 0.034] },
  button: { base: [0.043, 0.047, -0.036], toTip: [0.028, -0.004, 0.04] },
}

/**
 * Later spreads win, so the body's joints must follow FRONT or the terrier would lose its own
 * shoulder. An unknown variant gets the shepherd's body through variantOf, so the lookup doesn't
 * fail.
 */
function dogJoints(params: DogParams): Joints {
  const { point } = headOf(params)
  const { joints, tail } = BODIES[variantOf(params.variant)]
  const { base, toTip } = EARS[params.earType]
  const earBaseL = point(...base)
  // This offset is added to the ear's base after that has been placed by the head's frame, so it
  // needs its own scaling: all three axes by the ear's size, and x also by the head's width.
  const [x, y, z] = toTip
  return tailChainJoints(
    {
      ...FRONT,
      ...(joints as Record<BodyJoint, Vec3>),
      nose: point(0, -0.014, 0.158),
      occiput: point(0, 0.02, -0.095),
      jawHinge: point(0, -0.034, -0.03),
      jawTip: point(0, -0.06, 0.13),
      tongueBase: point(0, -0.046, 0.02),
      tongueTip: point(0, -0.05, 0.118),
      earBaseL,
      earTipL: vAdd(earBaseL, [x * params.ear * params.headW, y * params.ear, z * params.ear]),
    },
    'tailBase',
    tail.pitches,
    TAIL_SHARES.map((share) => share * params.tail * tail.length),
  )
}

/**
 * Bones and axial chain both take TAIL_SEGMENTS, so they match the joints made by dogJoints. The
 * tongue is an extra bone hung from the jaw, and so follows it.
 */
export const dogRig = (params: DogParams): RigRecord =>
  buildRig({
    joints: dogJoints(params),
    unit: 0.6 / 0.76,
    headOrigin: HEAD_ORIGIN,
    bones: quadrupedBones({
      tailSegs: TAIL_SEGMENTS,
      extra: [['tongue', 'tongueBase', 'tongueTip', 'jaw', { region: 'jaw', group: 'jaw' }]],
    }),
    axial: axialChain({
      tailSegs: TAIL_SEGMENTS,
      blend: { 1: [-0.09, 0.18, 3] },
      cascade: { 1: 0.25 },
      bodyTail: params.variant === 'terrier' ? 1 : 0,
    }),
    ...pawedLimbs(),
    appendages: earAppendages(params.earType === 'prick' ? [-0.003, 0.006] : [-0.006, 0.01]),
  })
