import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { isAnswerLost } from '#core/net/errors.ts'
import { compareIds } from '#shared/ids.ts'
import { showsPresent } from './pages.ts'

/** Several marks within this time reach the server as one. */
const READ_MARK_DELAY_MS = 600

const timers = new Map<string, ReturnType<typeof setTimeout>>()
/** By channel, marks that the server may not have got: its next state would show them as unread. */
const unheard = new Map<string, string>()

/** Marks everything in a channel as read, whether it was looked at or not. */
export function markChannelRead(channelId: string): void {
  const { channels, readStates, setReadState } = useEntities.getState()
  const messageId = channels[channelId]?.lastMessageId
  if (!messageId) return
  const read = readStates[channelId]
  if (read && !read.mentionCount && compareIds(read.lastReadMessageId, messageId) >= 0) return
  setReadState({ channelId, lastReadMessageId: messageId, mentionCount: 0 })
  clearTimeout(timers.get(channelId))
  const later = () => {
    timers.delete(channelId)
    post(channelId, messageId)
  }
  timers.set(channelId, setTimeout(later, READ_MARK_DELAY_MS))
}

function post(channelId: string, messageId: string): void {
  // This one tells more than what was lost before.
  unheard.delete(channelId)
  api.post(`/channels/${channelId}/read`, { messageId }).catch((error) => {
    if (isAnswerLost(error)) unheard.set(channelId, messageId)
  })
}

/** After each connection: what was read without one. */
export function repeatReadMarks(): void {
  const marks = [...unheard]
  unheard.clear()
  for (const [channelId, messageId] of marks) {
    // What came since is unread.
    if (useEntities.getState().channels[channelId]?.lastMessageId === messageId) markChannelRead(channelId)
    else post(channelId, messageId)
  }
}

/** The user looks at the end of the channel's list: read, once that end is the present. */
export function markSeen(channelId: string): void {
  if (showsPresent(channelId)) markChannelRead(channelId)
}

export function dropReadMarks(): void {
  for (const timer of timers.values()) clearTimeout(timer)
  timers.clear()
  unheard.clear()
}
