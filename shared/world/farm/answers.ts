import type { BankHealth } from '#shared/pet/stalls.ts'
import type { FarmItemId } from './goods/items.ts'
import type { FarmState } from './state.ts'

// Any farm request may be refused; those not named here answer with the new state alone.

export interface FarmRefusal {
  err: string
}

export type ItemCounts = Partial<Record<FarmItemId, number>>

/** To a blow at debris or a rock. */
export interface HitAnswer {
  state: FarmState
  /** The piece broke. */
  done: boolean
  drops?: ItemCounts
  xp?: number
  /** Without energy, blows take twice as long and give half the XP. */
  tired?: boolean
}

/** To work on a tile. */
export interface PlotAnswer {
  state: FarmState
  /** What went into the bag. */
  got?: ItemCounts
  /** The quality of a single harvest; for several, how many there were of each. */
  q?: number
  qs?: number[]
  tiles?: number[]
  xp?: number
}

/** To the seeders' button. */
export interface PressAnswer {
  state: FarmState
  tiles: number[]
  siloEmpty?: boolean
}

export interface SaleAnswer {
  state: FarmState
  paid: number
  /** The pet's new balance, where the sale pays coins. */
  coins?: number
}

/** To `GET /farm/@me/shop/cash`. */
export interface CashQuote {
  /** The coins for one of the Espigas. */
  rate: number
  bank: BankHealth
}

/** A row of the week's ranking. */
export interface FarmRankingEntry {
  userId: string
  name: string
  level: number
  day: number
  safra?: number
  /** Of its fondest animal. */
  hearts?: number
  /** The Espigas earned in seven days. */
  week: number
}

/** Who met each feat that only the first in the world can, by its id. */
export interface WorldFirsts {
  firsts: Record<string, { mine: boolean; name: string }>
}
