import { quadrupedBones, tailChainJoints } from '../../core/rig/quadruped-rig.ts'
import { buildRig, type RigRecord } from '../../core/rig/rig.ts'
import { axialChain, earAppendages, pawedLimbs } from '../../kit/rig.ts'
import { HEAD_ORIGIN } from './head.ts'

const TAIL_PITCHES = [-22, -38, -52, -60, -62, -58, -48, -32, -12, 10]
const TAIL_LENGTHS = [0.07, 0.074, 0.075, 0.075, 0.074, 0.073, 0.071, 0.069, 0.067, 0.065]

export const JOINTS = tailChainJoints(
  {
    nose: [0, 0.772, 0.7],
    occiput: [0, 0.79, 0.525],
    neckMid: [0, 0.716, 0.45],
    neckBase: [0, 0.63, 0.34],
    chestMid: [0, 0.648, 0.16],
    thoraxRear: [0, 0.668, -0.03],
    lumbarMid: [0, 0.68, -0.225],
    lumbosacral: [0, 0.668, -0.41],
    tailBase: [0, 0.655, -0.595],
    scapTopL: [0.045, 0.706, 0.286],
    shoulderL: [0.08, 0.536, 0.386],
    elbowL: [0.078, 0.346, 0.256],
    wristL: [0.068, 0.126, 0.276],
    mcpL: [0.066, 0.038, 0.306],
    ftoeL: [0.066, 0.016, 0.353],
    hipL: [0.072, 0.572, -0.46],
    kneeL: [0.09, 0.34, -0.345],
    hockL: [0.078, 0.172, -0.54],
    mtpL: [0.074, 0.038, -0.51],
    htoeL: [0.074, 0.016, -0.46],
    jawHinge: [0, 0.755, 0.58],
    jawTip: [0, 0.73, 0.66],
    earBaseL: [0.052, 0.83, 0.552],
    earTipL: [0.08, 0.853, 0.548],
  },
  'tailBase',
  TAIL_PITCHES,
  TAIL_LENGTHS,
)

const TAIL_SEGMENTS = TAIL_LENGTHS.length

export const cheetahRig = (): RigRecord =>
  buildRig({
    joints: JOINTS,
    bones: quadrupedBones({ tailSegs: TAIL_SEGMENTS }),
    axial: axialChain({ tailSegs: TAIL_SEGMENTS, blend: { 1: [-0.035, 0.08] } }),
    ...pawedLimbs(),
    headOrigin: HEAD_ORIGIN,
    appendages: earAppendages([-0.003, 0.005]),
  })
