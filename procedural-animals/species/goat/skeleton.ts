/*
 * Places the goat's joints and builds its rig from them. `goatJoints` lists the middle and left
 * joints, with ears and tail worked out from the traits, and `goatRig` adds the bones, the
 * blending along the body and the limbs. The sculpting code reads the same joints and attaches its
 * shapes to these bones by name, so positions and names must agree on both sides.
 */
import { tailChainJoints } from '../../core/rig/quadruped-rig.ts'
import { buildRig, type Joints, type RigRecord } from '../../core/rig/rig.ts'
import { vAdd, vLerp, type Vec3 } from '../../core/vec.ts'
import { axialChain, earAppendages, hoofedBones, hoofedLimbs } from '../../kit/rig.ts'
import { HEAD, HEAD_ORIGIN, headOf, NECK } from './head.ts'
import { isKid, type GoatParams } from './variation.ts'

// The tail stands up, the more so toward its tip.
const TAIL_PITCHES = [28, 42, 55, 62, 66]
/**
 * Goes entry by entry with the pitches above, and its count sets the number of tail bones, so both
 * lists must grow or shrink together.
 */
const TAIL_LENGTHS = [0.035, 0.032, 0.03, 0.028, 0.026]
const TAIL_SEGMENTS = TAIL_LENGTHS.length

/** How far ahead of the rump the hind legs and the udder sit. */
export const hindShift = (params: GoatParams): number => (isKid(params) ? 0.095 : 0.07)

export function goatJoints(params: GoatParams): Joints {
  // Nose, jaw tip and beard come from this frame, which depends on the goat. The ear bases and the
  // jaw hinge use the fixed `HEAD`.
  const head = headOf(params)
  const hind = hindShift(params)
  const lop = params.ear === 'lop'
  const earBase = lop ? HEAD.point(0.048, 0.02, -0.07) : HEAD.point(0.048, 0.026, -0.06)
  // Lies 0.005 behind the root of the sculpted strands. The tip hangs at least 0.03 below it, so
  // the beard's bone keeps a length even on a goat without a beard.
  const beardTop = head.point(0, -0.094, 0.115)
  return tailChainJoints(
    {
      nose: head.point(0, -0.024, 0.205),
      occiput: NECK.occiput,
      neckMid: NECK.middle,
      neckBase: NECK.base,
      chestMid: [0, 0.668, 0.17],
      thoraxRear: [0, 0.692, 0.015],
      lumbarMid: [0, 0.702, -0.1],
      lumbosacral: [0, 0.707, -0.215],
      tailBase: [0, 0.71, -0.4],
      scapTopL: [0.055, 0.745, 0.265],
      shoulderL: [0.088, 0.53, 0.372],
      elbowL: [0.083, 0.405, 0.245],
      wristL: [0.07, 0.21, 0.252],
      mcpL: [0.064, 0.07, 0.256],
      fcoffinL: [0.064, 0.03, 0.279],
      ftoeL: [0.064, 0.002, 0.323],
      hipL: [0.078, 0.63, -0.36 + hind],
      kneeL: [0.093, 0.45, -0.24 + hind],
      hockL: [0.066, 0.25, -0.44 + hind],
      mtpL: [0.06, 0.075, -0.442 + hind],
      hcoffinL: [0.06, 0.031, -0.419 + hind],
      htoeL: [0.06, 0.002, -0.374 + hind],
      jawHinge: HEAD.point(0, -0.045, -0.02),
      jawTip: head.point(0, -0.078, 0.185),
      earBaseL: earBase,
      earTipL: lop ? lopEarTip(earBase, params) : erectEarTip(earBase, params),
      beardTop,
      beardTip: vAdd(beardTop, [0, -Math.max(0.03, params.beard), -0.01]),
      udderTop: [0, 0.44, -0.34 + hind],
      udderBot: [0, 0.3, -0.325 + hind],
    },
    'tailBase',
    TAIL_PITCHES,
    TAIL_LENGTHS,
  )
}

function lopEarTip(base: Vec3, params: GoatParams): Vec3 {
  // Both factors apply at once: a Boer kid gets 0.82 × 0.9 = 0.738, so its ear hangs 0.166 instead
  // of 0.225.
  const size = (isKid(params) ? 0.82 : 1) * (params.variant === 'boer' ? 0.9 : 1)
  return vAdd(base, [0.1 * size, -0.225 * size, -0.05 * size])
}

/** A kid's ears are large, and never hang. */
function erectEarTip(base: Vec3, params: GoatParams): Vec3 {
  // A kid's lift is never below 0.6, which puts the tip at least at -0.015 + 0.066 = 0.051 in the
  // head's frame, well above the base at 0.026.
  const lift = isKid(params) ? Math.max(0.6, params.earLift) : params.earLift
  const tip = HEAD.point(0.2 - 0.02 * lift, -0.015 + 0.11 * lift, -0.02 + 0.02 * lift)
  // A fraction above 1 goes past the tip in the same direction, making the ear 15% longer.
  return isKid(params) ? vLerp(base, tip, 1.15) : tip
}

/**
 * The udder and beard bones exist in every goat, whether or not anything is sculpted on them. The
 * `webTags` are matched by name with the tags that the sculpting code gives its shapes.
 */
export function goatRig(params: GoatParams): RigRecord {
  return buildRig({
    joints: goatJoints(params),
    bones: hoofedBones({
      tailSegs: TAIL_SEGMENTS,
      extra: [
        ['udder', 'udderTop', 'udderBot', 'pelvis', { region: 'torso', group: 'udder' }],
        ['beard', 'beardTop', 'beardTip', 'jaw', { region: 'jaw', group: 'jaw' }],
      ],
    }),
    axial: axialChain({
      tailSegs: TAIL_SEGMENTS,
      blend: { 1: [-0.05, 0.14, 4.5], 3: params.variant === 'boer' ? [-0.11, 0.11, 0] : [-0.15, 0.15, 0] },
      bodyTail: 0,
    }),
    limbs: hoofedLimbs({
      front: { tCore: 0.5, aCore: 0.05, aBody: -0.15, midX: 0 },
      hind: { tCore: 0.45, aCore: 0.022, aBody: -0.11, midX: 0.008 },
    }),
    unit: 1.03,
    headOrigin: HEAD_ORIGIN,
    appendages: [
      ...earAppendages(params.ear === 'lop' ? [-0.03, 0.05] : [-0.002, 0.004]),
      { group: 'udder', bone: 'udder', blend: [-0.004, 0.02] },
    ],
    webTags: ['flankfold', 'thighfront', 'scapmuscle', 'pectoral', 'forearmweb'],
  })
}
