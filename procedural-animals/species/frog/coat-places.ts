import type { Bone } from '../../core/rig/rig.ts'
import { smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vectorAt, type Vec3 } from '../../core/vec.ts'
import { isOneOf } from '../../kit/anatomy.ts'
import { HEAD } from './head.ts'

export type Zone = 'body' | 'limb' | 'head' | 'eye' | 'throat' | 'jaw' | 'tongue'

/** Where on the frog a vertex lies. */
export interface Place {
  point: Vec3
  normal: Vec3
  /** The point as the head tells it. */
  onHead: Vec3
  /** 1 left, −1 right. */
  side: 1 | -1
  /** How far the skin faces upward, −1 to 1. */
  up: number
  zone: Zone
  /** The limb's bone that moves it most, and how much of it is limb, 0 to 1. */
  limbBone: Bone | null
  limb: number
  /** How much of it is belly, 0 to 1. */
  belly: number
  /** How much it moves with head and throat, 0 to 1. */
  ofHead: number
  /** It hangs on the throat, which a croak draws out from under the jaw. */
  onSac: boolean
}

const LIMB_BONES = [
  ...(['humerus', 'radius', 'metacarpus', 'fpaw'] as const),
  ...(['femur', 'tibia', 'metatarsus', 'hpaw'] as const),
]

export function placeFinder({ pos, nrm, rig, regionOf, regionNames, weights }: CoatContext) {
  const isLimb = rig.BONES.map((bone) => isOneOf(bone, LIMB_BONES))
  const { skinIndex, skinWeight, dominant } = weights

  const isHead = rig.BONES.map(({ name }) => /^(head|neck|throat|eye)/.test(name))

  function headShare(vertex: number): number {
    let weight = 0
    for (let slot = 4 * vertex; slot < 4 * vertex + 4; slot++) {
      if (isHead[skinIndex[slot]]) weight += skinWeight[slot]
    }
    return smoothstep(0.2, 0.8, weight)
  }

  const throat = rig.BONE.throat.index

  function isOnSac(vertex: number): boolean {
    for (let slot = 4 * vertex; slot < 4 * vertex + 4; slot++) {
      if (skinIndex[slot] === throat && skinWeight[slot] > 0.02) return true
    }
    return false
  }

  function limbAt(vertex: number): Pick<Place, 'limb' | 'limbBone'> {
    let limbBone: Bone | null = null
    let weight = 0
    // The strongest come first.
    for (let slot = 4 * vertex; slot < 4 * vertex + 4; slot++) {
      if (!isLimb[skinIndex[slot]] || skinWeight[slot] <= 0) continue
      limbBone ??= rig.BONES[skinIndex[slot]]
      weight += skinWeight[slot]
    }
    return { limbBone, limb: smoothstep(0.25, 0.75, weight) }
  }

  function zoneOf(vertex: number, limb: number): Zone {
    const region = regionNames[regionOf[vertex]]
    if (region === 'jaw' || region === 'tongue') return region
    const { name } = rig.BONES[dominant[vertex]]
    if (name.startsWith('eye')) return 'eye'
    if (name === 'throat') return 'throat'
    if (name === 'head' || name.startsWith('neck')) return 'head'
    return limb > 0.5 ? 'limb' : 'body'
  }

  return (vertex: number): Place => {
    const point = vectorAt(pos, vertex)
    const normal = vectorAt(nrm, vertex)
    const up = normal[1]
    const { limb, limbBone } = limbAt(vertex)
    return {
      point,
      normal,
      onHead: HEAD.local(point),
      side: point[0] >= 0 ? 1 : -1,
      up,
      zone: zoneOf(vertex, limb),
      limb,
      limbBone,
      ofHead: headShare(vertex),
      onSac: isOnSac(vertex),
      belly: Math.max(
        smoothstep(-0.25, -0.6, up) * smoothstep(0.03, 0.015, point[1]),
        smoothstep(-0.45, -0.85, up),
      ),
    }
  }
}
