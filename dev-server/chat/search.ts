/*
 * Answers a message search by scanning the channels held in memory, without an index. Channels are
 * narrowed first by the request's filters and the person's rights, then messages by type, author,
 * attachments and words. Hits are sorted by descending id before the page is cut.
 */
import { accentFold } from '#shared/accents.ts'
import { compareIds } from '#shared/ids.ts'
import { searchMessagesSchema } from '#shared/protocol/requests/messages.ts'
import type { App } from '../core/app.ts'
import type { StoredChannel } from '../servers/records.ts'
import { check } from '../core/failure.ts'
import { may, rightsInChannel } from '../servers/rights.ts'
import { messageView } from '../servers/views.ts'

/** Words without accents and case. */
const wordsOf = (text: string) =>
  accentFold(text)
    .split(/[^\p{L}\p{N}]+/u)
    .filter(Boolean)

export function search(app: App): void {
  app.routes.get('/search/messages', ({ me, query }) => {
    const { q, channelId, serverId, authorId, hasAttachment, before, limit } = check(
      searchMessagesSchema,
      query,
    )
    const wanted = wordsOf(q)
    const readable = (channel: StoredChannel) =>
      (!channelId || channel.id === channelId) &&
      (!serverId || channel.serverId === serverId) &&
      may(rightsInChannel(app, channel, me.id), 'VIEW_CHANNEL', 'READ_MESSAGE_HISTORY')

    const hits = [...app.data.channels.values()]
      .filter(readable)
      .flatMap((channel) => channel.messages.map((message) => ({ channel, message })))
      .filter(({ message }) => {
        if (message.type !== 'default' || (authorId && message.authorId !== authorId)) return false
        // `hasAttachment` is text: "true" wants messages with files, another value those without,
        // and leaving it out skips the filter.
        if (hasAttachment && message.fileIds.length > 0 !== (hasAttachment === 'true')) return false
        const words = wordsOf(
          [message.content, message.poll?.question, ...(message.poll?.options ?? [])].join(' '),
        )
        // Each wanted word must begin some word of the message, in any order: "caf bo" finds "Bom
        // café". A query of punctuation alone has no words, and `every` would then accept all
        // messages, hence the length check.
        return wanted.length > 0 && wanted.every((start) => words.some((word) => word.startsWith(start)))
      })
      .sort((a, b) => compareIds(b.message.id, a.message.id))
    // `before` is applied after the hits are collected, so `total` doesn't shrink from page to
    // page.
    const page = hits.filter(({ message }) => !before || compareIds(message.id, before) < 0).slice(0, limit)
    return {
      total: hits.length,
      messages: page.map(({ channel, message }) => messageView(app, channel, message, me.id)),
    }
  })
}
