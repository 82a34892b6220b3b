import { clamp } from '../scalar.ts'
import { vAdd, vScale, type Vec3 } from '../vec.ts'
import type { Side } from './eye-frame.ts'
import type { BoneRow, Limb, LimbField } from './rig.ts'

/** Side and pair, from the front backward. Whatever is told for each leg follows this order. */
export const SPIDER_LEGS = ['L1', 'L2', 'L3', 'L4', 'R1', 'R2', 'R3', 'R4'] as const
/** From the body outward. A segment's bone is named after it, and so is the joint where it begins. */
export const SPIDER_LEG_SEGMENTS = ['coxa', 'troch', 'femur', 'patella', 'tibia', 'meta', 'tarsus'] as const
/** The feelers beside the mouth. */
export const PALP_SEGMENTS = [
  'palpCoxa',
  'palpTroch',
  'palpFemur',
  'palpPatella',
  'palpTibia',
  'palpTarsus',
] as const

/** From the front of the head to the tip of the spinnerets. */
export const SPIDER_AXIAL_JOINTS = ['front', 'ceph', 'pedA', 'pedB', 'abdEnd', 'spinTip'] as const
/** The bones between them. */
export const SPIDER_AXIAL_BONES = ['head', 'prosoma', 'pedicel', 'abdomen', 'spinnerets'] as const

/** `{S}` stands for both sides, as in a rig's rows. */
type SideLetter = 'L' | 'R' | '{S}'

export const spiderLegBones = (pair: number, S: SideLetter): string[] =>
  SPIDER_LEG_SEGMENTS.map((segment) => segment + pair + S)
export const spiderLegJoints = (pair: number, S: SideLetter): string[] => [
  ...spiderLegBones(pair, S),
  `claw${pair}${S}`,
]
export const palpBones = (S: SideLetter): string[] => PALP_SEGMENTS.map((segment) => segment + S)
export const palpJoints = (S: SideLetter): string[] => [...palpBones(S), `palpTip${S}`]

const PAIRS = [1, 2, 3, 4]

interface SpiderBones {
  chelicerae?: boolean
  palps?: boolean
  spinnerets?: boolean
  /** A species' own bones, after all others. */
  extra?: readonly BoneRow[]
}

/** The bones that the spider engine moves. */
export function spiderBones({
  chelicerae = true,
  palps = true,
  spinnerets = true,
  extra = [],
}: SpiderBones = {}): BoneRow[] {
  const rows: BoneRow[] = [
    ['prosoma', 'pedA', 'ceph', null, { region: 'torso' }],
    ['head', 'ceph', 'front', 'prosoma', { region: 'head' }],
    ['pedicel', 'pedA', 'pedB', 'prosoma', { region: 'torso' }],
    ['abdomen', 'pedB', 'abdEnd', 'pedicel', { region: 'torso' }],
  ]
  if (spinnerets) rows.push(['spinnerets', 'abdEnd', 'spinTip', 'abdomen', { region: 'tail' }])
  if (chelicerae) {
    rows.push(
      ['chelicera{S}', 'cheBase{S}', 'cheTip{S}', 'head', { region: 'jaw', group: 'chel{S}' }],
      ['fang{S}', 'cheTip{S}', 'fangTip{S}', 'chelicera{S}', { region: 'jaw', group: 'fang{S}' }],
    )
  }
  if (palps) rows.push(...chainRows(palpJoints('{S}'), 'P{S}'))
  for (const pair of PAIRS) {
    const leg = chainRows(spiderLegJoints(pair, '{S}'), `{S}${pair}`)
    leg.at(-1)![4]!.region = 'foot'
    rows.push(...leg)
  }
  return [...rows, ...extra]
}

const chainRows = (joints: readonly string[], group: string): BoneRow[] =>
  joints
    .slice(1)
    .map((tail, at) => [
      joints[at],
      joints[at],
      tail,
      at ? joints[at - 1] : 'prosoma',
      { region: 'limb', group },
    ])

interface SpiderLimbs {
  /** How the skin of all legs, and of both palps, passes into the body's. */
  leg?: Partial<LimbField>
  palp?: Partial<LimbField>
}

/** Legs and palps by skinning group. */
export function spiderLimbs({ leg = {}, palp = {} }: SpiderLimbs = {}): Record<string, Limb> {
  const limbs: Record<string, Limb> = {}
  for (const S of ['L', 'R'] as const) {
    for (const pair of PAIRS) {
      const field = { tCore: 0.45, aCore: 0.03, aBody: -0.05, midX: 0, ...leg }
      limbs[S + pair] = { ...limb(S, spiderLegBones(pair, S), field), front: pair <= 2 }
    }
    const field = { tCore: 0.4, aCore: 0.03, aBody: -0.05, midX: 0, ...palp }
    limbs[`P${S}`] = { ...limb(S, palpBones(S), field), front: true }
  }
  return limbs
}

/** Its first bone belongs to the body, and its axis ends where the third begins. */
const limb = (S: 'L' | 'R', bones: string[], field: Omit<LimbField, 'a' | 'b' | 'top'>): Limb => ({
  side: S === 'L' ? 1 : -1,
  S,
  bones,
  proximal: bones.slice(0, 1),
  distal: bones.slice(-2),
  field: { a: bones[0], b: bones[2], top: bones[0], ...field },
})

/**
 * Where a segment of a leg or palp points. Azimuth 0 is forward and grows outward and backward on either side;
 * elevation is upward.
 */
export const chainDirection = (azimuth: number, elevation: number, side: Side): Vec3 => [
  side * Math.sin(azimuth) * Math.cos(elevation),
  Math.sin(elevation),
  Math.cos(azimuth) * Math.cos(elevation),
]

/** Writes the joints of a chain of segments, one name more than lengths, into `joints`. */
export function layChainJoints<J extends Record<string, Vec3>>(
  joints: J,
  names: readonly string[],
  start: Vec3,
  azimuth: number | readonly number[],
  elevations: readonly number[],
  lengths: readonly number[],
  side: Side,
): J {
  const all: Record<string, Vec3> = joints
  let at: Vec3 = [...start]
  all[names[0]] = at
  for (const [segment, length] of lengths.entries()) {
    const toward = typeof azimuth === 'number' ? azimuth : azimuth[segment]
    at = vAdd(at, vScale(chainDirection(toward, elevations[segment], side), length))
    all[names[segment + 1]] = at
  }
  return joints
}

/** The elevations with one of them changed, so that the chain ends at a height; or as near to it as it reaches. */
export function solveChainAngle(
  startY: number,
  lengths: readonly number[],
  elevations: readonly number[],
  index: number,
  endY: number,
): number[] {
  const others = lengths.reduce(
    (rise, length, at) => (at === index ? rise : rise + length * Math.sin(elevations[at])),
    0,
  )
  const sine = clamp((endY - startY - others) / lengths[index], -1, 1)
  return elevations.map((elevation, at) => (at === index ? Math.asin(sine) : elevation))
}
