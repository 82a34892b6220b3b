import {
  quadrupedBones,
  quadrupedLimbs,
  type QuadrupedBones,
  type QuadrupedLimbs,
} from '../core/rig/quadruped-rig.ts'
import type { Appendage, AxialBlend, BoneRow, Cascade, RigTemplate } from '../core/rig/rig.ts'
import { vAdd, vDot, vLength, vNormalize, vScale, vSub, type Vec3 } from '../core/vec.ts'

interface AxialSettings {
  tailSegs: number
  blend?: Readonly<Record<number, AxialBlend>>
  bodyTail?: number
  cascade?: Cascade
}

const numbered = (name: string, from: number, count: number) =>
  Array.from({ length: count }, (_, i) => `${name}${from + i}`)

/** A quadruped's chain from nose to tail tip. Its first joints: 0 nose, 1 occiput, 3 neck base, 8 tail base. */
export const axialChain = ({ tailSegs, ...settings }: AxialSettings): RigTemplate['axial'] => ({
  points: [
    ...['nose', 'occiput', 'neckMid', 'neckBase', 'chestMid', 'thoraxRear', 'lumbarMid', 'lumbosacral'],
    ...['tailBase', ...numbered('tail', 1, tailSegs)],
  ],
  bones: [
    ...['head', 'neck2', 'neck1', 'chest', 'spine3', 'spine2', 'spine1', 'pelvis'],
    ...numbered('tail', 0, tailSegs),
  ],
  ...settings,
})

export const earAppendages = (blend: Appendage['blend']): Appendage[] =>
  ['earL', 'earR'].map((ear) => ({ group: ear, bone: ear, blend }))

/** How the skin passes from the body to long legs on paws. */
export const pawedLimbs = (): Pick<RigTemplate, 'limbs' | 'webTags'> => ({
  limbs: quadrupedLimbs({
    front: { tCore: 0.55, aCore: 0.04, aBody: -0.07, midX: 0 },
    hind: { tCore: 0.52, aCore: 0.022, aBody: -0.045, midX: 0.008 },
  }),
  webTags: ['flankfold', 'thighfront', 'scapmuscle'],
})

/**
 * The bones of an animal that walks on its toenails: paws become pasterns, which end at the coffin joints
 * `fcoffin` and `hcoffin`, and hooves come last.
 */
export const hoofedBones = (settings: QuadrupedBones): BoneRow[] => [
  ...quadrupedBones(settings).map((row): BoneRow => {
    const pastern = PASTERNS[row[0]]
    if (!pastern) return row
    const [name, fetlock, , parent, options] = row
    return [name, fetlock, pastern, parent, { ...options, region: 'limb' }]
  }),
  ['fhoof{S}', 'fcoffin{S}', 'ftoe{S}', 'fpaw{S}', { region: 'foot', group: 'F{S}' }],
  ['hhoof{S}', 'hcoffin{S}', 'htoe{S}', 'hpaw{S}', { region: 'foot', group: 'H{S}' }],
]

const PASTERNS: Readonly<Record<string, string>> = { 'fpaw{S}': 'fcoffin{S}', 'hpaw{S}': 'hcoffin{S}' }

export function hoofedLimbs(fields: Parameters<typeof quadrupedLimbs>[0]): QuadrupedLimbs {
  const limbs = quadrupedLimbs(fields)
  for (const { bones, distal, front, S } of Object.values(limbs)) {
    const hoof = `${front ? 'fhoof' : 'hhoof'}${S}`
    bones.push(hoof)
    distal.push(hoof)
  }
  return limbs
}

/** The joint between two bones of known length, bent toward `bend`. */
export function jointBetween(
  from: Vec3,
  to: Vec3,
  [first, second]: readonly [first: number, second: number],
  bend: Vec3,
): Vec3 {
  const span = vSub(to, from)
  const way = vNormalize(span)
  const distance = Math.min(vLength(span), 0.999 * (first + second))
  const along = (first * first - second * second + distance * distance) / (2 * distance)
  const aside = Math.sqrt(Math.max(0, first * first - along * along))
  const outward = vNormalize(vSub(bend, vScale(way, vDot(bend, way))))
  return [vScale(way, along), vScale(outward, aside)].reduce(vAdd, from)
}
