import { useEffect, useRef, useState } from 'react'
import { ApiError, errorText, isCancelled } from '../net/errors.ts'
import { showToast } from './store.ts'

/**
 * One flag for everything that sends a form: button, Enter, shortcut. While a task runs, further ones are refused.
 * Its failure is shown in place, or as a toast when the user has left meanwhile.
 */
export function useSubmit() {
  const [busy, setBusy] = useState(false)
  const [failure, setFailure] = useState<unknown>(null)
  const running = useRef(false)
  const here = useRef(true)
  useEffect(() => {
    here.current = true
    return () => void (here.current = false)
  }, [])

  /** True when the task ran and succeeded. */
  const submit = async (task: () => unknown): Promise<boolean> => {
    if (running.current) return false
    running.current = true
    setBusy(true)
    setFailure(null)
    try {
      await task()
      return true
    } catch (error) {
      if (isCancelled(error)) return false
      if (here.current) setFailure(error)
      else showToast(errorText(error), 'error')
      return false
    } finally {
      running.current = false
      setBusy(false)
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
