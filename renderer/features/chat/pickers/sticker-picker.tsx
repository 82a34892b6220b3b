import { useCallback, useEffect, useState } from 'react'
import { arrowKeys, Spinner } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { menuAt } from '#core/ui/layers/open-menu.ts'
import { Popover } from '#core/ui/layers/popover.tsx'
import { reportError } from '#core/ui/loading/report-error.ts'
import type { Sticker } from '#shared/protocol/records.ts'
import { StickerImage } from '../stickers/sticker-message.tsx'
import { useStickers } from './stickers.ts'
import './sticker-picker.css'

const SHOWN_SIZE = 72

interface StickerPickerProps {
  anchor: Element
  onPick: (sticker: Sticker) => void
  onClose: () => void
  onCreate: () => void
}

export function StickerPicker({ anchor, onPick, onClose, onCreate }: StickerPickerProps) {
  const { list, loaded, failed, load, remove } = useStickers()
  // Each time: there may be new ones from the user's other computer.
  useEffect(() => void load(true), [load])
  return (
    <Popover
      anchor={anchor}
      side="top"
      align="end"
      className="sticker-picker"
      label="Figurinhas"
      onClose={onClose}
    >
      <header>
        <h3>Figurinhas</h3>
        {list.length > 0 && (
          <span className="muted small">Clique para enviar · botão direito para apagar</span>
        )}
      </header>
      <div className="sticker-grid" onKeyDown={(event) => arrowKeys(event, 'button', false)}>
        <button
          type="button"
          className="sticker-create"
          title="Criar figurinha com uma imagem do computador"
          onClick={onCreate}
        >
          <Icon name="plus" />
          Criar
        </button>
        {list.map((sticker, at) => (
          <button
            key={sticker.id}
            type="button"
            aria-label={`Figurinha ${at + 1}`}
            onClick={() => onPick(sticker)}
            onContextMenu={(event) =>
              menuAt(event, [
                {
                  label: 'Apagar da minha coleção',
                  icon: 'trash',
                  danger: true,
                  onClick: () => void remove(sticker.id).catch(reportError),
                },
              ])
            }
          >
            <SeenSticker sticker={sticker} />
          </button>
        ))}
        {!loaded && !failed && <Spinner />}
      </div>
      {failed && (
        <button type="button" className="btn sm secondary" onClick={() => void load()}>
          Tentar novamente
        </button>
      )}
      {loaded && list.length === 0 && (
        <p className="muted small">Você ainda não tem figurinhas. Crie a primeira com uma foto do PC!</p>
      )}
    </Popover>
  )
}

/** A collection of years holds hundreds: fetched all at once they held up the whole window. */
function SeenSticker({ sticker }: { sticker: Sticker }) {
  const [isSeen, setSeen] = useState(false)
  const watch = useCallback((place: HTMLElement) => {
    const observer = new IntersectionObserver((entries) => {
      if (entries.some(({ isIntersecting }) => isIntersecting)) setSeen(true)
    })
    observer.observe(place)
    return () => observer.disconnect()
  }, [])
  return isSeen ? (
    <StickerImage sticker={sticker} size={SHOWN_SIZE} />
  ) : (
    <span ref={watch} style={{ height: SHOWN_SIZE }} />
  )
}
