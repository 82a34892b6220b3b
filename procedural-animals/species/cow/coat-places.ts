/*
 * Works out where on the cow a vertex lies: its zone, its shares of leg, neck and belly, and the
 * way its hair lies. The finder gathers the axis marks and lookups once per animal. For each
 * vertex it then settles the zone first, since the leg and neck shares and the hair direction
 * depend on it. The white pattern, the painters and the shaggy fur work from the resulting place.
 */
import type { Bone } from '../../core/rig/rig.ts'
import { smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vAdd, vectorAt, vLerp, vNormalize, vSub, type Vec3 } from '../../core/vec.ts'
import {
  axialMarks,
  axisFinder,
  boneDirection,
  legBoneFinder,
  tagFinder,
  type Zone as BodyZone,
} from '../../kit/anatomy.ts'
import { faceHair } from '../../kit/face-hair.ts'
import { bellyShare } from '../../kit/hoofed-legs.ts'
import { tangent } from '../../kit/paint.ts'
import { HEAD, HEAD_ORIGIN } from './head.ts'
import { towardHead } from './regions.ts'

export type Zone = BodyZone | 'switch' | Fitting
/** What has a mesh of its own. */
type Fitting = 'horn' | 'tag' | 'ring' | 'tongue'

const ZONE_OF_REGION: Readonly<Record<string, Fitting | 'jaw' | undefined>> = {
  jaw: 'jaw',
  horn: 'horn',
  tagL: 'tag',
  tagR: 'tag',
  ring: 'ring',
  tongue: 'tongue',
}

/** Where on the cow a vertex lies. Shares from 0 to 1. */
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
  /** How much of it is neck. */
  neck: number
  /** How much it is an underside or the inner face of a leg. */
  belly: number
  /** Where the hair lies. */
  comb: Vec3
}

export function placeFinder(context: CoatContext): (vertex: number) => Place {
  const { pos, nrm, rig, regionOf, regionNames, weights } = context
  const { occiput, neckBase, tailBase } = axialMarks(context)
  const tagOf = tagFinder(context)
  const legBoneOf = legBoneFinder(context)
  const axisOf = axisFinder(context)

  function zoneOf(vertex: number, tag: string, hasLeg: boolean): Zone {
    const region = regionNames[regionOf[vertex]]
    const fitting = ZONE_OF_REGION[region]
    if (fitting) return fitting
    const bone = rig.BONES[weights.dominant[vertex]].name
    const along = weights.axialS[vertex]
    const point = vectorAt(pos, vertex)
    if (bone.startsWith('ear')) return 'ear'
    if (tag === 'switch') return 'switch'
    if (bone.startsWith('tail') && along > tailBase + 0.02) return 'tail'
    // Has to come before the tests along the body's axis, or parts of a foreleg could count as
    // neck or head.
    if (region === 'feet' || (hasLeg && weights.limbMember[vertex] > 0.5 && point[1] < 1)) return 'trunk'
    if (along < occiput + 0.02 || (region === 'head' && towardHead(...point) > 0.03)) return 'head'
    return along < neckBase ? 'neck' : 'trunk'
  }

  return (vertex) => {
    const point = vectorAt(pos, vertex)
    const normal = vectorAt(nrm, vertex)
    const tag = tagOf(vertex)
    const legBone = legBoneOf(vertex)
    const zone = zoneOf(vertex, tag, legBone !== null)
    // The shares and the comb start as placeholders, because the calls below take the place itself
    // and need it partly filled.
    const place: Place = {
      point,
      normal,
      onHead: HEAD.local(point),
      zone,
      tag,
      legBone,
      leg: 0,
      neck: 0,
      belly: 0,
      comb: normal,
    }
    if (regionNames[regionOf[vertex]] === 'feet') place.leg = 1
    else if (legBone && (zone === 'trunk' || zone === 'neck')) {
      place.leg = smoothstep(0.15, 0.85, weights.limbMember[vertex])
    }
    if (zone === 'trunk' || zone === 'neck') {
      const behind = smoothstep(neckBase - 0.1, neckBase + 0.12, weights.axialS[vertex])
      // A leg loses its neck share on the way down: with a full leg share, nothing is taken at
      // height 1.1 and everything at 0.85.
      place.neck = (1 - behind) * (1 - place.leg * smoothstep(1.1, 0.85, point[1]))
    }
    place.belly = bellyShare(place, { trunk: [1.1, 0.85], legs: [0.4, 0.8] })
    const bone = rig.BONES[weights.dominant[vertex]]
    place.comb = tangent(hairDirection(place, bone, axisOf(vertex)), normal)
    return place
  }
}

const FACE_HAIR = { whorl: [0.185, -0.1], nape: -0.1 } as const
const HORNS_MIDDLE = vAdd(HEAD_ORIGIN, [0, 0.06, -0.12])

/** Before it is laid onto the skin. */
function hairDirection({ zone, point, normal, onHead, legBone, leg }: Place, bone: Bone, axis: Vec3): Vec3 {
  switch (zone) {
    case 'ear':
    case 'switch':
    case 'tail':
      return boneDirection(bone)
    case 'horn':
      // Fans out from a point between the horns, so the direction on each side leads away from the
      // middle.
      return vSub(point, HORNS_MIDDLE)
    case 'trunk':
    case 'neck': {
      // Trunk hair droops by how far the skin faces sideways: a flank with a normal x of 1 gets
      // -0.45, while the back, near 0, follows the axis alone.
      const falls: Vec3 = zone === 'trunk' ? [0, -0.45 * Math.abs(normal[0]), 0] : [0, -0.6, 0.1]
      const ofBody = vAdd(axis, falls)
      if (!legBone || !leg) return ofBody
      const ofLeg: Vec3 = legBone.name.includes('hoof')
        ? [0, -1, 0.1]
        : vNormalize(vAdd(boneDirection(legBone), [0, -0.3, 0]))
      // The leg share blends the two, so hair turns gradually from the body's flow to the leg's.
      return vLerp(ofBody, ofLeg, leg)
    }
    default:
      return faceHair(HEAD, onHead, FACE_HAIR)
  }
}
