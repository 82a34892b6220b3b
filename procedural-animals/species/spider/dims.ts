import { vAdd, vScale, type Vec3 } from '../../core/vec.ts'
import type { SpiderKind, SpiderParams } from './variation.ts'

/** From where a segment begins to where it ends. */
export type Radii = readonly [from: number, to: number]

/**
 * A spider's measures: millimetres, but for `unit`, and degrees. Points are those of the left side, with the ground
 * at 0.
 */
export interface SpiderDims {
  /** Metres. */
  unit: number
  bodyLen: number
  axial: Readonly<Record<'front' | 'ceph' | 'pedA' | 'pedB' | 'abdEnd' | 'spinTip', Vec3>>
  carapace: {
    len: number
    wid: number
    /** Heights of the head, of the rear and of the underside. */
    top: number
    rearTop: number
    bottom: number
    headW: number
  }
  /** Its middle, and half its width, height and length. */
  abdomen: { c: Vec3; r: Vec3 }
  chel: {
    base: Vec3
    /** Where the fang is hinged. */
    tip: Vec3
    fang: Vec3
    r: Radii
    fangR: number
  }
  /** For each pair of legs; `az` from straight ahead toward the side. */
  coxa: { y: number; x: readonly number[]; z: readonly number[]; az: readonly number[] }
  leg: readonly number[]
  /** For each segment: its share of the leg, its elevation and its radii. */
  seg: readonly number[]
  el: readonly number[]
  legR: readonly Radii[]
  /** Factor on the fourth legs' radii. */
  hindR: number
  /** Of the claws' joints. */
  tipY: number
  palp: {
    base: Vec3
    az: number
    len: number
    seg: readonly number[]
    el: readonly number[]
    r: readonly Radii[]
    tipY: number
  }
  spinR: number
}

/** The elevation of one segment of each limb is left open: the skeleton solves it. */
const SOLVED = 0

const SPIDER_DIMS: Readonly<Record<SpiderKind, SpiderDims>> = {
  wolf: {
    unit: 0.013,
    bodyLen: 25,
    axial: {
      front: [0, 7.4, 6.5],
      ceph: [0, 7.6, 1.6],
      pedA: [0, 6.3, -4.5],
      pedB: [0, 6.1, -5.7],
      abdEnd: [0, 5.4, -17.2],
      spinTip: [0, 4.7, -18.5],
    },
    carapace: { len: 11, wid: 8.6, top: 9.9, rearTop: 7.3, bottom: 4.5, headW: 5.2 },
    abdomen: { c: [0, 6.5, -11.4], r: [3.9, 3.35, 6.1] },
    chel: {
      base: [0.95, 7, 6.1],
      tip: [0.9, 3.8, 7],
      fang: [0.15, 4.25, 6.75],
      r: [0.95, 0.72],
      fangR: 0.2,
    },
    coxa: { y: 5.1, x: [2.35, 2.75, 2.75, 2.45], z: [3.3, 1.4, -0.6, -2.6], az: [30, 66, 112, 150] },
    leg: [35, 33, 31, 43],
    seg: [0.08, 0.05, 0.26, 0.12, 0.2, 0.19, 0.1],
    el: [-14, 4, 30, -6, -28, SOLVED, -14],
    legR: [
      [1.05, 0.95],
      [0.84, 0.8],
      [0.8, 0.68],
      [0.7, 0.63],
      [0.63, 0.53],
      [0.5, 0.4],
      [0.39, 0.29],
    ],
    hindR: 1.06,
    tipY: 0.32,
    palp: {
      base: [1.75, 5.2, 5.4],
      az: 14,
      len: 16,
      seg: [0.12, 0.08, 0.3, 0.15, 0.18, 0.17],
      el: [-30, -10, 15, -30, SOLVED, -50],
      r: [
        [0.62, 0.55],
        [0.5, 0.48],
        [0.46, 0.42],
        [0.42, 0.4],
        [0.4, 0.37],
        [0.37, 0.28],
      ],
      tipY: 0.55,
    },
    spinR: 0.45,
  },
  tarantula: {
    unit: 0.028,
    bodyLen: 60,
    axial: {
      front: [0, 13.2, 12.8],
      ceph: [0, 14.2, 3.5],
      pedA: [0, 12, -11.6],
      pedB: [0, 11.8, -13.6],
      abdEnd: [0, 10.8, -41.5],
      spinTip: [0, 9.2, -46],
    },
    carapace: { len: 25, wid: 23.5, top: 16.2, rearTop: 14, bottom: 7.4, headW: 13 },
    abdomen: { c: [0, 12.4, -27.6], r: [12, 9.6, 14.4] },
    chel: {
      base: [3, 12.6, 11.2],
      tip: [2.9, 9.4, 18],
      fang: [2.6, 4.9, 16.4],
      r: [3.1, 2.4],
      fangR: 0.75,
    },
    coxa: { y: 8.6, x: [5.8, 6.7, 6.7, 6], z: [6.2, 2, -2.6, -7], az: [26, 60, 114, 150] },
    leg: [65, 60, 55, 72.5],
    seg: [0.09, 0.06, 0.25, 0.14, 0.2, 0.16, 0.1],
    el: [-10, 6, 34, -4, -30, SOLVED, -13],
    legR: [
      [3, 2.7],
      [2.4, 2.3],
      [2.3, 2],
      [2.05, 1.95],
      [1.95, 1.75],
      [1.65, 1.45],
      [1.45, 1.25],
    ],
    hindR: 1.04,
    tipY: 1.3,
    palp: {
      base: [4.6, 8.4, 10.8],
      az: 16,
      len: 37,
      seg: [0.14, 0.08, 0.28, 0.16, 0.18, 0.16],
      el: [-30, -10, 15, -30, SOLVED, -40],
      r: [
        [2.2, 2],
        [1.9, 1.8],
        [1.8, 1.65],
        [1.65, 1.55],
        [1.55, 1.45],
        [1.45, 1.2],
      ],
      tipY: 1.3,
    },
    spinR: 1.3,
  },
}

/** One spider's measures. A larger abdomen grows backward and a little upward from its stalk. */
export function spiderDims({ variant, legK, abdK }: SpiderParams): SpiderDims {
  const dims = Object.hasOwn(SPIDER_DIMS, variant) ? SPIDER_DIMS[variant] : SPIDER_DIMS.wolf
  const { axial, abdomen, palp } = dims
  const legs = legK || 1
  const girth = abdK || 1
  const grows = girth - 1
  const [, high, long] = abdomen.r
  const rear: Vec3 = [0, -0.3 * grows * high, -2 * grows * long]
  return {
    ...dims,
    leg: dims.leg.map((length) => length * legs),
    palp: { ...palp, len: palp.len * (0.5 + 0.5 * legs) },
    abdomen: {
      c: vAdd(abdomen.c, [0, 0.4 * grows * high, -grows * long]),
      r: vScale(abdomen.r, girth),
    },
    axial: { ...axial, abdEnd: vAdd(axial.abdEnd, rear), spinTip: vAdd(axial.spinTip, rear) },
  }
}

/** From millimetres. */
export const metres = (point: Vec3): Vec3 => vScale(point, 0.001)

/** How much larger than a wolf spider's the details are. */
export const detailScale = ({ unit }: SpiderDims): number => unit / 0.013
