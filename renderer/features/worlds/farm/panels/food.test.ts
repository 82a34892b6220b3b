/*
 * Checks which dish is picked for the energy that is missing, and how dishes in the bag are
 * counted.
 */
import { expect, test } from 'vitest'
import type { DishId } from '#shared/world/farm/goods/recipes.ts'
import { dishesInBag, pickFoodToEat } from './food.ts'

/**
 * Two of each, so a count of 4 can only come from two stacks.
 */
const bagOf = (...dishes: DishId[]) => dishes.map((id) => ({ id, n: 2 }))

// At energy 100 there is no room, so the smallest dish is taken although it goes to waste.
test.each<[energy: number, dishes: DishId[], eaten: DishId | undefined]>([
  [10, ['p_banquete', 'p_salada'], 'p_salada'],
  [10, ['p_salada', 'p_omelete', 'p_sopa'], 'p_omelete'],
  [100, ['p_banquete', 'p_sopa'], 'p_sopa'],
  [10, [], undefined],
])('with %i of 100 energy, of %j one eats %s', (energy, dishes, eaten) => {
  expect(pickFoodToEat({ energy, energyMax: 100, bag: bagOf(...dishes) })).toBe(eaten)
})

test('stacks of one dish are counted together, where the first lies', () => {
  expect(dishesInBag({ bag: [...bagOf('p_sopa', 'p_pao', 'p_sopa'), null, { id: 'ovo', n: 3 }] })).toEqual([
    ['p_sopa', 4],
    ['p_pao', 2],
  ])
})
