import { buildRig, type Joints, type RigRecord } from '../../core/rig/rig.ts'
import { DEG } from '../../core/scalar.ts'
import { vAdd, vCross, vDot, vNormalize, vScale, type Vec3 } from '../../core/vec.ts'
import { axialChain, earAppendages, hoofedBones, hoofedLimbs } from '../../kit/rig.ts'
import { earSpine } from './ear-spine.ts'
import { alongSnout, HEAD, HEAD_ORIGIN } from './head.ts'
import type { PigParams } from './variation.ts'

/** Metres, from the root. */
const TAIL_LENGTHS = [0.052, 0.03, 0.025, 0.023, 0.022, 0.021, 0.02, 0.019, 0.018, 0.017]
export const TAIL_SEGMENTS = TAIL_LENGTHS.length

const TAIL_BASE: Vec3 = [0, 0.69, -0.59]
export const EAR_BASE = HEAD.point(0.07, 0.056, -0.074)

export function pigJoints(params: PigParams): Joints {
  const ahead = alongSnout(params)
  return {
    nose: HEAD.point(0, -0.012, ahead(0.198)),
    snoutBase: HEAD.point(0, 0, ahead(0.12)),
    occiput: HEAD.point(0, -0.015, -0.115),
    neckMid: [0, 0.59, 0.415],
    neckBase: [0, 0.56, 0.33],
    chestMid: [0, 0.625, 0.16],
    thoraxRear: [0, 0.645, -0.02],
    lumbarMid: [0, 0.655, -0.19],
    lumbosacral: [0, 0.66, -0.36],
    tailBase: TAIL_BASE,
    scapTopL: [0.065, 0.66, 0.255],
    shoulderL: [0.105, 0.48, 0.395],
    elbowL: [0.1, 0.31, 0.29],
    wristL: [0.088, 0.15, 0.305],
    mcpL: [0.083, 0.064, 0.322],
    fcoffinL: [0.083, 0.028, 0.345],
    ftoeL: [0.083, 0.002, 0.388],
    hipL: [0.09, 0.55, -0.4],
    kneeL: [0.11, 0.36, -0.27],
    hockL: [0.086, 0.17, -0.395],
    mtpL: [0.082, 0.064, -0.362],
    hcoffinL: [0.082, 0.028, -0.338],
    htoeL: [0.082, 0.002, -0.296],
    jawHinge: HEAD.point(0, -0.052, -0.06),
    jawTip: HEAD.point(0, -0.085, ahead(0.15)),
    earBaseL: EAR_BASE,
    earTipL: earSpine(EAR_BASE, 1, params).tip,
    ...curledTail(params),
  }
}

/** It rises from the rump and winds like a corkscrew. */
function curledTail({ tailSide, docked }: PigParams): Joints {
  const tilt = 0.45 * tailSide
  let point = TAIL_BASE
  let along: Vec3 = [0, Math.sin(4 * DEG), -Math.cos(4 * DEG)]
  let aside: Vec3 = [1, 0, 0]
  const joints: Record<string, Vec3> = { tail0: point }
  TAIL_LENGTHS.forEach((length, segment) => {
    point = vAdd(point, vScale(along, docked && segment >= 2 ? 0.35 * length : length))
    joints[`tail${segment + 1}`] = point
    const axis = vNormalize(vAdd(vScale(aside, Math.cos(tilt)), vScale(along, Math.sin(tilt))))
    const angle = 58 * DEG * (segment ? 1 : 0.6)
    along = turnAbout(along, axis, angle)
    aside = turnAbout(aside, axis, angle)
  })
  return joints
}

function turnAbout(vector: Vec3, axis: Vec3, angle: number): Vec3 {
  const cos = Math.cos(angle)
  return [
    vScale(vector, cos),
    vScale(vCross(axis, vector), Math.sin(angle)),
    vScale(axis, vDot(axis, vector) * (1 - cos)),
  ].reduce(vAdd)
}

export const pigRig = (params: PigParams): RigRecord =>
  buildRig({
    joints: pigJoints(params),
    unit: 0.72 / 0.76,
    headOrigin: HEAD_ORIGIN,
    bones: hoofedBones({
      tailSegs: TAIL_SEGMENTS,
      extra: [['snout', 'snoutBase', 'nose', 'head', { region: 'head', group: 'snout' }]],
    }),
    axial: axialChain({
      tailSegs: TAIL_SEGMENTS,
      blend: { 1: [-0.05, 0.1, 2], 2: [-0.05, 0.05, 1], 3: [-0.08, 0.08, 1] },
      bodyTail: 0,
    }),
    limbs: hoofedLimbs({
      front: { tCore: 0.62, aCore: 0.05, aBody: -0.09, midX: 0.05 },
      hind: { tCore: 0.55, aCore: 0.022, aBody: -0.08, midX: 0.02 },
    }),
    appendages: [
      ...earAppendages([-0.002, 0.005]),
      { group: 'snout', bone: 'snout', blend: [-0.01, 0.02] },
      { group: 'jawskin', bone: 'jaw', blend: [-0.004, 0.012] },
    ],
    webTags: ['flankfold', 'thighfront', 'scapmuscle', 'pectoral', 'forearmweb', 'ham'],
  })
