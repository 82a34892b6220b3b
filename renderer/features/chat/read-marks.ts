import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { compareIds } from '#shared/ids.ts'
import { showsPresent } from './pages.ts'

/** Several marks within this time reach the server as one. */
const READ_MARK_DELAY_MS = 600

const timers = new Map<string, ReturnType<typeof setTimeout>>()

/** Marks everything in a channel as read, whether it was looked at or not. */
export function markChannelRead(channelId: string): void {
  const { channels, readStates, setReadState } = useEntities.getState()
  const messageId = channels[channelId]?.lastMessageId
  if (!messageId) return
  const read = readStates[channelId]
  if (read && !read.mentionCount && compareIds(read.lastReadMessageId, messageId) >= 0) return
  setReadState({ channelId, lastReadMessageId: messageId, mentionCount: 0 })
  clearTimeout(timers.get(channelId))
  const post = () => {
    timers.delete(channelId)
    // The next mark makes up for a lost one.
    api.post(`/channels/${channelId}/read`, { messageId }).catch(() => {})
  }
  timers.set(channelId, setTimeout(post, READ_MARK_DELAY_MS))
}

/** The user looks at the end of the channel's list: read, once that end is the present. */
export function markSeen(channelId: string): void {
  if (showsPresent(channelId)) markChannelRead(channelId)
}

export function dropReadMarks(): void {
  for (const timer of timers.values()) clearTimeout(timer)
  timers.clear()
}
