type Change = () => void

const recordings = new Map<string, Set<Change[]>>()
let repeating = false

/**
 * Keeps what happens in a channel while one of its pages is on its way: the page may have been made before it. The result
 * ends the recording and, with `repeat`, does it all again.
 */
export function recordChanges(channelId: string): (repeat: boolean) => void {
  const changes: Change[] = []
  const running = recordings.get(channelId) ?? new Set()
  recordings.set(channelId, running.add(changes))
  return (repeat) => {
    running.delete(changes)
    if (!running.size && recordings.get(channelId) === running) recordings.delete(channelId)
    if (!repeat) return
    repeating = true
    for (const change of changes) change()
    repeating = false
  }
}

/** A repeated change is no news: a page that was asked for after it must not get it again. */
export function noteChange(channelId: string, change: Change): void {
  if (repeating) return
  for (const changes of recordings.get(channelId) ?? []) changes.push(change)
}
