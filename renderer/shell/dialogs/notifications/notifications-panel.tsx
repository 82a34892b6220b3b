import { loadNotices, readAllNotices, readNotice } from '#core/alerts/notices.ts'
import { useEntities } from '#core/entities/store.ts'
import { fetchUserOnce } from '#core/people/fetch-user.ts'
import { formatWhen } from '#core/text/dates.ts'
import { displayName } from '#core/text/names.ts'
import { UserAvatar } from '#core/ui/people/avatar.tsx'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { EmptyState } from '#core/ui/loading/empty-state.tsx'
import { Loaded } from '#core/ui/loading/loaded.tsx'
import { Popover } from '#core/ui/layers/popover.tsx'
import { openModal, useUi } from '#core/ui/store.ts'
import { useLoad } from '#core/ui/loading/use-load.ts'
import { jumpToMessage, markdownContext, useMentionedNames } from '#features/chat/index.ts'
import type { NotificationRecord } from '#shared/protocol/records.ts'
import { notificationText, personOf } from './notification-texts.ts'
import './notifications-panel.css'

interface NotificationsPanelProps {
  anchor: Element
  onClose: () => void
}

async function loadNotifications(signal: AbortSignal): Promise<NotificationRecord[]> {
  const list = await loadNotices(signal)
  const { users } = useEntities.getState()
  for (const id of list.map(personOf)) if (id !== undefined && !users[id]) void fetchUserOnce(id)
  return list
}

export function NotificationsPanel({ anchor, onClose }: NotificationsPanelProps) {
  const list = useLoad(loadNotifications, [])
  const readAll = async () => {
    await readAllNotices()
    const readAt = new Date().toISOString()
    list.set((rows) => rows.map((row) => ({ ...row, readAt: row.readAt ?? readAt })))
  }
  const choose = (row: NotificationRecord) => {
    if (!row.readAt) readNotice(row)
    onClose()
    follow(row)
  }
  return (
    <Popover
      anchor={anchor}
      align="end"
      className="notifications-panel"
      label="Notificações"
      onClose={onClose}
    >
      <header>
        <h2 className="grow">Notificações</h2>
        <BusyButton className="btn sm ghost" onClick={readAll}>
          Marcar todas como lidas
        </BusyButton>
      </header>
      <Loaded from={list} empty={<EmptyState mascot="feliz" title="Tudo em dia" />}>
        {(rows) => rows.map((row) => <NotificationRow key={row.id} row={row} onChoose={() => choose(row)} />)}
      </Loaded>
    </Popover>
  )
}

function NotificationRow({ row, onChoose }: { row: NotificationRecord; onChoose: () => void }) {
  const user = useEntities((s) => s.users[personOf(row) ?? ''])
  const { preview = '', serverId } = row.data
  useMentionedNames(preview, markdownContext(serverId).resolveUser)
  return (
    <button
      type="button"
      className="notification-row"
      data-unread={row.readAt === null || undefined}
      aria-description={row.readAt === null ? 'Não lida' : undefined}
      onClick={onChoose}
    >
      <UserAvatar user={user} size={32} />
      <span className="grow">
        {notificationText(row, displayName(user))}
        <small>{formatWhen(row.createdAt)}</small>
      </span>
    </button>
  )
}

/** Goes to what a notification is about. */
function follow({ type, data }: NotificationRecord): void {
  const { navigate } = useUi.getState()
  if (type === 'friend_request') navigate({ kind: 'home', tab: 'pending' })
  if (type === 'friend_accept') navigate({ kind: 'home', tab: 'all' })
  if (type === 'pet_trade') openModal({ kind: 'pet', tab: 'style', section: 'furniture/trades' })
  if (type === 'pet_love') openModal({ kind: 'pet', tab: 'visit' })
  const { channelId, messageId = '', serverId, authorId } = data
  if ((type !== 'mention' && type !== 'dm') || !channelId) return
  void jumpToMessage({ id: messageId, channelId, serverId, author: authorId ? { id: authorId } : null })
}
