import { idsOf } from '#shared/tables.ts'
import {
  ANIMAL_PRODUCTS,
  ANIMAL_SUPPLIES,
  EDIBLE_PRODUCTS,
  isAnimalProduct,
  type AnimalProductId,
  type AnimalSupplyId,
} from './animals.ts'
import { CROP_IDS, CROPS, isCrop, QUALITY_FACTORS, seedOf, type CropId, type SeedId } from './crops.ts'
import { ARTISAN_GOODS, isArtisanGood, type ArtisanId } from './factory.ts'
import {
  GEM_PRICES,
  isGem,
  isMaterial,
  MATERIAL_NAMES,
  MATERIAL_PRICES,
  type MaterialId,
} from './materials.ts'
import { isDish, RECIPES, type DishId } from './recipes.ts'
import {
  AUTOMATION_ITEMS,
  FIELD_SUPPLIES,
  GEAR_ITEMS,
  isTorch,
  type AutomationId,
  type FieldSupplyId,
  type GearId,
} from './supplies.ts'
import { FARM_TOOLS, isFarmTool, type FarmToolId } from '../tools.ts'

export type FarmItemId =
  | FarmToolId
  | 'diario'
  | MaterialId
  | CropId
  | SeedId
  | AnimalProductId
  | AnimalSupplyId
  | FieldSupplyId
  | ArtisanId
  | AutomationId
  | GearId
  | DishId

/** Stacks of the same item but of another quality never merge. */
export interface ItemStack {
  id: FarmItemId
  n: number
  /** An index into `CROP_QUALITIES`; 0 when absent. */
  q?: number
}

export type ItemSlot = ItemStack | null

const namesOf = (table: Record<string, { name: string }>) =>
  Object.entries(table).map(([id, { name }]) => [id, name])

export const FARM_ITEM_NAMES: Record<FarmItemId, string> = Object.fromEntries([
  ...namesOf(FARM_TOOLS),
  ['diario', 'Diário da fazenda'],
  ...Object.entries(MATERIAL_NAMES),
  ...namesOf(CROPS),
  ...CROP_IDS.map((crop) => [seedOf(crop), `Semente de ${CROPS[crop].name.toLowerCase()}`]),
  ...namesOf(ANIMAL_PRODUCTS),
  ...namesOf(ANIMAL_SUPPLIES),
  ...namesOf(FIELD_SUPPLIES),
  ...namesOf(ARTISAN_GOODS),
  ...namesOf(AUTOMATION_ITEMS),
  ...namesOf(GEAR_ITEMS),
  ...RECIPES.map(({ out, name }) => [out, name]),
])

export const FARM_ITEM_IDS = idsOf(FARM_ITEM_NAMES)
/** An item of a newer version goes by its id. */
export const farmItemName = (id: string): string => FARM_ITEM_NAMES[id as FarmItemId] ?? id

/** In Espigas for one, before stars, festival, crop of the week and seasons. 0 for what no shop buys. */
export function farmSellPrice(id: string, quality = 0): number {
  const byQuality = (price: number) => Math.round(price * (QUALITY_FACTORS[quality] ?? 1))
  if (isCrop(id)) return byQuality(CROPS[id].sell)
  if (isAnimalProduct(id)) return byQuality(ANIMAL_PRODUCTS[id].sell)
  if (isArtisanGood(id)) return byQuality(ARTISAN_GOODS[id].sell)
  if (!isMaterial(id)) return 0
  return isGem(id) ? GEM_PRICES[id] : MATERIAL_PRICES[id]
}

export const FULL_STACK = 99

export function stackMax(id: string): number {
  if (isFarmTool(id) || id === 'diario' || id === 'botas') return 1
  return isTorch(id) || isDish(id) ? 5 : FULL_STACK
}

/** The percent of the pet's life that eating one raw restores: the dearer, the more. 0 for what can't be eaten so. */
export function eatRestorePct(id: string): number {
  if (!isCrop(id) && !EDIBLE_PRODUCTS.some((product) => product === id)) return 0
  const price = farmSellPrice(id)
  if (price < 10) return 25
  if (price < 40) return 35
  if (price < 100) return 45
  return price < 300 ? 60 : 80
}

/** Of all qualities together, from `least` up. */
export const countIn = (slots: readonly ItemSlot[], id: string, least = 0): number =>
  slots.reduce((sum, slot) => sum + (slot?.id === id && (slot.q ?? 0) >= least ? slot.n : 0), 0)

/** What shops, stove and machines can take: chests don't count. */
export const bagCount = ({ bag }: { bag: readonly ItemSlot[] }, id: string): number => countIn(bag, id)

interface FarmStores {
  bag: readonly ItemSlot[]
  chest: readonly ItemSlot[]
  chests?: readonly { slots: readonly ItemSlot[] }[]
}

/** In the bag and in every chest. */
export const countItem = ({ bag, chest, chests = [] }: FarmStores, id: string): number =>
  countIn([...bag, ...chest, ...chests.flatMap(({ slots }) => slots)], id)
