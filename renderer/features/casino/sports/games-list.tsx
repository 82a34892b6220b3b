import { memo, useRef, useState } from 'react'
import { wallTime } from '#core/graphics/frames.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { EmptyState } from '#core/ui/loading/empty-state.tsx'
import { classes, cssVars } from '#core/ui/play/style.ts'
import { useEvery } from '#core/ui/play/time.ts'
import { findLeague, type Sport, SPORT_NAMES, SPORTS_LEAGUES } from '#shared/casino/sports.ts'
import type { SportsGame } from '#shared/casino/sports-records.ts'
import { loadSports, openGame } from './actions.ts'
import { LeagueArt } from './backdrops.tsx'
import { dayKey, dayLabel, formatClockTime, isOver, leagueColor } from './formats.ts'
import { SportIcon } from './icons.tsx'
import { mainMarket } from './market-facts.ts'
import { ClosingCountdown, LiveDot, MatchStateLabel, NoneListed, Sides } from './parts.tsx'
import { PickButton } from './pick-button.tsx'
import { useSportsBets } from './store.ts'
import { TeamCrest } from './team-crest.tsx'
import './games-list.css'

const FEATURED = 5
const HERO_MS = 7000

const timeOf = ({ start }: SportsGame) => Date.parse(start)

/** By league and day, those with something still to come first. */
function groupByDay(games: SportsGame[]): SportsGame[][] {
  const groups = new Map<string, SportsGame[]>()
  for (const game of games) {
    const key = `${game.league} ${dayKey(game.start)}`
    groups.set(key, [...(groups.get(key) ?? []), game])
  }
  const isDone = (group: SportsGame[]) => Number(group.every(isOver))
  return [...groups.values()].sort((a, b) => isDone(a) - isDone(b) || timeOf(a[0]) - timeOf(b[0]))
}

/** What of one sport can be bet on, is on, or was on a moment ago. */
export function SportGamesList({ sport }: { sport: Sport }) {
  const all = useSportsBets(({ g }) => g.filter((game) => game.sport === sport))
  // An older board still tells what there is.
  const error = useSportsBets(({ ok, g, boardError }) => (ok ? (g.length ? null : boardError) : undefined))
  const lg = useSportsBets((bets) => bets.lg)
  // Its last match may have left the board since it was chosen.
  const chosen = all.some(({ league }) => league === lg) ? lg : null
  const off = useSportsBets((bets) => bets.off)
  const shown = all.filter(({ league }) => !chosen || league === chosen)
  const live = shown.filter(({ snap }) => snap.state === 'live')
  const others = groupByDay(shown.filter(({ snap }) => snap.state !== 'live'))
  return (
    <div className="sports-games">
      <SportsHero games={shown} />
      <LeagueFilter sport={sport} games={all} chosen={chosen} />
      {live.length > 0 && (
        <section>
          <h4 className="sports-group">
            <LiveDot /> Ao vivo agora
          </h4>
          {live.map((game) => (
            <MatchRow key={game.id} g={game} />
          ))}
        </section>
      )}
      {others.map((games) => (
        <section key={games[0].id}>
          <h4 className="sports-group" style={cssVars({ league: leagueColor(games[0].league) })}>
            <i /> {findLeague(games[0].league)?.name}{' '}
            <small>{dayLabel(games[0].start, wallTime() + off)}</small>
          </h4>
          {games.map((game) => (
            <MatchRow key={game.id} g={game} />
          ))}
        </section>
      ))}
      {!shown.length && (
        <NoneListed error={error} reload={loadSports}>
          <EmptyState
            art={<SportIcon s={sport} size={34} />}
            title={`Sem jogos de ${SPORT_NAMES[sport]} nos próximos dias`}
          >
            O servidor olha a agenda o tempo todo. Quando sair jogo novo, ele aparece aqui.
          </EmptyState>
        </NoneListed>
      )}
    </div>
  )
}

interface LeagueFilterProps {
  sport: Sport
  games: SportsGame[]
  chosen: string | null
}

function LeagueFilter({ sport, games, chosen }: LeagueFilterProps) {
  const leagues = SPORTS_LEAGUES.filter((league) => league.sport === sport)
  if (leagues.length < 2) return null
  const show = (lg: string | null) => useSportsBets.setState({ lg })
  return (
    <div className="sports-leagues" role="group" aria-label="Filtrar por campeonato">
      <button type="button" aria-pressed={!chosen} onClick={() => show(null)}>
        Todos
      </button>
      {leagues.map(({ key, short, color }) => {
        const count = games.filter(({ league }) => league === key).length
        return (
          <button
            key={key}
            type="button"
            style={cssVars({ league: color })}
            aria-pressed={chosen === key}
            disabled={!count}
            onClick={() => show(chosen === key ? null : key)}
          >
            <i /> {short} <small>{count}</small>
          </button>
        )
      })}
    </div>
  )
}

