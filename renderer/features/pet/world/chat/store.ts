import { wallTime } from '#core/graphics/frames.ts'
import { createStore } from '#core/state/store.ts'
import type { WorldChatMessage } from '#shared/world/room.ts'
import { emptyOnSignOut } from '../../state/timers.ts'

export const LINE_MS = 10_000
const KEPT = 40

export interface WorldChatLine extends WorldChatMessage {
  /** When it came, on this computer's clock. */
  seen: number
}

export const useWorldChat = createStore(() => ({ messages: [] as WorldChatLine[] }))
emptyOnSignOut(useWorldChat)

export function onWorldChat(message: WorldChatMessage): void {
  const seen = wallTime()
  const held = useWorldChat.getState().messages.filter((line) => seen - line.seen < LINE_MS)
  // An event may come twice.
  if (held.some(({ id }) => id === message.id)) return
  useWorldChat.setState({ messages: [...held.slice(-KEPT), { ...message, seen }] })
}

export const clearWorldChat = (): void => useWorldChat.setState({ messages: [] })
