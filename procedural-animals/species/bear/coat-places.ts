import { fbmNoise3, valueNoise3 } from '../../core/noise.ts'
import type { Bone } from '../../core/rig/rig.ts'
import { smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vectorAt, type Vec3 } from '../../core/vec.ts'
import { isOneOf, legBoneFinder, zoneFinder, type Zone } from '../../kit/anatomy.ts'
import { hairFinder } from './hair.ts'
import { headOf } from './head.ts'
import { towardHead } from './regions.ts'
import type { BearParams } from './variation.ts'

/** Where on the bear a vertex lies. Metres; shares from 0 to 1. */
export interface BearPlace {
  point: Vec3
  normal: Vec3
  /** The point in the head's own numbers. */
  onHead: Vec3
  zone: Zone
  /** From the nose along the spine, and from the neck's seam toward the head. */
  along: number
  toHead: number
  legBone: Bone | null
  /** How much of it is leg, and whether that is below the wrist or the heel. */
  leg: number
  paw: boolean
  /** How much of it the ears move. */
  ear: number
  /** Noise from −0.5 to 0.5: large blotches and fine grain. */
  blotch: number
  grain: number
  /** Where the hair lies. */
  comb: Vec3
}

/** Moves an individual's noise. */
export const noiseOffset = ({ coatSeed }: BearParams): number => coatSeed % 997

export function placeFinder(context: CoatContext<BearParams>): (vertex: number) => BearPlace {
  const { pos, nrm, rig, params, weights } = context
  const offset = noiseOffset(params)
  const { local } = headOf(params)
  const legBoneOf = legBoneFinder(context)
  const hairOf = hairFinder(context, offset)
  const toHeadOf = (vertex: number) => towardHead(...vectorAt(pos, vertex))
  const zoneOf = zoneFinder(context, { tail: -0.01, head: 0.01, isHead: (vertex) => toHeadOf(vertex) > 0.03 })
  const isEar = rig.BONES.map(({ name }) => name.startsWith('ear'))
  const earShare = (vertex: number) => {
    let share = 0
    for (let slot = 4 * vertex; slot < 4 * vertex + 4; slot++) {
      if (isEar[weights.skinIndex[slot]]) share += weights.skinWeight[slot]
    }
    return share
  }
  return (vertex) => {
    const point = vectorAt(pos, vertex)
    const [x, y, z] = point
    const zone = zoneOf(vertex)
    const legBone = zone === 'trunk' || zone === 'neck' ? legBoneOf(vertex) : null
    const place = {
      point,
      normal: vectorAt(nrm, vertex),
      onHead: local(point),
      zone,
      along: weights.axialS[vertex],
      toHead: toHeadOf(vertex),
      legBone,
      leg: legBone ? smoothstep(0.15, 0.85, weights.limbMember[vertex]) : 0,
      paw: isOneOf(legBone, ['fpaw', 'hpaw', 'metacarpus', 'metatarsus']),
      ear: earShare(vertex),
      blotch: fbmNoise3(5 * x + offset, 5 * y, 5 * z, 3) - 0.5,
      grain: valueNoise3(30 * x + offset, 30 * y, 30 * z) - 0.5,
    }
    return { ...place, comb: hairOf(place, vertex) }
  }
}
