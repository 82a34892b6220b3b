/*
 * Fixes the cow's joints in metres and builds the rig that the sculpting and meshing code reads.
 * Places on the head are given in its own frame and converted by `HEAD.point`, so they move with
 * the head's pose. Only midline and left joints are written out. Shapes and mesh boxes are
 * measured from these points, so moving one shifts the surface too.
 */
import { tailChainJoints } from '../../core/rig/quadruped-rig.ts'
import { buildRig, type RigRecord } from '../../core/rig/rig.ts'
import { vAdd } from '../../core/vec.ts'
import { axialChain, earAppendages, hoofedBones, hoofedLimbs } from '../../kit/rig.ts'
import { HEAD, HEAD_ORIGIN } from './head.ts'

/** Degrees: it drops from the rump and hangs. */
export const TAIL_PITCHES = [-38, -68, -80, -85, -87, -88, -89, -89, -90, -90, -90, -90]
/** The last two segments carry the switch. */
const TAIL_LENGTHS = [0.075, 0.072, 0.07, 0.068, 0.066, 0.064, 0.062, 0.06, 0.058, 0.056, 0.16, 0.16]
/**
 * Pitches and lengths pair up by index and need equal counts. Twelve segments give joints `tail0`
 * to `tail12`, numbers that the tail's sculpting and meshing use directly.
 */
const TAIL_SEGMENTS = TAIL_LENGTHS.length

const EAR_BASE = HEAD.point(0.085, 0.01, -0.125)

/** The same in every cow: breeds differ in their shapes and warps. */
export const JOINTS = tailChainJoints(
  {
    nose: HEAD.point(0, -0.01, 0.37),
    occiput: HEAD.point(0, -0.035, -0.14),
    neckMid: [0, 1.3, 0.9],
    neckBase: [0, 1.2, 0.64],
    chestMid: [0, 1.3, 0.34],
    thoraxRear: [0, 1.33, 0],
    lumbarMid: [0, 1.355, -0.27],
    lumbosacral: [0, 1.37, -0.5],
    tailBase: [0, 1.37, -0.88],
    scapTopL: [0.12, 1.36, 0.42],
    shoulderL: [0.19, 1, 0.74],
    elbowL: [0.18, 0.72, 0.58],
    wristL: [0.155, 0.4, 0.63],
    mcpL: [0.15, 0.13, 0.65],
    fcoffinL: [0.15, 0.052, 0.705],
    ftoeL: [0.15, 0.004, 0.785],
    hipL: [0.2, 1.2, -0.6],
    kneeL: [0.235, 0.8, -0.4],
    hockL: [0.17, 0.53, -0.71],
    mtpL: [0.17, 0.13, -0.665],
    hcoffinL: [0.17, 0.052, -0.61],
    htoeL: [0.17, 0.004, -0.53],
    jawHinge: HEAD.point(0, -0.065, -0.075),
    jawTip: HEAD.point(0, -0.118, 0.335),
    tongueBase: HEAD.point(0, -0.085, 0.12),
    tongueTip: HEAD.point(0, -0.09, 0.3),
    earBaseL: EAR_BASE,
    earTipL: vAdd(EAR_BASE, [0.2, -0.025, -0.045]),
  },
  'tailBase',
  TAIL_PITCHES,
  TAIL_LENGTHS,
)

/**
 * The tongue is added by hand as a child of the jaw. The `webTags` are tags of sculpted shapes
 * that bridge limb and trunk, so they must match the names used there.
 */
export const cowRig = (): RigRecord =>
  buildRig({
    joints: JOINTS,
    unit: 1.45 / 0.76,
    headOrigin: HEAD_ORIGIN,
    bones: [
      ...hoofedBones({ tailSegs: TAIL_SEGMENTS }),
      ['tongue', 'tongueBase', 'tongueTip', 'jaw', { region: 'jaw', group: 'jaw' }],
    ],
    axial: axialChain({
      tailSegs: TAIL_SEGMENTS,
      blend: { 1: [-0.06, 0.12, 5], 3: [-0.12, 0.12, 2] },
      bodyTail: 0,
    }),
    limbs: hoofedLimbs({
      front: { tCore: 0.55, aCore: 0.055, aBody: -0.1, midX: 0 },
      hind: { tCore: 0.5, aCore: 0.022, aBody: -0.08, midX: 0.02 },
    }),
    appendages: earAppendages([-0.003, 0.006]),
    webTags: ['flankfold', 'thighfront', 'scapmuscle', 'pectoral', 'forearmweb'],
  })
