/*
 * Gathers what the painters need to know about a vertex: its position, zone, bones, share of leg,
 * distance along the tail and the direction of its fur. placeFinder sets up the finders once per
 * mesh, and the function it returns looks up one vertex at a time. Zone and leg come first,
 * because the fur's direction depends on both.
 */
import type { Bone } from '../../core/rig/rig.ts'
import { clamp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vAdd, vectorAt, vLerp, vNormalize, vSub, type Vec3 } from '../../core/vec.ts'
import {
  axialMarks,
  axisFinder,
  boneDirection,
  isOneOf,
  legBoneFinder,
  type Zone as AnyZone,
  zoneFinder,
} from '../../kit/anatomy.ts'
import { tangent } from '../../kit/paint.ts'
import { HEAD } from './head.ts'
import { towardHead } from './regions.ts'

export type Zone = AnyZone | 'snout' | 'teeth'

/** Where on the rat a vertex lies. */
export interface Place {
  point: Vec3
  normal: Vec3
  /** The point in the head's numbers. */
  onHead: Vec3
  zone: Zone
  /** The mesh region that it comes from. */
  region: string
  /** The bone that moves it most. */
  bone: Bone
  legBone: Bone | null
  /** How much of it is leg, 0 to 1. */
  leg: number
  /** Metres behind the tail's root, and how far along the tail, 0 to 1. */
  behindRoot: number
  tail: number
  /** Where the fur lies. */
  comb: Vec3
}

export function placeFinder(context: CoatContext): (vertex: number) => Place {
  const { pos, nrm, rig, regionOf, regionNames, weights } = context
  const { tailBase, tailLength } = axialMarks(context)
  const isHead = (vertex: number) => towardHead(...vectorAt(pos, vertex)) > 0.006
  const around = zoneFinder(context, { tail: 0.003, head: 0.002, isHead })
  const legBoneOf = legBoneFinder(context)
  const axisOf = axisFinder(context)
  const zoneOf = (vertex: number, region: string, bone: Bone): Zone => {
    // The mesh region settles teeth before bones are looked at. The jaw's region is kept out of
    // the snout even where the snout bone moves it most.
    if (region === 'uteeth' || region === 'lteeth') return 'teeth'
    return bone.name === 'snout' && region !== 'jaw' ? 'snout' : around(vertex)
  }
  return (vertex) => {
    const point = vectorAt(pos, vertex)
    const normal = vectorAt(nrm, vertex)
    const region = regionNames[regionOf[vertex]]
    const bone = rig.BONES[weights.dominant[vertex]]
    const zone = zoneOf(vertex, region, bone)
    const legBone = legBoneOf(vertex)
    // Only trunk and neck can be part leg. In other zones the weight is 0, even if a leg bone was
    // found.
    const hasLeg = legBone && (zone === 'trunk' || zone === 'neck')
    // Negative ahead of the root, where the clamp below keeps the tail's share at 0. Half a tail's
    // length behind it gives 0.5.
    const behindRoot = weights.axialS[vertex] - tailBase
    const place: Place = {
      point,
      normal,
      onHead: HEAD.local(point),
      zone,
      region,
      bone,
      legBone,
      leg: hasLeg ? smoothstep(0.15, 0.85, weights.limbMember[vertex]) : 0,
      behindRoot,
      tail: clamp(behindRoot / tailLength, 0, 1),
      comb: normal,
    }
    // Until here comb holds the normal as a filler, since furDirection takes a whole Place. It
    // doesn't read comb.
    place.comb = tangent(furDirection(place, axisOf(vertex)), normal)
    return place
  }
}

function furDirection({ zone, bone, onHead, normal, legBone, leg }: Place, backward: Vec3): Vec3 {
  switch (zone) {
    case 'ear':
    case 'tail':
      return boneDirection(bone)
    case 'trunk':
    case 'neck': {
      // Hair on the sides droops: the more a surface faces sideways, the more its hair points
      // down, while on top it follows the body's axis.
      const ofBody = vNormalize(vAdd(backward, [0, -0.5 * Math.abs(normal[0]), 0]))
      if (!legBone || !leg) return ofBody
      const isFoot = isOneOf(legBone, ['fpaw', 'hpaw', 'metacarpus', 'metatarsus'])
      // Hair runs down the leg's bone, tilted forward on feet, and down and back higher up.
      const ofLeg = vNormalize(vAdd(boneDirection(legBone), isFoot ? [0, 0, 0.4] : [0, -0.3, -0.2]))
      // The share of leg turns the hair gradually from the body's direction to the leg's, so there
      // is no parting at the shoulder or hip.
      return vNormalize(vLerp(ofBody, ofLeg, leg))
    }
    default: {
      // Away from the nose, swept back.
      const away = vNormalize(vSub(onHead, [0, -0.008, 0.026]))
      return vNormalize(vAdd(away, [0, -0.1, -0.5]))
    }
  }
}
