import { useEffect, useRef, useState } from 'react'
import { Icon } from '#core/ui/controls/icon.tsx'
import { isByPointer } from '#core/ui/layers/keyboard.ts'
import { formatAmount } from '#core/text/amounts.ts'
import type { CasinoGame } from '#shared/casino/games.ts'
import { idsOf } from '#shared/tables.ts'
import { useBets } from '../store.ts'
import { loadSports } from '../sports/actions.ts'
import { useSportsBets } from '../sports/store.ts'
import { gainOf } from '../widgets/amounts.ts'
import { CashierDialog } from '../widgets/cashier-dialog.tsx'
import { useIsStill, useRestingDrawings } from '../widgets/still.ts'
import { CashierCardArt } from './art/cashier-card.tsx'
import { LobbyArtDefs } from './art/defs.tsx'
import { CasinoGameCard } from './casino-game-card.tsx'
import { GAME_CARDS } from './game-cards.tsx'
import './casino-hub.css'

const PRIZES_SHOWN = 5

const playersAt = (tables: readonly { players: number }[]) =>
  tables.reduce((sum, { players }) => sum + players, 0)

interface CasinoHubProps {
  /** Whence one comes back, to the same card. */
  lastGame?: CasinoGame | null
  onSelectGame: (game: CasinoGame) => void
}

/** The lobby: a card for each game, the cashier and the latest wins. */
export function CasinoHub({ lastGame, onSelectGame }: CasinoHubProps) {
  const [isCashierOpen, setCashierOpen] = useState(false)
  const root = useRef<HTMLDivElement>(null)
  const isStill = useIsStill() || isCashierOpen
  useRestingDrawings(root, isStill)
  useEffect(() => {
    if (lastGame && !isByPointer())
      root.current!.querySelector<HTMLElement>(`[data-game=${lastGame}]`)?.focus()
  }, [lastGame])
  useEffect(() => void loadSports(), [])
  // Whoever bets on every match is one person, and nobody tells who it is: at least so many play.
  const inSports = useSportsBets(({ g }) => Math.max(0, ...g.map(({ players }) => players)))
  const online: Record<CasinoGame, number> = useBets(({ tables, aviator, mines, rounds }) => ({
    blackjack: playersAt(tables),
    aviator: aviator?.players.length ?? 0,
    mines: mines?.status === 'playing' ? 1 : 0,
    roulette: playersAt(rounds.roulette.tables),
    horses: playersAt(rounds.horses.tables),
    sports: inSports,
  }))
  const hasChips: Partial<Record<CasinoGame, boolean>> = useBets(({ rounds: { roulette, horses } }) => ({
    roulette: roulette.playingAt !== null,
    horses: horses.playingAt !== null,
  }))
  return (
    <div ref={root} className="casino-hub">
      <LobbyArtDefs />
      <header>
        <h3>
          Escolha seu <em>modo de jogo</em>
        </h3>
        <p>Cada modo tem um estilo, uma estratégia e muitas chances de vitória.</p>
      </header>
      <div className="casino-cards">
        {idsOf(GAME_CARDS).map((game) => {
          const { Art, theme, ariaLabel, desc, logo } = GAME_CARDS[game]
          return (
            <CasinoGameCard
              key={game}
              {...{ game, theme, ariaLabel, logo }}
              desc={hasChips[game] ? 'Suas fichas estão na mesa' : desc}
              online={online[game]}
              onSelect={onSelectGame}
              art={<Art isStill={isStill} />}
            />
          )
        })}
        <CasinoGameCard
          theme="cashier-card-banner"
          ariaLabel="Abrir o caixa: troque moedas por fichas e fichas por moedas"
          desc="Troque moedas por fichas, e fichas por moedas"
          cta="Trocar"
          onOpen={() => setCashierOpen(true)}
          art={<CashierCardArt />}
          logo={
            <>
              Caixa
              <i className="logo-ornament" />
            </>
          }
        />
      </div>
      <LatestPrizes />
      {isCashierOpen && <CashierDialog onClose={() => setCashierOpen(false)} />}
    </div>
  )
}

function LatestPrizes() {
  const wins = useBets(({ feed }) => feed.filter((entry) => gainOf(entry) > 0).slice(0, PRIZES_SHOWN))
  if (!wins.length) return null
  return (
    <div className="casino-prizes">
      <b>
        <Icon name="sparkle" size={13} /> Últimos Prêmios:
      </b>
      {wins.map((entry) => (
        <span key={entry.id} className="play-chip">
          {GAME_CARDS[entry.game]?.mark} <span className="cut">{entry.name}</span>{' '}
          <b>+{formatAmount(gainOf(entry))}</b>
        </span>
      ))}
    </div>
  )
}
