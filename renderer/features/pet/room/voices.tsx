import { cssVars } from '#core/ui/play/style.ts'
import { Floater, SpeechBubble } from '#core/ui/play/voices.tsx'
import { FLOAT_MS } from '../state/reactions.ts'
import { usePet } from '../state/store.ts'
import './actor.css'

/** At the pet's right, unless it stands too near that edge. */
export function PetFloats({ x }: { x: number }) {
  const floats = usePet(({ floats }) => floats)
  return (
    <div className="pet-floats" aria-live="polite" style={{ left: x > 60 ? '15%' : '85%' }}>
      {floats.map(({ id, text, kind }) => (
        <Floater key={id} className={kind} lifeMs={FLOAT_MS}>
          {text}
        </Floater>
      ))}
    </div>
  )
}

interface BubblePlace {
  /** Of its middle, in percent of the scene's width. */
  x: number
  /** Where the speaker stands, if not under its middle: its tail points there. */
  speakerX?: number
  /** Of the speaker, in pixels. */
  height: number
}

/** Pops anew for each `id`. */
export function ActorBubble({
  x,
  speakerX = x,
  height,
  id,
  text,
}: BubblePlace & { id?: string | number; text?: string }) {
  return (
    <div className="pet-bubble-anchor" role="status" style={cssVars({ x: `${x}cqw`, height: `${height}px` })}>
      {text && (
        <SpeechBubble
          key={id}
          className="pet-bubble"
          tail={`clamp(14px, 50% + ${speakerX - x}cqw - var(--aside), 100% - 14px)`}
        >
          {text}
        </SpeechBubble>
      )}
    </div>
  )
}

export function PetSpeechBubble(place: BubblePlace) {
  return <ActorBubble {...place} {...usePet(({ speech }) => speech)} />
}
