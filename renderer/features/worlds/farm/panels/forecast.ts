/*
 * Supplies the radio's texts: the rain forecast and the line of the hour. The functions work from
 * the time or minutes passed in, so the same input gives the same text.
 */
import { isRainingOnFarm } from '#shared/world/farm/calendar.ts'

const MINUTE_MS = 60_000
const FORECAST_MINUTES = 360

/** 0 while it rains, and null when none is in sight. */
export function minutesUntilRain(now: number): number | null {
  // Looks minute by minute from now to 360 minutes ahead, both ends included, so the first hit is
  // the nearest rain.
  for (let minutes = 0; minutes <= FORECAST_MINUTES; minutes++)
    if (isRainingOnFarm(now + minutes * MINUTE_MS)) return minutes
  return null
}

/**
 * Zero and null mean opposite things here, so both are compared strictly.
 */
export function rainText(minutes: number | null): string {
  if (minutes === 0) return 'Está chovendo agora: a terra arada está se regando sozinha.'
  if (minutes === null) return 'Previsão: sem chuva nas próximas horas. Regador neles.'
  return `Previsão: chuva em uns ${minutes} min.`
}

/** The radio says another one each hour. */
export const RADIO_LINES = [
  'E agora, as notícias da roça: horta molhada é horta feliz. Quem esqueceu de regar, corre lá.',
  'Dica do rádio: colheita de ouro vale 50% a mais. Adubo bom ajuda, nível alto ajuda mais.',
  'Plantão: corvo não gosta de espantalho. Sem espantalho, ele almoça na sua horta toda semana.',
  'A Vila avisa: no fim de semana tem feira de animais. Alpaca e avestruz só lá, e poucos.',
  'Recado do Sr. Coruja: dormir de noite adianta tudo que usa tempo na fazenda. Uma vez por noite, sem espertinho.',
  'Tocando agora: moda de viola. Ou era o catavento do vizinho? A gente não consegue saber.',
]

/**
 * Counts whole hours since the epoch and wraps around the list: with six lines, hour 13 gives
 * index 1, the second line.
 */
export const radioLineAt = (now: number): string =>
  RADIO_LINES[Math.floor(now / 3_600_000) % RADIO_LINES.length]
