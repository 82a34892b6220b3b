import { clamp } from '#shared/numbers.ts'

/** The first day began here; since then day and night take turns. */
export const DAY_NIGHT_EPOCH = Date.parse('2026-01-01T12:00:00Z')
const DAY_NIGHT_PERIOD_MS = 7_200_000

/** Dusk or dawn, at the start of each period. */
export const NIGHT_FADE_MS = 20_000

export const HALLOWEEN_FISH_NIGHT = {
  id: 'halloween-fish-2026',
  startsAt: Date.parse('2026-10-31T20:00:00-03:00'),
  /** The skeleton fish leaves. */
  endsAt: Date.parse('2026-11-01T02:00:00-03:00'),
  nightEndsAt: Date.parse('2026-11-01T02:01:00-03:00'),
} as const

export interface DayNight {
  night: boolean
  /** From 0 by day to 1 by night. */
  nightness: number
  startedAt: number
  nextAt: number
}

export const isFishNight = (time: number): boolean =>
  time >= HALLOWEEN_FISH_NIGHT.startsAt && time < HALLOWEEN_FISH_NIGHT.nightEndsAt

export function dayNightAt(time: number): DayNight {
  if (isFishNight(time)) {
    const { startsAt, nightEndsAt } = HALLOWEEN_FISH_NIGHT
    return { night: true, nightness: 1, startedAt: startsAt, nextAt: nightEndsAt }
  }
  const period = Math.floor((time - DAY_NIGHT_EPOCH) / DAY_NIGHT_PERIOD_MS)
  const night = period % 2 !== 0
  const startedAt = DAY_NIGHT_EPOCH + period * DAY_NIGHT_PERIOD_MS
  const faded = clamp((time - startedAt) / NIGHT_FADE_MS, 0, 1)
  return { night, nightness: night ? faded : 1 - faded, startedAt, nextAt: startedAt + DAY_NIGHT_PERIOD_MS }
}
