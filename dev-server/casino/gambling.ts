import type { CasinoGame } from '#shared/casino/games.ts'
import { roundCents } from '#shared/numbers.ts'
import { areaState, type App } from '../core/app.ts'
import { isHousePlayer } from '../house/players.ts'
import { presenceChanged } from '../people/people.ts'
import { casinoDay, restOfDay } from './days.ts'
import { GAMBLING_MS } from './numbers.ts'

/** By person: calls off the moment from which no game is named, or no result any more. */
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
  const show = (playing?: CasinoGame) => {
    const now = app.clock.now()
    const today = played.slice(played.findLastIndex(({ at }) => casinoDay(at) !== casinoDay(now)) + 1)
    const net = roundCents(today.reduce((sum, { amount, payout }) => sum + payout - amount, 0))
    const gambling = playing || today.length ? { game: playing, net } : undefined
    named(app).get(userId)?.()
    if (gambling)
      named(app).set(
        userId,
        app.clock.after(playing ? GAMBLING_MS : restOfDay(now), () => show()),
      )
    if (account.gambling?.game === playing && account.gambling?.net === gambling?.net) return
    account.gambling = gambling
    presenceChanged(app, userId)
  }
  show(game)
}
