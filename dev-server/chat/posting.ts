/*
 * Holds the steps that routes share when they write messages: checking that a person may write,
 * finding a message, recognising a repeated send, and storing and announcing a new message. A
 * route calls `writableChannel` first, then `alreadySent`, and `post` only if that finds nothing,
 * because `post` itself checks neither rights nor nonces. Messages are appended to the channel's
 * own array.
 */
import type { App } from '../core/app.ts'
import { newId } from '../core/ids.ts'
import type { Account } from '../people/records.ts'
import type { StoredChannel } from '../servers/records.ts'
import type { StoredMessage } from './records.ts'
import { Failure, found } from '../core/failure.ts'
import { notifyMessage } from '../people/notifications.ts'
import { acceptsDms, isBlocked, partnerIn, refuseUnwelcome } from '../people/people.ts'
import { markRead } from './reading.ts'
import { channelFor, viewers } from '../servers/rights.ts'
import { channelView, messageView } from '../servers/views.ts'

/** A channel in which the person may write now. */
export function writableChannel(app: App, id: string, me: Account): StoredChannel {
  const channel = channelFor(app, id, me.id, 'SEND_MESSAGES')
  if (channel.type === 'category') throw new Failure(400, 'Não dá para escrever em uma categoria')
  const partner = partnerIn(channel, me.id)
  if (partner && isBlocked(app, me.id, partner)) {
    throw new Failure(403, 'Vocês não podem trocar mensagens enquanto houver um bloqueio')
  }
  refuseUnwelcome(app, channel, me.id)
  return channel
}

export function messageIn(channel: StoredChannel, id: string): StoredMessage {
  return found(
    channel.messages.find((message) => message.id === id),
    'Essa mensagem não existe mais',
  )
}

/** The message of a send that is tried again after its answer was lost. */
export function alreadySent(
  channel: StoredChannel,
  userId: string,
  nonce?: string,
): StoredMessage | undefined {
  // A send without a nonce must not be compared, or it would match the author's last message that
  // has none either. The author is part of the match, so two people may use the same nonce.
  return nonce
    ? channel.messages.findLast((message) => message.nonce === nonce && message.authorId === userId)
    : undefined
}

/** Puts a message into a channel and tells everybody who sees it. */
export function post(
  app: App,
  channel: StoredChannel,
  authorId: string,
  fields: Partial<StoredMessage>,
): StoredMessage {
  const content = fields.content ?? ''
  const partner = partnerIn(channel, authorId)
  // `fields` is spread last, so whatever the caller passes wins over the defaults above it.
  const message: StoredMessage = {
    id: newId(),
    authorId,
    type: 'default',
    content,
    createdAt: new Date().toISOString(),
    pinned: false,
    mentions: fields.type === 'system' ? [] : mentionsIn(app, content),
    mentionEveryone: false,
    fileIds: [],
    reactions: [],
    wantsAnswer: partner !== undefined && !acceptsDms(app, authorId, partner),
    ...fields,
  }
  channel.messages.push(message)
  // Has to come before MESSAGE_CREATE, so that a person who closed the conversation learns of the
  // channel before its message.
  reopen(app, channel)
  const readers = viewers(app, channel)
  app.gateway.send(readers, 'MESSAGE_CREATE', (reader: string) => messageView(app, channel, message, reader))
  const author = app.data.accounts.get(authorId)
  // Moves the author's read mark onto the new message, so everything before it in the channel
  // counts as read too.
  if (author) markRead(app, channel, author, message.id)
  notifyMessage(app, channel, message)
  return message
}

/** A closed conversation comes back with its next message: an unknown channel would swallow it. */
export function reopen(app: App, channel: StoredChannel): void {
  // Channels without `people` are left alone. Those already in `openFor` are skipped, so an open
  // conversation isn't announced again.
  for (const id of channel.people ?? []) {
    if (channel.openFor?.has(id)) continue
    channel.openFor?.add(id)
    app.gateway.send(id, 'DM_CREATE', channelView(app, channel, id))
  }
}

export function messageChanged(app: App, channel: StoredChannel, message: StoredMessage): void {
  // The view is built once per reader, since `messageView` depends on who looks.
  app.gateway.send(viewers(app, channel), 'MESSAGE_UPDATE', (reader: string) =>
    messageView(app, channel, message, reader),
  )
}

export function mentionsIn(app: App, content: string): string[] {
  const ids = [...content.matchAll(/<@(\d{1,20})>/g)].map(([, id]) => id)
  return [...new Set(ids)].filter((id) => app.data.accounts.has(id))
}
