import { Icon } from '#core/ui/controls/icon.tsx'
import { cssVars } from '#core/ui/play/style.ts'

const COLORS = ['#22c55e', '#3b82f6', '#f59e0b', '#ec4899', '#a855f7']

export const letterOf = (answer: number): string => 'ABCDE'[answer]

/** The style of an answer's row, from which its mark and its bar take their colour. */
export const toneOf = (answer: number) => cssVars({ tone: COLORS[answer] })

export function AnswerMark({ answer, won = false }: { answer: number; won?: boolean }) {
  return <span className="answer-mark">{won ? <Icon name="trophy" size={15} /> : letterOf(answer)}</span>
}
