import { type ReactNode, useEffect, useMemo } from 'react'
import { useEntities } from '#core/entities/store.ts'
import { useChannelPermissions } from '#core/entities/permissions.ts'
import { useSession } from '#core/session/store.ts'
import { useToday } from '#core/text/today.ts'
import { Spinner } from '#core/ui/controls/controls.tsx'
import { EmptyState } from '#core/ui/loading/empty-state.tsx'
import { loadChannelMessages } from '../pages.ts'
import { useMessages } from '../store.ts'
import { type MessagePlace, MessagePlaceContext } from './message-place.ts'
import { MessageRows } from './message-rows.tsx'
import './message-list.css'

interface MessageListProps {
  channelId: string
  focusMessageId: string | null
  /** Stands above the channel's first message. */
  intro: ReactNode
  /** Names the list to a screen reader. */
  label: string
}

/** A channel's messages. Each channel gets a list of its own: give it the channel as its key. */
export function MessageList({ channelId, focusMessageId, intro, label }: MessageListProps) {
  const history = useMessages((s) => s.byChannel[channelId])
  const serverId = useEntities((s) => s.channels[channelId]?.serverId)
  const me = useSession((s) => s.user?.id)
  const perms = useChannelPermissions(channelId)
  const today = useToday()
  const isKnown = history !== undefined
  const load = () => void loadChannelMessages(channelId)

  // A history may also be dropped while it is shown, such as after a long time without a connection.
  useEffect(() => void loadChannelMessages(channelId), [channelId, isKnown])

  const place = useMemo<MessagePlace>(
    () => ({ channelId, serverId, me, perms, today }),
    [channelId, serverId, me, perms, today],
  )
  if (!history?.loaded) {
    if (!history || history.loading || !history.error) {
      return (
        <div className="message-list-wait">
          <Spinner large />
        </div>
      )
    }
    return (
      <div className="message-list-wait">
        <EmptyState mascot="triste" title="Não foi possível carregar as mensagens">
          <p>{history.error}</p>
          <button type="button" className="btn secondary" onClick={load}>
            Tentar novamente
          </button>
        </EmptyState>
      </div>
    )
  }
  return (
    <MessagePlaceContext value={place}>
      <MessageRows history={history} focusMessageId={focusMessageId} intro={intro} label={label} />
    </MessagePlaceContext>
  )
}
