import { tailChainJoints } from '../../core/rig/quadruped-rig.ts'
import { buildRig, type RigRecord } from '../../core/rig/rig.ts'
import { smoothstep } from '../../core/scalar.ts'
import { vAdd, vNormalize, vScale, type Vec3 } from '../../core/vec.ts'
import { axialChain, earAppendages, hoofedBones, hoofedLimbs } from '../../kit/rig.ts'
import { HEAD, HEAD_ORIGIN } from './head.ts'

/** Degrees: the tail hangs. */
export const TAIL_PITCHES = [-45, -62, -72, -78, -80, -80]
export const TAIL_SEGMENTS = TAIL_PITCHES.length

/** Its hindquarters lie farther back than their numbers say: how far back, by those numbers. */
export const hindShift = (z: number): number => z - 0.1 * smoothstep(-0.1, -0.25, z)

const hind = (x: number, y: number, z: number): Vec3 => [x, y, hindShift(z)]

const EAR_BASE: Vec3 = [0.034, 0.03, -0.055]
const EAR_LENGTH = 0.145
/** Sideways, with some of the world's up. */
const EAR_WAY: Vec3 = [0.85, 0.52 * HEAD.up[1] - 0.1, 0.52 * HEAD.forward[1] - 0.14]

/** The same in every deer: warps make fawns and bucks. */
export const JOINTS = tailChainJoints(
  {
    nose: HEAD.point(0, -0.005, 0.19),
    occiput: HEAD.point(0, -0.01, -0.085),
    neckMid: [0, 0.945, 0.425],
    neckBase: [0, 0.7, 0.355],
    chestMid: [0, 0.8, 0.2],
    thoraxRear: [0, 0.81, -0.02],
    lumbarMid: hind(0, 0.83, -0.2),
    lumbosacral: hind(0, 0.845, -0.34),
    tailBase: hind(0, 0.83, -0.56),
    scapTopL: [0.055, 0.87, 0.26],
    shoulderL: [0.095, 0.64, 0.405],
    elbowL: [0.088, 0.495, 0.3],
    wristL: [0.074, 0.28, 0.345],
    mcpL: [0.07, 0.085, 0.35],
    fcoffinL: [0.07, 0.032, 0.385],
    ftoeL: [0.07, 0.003, 0.43],
    hipL: hind(0.085, 0.745, -0.38),
    kneeL: hind(0.1, 0.54, -0.285),
    hockL: hind(0.074, 0.33, -0.49),
    mtpL: hind(0.068, 0.085, -0.455),
    hcoffinL: hind(0.068, 0.031, -0.42),
    htoeL: hind(0.068, 0.003, -0.377),
    jawHinge: HEAD.point(0, -0.045, -0.035),
    jawTip: HEAD.point(0, -0.062, 0.17),
    earBaseL: HEAD.point(...EAR_BASE),
    earTipL: HEAD.point(...vAdd(EAR_BASE, vScale(vNormalize(EAR_WAY), EAR_LENGTH))),
  },
  'tailBase',
  TAIL_PITCHES,
  TAIL_PITCHES.map(() => 0.04),
)

export const deerRig = (): RigRecord =>
  buildRig({
    joints: JOINTS,
    unit: 0.92 / 0.76,
    headOrigin: HEAD_ORIGIN,
    bones: hoofedBones({ tailSegs: TAIL_SEGMENTS }),
    axial: axialChain({
      tailSegs: TAIL_SEGMENTS,
      blend: { 1: [-0.03, 0.12, 6], 3: [-0.12, 0.12, 2] },
      bodyTail: 0,
    }),
    limbs: hoofedLimbs({
      front: { tCore: 0.55, aCore: 0.055, aBody: -0.1, midX: 0 },
      hind: { tCore: 0.5, aCore: 0.022, aBody: -0.08, midX: 0.008 },
    }),
    appendages: earAppendages([-0.002, 0.004]),
    webTags: ['flankfold', 'thighfront', 'scapmuscle', 'pectoral', 'forearmweb'],
  })
