import type { ComponentProps } from 'react'
import type { WordRow } from '#shared/call-games/word-view.ts'
import { WORD_RULES } from '#shared/call-games/word.ts'
import { LetterRow } from './letter-row.tsx'

interface GuessGridProps {
  length: number
  rows: readonly WordRow[]
  /** The index of the row that is turning over. */
  turning: number | null
  /** The row being typed; none in a grid that is done. */
  typed: Omit<ComponentProps<typeof LetterRow>, 'length'> | null
}

export function GuessGrid({ length, rows, turning, typed }: GuessGridProps) {
  return (
    <div className="word-grid">
      {Array.from({ length: WORD_RULES.ROWS }, (_, at) =>
        at < rows.length ? (
          <LetterRow
            key={at}
            length={length}
            letters={rows[at].w}
            marks={rows[at].m}
            turning={at === turning}
          />
        ) : (
          <LetterRow key={at} length={length} {...(at === rows.length && typed)} />
        ),
      )}
    </div>
  )
}
