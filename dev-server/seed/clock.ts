import { idAt } from '../core/ids.ts'

const DAY_MS = 24 * 60 * 60_000

// Ids come from this fixed day, so they are the same at every start. The dates that people see are counted back
// from today: yesterday evening's conversation stays yesterday evening's.
const FIXED_TODAY = Date.UTC(2025, 11, 1)

export interface Moment {
  /** For ids. */
  fixed: number
  /** For people. */
  shown: number
}

export function moment(daysAgo: number, time: string): Moment {
  const [hours, minutes] = time.split(':').map(Number)
  const now = new Date()
  const shown = new Date(now.getFullYear(), now.getMonth(), now.getDate() - daysAgo, hours, minutes).getTime()
  return { fixed: FIXED_TODAY - daysAgo * DAY_MS + (hours * 60 + minutes) * 60_000, shown }
}

export const iso = (time: number) => new Date(time).toISOString()

/** The founding day, on which everything but the messages was made. */
export const FOUNDING = moment(400, '12:00')

/** Ids in a row, from the founding day. */
export function idsInOrder(): () => string {
  let made = 0
  return () => idAt(FOUNDING.fixed, ++made)
}
