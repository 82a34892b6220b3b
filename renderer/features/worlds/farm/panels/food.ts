import { showToast } from '#core/ui/store.ts'
import { loadProfile } from '#features/pet/index.ts'
import { farmItemName } from '#shared/world/farm/goods/items.ts'
import { DISH_RESTORE_PCT, findRecipe, isDish, type DishId } from '#shared/world/farm/goods/recipes.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import { playEatSound } from '../../sounds/farm-sounds.ts'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'

/** How many there are of each, in the order in which they lie in the bag. */
export function dishesInBag({ bag }: Pick<FarmState, 'bag'>): [dish: DishId, count: number][] {
  const counts = new Map<DishId, number>()
  for (const slot of bag)
    if (slot && isDish(slot.id)) counts.set(slot.id, (counts.get(slot.id) ?? 0) + slot.n)
  return [...counts]
}

/** The largest dish of which nothing goes to waste, else the smallest. */
export function pickFoodToEat(state: Pick<FarmState, 'bag' | 'energy' | 'energyMax'>): DishId | undefined {
  const energyOf = (dish: DishId) => findRecipe(dish)?.energy ?? 0
  const dishes = dishesInBag(state)
    .map(([dish]) => dish)
    .sort((a, b) => energyOf(a) - energyOf(b))
  const room = state.energyMax - state.energy
  return dishes.findLast((dish) => energyOf(dish) <= room) ?? dishes[0]
}

let isEating = false

/** Eats this dish, or the one that fits best. */
export async function eatBestDish(chosen?: DishId): Promise<boolean> {
  // A guest eats from their own bag.
  const { s, gs, vis } = useFarm.getState()
  const mine = vis ? gs : s
  const dish = chosen ?? (mine && pickFoodToEat(mine))
  if (!dish) {
    showToast('Nenhum prato na bolsa: cozinhe no fogão da casa.')
    return false
  }
  if (isEating) return false
  isEating = true
  try {
    if (!(await farm.eat(dish))) return false
    playEatSound()
    const energy = findRecipe(dish)?.energy ?? 0
    showToast(`Nhac! ${farmItemName(dish)}: +${energy} de energia e ${DISH_RESTORE_PCT}% de vida.`, 'success')
    void loadProfile()
    return true
  } finally {
    isEating = false
  }
}