/** Live ones first, then where the most chips lie. */
const featured = (games: SportsGame[]): SportsGame[] =>
  games
    .filter((game) => !isOver(game))
    .sort(
      (a, b) =>
        Number(b.snap.state === 'live') - Number(a.snap.state === 'live') ||
        b.total - a.total ||
        timeOf(a) - timeOf(b),
    )
    .slice(0, FEATURED)

function SportsHero({ games }: { games: SportsGame[] }) {
  const candidates = featured(games)
  // Not by its place, which changes with each bet.
  const [shown, setShown] = useState<string>()
  const at = Math.max(
    0,
    candidates.findIndex(({ id }) => id === shown),
  )
  const card = useRef<HTMLElement>(null)
  useEvery(candidates.length > 1 ? HERO_MS : null, () => {
    // Whoever is about to press a pick would bet on the next match.
    if (!card.current?.matches(':hover, :has(:focus-visible)'))
      setShown(candidates[(at + 1) % candidates.length].id)
  })
  const game = candidates.at(at)
  if (game?.id !== shown) setShown(game?.id)
  if (!game) return null
  const { sport, league, title, snap, home, away } = game
  const market = sport === 'f1' ? undefined : mainMarket(game)
  return (
    <section
      ref={card}
      className="sports-hero"
      style={cssVars({
        league: leagueColor(league),
        home: home?.color ?? 'transparent',
        away: away?.color ?? 'transparent',
      })}
    >
      <LeagueArt s={sport} />
      <BusyButton className="match-open" aria-label={`Abrir ${title}`} onClick={() => openGame(game.id)} />
      <p className="match-facts">
        <span className="cut">{findLeague(league)?.name}</span>
        <MatchStateLabel {...game} />
        {snap.state === 'pre' && (
          <span>
            Fecha em <ClosingCountdown to={game.start} />
          </span>
        )}
      </p>
      {sport === 'f1' ? (
        <h4>{title}</h4>
      ) : (
        <Sides game={game} size={46}>
          {snap.state === 'pre' ? 'x' : `${snap.score?.h ?? 0} x ${snap.score?.a ?? 0}`}
        </Sides>
      )}
      <div className="match-picks">
        {market?.outcomes.map((o) => (
          <PickButton key={`${game.id} ${o.k}`} game={game.id} title={title} m={market} o={o} compact />
        ))}
        {sport === 'f1' && (
          <span className="sports-call">
            Escolher piloto <Icon name="chevronRight" size={16} />
          </span>
        )}
      </div>
      {candidates.length > 1 && (
        <div className="sports-dots" role="tablist" aria-label="Jogos em destaque">
          {candidates.map((candidate, dot) => (
            <button
              key={candidate.id}
              type="button"
              role="tab"
              aria-selected={dot === at}
              aria-label={candidate.title}
              title={candidate.title}
              onClick={() => setShown(candidate.id)}
            />
          ))}
        </div>
      )}
    </section>
  )
}

/** Drawn again only when its own game has news. */
const MatchRow = memo(function MatchRow({ g }: { g: SportsGame }) {
  const { id, sport, title, start, snap, markets } = g
  const off = useSportsBets((bets) => bets.off)
  const isMine = markets.some(({ mine }) => Object.keys(mine).length > 0)
  const market = mainMarket(g)
  const open = () => openGame(id)
  return (
    <article
      className={classes('match-row', snap.state === 'live' && 'live', isMine && 'mine')}
      data-state={snap.state}
    >
      <BusyButton className="match-main" aria-description={`Abrir ${title}`} onClick={open}>
        <small>
          <MatchStateLabel {...g} />
        </small>
        {sport === 'f1' ? (
          <span className="match-race">
            <b>{title}</b>
            <small>
              {dayLabel(start, wallTime() + off)} às {formatClockTime(start)} · {market?.outcomes.length ?? 0}{' '}
              pilotos
            </small>
          </span>
        ) : (
          <span className="match-teams">
            {(['home', 'away'] as const).map((side) => (
              <span key={side}>
                <TeamCrest team={g[side]} size={22} />
                <span className="cut grow">{g[side]?.short}</span>
                {snap.state !== 'pre' && <b>{snap.score?.[side === 'home' ? 'h' : 'a']}</b>}
              </span>
            ))}
          </span>
        )}
      </BusyButton>
      {sport !== 'f1' && market && (
        <div className="match-picks">
          {market.outcomes.map((o) => (
            <PickButton key={o.k} game={id} title={title} m={market} o={o} compact />
          ))}
        </div>
      )}
      <BusyButton className="btn sm ghost match-more" onClick={open}>
        {sport === 'f1' ? 'Ver pilotos' : `+${markets.length - 1}`} <Icon name="chevronRight" size={14} />
      </BusyButton>
    </article>
  )
})
