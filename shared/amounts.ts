const number = new Intl.NumberFormat('pt-BR')
const cents = new Intl.NumberFormat('pt-BR', { minimumFractionDigits: 2, maximumFractionDigits: 2 })

/** "1.234" */
export const formatNumber = (value: number): string => number.format(value)

/** Coins and chips: cents only where there are some. */
export const formatAmount = (amount: number): string =>
  (Number.isInteger(amount) ? number : cents).format(amount)
