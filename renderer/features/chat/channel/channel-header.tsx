import { useState } from 'react'
import { toggleMuted } from '#core/alerts/mutes.ts'
import { useCall } from '#core/call/store.ts'
import { useSession } from '#core/session/store.ts'
import { displayName } from '#core/text/names.ts'
import { UserAvatar } from '#core/ui/people/avatar.tsx'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { useMobileLayout } from '#core/ui/navigation/layout.ts'
import { Place } from '#core/ui/places.tsx'
import { openModal, useUi } from '#core/ui/store.ts'
import { useUserStatus } from '#core/ui/people/user-status.ts'
import { startCall } from '#features/call/index.ts'
import type { Channel, User } from '#shared/protocol/records.ts'
import { PinsPanel } from './pins-panel.tsx'

interface ChannelHeaderProps {
  channel: Channel
  /** The other person of a conversation. */
  friend: User | undefined
  mayCall: boolean
}

export function ChannelHeader({ channel, friend, mayCall }: ChannelHeaderProps) {
  const { id: channelId, serverId, name, topic } = channel
  return (
    <header className="view-head">
      {friend ? <FriendTitle friend={friend} /> : <Icon name="hash" />}
      <h1 className="cut">{friend ? displayName(friend) : name}</h1>
      <span className="channel-topic grow cut" title={topic ?? undefined}>
        {serverId !== undefined && topic}
      </span>
      {friend && mayCall && <CallButtons channelId={channelId} />}
      {serverId !== undefined && (
        <>
          <OtherCallMusic channelId={channelId} serverId={serverId} />
          <MuteButton channelId={channelId} />
        </>
      )}
      <PinsButton channelId={channelId} />
      <IconButton
        icon="search"
        label="Buscar mensagens (Ctrl+F)"
        onClick={() => openModal({ kind: 'search', serverId: serverId ?? null, channelId })}
      />
      {serverId !== undefined && <MembersButton />}
    </header>
  )
}

function FriendTitle({ friend }: { friend: User }) {
  const status = useUserStatus(friend.id)
  return <UserAvatar user={friend} size={24} status={status} />
}

function CallButtons({ channelId }: { channelId: string }) {
  const isHere = useCall((s) => s.channelId === channelId)
  return (
    <>
      <IconButton
        icon="phone"
        label="Iniciar chamada de voz"
        on={isHere}
        onClick={() => startCall(channelId, false)}
      />
      <IconButton icon="video" label="Iniciar chamada de vídeo" onClick={() => startCall(channelId, true)} />
    </>
  )
}

/** The music of a call that goes on elsewhere in this server. */
function OtherCallMusic({ channelId, serverId }: { channelId: string; serverId: string }) {
  const callId = useCall((s) => (s.serverId === serverId && s.channelId !== channelId ? s.channelId : null))
  return callId && <Place name="musicButton" channelId={callId} away />
}

function MuteButton({ channelId }: { channelId: string }) {
  const isMuted = useSession((s) => s.settings.mutedChannelIds.includes(channelId))
  return (
    <IconButton
      icon={isMuted ? 'bellOff' : 'bell'}
      label={isMuted ? 'Reativar notificações do canal' : 'Silenciar canal'}
      on={isMuted}
      onClick={() => void toggleMuted('mutedChannelIds', channelId)}
    />
  )
}

function PinsButton({ channelId }: { channelId: string }) {
  const [anchor, setAnchor] = useState<Element | null>(null)
  const isOpen = anchor !== null
  return (
    <>
      <IconButton
        icon="pin"
        label="Mensagens fixadas"
        on={isOpen}
        aria-expanded={isOpen}
        onClick={({ currentTarget }) => setAnchor(isOpen ? null : currentTarget)}
      />
      {anchor && <PinsPanel channelId={channelId} anchor={anchor} onClose={() => setAnchor(null)} />}
    </>
  )
}

function MembersButton() {
  const isNarrow = useMobileLayout()
  const isShown = useUi((ui) => (isNarrow ? ui.mobileMembers : ui.memberListOpen))
  return (
    <IconButton
      icon="users"
      label="Lista de membros"
      on={isShown}
      onClick={() => useUi.getState().toggleMemberList()}
    />
  )
}
