import { memo, useMemo, useState } from 'react'
import { mentionsOf } from '#core/alerts/unread.ts'
import { useCall } from '#core/call/store.ts'
import { permissionAllows, useChannelPermissions, visibleChannels } from '#core/entities/permissions.ts'
import { useEntities } from '#core/entities/store.ts'
import { useSession } from '#core/session/store.ts'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { menuAt } from '#core/ui/layers/open-menu.ts'
import { openModal, useUi } from '#core/ui/store.ts'
import { PERMISSIONS } from '#shared/protocol/permissions.ts'
import type { Channel } from '#shared/protocol/records.ts'
import { channelMenuItems } from './channel-menu.ts'
import { groupChannels } from '#core/entities/channel-order.ts'
import { ChannelRow } from './channel-row.tsx'
import { rowKeys } from './row-keys.ts'
import { serverMenuItems } from './server-menu.ts'
import { VoiceChannel } from './voice-channel.tsx'
import './channel-sidebar.css'

interface ChannelSidebarProps {
  serverId: string
  channelId: string | null
}

export function ChannelSidebar({ serverId, channelId }: ChannelSidebarProps) {
  const name = useEntities((s) => s.servers[serverId]?.name)
  const revision = useEntities((s) => s.revisions[serverId])
  const userId = useSession((s) => s.user?.id)
  const callId = useCall((call) => call.entering ?? call.channelId)
  const [collapsed, setCollapsed] = useState<Record<string, boolean>>({})
  const { root, categories } = useMemo(
    () => groupChannels(visibleChannels(serverId)),
    // eslint-disable-next-line react/exhaustive-deps -- read from the stores, which hold what is watched here
    [serverId, revision, userId],
  )
  if (name === undefined) return null
  // Else nothing would show where one is, or what the server's badge counts.
  const staysInSight = ({ id }: Channel) => id === channelId || id === callId || mentionsOf(id) > 0
  const item = (channel: Channel) => (
    <ChannelItem key={channel.id} channel={channel} active={channel.id === channelId} />
  )
  return (
    <>
      <button
        type="button"
        className="sidebar-head"
        aria-haspopup="menu"
        onClick={({ currentTarget }) => {
          const { left, bottom } = currentTarget.getBoundingClientRect()
          useUi.getState().showContextMenu(left + 8, bottom + 4, serverMenuItems(serverId))
        }}
      >
        <span className="grow cut">{name}</span>
        <Icon name="chevronDown" size={18} />
      </button>
      <nav className="channel-sidebar" aria-label="Canais" onKeyDown={rowKeys}>
        {root.map(item)}
        {categories.map(({ category, items }) => {
          const isClosed = collapsed[category.id] ?? false
          const flip = () => setCollapsed((now) => ({ ...now, [category.id]: !isClosed }))
          return (
            <section key={category.id}>
              <CategoryHead category={category} closed={isClosed} onFlip={flip} />
              {(isClosed ? items.filter(staysInSight) : items).map(item)}
            </section>
          )
        })}
        {root.length + categories.length === 0 && <p className="sidebar-note">Nenhum canal visível.</p>}
      </nav>
    </>
  )
}

interface CategoryHeadProps {
  category: Channel
  closed: boolean
  onFlip: () => void
}

function CategoryHead({ category, closed, onFlip }: CategoryHeadProps) {
  const { id, serverId = '', name } = category
  const mayManage = permissionAllows(useChannelPermissions(id), PERMISSIONS.MANAGE_CHANNELS)
  return (
    <div className="section-title" onContextMenu={(event) => menuAt(event, channelMenuItems(category))}>
      <button type="button" className="section-title-main" aria-expanded={!closed} onClick={onFlip}>
        <Icon name={closed ? 'chevronRight' : 'chevronDown'} size={15} />
        <span className="grow cut">{name}</span>
      </button>
      {mayManage && (
        <IconButton
          icon="plus"
          size={16}
          label="Criar canal"
          onClick={() => openModal({ kind: 'createChannel', serverId, parentId: id, type: 'text' })}
        />
      )}
    </div>
  )
}

/** Redrawn only when its own channel changes: a server may have hundreds. */
const ChannelItem = memo(function ChannelItem({ channel, active }: { channel: Channel; active: boolean }) {
  if (channel.type === 'voice') return <VoiceChannel channel={channel} active={active} />
  const { id: channelId, serverId = '' } = channel
  return (
    <ChannelRow
      channel={channel}
      active={active}
      onOpen={() => useUi.getState().navigate({ kind: 'server', serverId, channelId })}
    />
  )
})
