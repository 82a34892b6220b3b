/*
 * Defines the lion's rest pose as named joints and builds the rig from it. Body joints are plain
 * coordinates, while those of the face come from the head's position or grid. Only the left side
 * is written out; names with {S} stand for both sides. The sculpting code reads the same joints,
 * so a change here shifts the flesh as well as the bones.
 */
import { quadrupedBones, quadrupedLimbs, tailChainJoints } from '../../core/rig/quadruped-rig.ts'
import { buildRig, type RigRecord } from '../../core/rig/rig.ts'
import { axialChain, earAppendages } from '../../kit/rig.ts'
import { HEAD_ORIGIN, headGrid, onHead, USUAL_WIDTH } from './head.ts'

/** From root to tip of the left whiskers' middle, on the head's grid. */
export const WHISKER_BONE = { base: [0.34, -1.11, 0.78], tip: [1.3, -1.25, 1.15] } as const

/**
 * Pairs entry by entry with TAIL_LENGTHS, so both lists need the same count. The tail's tuft names
 * joints tail9 and tail10 directly and relies on there being ten segments.
 */
const TAIL_PITCHES = [-22, -34, -44, -51, -56, -58, -58, -55, -48, -38]
const TAIL_LENGTHS = [0.088, 0.088, 0.087, 0.086, 0.085, 0.084, 0.083, 0.082, 0.081, 0.08]
export const TAIL_SEGMENTS = TAIL_LENGTHS.length

/**
 * The joints are shared by all lions and so use the usual width, while the face is sculpted at
 * each lion's own width. On the midline this makes no difference.
 */
const { point } = headGrid(USUAL_WIDTH)

export const JOINTS = tailChainJoints(
  {
    nose: point(0, -1, 1.2),
    occiput: onHead(0, 0.02, -0.135),
    neckMid: [0, 0.949, 0.575],
    neckBase: [0, 0.915, 0.4],
    chestMid: [0, 0.895, 0.22],
    thoraxRear: [0, 0.915, -0.03],
    lumbarMid: [0, 0.925, -0.28],
    lumbosacral: [0, 0.915, -0.52],
    tailBase: [0, 0.915, -0.765],
    scapTopL: [0.065, 0.93, 0.29],
    shoulderL: [0.105, 0.7, 0.43],
    elbowL: [0.1, 0.46, 0.225],
    wristL: [0.08, 0.14, 0.27],
    mcpL: [0.078, 0.05, 0.315],
    ftoeL: [0.078, 0.024, 0.39],
    hipL: [0.09, 0.8, -0.6],
    kneeL: [0.11, 0.46, -0.45],
    hockL: [0.09, 0.215, -0.66],
    mtpL: [0.086, 0.05, -0.62],
    htoeL: [0.086, 0.024, -0.548],
    jawHinge: onHead(0, -0.062, -0.04),
    jawTip: point(0, -1.42, 0.78),
    earBaseL: onHead(0.106, 0.1, -0.068),
    earTipL: onHead(0.152, 0.192, -0.095),
    whiskerBaseL: point(...WHISKER_BONE.base),
    whiskerTipL: point(...WHISKER_BONE.tip),
    lipBaseL: point(0.42, -1.4, 0.3),
    lipTipL: point(0.52, -1.4, -0.1),
  },
  'tailBase',
  TAIL_PITCHES,
  TAIL_LENGTHS,
)

/**
 * Several names here must match the sculpting code: the web tags repeat tags used on the legs, and
 * lipL is the group that holds the lips' edges. Renaming one side alone would break the link. The
 * whisker and lip bones are children of the head, so they follow it and add their own movement.
 */
export const lionRig = (): RigRecord =>
  buildRig({
    joints: JOINTS,
    unit: 1.07 / 0.76,
    headOrigin: HEAD_ORIGIN,
    bones: quadrupedBones({
      tailSegs: TAIL_SEGMENTS,
      extra: [
        ['whisker{S}', 'whiskerBase{S}', 'whiskerTip{S}', 'head', { region: 'head', group: 'whisk{S}' }],
        // Backward along the lip, to the corner of the mouth.
        ['lip{S}', 'lipBase{S}', 'lipTip{S}', 'head', { region: 'head', group: 'lip{S}' }],
      ],
    }),
    axial: axialChain({ tailSegs: TAIL_SEGMENTS, blend: { 1: [-0.09, 0.2, 2.6] }, bodyTail: 0 }),
    limbs: quadrupedLimbs({
      front: { tCore: 0.55, aCore: 0.05, aBody: -0.12, midX: 0 },
      hind: { tCore: 0.52, aCore: 0.035, aBody: -0.11, midX: 0.008 },
    }),
    appendages: [
      ...earAppendages([-0.008, 0.022]),
      ...['lipL', 'lipR'].map((lip) => ({ group: lip, bone: lip, blend: [-0.0213, -0.0043] as const })),
    ],
    webTags: ['flankfold', 'thighfront', 'scapmuscle', 'elbowtuft'],
  })
