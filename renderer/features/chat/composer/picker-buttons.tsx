import type { RefObject } from 'react'
import { EmojiPicker } from '#core/emoji/emoji-picker.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { openModal } from '#core/ui/store.ts'
import { sendMessage } from '../delivery.ts'
import { GifPicker } from '../pickers/gif-picker.tsx'
import { StickerPicker } from '../pickers/sticker-picker.tsx'

export interface OpenPicker {
  kind: 'gif' | 'sticker' | 'emoji'
  anchor: Element
  /** What GIFs are searched for first. */
  query: string
}

interface PickerButtonsProps {
  channelId: string
  gifButton: RefObject<HTMLButtonElement | null>
  open: OpenPicker | null
  onOpen: (picker: OpenPicker | null) => void
  onEmoji: (emoji: string) => void
  focusText: () => void
}

const PICKERS = [
  { kind: 'gif', title: 'GIFs', label: 'GIF', face: <b>GIF</b> },
  { kind: 'sticker', title: 'Figurinhas', label: 'Figurinhas', face: <Icon name="sticker" /> },
  { kind: 'emoji', title: 'Emoji', label: 'Emoji', face: <Icon name="smile" /> },
] as const

export function PickerButtons({
  channelId,
  gifButton,
  open,
  onOpen,
  onEmoji,
  focusText,
}: PickerButtonsProps) {
  const close = () => onOpen(null)
  return (
    <>
      {PICKERS.map(({ kind, title, label, face }) => (
        <button
          key={kind}
          ref={kind === 'gif' ? gifButton : undefined}
          type="button"
          className={open?.kind === kind ? 'icon-btn on' : 'icon-btn'}
          title={title}
          aria-label={label}
          aria-haspopup="dialog"
          aria-expanded={open?.kind === kind}
          onClick={({ currentTarget: anchor }) =>
            onOpen(open?.kind === kind ? null : { kind, anchor, query: '' })
          }
        >
          {face}
        </button>
      ))}
      {open?.kind === 'gif' && (
        <GifPicker
          key={open.query}
          anchor={open.anchor}
          initial={open.query}
          onClose={close}
          onPick={(url) => {
            close()
            focusText()
            sendMessage(channelId, url)
          }}
        />
      )}
      {open?.kind === 'sticker' && (
        <StickerPicker
          anchor={open.anchor}
          onClose={close}
          onPick={({ id }) => {
            close()
            focusText()
            sendMessage(channelId, '', [], { stickerId: id })
          }}
          onCreate={() => {
            close()
            focusText()
            openModal({ kind: 'stickerEditor', channelId })
          }}
        />
      )}
      {open?.kind === 'emoji' && (
        <EmojiPicker
          anchor={open.anchor}
          onClose={close}
          onPick={(emoji) => {
            close()
            onEmoji(emoji)
          }}
        />
      )}
    </>
  )
}
