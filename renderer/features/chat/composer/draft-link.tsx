import { useEffect, useState } from 'react'
import { api } from '#core/net/api.ts'
import type { LinkPreview } from '#shared/protocol/answers.ts'
import { EmbedCard } from '../attachments/embed-list.tsx'

const LINK_PREVIEW_DELAY_MS = 450

interface DraftLinkProps {
  url: string
  /** The message will go without previews. */
  refused: boolean
  onRefuse: (refused: boolean) => void
}

/** What the link in a draft will look like. The author may send it without that. */
export function DraftLink({ url, refused, onRefuse }: DraftLinkProps) {
  const [answer, setAnswer] = useState<{ url: string; preview: LinkPreview | null }>()
  useEffect(() => {
    const ending = new AbortController()
    const load = async () => {
      const path = `/embeds/preview?url=${encodeURIComponent(url)}` as const
      const { embed } = await api.get(path, ending.signal)
      if (!ending.signal.aborted) setAnswer({ url, preview: embed })
    }
    // Without a preview the message is just as good.
    const timer = setTimeout(() => load().catch(() => {}), LINK_PREVIEW_DELAY_MS)
    return () => {
      clearTimeout(timer)
      ending.abort()
    }
  }, [url])

  if (refused)
    return (
      <p className="draft-link muted small">
        Vai sem prévia de link, para todo mundo.{' '}
        <button type="button" className="link" onClick={() => onRefuse(false)}>
          Desfazer
        </button>
      </p>
    )
  if (answer?.url !== url || !answer.preview) return null
  return (
    <div className="draft-link">
      <EmbedCard
        key={url}
        preview={answer.preview}
        closeLabel="Enviar sem prévia (para todos)"
        onClose={() => onRefuse(true)}
      />
    </div>
  )
}
