import { useState } from 'react'
import { wallTime } from '#core/graphics/frames.ts'
import { PanelTitle, StageBody } from '#core/ui/play/stage.tsx'
import { cssVars } from '#core/ui/play/style.ts'
import { useIsBefore } from '#core/ui/play/time.ts'
import { useElementSize } from '#core/ui/play/use-element-size.ts'
import type { WatchedGrid, WordView } from '#shared/call-games/word-view.ts'
import { WORD_RULES } from '#shared/call-games/word.ts'
import { clamp } from '#shared/numbers.ts'
import { PlayerName } from '../../kit/players.tsx'
import { useWord } from '../client.ts'
import { GuessGrid } from '../guess-grid.tsx'
import { WordTiles } from '../letter-row.tsx'
import { TYPING_MS, useGuesserMood, WordPet } from '../word-pet.tsx'
import { boardLayout, columnsThatFit } from './board-layout.ts'
import './watch-view.css'

const TURNING_MS = 1800

/** The chooser sees everybody's grid, letter by letter. */
export function WatchView({ view }: { view: WordView }) {
  const { board = [], word = '', len: length = WORD_RULES.LETTERS_MAX } = view
  const [area, size] = useElementSize({ width: 800, height: 500 })
  const { columns: best, tile } = boardLayout(board.length, length, size)
  const columns = Math.min(best, columnsThatFit(tile, length, size.width))
  const solved = board.filter((grid) => grid.solved).length
  return (
    <StageBody className="word-watch">
      <header>
        <PanelTitle icon="eye">Sua palavra</PanelTitle>
        <WordTiles word={word} />
        <p className="muted small">
          Você só assiste: nada de dica na call! {solved}/{board.length} já acertaram.
        </p>
      </header>
      <div ref={area} className="word-board" style={cssVars({ columns, letter: `${tile}px` })}>
        {board.map((grid) => (
          <BoardCard
            key={grid.id}
            grid={grid}
            length={length}
            petSize={Math.round(clamp(tile * 1.5, 40, 110))}
          />
        ))}
      </div>
    </StageBody>
  )
}

function BoardCard({ grid, length, petSize }: { grid: WatchedGrid; length: number; petSize: number }) {
  const { id, rows, done, solved } = grid
  const live = useWord((word) => word.ty[id])
  const isTyping = useIsBefore(live && live.at + TYPING_MS)
  const [lastRow, setLastRow] = useState({ count: rows.length, at: 0 })
  if (lastRow.count !== rows.length) setLastRow({ count: rows.length, at: wallTime() })
  const isTurning = useIsBefore(lastRow.at + TURNING_MS)
  const mood = useGuesserMood({ solved, done, isTurning, isTyping })
  const letters = live?.d ?? grid.draft
  return (
    <div className="board-card" data-done={done || undefined} data-solved={solved || undefined}>
      <header>
        <WordPet userId={id} mood={mood} size={petSize} />
        <p className="grow">
          <b className="cut">
            <PlayerName userId={id} />
          </b>
          <small>{status(grid, letters, isTyping)}</small>
        </p>
      </header>
      <GuessGrid
        length={length}
        rows={rows}
        turning={isTurning ? rows.length - 1 : null}
        typed={done ? null : { letters, cursor: live?.c ?? grid.cur }}
      />
    </div>
  )
}

function status({ solved, done, rows }: WatchedGrid, letters: string, isTyping: boolean): string {
  if (solved) return `Acertou em ${rows.length}`
  if (done) return 'Não acertou'
  if (isTyping) return 'digitando...'
  return letters.trim() ? 'pensando...' : `linha ${rows.length + 1}`
}
