import { isAnswerLost } from '#core/net/errors.ts'
import { newest } from '#core/state/newest.ts'
import { createStore } from '#core/state/store.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { showToast } from '#core/ui/store.ts'
import { emptyOnSignOut, oneTimer } from './timers.ts'

const RETRY_MS = 5000

/**
 * A part of the record that shows each change at once and is saved whole, one save at a time. Changes build on the
 * copy, which gives way to the record only when none is under way: an answer never undoes a later change. A refusal
 * takes the copy back; without an answer it stays and goes out again.
 */
export function workingCopy<T>(recorded: () => T, send: (copy: T) => Promise<unknown>) {
  const useCopy = createStore<{ copy: T | null }>(() => ({ copy: null }))
  emptyOnSignOut(useCopy)
  const current = (): T => useCopy.getState().copy ?? recorded()
  let committed: T | null = null
  let isLate = false
  const again = oneTimer()

  const save = newest(async () => {
    const sent = committed
    if (sent === null) return
    try {
      await send(sent)
      isLate = false
      if (useCopy.getState().copy === sent) useCopy.setState({ copy: null })
    } catch (error) {
      if (isAnswerLost(error)) {
        if (!isLate) showToast('Ainda não deu para salvar. Vou continuar tentando.', 'error')
        isLate = true
        again(RETRY_MS, () => void commit())
      } else {
        reportError(error)
        committed = null
        useCopy.setState({ copy: null })
      }
    }
    if (committed === sent) committed = null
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
