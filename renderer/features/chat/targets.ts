import { useUi } from '#core/ui/store.ts'
import type { Message } from '#shared/protocol/records.ts'
import { useMessages } from './store.ts'

const targetIn = (channelId: string, messageId: string | null | undefined): Message | undefined =>
  messageId ? useMessages.getState().byChannel[channelId]?.map[messageId] : undefined

/** The message that the next one answers. One that isn't loaded can't be shown above the composer, so it counts for none. */
export const replyTarget = (channelId: string): Message | undefined =>
  targetIn(channelId, useUi.getState().replyTo[channelId])

export function useReplyTarget(channelId: string): Message | undefined {
  const messageId = useUi((s) => s.replyTo[channelId])
  return useMessages((s) => (messageId ? s.byChannel[channelId]?.map[messageId] : undefined))
}

/** Deletes messages on this screen, and what was being written about them. */
export function removeMessages(channelId: string, ids: readonly string[]): void {
  useMessages.getState().remove(channelId, ids)
  const { replyTo, editing, setReply, setEditing } = useUi.getState()
  if (ids.includes(replyTo[channelId] ?? '')) setReply(channelId, null)
  if (editing?.channelId === channelId && ids.includes(editing.messageId)) setEditing(null)
}
