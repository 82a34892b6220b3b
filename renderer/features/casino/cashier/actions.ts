import { api } from '#core/net/api.ts'
import { onReady } from '#core/session/steps.ts'
import { newest } from '#core/state/newest.ts'
import { expectBalance, later } from '#features/pet/index.ts'
import type { CashierState, PendingExchange } from '#shared/casino/records.ts'
import type { AddressOf } from '#shared/protocol/requests.ts'
import type { CashierRequest } from '#shared/protocol/requests/casino.ts'
import { betCall } from '../actions.ts'
import { useBets } from '../store.ts'

const CASHIER_MIN_COUNT_MS = 750
const CLAIM_MS = 420

/** The newest answer, and the record that was shown when it came. */
let held: { answer: CashierState; over: CashierState | null } | undefined

/** What has come last, be it shown or still being counted: answers and events overtake each other. */
function lastCome(): CashierState | null {
  const { cashier } = useBets.getState()
  return held?.over === cashier ? held.answer : cashier
}

/** Never fails: the tray then stays as it was. */
export const loadCashier: () => Promise<void> = newest(async () => {
  const before = lastCome()
  const putBalance = expectBalance()
  const cashier = await api.get('/bets/cashier').catch(() => null)
  if (!cashier) return
  // What was fetched or exchanged meanwhile isn't in it, and would lie on the tray again or be gone.
  if (lastCome() !== before) return void loadCashier()
  useBets.setState({ cashier })
  putBalance(cashier)
})

// An exchange may have been made while the connection broke: its coins are gone, so it must lie on the tray.
onReady(() => useBets.getState().cashier && loadCashier())

/** An answer shows only when the coins are counted. One that was overtaken meanwhile must not bring the past back. */
async function ask(
  path: AddressOf<'POST', CashierState>,
  body: object,
  atLeastMs: number,
): Promise<CashierState | null> {
  const before = lastCome()
  const putBalance = expectBalance()
  const asked = betCall(async () => {
    const answer = await api.post(path, body)
    const isOvertaken = lastCome() !== before
    held = { answer, over: useBets.getState().cashier }
    putBalance(answer)
    if (isOvertaken) void loadCashier()
    return answer
  })
  const [answer] = await Promise.all([asked, new Promise<void>((done) => later(atLeastMs, done))])
  // The balances are up to date: events may have changed them since.
  if (answer && held?.over === useBets.getState().cashier) useBets.setState({ cashier: held.answer })
  return answer
}

/** What has come to lie on the tray; null when nothing was exchanged. */
export async function exchange(request: CashierRequest): Promise<PendingExchange[] | null> {
  const before = new Set(useBets.getState().cashier?.pending.map(({ id }) => id))
  const answer = await ask('/bets/cashier', request, CASHIER_MIN_COUNT_MS)
  // Perhaps only the answer was lost. The tray tells, so that nobody exchanges twice.
  if (!answer) await loadCashier()
  const added = useBets.getState().cashier?.pending.filter(({ id }) => !before.has(id)) ?? []
  const isThere = added.some(({ kind, amount }) => kind === request.kind && amount === request.amount)
  return answer || isThere ? added : null
}

/** False when it could not be fetched, or was fetched elsewhere. */
export async function claimExchange(id: string): Promise<boolean> {
  const answer = await ask(`/bets/cashier/${id}/claim`, {}, CLAIM_MS)
  if (!answer) await loadCashier()
  return answer !== null
}
