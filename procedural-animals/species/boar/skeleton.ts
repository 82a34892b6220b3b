/*
 * Places the boar's joints and builds its rig from them. Joints are told for the left side or the
 * middle line, in metres on the body, with those of the head given through HEAD. Only the ears
 * depend on the drawn parameters.
 */
import { tailChainJoints } from '../../core/rig/quadruped-rig.ts'
import { buildRig, type Joints, type RigRecord } from '../../core/rig/rig.ts'
import { vAdd, vNormalize, vScale } from '../../core/vec.ts'
import { axialChain, earAppendages, hoofedBones, hoofedLimbs } from '../../kit/rig.ts'
import { HEAD, HEAD_ORIGIN } from './head.ts'
import type { BoarParams } from './variation.ts'

/** Degrees: the tail hangs. */
export const TAIL_PITCHES = [-35, -60, -72, -78, -82, -84]
/**
 * The bones, the axial chain, the tail's cones and its mesh region all count by this. The second
 * list of six numbers in boarJoints needs one entry for each pitch.
 */
export const TAIL_SEGMENTS = TAIL_PITCHES.length

const EAR_BASE = HEAD.point(0.076, 0.066, -0.11)
/**
 * The ear's direction is normalized before this is applied, so earSpread tilts the ear without
 * stretching it: from about 23 to 36 degrees off upright.
 */
const EAR_LENGTH = 0.125

/** The same in every boar but for the ears: warps make piglets and yearlings. */
const boarJoints = ({ earSpread }: BoarParams): Joints =>
  tailChainJoints(
    {
      nose: HEAD.point(0, -0.018, 0.305),
      occiput: HEAD.point(0, 0, -0.15),
      neckMid: [0, 0.575, 0.3],
      neckBase: [0, 0.57, 0.2],
      chestMid: [0, 0.575, 0.07],
      thoraxRear: [0, 0.575, -0.1],
      lumbarMid: [0, 0.565, -0.25],
      lumbosacral: [0, 0.55, -0.37],
      tailBase: [0, 0.535, -0.535],
      scapTopL: [0.062, 0.68, 0.185],
      shoulderL: [0.1, 0.475, 0.27],
      elbowL: [0.1, 0.305, 0.17],
      wristL: [0.085, 0.145, 0.18],
      mcpL: [0.078, 0.058, 0.19],
      fcoffinL: [0.078, 0.027, 0.212],
      ftoeL: [0.078, 0.002, 0.25],
      hipL: [0.085, 0.5, -0.38],
      kneeL: [0.1, 0.31, -0.27],
      hockL: [0.075, 0.16, -0.42],
      mtpL: [0.07, 0.056, -0.405],
      hcoffinL: [0.07, 0.027, -0.385],
      htoeL: [0.07, 0.002, -0.347],
      jawHinge: HEAD.point(0, -0.075, -0.07),
      jawTip: HEAD.point(0, -0.088, 0.255),
      earBaseL: EAR_BASE,
      earTipL: vAdd(EAR_BASE, vScale(vNormalize([0.42 + 0.3 * earSpread, 1, -0.05]), EAR_LENGTH)),
    },
    'tailBase',
    TAIL_PITCHES,
    [0.04, 0.04, 0.04, 0.038, 0.036, 0.034],
  )

/**
 * The web tags are names of shapes in the sculpting code and have to match them letter for letter.
 * The head's origin is the one that HEAD is built on, so rig and sculpture agree.
 */
export const boarRig = (params: BoarParams): RigRecord =>
  buildRig({
    joints: boarJoints(params),
    unit: 0.75 / 0.76,
    headOrigin: HEAD_ORIGIN,
    bones: hoofedBones({ tailSegs: TAIL_SEGMENTS }),
    axial: axialChain({
      tailSegs: TAIL_SEGMENTS,
      blend: { 1: [-0.07, 0.2, 2.5], 2: [-0.07, 0.07, 3], 3: [-0.06, 0.06, 0] },
      bodyTail: 0,
    }),
    limbs: hoofedLimbs({
      front: { tCore: 0.5, aCore: 0.05, aBody: -0.1, midX: 0 },
      hind: { tCore: 0.45, aCore: 0.022, aBody: -0.11, midX: 0.008 },
    }),
    appendages: earAppendages([-0.006, 0.02]),
    webTags: ['flankfold', 'thighfront', 'scapmuscle', 'pectoral', 'forearmweb'],
  })
