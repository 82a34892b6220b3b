import { formatAmount } from '#core/text/amounts.ts'
import { roundCents } from '#shared/numbers.ts'

/** A multiplier of the casino's games: "2.35x". */
export const formatTimes = (multiplier: number): string => `${multiplier.toFixed(2)}x`

/** The odds of races and matches: "2,35x". */
export const formatOdds = (odds: number): string => formatTimes(odds).replace('.', ',')

/** "+12,50", "−3" or "0". */
export function signedAmount(amount: number): string {
  const cents = roundCents(amount)
  return `${cents > 0 ? '+' : cents < 0 ? '−' : ''}${formatAmount(Math.abs(cents))}`
}

// Making a formatter costs far more than using it. The casino's days are those of São Paulo.
const moveTime = new Intl.DateTimeFormat('pt-BR', {
  day: '2-digit',
  month: '2-digit',
  hour: '2-digit',
  minute: '2-digit',
  timeZone: 'America/Sao_Paulo',
})
const chartDay = new Intl.DateTimeFormat('pt-BR', { day: '2-digit', month: 'short', timeZone: 'UTC' })

/** "09/03, 21:40" */
export const formatMoveTime = (at: number | string): string => moveTime.format(new Date(at))

/** "09 de mar" for "2026-03-09". */
export const formatChartDay = (day: string): string =>
  chartDay.format(new Date(`${day}T12:00:00Z`)).replace('.', '')
