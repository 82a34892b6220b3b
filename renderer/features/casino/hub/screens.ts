import type { ComponentType } from 'react'
import type { CasinoGame } from '#shared/casino/games.ts'

/** Each is loaded on first use (`lazily`). A game without a screen is still to come. */
export const GAME_SCREENS: Partial<Record<CasinoGame, ComponentType>> = {}

export const OTHER_SCREENS: {
  history?: ComponentType<{ onBack: () => void }>
  cashier?: ComponentType<{ onClose: () => void }>
} = {}
