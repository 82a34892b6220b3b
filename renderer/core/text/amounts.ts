const number = new Intl.NumberFormat('pt-BR')
const cents = new Intl.NumberFormat('pt-BR', { minimumFractionDigits: 2, maximumFractionDigits: 2 })

/** "1.234" */
export const formatNumber = (value: number): string => number.format(value)

/** Coins and chips: cents only where there are some. */
export const formatAmount = (amount: number): string =>
  (Number.isInteger(amount) ? number : cents).format(amount)

/** A share of 1: "45%". */
export const formatPercent = (share: number): string => `${Math.round(share * 100)}%`

/** The word that follows a count: "pessoa" after 1. */
export const wordFor = (count: number, one: string, many: string): string => (count === 1 ? one : many)

/** "1 pessoa", "2 pessoas". */
export const plural = (count: number, one: string, many: string): string =>
  `${formatNumber(count)} ${wordFor(count, one, many)}`

/** Of an amount as it was typed: "1.500,5" is fifteen hundred and a half, "1.5" one and a half. */
export const ungrouped = (typed: string): string => typed.replace(/\.(?=\d{3}(?!\d))/g, '')
