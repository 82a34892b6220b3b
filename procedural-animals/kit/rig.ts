import {
  quadrupedBones,
  quadrupedLimbs,
  type QuadrupedBones,
  type QuadrupedLimbs,
} from '../core/rig/quadruped-rig.ts'
import type { Appendage, AxialBlend, BoneRow, Cascade, RigTemplate } from '../core/rig/rig.ts'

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
