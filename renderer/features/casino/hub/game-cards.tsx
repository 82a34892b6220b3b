import type { ComponentType, ReactNode } from 'react'
import type { CasinoGame } from '#shared/casino/games.ts'
import { SportIcon } from '../sports/icons.tsx'
import { AviatorCardArt } from './art/aviator-card.tsx'
import { BlackjackCardArt, MinesCardArt, RouletteCardArt } from './art/card-tables.tsx'
import { HorsesCardArt, SportsCardArt } from './art/sports-cards.tsx'
import { LobbyCrownIcon, LobbyGemIcon, TickerHorseshoeIcon, TickerWheelIcon } from './lobby-icons.tsx'

interface GameCard {
  theme: string
  ariaLabel: string
  desc: string
  Art: ComponentType<{ isStill: boolean }>
  logo: ReactNode
  /** Before a win in it. */
  mark: ReactNode
}

/** The lobby's cards, in their order. */
export const GAME_CARDS: Record<CasinoGame, GameCard> = {
  blackjack: {
    theme: 'bj-card-banner',
    ariaLabel: 'Jogar Blackjack - Derrote o dealer e faça a melhor mão',
    desc: 'Derrote o dealer e faça a melhor mão',
    Art: BlackjackCardArt,
    logo: (
      <>
        <LobbyCrownIcon />
        Blackjack
        <i className="logo-ornament" />
      </>
    ),
    mark: '🃏',
  },
  aviator: {
    theme: 'aviator-card-banner',
    ariaLabel: 'Jogar Aviator - Acerte o momento certo e multiplique seu prêmio',
    desc: 'Acerte o momento certo e multiplique seu prêmio',
    Art: AviatorCardArt,
    logo: (
      <>
        <span className="logo-bars">Aviator</span>
        <i className="logo-ornament" />
      </>
    ),
    mark: '✈️',
  },
  mines: {
    theme: 'mines-card-banner',
    ariaLabel: 'Jogar Mines - Encontre as gemas e evite as minas',
    desc: 'Encontre as gemas e evite as minas',
    Art: MinesCardArt,
    logo: (
      <>
        <span className="logo-blades">
          <LobbyGemIcon />
        </span>
        Mines
      </>
    ),
    mark: '💎',
  },
  roulette: {
    theme: 'roulette-card-banner',
    ariaLabel: 'Jogar Roleta - Aposte no número ou na cor e gire a sorte',
    desc: 'Aposte no número ou na cor e gire a sorte',
    Art: RouletteCardArt,
    logo: (
      <>
        Roleta
        <i className="logo-ornament" />
      </>
    ),
    mark: <TickerWheelIcon />,
  },
  horses: {
    theme: 'horses-card-banner',
    ariaLabel: 'Jogar Corrida de Cavalos - Escolha seu cavalo e cruze a linha de chegada primeiro',
    desc: 'Escolha seu cavalo e cruze a linha de chegada primeiro',
    Art: HorsesCardArt,
    logo: (
      <>
        Corrida
        <i className="logo-chequers" />
      </>
    ),
    mark: <TickerHorseshoeIcon />,
  },
  sports: {
    theme: 'sports-card-banner',
    ariaLabel: 'Abrir Esportes - Aposte em jogos de verdade contra a turma',
    desc: 'Jogos de verdade: o pote é da turma',
    Art: SportsCardArt,
    logo: (
      <>
        Esportes
        <i className="logo-ornament" />
      </>
    ),
    mark: <SportIcon s="futebol" size={13} />,
  },
}
