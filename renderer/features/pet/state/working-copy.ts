import { newest } from '#core/state/newest.ts'
import { createStore } from '#core/state/store.ts'
import { emptyOnSignOut } from './timers.ts'

/**
 * A part of the record that shows each change at once and is saved whole, one save at a time. Changes build on the
 * copy, which gives way to the record only when none is under way: an answer never undoes a later change.
 * `send` gives null for a failure.
 */
export function workingCopy<T>(recorded: () => T, send: (copy: T) => Promise<object | null>) {
  const useCopy = createStore<{ copy: T | null }>(() => ({ copy: null }))
  emptyOnSignOut(useCopy)
  const current = (): T => useCopy.getState().copy ?? recorded()
  let committed: T | null = null

  const save = newest(async () => {
    const sent = committed
    if (sent === null) return
    const hasFailed = !(await send(sent))
    if (hasFailed || committed === sent) committed = null
    if (hasFailed || useCopy.getState().copy === sent) useCopy.setState({ copy: null })
  })
  let saving = Promise.resolve()

  /** During a drag: shown, but not saved before `commit`. */
  const preview = (change: (now: T) => T): void => useCopy.setState({ copy: change(current()) })

  function commit(): Promise<void> {
    const { copy } = useCopy.getState()
    if (copy === null || copy === committed) return saving
    committed = copy
    return (saving = save())
  }

  return {
    useCopy,
    current,
    preview,
    commit,
    change(change: (now: T) => T): Promise<void> {
      preview(change)
      return commit()
    },
  }
}
