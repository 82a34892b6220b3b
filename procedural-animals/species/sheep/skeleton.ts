import { tailChainJoints } from '../../core/rig/quadruped-rig.ts'
import { buildRig, type Joints, type RigRecord } from '../../core/rig/rig.ts'
import { DEG } from '../../core/scalar.ts'
import { vAdd, vDot, vScale, type Vec3 } from '../../core/vec.ts'
import { axialChain, earAppendages, hoofedBones, hoofedLimbs } from '../../kit/rig.ts'
import { HEAD } from './head.ts'
import type { EarType, SheepParams } from './variation.ts'

/** How far ears point back and down, in degrees, and their length. */
const EARS: Readonly<Record<EarType, { back: number; down: number; length: number }>> = {
  lateral: { back: 46, down: 20, length: 0.135 },
  droop: { back: 40, down: 28, length: 0.152 },
  small: { back: 48, down: 14, length: 0.112 },
}
export const EAR_TYPES = Object.keys(EARS) as EarType[]

/** Root and tip of the left ear, in the head's frame. Grown horns push it aside; buds don't. */
export function earLine(
  { ear, earLift }: Pick<SheepParams, 'ear' | 'earLift'>,
  horned: boolean,
): [Vec3, Vec3] {
  const { back, down, length } = EARS[ear]
  const root: Vec3 = horned ? [0.05, 0.002, -0.066] : [0.056, 0.006, -0.058]
  const backward = back * (horned ? 0.35 : 1) * DEG
  const downward = (down + 14 * (earLift - 0.5)) * DEG
  const level = Math.cos(downward)
  const onBody: Vec3 = [level * Math.cos(backward), -Math.sin(downward), -level * Math.sin(backward)]
  const along: Vec3 = [onBody[0], vDot(onBody, HEAD.up), vDot(onBody, HEAD.forward)]
  return [root, vAdd(root, vScale(along, length))]
}

const TAIL_SEGMENTS = 6
const TAIL_SHARES = [0.2, 0.19, 0.17, 0.16, 0.14, 0.14]
/** Degrees. */
const TAIL_PITCHES = {
  long: [-38, -64, -76, -82, -86, -88],
  docked: [-28, -45, -55, -60, -62, -64],
}

export const hasLongTail = ({ tailLen }: Pick<SheepParams, 'tailLen'>): boolean => tailLen > 0.15

function sheepJoints(params: SheepParams): Joints {
  const { horns, tailLen } = params
  const [earRoot, earTip] = earLine(params, horns !== null && horns.turns > 0.3)
  return tailChainJoints(
    {
      nose: HEAD.point(0, -0.014, 0.195),
      occiput: HEAD.point(0, -0.045, -0.1),
      neckMid: [0, 0.715, 0.425],
      neckBase: [0, 0.555, 0.285],
      chestMid: [0, 0.585, 0.13],
      thoraxRear: [0, 0.61, -0.03],
      lumbarMid: [0, 0.622, -0.17],
      lumbosacral: [0, 0.625, -0.3],
      tailBase: [0, 0.612, -0.47],
      scapTopL: [0.056, 0.668, 0.21],
      shoulderL: [0.086, 0.49, 0.305],
      elbowL: [0.08, 0.345, 0.215],
      wristL: [0.068, 0.185, 0.232],
      mcpL: [0.062, 0.064, 0.238],
      fcoffinL: [0.062, 0.028, 0.258],
      ftoeL: [0.062, 0.002, 0.3],
      hipL: [0.076, 0.555, -0.33],
      kneeL: [0.09, 0.385, -0.215],
      hockL: [0.064, 0.215, -0.385],
      mtpL: [0.058, 0.066, -0.365],
      hcoffinL: [0.058, 0.029, -0.343],
      htoeL: [0.058, 0.002, -0.3],
      jawHinge: HEAD.point(0, -0.045, -0.02),
      jawTip: HEAD.point(0, -0.064, 0.189),
      earBaseL: HEAD.point(...earRoot),
      earTipL: HEAD.point(...earTip),
      udderTop: [0, 0.4, -0.3],
      udderBot: [0, 0.27, -0.29],
    },
    'tailBase',
    hasLongTail(params) ? TAIL_PITCHES.long : TAIL_PITCHES.docked,
    TAIL_SHARES.map((share) => share * tailLen),
  )
}

export const sheepRig = (params: SheepParams): RigRecord =>
  buildRig({
    joints: sheepJoints(params),
    unit: 0.92,
    headOrigin: HEAD.origin,
    bones: hoofedBones({
      tailSegs: TAIL_SEGMENTS,
      // Rams and lambs have it too, so that all sheep have the same bones.
      extra: [['udder', 'udderTop', 'udderBot', 'pelvis', { region: 'torso', group: 'udder' }]],
    }),
    axial: axialChain({
      tailSegs: TAIL_SEGMENTS,
      blend: { 1: [-0.01, 0.17, 7], 2: [-0.19, 0.22, 0], 3: [-0.22, 0.17, 0] },
      bodyTail: 0,
      cascade: params.variant === 'merino' ? false : { 1: 0.07 },
    }),
    limbs: hoofedLimbs({
      front: { tCore: 0.5, aCore: 0.05, aBody: -0.15, midX: 0 },
      hind: { tCore: 0.45, aCore: 0.022, aBody: -0.2, midX: 0.008 },
    }),
    appendages: [...earAppendages([-0.002, 0.004]), { group: 'udder', bone: 'udder', blend: [-0.004, 0.02] }],
    webTags: ['flankfold', 'thighfront', 'scapmuscle', 'pectoral', 'forearmweb', 'woolarm', 'woolthigh'],
  })
