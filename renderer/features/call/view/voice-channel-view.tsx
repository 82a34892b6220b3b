import { useCall } from '#core/call/store.ts'
import { callersIn } from '#core/entities/callers.ts'
import { useMembersOf } from '#core/entities/members.ts'
import { permissionAllows, useChannelPermissions } from '#core/entities/permissions.ts'
import { useEntities } from '#core/entities/store.ts'
import { useSession } from '#core/session/store.ts'
import { plural } from '#core/text/amounts.ts'
import { UserAvatar } from '#core/ui/people/avatar.tsx'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Mascot } from '#core/ui/look/mascot.tsx'
import { Place } from '#core/ui/places.tsx'
import { PERMISSIONS } from '#shared/protocol/permissions.ts'
import { CallControls } from '../controls/call-controls.tsx'
import { callEngine } from '../door.ts'
import { CallGrid } from './call-grid.tsx'
import { openServerChat } from './call-place.ts'
import './voice-channel-view.css'

interface VoiceChannelViewProps {
  channelId: string
  serverId: string | null
  title: string
}

/** A voice channel: its call once the user is in it, before that a look at who is there. */
export function VoiceChannelView({ channelId, serverId, title }: VoiceChannelViewProps) {
  const isHere = useCall((call) => call.channelId === channelId)
  const state = useCall(({ status, error }) => {
    if (status === 'connected') return null
    return status === 'connecting' ? 'Conectando…' : status === 'reconnecting' ? 'Reconectando…' : error
  })
  useMembersOf(serverId)
  return (
    <>
      <header className="view-head">
        <Icon name="speaker" />
        <h1 className="grow cut">{title}</h1>
        {isHere && state && (
          <span className="muted small" role="status">
            {state}
          </span>
        )}
        <Place name="musicButton" channelId={channelId} />
        {isHere && serverId && (
          <IconButton
            icon="minimize"
            label="Minimizar a chamada e mostrar o chat"
            onClick={() => openServerChat(serverId)}
          />
        )}
      </header>
      {isHere ? (
        <>
          <CallGrid channelId={channelId} serverId={serverId} />
          <CallControls />
        </>
      ) : (
        <Lobby channelId={channelId} serverId={serverId} title={title} />
      )}
    </>
  )
}

const MOST_FACES = 8

function Lobby({ channelId, serverId, title }: VoiceChannelViewProps) {
  const users = useEntities((s) => callersIn(s, channelId).map(({ userId }) => s.users[userId]))
  const hasMedia = useSession((s) => Boolean(s.meta?.mediaConfigured))
  const mayJoin = permissionAllows(useChannelPermissions(channelId), PERMISSIONS.CONNECT)
  const count = users.length
  return (
    <div className="call-lobby">
      {count === 0 ? (
        <Mascot mood="acenando" size={150} />
      ) : (
        <div className="call-lobby-faces">
          {users.slice(0, MOST_FACES).map((user, at) => (
            <UserAvatar key={user?.id ?? at} user={user} size={56} />
          ))}
        </div>
      )}
      <h2>{title}</h2>
      <p className="muted">
        {count ? `${plural(count, 'pessoa', 'pessoas')} na chamada` : 'Ninguém está aqui ainda.'}
      </p>
      {!hasMedia && <p className="error">O servidor de mídia não está configurado nesta instância.</p>}
      {!mayJoin && <p className="muted">Você não tem permissão para entrar neste canal.</p>}
      <BusyButton disabled={!mayJoin || !hasMedia} onClick={() => callEngine.join(channelId, serverId)}>
        <Icon name="phone" size={18} />
        Entrar na chamada
      </BusyButton>
    </div>
  )
}
