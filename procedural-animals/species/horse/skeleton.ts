/*
 * Sets the horse's joints in metres and builds its rig from them. The ground is at y 0, z runs
 * toward the head, and paired joints are given for the left side only. Joints of the head go
 * through HEAD.point, so they follow when the head is placed differently. The tail chain is worked
 * out from tailBase with one pitch and one length per segment. The seam in regions.ts hangs on the
 * occiput, so moving that joint moves the seam too.
 */
import { tailChainJoints } from '../../core/rig/quadruped-rig.ts'
import { buildRig, type RigRecord } from '../../core/rig/rig.ts'
import { axialChain, earAppendages, hoofedBones, hoofedLimbs } from '../../kit/rig.ts'
import { HEAD, HEAD_ORIGIN } from './head.ts'

/** Degrees: it drops from the croup and hangs. */
export const TAIL_PITCHES = [-25, -50, -66, -76, -82, -86, -88, -89, -89, -89]
/** The last four segments are hair alone. */
const TAIL_LENGTHS = [0.085, 0.08, 0.075, 0.07, 0.065, 0.06, 0.12, 0.12, 0.12, 0.12]
/**
 * Bones and axial chain both take this count, and TAIL_PITCHES needs as many entries. The first
 * six lengths, 0.435 m together, are the dock.
 */
const TAIL_SEGMENTS = TAIL_LENGTHS.length

/** The same in every horse: individuals and foals differ in their warps. */
export const JOINTS = tailChainJoints(
  {
    nose: HEAD.point(0, 0, 0.4),
    occiput: HEAD.point(0, -0.06, -0.19),
    neckMid: [0, 1.63, 0.97],
    neckBase: [0, 1.19, 0.74],
    chestMid: [0, 1.4, 0.4],
    thoraxRear: [0, 1.43, 0.02],
    lumbarMid: [0, 1.46, -0.24],
    lumbosacral: [0, 1.47, -0.44],
    tailBase: [0, 1.46, -0.8],
    scapTopL: [0.1, 1.47, 0.5],
    shoulderL: [0.165, 1.14, 0.77],
    elbowL: [0.16, 0.9, 0.6],
    wristL: [0.13, 0.5, 0.63],
    mcpL: [0.125, 0.17, 0.64],
    fcoffinL: [0.125, 0.066, 0.713],
    ftoeL: [0.125, 0.004, 0.8],
    hipL: [0.155, 1.23, -0.62],
    kneeL: [0.185, 0.94, -0.36],
    hockL: [0.13, 0.55, -0.61],
    mtpL: [0.12, 0.175, -0.585],
    hcoffinL: [0.12, 0.068, -0.515],
    htoeL: [0.12, 0.004, -0.435],
    // Where tack and riders go.
    saddle: [0, 1.625, 0.21],
    seat: [0, 1.745, 0.19],
    stirrupL: [0.3, 1.02, 0.24],
    jawHinge: HEAD.point(0, -0.04, -0.1),
    jawTip: HEAD.point(0, -0.1, 0.39),
    earBaseL: HEAD.point(0.058, 0.06, -0.185),
    earTipL: HEAD.point(0.085, 0.205, -0.225),
  },
  'tailBase',
  TAIL_PITCHES,
  TAIL_LENGTHS,
)

/**
 * The webTags are names given to shapes in sculpt-body.ts and sculpt-legs.ts, so a shape renamed
 * there must be renamed here.
 */
export const horseRig = (): RigRecord =>
  buildRig({
    joints: JOINTS,
    unit: 2.14,
    headOrigin: HEAD_ORIGIN,
    bones: hoofedBones({ tailSegs: TAIL_SEGMENTS }),
    axial: axialChain({
      tailSegs: TAIL_SEGMENTS,
      blend: { 1: [-0.004, 0.139, 0.5], 3: [-0.12, 0.12, 2] },
      bodyTail: 0,
    }),
    limbs: hoofedLimbs({
      front: { tCore: 0.55, aCore: 0.07, aBody: -0.13, midX: 0 },
      hind: { tCore: 0.5, aCore: 0.022, aBody: -0.08, midX: 0.008 },
    }),
    appendages: earAppendages([-0.003, 0.005]),
    webTags: ['flankfold', 'thighfront', 'scapmuscle', 'pectoral', 'forearmweb'],
  })
