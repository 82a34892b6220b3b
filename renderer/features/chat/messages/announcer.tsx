import { useEffect, useState } from 'react'
import { plainText } from '#core/text/markdown.ts'
import { displayName } from '#core/text/names.ts'
import type { Message } from '#shared/protocol/records.ts'
import { nameOfUser } from '../names.ts'
import { useMessages } from '../store.ts'
import { systemText } from '../system-texts.ts'
import { useMessagePlace } from './message-place.ts'

/** What a message says or, in a word, what it holds. */
function summary({ content, type, sticker, poll, attachments, serverId }: Message): string {
  if (type === 'system') return systemText(content)
  const text = plainText(content, (id) => nameOfUser(id, serverId))
  if (text) return text
  if (sticker) return 'Figurinha'
  if (poll) return `Enquete: ${poll.question}`
  return attachments.length === 1 ? 'Anexo' : `${attachments.length} anexos`
}

/** Reads what others write now to a screen reader, but not the pages of history that are loaded. */
export function Announcer() {
  const { channelId, me } = useMessagePlace()
  const [text, setText] = useState('')
  useEffect(
    () =>
      useMessages.subscribe((now, before) => {
        const history = now.byChannel[channelId]
        const known = before.byChannel[channelId]
        const last = history?.map[history.ids.at(-1) ?? '']
        if (!last || !known || history.era !== known.era || known.map[last.id] || known.hasMoreAfter) return
        if (last.author.id !== me) setText(`${displayName(last.author)}: ${summary(last)}`)
      }),
    [channelId, me],
  )
  return (
    <p className="visually-hidden" aria-live="polite">
      {text}
    </p>
  )
}
