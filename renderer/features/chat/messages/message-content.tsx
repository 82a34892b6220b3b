import { useMemo } from 'react'
import type { Message } from '#shared/protocol/records.ts'
import { MessageBody } from './message-body.tsx'
import type { MessageRights } from './rights.ts'
import './message-row.css'

const READ_ONLY: MessageRights = {
  mine: false,
  canReact: false,
  canSend: false,
  canPin: false,
  canEdit: false,
  canDelete: false,
}

/** Reactions and link previews stay with the message in its channel. */
export function MessageContent({ message }: { message: Message }) {
  const shown = useMemo(() => ({ ...message, reactions: [], embeds: [] }), [message])
  return <MessageBody message={shown} editing={false} rights={READ_ONLY} />
}
