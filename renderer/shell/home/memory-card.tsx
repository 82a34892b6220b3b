import { partnerOf } from '#core/entities/partner.ts'
import { type EntityState, useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { formatClock } from '#core/text/dates.ts'
import { plainText } from '#core/text/markdown.ts'
import { displayName } from '#core/text/names.ts'
import { UserAvatar } from '#core/ui/people/avatar.tsx'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { openModal } from '#core/ui/store.ts'
import { contentsOf, jumpToMessage, markdownContext, MessageContent } from '#features/chat/index.ts'
import { isGifLink } from '#shared/links.ts'
import type { MemoryPeriod } from '#shared/protocol/answers.ts'
import type { Message } from '#shared/protocol/records.ts'
import { formatIsoDay } from './own-page.tsx'
import { drawMemoryImage } from './pictures/memory-image.ts'

const REACTIONS_MAX = 6

/** Where a message was written; empty when the place is gone. */
export function messagePlace(entities: EntityState, { channelId }: Pick<Message, 'channelId'>): string {
  const channel = entities.channels[channelId]
  if (!channel) return ''
  if (channel.type === 'dm') return `com ${displayName(partnerOf(entities, channelId))}`
  const server = entities.servers[channel.serverId ?? '']
  return server ? `#${channel.name} · ${server.name}` : `#${channel.name}`
}

export function MemoryCard({ m, p }: { m: Message; p: MemoryPeriod }) {
  const place = useEntities((s) => messagePlace(s, m))
  const share = () =>
    openModal({
      kind: 'shareCard',
      title: 'Compartilhar lembrança',
      caption: `Lembrança: ${p.label.toLowerCase()}`,
      file: () => drawMemory(m, p),
    })
  return (
    <article className="memory-card past-message">
      <header>
        <UserAvatar user={m.author} size={32} />
        <div className="memory-source grow">
          <b className="cut">{displayName(m.author)}</b>
          <time dateTime={m.createdAt}>{formatClock(m.createdAt)}</time>
          <span className="muted cut">{place}</span>
        </div>
        <IconButton icon="message" label="Ver na conversa" onClick={() => jumpToMessage(m)} />
        <IconButton icon="share" label="Compartilhar lembrança" title="Compartilhar" onClick={share} />
      </header>
      <MessageContent message={m} />
      {m.reactions.length > 0 && (
        <div className="reactions">
          {m.reactions.slice(0, REACTIONS_MAX).map(({ emoji, count }) => (
            <span key={emoji} className="reaction-chip">
              <span>{emoji}</span>
              {count}
            </span>
          ))}
        </div>
      )}
    </article>
  )
}

async function drawMemory(message: Message, { label, date }: MemoryPeriod): Promise<File> {
  const { resolveUser } = markdownContext(message.serverId)
  const { content, poll } = message
  const isGif = isGifLink(content)
  const written = isGif ? '' : (poll?.question ?? plainText(content, resolveUser).trim())
  const imageUrl = isGif ? content.trim() : await pictureOf(message)
  // A card with nothing but a name would say nothing.
  const text = written || imageUrl ? written : contentsOf(message, false)
  try {
    return await drawMemoryImage({ label, date: formatIsoDay(date), message, text, imageUrl })
  } finally {
    if (imageUrl?.startsWith('blob:')) URL.revokeObjectURL(imageUrl)
  }
}

/** The first picture that everybody may see. What can't be had is left out. */
async function pictureOf({ attachments, sticker }: Message): Promise<string | undefined> {
  const image = attachments.find(({ isImage, spoiler, viewOnce }) => isImage && !spoiler && !viewOnce)
  const path = image
    ? `/attachments/${image.id}/download?inline=1`
    : sticker && `/stickers/${sticker.id}/image`
  if (!path) return undefined
  return api.blob(path).then(
    (blob) => URL.createObjectURL(blob),
    () => undefined,
  )
}
