type Change = () => void

const recordings = new Map<string, Set<Change[]>>()

/** Keeps what happens in a channel while one of its pages is on its way: the page may have been made before it. */
export function recordChanges(channelId: string): () => Change[] {
  const changes: Change[] = []
  const running = recordings.get(channelId) ?? new Set()
  recordings.set(channelId, running.add(changes))
  return () => {
    running.delete(changes)
    if (!running.size && recordings.get(channelId) === running) recordings.delete(channelId)
    return changes
  }
}

export function noteChange(channelId: string, change: Change): void {
  for (const changes of recordings.get(channelId) ?? []) changes.push(change)
}
