import { cssVars } from '#core/ui/play/style.ts'
import { Floater, SpeechBubble } from '#core/ui/play/voices.tsx'
import { FLOAT_MS } from '../state/reactions.ts'
import { usePet } from '../state/store.ts'
import './actor.css'

export function PetFloats() {
  const floats = usePet(({ floats }) => floats)
  return (
    <div className="pet-floats" aria-live="polite">
      {floats.map(({ id, text, kind }) => (
        <Floater key={id} className={kind} lifeMs={FLOAT_MS}>
          {text}
        </Floater>
      ))}
    </div>
  )
}

interface BubblePlace {
  /** In percent of the scene's width. */
  x: number
  /** Of the speaker, in pixels. */
  height: number
}

/** Pops anew for each `id`. */
export function ActorBubble({ x, height, id, text }: BubblePlace & { id?: string | number; text?: string }) {
  return (
    <div
      className="pet-bubble-anchor"
      role="status"
      style={{ left: `${x}%`, ...cssVars({ height: `${height}px` }) }}
    >
      {text && (
        <SpeechBubble key={id} className="pet-bubble">
          {text}
        </SpeechBubble>
      )}
    </div>
  )
}

export function PetSpeechBubble(place: BubblePlace) {
  return <ActorBubble {...place} {...usePet(({ speech }) => speech)} />
}
