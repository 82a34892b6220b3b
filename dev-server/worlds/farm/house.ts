/*
 * Covers what the farm's owner does with food, the bed, the factory and the museum. Each action
 * checks its conditions, takes what it costs from the bag and then adds the result to the farm.
 * Eating also reaches beyond the farm, to the owner's active pet, and sleeping runs the farm's
 * time forward before it begins the new day.
 */
import { cookSchema, eatSchema, factoryStartSchema, museumSchema } from '#shared/protocol/requests/farm.ts'
import { SLEEP_SKIP_S } from '#shared/world/farm/calendar.ts'
import { FACTORY_JOBS, FACTORY_MACHINES } from '#shared/world/farm/goods/factory.ts'
import { eatRestorePct } from '#shared/world/farm/goods/items.ts'
import { MUSEUM_BONUS, MUSEUM_ITEMS, MUSEUM_PIECE_REWARD } from '#shared/world/farm/goods/materials.ts'
import { DISH_RESTORE_PCT, findRecipe, RECIPES } from '#shared/world/farm/goods/recipes.ts'
import { HOUSE_SPOTS, inHouse } from '#shared/world/farm/land/interiors.ts'
import { dayNightAt } from '#shared/world/day-night.ts'
import type { Point } from '#shared/world/geometry.ts'
import { type App, areaState } from '../../core/app.ts'
import { activePet, mustNotFight } from '../../pets/pet.ts'
import { store, storeAll, take, fullBag } from './bag.ts'
import { energyMax, hasBuilt, levelOf } from './record.ts'
import { beginDay, passTime } from './time.ts'
import { type Actions, earn, mustHaveLevel, refuse, takes } from './turn.ts'

/** Who fainted, and hasn't come to themselves yet. */
export const carriedHome = areaState(() => new Set<string>())

export const BEDSIDE: Point = { x: HOUSE_SPOTS.cama.x + 28, y: HOUSE_SPOTS.cama.y + 16 }

function healPet(app: App, userId: string, percent: number): void {
  const pet = activePet(app, userId)
  mustNotFight(app, pet)
  // A fainted pet heals from 0, whatever hpPct still says: 25 percent brings it to 25 and wakes
  // it. A pet that merely sleeps goes on sleeping.
  pet.hpPct = Math.min(100, (pet.fainted ? 0 : pet.hpPct) + percent)
  if (pet.fainted) pet.fainted = pet.sleeping = false
}

/** In place of the night of the last sleep: the test menu's bed takes one by day too. */
export const ANY_TIME = -1

export const houseActions: Actions = {
  cook: takes(cookSchema, ({ farm }, { recipe: id }) => {
    const recipe = RECIPES.find((one) => one.id === id)!
    mustHaveLevel(levelOf(farm), recipe.level)
    // Ingredients leave the bag before the dish goes in, so a slot they empty can hold it.
    for (const [item, count] of recipe.in) take(farm.bag, item, count)
    storeAll(farm.bag, recipe.out, 1)
    farm.stats.cooked = (farm.stats.cooked ?? 0) + 1
  }),

  eat: takes(eatSchema, ({ app, farm }, { item }) => {
    const dish = findRecipe(item)
    const percent = dish ? DISH_RESTORE_PCT : eatRestorePct(item)
    if (!percent) throw refuse('Isso não é de comer')
    take(farm.bag, item)
    if (dish) farm.energy = Math.min(energyMax(farm), farm.energy + dish.energy)
    // The pet is no part of the cloned farm, so it is changed last, when nothing after it can
    // fail.
    healPet(app, farm.userId, percent)
  }),

  sleep: ({ app, farm, now, at }) => {
    const { night, startedAt } = dayNightAt(now)
    if (!at || !inHouse(at)) throw refuse('A cama fica dentro de casa')
    if (!night && farm.sleptIn !== ANY_TIME) throw refuse('Ainda é dia: a cama espera você de noite.')
    // The start of the night serves as its name, which allows one sleep in each. ANY_TIME skips
    // the check for night once, as it is overwritten below.
    if (farm.sleptIn === startedAt) throw refuse('Você já dormiu esta noite.')
    farm.sleptIn = startedAt
    // The time passes in steps of a minute, and the day begins only after all of them.
    for (let s = 0; s < SLEEP_SKIP_S; s += 60) passTime(farm, now, 60)
    beginDay(app, farm, now)
  },

  'factory/start': takes(factoryStartSchema, ({ farm }, { recipe }) => {
    const job = FACTORY_JOBS.find(({ id }) => id === recipe)!
    if (!hasBuilt(farm, 'fabrica')) throw refuse('A fábrica ainda não foi construída')
    mustHaveLevel(levelOf(farm), job.level)
    if (farm.factory.length >= FACTORY_MACHINES) throw refuse(`As ${FACTORY_MACHINES} máquinas estão em uso`)
    take(farm.bag, job.in, job.n)
    // `ready` is a time on the farm's own clock, not the world's: at 100.7 a job of 60 seconds is
    // ready at 160.
    farm.factory.push({ r: job.id, ready: Math.floor(farm.clock) + job.s })
  }),

  'factory/claim': ({ farm }) => {
    const isReady = ({ ready }: { ready: number }) => ready <= farm.clock
    if (!farm.factory.some(isReady)) throw refuse('Nada pronto ainda')
    const before = farm.factory.length
    // The filter also does the storing. Jobs that aren't ready are kept without touching the bag,
    // and a ready one stays in its machine when store finds no room.
    farm.factory = farm.factory.filter((job) => !isReady(job) || !store(farm.bag, job.r, 1))
    const taken = before - farm.factory.length
    if (!taken) throw fullBag()
    farm.stats.goods = (farm.stats.goods ?? 0) + taken
  },

  museum: takes(museumSchema, ({ farm, now }, { id }) => {
    if (farm.museum.includes(id)) throw refuse('Essa peça já está na vitrine')
    take(farm.bag, id)
    farm.museum.push(id)
    earn(farm, MUSEUM_PIECE_REWARD, now)
    // Pieces can't be shown twice, so this length is reached once. The last piece earns its own
    // reward and the bonus.
    if (farm.museum.length === MUSEUM_ITEMS.length) earn(farm, MUSEUM_BONUS, now)
  }),
}
