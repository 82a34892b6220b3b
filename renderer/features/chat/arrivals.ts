import { isChannelUnread } from '#core/alerts/unread.ts'
import { useEntities } from '#core/entities/store.ts'
import { compareIds } from '#shared/ids.ts'

interface Arrival {
  /** The channel's newest message until then. */
  before: string | null
  /** Whether it was counted as a mention. */
  mention: boolean
  gone?: boolean
}

/** A channel may stay unread for days. */
const KEPT = 200

/** What came since each channel was last read, by id, oldest first. */
const arrivals = new Map<string, Map<string, Arrival>>()

/** Call it before the message counts as the channel's newest. */
export function noteArrival(channelId: string, messageId: string, mention: boolean): void {
  const channel = useEntities.getState().channels[channelId]
  if (!channel || channel.lastMessageId === messageId) return
  const known = (isChannelUnread(channel) && arrivals.get(channelId)) || new Map<string, Arrival>()
  arrivals.set(channelId, known.set(messageId, { before: channel.lastMessageId, mention }))
  if (known.size > KEPT) known.delete(known.keys().next().value!)
}

/** Nobody can read a deleted message: it takes its mention along, and the unread mark when nothing else is unread. */
export function takeBack(channelId: string, messageIds: readonly string[]): void {
  const { channels, readStates, setReadState } = useEntities.getState()
  const known = arrivals.get(channelId)
  const lastMessageId = channels[channelId]?.lastMessageId ?? null
  const read = readStates[channelId] ?? { channelId, lastReadMessageId: null, mentionCount: 0 }
  const isUnread = (id: string | null) => compareIds(id, read.lastReadMessageId) > 0
  let mentions = read.mentionCount
  for (const id of messageIds) {
    const arrival = known?.get(id)
    if (!arrival || arrival.gone) continue
    arrival.gone = true
    if (arrival.mention && isUnread(id)) mentions--
  }

  let newest = lastMessageId
  while (newest && isUnread(newest) && known?.get(newest)?.gone) newest = known.get(newest)!.before
  if (!isUnread(newest) && isUnread(lastMessageId))
    setReadState({ channelId, lastReadMessageId: lastMessageId, mentionCount: 0 })
  else if (mentions !== read.mentionCount) setReadState({ ...read, mentionCount: Math.max(0, mentions) })
}

export const forgetArrivals = (): void => arrivals.clear()
