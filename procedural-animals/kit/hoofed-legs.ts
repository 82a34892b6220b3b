import type { Bone, Joints } from '../core/rig/rig.ts'
import { vAdd, vLerp, vNormalize, type Vec3 } from '../core/vec.ts'
import { boneDirection, isFrontLeg } from './anatomy.ts'

/** What coats know of a place on or near a leg. */
interface LegPlace {
  point: Vec3
  /** Of the shape that it lies on. */
  tag: string
  legBone: Bone | null
  /** How much of it is leg, 0 to 1. */
  leg: number
}

/** The line below which a hoof is horn. */
interface HoofEdge {
  /** Metres above the coffin joint. */
  above: number
  /** How steeply it rises toward the toe. */
  slope?: number
}

/** Whether a place on a foot is horn: of a hoof or a dewclaw. */
export function isHoofHorn(
  { point: [, y, z], tag, legBone }: Omit<LegPlace, 'leg'>,
  J: Joints,
  { above, slope = 0.35 }: HoofEdge,
): boolean {
  if (!legBone || !/hoof|paw/.test(legBone.name)) return false
  if (tag === 'dewclaw') return true
  if (tag !== 'hoof' && tag !== 'heelbulb') return false
  const coffin = J[`${isFrontLeg(legBone) ? 'fcoffin' : 'hcoffin'}${legBone.side}`]
  return y < coffin[1] + above + slope * (z - coffin[2])
}

/** Lets the body's hair turn down the legs. */
export function hairDownLeg(ofBody: Vec3, { legBone, leg }: Pick<LegPlace, 'legBone' | 'leg'>): Vec3 {
  if (!legBone || !leg) return ofBody
  const ofLeg: Vec3 =
    legBone.region === 'foot' ? [0, -1, 0.1] : vNormalize(vAdd(boneDirection(legBone), [0, -0.3, 0]))
  return vNormalize(vLerp(ofBody, ofLeg, leg))
}
