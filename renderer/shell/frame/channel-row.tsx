import { useChannelUnread } from '#core/alerts/unread.ts'
import { permissionAllows, useChannelPermissions } from '#core/entities/permissions.ts'
import { CountBadge } from '#core/ui/count-badge.tsx'
import { Icon } from '#core/ui/icon.tsx'
import { menuAt } from '#core/ui/menu-at.ts'
import { openModal } from '#core/ui/store.ts'
import { PERMISSIONS } from '#shared/protocol/permissions.ts'
import type { Channel } from '#shared/protocol/records.ts'
import { channelMenuItems } from './channel-menu.ts'

interface ChannelRowProps {
  channel: Channel
  active: boolean
  connected?: boolean
  onOpen: () => void
}

/** The gear stands beside the channel's button, not in it: Enter on it must not open the channel, too. */
export function ChannelRow({ channel, active, connected, onOpen }: ChannelRowProps) {
  const { id: channelId, type, name } = channel
  const { unread, mentions } = useChannelUnread(channelId)
  const mayManage = permissionAllows(useChannelPermissions(channelId), PERMISSIONS.MANAGE_CHANNELS)
  return (
    <div
      className="channel-item"
      data-active={active || undefined}
      data-unread={unread || undefined}
      data-connected={connected || undefined}
      onContextMenu={(event) => menuAt(event, channelMenuItems(channel))}
    >
      <button
        type="button"
        data-row
        className="channel-item-main"
        aria-current={active ? 'page' : undefined}
        onClick={onOpen}
      >
        <Icon name={type === 'voice' ? 'speaker' : 'hash'} size={18} />
        <span className="grow cut">{name}</span>
        <CountBadge count={mentions} />
      </button>
      {mayManage && (
        <button
          type="button"
          className="icon-btn"
          title="Editar canal"
          onClick={() => openModal({ kind: 'channelSettings', channelId })}
        >
          <Icon name="settings" size={16} />
        </button>
      )}
    </div>
  )
}
