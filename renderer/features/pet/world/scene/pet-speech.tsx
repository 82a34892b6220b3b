import { SpeechBubble } from '#core/ui/play/voices.tsx'
import { usePet } from '../../state/store.ts'

/** What the user's own pet says, over its walker: away from its room, too, it tells what it doesn't want to do. */
export function PetSpeech() {
  const speech = usePet(({ speech }) => speech)
  return (
    speech && (
      <SpeechBubble key={speech.id} role="status">
        {speech.text}
      </SpeechBubble>
    )
  )
}
