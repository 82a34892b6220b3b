import { compareIds } from '#shared/ids.ts'
import type { NotificationRecord, NotificationType } from '#shared/protocol/records.ts'
import { useEntities } from '../entities/store.ts'
import { api } from '../net/api.ts'
import { useSession } from '../session/store.ts'

const SHOWN = 50

/** The unread ones that are known here: who reads a message where it stands has read its notice, too. */
let unread: readonly NotificationRecord[] = []

export const forgetNotices = (): void => void (unread = [])

const count = (change: (unread: number) => number) =>
  useSession.setState(({ unreadNotifications }) => ({
    unreadNotifications: Math.max(0, change(unreadNotifications)),
  }))

const isSeen = ({ data: { channelId = '', messageId } }: NotificationRecord) =>
  messageId !== undefined &&
  compareIds(useEntities.getState().readStates[channelId]?.lastReadMessageId, messageId) >= 0

export function readNotice({ id }: NotificationRecord): void {
  void api.post(`/notifications/${id}/read`).catch(() => {})
  unread = unread.filter((notice) => notice.id !== id)
  count((now) => now - 1)
}

const readSeen = () => unread.filter(isSeen).forEach(readNotice)

/** What somebody asked for has been answered, or taken back: it is no news any more. */
export const settleNotices = (about: NotificationType, userId: string): void =>
  unread.filter(({ type, data }) => type === about && data.userId === userId).forEach(readNotice)

export function addNotice(notice: NotificationRecord): void {
  unread = [...unread, notice]
  count((now) => now + 1)
  readSeen()
}

export async function loadNotices(signal?: AbortSignal): Promise<NotificationRecord[]> {
  const before = unread
  const list = await api.get(`/notifications?limit=${SHOWN}`, signal)
  if (unread !== before) {
    // It may not know of what came or was read meanwhile.
    void loadNotices().catch(() => {})
    return list
  }
  unread = list.filter(({ readAt }) => readAt === null)
  // No event tells of those that were read on another computer. Behind a full list there may be more unread ones.
  const readElsewhere = before.filter(({ id }) => list.find((notice) => notice.id === id)?.readAt)
  count((now) => (list.length < SHOWN ? unread.length : now - readElsewhere.length))
  readSeen()
  return list
}

export async function readAllNotices(): Promise<void> {
  await api.post('/notifications/read-all').catch(() => {})
  forgetNotices()
  count(() => 0)
}

// What is read is noted in place.
useEntities.subscribe(({ revisions }, before) => {
  if (revisions !== before.revisions) readSeen()
})
