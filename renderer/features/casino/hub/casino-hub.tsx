import { useEffect, useRef, useState } from 'react'
import { Icon } from '#core/ui/controls/icon.tsx'
import { formatAmount } from '#core/text/amounts.ts'
import { FailsAlone } from '#core/ui/dialogs/fails-alone.tsx'
import type { CasinoGame } from '#shared/casino/games.ts'
import { useBets } from '../store.ts'
import { loadSports } from '../sports/actions.ts'
import { SportIcon } from '../sports/icons.tsx'
import { useSportsBets } from '../sports/store.ts'
import { gainOf } from '../widgets/amounts.ts'
import { useIsStill, useRestingDrawings } from '../widgets/still.ts'
import { AviatorCardArt } from './art/aviator-card.tsx'
import { BlackjackCardArt, MinesCardArt, RouletteCardArt } from './art/card-tables.tsx'
import { CashierCardArt } from './art/cashier-card.tsx'
import { LobbyArtDefs } from './art/defs.tsx'
import { HorsesCardArt, SportsCardArt } from './art/sports-cards.tsx'
import { CasinoGameCard } from './casino-game-card.tsx'
import { LobbyCrownIcon, LobbyGemIcon, TickerHorseshoeIcon, TickerWheelIcon } from './lobby-icons.tsx'
import { CashierModal } from './screens.ts'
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
  const closeCashier = () => setCashierOpen(false)
  const root = useRef<HTMLDivElement>(null)
  const isStill = useIsStill() || isCashierOpen
  useRestingDrawings(root, isStill)
  useEffect(() => {
    if (lastGame) root.current!.querySelector<HTMLElement>(`[data-game=${lastGame}]`)?.focus()
  }, [lastGame])
  useEffect(() => void loadSports(), [])
  const inSports = useSportsBets(({ g }) => playersAt(g))
  const online: Record<CasinoGame, number> = useBets(({ tables, aviator, mines, rounds }) => ({
    blackjack: playersAt(tables),
    aviator: aviator?.players.length ?? 0,
    mines: mines?.status === 'playing' ? 1 : 0,
    roulette: playersAt(rounds.roulette.tables),
    horses: playersAt(rounds.horses.tables),
    sports: inSports,
  }))
  const card = (game: CasinoGame) => ({ game, online: online[game], onSelect: onSelectGame })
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
        <CasinoGameCard
          {...card('blackjack')}
          theme="bj-card-banner"
          ariaLabel="Jogar Blackjack - Derrote o dealer e faça a melhor mão"
          desc="Derrote o dealer e faça a melhor mão"
          art={<BlackjackCardArt />}
          logo={
            <>
              <LobbyCrownIcon />
              Blackjack
              <i className="logo-ornament" />
            </>
          }
        />
        <CasinoGameCard
          {...card('aviator')}
          theme="aviator-card-banner"
          ariaLabel="Jogar Aviator - Acerte o momento certo e multiplique seu prêmio"
          desc="Acerte o momento certo e multiplique seu prêmio"
          art={<AviatorCardArt isStill={isStill} />}
          logo={
            <>
              <span className="logo-bars">Aviator</span>
              <i className="logo-ornament" />
            </>
          }
        />
        <CasinoGameCard
          {...card('mines')}
          theme="mines-card-banner"
          ariaLabel="Jogar Mines - Encontre as gemas e evite as minas"
          desc="Encontre as gemas e evite as minas"
          art={<MinesCardArt />}
          logo={
            <>
              <span className="logo-blades">
                <LobbyGemIcon />
              </span>
              Mines
            </>
          }
        />
        <CasinoGameCard
          {...card('roulette')}
          theme="roulette-card-banner"
          ariaLabel="Jogar Roleta - Aposte no número ou na cor e gire a sorte"
          desc="Aposte no número ou na cor e gire a sorte"
          art={<RouletteCardArt />}
          logo={
            <>
              Roleta
              <i className="logo-ornament" />
            </>
          }
        />
        <CasinoGameCard
          {...card('horses')}
          theme="horses-card-banner"
          ariaLabel="Jogar Corrida de Cavalos - Escolha seu cavalo e cruze a linha de chegada primeiro"
          desc="Escolha seu cavalo e cruze a linha de chegada primeiro"
          art={<HorsesCardArt />}
          logo={
            <>
              Corrida
              <i className="logo-chequers" />
            </>
          }
        />
        <CasinoGameCard
          {...card('sports')}
          theme="sports-card-banner"
          ariaLabel="Abrir Esportes - Aposte em jogos de verdade contra a turma"
          desc="Jogos de verdade: o pote é da turma"
          art={<SportsCardArt />}
          logo={
            <>
              Esportes
              <i className="logo-ornament" />
            </>
          }
        />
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
      {isCashierOpen && (
        <FailsAlone label="caixa" onClose={closeCashier}>
          <CashierModal onClose={closeCashier} />
        </FailsAlone>
      )}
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
          {GAME_MARKS[entry.game]} <span className="cut">{entry.name}</span>{' '}
          <b>+{formatAmount(gainOf(entry))}</b>
        </span>
      ))}
    </div>
  )
}

const GAME_MARKS = {
  sports: <SportIcon s="futebol" size={13} />,
  roulette: <TickerWheelIcon />,
  horses: <TickerHorseshoeIcon />,
  blackjack: '🃏',
  aviator: '✈️',
  mines: '💎',
} satisfies Record<CasinoGame, unknown>
