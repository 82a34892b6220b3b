import type { BetsState, CashierState, MinesGame } from '#shared/casino/records.ts'
import type { SportsBoard } from '#shared/casino/sports-records.ts'
import { roundCents } from '#shared/numbers.ts'
import { pickOne } from '#shared/random.ts'
import type { App } from '../core/app.ts'
import { playAs } from '../house/players.ts'
import { vault } from '../wallet/vault.ts'
import { purseOf } from '../wallet/wallet.ts'
import { trays } from './cashier.ts'
import { chipsAtStake } from './ledger.ts'

export interface Mover {
  app: App
  userId: string
  random: () => number
  /** Asks as that person. Undefined when it is refused. */
  ask: <T>(method: string, path: string, body?: object) => T | undefined
}

/** Sums as people type them, some of which are refused. */
const amount = ({ random }: Mover) => pickOne(random, [0, -5, 0.1, 0.15, 1, 7.77, 25, 60, 200, 1e9])

const ROUNDS = [
  ['/bets/roulette/classica', ['pleno:17', 'trio:0-2-3', 'vermelho', 'pleno:37']],
  ['/bets/horses/vale', ['vencedor:0', 'place:3', 'exata:0-5', 'exata:0-0']],
] as const

/** What people do in the casino. Each game adds its moves, sensible and foolish ones. */
const MOVES: ((mover: Mover) => void)[] = [
  (mover) =>
    mover.ask('POST', '/bets/cashier', {
      kind: pickOne(mover.random, ['buy', 'sell']),
      amount: amount(mover),
    }),
  ({ random, ask }) => {
    const tray = ask<CashierState>('GET', '/bets/cashier')!.pending
    const { id } = pickOne(random, tray) ?? { id: 'nothing' }
    ask('POST', `/bets/cashier/${id}/claim`)
    ask('POST', `/bets/cashier/${id}/claim`)
  },
  (mover) => {
    const autoCashout = pickOne(mover.random, [null, 1.01, 1.5, 3])
    mover.ask('POST', '/bets/aviator', { bet: amount(mover), autoCashout })
  },
  ({ ask }) => void ask('POST', '/bets/aviator/cashout'),
  (mover) => {
    const { random, ask } = mover
    const id =
      ask<BetsState>('GET', '/bets/state')!.mines?.id ??
      ask<MinesGame>('POST', '/bets/mines', { bet: amount(mover), mines: pickOne(random, [1, 3, 20]) })?.id
    for (let cells = 3 * random(); cells > 0; cells--)
      ask('POST', `/bets/mines/${id}/reveal`, { cell: Math.floor(25 * random()) })
    ask('POST', `/bets/mines/${id}/cashout`)
    ask('POST', '/bets/mines', { bet: amount(mover), mines: 24 * random() })
  },
  (mover) => {
    const { random, ask } = mover
    const table = `/bets/blackjack/${pickOne(random, ['sorte', 'neon'])}`
    ask('POST', `${table}/sit`)
    ask('POST', `${table}/bet`, { amount: amount(mover) })
    ask('POST', `${table}/action`, { action: pickOne(random, ['hit', 'stand', 'double', 'split']) })
    if (random() < 0.1) ask('POST', `${table}/leave`)
  },
  (mover) => {
    const { random, ask } = mover
    const [path, spots] = pickOne(random, ROUNDS)
    const bets = spots.filter(() => random() < 0.5).map((spot) => ({ spot, amount: amount(mover) }))
    ask('PUT', `${path}/bets`, { bets })
    ask('POST', `${path}/${random() < 0.8 ? 'ready' : 'leave'}`)
  },
  (mover) => {
    const { random, ask } = mover
    const { games } = ask<SportsBoard>('GET', '/bets/sports/board')!
    const pick = () => {
      const { id, outcomes } = pickOne(random, pickOne(random, games).markets)
      return { m: id, o: pickOne(random, outcomes).k, a: amount(mover) }
    }
    const coupon = { k: `coupon-${random()}`.replace('.', ''), items: [pick(), pick()].slice(random() * 2) }
    ask('POST', '/bets/sports/bet', coupon)
    ask('POST', '/bets/sports/bet', coupon)
  },
]

export function moveAtRandom(app: App, userId: string): void {
  const { random } = app
  const ask = <T>(method: string, path: string, body?: object) =>
    playAs(app, userId, method, path, body) as T | undefined
  pickOne(random, MOVES)({ app, userId, random, ask })
}

/** All the money there is: purses, stakes, trays and the bank's vault. */
export function allMoney(app: App): number {
  const purses = [...app.data.accounts.keys()].map((userId) => purseOf(app, userId))
  const waiting = [...trays(app).values()].flat().map((pending) => pending.amount)
  return roundCents(
    purses.reduce((sum, purse) => sum + (purse ? purse.coins + purse.chips : 0), 0) +
      waiting.reduce((sum, pending) => sum + pending, 0) +
      chipsAtStake(app) +
      vault(app).balance,
  )
}
