import { useSession } from '#core/session/store.ts'
import { menuAt } from '#core/ui/layers/open-menu.ts'
import type { Message, Sticker } from '#shared/protocol/records.ts'
import { blobCache, useBlobUrl } from '../attachments/blob-cache.ts'
import { saveSticker } from '../pickers/stickers.ts'
import './sticker-message.css'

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

/** A click takes somebody else's sticker into the own collection. */
export function StickerMessage({ message: { sticker, author } }: { message: Message }) {
  const isMine = useSession((s) => s.user?.id === author.id)
  if (!sticker) return null
  const save = () => void saveSticker(sticker)
  return (
    <button
      type="button"
      className="sticker-message"
      title={isMine ? 'Figurinha' : 'Clique para salvar esta figurinha'}
      onClick={isMine ? undefined : save}
      onContextMenu={(event) =>
        menuAt(event, [{ label: 'Salvar nas minhas figurinhas', icon: 'sticker', onClick: save }])
      }
    >
      <StickerImage sticker={sticker} size={SHOWN_SIZE} />
    </button>
  )
}
