import { memo, type MouseEvent, useEffect } from 'react'
import { Icon } from '#core/ui/controls/icon.tsx'
import { isForField } from '#core/ui/controls/typing.ts'
import { hasLayers } from '#core/ui/layers/open-layers.ts'
import { Piece } from '#core/ui/play/pieces.tsx'
import type { WordRow } from '#shared/call-games/word-view.ts'
import { keyColours, type WordKey, wordKeyOf } from './typing.ts'

/**
 * For buttons of the play: with the focus they would take Enter and Space for themselves. Whoever has written in the chat
 * beside the game plays on with the real keyboard, too.
 */
export const NO_FOCUS = {
  tabIndex: -1,
  onMouseDown(event: MouseEvent) {
    event.preventDefault()
    event.currentTarget.closest<HTMLElement>('.stage-screen')?.focus({ preventScroll: true })
  },
}

/** Hands the real keyboard's keys to the game, unless they are meant for a field, a dialog or a shortcut. */
export function useWordKeys(press: (key: WordKey) => void): void {
  useEffect(() => {
    function onKeyDown(event: KeyboardEvent): void {
      if (isForField(event) || event.ctrlKey || event.metaKey || event.altKey || hasLayers()) return
      const key = wordKeyOf(event.key)
      if (!key) return
      event.preventDefault()
      // Enter sends the word, also after a button beside the game was pressed with the keyboard.
      document.querySelector<HTMLElement>('.stage-screen')?.focus({ preventScroll: true })
      // A held Space would spend every power, a held Enter send the next row too.
      if (!event.repeat || (key !== 'power' && key !== 'enter')) press(key)
    }
    window.addEventListener('keydown', onKeyDown)
    return () => window.removeEventListener('keydown', onKeyDown)
  }, [press])
}

interface WordKeyboardProps {
  rows: readonly WordRow[]
  blocked: boolean
  press: (key: WordKey) => void
}

export const WordKeyboard = memo(function WordKeyboard({ rows, blocked, press }: WordKeyboardProps) {
  const colours = keyColours(rows)
  const keys = (letters: string) =>
    Array.from(letters, (letter) => (
      <Piece key={letter} {...NO_FOCUS} data-mark={colours[letter]} onClick={() => press(letter)}>
        {letter.toUpperCase()}
      </Piece>
    ))
  return (
    <div className="word-keys" role="group" aria-label="Teclado" data-blocked={blocked || undefined}>
      <div>{keys('qwertyuiop')}</div>
      <div>{keys('asdfghjkl')}</div>
      <div>
        <Piece {...NO_FOCUS} aria-label="Apagar" title="Apagar (Backspace)" onClick={() => press('back')}>
          <Icon name="undo" size={18} />
        </Piece>
        {keys('zxcvbnm')}
        <Piece {...NO_FOCUS} className="word-enter" title="Enviar (Enter)" onClick={() => press('enter')}>
          Enviar
        </Piece>
      </div>
    </div>
  )
})
