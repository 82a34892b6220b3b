import { useEffect, useState } from 'react'
import { isBaladinhaChannel } from '#core/entities/permissions.ts'
import { useEntities } from '#core/entities/store.ts'
import { isViewSeen, onSight } from '#core/ui/navigation/viewed-channel.ts'
import { compareIds } from '#shared/ids.ts'
import { markSeen } from '../read-marks.ts'
import { type ChannelHistory, useMessages } from '../store.ts'
import { countUpTo } from './shown-ids.ts'

const readUpTo = (channelId: string) =>
  useEntities.getState().readStates[channelId]?.lastReadMessageId ?? null

/** What was read before the list opened, if anything came after it. */
function unreadSince(channelId: string): string | null {
  const channel = useEntities.getState().channels[channelId]
  const read = readUpTo(channelId)
  return read && !isBaladinhaChannel(channel) && compareIds(channel?.lastMessageId, read) > 0 ? read : null
}

/** Marks the channel as read when somebody sits before the end of its list. */
export function markIfSeen(channelId: string, isAtEnd: boolean): void {
  if (isAtEnd && isViewSeen()) markSeen(channelId)
}

/**
 * Marks what is seen as read, and tells above which message "Novas mensagens" stands: the first one of somebody else that
 * came unseen.
 */
export function useUnreadMark(
  channelId: string,
  { ids, map, hasMoreBefore }: ChannelHistory,
  me: string | undefined,
  /** Whether the reader is at the end of the list. */
  atEnd: () => boolean,
): string | null {
  const [since, setSince] = useState(() => unreadSince(channelId))

  // On each change of the history: after a reconnection it counts as the present only once it has been checked.
  useEffect(() => markIfSeen(channelId, atEnd()))
  useEffect(
    () =>
      useMessages.subscribe((now, before) => {
        const newest = now.byChannel[channelId]?.ids.at(-1)
        if (newest === before.byChannel[channelId]?.ids.at(-1) || (atEnd() && isViewSeen())) return
        const read = readUpTo(channelId)
        // What stood under the old mark has been read; a new message begins a new stretch.
        if (read && compareIds(newest, read) > 0) setSince((old) => (compareIds(read, old) > 0 ? read : old))
      }),
    [channelId, atEnd],
  )
  useEffect(() => onSight(() => markIfSeen(channelId, atEnd())), [channelId, atEnd])

  if (since === null) return null
  let at = countUpTo(ids, since)
  // The first one may stand on a page that isn't loaded.
  if (at === 0 && hasMoreBefore) return null
  while (at < ids.length && map[ids[at]!]!.author.id === me) at++
  return ids[at] ?? null
}
