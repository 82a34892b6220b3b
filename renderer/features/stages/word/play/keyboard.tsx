import { memo, useEffect } from 'react'
import { Icon } from '#core/ui/controls/icon.tsx'
import { isKeyFor } from '#core/ui/layers/keyboard.ts'
import { Piece } from '#core/ui/play/pieces.tsx'
import type { WordRow } from '#shared/call-games/word-view.ts'
import { keyColours, type WordKey, wordKeyOf } from './typing.ts'

/** Hands the real keyboard's keys to the game. */
export function useWordKeys(press: (key: WordKey) => void): void {
  useEffect(() => {
    function onKeyDown(event: KeyboardEvent): void {
      if (
        !isKeyFor(document.querySelector('.word-keys'), event) ||
        event.ctrlKey ||
        event.metaKey ||
        event.altKey
      )
        return
      const key = wordKeyOf(event.key)
      if (!key) return
      event.preventDefault()
      // A held Space would spend every power, a held Enter send the next row too, and a letter held to talk fill the row.
      if (!event.repeat || /^(back|del|left|right)$/.test(key)) press(key)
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
      <Piece key={letter} tabIndex={-1} data-mark={colours[letter]} onClick={() => press(letter)}>
        {letter.toUpperCase()}
      </Piece>
    ))
  return (
    <div className="word-keys" role="group" aria-label="Teclado" data-blocked={blocked || undefined}>
      <div>{keys('qwertyuiop')}</div>
      <div>{keys('asdfghjkl')}</div>
      <div>
        <Piece tabIndex={-1} aria-label="Apagar" title="Apagar (Backspace)" onClick={() => press('back')}>
          <Icon name="undo" size={18} />
        </Piece>
        {keys('zxcvbnm')}
        <Piece tabIndex={-1} className="word-enter" title="Enviar (Enter)" onClick={() => press('enter')}>
          Enviar
        </Piece>
      </div>
    </div>
  )
})
