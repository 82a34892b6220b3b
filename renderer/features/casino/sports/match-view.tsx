import { useIsBefore, useEvery } from '#core/ui/play/time.ts'
import { formatAmount } from '#core/text/amounts.ts'
import { initials } from '#core/text/names.ts'
import { wallTime } from '#core/graphics/frames.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Chip, Tag } from '#core/ui/play/facts.tsx'
import { classes, cssVars } from '#core/ui/play/style.ts'
import { Shout } from '#core/ui/play/voices.tsx'
import { findLeague, findSportsMarket } from '#shared/casino/sports.ts'
import type {
  BetActivity,
  GameDetail,
  GamePlay,
  SportsGame,
  SportsMarket,
} from '#shared/casino/sports-records.ts'
import { AnimatedAmount } from '../widgets/animated-amount.tsx'
import { closeGame, openGame } from './actions.ts'
import { LeagueArt } from './backdrops.tsx'
import { dayLabel, formatClockTime, leagueColor, poolTotal } from './formats.ts'
import { PlayIcon } from './icons.tsx'
import { mainFirst, marketName } from './market-facts.ts'
import { ClosingCountdown, MatchStateLabel, ScoreDigit, Sides } from './parts.tsx'
import { PickButton } from './pick-button.tsx'
import { useSportsBets } from './store.ts'
import './match-view.css'

const REFRESH_MS = 30_000
const GOAL_MS = 6000

/** The open game, with all that can be bet on. */
export function MatchView({ d: { game, activity } }: { d: GameDetail }) {
  const { id, title, snap, markets } = game
  useEvery(REFRESH_MS, () => void openGame(id))
  return (
    <div className="match-view">
      <button type="button" className="btn sm secondary" onClick={closeGame}>
        <Icon name="chevronLeft" size={16} /> Todos os jogos
      </button>
      <MatchHead game={game} />
      <Stats game={game} />
      {!!snap.plays?.length && (
        <MatchTimeline plays={snap.plays} home={game.home?.abbr ?? ''} away={game.away?.abbr ?? ''} />
      )}
      <div className="match-columns">
        <div className="match-markets">
          {mainFirst(markets).map((m) => (
            <Market key={m.id} game={id} title={title} m={m} />
          ))}
        </div>
        <aside className="play-panel match-activity">
          <h4 className="play-title">Quem apostou</h4>
          <BetActivityList list={activity} game={game} />
        </aside>
      </div>
    </div>
  )
}

function MatchHead({ game }: { game: SportsGame }) {
  const { id, sport, league, title, start, snap, home, away } = game
  const fx = useSportsBets((bets) => (bets.fx?.id === id && bets.fx.flash.t === 'gol' ? bets.fx : null))
  const isGoal = useIsBefore(fx && fx.at + GOAL_MS)
  const off = useSportsBets((bets) => bets.off)
  const { score, pens } = snap
  return (
    <header
      className={classes('match-head', snap.state === 'live' && 'live', isGoal && 'goal')}
      style={cssVars({
        league: leagueColor(league),
        home: home?.color ?? 'transparent',
        away: away?.color ?? 'transparent',
      })}
    >
      <LeagueArt s={sport} />
      {isGoal && fx && (
        <div key={fx.at} className="match-goal play-pop" role="status">
          <Shout>GOL!</Shout>
          {fx.flash.who && <b>{fx.flash.who}</b>}
        </div>
      )}
      <p className="match-facts">
        <span className="cut">{findLeague(league)?.name}</span>
        <MatchStateLabel {...game} />
      </p>
      {sport === 'f1' ? (
        <h3>{title}</h3>
      ) : (
        <Sides game={game} size={60}>
          {snap.state === 'pre' && `${dayLabel(start, wallTime() + off)} · ${formatClockTime(start)}`}
          {snap.state === 'void' && 'x'}
          {(snap.state === 'live' || snap.state === 'final') && (
            <span className="match-score">
              <ScoreDigit v={score?.h ?? 0} /> x <ScoreDigit v={score?.a ?? 0} />
            </span>
          )}
          {pens && (
            <small>
              Pênaltis {pens.h} x {pens.a}
            </small>
          )}
        </Sides>
      )}
    </header>
  )
}

