/*
 * Shows the state of the shared vault, and lets the `/dev` routes overwrite its balance or the
 * caller's coins.
 */
import * as z from 'zod'
import { roundCents } from '#shared/numbers.ts'
import type { App } from '../core/app.ts'
import { check } from '../core/failure.ts'
import { isCrisis, vault, vaultLevel } from '../wallet/vault.ts'
import { purseOf, transact } from '../wallet/wallet.ts'

const OUT_OF_RANGE = 'Use um valor entre 0 e 1 bilhão'
const amount = z.number().min(0, OUT_OF_RANGE).max(1e9, OUT_OF_RANGE).transform(roundCents)

/** What the pet's shops ask of the bank, and the test bar that sets its balance and one's own. */
export function bank(app: App): void {
  const { routes } = app
  routes.get('/bank/state', () => ({ ...vault(app), level: vaultLevel(app), crisis: isCrisis(app) }))

  routes.get('/dev/bank', () => vault(app))
  routes.put('/dev/bank', ({ body }) => Object.assign(vault(app), check(z.object({ balance: amount }), body)))
  routes.put('/dev/coins', ({ me, body }) => {
    const { coins } = check(z.object({ coins: amount }), body)
    // The wallet takes a difference, not a total: going from 300 coins to 500 books +200, and to
    // 100 books -200. A missing purse counts as 0.
    transact(app, { userId: me.id, coins: coins - (purseOf(app, me.id)?.coins ?? 0) })
    return { coins }
  })
}
