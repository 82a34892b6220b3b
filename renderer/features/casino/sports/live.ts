import { wallTime } from '#core/graphics/frames.ts'
import { showToast } from '#core/ui/store.ts'
import type { MatchFlash, MatchSnapshot, SportsGame } from '#shared/casino/sports-records.ts'
import { useSportsBets } from './store.ts'

export function mergeMatchSnapshot(
  game: SportsGame,
  { markets, start, snap, total, players }: MatchSnapshot,
): SportsGame {
  return {
    ...game,
    start,
    snap,
    total,
    players,
    markets: game.markets.map((market) => {
      const news = markets.find(({ id }) => id === market.id)
      return news ? { ...market, status: news.status, winner: news.winner, pool: news.pool } : market
    }),
  }
}

/** Other games keep their records, so that their rows aren't drawn again. */
export function onBetSport(news: MatchSnapshot): void {
  const { id, snap, flash } = news
  const merge = (game: SportsGame) => (game.id === id ? mergeMatchSnapshot(game, news) : game)
  const { g, d, mine } = useSportsBets.getState()
  const { score, state, clock } = snap
  useSportsBets.setState({
    g: g.some((game) => game.id === id) ? g.map(merge) : g,
    d: d?.game.id === id ? { ...d, game: merge(d.game) } : d,
    mine: mine.some(({ game }) => game === id)
      ? mine.map((ticket) => (ticket.game === id ? { ...ticket, score, state, clock } : ticket))
      : mine,
    ...(flash && { fx: { id, flash, at: wallTime() } }),
  })
  const game = g.find((one) => one.id === id) ?? (d?.game.id === id ? d.game : undefined)
  if (flash && game?.markets.some((market) => Object.keys(market.mine).length))
    shout(mergeMatchSnapshot(game, news), flash)
}

function shout({ home, away, snap: { score } }: SportsGame, { t, s }: MatchFlash): void {
  const team = { h: home, a: away }[s]?.short ?? ''
  const result = [home?.short ?? '', score?.h ?? 0, 'x', score?.a ?? 0, away?.short ?? ''].join(' ')
  if (t === 'gol') showToast(`Gol do ${team}! ${result}`, 'info')
  if (t === 'vermelho') showToast(`Cartão vermelho para ${team}. ${result}`, 'info')
}
