/*
 * Lays out the joints of a sitting frog and builds its rig from them, with bones, spine, limbs and
 * soft appendages. Paired joints are written for the left side only. Shoulder, wrist and hip are
 * fixed, the hind foot follows from the hip, and elbow and knee are found from the lengths of
 * their bones. Positions are in metres, but blends and limb fields go through `units` first.
 */
import { quadrupedBones, quadrupedLimbs } from '../../core/rig/quadruped-rig.ts'
import { buildRig, type Joints, type Limb, type RigRecord } from '../../core/rig/rig.ts'
import { DEG } from '../../core/scalar.ts'
import { vAdd, type Vec3 } from '../../core/vec.ts'
import { axialChain, jointBetween } from '../../kit/rig.ts'
import { FROG_EYE_SPEC } from './eyes.ts'
import { HEAD_ORIGIN } from './head.ts'
import type { FrogParams } from './variation.ts'

const SHOULDER: Vec3 = [0.0175, 0.034, 0.016]
const WRIST: Vec3 = [0.025, 0.0055, 0.011]
/**
 * Together they must span the gap from shoulder to wrist: 26 and 22 mm for about 30, which leaves
 * the elbow bent.
 */
const HUMERUS = 0.026
const RADIUS = 0.022

const HIP: Vec3 = [0.0105, 0.028, -0.044]
/**
 * Hip and hock are only about 36 mm apart, so these two fold sharply at the knee. Their
 * difference, 7 mm, is the least distance they could bridge.
 */
const FEMUR = 0.064
const TIBIA = 0.071
const METATARSUS = 0.0377
const FOOT = 0.0606

const EYE = vAdd(HEAD_ORIGIN, FROG_EYE_SPEC.c)

/** Sitting, with its hind legs folded in a Z: knees ahead of the hips, hocks behind them, toes ahead again. */
function frogJoints(): Joints {
  const heelRise = 4.4 * DEG
  const ballHeight = 0.0056
  // Sine and cosine of the same angle keep the metatarsus at its length. The hock ends up 2.9 mm
  // above the ball of the foot, at about 8.5 mm.
  const hock: Vec3 = [0.035, ballHeight + METATARSUS * Math.sin(heelRise), HIP[2] - 0.0175]
  const mtp: Vec3 = [0.035, ballHeight, hock[2] + METATARSUS * Math.cos(heelRise)]
  return {
    tailBase: [0, 0.021, -0.052],
    lumbosacral: [0, 0.037, -0.03],
    lumbarMid: [0, 0.042, -0.017],
    thoraxRear: [0, 0.045, -0.004],
    chestMid: [0, 0.047, 0.009],
    neckBase: [0, 0.049, 0.018],
    neckMid: [0, 0.0505, 0.023],
    occiput: [0, 0.052, 0.028],
    nose: [0, 0.0505, 0.088],
    jawHinge: [0, 0.0395, 0.03],
    jawTip: [0, 0.0405, 0.086],
    scapTopL: [0.013, 0.054, 0.012],
    shoulderL: SHOULDER,
    elbowL: jointBetween(SHOULDER, WRIST, [HUMERUS, RADIUS], [0.48, 0, -1]),
    wristL: WRIST,
    mcpL: [0.025, 0.0036, 0.0225],
    ftoeL: [0.025, 0.0011, 0.0395],
    hipL: HIP,
    kneeL: jointBetween(HIP, hock, [FEMUR, TIBIA], [0.52, 0, 1]),
    hockL: hock,
    mtpL: mtp,
    htoeL: [0.035, 0.0012, mtp[2] + FOOT],
    eyeBaseL: EYE,
    eyeTopL: vAdd(EYE, [0, 0.008, 0]),
    throatBase: [0, 0.044, 0.036],
    throatTip: [0, 0.03, 0.046],
    ...TONGUE,
  }
}

/** Rooted at the front of the mouth, and folded back toward the throat. */
export const TONGUE = {
  tongueBase: [0, 0.0425, 0.079],
  tongueTip: [0, 0.0435, 0.046],
} as const satisfies Joints

