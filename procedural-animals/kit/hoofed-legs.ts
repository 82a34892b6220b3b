import type { Bone, Joints } from '../core/rig/rig.ts'
import { lerp, smoothstep } from '../core/scalar.ts'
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
  /** The shapes that may be horn. */
  tags?: readonly string[]
}

/** Whether a place on a foot is horn: of a hoof or a dewclaw. */
export function isHoofHorn(
  { point: [, y, z], tag, legBone }: Omit<LegPlace, 'leg'>,
  J: Joints,
  { above, slope = 0.35, tags = ['hoof', 'heelbulb'] }: HoofEdge,
): boolean {
  if (!legBone || !/hoof|paw/.test(legBone.name)) return false
  if (tag === 'dewclaw') return true
  if (!tags.includes(tag)) return false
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

interface SkinPlace extends Pick<LegPlace, 'point' | 'leg'> {
  normal: Vec3
  zone: string
}

interface Undersides {
  /** Heights between which a trunk's underside fades in, and the inner faces of legs. */
  trunk: readonly [high: number, low: number]
  legs: readonly [low: number, high: number]
  /** How much the inner faces show it; 0.6. */
  inside?: number
}

/** How much a place shows the colour of the belly, 0 to 1. */
export function bellyShare(
  { zone, point: [x, y], normal: [nx, ny], leg }: SkinPlace,
  { trunk, legs, inside = 0.6 }: Undersides,
): number {
  const below =
    zone === 'trunk'
      ? smoothstep(-0.2, -0.8, ny) * smoothstep(trunk[0], trunk[1], y)
      : zone === 'neck'
        ? 0.5 * smoothstep(0, -0.7, ny)
        : 0
  const insideOfLeg = inside * smoothstep(0.1, -0.7, x >= 0 ? nx : -nx) * smoothstep(legs[0], legs[1], y)
  return lerp(below, insideOfLeg, leg)
}
