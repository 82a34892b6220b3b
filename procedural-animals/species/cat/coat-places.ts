import type { Bone } from '../../core/rig/rig.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vAdd, vectorAt, vLerp, vNormalize, vSub, type Vec3 } from '../../core/vec.ts'
import {
  axialMarks,
  boneDirection,
  isOneOf,
  legBoneFinder,
  zoneFinder,
  type Zone,
} from '../../kit/anatomy.ts'
import { tangent } from '../../kit/paint.ts'
import { HEAD_ORIGIN } from './head.ts'
import { towardHead } from './regions.ts'

/** Where on the cat a vertex lies. Shares from 0 to 1. */
export interface Place {
  point: Vec3
  normal: Vec3
  /** The point, from the head's origin. */
  onHead: Vec3
  zone: Zone
  /** How much of it is head. Neck and head pass into each other. */
  head: number
  /** Metres from the nose along the spine. */
  along: number
  /** Radians around the body: 0 on the spine, π under the belly. */
  around: number
  /** How far along the tail. */
  tail: number
  legBone: Bone | null
  /** How much of it is leg. */
  leg: number
  /** How pale it is from below. */
  belly: number
  /** Where the fur lies. */
  comb: Vec3
}

export const isPaw = (bone: Bone | null): boolean => isOneOf(bone, ['fpaw', 'hpaw'])

/** The zones whose paint a place shows: one, or the neck's and the head's. */
function shownZones({ zone, head }: Pick<Place, 'zone' | 'head'>): readonly Zone[] {
  if (zone !== 'neck' && zone !== 'head') return [zone]
  if (head <= 0.002) return NECK
  return head >= 0.998 ? HEAD : BOTH
}
const NECK = ['neck'] as const
const HEAD = ['head'] as const
const BOTH = ['neck', 'head'] as const

/** What holds for a place, blended where it is both neck and head. */
export function blendZones<Value>(
  place: Pick<Place, 'zone' | 'head'>,
  of: (zone: Zone) => Value,
  mix: (neck: Value, head: Value, t: number) => Value,
): Value {
  const [first, second] = shownZones(place)
  return second ? mix(of(first), of(second), place.head) : of(first)
}

export function placeFinder(context: CoatContext): (vertex: number) => Place {
  const { pos, nrm, rig, weights } = context
  const { tailBase, tailLength } = axialMarks(context)
  const isHead = (vertex: number) => towardHead(...vectorAt(pos, vertex)) > 0.006
  const zoneOf = zoneFinder(context, { tail: 0.01, head: 0.004, isHead })
  const legBoneOf = legBoneFinder(context)
  const spineAt = spineFinder(context)

  return (vertex) => {
    const point = vectorAt(pos, vertex)
    const normal = vectorAt(nrm, vertex)
    const zone = zoneOf(vertex)
    const legBone = legBoneOf(vertex)
    const hasLeg = legBone && (zone === 'trunk' || zone === 'neck')
    const along = weights.axialS[vertex]
    const spine = spineAt(vertex)
    const place: Place = {
      point,
      normal,
      onHead: vSub(point, HEAD_ORIGIN),
      zone,
      head: headShare(zone, point),
      along,
      around: Math.atan2(Math.abs(point[0] - spine.point[0]), point[1] - spine.point[1]),
      tail: zone === 'tail' ? clamp((along - tailBase) / tailLength, 0, 1) : 0,
      legBone,
      leg: hasLeg ? smoothstep(0.15, 0.85, weights.limbMember[vertex]) : 0,
      belly: 0,
      comb: normal,
    }
    const bone = rig.BONES[weights.dominant[vertex]]
    place.belly = blendZones(place, (shown) => bellyOf(place, shown), lerp)
    const direction = blendZones(place, (shown) => furDirection(place, shown, bone, spine.way), vLerp)
    place.comb = tangent(vNormalize(direction), normal)
    return place
  }
}

function headShare(zone: Zone, point: Vec3): number {
  if (zone === 'jaw') return 1
  return zone === 'head' || zone === 'neck' ? smoothstep(-0.012, 0.014, towardHead(...point)) : 0
}

