import type { ComponentType } from 'react'
import { lazily } from '#core/ui/loading/lazily.ts'
import type { CasinoGame } from '#shared/casino/games.ts'

/** Each is loaded on first use (`lazily`). A game without a screen is still to come. */
export const GAME_SCREENS: Partial<Record<CasinoGame, ComponentType>> = {
  aviator: lazily(async () => (await import('../aviator/aviator-screen.tsx')).AviatorScreen),
  blackjack: lazily(async () => (await import('../blackjack/tables-view.tsx')).BlackjackTablesView),
  mines: lazily(async () => (await import('../mines/mines-screen.tsx')).MinesScreen),
  roulette: lazily(async () => (await import('../roulette/roulette-lobby.tsx')).RouletteLobby),
  horses: lazily(async () => (await import('../horses/horse-lobby.tsx')).HorseLobby),
  sports: lazily(async () => (await import('../sports/sports-screen.tsx')).SportsScreen),
}

export const OTHER_SCREENS: {
  history?: ComponentType<{ onBack: () => void }>
  cashier?: ComponentType<{ onClose: () => void }>
} = {
  history: lazily(async () => (await import('../history/bets-history-screen.tsx')).BetsHistoryScreen),
  cashier: lazily(async () => (await import('../cashier/cashier-modal.tsx')).CashierModal),
}
