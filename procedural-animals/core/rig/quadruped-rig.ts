/*
 * Builds the bone table of a four-legged animal, describes its legs for skinning, and lays out
 * tail joints. The table refers to joints by name only, so a skeleton must supply positions under
 * the same names. Names with `{S}` stand for a left and a right one, while the leg descriptions
 * already have the side's letter filled in.
 */
import { DEG } from '../scalar.ts'
import type { Vec3 } from '../vec.ts'
import type { BoneRow, Limb, LimbField } from './rig.ts'

export interface QuadrupedBones {
  tailSegs?: number
  ears?: boolean
  jaw?: boolean
  /** A species' own bones, after all others. */
  extra?: readonly BoneRow[]
}

/** The bones that the quadruped engine moves. A species may edit the rows it gets. */
export function quadrupedBones({
  tailSegs = 10,
  ears = true,
  jaw = true,
  extra = [],
}: QuadrupedBones = {}): BoneRow[] {
  const front = { region: 'limb', group: 'F{S}' }
  const hind = { region: 'limb', group: 'H{S}' }
  // A row holds the bone, its start joint, its end joint, its parent and its options. Parents
  // stand above their children, an order to keep when adding rows.
  const rows: BoneRow[] = [
    ['pelvis', 'lumbosacral', 'tailBase', null, { region: 'torso' }],
    ['spine1', 'lumbosacral', 'lumbarMid', 'pelvis', { region: 'torso' }],
    ['spine2', 'lumbarMid', 'thoraxRear', 'spine1', { region: 'torso' }],
    ['spine3', 'thoraxRear', 'chestMid', 'spine2', { region: 'torso' }],
    ['chest', 'chestMid', 'neckBase', 'spine3', { region: 'torso' }],
    ['neck1', 'neckBase', 'neckMid', 'chest', { region: 'neck' }],
    ['neck2', 'neckMid', 'occiput', 'neck1', { region: 'neck' }],
    ['head', 'occiput', 'nose', 'neck2', { region: 'head' }],
  ]
  if (jaw) rows.push(['jaw', 'jawHinge', 'jawTip', 'head', { region: 'jaw', group: 'jaw' }])
  if (ears) rows.push(['ear{S}', 'earBase{S}', 'earTip{S}', 'head', { region: 'ear', group: 'ear{S}' }])
  rows.push(
    ['scapula{S}', 'scapTop{S}', 'shoulder{S}', 'chest', { ...front }],
    ['humerus{S}', 'shoulder{S}', 'elbow{S}', 'scapula{S}', { ...front }],
    ['radius{S}', 'elbow{S}', 'wrist{S}', 'humerus{S}', { ...front }],
    ['metacarpus{S}', 'wrist{S}', 'mcp{S}', 'radius{S}', { ...front }],
    ['fpaw{S}', 'mcp{S}', 'ftoe{S}', 'metacarpus{S}', { ...front, region: 'foot' }],
    ['femur{S}', 'hip{S}', 'knee{S}', 'pelvis', { ...hind }],
    ['tibia{S}', 'knee{S}', 'hock{S}', 'femur{S}', { ...hind }],
    ['metatarsus{S}', 'hock{S}', 'mtp{S}', 'tibia{S}', { ...hind }],
    ['hpaw{S}', 'mtp{S}', 'htoe{S}', 'metatarsus{S}', { ...hind, region: 'foot' }],
  )
  // Bone `tail3` runs from joint `tail3` to joint `tail4`, so 10 segments need the 11 joints
  // `tail0` to `tail10`. With 0 segments no tail rows are added.
  for (let i = 0; i < tailSegs; i++) {
    rows.push([`tail${i}`, `tail${i}`, `tail${i + 1}`, i ? `tail${i - 1}` : 'pelvis', { region: 'tail' }])
  }
  return [...rows, ...extra]
}

export type QuadrupedLimbs = Record<'FL' | 'HL' | 'FR' | 'HR', Limb>
/**
 * The three numbers have no default here and must be given; the joint and bone names may be
 * overridden too.
 */
type SkinField = Partial<LimbField> & Pick<LimbField, 'tCore' | 'aCore' | 'aBody'>

/** The four legs, by skinning group. */
export function quadrupedLimbs({ front, hind }: { front: SkinField; hind: SkinField }): QuadrupedLimbs {
  // `radius` is in neither `proximal` nor `distal`: it is the middle of the leg. `front` is spread
  // last, so its values win over the names set here.
  const frontLeg = (S: 'L' | 'R'): Limb => ({
    side: S === 'L' ? 1 : -1,
    S,
    front: true,
    bones: [`scapula${S}`, `humerus${S}`, `radius${S}`, `metacarpus${S}`, `fpaw${S}`],
    proximal: [`scapula${S}`, `humerus${S}`],
    distal: [`metacarpus${S}`, `fpaw${S}`],
    field: { a: `scapTop${S}`, b: `elbow${S}`, top: `scapula${S}`, ...front },
  })
  const hindLeg = (S: 'L' | 'R'): Limb => ({
    side: S === 'L' ? 1 : -1,
    S,
    front: false,
    bones: [`femur${S}`, `tibia${S}`, `metatarsus${S}`, `hpaw${S}`],
    proximal: [`femur${S}`],
    distal: [`metatarsus${S}`, `hpaw${S}`],
    field: { a: `hip${S}`, b: `knee${S}`, top: `femur${S}`, ...hind },
  })
  return { FL: frontLeg('L'), HL: hindLeg('L'), FR: frontLeg('R'), HR: hindLeg('R') }
}

/** Adds a tail's joints to a skeleton. Pitches in degrees (0 points backward, below 0 down), lengths in metres. */
export function tailChainJoints<J extends Record<string, Vec3>>(
  joints: J,
  start: string & keyof J,
  pitches: readonly number[],
  lengths: readonly number[],
  prefix = 'tail',
): J & Record<string, Vec3> {
  // The same object under a wider type, which lets new names be written; the caller's skeleton is
  // changed in place.
  const all: Record<string, Vec3> = joints
  let [x, y, z] = joints[start]
  // A new array, so that the first tail joint does not share its numbers with the start joint.
  all[`${prefix}0`] = [x, y, z]
  // Each pitch is measured from the horizontal, not from the segment before. `lengths` needs an
  // entry for every pitch, or the positions become NaN. `x` stays as it was at the start.
  pitches.forEach((pitch, i) => {
    // A pitch of −30 and a length of 0.1 lower `y` by 0.05 and move `z` back by about 0.087.
    y += Math.sin(pitch * DEG) * lengths[i]
    z -= Math.cos(pitch * DEG) * lengths[i]
    all[`${prefix}${i + 1}`] = [x, y, z]
  })
  return joints
}
