import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { myId } from '#core/session/store.ts'
import type { Message } from '#shared/protocol/records.ts'
import { fetchMessages } from './pages.ts'

/** By nonce, the message that each post of this page became. */
const became = new Map<string, string | null>()

/**
 * Makes a message, a poll or a draw. Where an earlier try got no answer, `isIt` tells it among the newest messages: it may
 * have arrived all the same.
 */
export async function post(
  channelId: string,
  kind: 'messages' | 'polls' | 'roll',
  body: { nonce: string },
  isIt?: false | ((message: Message) => boolean),
): Promise<Message> {
  const arrived = isIt && (await fetchMessages(channelId)).find(isIt)
  if (arrived) return arrived
  became.set(body.nonce, became.get(body.nonce) ?? null)
  return api.post(`/channels/${channelId}/${kind}`, body)
}

/**
 * The browser itself posts again when a connection ends before the answer, and not every server knows a nonce again: the
 * second message is taken back.
 */
export function isCopy({ id, nonce = '', channelId, author }: Message): boolean {
  // Everybody in the channel sees the nonce, and may send it again.
  if (author.id !== myId()) return false
  const first = became.get(nonce)
  if (first === null) became.set(nonce, id)
  if (!first || first === id) return false
  api.delete(`/channels/${channelId}/messages/${id}`).catch(() => {})
  return true
}

/** Whatever is posted now will be newer. */
export const newestId = (channelId: string): string =>
  useEntities.getState().channels[channelId]?.lastMessageId ?? '0'
