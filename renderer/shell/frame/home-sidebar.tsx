import { type ReactNode, useState } from 'react'
import { useChannelUnread } from '#core/alerts/unread.ts'
import { partnerOf } from '#core/entities/partner.ts'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { displayName } from '#core/text/names.ts'
import { UserAvatar } from '#core/ui/people/avatar.tsx'
import { Tabs } from '#core/ui/controls/controls.tsx'
import { copyText } from '#core/ui/controls/copy-text.ts'
import { CountBadge } from '#core/ui/controls/count-badge.tsx'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import { LongList } from '#core/ui/controls/long-list.tsx'
import { type AppView, type ContextMenuItem, openModal, useUi } from '#core/ui/store.ts'
import { useUserStatus } from '#core/ui/people/user-status.ts'
import { useFriendRequests } from '../home/friend-requests.ts'
import { recapYear } from '../home/recap.ts'
import { rowKeys } from './row-keys.ts'
import { SidebarRow } from './sidebar-row.tsx'
import './channel-sidebar.css'
import './home-sidebar.css'

const TABS = [
  {
    id: 'chats',
    label: (
      <>
        <Icon name="message" size={18} />
        Conversas
      </>
    ),
  },
  {
    id: 'you',
    label: (
      <>
        <Icon name="user" size={18} />
        Você
      </>
    ),
  },
] as const

const openTab = (tab: string) => useUi.getState().navigate({ kind: 'home', tab })

export function HomeSidebar() {
  const view = useUi((ui) => ui.view)
  const page = view.kind === 'home' ? view.tab : null
  const isPrivate = page === 'memories' || page === 'recap'
  /** The private page beside which the conversations are listed. */
  const [beside, setBeside] = useState<AppView | null>(null)
  const tab = isPrivate && view !== beside ? 'you' : 'chats'
  const choose = (next: 'chats' | 'you') => {
    setBeside(next === 'chats' ? view : null)
    if (next === 'you' && !isPrivate) openTab('memories')
  }
  return (
    <>
      <div className="home-search">
        <button
          type="button"
          className="btn secondary wide"
          onClick={() => openModal({ kind: 'search', serverId: null, channelId: null })}
        >
          <Icon name="search" size={18} />
          <span className="cut">Buscar mensagens…</span>
        </button>
      </div>
      <Tabs label="Início" tabs={TABS} value={tab} onChange={choose} />
      <nav className="home-sidebar" aria-label={tab === 'you' ? 'Você' : 'Conversas'} onKeyDown={rowKeys}>
        {tab === 'you' ? <OwnPages page={page} /> : <Conversations atFriends={page !== null && !isPrivate} />}
      </nav>
    </>
  )
}

interface HomeEntryProps {
  icon: IconName
  active: boolean
  onClick: () => void
  children: ReactNode
}

function HomeEntry({ icon, active, onClick, children }: HomeEntryProps) {
  return (
    <SidebarRow tall active={active} onOpen={onClick}>
      <Icon name={icon} />
      {children}
    </SidebarRow>
  )
}

function OwnPages({ page }: { page: string | null }) {
  return (
    <>
      <HomeEntry icon="history" active={page === 'memories'} onClick={() => openTab('memories')}>
        <span className="grow cut">Nesse dia</span>
      </HomeEntry>
      <HomeEntry icon="sparkle" active={page === 'recap'} onClick={() => openTab('recap')}>
        <span className="grow cut">Retrospectiva {recapYear()}</span>
      </HomeEntry>
      <p className="sidebar-note">
        Só você vê isso aqui. Para mostrar para a turma, use o botão de compartilhar.
      </p>
    </>
  )
}

function Conversations({ atFriends }: { atFriends: boolean }) {
  const open = useUi(({ view }) => (view.kind === 'dm' ? view.channelId : null))
  const dmOrder = useEntities((s) => s.dmOrder)
  const requests = useFriendRequests()
  return (
    <>
      <HomeEntry icon="users" active={atFriends} onClick={() => openTab('online')}>
        <span className="grow cut">Amigos</span>
        <CountBadge count={requests} />
      </HomeEntry>
      <div className="section-title">
        <h2 className="grow">Mensagens privadas</h2>
        <IconButton icon="plus" size={16} label="Nova conversa" onClick={() => openTab('all')} />
      </div>
      <LongList items={dmOrder} rowHeight={45}>
        {(id) => <DmItem key={id} id={id} active={id === open} />}
      </LongList>
      {dmOrder.length === 0 && <p className="sidebar-note">Suas conversas privadas aparecerão aqui.</p>}
    </>
  )
}

/** The conversation leaves the list when the server says so. Where it stays, that says enough. */
const closeConversation = (id: string) => void api.delete(`/dms/${id}`).catch(() => {})

function DmItem({ id, active }: { id: string; active: boolean }) {
  const user = useEntities((s) => partnerOf(s, id))
  const isKnown = useEntities((s) => id in s.channels)
  const isCalling = useEntities((s) => Object.values(s.voiceStates).some(({ channelId }) => channelId === id))
  const status = useUserStatus(user?.id)
  const { unread, mentions } = useChannelUnread(id)
  if (!isKnown) return null
  const close = () => closeConversation(id)
  const menu = (): ContextMenuItem[] => {
    const leave = { label: 'Fechar conversa', onClick: close }
    if (!user) return [leave]
    return [
      { label: 'Perfil', onClick: () => openModal({ kind: 'profile', userId: user.id }) },
      leave,
      { label: 'Copiar ID do usuário', onClick: () => void copyText(user.id, 'ID do usuário copiado') },
    ]
  }
  return (
    <SidebarRow
      tall
      active={active}
      unread={unread}
      menu={menu}
      action={{ icon: 'x', title: 'Fechar conversa', about: displayName(user), onClick: close }}
      onOpen={() => useUi.getState().navigate({ kind: 'dm', channelId: id })}
    >
      <UserAvatar user={user} size={32} status={status} lazy />
      <span className="grow cut">{displayName(user)}</span>
      {isCalling && <Icon name="phone" size={16} aria-hidden={false} aria-label="Em chamada" />}
      <CountBadge count={mentions} />
    </SidebarRow>
  )
}
