/*
 * Describes roulette to `addRounds`, which runs the tables, the clock and the chips. What is
 * specific here is which spots exist, what they pay and how the number is drawn.
 */
import { ROULETTE_SPOTS } from '#shared/casino/roulette-bets.ts'
import { ROULETTE_TABLES, spotLimit } from '#shared/casino/roulette-tables.ts'
import { WHEEL_ORDER } from '#shared/casino/roulette-wheel.ts'
import { pickOne } from '#shared/random.ts'
import type { App } from '../core/app.ts'
import { ROUNDS } from './numbers.ts'
import { addRounds, drawSeed } from './rounds.ts'

/**
 * Each must be a key of `ROULETTE_SPOTS`, or `limitOf` gives null and the house player's bet is
 * refused.
 */
const FANCIES = [
  'vermelho',
  'preto',
  'par',
  'impar',
  'duzia:1',
  'coluna:3',
  'pleno:17',
  'pleno:0',
  'cavalo:8-11',
]

export default function roulette(app: App): void {
  addRounds(app, {
    game: 'roulette',
    event: 'BET_ROULETTE',
    tables: ROULETTE_TABLES,
    runMs: ROUNDS.spinMs,
    openCard: () => null,
    limitOf(id, limits) {
      const spot = ROULETTE_SPOTS.get(id)
      return spot ? spotLimit(spot, limits) : null
    },
    outcomes: WHEEL_ORDER.map((number) => ({ number })),
    // `pays` leaves the stake out, so 1 is added: a chip on 'pleno:0' pays 35 and is worth 36.
    // Unknown spots must have been refused through `limitOf` before.
    worth(id, { number }) {
      const { numbers, pays } = ROULETTE_SPOTS.get(id)!
      return numbers.includes(number) ? pays + 1 : 0
    },
    // How the ball gets there is for the eye only.
    draw: (random) => ({ number: pickOne(random, WHEEL_ORDER), seed: drawSeed(random) }),
    view: (_, past) => ({ history: past.map(({ number }) => number) }),
    fancy: (random) => pickOne(random, FANCIES),
  })
}
