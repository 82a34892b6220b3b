import { useEffect, useState } from 'react'
import { displayName } from '#core/text/names.ts'
import { useMessages } from '../store.ts'
import { lineOf } from './contents.ts'
import { useMessagePlace } from './message-place.ts'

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
          setNews({ id: last.id, text: `${displayName(last.author)}: ${lineOf(last)}` })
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
