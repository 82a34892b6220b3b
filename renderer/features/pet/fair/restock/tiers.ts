/** The bands of a game's score, and how much of the stock each brings back. */
export const RESTOCK_TIERS = [
  { band: '0 a 39', pct: 25, message: 'Dá para melhorar!' },
  { band: '40 a 69', pct: 50, message: 'Bom trabalho!' },
  { band: '70 a 89', pct: 75, message: 'Muito bom!' },
  { band: '90 a 100', pct: 100, message: 'Perfeito!' },
] as const
