const inSaoPaulo = new Intl.DateTimeFormat('en-CA', { timeZone: 'America/Sao_Paulo', dateStyle: 'short' })

/** The casino's day, such as "2026-03-09". */
export const casinoDay = (at: number): string => inSaoPaulo.format(at)

const HOUR = 60 * 60_000

/** Until midnight in São Paulo, which keeps no summer time. */
export const restOfDay = (at: number): number => 24 * HOUR - ((at - 3 * HOUR) % (24 * HOUR))