function Stats({ game: { sport, start, snap, total, players } }: { game: SportsGame }) {
  const isBefore = snap.state === 'pre'
  return (
    <div className="match-stats">
      <Chip icon="chip">
        No pote <AnimatedAmount v={total} fmt={(value) => formatAmount(Math.round(value))} />
      </Chip>
      <Chip icon="users">Jogadores {players}</Chip>
      {isBefore && (
        <Chip icon="clock">
          Fecha em <ClosingCountdown to={start} />
        </Chip>
      )}
      {sport === 'futebol' && !isBefore && snap.state !== 'void' && (
        <>
          <Chip>Cartões {snap.cards ?? 0}</Chip>
          <Chip>Escanteios {snap.corners ?? 0}</Chip>
        </>
      )}
    </div>
  )
}

const STATUS_TAGS = { open: null, locked: 'Fechado', settled: 'Pago', void: 'Devolvido' }

function Market({ game, title, m }: { game: string; title: string; m: SportsMarket }) {
  const tag = STATUS_TAGS[m.status]
  return (
    <article className={classes('match-market play-panel', `s-${m.status}`, m.outcomes.length > 3 && 'many')}>
      <header>
        <h4 className="grow cut">{marketName(m.kind)}</h4>
        {tag && <Tag>{tag}</Tag>}
        <span className="match-pool">
          <Icon name="chip" size={14} /> <AnimatedAmount v={poolTotal(m.pool)} />
        </span>
      </header>
      <div className="match-picks">
        {m.outcomes.map((o) => (
          <PickButton key={o.k} game={game} title={title} m={m} o={o} />
        ))}
      </div>
      <p className="muted small">{findSportsMarket(m.kind)?.hint}</p>
    </article>
  )
}

/** The letter for somebody's mark, without a title before the name. */
export const initialOf = (name: string): string =>
  initials(name.replace(/^(Sr\.|Seu|Dona|Dra\.)\s+/, '').split(' ')[0]!)

function BetActivityList({ list, game }: { list: BetActivity[]; game: SportsGame }) {
  if (!list.length) return <p className="muted">Ninguém apostou neste jogo ainda.</p>
  return (
    <ul>
      {list.map(({ name, a, mk, o, at }, index) => {
        const option = game.markets.find(({ kind }) => kind === mk)?.outcomes.find(({ k }) => k === o)
        return (
          <li key={`${at} ${name} ${mk} ${o}`} style={cssVars({ i: index })}>
            <i>{initialOf(name)}</i>
            <span>
              <b>{name}</b> pôs <b>{formatAmount(a)}</b> em {option?.l ?? o}
              <small>{marketName(mk)}</small>
            </span>
          </li>
        )
      })}
    </ul>
  )
}

const HALF_TIME = 45
const minuteOf = ({ m }: GamePlay) => Number.parseInt(m, 10) || 0
const PLAY_NOTES: Record<string, string> = { contra: ' (contra)', penal: ' (pênalti)' }

export function MatchTimeline({ plays, home, away }: { plays: GamePlay[]; home: string; away: string }) {
  const span = Math.max(2 * HALF_TIME, ...plays.map(minuteOf))
  return (
    <div className="match-timeline">
      <b>{home}</b>
      <b>{away}</b>
      <ul aria-label="Lances do jogo">
        <li className="half-time" aria-hidden="true" style={cssVars({ at: HALF_TIME / span })} />
        {plays.map((play, at) => {
          const { m, who, t, s } = play
          return (
            <li key={at} data-side={s} title={`${m} ${who}`} style={cssVars({ at: minuteOf(play) / span })}>
              <PlayIcon t={t} />
              <span className="match-tip">
                {m} {who}
                {PLAY_NOTES[t]}
              </span>
            </li>
          )
        })}
      </ul>
    </div>
  )
}
