/** Null for one that can't be repeated, since nobody can tell whether a page knows it. */
type Change = (() => void) | null

export interface Recording {
  /** False once something has happened that can't be repeated. */
  isWhole: () => boolean
  end: (repeat: boolean) => void
}

const recordings = new Map<string, Set<Change[]>>()
let repeating = false

/**
 * Keeps what happens in a channel while one of its pages is on its way: the page may have been made before it. `end(true)`
 * does it all again.
 */
export function recordChanges(channelId: string): Recording {
  const changes: Change[] = []
  const running = recordings.get(channelId) ?? new Set()
  recordings.set(channelId, running.add(changes))
  const end = (repeat: boolean) => {
    running.delete(changes)
    if (!running.size && recordings.get(channelId) === running) recordings.delete(channelId)
    if (!repeat) return
    repeating = true
    for (const change of changes) change?.()
    repeating = false
  }
  return { isWhole: () => !changes.includes(null), end }
}

/** A repeated change is no news: a page that was asked for after it must not get it again. */
export function noteChange(channelId: string, change: Change): void {
  if (repeating) return
  for (const changes of recordings.get(channelId) ?? []) changes.push(change)
}
