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
  type Zone,
} from '../../kit/anatomy.ts'
import { faceHair } from '../../kit/face-hair.ts'
import { hairDownLeg } from '../../kit/hoofed-legs.ts'
import { faceZone } from './face-zone.ts'
import { HEAD } from './head.ts'
import type { SheepParams } from './variation.ts'

/** Where on the sheep a vertex lies. */
export interface Place {
  vertex: number
  point: Vec3
  normal: Vec3
  /** The point in the head's frame. */
  onHead: Vec3
  zone: Zone | 'horn'
  /** Of the shape that it lies on. */
  tag: string
  legBone: Bone | null
  /** How much of it is leg, 0 to 1. */
  leg: number
  /** Where hair lies there, before it is laid onto the skin. */
  hair: Vec3
}

/** How far beyond the wool's edge the head's own mesh is surely head. */
const HEAD_BEGINS = 0.02

export function placeFinder(context: CoatContext<SheepParams>): (vertex: number) => Place {
  const { pos, nrm, rig, regionOf, regionNames, weights } = context
  const isHead = (vertex: number) => faceZone(...vectorAt(pos, vertex)) > HEAD_BEGINS
  const zoneOf = zoneFinder(context, { tail: 0.01, head: 0.01, isHead })
  const legBoneOf = legBoneFinder(context)
  const axisOf = axisFinder(context)
  const tagOf = tagFinder(context)

  return (vertex) => {
    const point = vectorAt(pos, vertex)
    const normal = vectorAt(nrm, vertex)
    const onHead = HEAD.local(point)
    const zone = regionNames[regionOf[vertex]] === 'horn' ? 'horn' : zoneOf(vertex)
    const legBone = legBoneOf(vertex)
    const onLeg = legBone && (zone === 'trunk' || zone === 'neck')
    const leg = onLeg ? smoothstep(0.15, 0.85, weights.limbMember[vertex]) : 0
    const place: Place = {
      vertex,
      point,
      normal,
      onHead,
      zone,
      tag: tagOf(vertex),
      legBone,
      leg,
      hair: [0, 1, 0],
    }
    place.hair = hairDirection(place, rig.BONES[weights.dominant[vertex]], axisOf(vertex))
    return place
  }
}

const toward = (from: Vec3, added: Vec3): Vec3 => vNormalize(vAdd(from, added))

export const FACE_HAIR = { whorl: [0.105, -0.07], nape: -0.05 } as const

function hairDirection(place: Place, bone: Bone, axis: Vec3): Vec3 {
  const { normal, onHead, zone } = place
  if (zone === 'horn') return [0, 1, 0]
  if (zone === 'ear' || zone === 'tail') return boneDirection(bone)
  if (zone === 'head' || zone === 'jaw') return faceHair(HEAD, onHead, FACE_HAIR)
  const ofBody = toward(axis, zone === 'neck' ? [0, -0.6, 0.1] : [0, -0.8 * Math.abs(normal[0]), 0])
  return hairDownLeg(ofBody, place)
}
