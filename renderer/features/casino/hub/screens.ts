import type { ComponentType } from 'react'
import { lazily } from '#core/ui/loading/lazily.ts'
import type { CasinoGame } from '#shared/casino/games.ts'

/** Each is loaded on first use. */
export const GAME_SCREENS: Record<CasinoGame, ComponentType> = {
  aviator: lazily(async () => (await import('../aviator/aviator-screen.tsx')).AviatorScreen),
  blackjack: lazily(async () => (await import('../blackjack/tables-view.tsx')).BlackjackTablesView),
  mines: lazily(async () => (await import('../mines/mines-screen.tsx')).MinesScreen),
  roulette: lazily(async () => (await import('../roulette/roulette-lobby.tsx')).RouletteLobby),
  horses: lazily(async () => (await import('../horses/horse-lobby.tsx')).HorseLobby),
  sports: lazily(async () => (await import('../sports/sports-screen.tsx')).SportsScreen),
}

export const BetsHistoryScreen = lazily(
  async () => (await import('../history/bets-history-screen.tsx')).BetsHistoryScreen,
)
