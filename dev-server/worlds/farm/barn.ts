/*
 * Answers what players do with their animals: filling the feeder, collecting, petting, curing,
 * breeding, selling and naming. Each action looks up its animals in farm.barn, refuses when the
 * request makes no sense, and otherwise changes the stored farm in place. The tending actions
 * stand apart so that they can be offered without the rest, and barnActions takes them in again
 * for the owner. addAnimal is the way in for an animal, whether born here or set down grown.
 */
import { barnAnimalSchema, nameAnimalSchema, tendBarnSchema } from '#shared/protocol/requests/farm.ts'
import {
  ANIMAL_CURES,
  ANIMAL_DAY_S,
  ANIMAL_SELL_FACTOR,
  type AnimalId,
  BREED_CHANCE,
  BREED_HEARTS,
  FARM_ANIMALS,
  FEEDER_SIZE,
} from '#shared/world/farm/goods/animals.ts'
import { countIn } from '#shared/world/farm/goods/items.ts'
import { BARN_LEVELS } from '#shared/world/farm/upgrades.ts'
import { pickOne } from '#shared/random.ts'
import type { App } from '../../core/app.ts'
import { found } from '../../core/failure.ts'
import { newId } from '../../core/ids.ts'
import { fullBag, storeGoods, take } from './bag.ts'
import { feedAnimal, petAnimal } from './barn-time.ts'
import { BARN, XP } from './numbers.ts'
import { healthOf, isAdult, type StoredAnimal, type StoredFarm } from './record.ts'
import { type Actions, earn, earnXp, refuse, spend, takes } from './turn.ts'

const NAMES = ['Canela', 'Paçoca', 'Mimosa', 'Farofa', 'Jabuticaba', 'Fubá', 'Rapadura', 'Pitanga', 'Tapioca']
/** What goes into the feeder, and as what. */
const FEEDS = { racao_premium: 'prem', racao: 'feeder', feno: 'hay' } as const

const FULL_BARN = 'Não há vaga livre no celeiro'
const hasRoom = ({ barn }: StoredFarm) => barn.animals.length < BARN_LEVELS[barn.level].cap

/** A grown one, unless it is born here. */
export function addAnimal(app: App, farm: StoredFarm, sp: AnimalId, isBorn = false): StoredAnimal {
  if (!hasRoom(farm)) throw refuse(FULL_BARN)
  const { barn } = farm
  const { life, gest, grow, breedEvery } = FARM_ANIMALS[sp]
  // Names already in the barn are passed over; once all nine are taken, names may repeat.
  const free = NAMES.filter((name) => !barn.animals.some((animal) => animal.name === name))
  // Gestation and growth form one countdown: with gest 1 and grow 2 a newborn starts at three
  // days, and it fills a place in the barn all that time. A grown one starts at 0 and may breed at
  // once.
  const animal: StoredAnimal = {
    id: newId(),
    sp,
    seed: Math.floor(app.random() * 2 ** 31),
    name: pickOne(app.random, free.length ? free : NAMES),
    rare: isBorn && app.random() < BARN.rare,
    hearts: 0,
    hungry: false,
    petted: false,
    grownIn: isBorn ? (gest + grow) * ANIMAL_DAY_S : 0,
    lifeIn: life * ANIMAL_DAY_S,
    breedIn: isBorn ? breedEvery * ANIMAL_DAY_S : 0,
    ready: 0,
    next: 0,
    neglected: 0,
    spoiled: false,
  }
  barn.animals.push(animal)
  return animal
}

const animalOf = ({ barn }: StoredFarm, id: string) =>
  found(
    barn.animals.find((animal) => animal.id === id),
    'Esse bicho não está mais no celeiro',
  )

/**
 * Without an id the action is for the whole barn; with one it yields a list of one, so that the
 * callers can filter both alike.
 */
const chosen = (farm: StoredFarm, id?: string) =>
  id === undefined ? farm.barn.animals : [animalOf(farm, id)]

