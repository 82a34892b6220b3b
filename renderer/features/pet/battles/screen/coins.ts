import { formatAmount } from '#core/text/amounts.ts'

/** "1 moeda", "0 moedas", "-2,50 moedas" */
export const inCoins = (coins: number): string =>
  `${formatAmount(coins)} ${Math.abs(coins) === 1 ? 'moeda' : 'moedas'}`
