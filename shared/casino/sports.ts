/** What can be bet on in a match, by the market's kind. */
const SPORTS_MARKETS: Record<string, { name: string }> = {
  res: { name: 'Resultado' },
  gols: { name: 'Total de gols' },
  ambos: { name: 'Os dois marcam' },
  prim: { name: 'Primeiro gol' },
  cart: { name: 'Total de cartões' },
  esc: { name: 'Total de escanteios' },
  verm: { name: 'Cartão vermelho' },
  venc: { name: 'Vencedor' },
  pts: { name: 'Total de pontos' },
  q1: { name: 'Vencedor do 1º quarto' },
  corr: { name: 'Vencedor da corrida' },
}

export const findSportsMarket = (kind: string): { name: string } | undefined => SPORTS_MARKETS[kind]
