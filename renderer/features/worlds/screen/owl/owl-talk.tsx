import { type SyntheticEvent, useEffect, useEffectEvent, useRef, useState } from 'react'
import { Icon } from '#core/ui/controls/icon.tsx'
import { hasKeyboard, takeKeyboard } from '#core/ui/layers/keyboard.ts'
import { useLayer } from '#core/ui/layers/layers.ts'
import { Tag } from '#core/ui/play/facts.tsx'
import { useEvery } from '#core/ui/play/time.ts'
import { useCalmMode } from '#features/pet/index.ts'
import { OwlArt } from '../../icons/owl-art.tsx'
import './owl-talk.css'

const TYPE_STEP_MS = 22
const LETTERS = 2

const stop = (event: SyntheticEvent) => event.stopPropagation()

interface OwlTalkProps {
  pages: readonly string[]
  /** After the last page, or when the user leaves: what follows a talk doesn't depend on reading it. */
  onDone: () => void
}

/** Sr. Coruja speaks, at the bottom of a world. */
export function OwlTalk({ pages, onDone }: OwlTalkProps) {
  const box = useRef<HTMLDivElement>(null)
  const calm = useCalmMode()
  const [{ page, letters }, setTyped] = useState({ page: 0, letters: 0 })
  const text = pages[page]
  const isTypingOut = !calm && letters < text.length
  const type = (more: number) => setTyped((now) => ({ ...now, letters: now.letters + more }))
  useEvery(isTypingOut ? TYPE_STEP_MS : null, () => type(LETTERS))

  function advance(): void {
    if (isTypingOut) type(text.length)
    else if (page + 1 < pages.length) setTyped({ page: page + 1, letters: 0 })
    else onDone()
  }

  useLayer(box, { close: onDone, closesOn: () => false })
  useEffect(() => takeKeyboard(box.current), [])
  const onKey = useEffectEvent((event: KeyboardEvent) => {
    if (!/^(Space|Enter|NumpadEnter|KeyF)$/.test(event.code) || !hasKeyboard(box.current)) return
    event.preventDefault()
    // The world behind would use what is in hand.
    event.stopImmediatePropagation()
    if (!event.repeat) advance()
  })
  useEffect(() => {
    const listen = (event: KeyboardEvent) => onKey(event)
    addEventListener('keydown', listen, true)
    return () => removeEventListener('keydown', listen, true)
  }, [])

  const shown = isTypingOut ? letters : text.length
  return (
    <div
      ref={box}
      className="fm-talk"
      role="dialog"
      tabIndex={-1}
      aria-label="Conversa com o Sr. Coruja"
      onPointerDown={stop}
      onPointerUp={stop}
    >
      <span className="fm-talk-face">
        <OwlArt size={92} />
      </span>
      <button
        type="button"
        className="narrator"
        data-typing={isTypingOut || undefined}
        aria-label="Continuar a conversa"
        onClick={advance}
      >
        <Tag tone="var(--band)">Sr. Coruja</Tag>
        <span>
          {text.slice(0, shown)}
          {/* The letters to come keep their room, so that nothing moves. */}
          <span className="fm-talk-untyped">{text.slice(shown)}</span>
        </span>
        <small>
          {page + 1}/{pages.length}
          <Icon name="chevronDown" size={18} />
        </small>
      </button>
      <p className="visually-hidden" aria-live="polite">
        {text}
      </p>
    </div>
  )
}
