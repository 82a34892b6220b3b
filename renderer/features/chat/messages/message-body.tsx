import { useState } from 'react'
import { useSession } from '#core/session/store.ts'
import { formatFullDateTime } from '#core/text/dates.ts'
import { isEmojiOnly } from '#core/text/markdown.ts'
import { openModal } from '#core/ui/store.ts'
import { isGifLink } from '#shared/links.ts'
import type { Message } from '#shared/protocol/records.ts'
import { AttachmentList } from '../attachments/attachment-list.tsx'
import { EmbedList } from '../attachments/embed-list.tsx'
import { markdownContext } from '../markdown-context.ts'
import { MarkdownText } from '../markdown-text.tsx'
import { MusicCard } from '../music/music-card.tsx'
import { PlayInCallButton } from '../music/play-in-call-button.tsx'
import { PollCard } from '../polls/poll-card.tsx'
import { RollCard } from '../rolls/roll-card.tsx'
import { StickerMessage } from '../stickers/sticker-message.tsx'
import { InlineEdit } from './inline-edit.tsx'
import { Reactions } from './reactions.tsx'
import type { MessageRights } from './rights.ts'

interface MessageBodyProps {
  message: Message
  editing: boolean
  rights: MessageRights
}

/** What a message says and carries, under its head. */
export function MessageBody({ message, editing, rights }: MessageBodyProps) {
  const { sticker, attachments, embeds, music, reactions } = message
  return (
    <>
      <MainBody message={message} editing={editing} rights={rights} />
      {sticker && <StickerMessage message={message} />}
      {attachments.length > 0 && <AttachmentList message={message} />}
      {embeds && embeds.length > 0 && !editing && <EmbedList message={message} mine={rights.mine} />}
      {music ? <PlayInCallButton message={message} /> : null}
      {reactions.length > 0 && <Reactions message={message} canReact={rights.canReact} />}
    </>
  )
}

function MainBody({ message, editing, rights }: MessageBodyProps) {
  const { roll, music, content, poll, editedAt, serverId } = message
  if (roll) return <RollCard message={message} />
  if (music) return <MusicCard message={message} music={music} />
  if (isGifLink(content)) return <GifPicture src={content.trim()} />
  if (poll) return <PollCard message={message} poll={poll} canVote={rights.canReact || rights.canSend} />
  if (editing) return <InlineEdit message={message} />
  if (!content) return null
  return (
    <div className={isEmojiOnly(content) ? 'message-text emoji-only' : 'message-text'}>
      <MarkdownText content={content} ctx={markdownContext(serverId)} />
      {editedAt && (
        <>
          {' '}
          <span className="message-edited" title={formatFullDateTime(editedAt)}>
            (editado)
          </span>
        </>
      )}
    </div>
  )
}

/** A link to a GIF shows the GIF, or itself where that can't be had. */
export function GifPicture({ src }: { src: string }) {
  const isConnected = useSession((s) => s.gateway === 'connected')
  // What failed without a connection is tried again with one.
  const [failedWhile, setFailedWhile] = useState<boolean>()
  if (failedWhile === isConnected) {
    return (
      <div className="message-text">
        <MarkdownText content={src} ctx={markdownContext()} />
      </div>
    )
  }
  return (
    <button
      type="button"
      className="gif-picture"
      aria-label="Abrir GIF"
      onClick={() => openModal({ kind: 'imagePreview', src, name: 'gif.gif' })}
    >
      <img src={src} alt="GIF" loading="lazy" draggable={false} onError={() => setFailedWhile(isConnected)} />
    </button>
  )
}
