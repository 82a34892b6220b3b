/*
 * Turns the shark's frame into named joint positions and passes them to the shared swimmer rig
 * builder. The frame is computed once from the form, and separate helpers derive the head, the
 * spine with its tail, and the paired fins from it. Their records are merged by spreading, so a
 * name used twice would keep the later position. Bones, axial points and appendages are built from
 * the same segment counts as the joints, and these must stay equal.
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
import { vAdd, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { spineBoneAt } from '../../kit/swimmer-body.ts'
import { sharkFrame, type SharkForm, type SharkFrame } from './frame.ts'

/**
 * Cuts the stretch from occiput to tail base into `spineSegs`, the same division that chainJoints
 * uses for its joints.
 */
const spineBoneOf = ({ kind }: SharkFrame, u: number): string =>
  spineBoneAt({ from: kind.head.occiput, to: kind.tailBase, segments: kind.spineSegs }, u)

/** The bone that carries what lies at `u`. */
export const boneAt = (frame: SharkFrame, u: number): string =>
  u < frame.kind.head.occiput ? 'head' : spineBoneOf(frame, u)

/** Where a pectoral fin points: backward, out and down. */
export const pectoralDirection = ({ kind }: SharkFrame): Vec3 => {
  // The result has unit length, so finJoints can scale it by the fin's length. With both angles at
  // 0 degrees it is [0, 0, -1], straight back.
  const { abduct, droop } = kind.fins.pectoral
  const level = Math.cos(droop * DEG)
  return [Math.sin(abduct * DEG) * level, -Math.sin(droop * DEG), -Math.cos(abduct * DEG) * level]
}

/** How steeply the tail's bones climb the upper lobe, in shares of its angle. */
const CLIMB = [0.54, 0.89, 1.2]

/**
 * Spine joints are spread evenly in `u` along the middle line, then the tail is walked on from the
 * last of them. CLIMB has three entries, so `caudalSegs` must not exceed 3.
 */
function chainJoints({ kind, TL, middle, z, caudal }: SharkFrame): Record<string, Vec3> {
  const { spineSegs, caudalSegs, tailBase, head } = kind
  const segment = (tailBase - head.occiput) / spineSegs
  const joints: Record<string, Vec3> = {}
  for (let i = 0; i <= spineSegs; i++) {
    const u = lerp(head.occiput, tailBase, i / spineSegs)
    joints[spineName(i)] = [0, middle(u), z(u)]
  }
  // Lifts the last spine joint a little towards the upper lobe. `upAngle` goes straight into
  // Math.sin, so it is in radians, unlike the fin angles.
  const raised = Math.sin(0.17 * caudal.upAngle) * segment * TL
  let joint = vAdd(joints[spineName(spineSegs)], [0, raised, 0])
  joints[spineName(spineSegs)] = joint
  // Called after the lift, so that it finds the raised joint in the record.
  linkCaudalJoint(joints, spineSegs)
  // The tail bones together cover 0.92 of the upper lobe; with three of them each gets about 0.307
  // of its length.
  const step = (0.92 * caudal.up * TL) / caudalSegs
  for (let i = 1; i <= caudalSegs; i++) {
    const angle = CLIMB[i - 1] * caudal.upAngle
    joint = vAdd(joint, [0, Math.sin(angle) * step, -Math.cos(angle) * step])
    joints[`caudal${i}`] = joint
  }
  return joints
}

function headJoints({ kind, TL, middle, snoutZ, lipFront, lipCorner, z }: SharkFrame): Record<string, Vec3> {
  const { snoutY, mouth } = kind.head
  return {
    snout: [0, middle(0) + snoutY * TL, snoutZ],
    jawHinge: [0, lipCorner - mouth.jawDepth * 0.35 * TL, z(mouth.corner + 0.012)],
    jawTip: [0, lipFront - 0.004 * TL, z(mouth.front + 0.004)],
    premaxBase: [0, lipCorner + 0.035 * TL, z(mouth.corner + 0.01)],
    premaxTip: [0, lipFront + 0.012 * TL, z(mouth.front + 0.006)],
  }
}

function finJoints(frame: SharkFrame): Record<string, Vec3> {
  const { kind, TL, flank, halfWidth, belly, z, finK, pecK } = frame
  const { pectoral, pelvic } = kind.fins
  const pecBaseL = vSub(flank(pectoral.u, pectoral.height), [0.004 * TL, 0, 0])
  const pelBaseL: Vec3 = [halfWidth(pelvic.u) * 0.42, belly(pelvic.u, 0.42) + 0.004 * TL, z(pelvic.u)]
  // Normalized, so the weights set only the direction and the pelvic length alone decides how far
  // the tip lies.
  const backward = vNormalize([Math.sin(pelvic.abduct * DEG) * 0.9, -0.5, -1])
  return {
    pecBaseL,
    pecTipL: vAdd(pecBaseL, vScale(pectoralDirection(frame), pectoral.length * finK * pecK * TL)),
    pelBaseL,
    pelTipL: vAdd(pelBaseL, vScale(backward, pelvic.length * finK * TL)),
  }
}

export function sharkRig(form: SharkForm): RigRecord {
  const frame = sharkFrame(form)
  const { kind, TL } = frame
  const { spineSegs, caudalSegs, fins } = kind
  return buildRig({
    joints: { ...headJoints(frame), ...chainJoints(frame), ...finJoints(frame) },
    unit: TL / 1.3,
    headOrigin: frame.headOrigin,
    bones: swimmerBones({
      spineSegs,
      caudalSegs,
      upperJaw: true,
      opercula: false,
      pectoralParent: spineBoneOf(frame, fins.pectoral.u),
      pelvicParent: spineBoneOf(frame, fins.pelvic.u),
    }),
    axial: {
      points: swimmerAxialPoints(spineSegs, caudalSegs),
      bones: swimmerAxialBones(spineSegs, caudalSegs),
    },
    appendages: swimmerAppendages({ upperJaw: true, opercula: false, blend: [-0.003, 0.004] }),
    meta: { variant: form.variant, TL },
  })
}
