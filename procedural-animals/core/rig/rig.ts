import { mirrorX, vLength, vSub, type Vec3 } from '../vec.ts'

/** Joint name to place. Names of pairs end in `L` and `R`. */
export type Joints = Readonly<Record<string, Vec3>>

/** In every name, `{S}` makes a row for each side. */
export type BoneRow = [
  name: string,
  headJoint: string,
  tailJoint: string,
  parent: string | null,
  options?: { region?: string; group?: string },
]

export interface Bone {
  name: string
  /** Its number in skin weights. */
  index: number
  headJ: string
  tailJ: string
  head: Vec3
  tail: Vec3
  parent: string | null
  length: number
  region: string
  /** Skinning group: `axial`, a limb or an appendage. */
  group: string
  side: 'L' | 'R' | null
}

/** Where one axial bone hands over to the next, in units before and after their joint; `widen` per metre below the chain. */
export type AxialBlend = readonly [from: number, to: number, widen?: number]
/** Joint numbers whose handover reaches into the next bones: all, some, or how far in units. */
export type Cascade = boolean | readonly number[] | Readonly<Record<number, number>>

interface AxialOptions {
  /** By the chain's joint number. */
  blend?: Readonly<Record<number, AxialBlend>>
  /** How many joints beyond the tail's first the body may take its weights from; 1 when absent. */
  bodyTail?: number
  cascade?: Cascade
}
/** Head, neck, spine and tail as one chain, from the nose backward. */
export interface AxialChain extends AxialOptions {
  points: Vec3[]
  /** The points' joints. */
  names: readonly string[]
  /** One between each two points. */
  bones: readonly string[]
  blend: Readonly<Record<number, AxialBlend>>
  cascade: Cascade
}

/** How a limb's skin passes into the body's. Lengths in units of the rig. */
export interface LimbField {
  /** The joints at the ends of the limb's axis. */
  a: string
  b: string
  /** The bone that takes the weight where no bone of the limb is near. */
  top: string
  /** Share of the axis beyond which the limb owns its skin. */
  tCore: number
  /** How much nearer than the body the limb must be to own a vertex. */
  aCore: number
  /** Below this margin the vertex is the body's. */
  aBody: number
  /** Nearer to the middle the vertex is the body's. */
  midX?: number
  /** Margins between which the passage begins. */
  soft0?: number
  soft1?: number
  lateralAxis?: Vec3
  /** The limb may cross the animal's middle. */
  noMidline?: boolean
}
export interface Limb {
  side: 1 | -1
  /** From the body outward. */
  bones: string[]
  /** The bones next to the body. */
  proximal: string[]
  /** The bones of the foot. */
  distal: string[]
  field: LimbField
  /** The side's letter and the pair, for four-legged animals. */
  S?: 'L' | 'R'
  front?: boolean
}

/** An ear, a fin or the like: a bone that moves the skin of its own shapes. */
export interface Appendage {
  group: string
  bone: string
  /** Margins in units between which the skin passes to the bone. */
  blend?: readonly [from: number, to: number]
}

/** A species' skeleton, before `buildRig` gives it its right side. */
export interface RigTemplate {
  joints: Joints
  bones: readonly BoneRow[]
  axial?: AxialOptions & { points: readonly string[]; bones: readonly string[] }
  /** By skinning group. */
  limbs?: Readonly<Record<string, Limb>>
  /** The species' size, by which its skinning lengths are scaled. */
  unit?: number
  headOrigin?: Vec3
  meta?: object
  appendages?: readonly Appendage[]
  /** Tags of the skin folds between limb and body. */
  webTags?: readonly string[]
}

/** A skeleton in its rest pose. */
export interface RigRecord {
  /** Joints by name. */
  J: Joints
  BONES: Bone[]
  BONE: Readonly<Record<string, Bone>>
  AXIAL: AxialChain | null
  LIMBS: Readonly<Record<string, Limb>>
  unit: number
  headOrigin: Vec3 | null
  meta: object
  appendages: readonly Appendage[]
  webTags: readonly string[]
}

export function buildRig(template: RigTemplate): RigRecord {
  const {
    axial,
    limbs = {},
    unit = 1,
    headOrigin = null,
    meta = {},
    appendages = [],
    webTags = [],
  } = template
  const J = withRightSide(template.joints)
  const BONES = template.bones.flatMap(bothSides).map((row, index) => makeBone(row, index, J))
  const BONE = byName(BONES)
  for (const { name, parent } of BONES) {
    if (parent && !BONE[parent]) throw new Error(`bone ${name}: unknown parent ${parent}`)
  }
  const AXIAL = axial
    ? {
        ...axial,
        points: axial.points.map((name) => J[name]),
        names: axial.points,
        blend: axial.blend ?? {},
        cascade: axial.cascade ?? false,
      }
    : null
  return { J, BONES, BONE, AXIAL, LIMBS: limbs, unit, headOrigin, meta, appendages, webTags }
}

/** The same skeleton with every point moved. */
export function mapRig(rig: RigRecord, move: (point: Vec3) => Vec3): RigRecord {
  const J = Object.fromEntries(Object.entries(rig.J).map(([name, point]) => [name, move(point)]))
  const BONES = rig.BONES.map((bone) => ({ ...bone, ...span(J, bone.headJ, bone.tailJ) }))
  const AXIAL = rig.AXIAL && { ...rig.AXIAL, points: rig.AXIAL.names.map((name) => J[name]) }
  return { ...rig, J, BONES, BONE: byName(BONES), AXIAL, headOrigin: rig.headOrigin && move(rig.headOrigin) }
}

function withRightSide(joints: Joints): Joints {
  const all: Record<string, Vec3> = { ...joints }
  for (const [name, point] of Object.entries(joints)) {
    const twin = name.replace(/L$/, 'R')
    all[twin] ??= mirrorX(point)
  }
  return all
}

type SidedRow = { row: BoneRow; side: Bone['side'] }

function bothSides(row: BoneRow): SidedRow[] {
  if (!row[0].includes('{S}')) return [{ row, side: null }]
  return (['L', 'R'] as const).map((side) => {
    const named = <T extends string | null | undefined>(text: T) => text?.replaceAll('{S}', side) as T
    const [name, headJ, tailJ, parent, options] = row
    return {
      row: [
        named(name),
        named(headJ),
        named(tailJ),
        named(parent),
        { ...options, group: named(options?.group) },
      ],
      side,
    }
  })
}

function makeBone({ row, side }: SidedRow, index: number, J: Joints): Bone {
  const [name, headJ, tailJ, parent, { region = 'torso', group = 'axial' } = {}] = row
  const missing = [headJ, tailJ].find((joint) => !J[joint])
  if (missing) throw new Error(`bone ${name}: missing joint ${missing}`)
  return { name, index, headJ, tailJ, ...span(J, headJ, tailJ), parent: parent || null, region, group, side }
}

function span(J: Joints, headJ: string, tailJ: string) {
  const head = J[headJ]
  const tail = J[tailJ]
  return { head, tail, length: vLength(vSub(tail, head)) }
}

const byName = (bones: Bone[]) => Object.fromEntries(bones.map((bone) => [bone.name, bone]))
