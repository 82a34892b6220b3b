import { type KeyboardEvent, useState } from 'react'
import { SearchBox } from '../ui/controls/controls.tsx'
import { Popover } from '../ui/layers/popover.tsx'
import type { Align, Side } from '../ui/layers/placement.ts'
import { EMOJI_CATEGORIES } from './catalogue.ts'
import { recentEmojis, rememberEmoji } from './recent.ts'
import { searchEmoji } from './search.ts'
import './emoji-picker.css'

const names = new Map(
  EMOJI_CATEGORIES.flatMap(({ items }) => items.map(({ emoji, name }) => [emoji, name] as const)),
)

interface EmojiPickerProps {
  /** The element that opened it. */
  anchor: Element
  side?: Side
  align?: Align
  /** The picker stays open; its owner closes it. */
  onPick: (emoji: string) => void
  onClose: () => void
}

export function EmojiPicker({ anchor, side = 'top', align = 'end', onPick, onClose }: EmojiPickerProps) {
  const [query, setQuery] = useState('')
  const [category, setCategory] = useState(EMOJI_CATEGORIES[0]!)
  const pick = (emoji: string) => {
    rememberEmoji(emoji)
    onPick(emoji)
  }
  // Read once: where the picker stays open, the next click would pick another.
  const [recent] = useState(recentEmojis)
  const found = query.trim() ? searchEmoji(query) : null
  return (
    <Popover
      anchor={anchor}
      side={side}
      align={align}
      className="emoji-picker"
      label="Seletor de emojis"
      onClose={onClose}
    >
      <SearchBox
        placeholder="Buscar emoji"
        value={query}
        onChange={(event) => setQuery(event.currentTarget.value)}
        onKeyDown={(event) => {
          const first = found?.[0]
          if (event.key === 'ArrowDown') {
            event.currentTarget.closest('.popover')?.querySelector<HTMLElement>('.emoji-grid button')?.focus()
          } else if (event.key !== 'Enter' || !first) return
          else pick(first)
          // The focus may be in a text by now, which must not get the key, too.
          event.preventDefault()
        }}
      />
      {!found && (
        <div className="emoji-tabs" role="group" aria-label="Categorias">
          {EMOJI_CATEGORIES.map((entry) => (
            <button
              key={entry.id}
              type="button"
              title={entry.label}
              aria-label={entry.label}
              aria-pressed={entry === category}
              onClick={() => setCategory(entry)}
            >
              {entry.icon}
            </button>
          ))}
        </div>
      )}
      <div className="emoji-scroll" onKeyDown={gridKeys}>
        {found?.length === 0 && <p className="muted small">Nenhum emoji encontrado</p>}
        {found && <EmojiGrid emojis={found} onPick={pick} />}
        {!found && recent.length > 0 && <EmojiGrid title="Recentes" emojis={recent} onPick={pick} />}
        {!found && (
          <EmojiGrid title={category.label} emojis={category.items.map(({ emoji }) => emoji)} onPick={pick} />
        )}
      </div>
    </Popover>
  )
}

interface EmojiGridProps {
  title?: string
  emojis: readonly string[]
  onPick: (emoji: string) => void
}

function EmojiGrid({ title, emojis, onPick }: EmojiGridProps) {
  return (
    <section aria-label={title}>
      {title && <h3>{title}</h3>}
      <div className="emoji-grid">
        {emojis.map((emoji) => (
          <button
            key={emoji}
            type="button"
            title={names.get(emoji)}
            aria-label={names.get(emoji)}
            onClick={() => onPick(emoji)}
          >
            {emoji}
          </button>
        ))}
      </div>
    </section>
  )
}

/** The arrow keys go through the grids as they stand on screen, row by row. */
function gridKeys(event: KeyboardEvent<HTMLElement>): void {
  const buttons = [...event.currentTarget.querySelectorAll<HTMLElement>('button')]
  const from = document.activeElement as HTMLElement
  const at = buttons.indexOf(from)
  if (at < 0 || !event.key.startsWith('Arrow')) return
  event.preventDefault()
  if (event.key === 'ArrowLeft') return buttons[at - 1]?.focus()
  if (event.key === 'ArrowRight') return buttons[at + 1]?.focus()
  const box = from.getBoundingClientRect()
  const ahead = event.key === 'ArrowDown' ? buttons.slice(at + 1) : buttons.slice(0, at).reverse()
  const next = ahead
    .filter((button) => button.getBoundingClientRect().top !== box.top)
    .find((button, _, others) => {
      const { top, left } = button.getBoundingClientRect()
      const isNextRow = top === others[0]!.getBoundingClientRect().top
      return isNextRow && Math.abs(left - box.left) < box.width / 2
    })
  next?.focus()
}
