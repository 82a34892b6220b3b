/*
 * Sells one animal per request: the fair's rules are checked first, then the barn, then level and
 * price through payFor, and addAnimal comes last.
 */
import { buyAnimalSchema } from '#shared/protocol/requests/farm.ts'
import { FAIR_ANIMALS, farmWeek, isFairDay } from '#shared/world/farm/calendar.ts'
import { FARM_ANIMALS } from '#shared/world/farm/goods/animals.ts'
import { addAnimal } from '../barn.ts'
import { type Actions, refuse, takes } from '../turn.ts'
import { payFor } from './buying.ts'

export const animalActions: Actions = {
  'shop/animal': takes(buyAnimalSchema, ({ app, farm, now }, { sp }) => {
    const { name, level, price, fair } = FARM_ANIMALS[sp]
    if (fair) {
      if (!isFairDay(now)) throw refuse(`${name} só se compra na feira de animais, no fim de semana`)
      const week = farmWeek(now)
      if (farm.fairWeeks.filter((one) => one === week).length >= FAIR_ANIMALS)
        throw refuse(`A feira vende no máximo ${FAIR_ANIMALS} bichos por semana: volte na próxima`)
      // Counted before barn and price are checked, yet a later refusal uses up no place, because
      // the farm is a copy that is dropped.
      farm.fairWeeks.push(week)
    }
    if (!farm.barn.level) throw refuse('Primeiro construa o celeiro: fale com o Marceneiro')
    payFor(farm, { level, espigas: price, mats: {} })
    addAnimal(app, farm, sp)
  }),
}
