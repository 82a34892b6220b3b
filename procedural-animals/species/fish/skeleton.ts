/*
 * Places the fish's joints from its frame and has them built into a rig. Head, spine with tail,
 * and fins each yield a record of joints, which fishRig merges and hands over together with the
 * bones and chains of a general swimmer. The same frame feeds the sculpting, which looks up its
 * bones through boneAt and lays the paired fins into planes given by the joints made here. Paired
 * joints are given for the left side, at positive x.
 */
import { buildRig, type RigRecord } from '../../core/rig/rig.ts'
import {
  linkCaudalJoint,
  spineName,
  swimmerAppendages,
  swimmerAxialBones,
  swimmerAxialPoints,
  swimmerBones,
} from '../../core/rig/swimmer-rig.ts'
import { DEG, lerp } from '../../core/scalar.ts'
import { vAdd, vNormalize, vScale, type Vec3 } from '../../core/vec.ts'
import { spineBoneAt } from '../../kit/swimmer-body.ts'
import { fishFrame, type FishForm, type FishFrame } from './frame.ts'

const spineBoneOf = ({ kind }: FishFrame, u: number): string =>
  spineBoneAt({ from: kind.head.occiput, to: 1, segments: kind.spineSegs }, u)

/** The bone that carries what lies at `u`. */
export const boneAt = (frame: FishFrame, u: number): string =>
  u < frame.kind.head.occiput ? 'head' : spineBoneOf(frame, u)

/**
 * With both angles 0 the fin points straight back. Abducting turns it outward and droop lowers it;
 * the three parts do not make a unit vector by themselves, hence the normalizing.
 */
function pectoralDirection(droop: number, abduct: number): Vec3 {
  const cos = Math.cos(abduct * DEG) * Math.cos(droop * DEG)
  return vNormalize([Math.sin(abduct * DEG), -Math.sin(droop * DEG), -cos])
}

/**
 * The fixed -0.25 lets the fin hang even at sweep 0: with no abduction either, the direction is
 * about (0, -0.24, -0.97).
 */
const pelvicDirection = (sweep: number, abduct: number): Vec3 =>
  vNormalize([
    0.8 * Math.sin(abduct * DEG),
    -0.55 * Math.sin(0.2 * sweep * DEG) - 0.25,
    -Math.cos(abduct * DEG),
  ])

function chainJoints({ kind, z, middle, tailLength }: FishFrame): Record<string, Vec3> {
  const { spineSegs, caudalSegs, head } = kind
  const joints: Record<string, Vec3> = {}
  // Both ends count, so there is one joint more than segments: an occiput at 0.2 and four segments
  // give 0.2, 0.4, 0.6, 0.8 and 1.
  for (let i = 0; i <= spineSegs; i++) {
    const u = lerp(head.occiput, 1, i / spineSegs)
    joints[spineName(i)] = [0, middle(u), z(u)]
  }
  // Has to follow the spine loop, so that the last spine joint is there to link to; the loop below
  // begins with caudal1.
  linkCaudalJoint(joints, spineSegs)
  for (let i = 1; i <= caudalSegs; i++) {
    // The chain ends at 0.86 of the tail's length. With a tail of 0.2 and three segments the
    // joints lie at about 1.057, 1.115 and 1.172.
    joints[`caudal${i}`] = [0, middle(1), z(1 + (0.86 * tailLength * i) / caudalSegs)]
  }
  return joints
}

function headJoints({ kind, SL, z, flank, mouthY, snoutZ }: FishFrame): Record<string, Vec3> {
  // The hinge lies just behind the mouth's corner and 0.55 of the jaw's depth below it, close to
  // where the sculpted mouth line turns down, so the jaw opens about the end of its cut.
  const { gillCover, mouth } = kind.head
  return {
    snout: [0, mouthY + 0.004 * SL, snoutZ],
    jawHinge: [0, mouthY - mouth.jawDepth * SL * 0.55, z(mouth.corner + 0.02)],
    jawTip: [0, mouthY - 0.006 * SL, z(0.004)],
    premaxBase: [0, mouthY + 0.03 * SL, z(mouth.corner * 0.85)],
    premaxTip: [0, mouthY + 0.008 * SL, z(0)],
    opHingeL: flank(gillCover - 0.075, 0.5),
    opLowL: flank(gillCover - 0.1, -0.45),
    opEdgeL: flank(gillCover, 0.05),
  }
}

/** How far out on the belly the pelvic fins sit. */
const PELVIC_PLACE = 0.42

function finJoints({ kind, SL, z, middle, halfDepth, halfWidth, flankX, axisY, finK }: FishFrame) {
  const { pectoral, pelvic } = kind.fins
  const pectoralY = axisY + pectoral.height * SL
  const pecBaseL: Vec3 = [flankX(pectoral.u, pectoralY) + 0.004 * SL, pectoralY, z(pectoral.u)]
  // A point on the elliptic cross-section: 0.42 of the half width out goes with about 0.91 of the
  // half depth down, then slightly up into the belly.
  const pelBaseL: Vec3 = [
    PELVIC_PLACE * halfWidth(pelvic.u),
    middle(pelvic.u) - halfDepth(pelvic.u) * Math.sqrt(1 - PELVIC_PLACE ** 2) + 0.003 * SL,
    z(pelvic.u),
  ]
  // The guides pecUpL and pelFrontL are offsets in SL that finK leaves alone; they fix the fin's
  // plane and must stay off the line from base to tip.
  const from = (base: Vec3, x: number, y: number, along: number) => vAdd(base, vScale([x, y, along], SL))
  const tip = (base: Vec3, direction: Vec3, length: number) =>
    vAdd(base, vScale(direction, length * finK * SL))
  return {
    pecBaseL,
    pecUpL: from(pecBaseL, -0.004, 0.03, 0.008),
    pecTipL: tip(pecBaseL, pectoralDirection(pectoral.droop, pectoral.abduct), pectoral.length),
    pelBaseL,
    pelFrontL: from(pelBaseL, 0.02, -0.004, 0.004),
    pelTipL: tip(pelBaseL, pelvicDirection(pelvic.sweep, pelvic.abduct), pelvic.length),
  }
}

export function fishRig(form: FishForm): RigRecord {
  const frame = fishFrame(form)
  const { kind, SL } = frame
  const { spineSegs, caudalSegs, fins } = kind
  // The fins' parents come from spineBoneOf, as boneAt would answer head for a fin ahead of the
  // occiput.
  return buildRig({
    joints: { ...headJoints(frame), ...chainJoints(frame), ...finJoints(frame) },
    unit: frame.length / 1.3,
    headOrigin: frame.headOrigin,
    bones: swimmerBones({
      spineSegs,
      caudalSegs,
      upperJaw: true,
      pectoralParent: spineBoneOf(frame, fins.pectoral.u),
      pelvicParent: spineBoneOf(frame, fins.pelvic.u),
    }),
    axial: {
      points: swimmerAxialPoints(spineSegs, caudalSegs),
      bones: swimmerAxialBones(spineSegs, caudalSegs),
    },
    appendages: swimmerAppendages({ upperJaw: true, blend: [-0.004, 0.006] }),
    meta: { variant: form.variant, SL },
  })
}
