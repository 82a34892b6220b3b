import type { DragEvent, KeyboardEvent, ReactNode } from 'react'
import { useMentionedDms, useServerUnread } from '#core/alerts/unread.ts'
import { firstTextChannel } from '#core/entities/first-channel.ts'
import { partnerOf } from '#core/entities/partner.ts'
import { useEntities } from '#core/entities/store.ts'
import { saveSettings } from '#core/session/settings.ts'
import { plural } from '#core/text/amounts.ts'
import { displayName } from '#core/text/names.ts'
import { ServerIcon, UserAvatar } from '#core/ui/people/avatar.tsx'
import { CountBadge } from '#core/ui/controls/count-badge.tsx'
import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import { LongList } from '#core/ui/controls/long-list.tsx'
import { Logo } from '#core/ui/look/logo.tsx'
import { menuAt } from '#core/ui/layers/open-menu.ts'
import { openModal, useUi } from '#core/ui/store.ts'
import { rowKeys } from './row-keys.ts'
import { serverMenuItems } from './server-menu.ts'
import { useHoverCard } from './server-voice-card.tsx'
import { endDrag, startDrag, useDropTarget } from './use-drop-target.ts'
import './server-rail.css'

const DRAG_TYPE = 'text/talvio-server'
const ITEM_HEIGHT = 64

export function ServerRail() {
  const isHome = useUi((ui) => ui.view.kind !== 'server')
  const conversations = useMentionedDms()
  const serverOrder = useEntities((s) => s.serverOrder)
  const goHome = () => {
    useUi.getState().navigate({ kind: 'home', tab: 'online' })
    useUi.getState().setMobilePane('nav')
  }
  return (
    <nav className="server-rail" aria-label="Servidores" onKeyDown={rowKeys}>
      <RailItem active={isHome}>
        <button
          type="button"
          title="Mensagens privadas"
          aria-label="Mensagens privadas"
          aria-current={isHome || undefined}
          className="rail-tile"
          onClick={goHome}
        >
          <Logo size={30} />
        </button>
      </RailItem>
      <LongList items={conversations} rowHeight={ITEM_HEIGHT}>
        {(channelId) => <DmRailItem key={channelId} channelId={channelId} />}
      </LongList>
      <span className="rail-separator" role="separator" />
      <LongList items={serverOrder} rowHeight={ITEM_HEIGHT}>
        {(id) => <ServerRailItem key={id} id={id} />}
      </LongList>
      <RailAction
        icon="plus"
        title="Adicionar um servidor"
        onClick={() => openModal({ kind: 'createServer' })}
      />
      <RailAction icon="link" title="Entrar com convite" onClick={() => openModal({ kind: 'joinServer' })} />
    </nav>
  )
}

/** The mark under a button tells where the user is and what is new. */
function RailItem({ active, unread, children }: { active?: boolean; unread?: boolean; children: ReactNode }) {
  return (
    <div className="rail-item" data-active={active || undefined} data-unread={unread || undefined}>
      {children}
    </div>
  )
}

function RailAction({ icon, title, onClick }: { icon: IconName; title: string; onClick: () => void }) {
  return (
    <RailItem>
      <button type="button" title={title} className="rail-tile" onClick={onClick}>
        <Icon name={icon} />
      </button>
    </RailItem>
  )
}

function DmRailItem({ channelId }: { channelId: string }) {
  const user = useEntities((s) => partnerOf(s, channelId))
  const mentions = useEntities((s) => s.readStates[channelId]?.mentionCount ?? 0)
  const label = `Mensagem de ${displayName(user)}`
  return (
    <RailItem unread>
      <button
        type="button"
        className="rail-person"
        title={label}
        onClick={() => useUi.getState().navigate({ kind: 'dm', channelId })}
      >
        <UserAvatar user={user} size={48} />
      </button>
      <CountBadge count={mentions} />
    </RailItem>
  )
}

function openServer(serverId: string): void {
  const { lastChannelByServer, navigate, setMobilePane } = useUi.getState()
  const last = lastChannelByServer[serverId]
  const channelId = last && useEntities.getState().channels[last] ? last : firstTextChannel(serverId)
  navigate({ kind: 'server', serverId, channelId })
  setMobilePane('nav')
}

/** Puts one server before another. The order holds here even when it can't be saved. */
export function moveServer(id: string, before: string): void {
  const { serverOrder } = useEntities.getState()
  if (id === before || !serverOrder.includes(id)) return
  const order = serverOrder.filter((other) => other !== id)
  order.splice(order.indexOf(before), 0, id)
  useEntities.setState({ serverOrder: order })
  saveSettings({ serverOrder: order }).catch(() => {})
}

/** With Ctrl the arrows do what dragging does. */
function moveByKeys({ ctrlKey, key }: KeyboardEvent, id: string): void {
  const { serverOrder } = useEntities.getState()
  const at = serverOrder.indexOf(id)
  const [above, below] = [serverOrder[at - 1], serverOrder[at + 1]]
  if (ctrlKey && key === 'ArrowUp' && above) moveServer(id, above)
  if (ctrlKey && key === 'ArrowDown' && below) moveServer(below, id)
}

function ServerRailItem({ id }: { id: string }) {
  const server = useEntities((s) => s.servers[id])
  const isOpen = useUi(({ view }) => view.kind === 'server' && view.serverId === id)
  const { unread, mentions } = useServerUnread(id)
  const { bind, hide, card } = useHoverCard(id)
  const target = useDropTarget(DRAG_TYPE, (dragged) => moveServer(dragged, id))
  if (!server) return null

  const drag = (event: DragEvent) => {
    hide()
    startDrag(event, DRAG_TYPE, id)
  }
  return (
    <div className="rail-target" {...target}>
      <RailItem active={isOpen} unread={unread}>
        <button
          type="button"
          draggable
          aria-label={server.name}
          aria-current={isOpen || undefined}
          aria-description={
            mentions ? plural(mentions, 'menção', 'menções') : unread ? 'Mensagens não lidas' : undefined
          }
          aria-keyshortcuts="Control+ArrowUp Control+ArrowDown"
          onKeyDown={(event) => moveByKeys(event, id)}
          onClick={() => openServer(id)}
          onContextMenu={(event) => {
            hide()
            menuAt(event, serverMenuItems(id))
          }}
          onDragStart={drag}
          onDragEnd={endDrag}
          {...bind}
        >
          <ServerIcon {...server} />
        </button>
        <CountBadge count={mentions} />
      </RailItem>
      {card}
    </div>
  )
}
