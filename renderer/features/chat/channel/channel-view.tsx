import { useMembersOf } from '#core/entities/members.ts'
import { partnerOf } from '#core/entities/partner.ts'
import { permissionAllows, useChannelPermissions } from '#core/entities/permissions.ts'
import { useEntities } from '#core/entities/store.ts'
import { displayName } from '#core/text/names.ts'
import { UserAvatar } from '#core/ui/people/avatar.tsx'
import { ErrorBoundary } from '#core/ui/loading/error-boundary.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { PERMISSIONS } from '#shared/protocol/permissions.ts'
import type { Channel, User } from '#shared/protocol/records.ts'
import { Composer } from '../composer/composer.tsx'
import { MessageList } from '../messages/message-list.tsx'
import { ChannelHeader } from './channel-header.tsx'
import { ConversationCall } from './conversation-call.tsx'
import { TypingIndicator } from './typing-indicator.tsx'
import './channel-view.css'

interface ChannelViewProps {
  channelId: string
  focusMessageId: string | null
}

/** A text channel or a conversation: its header, messages and composer. */
export function ChannelView({ channelId, focusMessageId }: ChannelViewProps) {
  const channel = useEntities((s) => s.channels[channelId])
  const friend = useEntities((s) => partnerOf(s, channelId))
  const isBlocked = useEntities((s) => Boolean(friend && s.relationships[`blocked:${friend.id}`]))
  const noAnswer = friend?.deleted
    ? 'Esta conta foi excluída. Só dá para ler o que vocês escreveram.'
    : isBlocked
      ? 'Você bloqueou este usuário. Desbloqueie para enviar mensagens.'
      : null
  const perms = useChannelPermissions(channelId)
  useMembersOf(channel?.serverId)
  if (!channel) return null

  const name = friend ? nameOf(friend) : `#${channel.name}`
  return (
    <>
      <ChannelHeader key={`head ${channelId}`} channel={channel} friend={friend} mayCall={!noAnswer} />
      {friend && <ConversationCall channelId={channelId} />}
      <ErrorBoundary label="mensagens" about={channelId}>
        <MessageList
          key={channelId}
          channelId={channelId}
          focusMessageId={focusMessageId}
          label={`Mensagens em ${name}`}
          intro={
            friend ? <ConversationIntro friend={friend} /> : <ChannelIntro channel={channel} perms={perms} />
          }
        />
      </ErrorBoundary>
      <TypingIndicator channelId={channelId} />
      <Composer
        channelId={channelId}
        perms={perms}
        placeholder={friend ? `Conversar com ${name}` : `Conversar em ${name}`}
        blockedReason={noAnswer}
      />
    </>
  )
}

/** What is left of a deleted account is a user name made of numbers. */
const nameOf = (friend: User) => (friend.deleted ? displayName(friend) : `@${friend.username}`)

function ConversationIntro({ friend }: { friend: User }) {
  return (
    <div className="channel-intro">
      <UserAvatar user={friend} size={80} />
      <h2>{displayName(friend)}</h2>
      <p>
        Este é o começo do seu histórico de mensagens privadas com <b>{nameOf(friend)}</b>.
      </p>
    </div>
  )
}

function ChannelIntro({ channel: { name, topic }, perms }: { channel: Channel; perms: bigint }) {
  const isBeginning = permissionAllows(perms, PERMISSIONS.READ_MESSAGE_HISTORY)
  return (
    <div className="channel-intro">
      <Icon name="hash" size={56} />
      <h2>Boas-vindas a #{name}!</h2>
      <p>
        {isBeginning
          ? `Este é o começo do canal #${name}.`
          : 'Você não pode ver as mensagens antigas deste canal. As novas aparecem aqui.'}{' '}
        {topic}
      </p>
    </div>
  )
}
