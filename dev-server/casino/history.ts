/*
 * Answers two questions about a person's betting: a summary with totals, games and days, and the
 * single moves page by page. Both read the person's ledger book and cut it by casino day, then by
 * game. Settled rounds give the results, while exchanges come from the moves and unsettled stakes
 * from the open bets. Sums are rounded to cents, so that fractions do not pile up.
 */
import { CASINO_GAMES, type CasinoGame } from '#shared/casino/games.ts'
import type { BetMove, BetsSummary, GameSummary } from '#shared/casino/records.ts'
import { roundCents } from '#shared/numbers.ts'
import { betHistorySchema, betMovesSchema } from '#shared/protocol/requests/casino.ts'
import type { App } from '../core/app.ts'
import { check } from '../core/failure.ts'
import { casinoDay } from './days.ts'
import { bookOf, type PlayedBet } from './ledger.ts'

const PAGE = 30
const DAY = 24 * 60 * 60_000

const sum = (amounts: number[]) => roundCents(amounts.reduce((total, amount) => total + amount, 0))
const gain = ({ payout, amount }: PlayedBet) => roundCents(payout - amount)

function totals(rounds: PlayedBet[]) {
  // A round that just returns its stake has a gain of 0 and is not counted as won.
  return {
    rounds: rounds.length,
    won: rounds.filter((bet) => gain(bet) > 0).length,
    staked: sum(rounds.map(({ amount }) => amount)),
    returned: sum(rounds.map(({ payout }) => payout)),
    net: sum(rounds.map(gain)),
  }
}

/** Every day from the first round's until today: a chart with gaps would lie. */
function daily(rounds: PlayedBet[], now: number): BetsSummary['daily'] {
  // Needs rounds oldest first: the first one sets where the calendar starts, and a round before it
  // would find no day to add to.
  if (!rounds.length) return []
  const nets = new Map<string, number>()
  // Days are compared as text, which works because year, month and day stand in that order. Steps
  // of 24 hours meet each day once as long as the zone keeps no summer time.
  for (let at = rounds[0].at; casinoDay(at) <= casinoDay(now); at += DAY) nets.set(casinoDay(at), 0)
  for (const bet of rounds) {
    const day = casinoDay(bet.at)
    nets.set(day, roundCents(nets.get(day)! + gain(bet)))
  }
  return [...nets].map(([d, net]) => ({ d, net }))
}

/** How the casino has gone for somebody: all of it is summed from the ledger. */
export default function history(app: App): void {
  /** 7 days are today and the six before; 0 is all time. */
  function within<T extends { at: number }>(entries: readonly T[], days: number): T[] {
    // With 7 days, six are subtracted, since today is one of them. For 0 the result goes unused.
    const firstDay = casinoDay(app.clock.now() - (days - 1) * DAY)
    return days ? entries.filter(({ at }) => casinoDay(at) >= firstDay) : [...entries]
  }
  const isOf = (game: CasinoGame | undefined) => (entry: { game: CasinoGame | null }) =>
    !game || entry.game === game

  app.routes.get('/bets/history', ({ me, query }): BetsSummary => {
    const { days, game } = check(betHistorySchema, query)
    const book = bookOf(app, me.id)
    const rounds = within(book.played, days).filter(isOf(game))
    // The game filter is left out, as buying and selling chips belongs to no game. Sales are
    // booked negative, hence the absolute value.
    const exchanged = (kind: BetMove['kind']) =>
      sum(
        within(book.moves, days)
          .filter((move) => move.kind === kind)
          .map(({ amount }) => Math.abs(amount)),
      )
    const byGame = CASINO_GAMES.map((one): GameSummary => ({
      game: one,
      ...totals(rounds.filter(isOf(one))),
    }))
    // The zeros in best and worst keep them from going infinite without rounds, and from showing a
    // loss as best. Open stakes ignore the chosen days.
    return {
      ...totals(rounds),
      best: Math.max(0, ...rounds.map(gain)),
      worst: Math.min(0, ...rounds.map(gain)),
      open: sum([...book.open.values()].filter(isOf(game)).map(({ amount }) => amount)),
      bought: exchanged('buy'),
      sold: exchanged('sell'),
      byGame: byGame.filter((one) => one.rounds > 0),
      daily: daily(rounds, app.clock.now()),
    }
  })

  app.routes.get('/bets/history/moves', ({ me, query }) => {
    const { days, game, kind, offset } = check(betMovesSchema, query)
    // Reversed after filtering, so offset counts from the newest match. With 61 matches, offset 30
    // has more and offset 60 does not.
    const moves = within(bookOf(app, me.id).moves, days)
      .filter((move) => isOf(game)(move) && (!kind || move.kind === kind))
      .toReversed()
    return { moves: moves.slice(offset, offset + PAGE), more: moves.length > offset + PAGE }
  })
}
