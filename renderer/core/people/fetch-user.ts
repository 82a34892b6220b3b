import { useEntities } from '../entities/store.ts'
import { api } from '../net/api.ts'

const FETCH_PAUSE_MS = 10_000
const asked = new Set<string>()

/** For people whom no payload has brought yet. */
export async function fetchUserOnce(userId: string): Promise<void> {
  if (asked.has(userId)) return
  asked.add(userId)
  try {
    useEntities.getState().upsertUsers([await api.get(`/users/${userId}`)])
  } catch {
    // They stay out of the list until the next try.
  }
  setTimeout(() => asked.delete(userId), FETCH_PAUSE_MS)
}
