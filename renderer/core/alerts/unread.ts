import { useMemo } from 'react'
import { compareIds } from '#shared/ids.ts'
import { PERMISSIONS } from '#shared/protocol/permissions.ts'
import type { Channel } from '#shared/protocol/records.ts'
import { isBaladinhaChannel, myChannelPermissions, permissionAllows } from '../entities/permissions.ts'
import { useEntities } from '../entities/store.ts'
import { useSession } from '../session/store.ts'

export interface Unread {
  unread: boolean
  mentions: number
}

export const mentionsOf = (channelId: string): number =>
  useEntities.getState().readStates[channelId]?.mentionCount ?? 0

const isVisible = (channelId: string) =>
  permissionAllows(myChannelPermissions(channelId), PERMISSIONS.VIEW_CHANNEL)

export function isChannelUnread(channel: Channel | undefined): boolean {
  if (!channel?.lastMessageId || isBaladinhaChannel(channel)) return false
  if (channel.type !== 'text' && channel.type !== 'dm') return false
  const read = useEntities.getState().readStates[channel.id]?.lastReadMessageId
  return !read || compareIds(channel.lastMessageId, read) > 0
}

export function useChannelUnread(channelId: string): Unread {
  return useEntities((s) => ({
    unread: isChannelUnread(s.channels[channelId]),
    mentions: mentionsOf(channelId),
  }))
}

/** Mutes silence the unread mark; mentions are counted all the same. */
export function serverUnread(serverId: string): Unread {
  const { channels, serverChannels } = useEntities.getState()
  const { mutedServerIds, mutedChannelIds } = useSession.getState().settings
  const muted = new Set(mutedChannelIds)
  const all: Unread = { unread: false, mentions: 0 }
  let quiet = mutedServerIds.includes(serverId)
  for (const channelId of serverChannels[serverId] ?? []) {
    const channel = channels[channelId]
    if (channel?.type !== 'text') continue
    const mentions = mentionsOf(channelId)
    const unread = !quiet && !muted.has(channelId) && isChannelUnread(channel)
    // Rights cost more than all the rest, and most channels have nothing to tell.
    if ((!mentions && !unread) || !isVisible(channelId)) continue
    all.mentions += mentions
    if (unread) all.unread = quiet = true
  }
  return all
}

export function useServerUnread(serverId: string): Unread {
  const revision = useEntities((s) => s.revisions[serverId])
  const muted = useSession((s) => s.settings.mutedServerIds.includes(serverId))
  const mutedChannelIds = useSession((s) => s.settings.mutedChannelIds)
  const userId = useSession((s) => s.user?.id)
  return useMemo(
    () => serverUnread(serverId),
    // eslint-disable-next-line react/exhaustive-deps -- read from the stores, which hold what is watched here
    [serverId, revision, muted, mutedChannelIds, userId],
  )
}

/** Conversations with mentions, newest message first. */
export function useMentionedDms(): string[] {
  return useEntities(({ dmOrder, channels }) =>
    dmOrder
      .filter((channelId) => mentionsOf(channelId) > 0)
      .sort((a, b) => compareIds(channels[b]?.lastMessageId, channels[a]?.lastMessageId)),
  )
}

/** A mention in such a channel stays off the taskbar. */
export function isMentionMuted(channelId: string): boolean {
  const channel = useEntities.getState().channels[channelId]
  if (!channel) return true
  if (channel.serverId === undefined) return false
  const { mutedServerIds, mutedChannelIds } = useSession.getState().settings
  return (
    isBaladinhaChannel(channel) ||
    mutedServerIds.includes(channel.serverId) ||
    mutedChannelIds.includes(channelId) ||
    !isVisible(channelId)
  )
}