function fillFeeder(farm: StoredFarm): void {
  const { bag, barn } = farm
  let added = 0
  for (const [item, stock] of Object.entries(FEEDS) as [keyof typeof FEEDS, 'prem' | 'feeder' | 'hay'][]) {
    // Bounded by the bag and by the room left for this kind: with 10 in the bag and room for 4, 4
    // move over and 6 stay.
    const n = Math.min(countIn(bag, item), FEEDER_SIZE - barn[stock])
    if (n <= 0) continue
    take(bag, item, n)
    barn[stock] += n
    added += n
  }
  if (!added) throw refuse('Sem ração na bolsa, ou o comedouro já está cheio')
  // Those who went without at the last meal eat right away instead of waiting for the next barn
  // day. The others are left alone, or they would eat twice.
  for (const animal of barn.animals) if (animal.hungry) feedAnimal(farm, animal)
}

/** Guests who may help have these too. */
export const tendingActions: Actions = {
  'barn/feed': ({ farm }) => {
    if (!farm.barn.level) throw refuse('O celeiro ainda não foi construído')
    fillFeeder(farm)
  },

  'barn/collect': takes(tendBarnSchema, (turn, { id }) => {
    const { farm } = turn
    const waiting = chosen(farm, id).filter(({ ready }) => ready > 0)
    if (!waiting.length) throw refuse('Nada para recolher ainda')
    let collected = 0
    for (const animal of waiting) {
      // n is what the bag really took, which may be less than what was ready. The rest stays with
      // the animal, and only stored pieces count for the statistics and the XP.
      const n = storeGoods(turn, FARM_ANIMALS[animal.sp].product, animal.ready)
      animal.ready -= n
      collected += n
    }
    if (!collected) throw fullBag()
    farm.stats.collected = (farm.stats.collected ?? 0) + collected
    earnXp(turn, collected * XP.product)
  }),

  'barn/pet': takes(tendBarnSchema, ({ farm }, { id }) => {
    const waiting = chosen(farm, id).filter(({ petted }) => !petted)
    if (!waiting.length) throw refuse('O carinho de hoje já foi feito')
    waiting.forEach(petAnimal)
  }),

  'barn/cure': takes(tendBarnSchema, ({ farm }, { id }) => {
    const ill = chosen(farm, id).filter((animal) => healthOf(animal) !== 'ok')
    if (!ill.length) throw refuse('Esse bicho está saudável')
    for (const animal of ill) {
      const health = healthOf(animal)
      // Each ill animal uses up a cure of its own, chosen by its health. The comparison also tells
      // the type checker that 'ok' is no key here.
      if (health !== 'ok') take(farm.bag, ANIMAL_CURES[health])
      animal.neglected = 0
    }
  }),
}

export const barnActions: Actions = {
  ...tendingActions,

  'barn/breed': takes(barnAnimalSchema, ({ app, farm }, { id }) => {
    const animal = animalOf(farm, id)
    const isFit = (one: StoredAnimal) =>
      one.sp === animal.sp && isAdult(one) && healthOf(one) === 'ok' && one.hearts >= BREED_HEARTS
    // The partner must be another animal of the same species, so one alone never passes as a
    // couple. Only the animal that was asked for must be rested, and only it starts a new rest.
    const other = farm.barn.animals.find((one) => one !== animal && isFit(one))
    if (!isFit(animal) || !other)
      throw refuse('Para a cria é preciso um casal adulto, saudável e com 5 corações')
    if (animal.breedIn) throw refuse(`${animal.name} ainda está descansando`)
    const { breedCost, breedEvery } = FARM_ANIMALS[animal.sp]
    spend(farm, breedCost)
    take(farm.bag, 'racao_cria')
    animal.breedIn = breedEvery * ANIMAL_DAY_S
    if (!hasRoom(farm)) throw refuse(FULL_BARN)
    // The price, the feed and the rest are due whether or not the draw brings a young one.
    if (app.random() < BREED_CHANCE) addAnimal(app, farm, animal.sp, true)
  }),

  'barn/sell': takes(barnAnimalSchema, ({ farm, now }, { id }) => {
    const animal = animalOf(farm, id)
    if (!isAdult(animal) || healthOf(animal) !== 'ok') throw refuse('Só se vende bicho adulto e saudável')
    // Waiting products would leave with the animal, so they have to be collected first.
    if (animal.ready) throw refuse(`Recolha antes o que ${animal.name} produziu`)
    farm.barn.animals = farm.barn.animals.filter((other) => other !== animal)
    earn(farm, FARM_ANIMALS[animal.sp].price * ANIMAL_SELL_FACTOR, now)
  }),

  'barn/name': takes(nameAnimalSchema, ({ farm }, { id, name }) => {
    animalOf(farm, id).name = name
  }),
}
