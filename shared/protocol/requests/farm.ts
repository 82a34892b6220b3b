import * as z from 'zod'
import { CAVE_FLOORS } from '#shared/world/cave/map.ts'
import { ANIMAL_IDS, ANIMAL_SUPPLY_IDS } from '#shared/world/farm/goods/animals.ts'
import { BUILDING_KINDS } from '#shared/world/farm/land/buildings.ts'
import { CROP_IDS, SEED_IDS } from '#shared/world/farm/goods/crops.ts'
import { ARTISAN_IDS } from '#shared/world/farm/goods/factory.ts'
import { FARM_COLS, FARM_CORNERS, FARM_ROWS, FARM_TILES } from '#shared/world/farm/land/grid.ts'
import { FARM_ITEM_IDS, FULL_STACK } from '#shared/world/farm/goods/items.ts'
import { MUSEUM_ITEMS } from '#shared/world/farm/goods/materials.ts'
import { RECIPES } from '#shared/world/farm/goods/recipes.ts'
import { BAG_SLOTS, MAX_CASH_ESPIGAS, SILO_SLOTS } from '#shared/world/farm/state.ts'
import {
  AUTOMATION_IDS,
  BATTERY_IDS,
  FERTILISER_IDS,
  FIELD_SUPPLY_IDS,
  GEAR_IDS,
  SPRINKLER_IDS,
} from '#shared/world/farm/goods/supplies.ts'
import { FARM_TOOL_IDS, HIT_TOOL_IDS } from '#shared/world/farm/tools.ts'
import { CHEST_MAX_SLOTS } from '#shared/world/farm/upgrades.ts'
import { idOf, integer, isDistinct, oneOf, plain } from '../fields.ts'

// These are POST requests unless marked. Paths without a leading slash lie under `/farm/@me/`.

const tile = integer(0, FARM_TILES - 1)
const count = integer(1, FULL_STACK)
const chestNumber = integer(0, 999)
const animalId = plain(1, 40)
const userId = plain(1, 32)
const buildingKind = z.enum(BUILDING_KINDS)
const place = { x: integer(0, FARM_COLS - 1), y: integer(0, FARM_ROWS - 1), r: oneOf([0, 1, 2, 3]) }

/** It admits more than any box holds: the server refuses a slot that isn't there. */
const slotIndex = integer(0, CHEST_MAX_SLOTS)

/** `c` is the chest's number, 0 for the one beside the house. */
const slotRef = z.object({ box: z.enum(['bag', 'chest', 'equip']), i: slotIndex, c: chestNumber.optional() })
export type SlotRef = z.input<typeof slotRef>

/** `hoe`, `water`, `harvest` and `untill`: with `area`, all that the tool's tier reaches. */
export const plotSchema = z.object({ tile, area: z.boolean().optional() })

/** `pickup`, and a guest's work under `/farm/visit/` */
export const tileSchema = z.object({ tile })

/** `plant` */
export const plantSchema = plotSchema.extend({ seed: z.enum(SEED_IDS) })
export type PlantRequest = z.input<typeof plantSchema>

/** `fertilize` */
export const fertilizeSchema = z.object({ tile, item: z.enum(FERTILISER_IDS) })

/** `place` */
export const placeSprinklerSchema = z.object({ tile, item: z.enum(SPRINKLER_IDS) })

/** `hit` */
export const hitDebrisSchema = z.object({ id: z.int().min(0), tool: z.enum(HIT_TOOL_IDS) })

/** `pin/place` and `pin/pickup`: a seeder's corner of the grid. */
export const pinSchema = z.object({ v: integer(0, FARM_CORNERS - 1) })

/** `silo/put` */
export const siloPutSchema = z.object({ seed: z.enum(SEED_IDS) })

/** `silo/take` */
export const siloTakeSchema = z.object({ i: integer(0, SILO_SLOTS - 1) })

/** `auto/charge` */
export const chargeSchema = z.object({ item: z.enum(BATTERY_IDS) })

/** `shop/seeds` */
export const buySeedsSchema = z.object({ crop: z.enum(CROP_IDS), n: count })
export type BuySeedsRequest = z.input<typeof buySeedsSchema>

/** `shop/sell` and `shop/scrap`: `n` from each of the bag's slots `i`. */
export const farmSaleSchema = z.object({
  items: z
    .array(z.object({ i: integer(0, BAG_SLOTS - 1), n: count }))
    .min(1)
    .max(BAG_SLOTS)
    .refine((items) => isDistinct(items.map(({ i }) => i)), 'O mesmo espaço da bolsa aparece duas vezes'),
})
export type FarmSaleRequest = z.input<typeof farmSaleSchema>

