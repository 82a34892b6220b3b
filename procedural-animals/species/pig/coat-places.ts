import type { Bone } from '../../core/rig/rig.ts'
import { dist, type Primitive } from '../../core/rig/sdf.ts'
import { clamp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vAdd, vectorAt, vLength, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import {
  axialMarks,
  axisFinder,
  boneDirection,
  isFrontLeg,
  legBoneFinder,
  tagFinder,
  type Zone as BodyZone,
} from '../../kit/anatomy.ts'
import { hairDownLeg } from '../../kit/hoofed-legs.ts'
import { tangent } from '../../kit/paint.ts'
import { HEAD } from './head.ts'
import { towardHead } from './regions.ts'
import { tuskSegments } from './tusks.ts'
import type { PigParams } from './variation.ts'

export type Zone = BodyZone | 'snout'

/** Where on the pig a vertex lies. Shares from 0 to 1. */
export interface Place {
  point: Vec3
  normal: Vec3
  /** The point in the head's own numbers. */
  onHead: Vec3
  /** How much it looks up through the skull, and ahead along the face: −1 to 1. */
  facesCrown: number
  facesAhead: number
  zone: Zone
  /** The mesh region that it comes from. */
  region: string
  /** Of the shape that it lies on. */
  tag: string
  /** The shapes around it. */
  near: readonly Primitive[]
  /** Metres from the nose, along neck, back and tail. */
  along: number
  /** The bone that moves it most. */
  bone: Bone
  legBone: Bone | null
  /** Whether that is a front leg's. */
  front: boolean
  /** How much of it is leg. */
  leg: number
  /** How far down the tail. */
  toTip: number
  /** How much it is an underside. */
  belly: number
  /** How far it moves with the jaw. */
  withJaw: number
  /** Where the hair lies. */
  comb: Vec3
}

export function placeFinder(context: CoatContext<PigParams>): (vertex: number) => Place {
  const { pos, nrm, rig, model, lists, regionOf, regionNames, weights } = context
  const { occiput, neckBase, tailBase, tailLength } = axialMarks(context)
  const tagOf = tagFinder(context)
  const legBoneOf = legBoneFinder(context)
  const axisOf = axisFinder(context)
  const tuskWay = tuskDirection(context.params)
  const nostrils = model.prims.filter(({ tag }) => tag === 'nostril')
  const jaw = rig.BONE.jaw.index

  function zoneOf(vertex: number, { point, region, bone, tag, legBone, along }: Place): Zone {
    if (region === 'jaw' || region.startsWith('tusk')) return 'jaw'
    if (bone.name.startsWith('ear')) return 'ear'
    const onSnout = bone.name === 'snout' || tag === 'disc' || tag === 'snoutend'
    if (onSnout || nostrils.some((nostril) => dist(nostril, ...point) < 0.003)) return 'snout'
    if (region === 'tail' || (bone.name.startsWith('tail') && along > tailBase + 0.015)) return 'tail'
    if (region === 'feet' || (legBone && weights.limbMember[vertex] > 0.5 && point[1] < 0.5)) return 'trunk'
    if (along < occiput + 0.02 || (region === 'head' && towardHead(...point) > 0.03)) return 'head'
    return along < neckBase ? 'neck' : 'trunk'
  }

  return (vertex) => {
    const point = vectorAt(pos, vertex)
    const normal = vectorAt(nrm, vertex)
    const [, facesCrown, facesAhead] = HEAD.local(vAdd(HEAD.origin, normal))
    const legBone = legBoneOf(vertex)
    const place: Place = {
      point,
      normal,
      onHead: HEAD.local(point),
      facesCrown,
      facesAhead,
      zone: 'trunk',
      region: regionNames[regionOf[vertex]],
      tag: tagOf(vertex),
      near: lists[vertex],
      along: weights.axialS[vertex],
      bone: rig.BONES[weights.dominant[vertex]],
      legBone,
      front: legBone !== null && isFrontLeg(legBone),
      leg: 0,
      toTip: 0,
      belly: 0,
      withJaw: 0,
      comb: normal,
    }
    for (let slot = 4 * vertex; slot < 4 * vertex + 4; slot++) {
      if (weights.skinIndex[slot] === jaw) place.withJaw += weights.skinWeight[slot]
    }
    const zone = zoneOf(vertex, place)
    place.zone = zone
    if (place.region === 'feet') place.leg = 1
    else if (legBone && (zone === 'trunk' || zone === 'neck')) {
      place.leg = smoothstep(0.15, 0.85, weights.limbMember[vertex])
    }
    if (zone === 'tail') place.toTip = clamp((place.along - tailBase) / tailLength, 0, 1)
    else if (zone !== 'ear' && zone !== 'snout') {
      place.belly = smoothstep(-0.2, -0.8, normal[1]) * smoothstep(0.55, 0.35, point[1])
    }
    const hair = place.region.startsWith('tusk') ? tuskWay(point) : hairDirection(place, axisOf(vertex))
    place.comb = tangent(hair, normal)
    return place
  }
}

const toward = (from: Vec3, added: Vec3): Vec3 => vNormalize(vAdd(from, added))

/** Before it is laid onto the skin. */
function hairDirection(place: Place, axis: Vec3): Vec3 {
  const { zone, point, onHead, bone } = place
  if (zone === 'ear' || zone === 'tail') return boneDirection(bone)
  if (zone !== 'trunk' && zone !== 'neck') {
    const [x, up, ahead] = onHead
    const back = vNormalize(HEAD.direction(0.25 * Math.sign(x), -0.35 * Math.sign(up + 0.02), -1))
    return ahead < -0.04 ? toward(back, [0, -0.4, -0.5]) : back
  }
  const ofBody = toward(axis, zone === 'neck' ? [0, -0.6, 0.1] : [0, -0.5 * Math.abs(point[0]), 0])
  return hairDownLeg(ofBody, place)
}

/** Along the nearest piece of a tusk. */
function tuskDirection({ tusks }: PigParams): (point: Vec3) => Vec3 {
  const segments = tuskSegments(tusks)
  return ([x, y, z]) => {
    const side = x > 0 ? 1 : -1
    const away = ({ from, to }: (typeof segments)[number]) =>
      vLength(vSub([side * x, y, z], vScale(vAdd(from, to), 0.5)))
    const { from, to } = segments.reduce((best, segment) => (away(segment) < away(best) ? segment : best))
    const [wayX, wayY, wayZ] = vNormalize(vSub(to, from))
    return [side * wayX, wayY, wayZ]
  }
}
