import type { Bone } from '../../core/rig/rig.ts'
import { smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vAdd, vectorAt, vNormalize, type Vec3 } from '../../core/vec.ts'
import {
  axisFinder,
  boneDirection,
  legBoneFinder,
  tagFinder,
  zoneFinder,
  type Zone as BodyZone,
} from '../../kit/anatomy.ts'
import { faceHair } from '../../kit/face-hair.ts'
import { bellyShare, hairDownLeg } from '../../kit/hoofed-legs.ts'
import { tangent } from '../../kit/paint.ts'
import { HEAD } from './head.ts'
import { towardHead } from './regions.ts'
import { isFoal, type HorseParams } from './variation.ts'

export type Zone = Exclude<BodyZone, 'tail'> | 'mane' | 'dock' | 'tailhair'

/** Where on the horse a vertex lies. Shares from 0 to 1. */
export interface Place {
  point: Vec3
  normal: Vec3
  /** The point in the head's own numbers. */
  onHead: Vec3
  zone: Zone
  /** The shape that it lies on. */
  tag: string
  legBone: Bone | null
  /** How much of it is leg. */
  leg: number
  /** How much it is an underside or the inner face of a leg. */
  belly: number
  /** Where the hair lies. */
  comb: Vec3
}

const MANE_TAGS = ['mane', 'manecrest', 'forelock']
/** The tail's bones from here on carry hair alone. */
const FIRST_HAIR_BONE = 6

export function placeFinder(context: CoatContext<HorseParams>): (vertex: number) => Place {
  const { pos, nrm, rig, params, weights } = context
  const tagOf = tagFinder(context)
  const legBoneOf = legBoneFinder(context)
  const axisOf = axisFinder(context)
  const bodyZoneOf = zoneFinder(context, {
    tail: 0.02,
    head: 0.02,
    isHead: (vertex) => towardHead(...vectorAt(pos, vertex)) > 0.03,
  })

  function zoneOf(vertex: number, tag: string, bone: Bone): Zone {
    const zone = bodyZoneOf(vertex)
    if (zone === 'jaw' || zone === 'ear') return zone
    if (MANE_TAGS.includes(tag)) return 'mane'
    if (tag === 'tailhair') return 'tailhair'
    if (zone === 'tail') return Number(bone.name.slice(4)) < FIRST_HAIR_BONE ? 'dock' : 'tailhair'
    return zone
  }

  return (vertex) => {
    const point = vectorAt(pos, vertex)
    const normal = vectorAt(nrm, vertex)
    const bone = rig.BONES[weights.dominant[vertex]]
    const tag = tagOf(vertex)
    const zone = zoneOf(vertex, tag, bone)
    const legBone = legBoneOf(vertex)
    const onBody = zone === 'trunk' || zone === 'neck'
    const place: Place = {
      point,
      normal,
      onHead: HEAD.local(point),
      zone,
      tag,
      legBone,
      leg: legBone && onBody ? smoothstep(0.15, 0.85, weights.limbMember[vertex]) : 0,
      belly: 0,
      comb: normal,
    }
    place.belly = bellyShare(place, { trunk: [1.25, 1], legs: [0.5, 0.9] })
    place.comb = tangent(hairDirection(place, bone, axisOf(vertex), params), normal)
    return place
  }
}

const turned = (direction: Vec3, added: Vec3): Vec3 => vNormalize(vAdd(direction, added))

/** Before it is laid onto the skin. */
function hairDirection(place: Place, bone: Bone, axis: Vec3, params: HorseParams): Vec3 {
  const { zone, tag, point, normal, onHead } = place
  switch (zone) {
    case 'ear':
    case 'tailhair':
      return boneDirection(bone)
    case 'dock':
      return turned(boneDirection(bone), [0, 0, -0.2])
    case 'mane': {
      if (tag === 'forelock') return HEAD.forward
      if (isFoal(params)) return [0, 1, 0.2]
      // On the other side it rises over the crest.
      const { maneSide } = params
      return vNormalize(point[0] * maneSide >= 0 ? [0.35 * maneSide, -1, -0.2] : [0.6 * maneSide, 0.8, -0.2])
    }
    case 'head':
    case 'jaw':
      return faceHair(HEAD, onHead, { whorl: [0.18, -0.1], nape: -0.1 })
    case 'neck':
      return hairDownLeg(turned(axis, [0, -0.5, 0.1]), place)
    case 'trunk':
      return hairDownLeg(turned(axis, [0, -0.45 * Math.abs(normal[0]), 0]), place)
  }
}
