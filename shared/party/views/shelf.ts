import { PARTY_RULES } from '../rules.ts'
import type { Arrangement, RoomProp } from './room-props.ts'

export const SHELF_PHASE_MS = {
  prep: PARTY_RULES.SHELF_PREP_MS,
  show: PARTY_RULES.SHELF_SHOW_MS,
  mess: PARTY_RULES.SHELF_MESS_MS,
  sort: PARTY_RULES.SHELF_SORT_MS,
  reveal: PARTY_RULES.SHELF_REVEAL_MS,
}
export type ShelfPhase = keyof typeof SHELF_PHASE_MS

export interface ShelfView {
  phase: ShelfPhase
  round: number
  /** While they are shown: item i belongs in niche i. */
  items?: RoomProp[]
  /** From the mess on: the same objects, under numbers that give nothing away. */
  pieces?: RoomProp[]
  start?: Arrangement
  /** In the reveal: as the reader left it. */
  mine?: Arrangement
  /** In the reveal: by piece, its niche. */
  key?: number[]
  done: string[]
  sortAt?: number
  res?: Record<string, { hits: number; pts: number }>
  totals: Record<string, number>
}
