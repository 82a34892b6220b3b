import { useState } from 'react'
import { Spinner } from '#core/ui/controls/controls.tsx'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { openModal } from '#core/ui/store.ts'
import type { LinkPreview } from '#shared/protocol/answers.ts'
import type { Message } from '#shared/protocol/records.ts'
import { removeEmbeds } from '../actions.ts'
import { AskingLink } from '../markdown-text.tsx'
import { useBlobUrl } from './blob-cache.ts'
import { hostOf } from './link-preview.ts'
import './attachment-list.css'

const openLinkWarning = (url: string) => openModal({ kind: 'linkWarning', url })

/** The previews of a message's links. Its author may take them away for everybody. */
export function EmbedList({ message, mine }: { message: Message; mine: boolean }) {
  return message.embeds?.map((preview, at) => (
    <EmbedCard
      key={`${at}:${preview.url}`}
      preview={preview}
      onClose={mine ? () => void removeEmbeds(message) : undefined}
      closeLabel="Tirar a prévia para todos"
    />
  ))
}

interface EmbedCardProps {
  preview: LinkPreview
  onClose?: () => void
  closeLabel: string
}

export function EmbedCard({ preview, onClose, closeLabel }: EmbedCardProps) {
  const { kind, url, site, author, title, description, color, image, youtube } = preview
  const loaded = useBlobUrl(image?.src)
  const [isBroken, setIsBroken] = useState(false)
  const picture = isBroken ? false : loaded
  const isBig = kind === 'image' || kind === 'video' || image?.large === true
  const ratio = image?.w && image.h ? image.w / image.h : kind === 'video' ? 16 / 9 : 1.6
  const host = hostOf(url)

  const open = () => {
    if (youtube) openLinkWarning(url)
    else if (picture)
      openModal({ kind: 'imagePreview', src: picture, name: kind === 'image' ? host : (title ?? host) })
  }
  const pictureButton = (
    <button
      type="button"
      className="embed-picture"
      data-big={isBig}
      // No taller than an attached picture.
      style={isBig ? { aspectRatio: ratio, width: Math.min(400, 300 * ratio) } : undefined}
      aria-label={youtube ? 'Assistir no YouTube' : 'Abrir imagem'}
      disabled={!picture && !youtube}
      onClick={open}
    >
      {picture === null && <Spinner />}
      {picture === false && <Icon name="image" size={28} />}
      {picture && <img src={picture} alt="" draggable={false} onError={() => setIsBroken(true)} />}
      {youtube && (
        <span className="embed-play">
          <Icon name="play" size={24} />
        </span>
      )}
    </button>
  )
  const closeButton = onClose && (
    <IconButton icon="x" size={14} className="embed-close" label={closeLabel} onClick={onClose} />
  )
  if (kind === 'image') {
    return (
      <div className="embed-image">
        {pictureButton}
        {closeButton}
      </div>
    )
  }
  return (
    <div className="embed-card" data-big={isBig} style={{ borderColor: color ?? undefined }}>
      <div className="embed-text">
        <span className="muted">{site || host}</span>
        {author && <span>{author}</span>}
        {title && (
          <AskingLink url={url} onAsk={openLinkWarning}>
            {title}
          </AskingLink>
        )}
        {description && <p>{description}</p>}
      </div>
      {image && picture !== false && pictureButton}
      {closeButton}
    </div>
  )
}