/**
 * A blend of 0.0021 m, for example, becomes 0.007.
 */
const UNIT = 0.3
/** From metres to the rig's units. */
const units = (metres: number): number => metres / UNIT

const MID_X = units(0.00028)
const ARM_FIELD = { tCore: 0.75, aCore: units(0.0035), aBody: units(0.0021), midX: MID_X }
/**
 * This field and the next are defaults: `hindField` and `segField` in the parameters replace them.
 */
const THIGH_FIELD = { tCore: 0.15, aCore: units(0.0035), aBody: units(0.0007), midX: MID_X }
const SEGMENT_FIELD = { tCore: 0, aCore: units(0.003), aBody: units(0.0005), midX: MID_X }

/**
 * Starts from the common quadruped limbs. With `splitHind`, each hind leg becomes three limbs: the
 * thigh keeps the old name, and shank and foot get a field of their own around the joint they hang
 * from and the next.
 */
function frogLimbs({ splitHind, hindField = THIGH_FIELD, segField = SEGMENT_FIELD }: FrogParams) {
  const { FL, HL, FR, HR } = quadrupedLimbs({ front: ARM_FIELD, hind: hindField })
  for (const leg of [HL, HR]) leg.distal = [`hpaw${leg.S}`]
  if (!splitHind) return { FL, HL, FR, HR }
  const limbs: Record<string, Limb> = { FL, HL, FR, HR }
  for (const leg of [HL, HR]) {
    const { S, side } = leg
    // Relies on the order of the bones from hip to toes, and must read them before the list is cut
    // down to the thigh.
    const [femur, tibia, metatarsus, foot] = leg.bones
    // Both names now hold one and the same array, so a change to one would show in the other.
    leg.bones = leg.proximal = [femur]
    leg.distal = []
    const segment = { side, S, front: false }
    // The keys, such as HLs and HLf, are the groups that the leg shapes are sculpted into.
    limbs[`H${S}s`] = {
      ...segment,
      bones: [tibia],
      proximal: [tibia],
      distal: [],
      field: { a: `knee${S}`, b: `hock${S}`, top: tibia, ...segField },
    }
    limbs[`H${S}f`] = {
      ...segment,
      bones: [metatarsus, foot],
      proximal: [metatarsus],
      distal: [foot],
      field: { a: `hock${S}`, b: `mtp${S}`, top: metatarsus, ...segField },
    }
  }
  return limbs
}

/**
 * Bones and axial chain are both told that there are no tail segments, and have to agree on it.
 * Eyes and throat hang from the head, but the tongue from the jaw, so that it goes along when the
 * mouth opens.
 */
export const frogRig = (params: FrogParams): RigRecord =>
  buildRig({
    joints: frogJoints(),
    bones: quadrupedBones({
      tailSegs: 0,
      ears: false,
      extra: [
        ['eye{S}', 'eyeBase{S}', 'eyeTop{S}', 'head', { region: 'head', group: 'eye{S}' }],
        ['throat', 'throatBase', 'throatTip', 'head', { region: 'head', group: 'throat' }],
        ['tongue', 'tongueBase', 'tongueTip', 'jaw', { region: 'jaw', group: 'tongue' }],
      ],
    }),
    axial: axialChain({
      tailSegs: 0,
      blend: {
        1: [units(-0.0084), units(0.0084), 0.5],
        2: [units(-0.0042), units(0.0042)],
        3: [units(-0.0042), units(0.0042)],
      },
    }),
    limbs: frogLimbs(params),
    unit: UNIT,
    headOrigin: HEAD_ORIGIN,
    appendages: [
      { group: 'eyeL', bone: 'eyeL', blend: [units(-0.0014), units(0.0021)] },
      { group: 'eyeR', bone: 'eyeR', blend: [units(-0.0014), units(0.0021)] },
      { group: 'throat', bone: 'throat', blend: [units(-0.00105), units(0.0021)] },
    ],
    webTags: ['groin', 'armpit'],
  })
