import { useState } from 'react'
import { wallTime } from '#core/graphics/frames.ts'
import { nameInCall } from '#core/call/person-in-call.ts'
import { useTimed } from '#core/ui/play/time.ts'
import { Narrator } from '#core/ui/play/voices.tsx'
import type { CityView } from '#shared/call-games/city-view.ts'
import { useMyId } from '../kit/players.tsx'
import { cityNarration } from './narration.ts'

const LETTER_MS = 28

export function CityNarrator({ view, elapsed }: { view: CityView; elapsed: number }) {
  const [title, subtitle] = cityNarration(view, useMyId(), elapsed, nameInCall)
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
  const [start] = useState(() =>
    matchMedia('(prefers-reduced-motion: reduce)').matches ? -Infinity : wallTime(),
  )
  // By the time, not by ticks: on a slow machine the title must still be read before the next one comes.
  const typedAt = (now: number) => Math.min(letters.length, Math.floor((now - start) / LETTER_MS))
  const typed = useTimed(typedAt, typedAt(wallTime()) < letters.length ? LETTER_MS : null)
  const isTyping = typed < letters.length
  return (
    <b role="img" aria-label={text}>
      {letters.slice(0, typed).join('')}
      {isTyping && <span className="untyped">{letters.slice(typed).join('')}</span>}
    </b>
  )
}
