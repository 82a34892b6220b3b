import { compareIds } from '#shared/ids.ts'
import { callsPerson } from '#shared/mentions.ts'
import type { ReadState } from '#shared/protocol/records.ts'
import type { App } from '../core/app.ts'
import { entry } from '../core/data.ts'
import type { Account } from '../people/records.ts'
import type { StoredChannel } from '../servers/records.ts'
import { viewers } from '../servers/rights.ts'
import type { StoredMessage } from './records.ts'

export function readState(app: App, channel: StoredChannel, me: Account): ReadState {
  const lastRead = app.data.reads.get(me.id)?.get(channel.id) ?? null
  const unread = channel.messages.filter(({ id }) => !lastRead || compareIds(id, lastRead) > 0)
  return {
    channelId: channel.id,
    lastReadMessageId: lastRead,
    mentionCount: unread.filter((message) => mentions(channel, message, me)).length,
  }
}

/** Whether the message counts as a mention of the person: the rule by which clients count live messages too. */
export function mentions(channel: StoredChannel, message: StoredMessage, { id, settings }: Account): boolean {
  if (message.authorId === id || channel.kind === 'baladinha') return false
  return !channel.serverId || callsPerson(message, channel.serverId, id, settings)
}

/** Never moves back: several devices report what they read, in any order. */
export function markRead(app: App, channel: StoredChannel, me: Account, messageId: string): void {
  const reads = entry(app.data.reads, me.id, () => new Map())
  const before = reads.get(channel.id)
  if (before && compareIds(messageId, before) <= 0) return
  reads.set(channel.id, messageId)
  app.gateway.send(me.id, 'READ_STATE_UPDATE', readState(app, channel, me))
}

/**
 * Tells those whom the messages call how many there are now. The page knows no more than their number of what came before
 * it, and doesn't count what an edit has changed.
 */
export function recount(app: App, channel: StoredChannel, changed: StoredMessage[]): void {
  for (const id of viewers(app, channel)) {
    const reader = app.data.accounts.get(id)
    if (reader && changed.some((message) => mentions(channel, message, reader)))
      app.gateway.send(id, 'READ_STATE_UPDATE', readState(app, channel, reader))
  }
}
