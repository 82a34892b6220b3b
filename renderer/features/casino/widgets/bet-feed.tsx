import { useSession } from '#core/session/store.ts'
import { formatAmount } from '#core/text/amounts.ts'
import { Scoreboard, ScoreRow } from '#core/ui/play/scoreboard.tsx'
import { classes } from '#core/ui/play/style.ts'
import type { CasinoGame } from '#shared/casino/games.ts'
import type { BetFeedEntry } from '#shared/casino/records.ts'
import { useBets } from '../store.ts'
import { gainOf } from './amounts.ts'
import { formatTimes } from './formats.ts'
import './bet-feed.css'

const SHOWN = 20

/** Shorter than on the games' own pages. */
const FEED_GAMES: Record<CasinoGame, string> = {
  aviator: 'do Aviator',
  blackjack: 'do Blackjack',
  mines: 'do Mines',
  roulette: 'da Roleta',
  horses: 'da Corrida',
  sports: 'dos Esportes',
}

/** The latest bets of everybody in one game. */
export function BetFeed({ game }: { game: CasinoGame }) {
  const entries = useBets(({ feed }) => feed.filter((entry) => entry.game === game).slice(0, SHOWN))
  const myId = useSession(({ user }) => user?.id)
  return (
    <section className="bet-feed">
      <h3>Mural {FEED_GAMES[game]}</h3>
      {entries.length === 0 && <p className="muted">Ninguém jogou ainda.</p>}
      <Scoreboard>
        {entries.map((entry) => (
          <ScoreRow
            key={entry.id}
            className={classes(`s-${entry.status}`, entry.userId === myId && 'mine')}
            name={<b>{entry.userId === myId ? 'Você' : entry.name}</b>}
            points={<Outcome {...entry} />}
          />
        ))}
      </Scoreboard>
    </section>
  )
}

function Outcome(entry: BetFeedEntry) {
  const { status, bet, multiplier } = entry
  if (status === 'playing') return `apostou ${formatAmount(bet)}`
  if (status === 'push') return 'empate'
  if (status !== 'won') return `−${formatAmount(bet)}`
  return (
    <>
      +{formatAmount(gainOf(entry))}
      {!!multiplier && <small> {formatTimes(multiplier)}</small>}
    </>
  )
}
