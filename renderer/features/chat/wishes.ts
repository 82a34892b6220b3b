import { reportError } from '#core/ui/loading/report-error.ts'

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
  const open = new Map<string, Wish<T>>()
  return {
    /** The newest wish that the screen may not show yet. */
    newest: (key: string): T | undefined => open.get(key)?.value,

    async send(key: string, value: T, request: (value: T) => Promise<unknown>): Promise<void> {
      const running = open.get(key)
      if (running?.sending) {
        running.value = value
        return
      }
      const wish: Wish<T> = { value, sending: true }
      open.set(key, wish)
      const forget = () => {
        if (open.get(key) === wish) open.delete(key)
      }
      let sent: T
      do {
        sent = wish.value
        try {
          await request(sent)
        } catch (error) {
          if (wish.value !== sent) continue
          forget()
          reportError(error)
          return
        }
      } while (wish.value !== sent)
      wish.sending = false
      setTimeout(forget, ECHO_MS)
    },
  }
}
