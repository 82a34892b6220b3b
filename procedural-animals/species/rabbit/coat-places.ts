import type { Bone } from '../../core/rig/rig.ts'
import { smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vAdd, vectorAt, vLerp, vNormalize, vSub, type Vec3 } from '../../core/vec.ts'
import {
  axisFinder,
  boneDirection,
  isOneOf,
  legBoneFinder,
  type Zone as AnyZone,
  zoneFinder,
} from '../../kit/anatomy.ts'
import { tangent } from '../../kit/paint.ts'
import { HEAD_ORIGIN } from './head.ts'
import { towardHead } from './regions.ts'

export type Zone = AnyZone | 'snout'

/** Where on the rabbit a vertex lies. */
export interface Place {
  point: Vec3
  normal: Vec3
  /** The point, from the head's origin. */
  onHead: Vec3
  zone: Zone
  /** The bone that moves it most. */
  bone: Bone
  legBone: Bone | null
  /** How much of it is leg, 0 to 1. */
  leg: number
  /** How far it is face, from the nape and throat on, 0 to 1: their fur is longer and greyer. */
  face: number
  /** Where the fur lies. */
  comb: Vec3
}

export function placeFinder(context: CoatContext): (vertex: number) => Place {
  const { pos, nrm, rig, weights } = context
  const isHead = (vertex: number) => towardHead(...vectorAt(pos, vertex)) > 0.01
  const zoneOf = zoneFinder(context, { tail: 0.004, head: 0.004, isHead })
  const legBoneOf = legBoneFinder(context)
  const axisOf = axisFinder(context)
  return (vertex) => {
    const point = vectorAt(pos, vertex)
    const normal = vectorAt(nrm, vertex)
    const bone = rig.BONES[weights.dominant[vertex]]
    const around = zoneOf(vertex)
    const zone = bone.name === 'snout' && around !== 'jaw' ? 'snout' : around
    const legBone = legBoneOf(vertex)
    const hasLeg = legBone && (zone === 'trunk' || zone === 'neck')
    const place: Place = {
      point,
      normal,
      onHead: vSub(point, HEAD_ORIGIN),
      zone,
      bone,
      legBone,
      face: smoothstep(0, 0.035, towardHead(...point)),
      leg: hasLeg ? smoothstep(0.15, 0.85, weights.limbMember[vertex]) : 0,
      comb: normal,
    }
    place.comb = tangent(furDirection(place, axisOf(vertex)), normal)
    return place
  }
}

function furDirection({ zone, bone, onHead, normal, legBone, leg }: Place, backward: Vec3): Vec3 {
  switch (zone) {
    case 'ear':
      return boneDirection(bone)
    case 'tail':
      return vNormalize(vAdd(boneDirection(bone), [0, 0.3, -0.3]))
    case 'head':
    case 'jaw':
    case 'snout': {
      // Away from the nose, swept back.
      const away = vNormalize(vSub(onHead, [0, -0.018, 0.05]))
      return vNormalize(vAdd(away, [0, -0.1, -0.5]))
    }
    default: {
      const ofBody = vNormalize(vAdd(backward, [0, -0.45 * Math.abs(normal[0]), 0]))
      if (!legBone || !leg) return ofBody
      const isFoot = isOneOf(legBone, ['fpaw', 'hpaw', 'metatarsus'])
      const ofLeg = vNormalize(vAdd(boneDirection(legBone), isFoot ? [0, 0, 0.5] : [0, -0.3, -0.2]))
      return vNormalize(vLerp(ofBody, ofLeg, leg))
    }
  }
}
