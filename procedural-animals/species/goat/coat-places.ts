import type { Bone } from '../../core/rig/rig.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vAdd, vDot, vectorAt, vNormalize, vSub, type Vec3 } from '../../core/vec.ts'
import {
  axialMarks,
  axisFinder,
  boneDirection,
  isFrontLeg,
  legBoneFinder,
  tagFinder,
  zoneFinder,
  type Zone,
} from '../../kit/anatomy.ts'
import { faceHair } from '../../kit/face-hair.ts'
import { bellyShare, hairDownLeg } from '../../kit/hoofed-legs.ts'
import { tangent } from '../../kit/paint.ts'
import { HEAD, headOf } from './head.ts'
import { hornFinder } from './coat-horns.ts'
import { isBuck, type GoatParams } from './variation.ts'

/** Where on the goat a vertex lies. Shares from 0 to 1. */
export interface Place {
  point: Vec3
  normal: Vec3
  /** The point in an adult head's own numbers, also on a kid. */
  onHead: Vec3
  zone: Zone | 'horn'
  /** The mesh region that it comes from. */
  region: string
  /** Of the shape that it lies on. */
  tag: string
  /** Metres from the nose, along neck, back and tail. */
  along: number
  /** The bone that moves it most. */
  bone: Bone
  legBone: Bone | null
  /** Whether that is a front leg's. */
  front: boolean
  /** How much of it is leg. */
  leg: number
  /** How far it shows the colour of the belly. */
  belly: number
  /** How much mane grows there. */
  mane: number
  /** Where the hair lies. */
  comb: Vec3
}

/** At right angles to the neck, up and back. */
export function crestDirection({ occiput, neckBase }: CoatContext['rig']['J']): Vec3 {
  const [, y, z] = vNormalize(vSub(occiput, neckBase))
  return vNormalize([0, z, -y])
}

export function placeFinder(context: CoatContext<GoatParams>): (vertex: number) => Place {
  const { pos, nrm, rig, params, regionOf, regionNames, weights } = context
  const { local } = headOf(params)
  const zoneOf = zoneFinder(context, { tail: 0.01, head: 0.01 })
  const legBoneOf = legBoneFinder(context)
  const axisOf = axisFinder(context)
  const tagOf = tagFinder(context)
  const maneOf = maneFinder(context)
  const hornAt = hornFinder(params)

  return (vertex) => {
    const point = vectorAt(pos, vertex)
    const normal = vectorAt(nrm, vertex)
    const region = regionNames[regionOf[vertex]]
    const zone = region.startsWith('horn') ? 'horn' : region === 'beard' ? 'jaw' : zoneOf(vertex)
    const legBone = legBoneOf(vertex)
    const leg =
      legBone && (zone === 'trunk' || zone === 'neck')
        ? smoothstep(0.15, 0.85, weights.limbMember[vertex])
        : 0
    const place: Place = {
      point,
      normal,
      onHead: local(point),
      zone,
      region,
      tag: tagOf(vertex),
      along: weights.axialS[vertex],
      bone: rig.BONES[weights.dominant[vertex]],
      legBone,
      front: legBone !== null && isFrontLeg(legBone),
      leg,
      belly: 0,
      mane: 0,
      comb: normal,
    }
    place.belly = bellyShare(place, { trunk: [0.55, 0.42], legs: [0.25, 0.45] })
    place.mane = maneOf(place)
    const hair = zone === 'horn' ? hornAt(point).direction : hairDirection(place, axisOf(vertex))
    place.comb = tangent(hair, normal)
    return place
  }
}

/** A buck's: along the crest of the neck and the top of the back. */
function maneFinder(context: CoatContext<GoatParams>): (place: Place) => number {
  const { rig, params } = context
  if (!isBuck(params) || params.mane <= 0.05) return () => 0
  const { occiput, neckBase, chestMid, thoraxRear } = axialMarks(context)
  const crest = crestDirection(rig.J)
  return ({ point: [x, y], normal, zone, region, along }) => {
    if ((zone !== 'trunk' && zone !== 'neck') || (region !== 'body' && region !== 'head')) return 0
    const up = normal[1]
    const onCrest = smoothstep(0.12, 0.95, Math.max(up, vDot(normal, crest)))
    const onRidge = (1 - smoothstep(0.02, 0.1, Math.abs(x))) * smoothstep(-0.1, 0.4, up)
    return (
      lerp(onRidge, onCrest, smoothstep(neckBase + 0.06, neckBase - 0.02, along)) *
      (1 - smoothstep(chestMid - 0.06, thoraxRear + 0.06, along)) *
      smoothstep(occiput, occiput + 0.08, along) *
      smoothstep(0.58, 0.66, y)
    )
  }
}

const toward = (from: Vec3, added: Vec3): Vec3 => vNormalize(vAdd(from, added))

const FACE_HAIR = { whorl: [0.105, -0.07], nape: -0.05 } as const

/** Before it is laid onto the skin. */
function hairDirection(place: Place, axis: Vec3): Vec3 {
  const { point, normal, onHead, zone, tag, bone, mane } = place
  if (zone === 'ear') return boneDirection(bone)
  if (tag === 'beard' || tag === 'wattle') return [0, -1, -0.1]
  if (zone === 'head' || zone === 'jaw') {
    return faceHair(HEAD, onHead, FACE_HAIR)
  }
  if (zone === 'tail') return boneDirection(bone)
  const falling = toward(axis, zone === 'neck' ? [0, -0.6, 0.1] : [0, -0.5 * Math.abs(normal[0]), 0])
  const parted = mane > 0 ? toward(falling, [(point[0] >= 0 ? 0.45 : -0.45) * mane, 0.1 * mane, 0]) : falling
  return hairDownLeg(parted, place)
}
