import type { Vec3 } from '../vec.ts'
import type { Appendage, BoneRow } from './rig.ts'

interface SwimmerBones {
  spineSegs?: number
  caudalSegs?: number
  jaw?: boolean
  /** A bone of its own for a mouth that is pushed forward. */
  upperJaw?: boolean
  /** Gill covers. */
  opercula?: boolean
  pectoral?: boolean
  pelvic?: boolean
  pectoralParent?: string
  pelvicParent?: string
  /** A species' own bones, after all others. */
  extra?: readonly BoneRow[]
}

/** A joint of the spine, and the bone that begins there. */
export const spineName = (at: number): string => `spine${at}`

const spineNames = (count: number) => Array.from({ length: count }, (_, at) => spineName(at))
const caudalNames = (from: number, to: number) =>
  Array.from({ length: to - from }, (_, at) => `caudal${from + at}`)

/** Joints from the snout to the tip of the tail. `caudal0` is where the spine ends, so it isn't repeated. */
export const swimmerAxialPoints = (spineSegs: number, caudalSegs: number): string[] => [
  'snout',
  ...spineNames(spineSegs + 1),
  ...caudalNames(1, caudalSegs + 1),
]

/** The bones between these joints. */
export const swimmerAxialBones = (spineSegs: number, caudalSegs: number): string[] => [
  'head',
  ...spineNames(spineSegs),
  ...caudalNames(0, caudalSegs),
]

/** The bones that the swimmer engine moves. The first bone of the spine is the root, and carries the head. */
export function swimmerBones({
  spineSegs = 12,
  caudalSegs = 3,
  jaw = true,
  upperJaw = false,
  opercula = true,
  pectoral = true,
  pelvic = true,
  pectoralParent = 'spine0',
  pelvicParent = 'spine4',
  extra = [],
}: SwimmerBones = {}): BoneRow[] {
  const rows: BoneRow[] = [
    ['spine0', 'spine0', 'spine1', null, { region: 'torso' }],
    ['head', 'spine0', 'snout', 'spine0', { region: 'head' }],
  ]
  for (let i = 1; i < spineSegs; i++) {
    rows.push([spineName(i), spineName(i), spineName(i + 1), spineName(i - 1), { region: 'torso' }])
  }
  for (let i = 0; i < caudalSegs; i++) {
    const parent = i ? `caudal${i - 1}` : spineName(spineSegs - 1)
    rows.push([`caudal${i}`, `caudal${i}`, `caudal${i + 1}`, parent, { region: 'tail' }])
  }
  const add = (name: string, from: string, to: string, parent: string, region: string) =>
    rows.push([name, from, to, parent, { region, group: name }])
  if (jaw) add('jaw', 'jawHinge', 'jawTip', 'head', 'jaw')
  if (upperJaw) add('upperJaw', 'premaxBase', 'premaxTip', 'head', 'head')
  if (opercula) add('operculum{S}', 'opHinge{S}', 'opEdge{S}', 'head', 'head')
  if (pectoral) add('pectoral{S}', 'pecBase{S}', 'pecTip{S}', pectoralParent, 'fin')
  if (pelvic) add('pelvic{S}', 'pelBase{S}', 'pelTip{S}', pelvicParent, 'fin')
  return [...rows, ...extra]
}

interface SwimmerAppendages extends Pick<SwimmerBones, 'upperJaw' | 'opercula' | 'pectoral' | 'pelvic'> {
  blend?: Appendage['blend']
}

/** The parts whose skin moves with a bone of their own. */
export function swimmerAppendages({
  upperJaw = false,
  opercula = true,
  pectoral = true,
  pelvic = true,
  blend = [-0.003, 0.005],
}: SwimmerAppendages = {}): Appendage[] {
  const bones = [
    ...(opercula ? ['operculumL', 'operculumR'] : []),
    ...(pectoral ? ['pectoralL', 'pectoralR'] : []),
    ...(pelvic ? ['pelvicL', 'pelvicR'] : []),
    ...(upperJaw ? ['upperJaw'] : []),
  ]
  return bones.map((bone) => ({ group: bone, bone, blend }))
}

/** The tail begins where the spine ends. To be called again whenever that joint moves. */
export function linkCaudalJoint<J extends Record<string, Vec3>>(joints: J, spineSegs: number): J {
  const all: Record<string, Vec3> = joints
  all.caudal0 = [...all[spineName(spineSegs)]]
  return joints
}
