import { roundCents } from '#shared/numbers.ts'

export const CASINO_GAMES = ['aviator', 'blackjack', 'mines', 'roulette', 'horses', 'sports'] as const
export type CasinoGame = (typeof CASINO_GAMES)[number]

export const CASINO_GAME_NAMES: Record<CasinoGame, string> = {
  aviator: 'Aviator',
  blackjack: 'Blackjack',
  mines: 'Mines',
  roulette: 'Roleta',
  horses: 'Corrida de Cavalos',
  sports: 'Esportes',
}

export const MIN_BET = 0.1
export const MAX_BET = 200

/** What a stake is worth at a multiplier. The button that takes it promises what is then paid, to the cent. */
export const worthAt = (bet: number, multiplier: number): number => roundCents(bet * multiplier)

/** How long bets are taken before a flight. */
export const AVIATOR_BETTING_MS = 10_000

/** The multiplier after so many milliseconds of flight, cut to two places. */
export function aviatorMultiplier(ms: number): number {
  return Math.max(1, Math.floor(Math.exp((0.07 * Math.max(0, ms)) / 1000) * 100) / 100)
}

export const MINES_CELLS = 25
export const MINES_MAX = 20

/** What a stake is worth once `revealed` safe cells are open, cut to two places. */
export function minesMultiplier(mines: number, revealed: number): number {
  // The server multiplies in this order; the exact fraction would now and then end one cent higher.
  let multiplier = 0.97
  for (let i = 0; i < revealed; i++) multiplier *= (MINES_CELLS - i) / (MINES_CELLS - mines - i)
  return Math.floor(multiplier * 100) / 100
}
