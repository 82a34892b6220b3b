import { useState } from 'react'
import { Icon } from '#core/ui/controls/icon.tsx'
import { useEvery } from '#core/ui/play/time.ts'
import type { BattleView } from '#shared/battle/records.ts'

const TICK_MS = 28
/** A line of any length is typed in so many ticks. */
const MOST_TICKS = 22

/** What the battle waits for. */
export function idleLine({ phase, spectator, sides, turn, you }: BattleView): string {
  if (phase === 'countdown') return 'A batalha vai começar…'
  if (phase === 'over') return 'A batalha terminou.'
  if (spectator) return `${sides[turn].name} está escolhendo...`
  return turn === you ? `O que ${sides[you].name} vai fazer?` : `Esperando ${sides[turn].name}…`
}

interface NarrationProps {
  /** Of the event being played. */
  number: number
  /** Its text; null while nothing is played. */
  told: string | null
  idle: string
  calm: boolean
  onAdvance: () => void
}

/** Types each line. A press completes it, the next one goes on. */
export function Narration({ number, told, idle, calm, onAdvance }: NarrationProps) {
  const [typed, setTyped] = useState({ number, letters: 0 })
  const text = told ?? idle
  const lettersOf = (now: typeof typed) => (now.number === number ? now.letters : 0)
  const letters = lettersOf(typed)
  const isTyping = told !== null && !calm && letters < text.length
  const type = (more: number) => setTyped((now) => ({ number, letters: lettersOf(now) + more }))
  useEvery(isTyping ? TICK_MS : null, () => type(Math.ceil(text.length / MOST_TICKS)))
  return (
    <>
      <button
        type="button"
        className="narrator battle-narration"
        aria-label="Avançar a narração"
        onClick={isTyping ? () => type(text.length) : onAdvance}
      >
        <b>{isTyping ? text.slice(0, letters) : text}</b>
        {told !== null && !isTyping && <Icon name="chevronDown" size={20} />}
      </button>
      <p className="visually-hidden" aria-live="polite">
        {told}
      </p>
    </>
  )
}
