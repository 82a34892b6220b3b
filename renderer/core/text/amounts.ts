const whole = new Intl.NumberFormat('pt-BR', { maximumFractionDigits: 0 })
const cents = new Intl.NumberFormat('pt-BR', { minimumFractionDigits: 2, maximumFractionDigits: 2 })

/** Coins and chips: cents only where there are some. */
export const formatAmount = (amount: number): string =>
  (Number.isInteger(amount) ? whole : cents).format(amount)
