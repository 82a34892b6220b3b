import { findLeague } from '#shared/casino/sports.ts'
import type { SportsGame, SportsPool } from '#shared/casino/sports-records.ts'

// The casino's days and hours are those of São Paulo, whatever this computer's zone. Kept, since making a formatter
// costs far more than using it.
const timeZone = 'America/Sao_Paulo'
const clock = new Intl.DateTimeFormat('pt-BR', { hour: '2-digit', minute: '2-digit', timeZone })
const day = new Intl.DateTimeFormat('en-CA', { dateStyle: 'short', timeZone })
const weekday = new Intl.DateTimeFormat('pt-BR', {
  weekday: 'short',
  day: '2-digit',
  month: '2-digit',
  timeZone,
})

const DAY = 86_400_000

type Moment = string | number

/** "16:00" */
export const formatClockTime = (at: Moment): string => clock.format(new Date(at))

/** "2026-03-09" */
export const dayKey = (at: Moment): string => day.format(new Date(at))

/** "Hoje", or "sex, 14/11". */
export function dayLabel(at: Moment, now: number): string {
  const key = dayKey(at)
  if (key === dayKey(now)) return 'Hoje'
  if (key === dayKey(now + DAY)) return 'Amanhã'
  if (key === dayKey(now - DAY)) return 'Ontem'
  return weekday.format(new Date(at)).replace('.', '')
}

export function syncedAgo(ms: number): string {
  const seconds = Math.round(Math.max(0, ms / 1000))
  return seconds < 90 ? 'agora há pouco' : `há ${Math.round(seconds / 60)} min`
}

/** "1d 3h", "2h 5min", "4min 10s" or "59s". */
export function formatTimeLeft(ms: number): string {
  const seconds = Math.floor(ms / 1000)
  if (seconds <= 0) return 'fechando'
  const [days, hours, minutes] = [seconds / 86_400, (seconds / 3600) % 24, (seconds / 60) % 60].map(
    Math.floor,
  )
  if (days) return `${days}d ${hours}h`
  if (hours) return `${hours}h ${minutes}min`
  return minutes ? `${minutes}min ${seconds % 60}s` : `${seconds}s`
}

export const leagueColor = (key: string): string => findLeague(key)?.color ?? '#64748b'

export const poolTotal = (pool: SportsPool): number =>
  Object.values(pool).reduce((sum, chips) => sum + chips, 0)

export const isOver = ({ snap }: SportsGame): boolean => snap.state === 'final' || snap.state === 'void'
