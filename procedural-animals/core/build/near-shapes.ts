import type { RigRecord } from '../rig/rig.ts'
import { dist, type Primitive } from '../rig/sdf.ts'

/** A mesh to bind to bones. */
export interface SkinnedMesh {
  pos: Float32Array
  index: Uint32Array
  /** The shapes near each vertex. */
  lists: readonly (readonly Primitive[])[]
  nV: number
  /** The bone that a vertex' region is fixed to, or −1. */
  rigidBone: Int16Array
  /** Below 1 where two regions overlap. */
  fade: Float32Array
}

/** How a vertex near a limb would be shared among the limb's bones. */
export interface LimbPlace {
  bones: readonly number[]
  /** Summing to 1. */
  shares: number[]
  /** The limb's top bone is the nearest. */
  onTop: boolean
  /** It lies on a skin fold between limb and body. */
  web: boolean
}

/** What lies near each vertex. Skinning groups are numbered: the axis, the limbs, the appendages. */
export interface NearShapes {
  /** Metres to the nearest shape of a group; Infinity when none is near. */
  toGroup: (vertex: number, group: number) => number
  /** Vertices whose nearest bone is the tail's. */
  onTail: (vertex: number) => boolean
  /** By the limb's number, then by vertex. */
  limbs: readonly (readonly (LimbPlace | undefined)[])[]
}

/** The solid shapes of a list with the numbers of their bones and groups. */
interface ShapeList {
  shapes: readonly Primitive[]
  boneOf: number[]
  groupOf: number[]
  /** Each bone once, by number. */
  bones: number[]
  /** The limbs that have shapes here, with their bones in the list's order. */
  limbs: { limb: number; bones: number[] }[]
}

export function measureShapes({ pos, lists, nV, rigidBone }: SkinnedMesh, rig: RigRecord): NearShapes {
  const limbList = Object.values(rig.LIMBS)
  const groups = ['axial', ...Object.keys(rig.LIMBS), ...rig.appendages.map(({ group }) => group)]
  const groupDistance = new Float32Array(nV * groups.length).fill(Infinity)
  const onTail = new Uint8Array(nV)
  const limbs = limbList.map(() => Array.from({ length: nV }, (): LimbPlace | undefined => undefined))
  const isTail = rig.BONES.map(({ name }) => /^tail\d+$/.test(name))
  const isDistal = rig.BONES.map(({ name }) => limbList.some(({ distal }) => distal.includes(name)))
  const topBone = limbList.map(({ field }) => rig.BONE[field.top].index)

  const known = new Map<readonly Primitive[], ShapeList>()
  const boneDistance = new Float64Array(rig.BONES.length)
  const nearestShape: Primitive[] = []

  function shareLimb(limb: number, bones: readonly number[]): LimbPlace {
    const nearest = bones.reduce((best, bone) => (boneDistance[bone] < boneDistance[best] ? bone : best))
    const least = boneDistance[nearest]
    const atFoot = bones.some((bone) => isDistal[bone] && boneDistance[bone] - least < 0.02 * rig.unit)
    const falloff = (atFoot ? 0.0035 : 0.011) * rig.unit
    const pulls = bones.map((bone) => Math.exp((least - boneDistance[bone]) / falloff))
    const sum = pulls.reduce((total, pull) => total + pull)
    return {
      bones,
      shares: pulls.map((pull) => pull / sum),
      onTop: nearest === topBone[limb],
      web: rig.webTags.includes(nearestShape[1 + limb].tag),
    }
  }

  for (let vertex = 0; vertex < nV; vertex++) {
    if (rigidBone[vertex] >= 0) continue
    const list = known.get(lists[vertex]) ?? prepareList(lists[vertex], rig, groups)
    known.set(lists[vertex], list)
    for (const bone of list.bones) boneDistance[bone] = Infinity
    const ofVertex = vertex * groups.length
    for (let at = 0; at < list.shapes.length; at++) {
      const shape = list.shapes[at]
      const distance = dist(shape, pos[3 * vertex], pos[3 * vertex + 1], pos[3 * vertex + 2]) - shape.bias
      const group = list.groupOf[at]
      if (distance < groupDistance[ofVertex + group]) {
        groupDistance[ofVertex + group] = distance
        nearestShape[group] = shape
      }
      boneDistance[list.boneOf[at]] = Math.min(boneDistance[list.boneOf[at]], distance)
    }
    let nearest = list.bones[0]
    for (const bone of list.bones) if (boneDistance[bone] < boneDistance[nearest]) nearest = bone
    if (isTail[nearest]) onTail[vertex] = 1
    for (const { limb, bones } of list.limbs) limbs[limb][vertex] = shareLimb(limb, bones)
  }
  return {
    toGroup: (vertex, group) => groupDistance[vertex * groups.length + group],
    onTail: (vertex) => onTail[vertex] === 1,
    limbs,
  }
}

function prepareList(list: readonly Primitive[], rig: RigRecord, groups: readonly string[]): ShapeList {
  const solids = list.filter(({ carve }) => !carve)
  const stranger = solids.find(({ bone }) => !rig.BONE[bone])
  if (stranger) throw new Error(`primitive ${stranger.tag} uses unknown bone ${stranger.bone}`)
  const shapes = solids.filter(({ group }) => groups.includes(group))
  const numberOf = ({ bone }: Primitive) => rig.BONE[bone].index
  const once = (among: readonly Primitive[]) => Array.from(new Set(among.map(numberOf)))
  return {
    shapes,
    boneOf: shapes.map(numberOf),
    groupOf: shapes.map(({ group }) => groups.indexOf(group)),
    bones: once(shapes).toSorted((a, b) => a - b),
    limbs: Object.keys(rig.LIMBS)
      .map((name, limb) => ({ limb, bones: once(shapes.filter(({ group }) => group === name)) }))
      .filter(({ bones }) => bones.length),
  }
}
