import type { CasinoGame } from '#shared/casino/games.ts'
import { roundCents } from '#shared/numbers.ts'
import { pickOne } from '#shared/random.ts'
import type { App } from '../core/app.ts'
import { alike, backThen, demoUser } from '../seed/demo.ts'
import { claim, exchange, trays } from './cashier.ts'
import { regular, type Regular, REGULARS } from './company.ts'
import { settle, stake } from './ledger.ts'

const MINUTE = 60_000
const DAY = 24 * 60 * MINUTE

/** Ana's month: so many rounds, and what she won in all. */
const ROUNDS = 61
const NET = 148.5
/** With it the history adds up to what is in the purse. */
const BOUGHT = { ana: 500, bruno: 200 }

/** Of the last round, which brings her to that sum. */
const LAST_STAKE = 50

/** What the usual winning bet of each game returns. */
const WINS: Partial<Record<CasinoGame, number[]>> = {
  aviator: [1.35, 1.8, 2.2, 3.05],
  blackjack: [2, 2, 2.5],
  mines: [1.25, 1.51, 2.09],
  roulette: [2, 3, 6],
  horses: [1.65, 3.06],
  sports: [1.72, 2.4],
}
const GAMES = Object.keys(WINS) as CasinoGame[]

const HAVE_MULTIPLIER = new Set<CasinoGame>(['aviator', 'mines'])

/** How many bets of the regulars' lie in the feed before these. */
const EVENING = 30

/** The latest ones, for the lobby's prizes. */
const TONIGHT: [who: Regular, game: CasinoGame, amount: number, multiplier: number][] = [
  ['duda', 'roulette', 10, 0],
  ['teo', 'blackjack', 25, 2],
  ['rafa', 'horses', 5, 0],
  ['duda', 'aviator', 40, 4.5],
  ['teo', 'mines', 10, 0],
  ['rafa', 'mines', 10, 2.25],
]

function play(app: App, userId: string, game: CasinoGame, amount: number, multiplier: number): number {
  const bet = stake(app, { userId, game, amount })
  return settle(app, bet, amount * multiplier, HAVE_MULTIPLIER.has(game) ? multiplier : undefined) - amount
}

/** A month of history, made by the same hands as tonight's. */
export default function demo(app: App): void {
  const ana = demoUser(app, 'ana')
  const now = app.clock.now()
  const buy = (userId: string, amount: number) => {
    exchange(app, userId, 'buy', amount)
    claim(app, userId, trays(app).get(userId)![0].id)
  }
  const daysAgo = (days: number, work: () => void) => backThen(app, Math.round(now - days * DAY), work)

  const playOne = (userId: string, game: CasinoGame, amounts: number[]) => {
    const multiplier = app.random() < 0.47 ? pickOne(app.random, WINS[game]!) : 0
    return play(app, userId, game, pickOne(app.random, amounts), multiplier)
  }

  alike(app, () => {
    daysAgo(29, () => buy(ana, BOUGHT.ana))
    daysAgo(3, () => buy(demoUser(app, 'bruno'), BOUGHT.bruno))
    let net = 0
    for (let round = 1; round < ROUNDS; round++)
      daysAgo(29 - (28 * round) / ROUNDS, () => {
        net += playOne(ana, GAMES[round % GAMES.length], [5, 10, 10, 25])
      })
    const missing = roundCents(NET - net)
    daysAgo(1, () => play(app, ana, 'sports', LAST_STAKE, (LAST_STAKE + missing) / LAST_STAKE))
    daysAgo(1, () => exchange(app, ana, 'sell', NET))
    for (let at = 0; at < EVENING; at++)
      daysAgo(0.2 * (1 - at / EVENING), () => {
        const who = regular(app, REGULARS[at % REGULARS.length])
        const game = pickOne(app.random, GAMES)
        playOne(who, game, [1, 2, 5, 10])
      })
  })
  TONIGHT.forEach(([who, game, amount, multiplier], at) =>
    backThen(app, now - (TONIGHT.length - at) * 5 * MINUTE, () => {
      play(app, regular(app, who), game, amount, multiplier)
    }),
  )
}
