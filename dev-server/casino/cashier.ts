/*
 * Trades coins for chips and back, one for one, in two steps. exchange debits the purse and lays
 * an entry on the person's tray; claim takes that entry off and credits the other kind. In
 * between, the amount is in neither balance, just on the tray. Both POST routes answer with the
 * new state and send it through the gateway too.
 */
import type { CashierState, PendingExchange } from '#shared/casino/records.ts'
import { cashierSchema } from '#shared/protocol/requests/casino.ts'
import { areaState, type App } from '../core/app.ts'
import { check, Failure } from '../core/failure.ts'
import { newId } from '../core/ids.ts'
import type { Session } from '../people/records.ts'
import { purseOf, transact } from '../wallet/wallet.ts'
import { record } from './ledger.ts'

/** What was given and not yet fetched, by person, oldest first. */
export const trays = areaState(() => new Map<string, PendingExchange[]>())

const trayOf = (app: App, userId: string) => trays(app).get(userId) ?? []

function cashierState(app: App, userId: string): CashierState {
  const { chips, coins } = purseOf(app, userId) ?? { chips: 0, coins: 0 }
  return { chips, coins, pending: trayOf(app, userId) }
}

/** Takes the money at once and lays the other kind on the tray. */
export function exchange(app: App, userId: string, kind: PendingExchange['kind'], amount: number): void {
  // Comes before the tray is touched, so a refused debit leaves nothing to fetch. Buying 50 takes
  // 50 coins, selling 50 takes 50 chips.
  transact(app, { userId, [kind === 'buy' ? 'coins' : 'chips']: -amount })
  // The ledger follows chips: a sale is booked as they leave, a purchase in claim as they arrive.
  if (kind === 'sell') record(app, { userId }, 'sell', -amount)
  trays(app).set(userId, [...trayOf(app, userId), { id: newId(), kind, amount }])
}

export function claim(app: App, userId: string, id: string): void {
  const tray = trayOf(app, userId)
  const fetched = tray.find((pending) => pending.id === id)
  // Fetched entries are dropped, not marked, so an unknown id ends here as well.
  if (!fetched) throw new Failure(409, 'Você já retirou essa troca')
  trays(app).set(
    userId,
    tray.filter((pending) => pending !== fetched),
  )
  const { kind, amount } = fetched
  transact(app, { userId, [kind === 'buy' ? 'chips' : 'coins']: amount })
  if (kind === 'buy') record(app, { userId }, 'buy', amount)
}

export default function cashier(app: App): void {
  const { routes, gateway } = app

  /** Not to the window that asked, where the coins are still being counted. */
  function answer(userId: string, session: Session): CashierState {
    const state = cashierState(app, userId)
    gateway.send(userId, 'BET_CASHIER', state, session)
    return state
  }

  routes.get('/bets/cashier', ({ me }) => cashierState(app, me.id))
  routes.post('/bets/cashier', ({ me, session, body }) => {
    const { kind, amount } = check(cashierSchema, body)
    exchange(app, me.id, kind, amount)
    return answer(me.id, session)
  })
  routes.post('/bets/cashier/:id/claim', ({ me, session, params }) => {
    claim(app, me.id, params.id)
    return answer(me.id, session)
  })
}
