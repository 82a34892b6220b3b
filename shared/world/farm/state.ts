import type { AnimalHealth, AnimalId } from './goods/animals.ts'
import type { BuildingKind, PlacedBuild } from './land/buildings.ts'
import type { CropId, SeedId } from './goods/crops.ts'
import type { ArtisanId } from './goods/factory.ts'
import type { FarmItemId, ItemSlot } from './goods/items.ts'
import type { MuseumItemId } from './goods/materials.ts'
import type { FertiliserId, SprinklerId, TorchId } from './goods/supplies.ts'
import type { FarmToolId } from './tools.ts'

// Durations are seconds that the owner is connected.

export const BAG_SLOTS = 25
export const SILO_SLOTS = 3

/** The most that the cash desk exchanges at once. */
export const MAX_CASH_ESPIGAS = 1_000_000

export interface PlantedCrop {
  c: CropId
  /** How far it has grown, from 0 to 1. */
  p: number
  f?: FertiliserId
  ripe: boolean
  /** The harvests that it will still give. */
  left: number
}

export interface BarnAnimal {
  id: string
  sp: AnimalId
  /** Decides its looks. */
  seed: number
  name: string
  /** Has a rare coat. */
  rare?: boolean
  health: AnimalHealth
  hearts: number
  hungry: boolean
  /** Today. */
  petted: boolean
  baby: boolean
  grownIn: number
  lifeIn: number
  breedIn: number
  /** The products that wait to be collected. */
  ready: number
  /** How far the next product has come, from 0 to 1. */
  next: number
  nextIn: number
}

export interface Barn {
  /** 0 while none stands. */
  level: number
  cap: number
  /** Portions of feed, of premium feed and of hay. */
  feeder: number
  prem: number
  hay: number
  /** The portions that all its animals eat in a day. */
  perDay: number
  /** In the order of their stalls. */
  animals: BarnAnimal[]
  /** Those that have retired. */
  pasture: { name: string; sp: AnimalId }[]
}

export interface FarmAutomation {
  /** The battery store stands. */
  machine: boolean
  charge: number
  max: number
  feeder: boolean
  button: boolean
  /** The seeders, each on its corner of the grid. */
  pins: { v: number }[]
  silo: ({ id: SeedId; n: number } | null)[]
}

export interface FarmOrder {
  i: number
  item: FarmItemId
  n: number
  /** The lowest quality that is accepted. */
  q: number
  pay: number
  mult: number
  done: boolean
}

export interface FarmStats {
  harvested?: Partial<Record<CropId, number>>
  planted?: number
  watered?: number
  sold?: number
  /** The date on which the free seeds were last taken. */
  freeDay?: string
  /** Animal products. */
  collected?: number
  fertilized?: number
  ordersDone?: number
  /** Taken from the factory. */
  goods?: number
  /** Harvests of gold quality. */
  golds?: number
  cooked?: number
}

export interface CaveState {
  /** 0 outside the cave. */
  floor: number
  day: string
  broken: number[]
  /** The rock that hid the ladder; -1 until it is found. */
  ladder: number
  /** The deepest floor reached. */
  deep: number
  /** The days until the boss returns. */
  boss?: number
}

/** The owl was met, has left, has opened the cave; a chest, the village and the cash desk were tried. */
export type FarmFlag = 'coruja' | 'coruja_foi' | 'coruja_caverna' | 'bau' | 'vila' | 'caixa'

/** A farm as the server sends it after every request. */
export interface FarmState {
  level: number
  xp: number
  energy: number
  energyMax: number
  /** In the watering can. */
  water: number
  waterMax: number
  espigas: number
  beauty: number
  /** The number of the farm's day. */
  fDay: number
  /** `s` is how long its owner has played today. */
  day: { s: number }
  /** The seasons that were turned. */
  safra?: number
  /** What the factory's `ready` counts against. */
  clock: number
  raining: boolean

  /** Its first five slots are the tool bar. */
  bag: ItemSlot[]
  equip: ItemSlot[]
  /** The chest beside the house, number 0. `chests` begins with number 1. */
  chest: ItemSlot[]
  chestName?: string
  chests?: { name: string; slots: ItemSlot[] }[]
  chestLv: number
  /** The tier of each. */
  tools: Record<FarmToolId, number>
  /** The level of the planting area. */
  seeder: number
  forge?: { tool: FarmToolId; tier: number; left: number } | null

  /** The ids of the debris that is gone now, and of all that ever was. */
  cleared: number[]
  ever?: number[]
  builds: PlacedBuild[]
  /** Bought, and waiting for a place. */
  kits: BuildingKind[]
  /** These four name tiles. */
  tilled: number[]
  wet: number[]
  crops: Record<number, PlantedCrop>
  sprinklers: Record<number, SprinklerId>

  barn: Barn
  auto?: FarmAutomation
  /** `r` is the job. */
  factory: { r: ArtisanId; ready: number }[]
  orders: FarmOrder[]
  museum: MuseumItemId[]
  cave: CaveState
  /** The one that burns. */
  torch?: { k: TorchId; left: number } | null

  flags: Partial<Record<FarmFlag, boolean>>
  stats: FarmStats
  /** The ids of quests, and of feats. */
  claimed: string[]
  trophies: string[]
}
