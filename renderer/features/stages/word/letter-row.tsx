import { classes, cssVars } from '#core/ui/play/style.ts'
import './letter-row.css'

/** From one tile's turning to the next one's. */
export const TILE_STEP_MS = 250

interface LetterRowProps {
  length: number
  /** A space or an empty text is an empty cell. */
  letters?: string | readonly string[]
  marks?: string
  cursor?: number
  turning?: boolean
  /** Each new number shakes the row once. */
  shakes?: number
  /** Makes the cells clickable. */
  onCell?: (index: number) => void
}

const MARK_NAMES: Record<string, string> = { g: 'lugar certo', y: 'em outro lugar', x: 'não tem' }

/** A row as it is read out. */
export const spokenRow = (cells: readonly string[], marks: string): string =>
  cells.flatMap((letter, at) => (letter ? `${letter} ${MARK_NAMES[marks[at]] ?? ''}`.trim() : [])).join(', ')

/** Its tiles are `--letter` wide. */
export function LetterRow({
  length,
  letters = '',
  marks = '',
  cursor,
  turning,
  shakes = 0,
  onCell,
}: LetterRowProps) {
  const given = Array.from(letters)
  const cells = Array.from({ length }, (_, at) => given[at]?.trim().toUpperCase() ?? '')
  return (
    <div
      key={shakes}
      className={classes('letter-row', shakes > 0 && 'play-shake')}
      role="img"
      aria-label={spokenRow(cells, marks) || 'Linha vazia'}
      data-turning={turning || undefined}
      data-editable={Boolean(onCell) || undefined}
    >
      {cells.map((letter, at) => (
        <span
          key={at}
          className="letter"
          data-letter={letter || undefined}
          data-mark={marks[at]}
          data-cursor={at === cursor || undefined}
          style={turning ? cssVars({ wait: `${at * TILE_STEP_MS}ms` }) : undefined}
          onClick={onCell && (() => onCell(at))}
        >
          {letter}
        </span>
      ))}
    </div>
  )
}

/** A word that is known: all green. */
export function WordTiles({ word, turning }: { word: string; turning?: boolean }) {
  return (
    <div role="img" aria-label={word}>
      <LetterRow length={word.length} letters={word} marks={'g'.repeat(word.length)} turning={turning} />
    </div>
  )
}
