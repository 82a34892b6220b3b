import { formatAmount, wordFor } from '#core/text/amounts.ts'
import { usePet } from '#features/pet/index.ts'
import { MAX_BET, MIN_BET } from '#shared/casino/games.ts'
import { roundCents } from '#shared/numbers.ts'

/** What a field for an amount says. Null for a text that is none, such as one with three decimals. */
export function parseBetAmount(text: string): number | null {
  const digits = text.trim().replace(',', '.')
  if (digits === '' || digits === '.') return 0
  return /^\d*\.?\d{0,2}$/.test(digits) ? roundCents(Number(digits)) : null
}

/** What the field shows for an amount: nothing for 0, else "2,5". */
export const betAmountText = (amount: number): string =>
  amount === 0 ? '' : String(amount).replace('.', ',')

/** "1 ficha", "2,50 fichas" */
export const chipsText = (chips: number): string =>
  `${formatAmount(chips)} ${wordFor(chips, 'ficha', 'fichas')}`

export function betAmountError(amount: number, chips: number): string | null {
  if (amount < MIN_BET) return `Aposte pelo menos ${formatAmount(MIN_BET)}`
  if (amount > MAX_BET) return `O máximo por aposta é ${formatAmount(MAX_BET)}`
  return amount > chips ? `Você só tem ${chipsText(chips)}` : null
}

/** What a bet brought beyond its stake. */
export const gainOf = ({ payout, bet }: { payout?: number | null; bet: number }): number =>
  roundCents((payout ?? 0) - bet)

export const useChips = (): number => usePet(({ pet }) => pet?.chips ?? 0)

export const useBetAmountValid = (amount: number): boolean => betAmountError(amount, useChips()) === null
