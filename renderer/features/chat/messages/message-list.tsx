import { type ReactNode, useEffect, useMemo } from 'react'
import { useEntities } from '#core/entities/store.ts'
import { permissionAllows, useChannelPermissions } from '#core/entities/permissions.ts'
import { useSession } from '#core/session/store.ts'
import { useToday } from '#core/text/today.ts'
import { Spinner } from '#core/ui/controls/controls.tsx'
import { EmptyState } from '#core/ui/loading/empty-state.tsx'
import { PERMISSIONS } from '#shared/protocol/permissions.ts'
import { loadChannelMessages } from '../pages.ts'
import { useMessages } from '../store.ts'
import { type MessagePlace, MessagePlaceContext, useMessagePlace } from './message-place.ts'
import { MessageRows } from './message-rows.tsx'
import { PendingRows, usePendingSends } from './pending-rows.tsx'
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
  const mayReadPast = permissionAllows(perms, PERMISSIONS.READ_MESSAGE_HISTORY)

  // A history may also be dropped while it is shown, such as after a long time without a connection.
  useEffect(() => void loadChannelMessages(channelId), [channelId, isKnown, mayReadPast])

  const place = useMemo<MessagePlace>(
    () => ({ channelId, serverId, me, perms, today }),
    [channelId, serverId, me, perms, today],
  )
  return (
    <MessagePlaceContext value={place}>
      {history?.loaded ? (
        <MessageRows history={history} focusMessageId={focusMessageId} intro={intro} label={label} />
      ) : (
        <WithoutHistory error={history?.loading ? null : history?.error} />
      )}
    </MessagePlaceContext>
  )
}

/** While the first page is awaited, or has failed. What is written meanwhile must not vanish. */
function WithoutHistory({ error }: { error: string | null | undefined }) {
  const { channelId, me } = useMessagePlace()
  const pending = usePendingSends(channelId)
  return (
    <>
      <div className="message-list-wait">
        {error ? (
          <EmptyState
            mascot={pending.length ? undefined : 'triste'}
            title="Não foi possível carregar as mensagens"
          >
            <p>{error}</p>
            <button
              type="button"
              className="btn secondary"
              onClick={() => void loadChannelMessages(channelId)}
            >
              Tentar novamente
            </button>
          </EmptyState>
        ) : (
          <Spinner large />
        )}
      </div>
      {pending.length > 0 && (
        <div className="message-list-unsent">
          <div>
            <PendingRows pending={pending} last={undefined} me={me} />
          </div>
        </div>
      )}
    </>
  )
}
