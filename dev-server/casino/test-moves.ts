import type { CashierState } from '#shared/casino/records.ts'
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
