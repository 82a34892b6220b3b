import { myId } from '#core/session/store.ts'
import { batch, createStore, writable } from '#core/state/store.ts'
import { compareIds } from '#shared/ids.ts'
import type { Attachment, Message, Poll } from '#shared/protocol/records.ts'
import { noteChange } from './changes.ts'

/** Which page a history asked for last. */
export type HistoryPage = 'newest' | 'older' | 'newer'

/** What is loaded of one channel: a stretch of its messages without a hole. */
export interface ChannelHistory {
  /** The keys of `map`, oldest first. */
  ids: string[]
  map: Record<string, Message>
  hasMoreBefore: boolean
  /** The stretch ends before the present. New messages are not added to it and nothing in it counts as read. */
  hasMoreAfter: boolean
  loading: boolean
  /** At least one page has come. */
  loaded: boolean
  /** Why the last page could not be loaded. */
  error: string | null
  /** The page that `loading` and `error` speak of. */
  page: HistoryPage
  /** Changes when the stretch is replaced by another one. */
  era: number
}

/** A message on its way to the server. */
export interface PendingSend {
  /** Names the message before it has an id; sent along, and the same at every try. */
  nonce: string
  channelId: string
  /** With mentions as `<@id>`. */
  content: string
  replyToId: string | null
  files: File[]
  /** The uploaded files; kept, so that another try needn't upload again. */
  attachments: Attachment[]
  viewOnce?: boolean
  /** For each of `files`, whether it goes as a spoiler. */
  spoilers?: boolean[]
  voice?: { ms: number; wave: string }
  noEmbeds?: boolean
  stickerId: string | null
  /** A poll or a draw: who asked for it has the text, and hears of a failure. */
  asked?: boolean
  /** The channel's newest message when this one was first posted: whatever became of it came later. */
  postedAfter?: string
  status: 'sending' | 'uploading' | 'failed'
  /** Of the upload, from 0 to 1. */
  progress: number
  error?: string
  createdAt: number
}

export interface PollUpdate {
  channelId: string
  messageId: string
  voters: number
  options: { id: number; votes: number }[]
  userId: string
  userVotes: number[]
}

export interface AttachmentView {
  channelId: string
  messageId: string
  attachmentId: string
  userId: string
  views: number
  expired: boolean
}

interface MergeOptions {
  /** Drops what was loaded before. */
  replace?: boolean
  /** Drops what is older than this message. */
  from?: string
  hasMoreBefore?: boolean
  hasMoreAfter?: boolean
}

interface MessageState {
  /** Only channels that were opened have a history. */
  byChannel: Record<string, ChannelHistory>
  /** By nonce, in the order in which they were sent. */
  pending: Record<string, PendingSend>
  /** The newest message that the user made without a pending row, such as a poll. */
  madeId: string | null

  ensure: (channelId: string) => ChannelHistory
  setLoading: (channelId: string, loading: boolean, error?: string | null, page?: HistoryPage) => void
  merge: (channelId: string, messages: readonly Message[], options?: MergeOptions) => void
  add: (message: Message) => void
  update: (message: Message) => void
  remove: (channelId: string, ids: readonly string[]) => void
  reaction: (channelId: string, messageId: string, emoji: string, delta: 1 | -1, mine: boolean) => void
  pollUpdate: (event: PollUpdate, myId: string | undefined) => void
  attachmentViewed: (event: AttachmentView, myId: string | undefined) => void
  setPending: (entry: PendingSend) => void
  removePending: (nonce: string) => void
  clearChannel: (channelId: string) => void
  clearAll: () => void
}

export const emptyChannelHistory: ChannelHistory = {
  ids: [],
  map: {},
  hasMoreBefore: true,
  hasMoreAfter: false,
  loading: false,
  loaded: false,
  error: null,
  page: 'newest',
  era: 0,
}

export const sortedMessageIds = (map: Record<string, Message>): string[] => Object.keys(map).sort(compareIds)

let eras = 0

/** Deleted messages don't come back, not even with a slow answer to their sending. */
const deleted = new Set<string>()

function without<T>(map: Record<string, T>, keys: readonly string[]): Record<string, T> {
  const copy = { ...map }
  for (const key of keys) delete copy[key]
  return copy
}

export const isMineSince = ({ author, id }: Message, after: string): boolean =>
  author?.id === myId() && compareIds(id, after) > 0

