import { useEffect, useState } from 'react'
import { Icon } from '#core/ui/controls/icon.tsx'
import { classes } from '#core/ui/play/style.ts'
import { useEvery, useNow } from '#core/ui/play/time.ts'
import { type Sport, SPORT_NAMES } from '#shared/casino/sports.ts'
import { closeGame, loadMyTickets, loadSports, showTab } from './actions.ts'
import { BetCoupon, useIsStamped } from './coupon.tsx'
import { isOver, syncedAgo } from './formats.ts'
import { SportGamesList } from './games-list.tsx'
import { SportIcon } from './icons.tsx'
import { MatchView } from './match-view.tsx'
import { MyTickets } from './my-tickets.tsx'
import { LiveDot } from './parts.tsx'
import { useSportsBets } from './store.ts'
import './sports-screen.css'

const SPORT_TABS = Object.keys(SPORT_NAMES) as Sport[]
const REFRESH_MS = 30_000

/** Bets on matches against everybody else: games, the user's bets, and the coupon beside them. */
export function SportsScreen() {
  const tab = useSportsBets((bets) => bets.tab)
  const d = useSportsBets((bets) => bets.d)
  const picks = useSportsBets(({ c }) => c.length)
  const [isCouponOpen, setCouponOpen] = useState(false)
  useEffect(() => {
    void loadSports()
    void loadMyTickets()
    return closeGame
  }, [])
  useEvery(REFRESH_MS, () => void loadSports())
  const isStamped = useIsStamped()
  // In a narrow window it would cover the games for nothing.
  if (isCouponOpen && !picks && !isStamped) setCouponOpen(false)
  return (
    <div className="sports-screen">
      <nav aria-label="Esportes">
        {SPORT_TABS.map((sport) => (
          <SportTab key={sport} sport={sport} isOn={tab === sport && !d} />
        ))}
        <button
          type="button"
          className={classes('sports-mine', tab === 'mine' && !d && 'on')}
          aria-current={(tab === 'mine' && !d) || undefined}
          onClick={() => showTab('mine')}
        >
          <Icon name="file" size={18} /> Minhas apostas
        </button>
      </nav>
      <div className="sports-body">
        <div
          key={d?.game.id ?? tab}
          className="sports-main"
          data-play="casino"
          data-sport={d?.game.sport ?? tab}
        >
          {d ? <MatchView d={d} /> : tab === 'mine' ? <MyTickets /> : <SportGamesList sport={tab} />}
        </div>
        <div className={classes('sports-rail', isCouponOpen && 'is-open')}>
          <BetCoupon />
          <ScoresRead />
        </div>
        {picks > 0 && (
          <button
            type="button"
            className={classes('btn sports-coupon-button', isCouponOpen && 'secondary')}
            aria-expanded={isCouponOpen}
            onClick={() => setCouponOpen(!isCouponOpen)}
          >
            <Icon name="file" size={16} /> Cupom ({picks})
          </button>
        )}
      </div>
    </div>
  )
}

function SportTab({ sport, isOn }: { sport: Sport; isOn: boolean }) {
  const [count, live] = useSportsBets(({ g }) => {
    const games = g.filter((game) => game.sport === sport && !isOver(game))
    return [games.length, games.filter(({ snap }) => snap.state === 'live').length]
  })
  return (
    <button
      type="button"
      className={classes(isOn && 'on')}
      aria-current={isOn || undefined}
      onClick={() => showTab(sport)}
    >
      <SportIcon s={sport} /> {SPORT_NAMES[sport]} <small>{count}</small>
      {live > 0 && <LiveDot title={`${live} ao vivo`} />}
    </button>
  )
}

function ScoresRead() {
  const { synced, off } = useSportsBets((bets) => ({ synced: bets.synced, off: bets.off }))
  const now = useNow(REFRESH_MS)
  if (!synced) return null
  return (
    <p className="scores-read muted small">
      Placar lido {syncedAgo(now + off - synced)}. Quem acertou recebe sozinho, com o app aberto ou não.
    </p>
  )
}
