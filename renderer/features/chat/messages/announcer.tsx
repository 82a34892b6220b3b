import { useEffect, useState } from 'react'
import { plainText } from '#core/text/markdown.ts'
import { displayName } from '#core/text/names.ts'
import type { Message } from '#shared/protocol/records.ts'
import { nameOfUser } from '../names.ts'
import { useMessages } from '../store.ts'
import { systemText } from '../system-texts.ts'
import { contentsOf } from './contents.ts'
import { useMessagePlace } from './message-place.ts'

function textOf(message: Message): string {
  const { content, type, serverId } = message
  if (type === 'system') return systemText(content)
  return plainText(content, (id) => nameOfUser(id, serverId)) || contentsOf(message)
}

/** Reads what others write now to a screen reader, but not the pages of history that are loaded. */
export function Announcer() {
  const { channelId, me } = useMessagePlace()
  const [news, setNews] = useState({ id: '', text: '' })
  useEffect(
    () =>
      useMessages.subscribe((now, before) => {
        const history = now.byChannel[channelId]
        const known = before.byChannel[channelId]
        const last = history?.map[history.ids.at(-1) ?? '']
        if (!last || !known || history.era !== known.era || known.map[last.id] || known.hasMoreAfter) return
        if (last.author.id !== me)
          setNews({ id: last.id, text: `${displayName(last.author)}: ${textOf(last)}` })
      }),
    [channelId, me],
  )
  return (
    <p className="visually-hidden" aria-live="polite">
      {/* The same words again are news, too. */}
      <span key={news.id}>{news.text}</span>
    </p>
  )
}