/** The place on the spine that belongs to a vertex, and the way from nose to tail there. */
function spineFinder({ rig, weights }: CoatContext): (vertex: number) => { point: Vec3; way: Vec3 } {
  const { points } = rig.AXIAL!
  const segments = points.slice(1).map((point, i) => vNormalize(vSub(point, points[i])))
  const ways = points.map((_, i) =>
    vNormalize(vAdd(segments[i - 1] ?? segments[i], segments[i] ?? segments[i - 1])),
  )
  return (vertex) => {
    const from = weights.segT[2 * vertex]
    const t = weights.segT[2 * vertex + 1]
    return { point: vLerp(points[from], points[from + 1], t), way: vLerp(ways[from], ways[from + 1], t) }
  }
}

/** Half the width of the pale band under chin and throat. */
export function chinBand([x, , z]: Vec3): number {
  const edge = lerp(0.017, 0.022, smoothstep(-0.004, -0.03, z))
  return smoothstep(edge, edge - 0.009, Math.abs(x))
}

function bellyOf({ point, normal, onHead, around, leg }: Place, zone: Zone): number {
  const [x, y, z] = point
  const [nx, ny, nz] = normal
  const ofBody = () => {
    switch (zone) {
      case 'trunk': {
        const below = smoothstep(1.75, 2.45, around)
        if (z <= 0.07) return below
        const chest =
          smoothstep(0.16, 0.12, y) * smoothstep(0.03, 0.012, Math.abs(x)) * smoothstep(-0.2, 0.4, nz)
        return Math.max(below, chest)
      }
      case 'neck': {
        const nearHead = smoothstep(-0.05, -0.008, towardHead(...point))
        return smoothstep(lerp(1.6, 2.25, nearHead), lerp(2.4, 2.85, nearHead), around)
      }
      case 'tail':
        return 0.8 * smoothstep(0, -0.7, ny)
      case 'ear':
        return 0
      default: {
        const throat = smoothstep(-0.022, -0.034, onHead[1]) * smoothstep(-0.1, -0.6, ny)
        const chin = zone === 'jaw' ? 0.8 * smoothstep(0.008, 0.017, onHead[2]) : 0
        return Math.min(1, throat + chin) * chinBand(onHead)
      }
    }
  }
  const body = ofBody()
  if (!leg) return clamp(body, 0, 1)
  const inside = 0.75 * smoothstep(0.1, -0.6, nx * Math.sign(x)) * smoothstep(0.04, 0.12, y)
  return clamp(lerp(body, inside + 0.4 * smoothstep(-0.3, -0.85, ny), leg), 0, 1)
}

/** The middle of the muzzle, from which the face's fur grows away. */
const MUZZLE: Vec3 = [0, -0.016, 0.042]

/** Before it is laid onto the skin. */
function furDirection({ normal, onHead, legBone, leg }: Place, zone: Zone, bone: Bone, way: Vec3): Vec3 {
  switch (zone) {
    case 'ear':
      return boneDirection(bone)
    case 'tail':
      return way
    case 'head':
    case 'jaw':
      return faceFurDirection(onHead)
    default: {
      const falls: Vec3 = zone === 'neck' ? [0, -0.12, -0.45] : [0, -0.45 * Math.abs(normal[0]), 0]
      const ofBody = vNormalize(vAdd(way, falls))
      if (!legBone || !leg) return ofBody
      const ofLeg = vNormalize(vAdd(boneDirection(legBone), isPaw(legBone) ? [0, 0, 0.4] : [0, -0.2, -0.2]))
      return vNormalize(vLerp(ofBody, ofLeg, leg))
    }
  }
}

function faceFurDirection(onHead: Vec3): Vec3 {
  const [x, y, z] = onHead
  const aside = Math.abs(x)
  const cheek = smoothstep(0, -0.02, y) * smoothstep(0.02, 0.035, aside)
  const spreads = smoothstep(0.022, 0.036, aside) * smoothstep(0.004, -0.012, y)
  const away = vNormalize(vSub(onHead, MUZZLE))
  const swept = vNormalize(vAdd(away, [0.35 * spreads * Math.sign(x), -0.15 - 0.25 * cheek, -0.55]))
  return y > 0.004 && z < 0.015 ? vNormalize(vAdd(swept, [0, 0, -0.8])) : swept
}
