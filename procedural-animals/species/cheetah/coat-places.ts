import type { Bone } from '../../core/rig/rig.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vAdd, vectorAt, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { axialMarks, axisFinder, legBoneFinder, zoneFinder, type Zone } from '../../kit/anatomy.ts'
import { tangent } from '../../kit/paint.ts'
import { HEAD_ORIGIN } from './head.ts'
import { towardHead } from './regions.ts'

/** Where on the cheetah a vertex lies. Shares from 0 to 1. */
export interface Place {
  point: Vec3
  normal: Vec3
  /** The point, from the head's origin. */
  onHead: Vec3
  zone: Zone
  /** The mesh region that it comes from. */
  region: string
  /** How far along the tail. */
  tail: number
  /** How far along the neck, in metres behind its base; negative before it. */
  behindNeck: number
  legBone: Bone | null
  /** How much of it is leg. */
  leg: number
  /** How far up the leg. */
  height: number
  /** How much it is a leg's underside, where legs rub and nobody looks. */
  underside: number
  /** How white its fur is from below. */
  belly: number
  /** Where the fur lies. */
  comb: Vec3
}

/** How far beyond the seam the head's own mesh is surely head. */
const HEAD_BEGINS = 0.02

export function placeFinder(context: CoatContext): (vertex: number) => Place {
  const { pos, nrm, rig, regionOf, regionNames, weights } = context
  const { neckBase, tailBase, tailLength } = axialMarks(context)
  const isHead = (vertex: number) => towardHead(...vectorAt(pos, vertex)) > HEAD_BEGINS
  const zoneOf = zoneFinder(context, { tail: 0.03, head: 0.01, isHead })
  const legBoneOf = legBoneFinder(context)
  const axisOf = axisFinder(context)
  const limbs = Object.values(rig.LIMBS)

  return (vertex) => {
    const point = vectorAt(pos, vertex)
    const normal = vectorAt(nrm, vertex)
    const zone = zoneOf(vertex)
    const legBone = legBoneOf(vertex)
    const hasLeg = legBone && (zone === 'trunk' || zone === 'neck')
    const member = hasLeg ? weights.limbMember[vertex] : 0
    const leg = smoothstep(0.15, 0.85, member)
    const limb = limbs[weights.limbWhich[vertex]]
    const underside = limb ? 4 * member * (1 - member) * undersideOf(limb.front!, point, normal) : 0
    const onHead = vSub(point, HEAD_ORIGIN)
    const bone = rig.BONES[weights.dominant[vertex]]
    const place: Place = {
      point,
      normal,
      onHead,
      zone,
      region: regionNames[regionOf[vertex]],
      tail: zone === 'tail' ? clamp((weights.axialS[vertex] - tailBase) / tailLength, 0, 1) : 0,
      behindNeck: weights.axialS[vertex] - neckBase,
      legBone,
      leg,
      height: clamp(point[1] / 0.55, 0, 1),
      underside,
      belly: 0,
      comb: normal,
    }
    const white = lerp(bellyOf(place), insideOfLeg(point, normal), leg)
    place.belly = clamp(Math.max(white, 0.9 * underside), 0, 1)
    place.comb = tangent(furDirection(place, bone, axisOf(vertex)), normal)
    return place
  }
}

function undersideOf(front: boolean, [, y]: Vec3, [, ny, nz]: Vec3): number {
  if (!front) return smoothstep(0.35, -0.45, ny + 0.35 * Math.abs(nz))
  return Math.max(smoothstep(0.15, -0.55, nz) * smoothstep(0.55, 0.42, y), smoothstep(0.2, -0.6, ny))
}

function bellyOf({ point: [x, y, z], normal: [, ny, nz], onHead, zone }: Place): number {
  switch (zone) {
    case 'trunk': {
      const below = smoothstep(-0.15, -0.7, ny)
      const chest =
        z > 0.22 && y < 0.58
          ? smoothstep(0.58, 0.46, y) * smoothstep(0.075, 0.03, Math.abs(x)) * smoothstep(-0.2, 0.4, nz)
          : 0
      return Math.max(below, chest) * (0.4 + 0.6 * smoothstep(0.6, 0.5, y))
    }
    case 'neck':
      return smoothstep(0.15, -0.55, ny)
    case 'tail':
      return 0.8 * smoothstep(0, -0.7, ny)
    case 'ear':
      return 0
    default:
      return (
        0.9 * smoothstep(-0.045, -0.07, onHead[1]) * smoothstep(-0.2, -0.7, ny) + (zone === 'jaw' ? 0.7 : 0)
      )
  }
}

function insideOfLeg([x, y]: Vec3, [nx, ny]: Vec3): number {
  const inward = x >= 0 ? nx : -nx
  return 0.45 * smoothstep(0, -0.7, inward) * smoothstep(0.15, 0.45, y) + 0.45 * smoothstep(-0.3, -0.85, ny)
}

const along = (from: Vec3, to: Vec3) => vNormalize(vSub(to, from))

const NOSE_TIP: Vec3 = [0, -0.012, 0.1]

/** Before it is laid onto the skin. */
function furDirection({ normal, onHead, zone, legBone, leg }: Place, bone: Bone, axis: Vec3): Vec3 {
  if (zone === 'ear') return along(bone.head, bone.tail)
  if (zone === 'head' || zone === 'jaw') return vNormalize(vAdd(along(NOSE_TIP, onHead), [0, -0.25, -0.6]))
  if (zone === 'tail') return axis
  const falls = zone === 'trunk' ? 0.35 * Math.abs(normal[0]) : 0.2
  const ofBody = vNormalize(vAdd(axis, [0, -falls, 0]))
  if (!legBone || !leg) return ofBody
  const ofLeg = vNormalize(
    vAdd(along(legBone.head, legBone.tail), legBone.region === 'foot' ? [0, 0, 0.4] : [0, -0.2, -0.25]),
  )
  return vNormalize(vAdd(vScale(ofBody, 1 - leg), vScale(ofLeg, leg)))
}
