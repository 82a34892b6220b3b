/*
 * Moves the barn's animals through time and settles what they eat. passBarnTime ages the animals,
 * lets the old ones retire to the pasture, and once a day is full has neglect counted and the next
 * meal served. The hungry and spoiled marks set at a meal last until the next one: they decide
 * whether products grow and how much petting is worth.
 */
import { ANIMAL_DAY_S, FARM_ANIMALS, MAX_HEARTS } from '#shared/world/farm/goods/animals.ts'
import { clamp } from '#shared/numbers.ts'
import { BARN } from './numbers.ts'
import { hasBuilt, healthOf, isAdult, type StoredAnimal, type StoredFarm } from './record.ts'

/** The better feed first; with none at all, the automatic feeder helps out. */
export function feedAnimal(farm: StoredFarm, animal: StoredAnimal): void {
  const { barn, auto } = farm
  const portions = FARM_ANIMALS[animal.sp].feed
  // All or nothing: the three stocks together must cover the whole portion. With portions 3, prem
  // 1 and feeder 5 it eats 1 prem and 2 feeder, and that single prem is enough to spoil it.
  animal.hungry = barn.prem + barn.feeder + barn.hay < portions
  animal.spoiled = !animal.hungry && barn.prem > 0
  if (!animal.hungry) {
    let left = portions
    for (const kind of ['prem', 'feeder', 'hay'] as const) {
      const eaten = Math.min(left, barn[kind])
      barn[kind] -= eaten
      left -= eaten
    }
  } else if (auto.feeder && auto.charge > 0 && hasBuilt(farm, 'bateria')) {
    auto.charge--
    animal.hungry = false
  }
}

export function petAnimal(animal: StoredAnimal): void {
  animal.petted = true
  animal.hearts = Math.min(MAX_HEARTS, animal.hearts + (animal.spoiled ? 2 : 1))
}

function beginBarnDay(farm: StoredFarm): void {
  for (const animal of farm.barn.animals) {
    // Judges the day that ends, so it must come before petted is reset and feedAnimal overwrites
    // hungry.
    animal.neglected = animal.hungry || !animal.petted ? animal.neglected + 1 : 0
    animal.petted = false
    feedAnimal(farm, animal)
  }
}

function live(animal: StoredAnimal, seconds: number): void {
  const { every } = FARM_ANIMALS[animal.sp]
  if (isAdult(animal) && !animal.hungry && healthOf(animal) === 'ok' && animal.ready < BARN.waiting) {
    animal.next += seconds / (every * ANIMAL_DAY_S)
    // The tolerance catches sums of fractions that stop just short of 1; clamp then keeps the
    // remainder from falling below 0.
    if (animal.next >= 1 - 1e-9) {
      animal.ready++
      animal.next = clamp(animal.next - 1, 0, 1)
    }
  }
  for (const time of ['grownIn', 'breedIn', 'lifeIn'] as const)
    animal[time] = Math.max(0, animal[time] - seconds)
}

/** Of a time no longer than the shortest way to a product. */
export function passBarnTime(farm: StoredFarm, seconds: number): void {
  const { barn } = farm
  for (const animal of barn.animals) live(animal, seconds)
  // One whose products still wait stays until they are collected.
  const old = barn.animals.filter(({ lifeIn, ready }) => !lifeIn && !ready)
  barn.pasture.push(...old.map(({ name, sp }) => ({ name, sp })))
  barn.animals = barn.animals.filter((animal) => !old.includes(animal))
  barn.s += seconds
  if (barn.s < ANIMAL_DAY_S) return
  barn.s -= ANIMAL_DAY_S
  beginBarnDay(farm)
}
