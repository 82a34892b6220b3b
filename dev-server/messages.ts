import {
  editMessageSchema,
  markReadSchema,
  messageHistorySchema,
  sendMessageSchema,
} from '#shared/protocol/requests/messages.ts'
import type { App } from './app.ts'
import { compareIds, entry, newId, type Account, type StoredChannel, type StoredMessage } from './data.ts'
import { check, Failure, found } from './failure.ts'
import { isBlocked, partnerIn } from './people.ts'
import { readState } from './ready.ts'
import { channelFor, may, rightsInChannel, viewers } from './rights.ts'
import { channelView, messageView } from './views.ts'

const EVERYONE_COOLDOWN_MS = 5 * 60_000

export function messages(app: App): void {
  const { routes } = app
  /** When each person last called everybody of a server. */
  const calledEveryone = new Map<string, number>()

  routes.get('/channels/:channel/messages', ({ me, params, query }) => {
    const { before, after, around, limit } = check(messageHistorySchema, query)
    const channel = channelFor(app, params.channel, me.id)
    if (!may(rightsInChannel(app, channel, me.id), 'READ_MESSAGE_HISTORY')) return []
    const all = channel.messages
    let page: StoredMessage[]
    if (around) {
      const at = all.findIndex(({ id }) => compareIds(id, around) >= 0)
      const from = Math.max(0, (at < 0 ? all.length : at) - Math.floor(limit / 2))
      page = all.slice(from, from + limit)
    } else if (after) {
      page = all.filter(({ id }) => compareIds(id, after) > 0).slice(0, limit)
    } else {
      page = all.filter(({ id }) => !before || compareIds(id, before) < 0).slice(-limit)
    }
    return page.toReversed().map((message) => messageView(app, channel, message, me.id))
  })

  routes.post('/channels/:channel/messages', ({ me, params, body }) => {
    const channel = writableChannel(app, params.channel, me)
    const { content, replyToId, attachmentIds, nonce, stickerId, noEmbeds } = check(sendMessageSchema, body)
    const sent = alreadySent(channel, me.id, nonce)
    if (sent) return messageView(app, channel, sent, me.id)

    if (attachmentIds.length > 0 && !may(rightsInChannel(app, channel, me.id), 'ATTACH_FILES')) {
      throw new Failure(403, 'Você não pode enviar arquivos neste canal')
    }
    const files = attachmentIds.map((id) => {
      const file = app.data.files.get(id)
      if (file?.ownerId !== me.id || file.messageId)
        throw new Failure(400, 'Um dos arquivos não está mais disponível')
      return file
    })
    if (stickerId && !app.data.stickers.has(stickerId))
      throw new Failure(404, 'Essa figurinha não existe mais')

    const message = post(app, channel, me.id, {
      content,
      nonce,
      noEmbeds,
      stickerId,
      replyToId: channel.messages.some(({ id }) => id === replyToId) ? replyToId : null,
      fileIds: attachmentIds,
      mentionEveryone: mayCallEveryone(channel, me.id, content),
    })
    for (const file of files) Object.assign(file, { channelId: channel.id, messageId: message.id })
    return messageView(app, channel, message, me.id)
  })

  routes.patch('/channels/:channel/messages/:message', ({ me, params, body }) => {
    const channel = channelFor(app, params.channel, me.id)
    const message = messageIn(channel, params.message)
    const { content } = check(editMessageSchema, body)
    if (message.authorId !== me.id || message.type !== 'default') {
      throw new Failure(403, 'Só quem escreveu pode editar a mensagem')
    }
    if (message.poll || message.stickerId || message.roll || message.music) {
      throw new Failure(400, 'Esta mensagem não pode ser editada')
    }
    Object.assign(message, {
      content,
      mentions: mentionsIn(app, content),
      editedAt: new Date().toISOString(),
    })
    messageChanged(app, channel, message)
    return messageView(app, channel, message, me.id)
  })

  routes.delete('/channels/:channel/messages/:message', ({ me, params }) => {
    const channel = channelFor(app, params.channel, me.id)
    const message = messageIn(channel, params.message)
    if (message.authorId !== me.id && !may(rightsInChannel(app, channel, me.id), 'MANAGE_MESSAGES')) {
      throw new Failure(403, 'Você só pode excluir as suas mensagens')
    }
    channel.messages.splice(channel.messages.indexOf(message), 1)
    app.gateway.send(viewers(app, channel), 'MESSAGE_DELETE', { channelId: channel.id, id: message.id })
  })

  routes.post('/channels/:channel/read', ({ me, params, body }) => {
    const { messageId } = check(markReadSchema, body)
    markRead(app, channelFor(app, params.channel, me.id), me, messageId)
  })

  function mayCallEveryone(channel: StoredChannel, userId: string, content: string): boolean {
    if (!/@todos\b/i.test(content) || !channel.serverId) return false
    if (!may(rightsInChannel(app, channel, userId), 'MENTION_EVERYONE')) return false
    const key = `${userId}:${channel.serverId}`
    if (Date.now() - (calledEveryone.get(key) ?? 0) < EVERYONE_COOLDOWN_MS) return false
    calledEveryone.set(key, Date.now())
    return true
  }
}

/** A channel in which the person may write now. */
export function writableChannel(app: App, id: string, me: Account): StoredChannel {
  const channel = channelFor(app, id, me.id, 'SEND_MESSAGES')
  if (channel.type === 'category') throw new Failure(400, 'Não dá para escrever em uma categoria')
  const partner = partnerIn(channel, me.id)
  if (partner && isBlocked(app, me.id, partner)) {
    throw new Failure(403, 'Vocês não podem trocar mensagens enquanto houver um bloqueio')
  }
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
    ...fields,
  }
  channel.messages.push(message)
  reopen(app, channel)
  const readers = viewers(app, channel)
  app.gateway.send(readers, 'MESSAGE_CREATE', (reader: string) => messageView(app, channel, message, reader))
  const author = app.data.accounts.get(authorId)
  if (author) markRead(app, channel, author, message.id)
  return message
}

/** A closed conversation comes back with its next message: an unknown channel would swallow it. */
export function reopen(app: App, channel: StoredChannel): void {
  for (const id of channel.people ?? []) {
    if (channel.openFor?.has(id)) continue
    channel.openFor?.add(id)
    app.gateway.send(id, 'DM_CREATE', channelView(app, channel, id))
  }
}

export function messageChanged(app: App, channel: StoredChannel, message: StoredMessage): void {
  app.gateway.send(viewers(app, channel), 'MESSAGE_UPDATE', (reader: string) =>
    messageView(app, channel, message, reader),
  )
}

function mentionsIn(app: App, content: string): string[] {
  const ids = [...content.matchAll(/<@(\d{1,20})>/g)].map(([, id]) => id)
  return [...new Set(ids)].filter((id) => app.data.accounts.has(id))
}

/** Never moves back: several devices report what they read, in any order. */
export function markRead(app: App, channel: StoredChannel, me: Account, messageId: string): void {
  const reads = entry(app.data.reads, me.id, () => new Map())
  const before = reads.get(channel.id)
  if (before && compareIds(messageId, before) <= 0) return
  reads.set(channel.id, messageId)
  app.gateway.send(me.id, 'READ_STATE_UPDATE', readState(app, channel, me))
}
