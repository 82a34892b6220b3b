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
import { hairDownLeg } from '../../kit/hoofed-legs.ts'
import { tangent } from '../../kit/paint.ts'
import { HEAD } from './head.ts'
import { towardHead } from './regions.ts'
import type { DeerParams } from './variation.ts'

export type Zone = BodyZone | 'antler'

/** Where on the deer a vertex lies. */
export interface Place {
  point: Vec3
  normal: Vec3
  /** The point in the head's own numbers. */
  onHead: Vec3
  zone: Zone
  /** Of the shape that it lies on. */
  tag: string
  /** The bone that moves it most. */
  bone: Bone
  legBone: Bone | null
  /** How much of it is leg, 0 to 1. */
  leg: number
  /** Where the hair lies. */
  comb: Vec3
}

export function placeFinder(context: CoatContext<DeerParams>): (vertex: number) => Place {
  const { pos, nrm, rig, regionOf, regionNames, weights } = context
  const bodyZoneOf = zoneFinder(context, {
    tail: 0.01,
    head: 0.01,
    isHead: (vertex) => towardHead(...vectorAt(pos, vertex)) > 0.015,
  })
  const legBoneOf = legBoneFinder(context)
  const axisOf = axisFinder(context)
  const tagOf = tagFinder(context)

  return (vertex) => {
    const point = vectorAt(pos, vertex)
    const normal = vectorAt(nrm, vertex)
    const tag = tagOf(vertex)
    const ofAntler = regionNames[regionOf[vertex]] === 'antler'
    const zone = ofAntler ? 'antler' : tag === 'tail' ? 'tail' : bodyZoneOf(vertex)
    const legBone = legBoneOf(vertex)
    const mayBeLeg = legBone && (zone === 'trunk' || zone === 'neck')
    const place: Place = {
      point,
      normal,
      onHead: HEAD.local(point),
      zone,
      tag,
      bone: rig.BONES[weights.dominant[vertex]],
      legBone,
      leg: mayBeLeg ? smoothstep(0.15, 0.85, weights.limbMember[vertex]) : 0,
      comb: normal,
    }
    place.comb = tangent(hairDirection(place, axisOf(vertex)), normal)
    return place
  }
}

const FACE_HAIR = { whorl: [0.13, -0.03], nape: -0.06 } as const

/** Before it is laid onto the skin. */
function hairDirection(place: Place, axis: Vec3): Vec3 {
  const { zone, bone, normal, onHead } = place
  if (zone === 'head' || zone === 'jaw') return faceHair(HEAD, onHead, FACE_HAIR)
  if (zone !== 'trunk' && zone !== 'neck') return boneDirection(bone)
  const falls: Vec3 = zone === 'neck' ? [0, -0.6, 0.05] : [0, -0.45 * Math.abs(normal[0]), 0]
  return hairDownLeg(vNormalize(vAdd(axis, falls)), place)
}

/** How far a place on the tail lies on its upper face, which is the outer one as it hangs: −1 to 1. */
export const upperFace = ({ bone, normal: [, ny, nz] }: Place): number => {
  const [, up, ahead] = boneDirection(bone)
  return (nz * up - ny * ahead) / (Math.hypot(up, ahead) || 1)
}
