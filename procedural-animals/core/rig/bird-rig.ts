import { vAdd, vLength, vLerp, vScale, vSub, type Vec3 } from '../vec.ts'
import type { BoneRow, Limb, LimbField } from './rig.ts'

interface BirdBones {
  neckSegs?: number
  jaw?: boolean
  /** Flight feathers of one side: on the hand, on the forearm and on the tail. */
  primaries?: number
  secondaries?: number
  rectrices?: number
  /** A species' own bones, after all others. */
  extra?: readonly BoneRow[]
}

/** Toe 1 points backward, toe 3 is the middle one in front, 2 and 4 are the inner and the outer one. */
export const TOE_NUMBERS = [1, 2, 3, 4] as const

/** The bones that the bird engine moves. Every flight feather is one. */
export function birdBones({
  neckSegs = 4,
  jaw = true,
  primaries = 10,
  secondaries = 9,
  rectrices = 6,
  extra = [],
}: BirdBones = {}): BoneRow[] {
  const wing = { region: 'wing', group: 'wing{S}' }
  const leg = { region: 'limb', group: 'leg{S}' }
  const neckJoint = (at: number) => (at === 0 ? 'neckBase' : at === neckSegs ? 'occiput' : `neck${at}`)
  const rows: BoneRow[] = [
    ['pelvis', 'synsacrum', 'tailBase', null, { region: 'torso' }],
    ['chest', 'synsacrum', 'neckBase', 'pelvis', { region: 'torso' }],
  ]
  for (let i = 0; i < neckSegs; i++) {
    const parent = i ? `neck${i - 1}` : 'chest'
    rows.push([`neck${i}`, neckJoint(i), neckJoint(i + 1), parent, { region: 'neck' }])
  }
  rows.push(['head', 'occiput', 'bill', `neck${neckSegs - 1}`, { region: 'head' }])
  if (jaw) rows.push(['jaw', 'jawHinge', 'jawTip', 'head', { region: 'jaw', group: 'jaw' }])
  rows.push(
    ['tail', 'tailBase', 'tailTip', 'pelvis', { region: 'tail' }],
    ['humerus{S}', 'shoulder{S}', 'elbow{S}', 'chest', { ...wing }],
    ['ulna{S}', 'elbow{S}', 'wrist{S}', 'humerus{S}', { ...wing }],
    ['hand{S}', 'wrist{S}', 'handTip{S}', 'ulna{S}', { ...wing }],
    ['femur{S}', 'hip{S}', 'knee{S}', 'pelvis', { ...leg }],
    ['tibia{S}', 'knee{S}', 'ankle{S}', 'femur{S}', { ...leg }],
    ['tarsus{S}', 'ankle{S}', 'mtp{S}', 'tibia{S}', { ...leg }],
  )
  for (const toe of TOE_NUMBERS) {
    const region = toe === 3 ? 'foot' : 'toe'
    rows.push(
      [`toe${toe}a{S}`, 'mtp{S}', `t${toe}m{S}`, 'tarsus{S}', { ...leg, region }],
      [`toe${toe}b{S}`, `t${toe}m{S}`, `t${toe}t{S}`, `toe${toe}a{S}`, { ...leg, region }],
    )
  }
  const addFeathers = (kind: string, count: number, parent: string, group: string) => {
    for (let i = 1; i <= count; i++) {
      const name = `${kind}${i}`
      rows.push([`${name}{S}`, `${name}r{S}`, `${name}t{S}`, parent, { region: 'feather', group }])
    }
  }
  addFeathers('pri', primaries, 'hand{S}', 'wing{S}')
  addFeathers('sec', secondaries, 'ulna{S}', 'wing{S}')
  addFeathers('rec', rectrices, 'tail', 'tailfan')
  return [...rows, ...extra]
}

export type BirdLimbs = Record<'legL' | 'wingL' | 'legR' | 'wingR', Limb>

/** Legs and wings, by skinning group. The feathers are no part of them: each moves as a whole. */
export function birdLimbs({
  leg = {},
  wing = {},
}: { leg?: Partial<LimbField>; wing?: Partial<LimbField> } = {}): BirdLimbs {
  const legOf = (S: 'L' | 'R'): Limb => {
    const toes = TOE_NUMBERS.flatMap((toe) => [`toe${toe}a${S}`, `toe${toe}b${S}`])
    return {
      side: S === 'L' ? 1 : -1,
      S,
      front: false,
      bones: [`femur${S}`, `tibia${S}`, `tarsus${S}`, ...toes],
      proximal: [`femur${S}`],
      distal: [`tarsus${S}`, ...toes],
      field: {
        a: `hip${S}`,
        b: `knee${S}`,
        top: `femur${S}`,
        tCore: 0.9,
        aCore: 0.012,
        aBody: -0.01,
        midX: 0.004,
        ...leg,
      },
    }
  }
  const wingOf = (S: 'L' | 'R'): Limb => ({
    side: S === 'L' ? 1 : -1,
    S,
    front: true,
    bones: [`humerus${S}`, `ulna${S}`, `hand${S}`],
    proximal: [`humerus${S}`],
    distal: [`hand${S}`],
    field: {
      a: `shoulder${S}`,
      b: `elbow${S}`,
      top: `humerus${S}`,
      tCore: 0.45,
      aCore: 0.01,
      aBody: -0.012,
      midX: 0.01,
      ...wing,
    },
  })
  return { legL: legOf('L'), wingL: wingOf('L'), legR: legOf('R'), wingR: wingOf('R') }
}

const NECK_SAMPLES = 200

/**
 * Lays `neck1` and the joints after it on a curve from `neckBase` to `occiput`, evenly along it. The directions have
 * length 1 and point toward the head; `handle` says how far the curve follows them, in shares of the straight way.
 */
export function layNeckJoints<J extends Record<string, Vec3>>(
  joints: J & Record<'neckBase' | 'occiput', Vec3>,
  segments: number,
  startDirection: Vec3,
  endDirection: Vec3,
  handle = 0.4,
): J & Record<string, Vec3> {
  const all: Record<string, Vec3> = joints
  const { neckBase, occiput } = joints
  const reach = vLength(vSub(occiput, neckBase)) * handle
  const leaving = vAdd(neckBase, vScale(startDirection, reach))
  const arriving = vSub(occiput, vScale(endDirection, reach))
  const points = Array.from({ length: NECK_SAMPLES + 1 }, (_, i) =>
    bezierPoint(neckBase, leaving, arriving, occiput, i / NECK_SAMPLES),
  )
  const lengths = [0]
  for (let i = 1; i <= NECK_SAMPLES; i++) {
    lengths.push(lengths[i - 1] + vLength(vSub(points[i], points[i - 1])))
  }
  for (let joint = 1; joint < segments; joint++) {
    const along = (lengths[NECK_SAMPLES] * joint) / segments
    let i = 1
    while (i < NECK_SAMPLES && lengths[i] < along) i++
    const share = (along - lengths[i - 1]) / (lengths[i] - lengths[i - 1] || 1)
    all[`neck${joint}`] = vLerp(points[i - 1], points[i], share)
  }
  return joints
}

function bezierPoint(a: Vec3, b: Vec3, c: Vec3, d: Vec3, t: number): Vec3 {
  const ab = vLerp(a, b, t)
  const bc = vLerp(b, c, t)
  const cd = vLerp(c, d, t)
  return vLerp(vLerp(ab, bc, t), vLerp(bc, cd, t), t)
}
