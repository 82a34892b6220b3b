const UNIT_MS: Record<string, number> = {
  d: 86_400_000,
  h: 3_600_000,
  m: 60_000,
  min: 60_000,
  s: 1_000,
  seg: 1_000,
}

/** Reads "1h30m", "20 min" or "10seg"; null for anything else, a bare number and zero. */
export function parseDuration(text: string): number | null {
  const compact = text.toLowerCase().replace(/\s+/g, '')
  if (!/^(?:\d+(?:min|seg|[dhms]))+$/.test(compact)) return null
  let sum = 0
  for (const [, number, unit] of compact.matchAll(/(\d+)(min|seg|[dhms])/g))
    sum += Number(number) * UNIT_MS[unit!]!
  return sum || null
}

/** "45 min", "1h", "10h05". */
export function formatMinutes(minutes: number): string {
  if (minutes < 60) return `${minutes} min`
  const rest = minutes % 60
  return `${Math.floor(minutes / 60)}h${rest ? String(rest).padStart(2, '0') : ''}`
}

/** As on a player: "1:05", from one hour on "1:00:05". */
export function formatDuration(ms: number): string {
  const seconds = Math.max(0, Math.floor(ms / 1000))
  const two = (number: number) => String(number).padStart(2, '0')
  const [hours, minutes] = [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60]
  return `${hours ? `${hours}:${two(minutes)}` : minutes}:${two(seconds % 60)}`
}
