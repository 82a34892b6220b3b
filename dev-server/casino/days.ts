const inSaoPaulo = new Intl.DateTimeFormat('en-CA', { timeZone: 'America/Sao_Paulo', dateStyle: 'short' })

/** The casino's day, such as "2026-03-09". */
export const casinoDay = (at: number): string => inSaoPaulo.format(at)
