import type { Appendage, AxialBlend, Cascade, RigTemplate } from '../core/rig/rig.ts'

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
