/*
 * Sells goods, building kits and upgrades for Espigas and, where the cost names them, materials.
 * An action checks its own conditions first, pays through payFor and changes the farm last. Goods
 * go through buy into the bag, while kits and upgrades are written to fields of the farm. Refusals
 * are thrown, and since the turn's farm is a copy, one that comes halfway leaves nothing taken.
 */
import {
  buyAutomationSchema,
  buyCareSchema,
  buyGearSchema,
  buyKitSchema,
  buySeedsSchema,
  buySupplySchema,
} from '#shared/protocol/requests/farm.ts'
import { farmFestivalAt } from '#shared/world/farm/calendar.ts'
import { ANIMAL_SUPPLIES } from '#shared/world/farm/goods/animals.ts'
import { CROPS, seedOf } from '#shared/world/farm/goods/crops.ts'
import { countIn, type FarmItemId } from '#shared/world/farm/goods/items.ts'
import { AUTOMATION_ITEMS, FIELD_SUPPLIES, GEAR_ITEMS } from '#shared/world/farm/goods/supplies.ts'
import { buildCost, buildCount, BUILDINGS } from '#shared/world/farm/land/buildings.ts'
import {
  BARN_LEVELS,
  CHEST_UPGRADES,
  chestSlots,
  costOf,
  FEEDER_COST,
  SEEDER_UPGRADES,
  type UpgradeCost,
  type Ware,
} from '#shared/world/farm/upgrades.ts'
import { storeAll, takeMaterials } from '../bag.ts'
import { FREE_SEEDS } from '../numbers.ts'
import { levelOf, type StoredFarm } from '../record.ts'
import { type Actions, mustHaveLevel, refuse, spend, takes } from '../turn.ts'

/**
 * The order decides which lack is reported: level, then Espigas, then materials. Espigas are
 * already gone when the materials turn out to be missing, so a caller must let the refusal through
 * and not catch it.
 */
export function payFor(farm: StoredFarm, { level, espigas, mats }: UpgradeCost): void {
  mustHaveLevel(levelOf(farm), level)
  spend(farm, espigas)
  takeMaterials(farm, mats)
}

/**
 * Pays before it stores, so that materials have left the bag by the time the goods need room.
 */
function buy(farm: StoredFarm, id: FarmItemId, n: number, ware: Ware): void {
  payFor(farm, costOf(ware, n))
  storeAll(farm.bag, id, n)
}

/** The next of the steps, unless the last is taken. */
function nextOf(step: UpgradeCost | undefined): UpgradeCost {
  // An index past the end of an upgrade list gives undefined, which is how the last level is
  // recognised.
  if (!step) throw refuse('Já está no máximo')
  return step
}

const ownsBoots = ({ bag, equip, chests }: StoredFarm) =>
  [bag, equip, ...chests.map(({ slots }) => slots)].some((slots) => countIn(slots, 'botas') > 0)

/** Goods go into the bag; works wait for their place. */
export const buyingActions: Actions = {
  'shop/free': ({ farm }) => {
    if (farm.stats.freeDay === farm.today) throw refuse('Você já pegou as sementes de hoje')
    storeAll(farm.bag, 's_rabanete', FREE_SEEDS)
    farm.stats.freeDay = farm.today
  },

  'shop/seeds': takes(buySeedsSchema, ({ farm, now }, { crop, n }) => {
    const { name, seed, level, event, safra = 0 } = CROPS[crop]
    if (event && !farmFestivalAt(now)) throw refuse(`${name} só está à venda nos dias de festa`)
    if (farm.safra < safra) throw refuse(`${name} só se planta depois de virar a safra`)
    buy(farm, seedOf(crop), n, { price: seed, level })
  }),

  'shop/supply': takes(buySupplySchema, ({ farm }, { item, n }) => buy(farm, item, n, FIELD_SUPPLIES[item])),
  'shop/care': takes(buyCareSchema, ({ farm }, { item, n }) => buy(farm, item, n, ANIMAL_SUPPLIES[item])),
  'shop/auto': takes(buyAutomationSchema, ({ farm }, { item, n }) =>
    buy(farm, item, n, AUTOMATION_ITEMS[item]),
  ),

  'shop/gear': takes(buyGearSchema, ({ farm }, { item, n }) => {
    // Asking for two pairs at once is refused like a second pair, and boots lying in any chest
    // count as owned.
    if (item === 'botas' && (n > 1 || ownsBoots(farm)))
      throw refuse('Um par de botas basta: elas não quebram')
    buy(farm, item, n, GEAR_ITEMS[item])
  }),

  'shop/kit': takes(buyKitSchema, ({ farm }, { k }) => {
    // Kits not yet placed are handed in with the builds, since both the limit and the price go by
    // this number.
    const owned = buildCount(k, farm.builds, farm.kits)
    if (k === 'horta' && owned === 0) throw refuse('A primeira horta é presente do Sr. Coruja')
    if (owned >= BUILDINGS[k].max) throw refuse(`Não cabe mais nenhuma obra dessas: ${BUILDINGS[k].name}`)
    payFor(farm, buildCost(k, owned))
    farm.kits.push(k)
  }),

  'shop/seeder': ({ farm }) => {
    payFor(farm, nextOf(SEEDER_UPGRADES[farm.seeder + 1]))
    farm.seeder++
  },

  'shop/chest': ({ farm }) => {
    // Indexed by the present level, unlike the seeder and the barn, whose lists are read at the
    // level to be reached.
    payFor(farm, nextOf(CHEST_UPGRADES[farm.chestLv]))
    farm.chestLv++
    // Every chest grows, not just the one beside the house. Slots are only appended, so what lies
    // in a chest keeps its index.
    for (const { slots } of farm.chests) while (slots.length < chestSlots(farm.chestLv)) slots.push(null)
  },

  'shop/barn': ({ farm }) => {
    if (!farm.barn.level) throw refuse('O celeiro ainda não foi construído')
    payFor(farm, nextOf(BARN_LEVELS[farm.barn.level + 1]))
    farm.barn.level++
  },

  'shop/feeder': ({ farm }) => {
    if (!farm.barn.level) throw refuse('O celeiro ainda não foi construído')
    if (farm.auto.feeder) throw refuse('O comedouro automático já está instalado')
    payFor(farm, FEEDER_COST)
    farm.auto.feeder = true
  },
}
