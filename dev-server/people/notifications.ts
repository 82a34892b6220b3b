/*
 * Keeps a list of notifications for each person, serves it, and decides who gets one for a new
 * message. `notifyMessage` picks the recipients and `notify` stores the record and sends it out.
 * Records hold IDs rather than text: the preview of a mention is made by `notificationView` on
 * each sending and each listing.
 */
import type { NotificationRecord, NotificationType } from '#shared/protocol/records.ts'
import type { App } from '../core/app.ts'
import { entry } from '../core/data.ts'
import { newId } from '../core/ids.ts'
import type { StoredChannel } from '../servers/records.ts'
import type { StoredMessage } from '../chat/records.ts'
import { found } from '../core/failure.ts'
import { viewers } from '../servers/rights.ts'
import { isBlocked } from './people.ts'

const PREVIEW_MAX = 120

export function notifications(app: App): void {
  const { routes } = app
  const listOf = (userId: string) => app.data.notifications.get(userId) ?? []
  // Keeps the time of the first reading: marking a record again changes nothing.
  const readNow = (record: NotificationRecord) => (record.readAt ??= new Date().toISOString())

  // The list is stored oldest first, so the newest are at its end: with five records and a limit
  // of 2, the fifth and then the fourth are returned. A limit of 0 becomes 50.
  routes.get('/notifications', ({ me, query }) =>
    listOf(me.id)
      .slice(-Math.min(100, Number(query.limit) || 50))
      .toReversed()
      .map((record) => notificationView(app, record)),
  )
  routes.post('/notifications/read-all', ({ me }) => listOf(me.id).forEach(readNow))
  routes.post('/notifications/:id/read', ({ me, params }) => {
    // Searched in the person's own list, so the ID of somebody else's notification counts as not
    // found.
    const record = listOf(me.id).find(({ id }) => id === params.id)
    readNow(found(record, 'Essa notificação não existe mais'))
  })
}

/** A mention is told as its message stands now: its author may have taken the words back. */
function notificationView(app: App, record: NotificationRecord): NotificationRecord {
  const { type, data } = record
  if (type !== 'mention') return record
  const message = app.data.channels
    .get(data.channelId ?? '')
    ?.messages.find(({ id }) => id === data.messageId)
  // Spoilers are replaced before the text is cut. The other way round, a cut inside a spoiler
  // would remove its closing bars and leave its words readable. `[^]` also matches line breaks.
  const preview = message
    ? message.content.replace(/\|\|[^]*?\|\|/g, '[spoiler]').slice(0, PREVIEW_MAX)
    : '(mensagem excluída)'
  return { ...record, data: { ...data, preview } }
}

/**
 * The record is stored without a preview; the one that is sent gets it from the view.
 */
export function notify(
  app: App,
  userId: string,
  type: NotificationType,
  data: NotificationRecord['data'],
): void {
  const record: NotificationRecord = {
    id: newId(),
    type,
    data,
    readAt: null,
    createdAt: new Date().toISOString(),
  }
  entry(app.data.notifications, userId, () => []).push(record)
  app.gateway.send(userId, 'NOTIFICATION_CREATE', notificationView(app, record))
}

/** Tells those whom a message names, and whoever missed a direct message. */
export function notifyMessage(app: App, channel: StoredChannel, message: StoredMessage): void {
  if (message.type === 'system') return
  const { authorId, id: messageId } = message
  const { id: channelId, serverId } = channel
  for (const userId of viewers(app, channel)) {
    // A block in either direction silences both mentions and direct messages.
    if (userId === authorId || isBlocked(app, userId, authorId)) continue
    if (!serverId) {
      // Who is connected sees the message itself; who isn't finds one notice for each conversation.
      const missed = app.data.notifications
        .get(userId)
        ?.some((old) => !old.readAt && old.data.channelId === channelId)
      if (!missed && !app.gateway.online(userId))
        notify(app, userId, 'dm', { authorId, channelId, messageId })
    } else if (message.mentions.includes(userId)) {
      notify(app, userId, 'mention', { authorId, channelId, messageId, serverId })
    }
  }
}
