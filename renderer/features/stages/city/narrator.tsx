import { useState } from 'react'
import { personIn } from '#core/people/person.ts'
import { useEvery } from '#core/ui/play/time.ts'
import { Narrator } from '#core/ui/play/voices.tsx'
import type { CityView } from '#shared/call-games/city-view.ts'
import { useMyId } from '../kit/players.tsx'
import { cityNarration } from './narration.ts'

const LETTER_MS = 28

export function CityNarrator({ view, elapsed }: { view: CityView; elapsed: number }) {
  const [title, subtitle] = cityNarration(view, useMyId(), elapsed, (userId) => personIn(userId).name)
  return (
    <Narrator speaker="Narrador" icon="book" role="status">
      <Typewriter key={title} text={title} />
      {subtitle}
    </Narrator>
  )
}

/** The letters still to come keep their room, so that nothing moves while it types. */
function Typewriter({ text }: { text: string }) {
  const letters = Array.from(text)
  const [typed, setTyped] = useState(() =>
    matchMedia('(prefers-reduced-motion: reduce)').matches ? Infinity : 0,
  )
  const isTyping = typed < letters.length
  useEvery(isTyping ? LETTER_MS : null, () => setTyped((count) => count + 1))
  return (
    <b role="img" aria-label={text}>
      {letters.slice(0, typed).join('')}
      {isTyping && <span className="untyped">{letters.slice(typed).join('')}</span>}
    </b>
  )
}
