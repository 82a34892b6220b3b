import type { CasinoGame } from '#shared/casino/games.ts'
import { roundCents } from '#shared/numbers.ts'
import { areaState, type App } from '../core/app.ts'
import { isHousePlayer } from '../house/players.ts'
import { presenceChanged } from '../people/people.ts'
import { casinoDay } from './days.ts'
import { GAMBLING_MS } from './numbers.ts'

/** By person: calls off the moment from which no game is named. */
const named = areaState(() => new Map<string, () => void>())

interface Played {
  amount: number
  payout: number
  at: number
}

/** Shows a person's friends what they play, and how their day goes. */
export function showGambling(app: App, userId: string, game: CasinoGame, played: readonly Played[]): void {
  if (!app.gateway.online(userId) && !isHousePlayer(app, userId)) return
  const account = app.data.accounts.get(userId)!
  const today = casinoDay(app.clock.now())
  const firstToday = played.findLastIndex(({ at }) => casinoDay(at) !== today) + 1
  const net = roundCents(
    played.slice(firstToday).reduce((sum, { amount, payout }) => sum + payout - amount, 0),
  )
  const show = (gambling: typeof account.gambling) => {
    account.gambling = gambling
    presenceChanged(app, userId)
  }
  named(app).get(userId)?.()
  named(app).set(
    userId,
    app.clock.after(GAMBLING_MS, () => show({ net })),
  )
  if (account.gambling?.game !== game || account.gambling.net !== net) show({ game, net })
}
