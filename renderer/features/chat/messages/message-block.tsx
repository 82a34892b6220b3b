import { type CSSProperties, Fragment, memo } from 'react'
import { formatLongDate } from '#core/text/dates.ts'
import { ErrorBoundary } from '#core/ui/loading/error-boundary.tsx'
import type { Message } from '#shared/protocol/records.ts'
import { rowsOf } from './blocks.ts'
import { beginsDay, continues } from './grouping.ts'
import { MessageRow } from './message-row.tsx'

interface MessageBlockProps {
  messages: Message[]
  /** The message above the first one. */
  before: Message | undefined
  firstUnreadId: string | null
  focusId: string | null
  editingId: string | null
}

const broken = () => <p className="message-broken">Não foi possível mostrar esta mensagem.</p>

/** Some of a list's rows, with the dividers between them. */
export const MessageBlock = memo(
  function MessageBlock({ messages, before, firstUnreadId, focusId, editingId }: MessageBlockProps) {
    const rows = messages.reduce((sum, message) => sum + rowsOf(message), 0)
    return (
      <div className="message-block" style={{ '--rows': rows } as CSSProperties}>
        {messages.map((message, at) => {
          const { id, createdAt, editedAt } = message
          const previous = at ? messages[at - 1] : before
          const isFirstUnread = id === firstUnreadId
          return (
            <Fragment key={id}>
              {beginsDay(message, previous) && <DayDivider at={createdAt} />}
              {isFirstUnread && <UnreadDivider />}
              <ErrorBoundary frame={broken} about={editedAt ?? ''}>
                <MessageRow
                  message={message}
                  grouped={!isFirstUnread && continues(message, previous)}
                  highlighted={id === focusId}
                  editing={id === editingId}
                />
              </ErrorBoundary>
            </Fragment>
          )
        })}
      </div>
    )
  },
  (a, b) =>
    a.before === b.before &&
    a.firstUnreadId === b.firstUnreadId &&
    a.focusId === b.focusId &&
    a.editingId === b.editingId &&
    a.messages.length === b.messages.length &&
    a.messages.every((message, at) => message === b.messages[at]),
)

export const DayDivider = ({ at }: { at: string | number }) => (
  <div className="day-divider" role="separator">
    {formatLongDate(at)}
  </div>
)

const UnreadDivider = () => (
  <div className="unread-divider" role="separator">
    Novas mensagens
  </div>
)
