import { useSyncExternalStore } from 'react'

// Rows that say "Hoje às" aren't drawn again by themselves. One signal tells them that another day has begun.

const listeners = new Set<() => void>()
let today = new Date().toDateString()
let timer: ReturnType<typeof setTimeout> | undefined

function check(): void {
  const now = new Date()
  if (now.toDateString() !== today) {
    today = now.toDateString()
    for (const listener of [...listeners]) listener()
  }
  clearTimeout(timer)
  if (listeners.size) timer = setTimeout(check, new Date(now).setHours(24, 0, 0, 50) - now.getTime())
}

function subscribe(listener: () => void): () => void {
  if (!listeners.size) {
    // A computer that slept through midnight stops its timers.
    addEventListener('focus', check)
    document.addEventListener('visibilitychange', check)
  }
  listeners.add(listener)
  check()
  return () => {
    listeners.delete(listener)
    if (listeners.size) return
    clearTimeout(timer)
    removeEventListener('focus', check)
    document.removeEventListener('visibilitychange', check)
  }
}

/** The present local day; whoever uses it is drawn again when the day changes. */
export const useToday = (): string => useSyncExternalStore(subscribe, () => today)
