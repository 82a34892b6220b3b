import { useEffect, useRef, useState } from 'react'
import { ApiError, errorText, isCancelled } from '../../net/errors.ts'
import { focusBack } from '../layers/keyboard.ts'
import { useIsHere } from '../loading/use-is-here.ts'
import { showToast } from '../store.ts'

/**
 * One flag for everything that sends a form: button, Enter, shortcut. While a task runs, further ones are refused.
 * Its failure is shown in place, or as a toast when the user has left meanwhile.
 */
export function useSubmit() {
  const [busy, setBusy] = useState(false)
  const [failure, setFailure] = useState<unknown>(null)
  const [sent, setSent] = useState<{ from: Element | null }>()
  const running = useRef(false)
  const isHere = useIsHere()

  useEffect(() => {
    if (sent?.from) goOnFrom(sent.from)
  }, [sent])

  /** True when the task ran and succeeded. */
  const submit = async (task: () => unknown): Promise<boolean> => {
    if (running.current) return false
    running.current = true
    const from = document.activeElement
    setBusy(true)
    setFailure(null)
    try {
      await task()
      return true
    } catch (error) {
      if (isCancelled(error)) return false
      if (isHere()) setFailure(error)
      else showToast(errorText(error), 'error')
      return false
    } finally {
      running.current = false
      setBusy(false)
      setSent({ from })
    }
  }

  return {
    busy,
    submit,
    error: failure === null ? null : errorText(failure),
    /** The server's text for each refused field. */
    fields: failure instanceof ApiError ? failure.fieldErrors() : {},
    /** A failure found before sending, or null to clear it. */
    setError: (text: string | null) => setFailure(text === null ? null : new Error(text)),
  }
}

/** To the first refused field; else back to the button, which was disabled for a while, or is for good. */
function goOnFrom(sender: Element): void {
  const at = document.activeElement
  // Whoever has gone elsewhere meanwhile stays there.
  if (at !== sender && at !== document.body) return
  const refused = sender.closest('form')?.querySelector<HTMLElement>('[aria-invalid=true]')
  if (refused) refused.focus()
  else focusBack()
}
