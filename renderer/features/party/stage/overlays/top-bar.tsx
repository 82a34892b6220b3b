import { type ReactNode, useEffect, useState } from 'react'
import { plural } from '#core/text/amounts.ts'
import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import { Chip } from '#core/ui/play/facts.tsx'
import { StageHead } from '#core/ui/play/stage.tsx'
import { PARTY_GAME_INFO } from '#shared/party/games.ts'
import type { PartyRounds, PartyView } from '#shared/party/views.ts'
import { closeParty } from '../../client.ts'
import { PlayerDot } from '../../hud/pieces.tsx'
import { displayNameOf, isUnderWay } from '../../hud/players.ts'

const NEWS_MS = 3200

interface TopBarProps {
  v: PartyView
  onMenu: () => void
  onFull: () => void
  /** Beside the buttons. */
  children?: ReactNode
}

export function PartyTopBar({ v, onMenu, onFull, children }: TopBarProps) {
  const button = (icon: IconName, title: string, onClick: () => unknown, disabled = false) => (
    <button type="button" className="icon-btn" aria-label={title} {...{ title, onClick, disabled }}>
      <Icon name={icon} />
    </button>
  )
  const buttons = (
    <>
      {button('settings', 'Menu (Esc)', onMenu, Boolean(v.pause))}
      {button('maximize', 'Tela cheia', onFull)}
      {button('x', 'Sair da festa (só você)', closeParty)}
    </>
  )
  const logo = (
    <>
      Bramblo <em>Party</em>
    </>
  )
  return (
    <StageHead floating logo={logo} end={buttons}>
      {isUnderWay(v) && v.game && (
        <Chip>
          <span className="cut">
            {v.roster ? 'Desempate' : `Jogo ${v.idx + 1} de ${v.total}`}
            {/* The roulette has yet to tell it. */}
            <span className="party-game-name"> · {PARTY_GAME_INFO[v.game].name}</span>
          </span>
        </Chip>
      )}
      {v.phase === 'play' && v.rnd && <RoundChip v={v} rnd={v.rnd} />}
      {children}
    </StageHead>
  )
}

/** Who has just won a round. */
function useRoundWinners(wins: PartyRounds['wins']): string[] | null {
  const [seen, setSeen] = useState(wins)
  const [winners, setWinners] = useState<string[] | null>(null)
  if (JSON.stringify(wins) !== JSON.stringify(seen)) {
    const grown = Object.keys(wins).filter((id) => wins[id] > (seen[id] ?? 0))
    setSeen(wins)
    if (grown.length) setWinners(grown)
  }
  useEffect(() => {
    if (!winners) return
    const timer = setTimeout(() => setWinners(null), NEWS_MS)
    return () => clearTimeout(timer)
  }, [winners])
  return winners
}

function RoundChip({ v, rnd: { n, of, wins, extra } }: { v: PartyView; rnd: PartyRounds }) {
  const winners = useRoundWinners(wins)
  const leaders = Object.entries(wins)
    .filter(([, count]) => count > 0)
    .sort(([, a], [, b]) => b - a)
  const isTieBreak = extra > 0 && n > of - extra
  // The other games' HUDs say the round themselves.
  const saysRound = isTieBreak || v.game === 'bomba'
  return (
    <>
      {(saysRound || leaders.length > 0) && (
        <Chip
          icon={saysRound ? undefined : 'trophy'}
          className="party-round"
          data-tiebreak={extra ? '' : undefined}
        >
          {isTieBreak && 'Desempate · '}
          {saysRound && `Rodada ${n} de ${of}`}
          {leaders.map(([id, count]) => (
            <span
              key={id}
              className="party-wins"
              title={`${displayNameOf(id)}: ${plural(count, 'rodada', 'rodadas')}`}
            >
              <PlayerDot v={v} id={id} />
              {count}
            </span>
          ))}
        </Chip>
      )}
      {winners && (
        <span className="hud-chip party-round-news play-pop" role="status">
          {winners.length > 1 ? 'Rodada dividida!' : `${displayNameOf(winners[0])} ganhou a rodada!`}
        </span>
      )}
    </>
  )
}
