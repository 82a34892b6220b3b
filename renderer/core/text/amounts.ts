import { formatNumber } from '#shared/amounts.ts'

export { formatAmount, formatNumber } from '#shared/amounts.ts'

/** A share of 1: "45%". */
export const formatPercent = (share: number): string => `${Math.round(share * 100)}%`

/** The word that follows a count: "pessoa" after 1. */
export const wordFor = (count: number, one: string, many: string): string => (count === 1 ? one : many)

/** "1 pessoa", "2 pessoas". */
export const plural = (count: number, one: string, many: string): string =>
  `${formatNumber(count)} ${wordFor(count, one, many)}`

/** Of an amount as it was typed: "1.500,5" is fifteen hundred and a half, "1.5" one and a half. */
export const ungrouped = (typed: string): string => typed.replace(/\.(?=\d{3}(?!\d))/g, '')
