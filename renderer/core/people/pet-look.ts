import { useEffect } from 'react'
import type { PetLook } from '#shared/pet/look.ts'
import { api } from '../net/api.ts'
import { createStore } from '../state/store.ts'

const FRESH_MS = 60_000

const useLooks = createStore<Record<string, PetLook | null>>(() => ({}))
/** Set when the request leaves, so that many figures of one person ask once. */
const askedAt = new Map<string, number>()

async function refresh(userId: string): Promise<void> {
  if (Date.now() - (askedAt.get(userId) ?? -Infinity) < FRESH_MS) return
  askedAt.set(userId, Date.now())
  try {
    const look = await api.get(`/pets/look/${userId}`)
    useLooks.setState({ [userId]: look ?? null })
  } catch {
    // The next figure asks again.
    askedAt.delete(userId)
  }
}

/** Null for somebody without a pet, and until the first answer has come. */
export function usePetLook(userId: string): PetLook | null {
  useEffect(() => {
    void refresh(userId)
    // In a long call it may be dressed anew, which no event tells.
    const timer = setInterval(() => void refresh(userId), FRESH_MS)
    return () => clearInterval(timer)
  }, [userId])
  return useLooks((looks) => looks[userId] ?? null)
}
