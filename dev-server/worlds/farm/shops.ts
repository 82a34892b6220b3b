import { FREE_SEEDS } from './numbers.ts'
import { Failure } from '../../core/failure.ts'
import { storeAll } from './bag.ts'
import type { Actions } from './turn.ts'

/** What the village sells and gives. */
export const shopActions: Actions = {
  'shop/free': ({ farm }) => {
    if (farm.stats.freeDay === farm.today) throw new Failure(409, 'Você já pegou as sementes de hoje')
    storeAll(farm.bag, 's_rabanete', FREE_SEEDS)
    farm.stats.freeDay = farm.today
  },
}
