import { isRecord } from './stored.ts'

/** Fields that differ, with records inside compared field by field and everything else as a whole. */
export type Changes<T> = {
  [K in keyof T]?: T[K] extends unknown[] ? T[K] : T[K] extends object ? Changes<T[K]> : T[K]
}

type Fields = Record<string, unknown>

function differences(from: Fields, to: Fields): Fields {
  const found: Fields = {}
  for (const [key, value] of Object.entries(to)) {
    const before = from[key]
    if (Object.is(before, value)) continue
    if (!isRecord(before) || !isRecord(value)) found[key] = value
    else {
      const inside = differences(before, value)
      if (Object.keys(inside).length) found[key] = inside
    }
  }
  return found
}

function overlay(base: Fields, changes: Fields): Fields {
  const result = { ...base }
  for (const [key, value] of Object.entries(changes)) {
    const under = base[key]
    result[key] = isRecord(under) && isRecord(value) ? overlay(under, value) : value
  }
  return result
}

/**
 * A record that is kept elsewhere and changed here at once. Changes that are not saved yet lie over what the
 * keeper last confirmed, so a refused one vanishes without taking others along, and news from elsewhere come through.
 * One save runs at a time; what changes meanwhile goes out together in the next.
 */
export function syncedRecord<T extends object>(
  save: (whole: T, changes: Changes<T>) => Promise<T>,
  show: (record: T) => void,
  initial = {} as T,
) {
  let confirmed = initial
  let owner = 0
  let sending: Fields = {}
  let waiting: Fields = {}
  let running: Promise<void> | null = null
  let next: Promise<void> | null = null

  const current = () => overlay(overlay(confirmed as Fields, sending), waiting) as T

  async function send(): Promise<void> {
    sending = waiting
    waiting = {}
    next = null
    const mine = owner
    try {
      const saved = await save(overlay(confirmed as Fields, sending) as T, sending as Changes<T>)
      if (mine === owner) confirmed = saved
    } finally {
      if (mine === owner) {
        sending = {}
        show(current())
      }
    }
  }

  return {
    /** What the keeper holds now. Fields that an older or newer one doesn't know keep their first values. */
    confirm(record: T | undefined): void {
      confirmed = overlay(initial as Fields, (record ?? {}) as Fields) as T
      show(current())
    },
    /** Settles when these changes are saved or refused. */
    change(patch: Partial<T>): Promise<void> {
      waiting = overlay(waiting, differences(current() as Fields, patch as Fields))
      show(current())
      next ??= (running ?? Promise.resolve())
        .catch(() => {})
        .then(() => {
          running = send()
          return running
        })
      return next
    },
    /** Forgets what was not saved, for a record that belongs to somebody else from now on. */
    reset(record: T): void {
      owner++
      waiting = {}
      sending = {}
      confirmed = record
      show(record)
    },
  }
}