/** Whether this is what became of a send. Pages of history needn't tell the nonce. */
export function isSent(entry: PendingSend, message: Message): boolean {
  const { nonce, channelId, content, stickerId, attachments, postedAfter } = entry
  if (message.nonce) return message.nonce === nonce
  return (
    postedAfter !== undefined &&
    message.channelId === channelId &&
    isMineSince(message, postedAfter) &&
    message.content.trim() === content.trim() &&
    (message.sticker?.id ?? null) === stickerId &&
    attachments.every(({ id }) => message.attachments.some((file) => file.id === id))
  )
}

/** The answer, the echo and a page each confirm a send: whatever comes first takes its pending entry away. */
function unconfirmed(
  pending: MessageState['pending'],
  messages: readonly Message[],
): MessageState['pending'] {
  const confirmed = Object.values(pending).filter((entry) =>
    messages.some((message) => isSent(entry, message)),
  )
  const nonces = confirmed.map(({ nonce }) => nonce)
  return nonces.length ? without(pending, nonces) : pending
}

function votesOf(poll: Poll, event: PollUpdate, myId: string | undefined): Poll {
  const votes = new Map(event.options.map((option) => [option.id, option.votes]))
  return {
    ...poll,
    voters: event.voters,
    options: poll.options.map((option) => ({ ...option, votes: votes.get(option.id) ?? option.votes })),
    myVotes: event.userId === myId ? event.userVotes : poll.myVotes,
  }
}

type Quote = NonNullable<Message['replyTo']>

/** Each answer quotes what it answers, as that was when the answer was written. */
function requoted(
  map: ChannelHistory['map'],
  isMeant: (quote: Quote) => boolean,
  changes: Partial<Quote>,
): ChannelHistory['map'] {
  const answers = Object.values(map).filter(({ replyTo }) => replyTo && !replyTo.deleted && isMeant(replyTo))
  if (!answers.length) return map
  const copy = { ...map }
  for (const message of answers)
    copy[message.id] = { ...message, replyTo: { ...message.replyTo!, ...changes } }
  return copy
}

