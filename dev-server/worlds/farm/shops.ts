/*
 * Gives each farm one batch of s_rabanete per date; stats.freeDay keeps the date, so a second
 * request is refused.
 */
import { FREE_SEEDS } from './numbers.ts'
import { storeAll } from './bag.ts'
import { type Actions, refuse } from './turn.ts'

/** What the village sells and gives. */
export const shopActions: Actions = {
  'shop/free': ({ farm }) => {
    if (farm.stats.freeDay === farm.today) throw refuse('Você já pegou as sementes de hoje')
    storeAll(farm.bag, 's_rabanete', FREE_SEEDS)
    farm.stats.freeDay = farm.today
  },
}
