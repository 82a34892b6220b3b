import type { GaitRow, QuadrupedMotion } from '../core/motion/quadruped/table.ts'

const WALK = [0.25, 0.75, 0, 0.5] as const
// Diagonal pairs.
const TROT = [0.53, 0.03, 0, 0.5] as const
const GALLOP = [0.52, 0.42, 0, 0.1] as const

/** From a slow walk to a full gallop: how dogs, foxes and wolves set and fold their feet alike. */
const STRIDES = [
  { name: 'walk', off: WALK, lat: 0.05, fold: 1, heel: 35 },
  { name: 'walk', off: WALK, lat: 0.05, fold: 1.2, heel: 42 },
  { name: 'trot', off: TROT, lat: 0.015, fold: 1.45, heel: 50 },
  { name: 'trot', off: TROT, lat: 0.01, fold: 1.6, heel: 58 },
  { name: 'canter', off: [0.3, 0.45, 0, 0.3], lat: 0, fold: 1.8, heel: 62 },
  { name: 'gallop', off: GALLOP, lat: 0, fold: 1.9, heel: 68 },
  { name: 'gallop', off: GALLOP, lat: 0, fold: 2, heel: 72 },
] as const satisfies Omit<GaitRow, 'v'>[]

type CanidStride = Required<
  Pick<GaitRow, 'v' | 'f' | 'D' | 'liftF' | 'liftH' | 'bobF' | 'bobH' | 'flex' | 'drop' | 'width'>
>

type Seven<Row> = readonly [Row, Row, Row, Row, Row, Row, Row]

/** Two rows for a walk, two for a trot, one for a canter and two for a gallop. */
export const canidGaits = (rows: Seven<CanidStride>): GaitRow[] =>
  rows.map((row, at) => ({ ...STRIDES[at], ...row }))

export const CANID_STANCE = {
  feet: { front: { type: 'digitigrade', curl: 55 }, hind: { type: 'digitigrade', curl: 65 } },
  stance: { gallopWidth: 0.6, scuff: [11, 18, 0] },
} as const satisfies Partial<QuadrupedMotion>
