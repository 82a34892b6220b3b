import type { WordView } from '#shared/call-games/word-view.ts'

/** Where the game stands, counted from 0. */
export function lapOf({ schedule, config, turn }: Pick<WordView, 'schedule' | 'config' | 'turn'>) {
  const turnsPerLap = Math.max(1, Math.round(schedule.length / config.rounds))
  const played = Math.max(0, turn)
  return { turnsPerLap, lap: Math.floor(played / turnsPerLap), turnInLap: played % turnsPerLap }
}
