import { compareIds } from '#shared/ids.ts'
import type { NotificationRecord } from '#shared/protocol/records.ts'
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

export function addNotice(notice: NotificationRecord): void {
  unread = [...unread, notice]
  count((now) => now + 1)
  readSeen()
}

export async function loadNotices(signal?: AbortSignal): Promise<NotificationRecord[]> {
  const list = await api.get(`/notifications?limit=${SHOWN}`, signal)
  unread = list.filter(({ readAt }) => readAt === null)
  // No event tells of those that were read on another computer.
  if (list.length < SHOWN) count(() => unread.length)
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
