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