export const useMessages = createStore<MessageState>((set, get) => {
  const put = (channelId: string, changes: Partial<ChannelHistory>) =>
    set(({ byChannel }) => ({
      byChannel: {
        ...byChannel,
        [channelId]: { ...(byChannel[channelId] ?? emptyChannelHistory), ...changes },
      },
    }))

  const change = (channelId: string, messageId: string, edit: (message: Message) => Message) => {
    const history = get().byChannel[channelId]
    const message = history?.map[messageId]
    if (!message) return
    const edited = edit(message)
    if (edited !== message) put(channelId, { map: { ...history.map, [messageId]: edited } })
  }

  return {
    byChannel: {},
    pending: {},
    madeId: null,

    ensure: (channelId) => get().byChannel[channelId] ?? emptyChannelHistory,

    setLoading: (channelId, loading, error = null, page = get().ensure(channelId).page) =>
      put(channelId, { loading, error, page }),

    merge(channelId, messages, { replace, from, hasMoreBefore, hasMoreAfter } = {}) {
      const base = replace ? { ...emptyChannelHistory, era: ++eras } : get().ensure(channelId)
      const dropped = from ? base.ids.filter((id) => compareIds(id, from) < 0) : []
      const map = without(base.map, dropped)
      for (const message of messages) map[message.id] = message
      batch(() => {
        put(channelId, {
          ...base,
          map,
          ids: sortedMessageIds(map),
          loaded: true,
          loading: false,
          error: null,
          hasMoreBefore: hasMoreBefore ?? base.hasMoreBefore,
          hasMoreAfter: hasMoreAfter ?? base.hasMoreAfter,
        })
        set(({ pending }) => ({ pending: unconfirmed(pending, messages) }))
      })
    },

    add(message) {
      noteChange(message.channelId, () => get().add(message))
      if (message.nonce) get().removePending(message.nonce)
      const history = get().byChannel[message.channelId]
      if (!history?.loaded || history.hasMoreAfter || history.map[message.id]) return
      if (deleted.has(message.id)) return
      const { ids, hasMoreBefore } = history
      const isNewest = !ids.length || compareIds(message.id, ids.at(-1)) > 0
      // Before the stretch there may be others that aren't loaded; scrolling up brings them all.
      if (!isNewest && hasMoreBefore && compareIds(message.id, ids[0]) < 0) return
      const map = writable(history.map)
      map[message.id] = message
      put(message.channelId, { map, ids: isNewest ? [...ids, message.id] : sortedMessageIds(map) })
    },

    update(message) {
      noteChange(message.channelId, () => get().update(message))
      change(message.channelId, message.id, (stored) => {
        // The answer to an edit may come after the news of a later one.
        if ((message.editedAt ?? '') < (stored.editedAt ?? '')) return stored
        // Others' copies don't know the reader's own reactions, votes and views: those have events of their own.
        return {
          ...message,
          reactions: stored.reactions,
          poll: stored.poll ?? message.poll,
          attachments: message.attachments.map((attachment) => {
            const viewOnce = stored.attachments.find(({ id }) => id === attachment.id)?.viewOnce
            return viewOnce ? { ...attachment, viewOnce } : attachment
          }),
        }
      })
      const history = get().byChannel[message.channelId]
      if (!history) return
      const { content } = history.map[message.id] ?? message
      const isMeant = (quote: Quote) => quote.id === message.id && quote.content !== content
      const map = requoted(history.map, isMeant, { content })
      if (map !== history.map) put(message.channelId, { map })
    },

    remove(channelId, ids) {
      noteChange(channelId, () => get().remove(channelId, ids))
      for (const id of ids) deleted.add(id)
      const history = get().byChannel[channelId]
      if (!history) return
      const gone = new Set(ids)
      const left = ids.some((id) => history.map[id]) ? without(history.map, ids) : history.map
      const map = requoted(left, ({ id }) => gone.has(id), { deleted: true, content: null, author: null })
      if (map !== history.map) put(channelId, { map, ids: history.ids.filter((id) => !gone.has(id)) })
    },

    reaction(channelId, messageId, emoji, delta, mine) {
      // Of the user's own reaction a page tells whether it knows it; of the others' it has only the number.
      noteChange(channelId, mine ? () => get().reaction(channelId, messageId, emoji, delta, mine) : null)
      change(channelId, messageId, (message) => {
        const entry = message.reactions.find((reaction) => reaction.emoji === emoji)
        if (mine && (entry?.me ?? false) === delta > 0) return message
        if (!entry)
          return delta < 0
            ? message
            : { ...message, reactions: [...message.reactions, { emoji, count: 1, me: mine }] }
        const next = { emoji, count: entry.count + delta, me: mine ? delta > 0 : entry.me }
        return {
          ...message,
          reactions: message.reactions.flatMap((reaction) =>
            reaction !== entry ? reaction : next.count > 0 ? next : [],
          ),
        }
      })
    },

    pollUpdate(event, myId) {
      noteChange(event.channelId, () => get().pollUpdate(event, myId))
      change(event.channelId, event.messageId, (message) =>
        message.poll ? { ...message, poll: votesOf(message.poll, event, myId) } : message,
      )
    },

    attachmentViewed(event, myId) {
      const { channelId, messageId, attachmentId, userId, views, expired } = event
      noteChange(channelId, () => get().attachmentViewed(event, myId))
      change(channelId, messageId, (message) => {
        const iAmAuthor = message.author.id === myId
        const attachments = message.attachments.map((attachment) => {
          const before = attachment.viewOnce
          if (attachment.id !== attachmentId || !before) return attachment
          const opened = before.opened || userId === myId || iAmAuthor
          return { ...attachment, viewOnce: { opened, views: iAmAuthor ? views : before.views, expired } }
        })
        return { ...message, attachments }
      })
    },

    setPending: (entry) => set(({ pending }) => ({ pending: { ...pending, [entry.nonce]: entry } })),

    removePending(nonce) {
      const { pending } = get()
      if (Object.hasOwn(pending, nonce)) set({ pending: without(pending, [nonce]) })
    },

    clearChannel(channelId) {
      const { byChannel } = get()
      if (byChannel[channelId]) set({ byChannel: without(byChannel, [channelId]) })
    },

    clearAll() {
      deleted.clear()
      set({ byChannel: {}, pending: {}, madeId: null })
    },
  }
})

/** The message as the store holds it now, where it is loaded. */
export const storedMessage = (message: Pick<Message, 'channelId' | 'id'>): Message | undefined =>
  useMessages.getState().byChannel[message.channelId]?.map[message.id]
