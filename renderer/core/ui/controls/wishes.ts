import { createStore } from '../../state/store.ts'
import { reportError } from '../loading/report-error.ts'

/** The event that shows a change may come a moment after the answer to its request. */
const ECHO_MS = 1_000

interface Wish<T> {
  value: T
  sending: boolean
}

/**
 * What the user wants of things that change only when the server says so. Quick clicks build on the newest wish and not
 * on what is still shown; one request runs at a time, and of the wishes that wait for it only the last is sent.
 */
export function wishes<T>() {
  const useOpen = createStore<Record<string, Wish<T> | undefined>>(() => ({}))
  const of = (key: string) => useOpen.getState()[key]
  const put = (key: string, wish: Wish<T> | undefined) => useOpen.setState({ [key]: wish })
  return {
    /** The newest wish that the server may not have carried out yet. */
    newest: (key: string): T | undefined => of(key)?.value,
    /** The same, to be shown at once. */
    useNewest: (key: string): T | undefined => useOpen((open) => open[key]?.value),

    async send(key: string, value: T, request: (value: T) => Promise<unknown>): Promise<void> {
      const isRunning = of(key)?.sending
      put(key, { value, sending: true })
      if (isRunning) return
      let sent: T
      do {
        sent = of(key)!.value
        try {
          await request(sent)
        } catch (error) {
          if (of(key)!.value !== sent) continue
          put(key, undefined)
          reportError(error)
          return
        }
      } while (of(key)!.value !== sent)
      const done = { value: sent, sending: false }
      put(key, done)
      setTimeout(() => of(key) === done && put(key, undefined), ECHO_MS)
    },
  }
}