/** `shop/supply` */
export const buySupplySchema = z.object({ item: z.enum(FIELD_SUPPLY_IDS), n: count })
export type BuySupplyRequest = z.input<typeof buySupplySchema>

/** `shop/gear` */
export const buyGearSchema = z.object({ item: z.enum(GEAR_IDS), n: integer(1, 5) })
export type BuyGearRequest = z.input<typeof buyGearSchema>

/** `shop/auto` */
export const buyAutomationSchema = z.object({ item: z.enum(AUTOMATION_IDS), n: count })
export type BuyAutomationRequest = z.input<typeof buyAutomationSchema>

/** `shop/cash` */
export const cashEspigasSchema = z.object({ espigas: integer(1, MAX_CASH_ESPIGAS) })

/** `shop/forge` */
export const forgeSchema = z.object({ tool: z.enum(FARM_TOOL_IDS) })

/** `shop/animal` */
export const buyAnimalSchema = z.object({ sp: z.enum(ANIMAL_IDS) })

/** `shop/care` */
export const buyCareSchema = z.object({ item: z.enum(ANIMAL_SUPPLY_IDS), n: count })
export type BuyCareRequest = z.input<typeof buyCareSchema>

/** `shop/kit` */
export const buyKitSchema = z.object({ k: buildingKind })

/** `museum` */
export const museumSchema = z.object({ id: z.enum(MUSEUM_ITEMS) })

/** `orders/deliver` */
export const deliverOrderSchema = z.object({ i: integer(0, 4) })

/** `cook` */
export const cookSchema = z.object({ recipe: idOf(RECIPES) })

/** `eat` */
export const eatSchema = z.object({ item: z.enum(FARM_ITEM_IDS) })

/** `factory/start` */
export const factoryStartSchema = z.object({ recipe: z.enum(ARTISAN_IDS) })

/** `barn/feed`, `barn/collect`, `barn/pet` and `barn/cure`: without `id`, or without a body, every animal. */
export const tendBarnSchema = z.object({ id: animalId.optional() }).default({})

/** `barn/breed` and `barn/sell` */
export const barnAnimalSchema = z.object({ id: animalId })

/** `barn/name` */
export const nameAnimalSchema = z.object({ id: animalId, name: plain(2, 24) })

/** `build`: places a kit. */
export const buildSchema = z.object({ k: buildingKind, ...place })
export type BuildRequest = z.input<typeof buildSchema>

/** `build/move`: `i` is its index among the farm's buildings. */
export const moveBuildSchema = z.object({ i: integer(0, 999), ...place })
export type MoveBuildRequest = z.input<typeof moveBuildSchema>

/** `inv`: with `n`, a part of the stack. */
export const moveItemSchema = z.object({ from: slotRef, to: slotRef, n: count.optional() })
export type MoveItemRequest = z.input<typeof moveItemSchema>

/** `chest/name` */
export const nameChestSchema = z.object({ c: chestNumber, name: plain(0, 80) })

/** `/cave/@me/hit` */
export const hitRockSchema = z.object({ id: integer(0, 999) })

/** `/cave/@me/floor` */
export const caveFloorSchema = z.object({ n: integer(1, CAVE_FLOORS) })

/** `/farm/visit/ask` */
export const farmVisitAskSchema = z.object({ ownerId: userId })
export type FarmVisitAskRequest = z.input<typeof farmVisitAskSchema>

/** `/farm/visit/answer` */
export const farmVisitAnswerSchema = z.object({ from: userId, ok: z.boolean() })
export type FarmVisitAnswerRequest = z.input<typeof farmVisitAnswerSchema>

/** `/farm/visit/perm` */
export const farmVisitPermSchema = z.object({ userId, perm: z.enum(['view', 'help']) })
export type FarmVisitPermRequest = z.input<typeof farmVisitPermSchema>

/** `/farm/visit/kick` */
export const farmVisitKickSchema = z.object({ userId })
export type FarmVisitKickRequest = z.input<typeof farmVisitKickSchema>

/** Let friends in without asking. */
export const farmVisitAutoSchema = z.object({ auto: z.boolean() })
export type FarmVisitAutoRequest = z.input<typeof farmVisitAutoSchema>

/** `/farm/visit/donate`: a slot of the guest's bag. */
export const farmVisitDonateSchema = z.object({ i: slotIndex })
