import type { Bone } from '../core/rig/rig.ts'
import { dist, type SdfModel } from '../core/rig/sdf.ts'
import type { CoatContext } from '../core/species.ts'
import { vDot, vectorAt, vNormalize, vSub, type Vec3 } from '../core/vec.ts'

/** The parts of a body that coats tell apart. Legs belong to the trunk or neck, by a weight. */
export type Zone = 'trunk' | 'neck' | 'head' | 'tail' | 'ear' | 'jaw'

/** Metres from the nose along a quadruped's axial chain. */
export function axialMarks({ weights: { axialLengths } }: CoatContext) {
  const tailBase = axialLengths[8]
  return {
    occiput: axialLengths[1],
    neckMid: axialLengths[2],
    neckBase: axialLengths[3],
    chestMid: axialLengths[4],
    thoraxRear: axialLengths[5],
    lumbarMid: axialLengths[6],
    lumbosacral: axialLengths[7],
    tailBase,
    tailLength: axialLengths.at(-1)! - tailBase,
  }
}

interface ZoneBorders {
  /** How far behind its base the tail begins. */
  tail: number
  /** How far behind the occiput the head ends. */
  head: number
  /** Vertices of the head's own mesh that are surely head. */
  isHead?: (vertex: number) => boolean
}

export function zoneFinder(context: CoatContext, borders: ZoneBorders): (vertex: number) => Zone {
  const { rig, regionOf, regionNames, weights } = context
  const { occiput, neckBase, tailBase } = axialMarks(context)
  const jaw = regionNames.indexOf('jaw')
  const head = regionNames.indexOf('head')
  return (vertex) => {
    const along = weights.axialS[vertex]
    const bone = rig.BONES[weights.dominant[vertex]].name
    if (regionOf[vertex] === jaw) return 'jaw'
    if (bone.startsWith('ear')) return 'ear'
    if (along > tailBase + borders.tail && bone.startsWith('tail')) return 'tail'
    if (along < occiput + borders.head || (regionOf[vertex] === head && borders.isHead?.(vertex)))
      return 'head'
    return along < neckBase ? 'neck' : 'trunk'
  }
}

/** The way from nose to tail where a vertex lies. */
export function axisFinder({ rig, weights }: CoatContext): (vertex: number) => Vec3 {
  const points = rig.AXIAL!.points
  const ways = points.map((point, i) => vNormalize(vSub(points[i + 1] ?? point, point)))
  return (vertex) => ways[weights.segT[2 * vertex]]
}

/** The leg bone that moves a vertex most, if one does. */
export function legBoneFinder({ rig, weights }: CoatContext): (vertex: number) => Bone | null {
  const legBones = new Set(Object.values(rig.LIMBS).flatMap(({ bones }) => bones))
  return (vertex) => {
    // The strongest come first.
    for (let slot = 4 * vertex; slot < 4 * vertex + 4; slot++) {
      const bone = rig.BONES[weights.skinIndex[slot]]
      if (weights.skinWeight[slot] > 0 && legBones.has(bone.name)) return bone
    }
    return null
  }
}

export const isFrontLeg = ({ group }: Bone): boolean => group.startsWith('F')

export const boneDirection = ({ head, tail }: Bone): Vec3 => vNormalize(vSub(tail, head))

/** Where a place lies along a bone: 0 at its head, 1 at its tail. */
export const shareAlong = (bone: Bone, point: Vec3): number =>
  vDot(vSub(point, bone.head), boneDirection(bone)) / bone.length

type LegBone =
  | ('scapula' | 'humerus' | 'radius' | 'metacarpus' | 'fpaw')
  | ('femur' | 'tibia' | 'metatarsus' | 'hpaw')

/** Whether a bone is one of these, on either side. */
export const isOneOf = (bone: Bone | null, names: readonly LegBone[]): boolean =>
  names.some((name) => bone?.name.startsWith(name))

/** Where a place lies on its ear, which is one flat ellipsoid on each side. */
interface EarPlace {
  /** Along it: −1 at its root, 1 at its tip. */
  up: number
  /** 1 in its middle, 0 at its outline. */
  inside: number
  /** How far the surface faces the way that the ear opens, −1 to 1. */
  facing: number
}

export function earPlaceFinder({ prims }: SdfModel): (point: Vec3, normal: Vec3) => EarPlace {
  const ears = prims
    .filter(({ tag }) => tag === 'ear')
    .map(({ P }) => {
      const [middle, across, along, opening] = [0, 1, 2, 3].map((at) => vectorAt(P, at))
      return { middle, across, along, opening, halfWidth: P[12], halfLength: P[13] }
    })
  return (point, normal) => {
    const { middle, across, along, opening, halfWidth, halfLength } = ears[point[0] >= 0 ? 0 : 1]
    const fromMiddle = vSub(point, middle)
    const up = vDot(fromMiddle, along) / halfLength
    const aside = vDot(fromMiddle, across) / halfWidth
    return { up, inside: 1 - Math.hypot(up, aside), facing: vDot(normal, opening) }
  }
}

/** The tag of the shape that a vertex lies on; empty without any. */
export function tagFinder({ pos, lists }: CoatContext): (vertex: number) => string {
  return (vertex) => {
    let nearest = Infinity
    let found = ''
    for (const prim of lists[vertex]) {
      if (prim.carve) continue
      const away = dist(prim, pos[3 * vertex], pos[3 * vertex + 1], pos[3 * vertex + 2])
      if (away >= nearest) continue
      nearest = away
      found = prim.tag
    }
    return found
  }
}
