import { useEntities } from '../entities/store.ts'
import { useSession } from '../session/store.ts'
import { afterBatch } from '../state/store.ts'
import { isChannelUnread, isMentionMuted, mentionsOf } from './unread.ts'

/** Channels with a message that notified and that is still unread. */
const alerts = new Set<string>()
let sent: number | null = null

/** What each server adds, until something in it changes. */
const serverCounts = new Map<string, { revision: number | undefined; count: number }>()

const audibleMentions = (channelIds: readonly string[]) =>
  channelIds.reduce((sum, id) => {
    const mentions = mentionsOf(id)
    return mentions && !isMentionMuted(id) ? sum + mentions : sum
  }, 0)

function serverMentions(serverId: string): number {
  const { revisions, serverChannels } = useEntities.getState()
  const known = serverCounts.get(serverId)
  if (known && known.revision === revisions[serverId]) return known.count
  const count = audibleMentions(serverChannels[serverId] ?? [])
  serverCounts.set(serverId, { revision: revisions[serverId], count })
  return count
}

/** What the taskbar shows: mentions, and one for each channel that notified without any. */
export function countBadge(): number {
  const { servers, dmOrder, channels } = useEntities.getState()
  let count = audibleMentions(dmOrder)
  for (const serverId in servers) count += serverMentions(serverId)
  for (const channelId of alerts) {
    if (!isChannelUnread(channels[channelId])) alerts.delete(channelId)
    else if (!mentionsOf(channelId) && !isMentionMuted(channelId)) count++
  }
  return count
}

export function refreshBadge(): void {
  const count = countBadge()
  if (count === sent) return
  sent = count
  talvio.setBadge(count).catch(() => {})
}

export function flagChannelAlert(channelId: string): void {
  alerts.add(channelId)
  afterBatch(refreshBadge)
}

export function watchBadge(): void {
  refreshBadge()
  useEntities.subscribe((state, before) => {
    if (state.revisions !== before.revisions || state.channels !== before.channels) refreshBadge()
  })
  useSession.subscribe((state, before) => {
    if (state.settings === before.settings && state.user?.id === before.user?.id) return
    serverCounts.clear()
    refreshBadge()
  })
}
