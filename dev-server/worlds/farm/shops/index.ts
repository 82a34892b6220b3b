import type { Actions } from '../turn.ts'
import { animalActions } from './animals.ts'
import { buyingActions } from './buying.ts'
import { sellingActions } from './selling.ts'
import { smithActions } from './smith.ts'

/** What is done at the village's counters. */
export const shopActions: Actions = {
  ...buyingActions,
  ...animalActions,
  ...sellingActions,
  ...smithActions,
}
