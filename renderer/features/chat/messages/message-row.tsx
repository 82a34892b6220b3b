import { type CSSProperties, memo } from 'react'
import { type Person, usePerson } from '#core/people/person.ts'
import { useSession } from '#core/session/store.ts'
import { formatClock, formatFullDateTime, formatWhen } from '#core/text/dates.ts'
import { displayName } from '#core/text/names.ts'
import { UserAvatar } from '#core/ui/people/avatar.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { openModal } from '#core/ui/store.ts'
import { callsPerson } from '#shared/mentions.ts'
import type { Message } from '#shared/protocol/records.ts'
import { jumpToMessage } from '../jump.ts'
import { useMessages } from '../store.ts'
import { markdownContext } from '../markdown-context.ts'
import { useMentionedNames } from '../names.ts'
import { systemText } from '../system-texts.ts'
import { contentsOf, lineOf } from './contents.ts'
import { MessageBody } from './message-body.tsx'
import { type MessagePlace, useMessagePlace } from './message-place.ts'
import { messageRights } from './rights.ts'
import './message-row.css'

interface MessageRowProps {
  message: Message
  /** Goes on with what its author said before, without picture and name. */
  grouped: boolean
  /** Somebody has just jumped here. */
  highlighted: boolean
  editing: boolean
}

const join = (...names: (string | false)[]) => names.filter(Boolean).join(' ')

/** Nicknames and role colours, as `--role`, hold in a server. */
export const roleStyle = ({ color }: Person): CSSProperties | undefined =>
  color ? ({ '--role': color } as CSSProperties) : undefined

export const MessageRow = memo(function MessageRow({
  message,
  grouped,
  highlighted,
  editing,
}: MessageRowProps) {
  const place = useMessagePlace()
  const { id, author, type, replyTo, serverId, pinned, createdAt } = message
  const isMention = useSession(
    ({ settings }) => place.me !== undefined && callsPerson(message, serverId ?? '', place.me, settings),
  )
  const person = usePerson(author.id, serverId)
  const user = person.user ?? author
  const name = displayName(user, person.nickname)
  const openProfile = () => openModal({ kind: 'profile', userId: author.id, serverId })

  if (type === 'system') {
    return (
      <article className={join('message', 'notice', highlighted && 'highlight')} data-id={id} tabIndex={-1}>
        <span className="message-gutter" aria-hidden="true">
          {message.content === 'member_join' ? '→' : '📞'}
        </span>
        <p>
          <button
            type="button"
            className="message-author role"
            style={roleStyle(person)}
            onClick={openProfile}
          >
            {name}
          </button>{' '}
          {systemText(message.content)} <SentAt at={createdAt} />
        </p>
      </article>
    )
  }

  const continued = grouped && !replyTo
  return (
    <article
      className={join(
        'message',
        grouped && 'grouped',
        continued && 'continued',
        isMention && 'mentioned',
        highlighted && 'highlight',
      )}
      data-id={id}
      data-author={continued ? name : undefined}
      data-contents={contentsOf({ ...message, poll: null, music: null }) || undefined}
      tabIndex={-1}
      style={roleStyle(person)}
    >
      {replyTo && <ReplyQuote quoted={replyTo} message={message} />}
      <div className="message-gutter">
        {continued ? (
          <time title={formatFullDateTime(createdAt)}>{formatClock(createdAt)}</time>
        ) : (
          <button
            type="button"
            className="message-avatar"
            aria-label={`Perfil de ${name}`}
            onClick={openProfile}
          >
            <UserAvatar user={user} size={40} />
          </button>
        )}
      </div>
      <div className="message-main">
        {!continued && (
          <header className="message-head">
            <button type="button" className="message-author role" onClick={openProfile}>
              {name}
            </button>
            <SentAt at={createdAt} />
            {pinned && <PinMark />}
          </header>
        )}
        <MessageBody message={message} editing={editing} rights={rightsIn(place, message)} />
      </div>
      {continued && pinned && <PinMark />}
    </article>
  )
})

const rightsIn = ({ perms, me }: MessagePlace, message: Message) => messageRights(message, perms, me)

const SentAt = ({ at }: { at: string }) => <time title={formatFullDateTime(at)}>{formatWhen(at)}</time>

const PinMark = () => (
  <span className="message-pin" role="img" aria-label="Fixada no canal" title="Fixada no canal">
    <Icon name="pin" size={12} />
  </span>
)

interface ReplyQuoteProps {
  quoted: NonNullable<Message['replyTo']>
  message: Message
}

/** What a message answers; a click leads there. */
function ReplyQuote({
  quoted: { id, deleted, content, author },
  message: { channelId, serverId },
}: ReplyQuoteProps) {
  // As they are now: the message holds them as they were.
  const { user = author } = usePerson(author?.id ?? '')
  // A quote has no more than the text; what else the original holds is known where that one is loaded.
  const original = useMessages((s) => s.byChannel[channelId]?.map[id])
  const said = original ?? { content: content ?? '', serverId }
  useMentionedNames(said.content, markdownContext(serverId).resolveUser)
  if (deleted) return <p className="reply-quote">Mensagem original excluída</p>
  return (
    <button
      type="button"
      className="reply-quote"
      title="Ir para a mensagem original"
      onClick={() => void jumpToMessage({ id, channelId, serverId })}
    >
      <UserAvatar user={user} size={16} />
      <b className="cut">{displayName(user)}</b>
      <span className="cut">{lineOf(said) || 'anexo'}</span>
    </button>
  )
}
