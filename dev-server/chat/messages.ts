import { compareIds } from '#shared/ids.ts'
import {
  editMessageSchema,
  markReadSchema,
  messageHistorySchema,
  sendMessageSchema,
} from '#shared/protocol/requests/messages.ts'
import { EVERYONE_COOLDOWN_MS } from '#shared/rolls.ts'
import type { App } from '../core/app.ts'
import type { StoredChannel } from '../servers/records.ts'
import type { StoredMessage } from './records.ts'
import { previewLinks } from './embeds.ts'
import { check, Failure } from '../core/failure.ts'
import { record } from '../servers/membership.ts'
import { publicUser } from '../people/people.ts'
import { alreadySent, mentionsIn, messageChanged, messageIn, post, writableChannel } from './posting.ts'
import { markRead, recount } from './reading.ts'
import { channelFor, may, rightsInChannel, viewers } from '../servers/rights.ts'
import { messageView } from '../servers/views.ts'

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
    const files = [...new Set(attachmentIds)].map((id) => {
      const file = app.data.files.get(id)
      if (file?.ownerId !== me.id || file.messageId) {
        throw new Failure(400, 'Um dos arquivos não está mais disponível')
      }
      return file
    })
    if (stickerId && !app.data.stickers.has(stickerId))
      throw new Failure(404, 'Essa figurinha não existe mais')

    const audience = viewers(app, channel).filter((id) => id !== me.id)
    for (const { viewOnce } of files) if (viewOnce) viewOnce.audience = audience
    const message = post(app, channel, me.id, {
      content,
      nonce,
      stickerId,
      noEmbeds,
      replyToId,
      fileIds: files.map(({ id }) => id),
      mentionEveryone: callsEveryone(channel, me.id, content),
    })
    for (const file of files) Object.assign(file, { channelId: channel.id, messageId: message.id })
    previewLinks(app, channel, message)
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
    const before = { ...message }
    Object.assign(message, {
      content,
      mentions: mentionsIn(app, content),
      editedAt: new Date().toISOString(),
    })
    messageChanged(app, channel, message)
    recount(app, channel, [before, message])
    previewLinks(app, channel, message)
    return messageView(app, channel, message, me.id)
  })

  routes.delete('/channels/:channel/messages/:message', ({ me, params }) => {
    const channel = channelFor(app, params.channel, me.id)
    const message = messageIn(channel, params.message)
    if (message.authorId !== me.id) {
      if (!may(rightsInChannel(app, channel, me.id), 'MANAGE_MESSAGES')) {
        throw new Failure(403, 'Você só pode excluir as suas mensagens')
      }
      const server = app.data.servers.get(channel.serverId ?? '')
      const target = { id: message.id, name: publicUser(app, message.authorId).username }
      if (server) record(server, me.id, 'message.moderator_delete', target)
    }
    channel.messages.splice(channel.messages.indexOf(message), 1)
    app.gateway.send(viewers(app, channel), 'MESSAGE_DELETE', { channelId: channel.id, id: message.id })
    recount(app, channel, [message])
  })

  routes.get('/channels/:channel/pins', ({ me, params }) => {
    const channel = channelFor(app, params.channel, me.id)
    if (!may(rightsInChannel(app, channel, me.id), 'READ_MESSAGE_HISTORY')) return []
    const pinned = channel.messages.filter((message) => message.pinned).toReversed()
    return pinned.map((message) => messageView(app, channel, message, me.id))
  })

  for (const [method, pinned] of [['put', true] as const, ['delete', false] as const]) {
    routes[method]('/channels/:channel/pins/:message', ({ me, params }) => {
      const channel = writableChannel(app, params.channel, me)
      const message = messageIn(channel, params.message)
      if (message.pinned === pinned) return
      message.pinned = pinned
      messageChanged(app, channel, message)
    })
  }

  routes.post('/channels/:channel/read', ({ me, params, body }) => {
    const { messageId } = check(markReadSchema, body)
    markRead(app, channelFor(app, params.channel, me.id), me, messageId)
  })

  /** Too soon or without the right it is an ordinary word. */
  function callsEveryone(channel: StoredChannel, userId: string, content: string): boolean {
    if (!/@todos(?![\p{L}\d_])/iu.test(content) || !channel.serverId) return false
    if (!may(rightsInChannel(app, channel, userId), 'MENTION_EVERYONE')) return false
    const key = `${userId}:${channel.serverId}`
    if (Date.now() - (calledEveryone.get(key) ?? 0) < EVERYONE_COOLDOWN_MS) return false
    calledEveryone.set(key, Date.now())
    return true
  }
}
