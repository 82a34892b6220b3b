import { onSignOut } from '#core/session/steps.ts'
import type { Store } from '#core/state/store.ts'

const pending = new Set<ReturnType<typeof setTimeout>>()

/** A timer that doesn't outlive the session. Returns the function that cancels. */
export function later(ms: number, work: () => void): () => void {
  const timer = setTimeout(() => {
    pending.delete(timer)
    work()
  }, ms)
  pending.add(timer)
  return () => {
    clearTimeout(timer)
    pending.delete(timer)
  }
}

/** A timer of which only the newest start counts. */
export function oneTimer(): (ms: number, work: () => void) => void {
  let cancel: (() => void) | undefined
  return (ms, work) => {
    cancel?.()
    cancel = later(ms, work)
  }
}

/** The next account finds the store as it is now. Call it right after making the store. */
export function emptyOnSignOut<T extends object>(store: Store<T>): void {
  const first = store.getState()
  onSignOut(() => store.setState(first))
}

onSignOut(() => {
  pending.forEach(clearTimeout)
  pending.clear()
})
