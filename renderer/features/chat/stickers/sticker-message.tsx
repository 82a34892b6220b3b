import type { Message, Sticker } from '#shared/protocol/records.ts'
import { blobCache, useBlobUrl } from '../attachments/blob-cache.ts'

const SHOWN_SIZE = 160
const STICKERS_MAX = 300
const pictures = blobCache(STICKERS_MAX)

/** A sticker no larger than it is, in a place that is kept until it has loaded. */
export function StickerImage({ sticker: { id, width, height }, size }: { sticker: Sticker; size: number }) {
  const url = useBlobUrl(`/stickers/${id}/image`, pictures)
  const scale = Math.min(1, size / Math.max(width, height))
  const box = { width: Math.round(width * scale), height: Math.round(height * scale) }
  if (!url) return <span style={{ ...box, display: 'inline-block' }} />
  return <img src={url} alt="Figurinha" draggable={false} style={box} />
}

export function StickerMessage({ message }: { message: Message }) {
  return message.sticker && <StickerImage sticker={message.sticker} size={SHOWN_SIZE} />
}
