import { createStore } from '#core/state/store.ts'
import { readStored, readStoredWord, writeStored, writeStoredWord } from '#core/state/stored.ts'
import type { ReleaseNote } from './release-notes.ts'

const SEEN_KEY = 'kiv.news.seen'
const SINCE_KEY = 'kiv.news.since'
const LIFE_MS = 172_800_000

/** The notes' texts are no part of what the window needs to start. */
const newestNote = async () => (await import('./release-notes.ts')).RELEASE_NOTES[0]

const isSince = (value: unknown): value is { id: string; at: number } => {
  const { id, at } = (value ?? {}) as { id?: unknown; at?: unknown }
  return typeof id === 'string' && Number.isFinite(at)
}

/** A note is new for two days from the first look on, or until the notes are opened. */
export function isNew(newest: Pick<ReleaseNote, 'id' | 'dot'> | undefined): boolean {
  if (!newest?.dot || readStoredWord(SEEN_KEY) === newest.id) return false
  const since = readStored(SINCE_KEY, isSince)
  if (since?.id === newest.id) return Date.now() - since.at < LIFE_MS
  writeStored(SINCE_KEY, { id: newest.id, at: Date.now() })
  return true
}

export async function markNewsSeen(): Promise<void> {
  const newest = await newestNote()
  if (newest) writeStoredWord(SEEN_KEY, newest.id)
}

interface NewsDot {
  on: boolean
  refresh: () => Promise<void>
  clear: () => void
}

/** A dot on the way to the release notes. */
export const useNewsDot = createStore<NewsDot>((set) => ({
  on: false,
  refresh: async () => set({ on: isNew(await newestNote()) }),
  clear() {
    set({ on: false })
    void markNewsSeen()
  },
}))
