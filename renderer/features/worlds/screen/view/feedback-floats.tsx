import { Floater } from '#core/ui/play/voices.tsx'
import { Anchor } from './anchor.tsx'
import { FLOAT_MS, useFeedback } from './feedback.ts'

const TONES = { xp: 'var(--paper)', mat: 'var(--toy-yellow)', lv: 'var(--toy-green)' }

export function FeedbackFloats() {
  const floats = useFeedback(({ floats }) => floats)
  return floats.map(({ id, text, at, lift, tone }) => (
    <Anchor key={id} at={at} lift={lift} className="world-float">
      <Floater tone={TONES[tone]} lifeMs={FLOAT_MS}>
        {text}
      </Floater>
    </Anchor>
  ))
}
