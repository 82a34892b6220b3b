import { type CSSProperties, type ReactNode, useState } from 'react'
import { safeFileName } from '#core/text/file-names.ts'
import { formatBytes } from '#core/text/file-sizes.ts'
import { Spinner } from '#core/ui/controls/controls.tsx'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { openModal } from '#core/ui/store.ts'
import { isBearable } from '#shared/pictures.ts'
import { LIMITS } from '#shared/protocol/limits.ts'
import type { Attachment, Message } from '#shared/protocol/records.ts'
import { VoiceMessagePlayer } from '../voice-messages/voice-message-player.tsx'
import { useAttachmentUrl } from './blob-cache.ts'
import { downloadAttachment } from './save-file.ts'
import { ViewOnceAttachment } from './view-once-attachment.tsx'
import './attachment-list.css'

const WIDTH_MAX = 400
const HEIGHT_MAX = 300

/** A message's files: pictures in sight, everything else to download. */
export function AttachmentList({ message }: { message: Message }) {
  return message.attachments.map((attachment) =>
    attachment.viewOnce ? (
      <ViewOnceAttachment
        key={attachment.id}
        attachment={attachment}
        state={attachment.viewOnce}
        message={message}
      />
    ) : (
      <PlainAttachment key={attachment.id} attachment={attachment} />
    ),
  )
}

function PlainAttachment({ attachment }: { attachment: Attachment }) {
  const { isImage, size, spoiler, voice } = attachment
  if (voice) return <VoiceMessagePlayer attachment={attachment} />
  const view =
    isImage && size <= LIMITS.IMAGE_PREVIEW_MAX_BYTES && isBearable(attachment) ? (
      <ImageAttachment attachment={attachment} />
    ) : (
      <FileAttachment attachment={attachment} />
    )
  return spoiler ? <SpoilerAttachment id={attachment.id}>{view}</SpoilerAttachment> : view
}

/** The picture's place before it has loaded: nothing may move when it comes. */
export function imageBox({ width, height }: Pick<Attachment, 'width' | 'height'>): CSSProperties {
  if (!width || !height) return { minWidth: 120, minHeight: 80 }
  const scale = Math.min(1, WIDTH_MAX / width, HEIGHT_MAX / height)
  const [w, h] = [Math.round(width * scale), Math.round(height * scale)]
  return { width: w, aspectRatio: `${w} / ${h}` }
}

export function ImageAttachment({ attachment }: { attachment: Attachment }) {
  const { id, filename } = attachment
  const url = useAttachmentUrl(id)
  const [isBroken, setIsBroken] = useState(false)
  const name = safeFileName(filename)
  if (url === false || isBroken) return <FileAttachment attachment={attachment} />
  return (
    <button
      type="button"
      className="image-attachment"
      style={imageBox(attachment)}
      aria-label={`Abrir ${name}`}
      disabled={!url}
      onClick={() => url && openModal({ kind: 'imagePreview', src: url, name })}
    >
      {url ? <img src={url} alt="" draggable={false} onError={() => setIsBroken(true)} /> : <Spinner />}
    </button>
  )
}

export function FileAttachment({ attachment }: { attachment: Attachment }) {
  const name = safeFileName(attachment.filename)
  return (
    <div className="file-attachment">
      <Icon name="file" size={24} />
      <span className="grow">
        <b className="cut" title={name}>
          {name}
        </b>
        <span className="muted small">{formatBytes(attachment.size)}</span>
      </span>
      <IconButton icon="download" label="Baixar" onClick={() => downloadAttachment(attachment)} />
    </div>
  )
}

/** Uncovered once, a file stays so until the program is closed. */
const revealedSpoilers = new Set<string>()

function SpoilerAttachment({ id, children }: { id: string; children: ReactNode }) {
  const [isRevealed, setIsRevealed] = useState(revealedSpoilers.has(id))
  if (isRevealed) return children
  const reveal = () => {
    revealedSpoilers.add(id)
    setIsRevealed(true)
  }
  return (
    <div className="spoiler-cover">
      <div inert>{children}</div>
      <button type="button" aria-label="Spoiler: clique para ver" onClick={reveal}>
        <Icon name="eyeOff" />
        Spoiler
        <small>clique para ver</small>
      </button>
    </div>
  )
}
