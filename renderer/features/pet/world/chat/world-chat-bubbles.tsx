import { SpeechBubble } from '#core/ui/play/voices.tsx'
import { useFreshLines } from './use-fresh-lines.ts'

const MOST = 3
const BUBBLE_MS = 5000

/** What somebody has just said, over their walker. */
export function WorldChatBubbles({ userId }: { userId: string }) {
  return useFreshLines(MOST, BUBBLE_MS, userId).map(({ id, text }) => (
    <SpeechBubble key={id}>{text}</SpeechBubble>
  ))
}
