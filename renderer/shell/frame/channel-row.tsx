import { useChannelUnread } from '#core/alerts/unread.ts'
import { permissionAllows, useChannelPermissions } from '#core/entities/permissions.ts'
import { CountBadge } from '#core/ui/controls/count-badge.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { useSession } from '#core/session/store.ts'
import { openModal } from '#core/ui/store.ts'
import { PERMISSIONS } from '#shared/protocol/permissions.ts'
import type { Channel } from '#shared/protocol/records.ts'
import { channelMenuItems } from './channel-menu.ts'
import { SidebarRow } from './sidebar-row.tsx'

interface ChannelRowProps {
  channel: Channel
  active: boolean
  connected?: boolean
  onOpen: () => void
}

export function ChannelRow({ channel, ...row }: ChannelRowProps) {
  const { id: channelId, type, name } = channel
  const { unread, mentions } = useChannelUnread(channelId)
  const muted = useSession((s) => s.settings.mutedChannelIds.includes(channelId))
  const mayManage = permissionAllows(useChannelPermissions(channelId), PERMISSIONS.MANAGE_CHANNELS)
  return (
    <SidebarRow
      {...row}
      unread={unread}
      muted={muted}
      menu={() => channelMenuItems(channel)}
      action={
        mayManage && {
          icon: 'settings',
          title: 'Editar canal',
          about: name,
          onClick: () => openModal({ kind: 'channelSettings', channelId }),
        }
      }
    >
      <Icon name={type === 'voice' ? 'speaker' : 'hash'} size={18} />
      <span className="grow cut">{name}</span>
      {muted && <Icon name="bellOff" size={14} />}
      <CountBadge count={mentions} />
    </SidebarRow>
  )
}
