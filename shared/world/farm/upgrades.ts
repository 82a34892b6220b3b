import { clamp } from '#shared/numbers.ts'
import type { Materials } from './goods/materials.ts'

export interface UpgradeCost {
  /** The farmer level that it needs. */
  level: number
  espigas: number
  mats: Materials
}

/** Something that is sold by the piece. */
export interface Ware {
  price: number
  level?: number
  mats?: Materials
}

export const costOf = ({ price, level = 1, mats = {} }: Ware, n: number): UpgradeCost => ({
  level,
  espigas: price * n,
  mats: Object.fromEntries(Object.entries(mats).map(([id, each]) => [id, each * n])),
})

export interface ToolUpgrade extends UpgradeCost {
  /** The connected seconds for which the smith keeps the tool. */
  waitS: number
}

/** By the tier that the tool will have, from 1 on. */
export const TOOL_UPGRADES: Readonly<Record<number, ToolUpgrade | undefined>> = {
  1: { level: 2, espigas: 30, mats: { pedra: 10, fibra: 10 }, waitS: 120 },
  2: { level: 6, espigas: 500, mats: { ferro: 5, pedra: 25 }, waitS: 1800 },
  3: { level: 12, espigas: 4000, mats: { ouro: 5, madeiraBoa: 10 }, waitS: 14400 },
  4: { level: 28, espigas: 60000, mats: { iridio: 5, ouro: 10 }, waitS: 86400 },
}

/** By the level that the planting area will have, from 1 on. */
export const SEEDER_UPGRADES: Readonly<Record<number, UpgradeCost | undefined>> = {
  1: { level: 3, espigas: 150, mats: { fibra: 20 } },
  2: { level: 7, espigas: 1200, mats: { fibra: 40, madeira: 30 } },
  3: { level: 13, espigas: 5000, mats: { fibra: 80, madeiraBoa: 10 } },
  4: { level: 20, espigas: 18000, mats: { fibra: 99, ouro: 5 } },
}

/** By the planting area's level, from 0 on. */
export const SEEDER_AREA_NAMES: readonly string[] = [
  '1 quadrado',
  'cruz de 5',
  '3 por 3 (9)',
  'losango de 13',
  '5 por 5 (25)',
]

export interface BarnLevel extends UpgradeCost {
  /** How many animals it holds. */
  cap: number
}

/** By the barn's level: 0 is no barn, 1 the building as it is bought. */
export const BARN_LEVELS: readonly BarnLevel[] = [
  { cap: 0, level: 0, espigas: 0, mats: {} },
  { cap: 4, level: 5, espigas: 3000, mats: { madeira: 60, pedra: 40 } },
  { cap: 8, level: 8, espigas: 8000, mats: { madeira: 100, pedra: 80 } },
  { cap: 12, level: 12, espigas: 20000, mats: { madeiraBoa: 20, pedra: 120 } },
]

/** By how many reforms the chests have had, from 0 on. */
export const CHEST_UPGRADES: readonly UpgradeCost[] = [
  { level: 3, espigas: 500, mats: { madeira: 20 } },
  { level: 6, espigas: 1500, mats: { madeira: 40, pedra: 40 } },
  { level: 10, espigas: 4000, mats: { madeiraBoa: 10, ferro: 5 } },
  { level: 14, espigas: 8000, mats: { madeiraBoa: 20, ouro: 3 } },
]

export const chestSlots = (reforms: number): number => 24 + 4 * clamp(reforms, 0, CHEST_UPGRADES.length)

export const CHEST_MAX_SLOTS = chestSlots(CHEST_UPGRADES.length)

export const FEEDER_COST: UpgradeCost = {
  level: 18,
  espigas: 25000,
  mats: { ferro: 15, ouro: 5, madeiraBoa: 20 },
}
