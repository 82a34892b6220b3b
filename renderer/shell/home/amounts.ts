/*
 * Turns numbers, minutes and fish ids into display text; an id not found in FISH is returned
 * unchanged.
 */
import { FISH } from '#shared/world/fish.ts'

const number = new Intl.NumberFormat('pt-BR')
export const formatNumber = (value: number): string => number.format(value)

/** "45 min", "1h", "10h05". */
export function formatMinutes(m: number): string {
  if (m < 60) return `${m} min`
  // 125 leaves 5, padded to give "2h05"; 120 leaves 0, giving "2h".
  const rest = m % 60
  return `${Math.floor(m / 60)}h${rest ? String(rest).padStart(2, '0') : ''}`
}

export const fishName = (species: string): string => FISH.find(({ id }) => id === species)?.name ?? species
