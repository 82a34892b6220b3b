import { useTimed } from '#core/ui/play/time.ts'
import { useWorldChat, type WorldChatLine } from './store.ts'

const CHECK_MS = 500

/** The last `most` lines that are younger than `ms`, of one person or of all. They go by themselves. */
export function useFreshLines(most: number, ms: number, userId?: string): WorldChatLine[] {
  const lines = useWorldChat(({ messages }) =>
    userId ? messages.filter((line) => line.userId === userId) : messages,
  )
  const count = (now: number) => lines.filter(({ seen }) => now - seen < ms).length
  const fresh = useTimed(count, lines.length ? CHECK_MS : null)
  return fresh ? lines.slice(-Math.min(most, fresh)) : []
}
