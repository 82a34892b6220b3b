import type { Bone } from '../../core/rig/rig.ts'
import { smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vAdd, vectorAt, vLerp, vNormalize, vScale, type Vec3 } from '../../core/vec.ts'
import {
  axialMarks,
  axisFinder,
  boneDirection,
  legBoneFinder,
  tagFinder,
  zoneFinder,
  type Zone as BodyZone,
} from '../../kit/anatomy.ts'
import { bellyShare, hairDownLeg } from '../../kit/hoofed-legs.ts'
import { tangent } from '../../kit/paint.ts'
import { HEAD } from './head.ts'
import { towardHead } from './regions.ts'

export type Zone = BodyZone | 'tusk' | 'tuskup'

/** Where on the boar a vertex lies. Shares from 0 to 1. */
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
  /** How much of it is leg. */
  leg: number
  /** How much it is an underside or the inner face of a leg. */
  belly: number
  /** How much it lies in the band of bristles along the back. */
  mane: number
  /** How near a place on the head is to the neck. */
  nape: number
  /** Where the hair lies. */
  comb: Vec3
}

/** Where the neck begins: metres past the occiput, and from the head's seam for its own mesh. */
const HEAD_END = { past: 0.01, seam: 0.02 }

export function placeFinder(context: CoatContext): (vertex: number) => Place {
  const { pos, nrm, rig, regionOf, regionNames, weights } = context
  const headEnd = axialMarks(context).occiput + HEAD_END.past
  const bodyZoneOf = zoneFinder(context, {
    tail: 0.01,
    head: HEAD_END.past,
    isHead: (vertex) => towardHead(...vectorAt(pos, vertex)) > HEAD_END.seam,
  })
  const legBoneOf = legBoneFinder(context)
  const axisOf = axisFinder(context)
  const tagOf = tagFinder(context)

  return (vertex) => {
    const point = vectorAt(pos, vertex)
    const normal = vectorAt(nrm, vertex)
    const region = regionNames[regionOf[vertex]]
    const zone = region === 'tusk' || region === 'tuskup' ? region : bodyZoneOf(vertex)
    const legBone = legBoneOf(vertex)
    const onBody = zone === 'trunk' || zone === 'neck'
    const place: Place = {
      point,
      normal,
      onHead: HEAD.local(point),
      zone,
      tag: tagOf(vertex),
      bone: rig.BONES[weights.dominant[vertex]],
      legBone,
      leg: legBone && onBody ? smoothstep(0.15, 0.85, weights.limbMember[vertex]) : 0,
      belly: 0,
      mane: onBody || zone === 'head' ? maneShare(point, normal) : 0,
      nape: 0,
      comb: normal,
    }
    if (zone === 'head') {
      const ahead = region === 'head' ? towardHead(...point) - HEAD_END.seam : 0
      place.nape = smoothstep(0.07, 0, Math.max(ahead, headEnd - weights.axialS[vertex]))
    }
    place.belly = bellyShare(place, { trunk: [0.4, 0.28], legs: [0.2, 0.35], inside: 0.5 })
    place.comb = tangent(hairDirection(place, axisOf(vertex)), normal)
    return place
  }
}

/** From behind the ears to the loins. */
const maneShare = ([x, , z]: Vec3, [, ny]: Vec3): number =>
  smoothstep(0.52, 0.38, z) *
  smoothstep(-0.22, -0.02, z) *
  smoothstep(0.07, 0.025, Math.abs(x)) *
  smoothstep(0.3, 0.7, ny + 0.2)

const turned = (direction: Vec3, added: Vec3): Vec3 => vNormalize(vAdd(direction, added))

/** Before it is laid onto the skin. */
function hairDirection(place: Place, axis: Vec3): Vec3 {
  const { zone, bone, normal, onHead } = place
  switch (zone) {
    case 'ear':
    case 'tail':
      return boneDirection(bone)
    case 'tusk':
    case 'tuskup':
      return [0, 1, 0]
    case 'head':
    case 'jaw': {
      const [x, up] = onHead
      const back = vScale(HEAD.forward, -1)
      const onCheek = up < 0.01 && Math.abs(x) > 0.03
      const aside = vAdd(vScale(HEAD.up, -0.7), [0.4 * Math.sign(x), 0, 0])
      return bristling(onCheek ? turned(back, aside) : back, place)
    }
    case 'neck':
      return hairDownLeg(bristling(turned(axis, [0, -0.5, 0.1]), place), place)
    case 'trunk':
      return hairDownLeg(bristling(turned(axis, [0, -0.6 * Math.abs(normal[0]), 0]), place), place)
  }
}

const TAILWARD: Vec3 = [0, 0, -1]

/** The bristles along the back lie in one line from the ears to the loins, stand up and part. */
function bristling(hair: Vec3, { point: [x], normal, mane }: Place): Vec3 {
  if (!mane) return hair
  const back = tangent(vLerp(hair, TAILWARD, mane), normal)
  // Where the back falls toward the tail, up would be forward.
  const up = 0.6 * mane * smoothstep(0, 0.25, normal[2])
  return turned(vScale(back, 1 - 0.4 * mane), [0.25 * mane * (x < 0 ? -1 : 1), up, 0])
}
