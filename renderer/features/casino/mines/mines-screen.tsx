import { useState } from 'react'
import { GoButton, Piece, SegmentedChoice } from '#core/ui/play/pieces.tsx'
import { Sprinkles } from '#core/ui/play/podium.tsx'
import { classes } from '#core/ui/play/style.ts'
import { formatAmount } from '#core/text/amounts.ts'
import { MINES_CELLS, minesMultiplier, worthAt } from '#shared/casino/games.ts'
import type { MinesGame } from '#shared/casino/records.ts'
import { useBets } from '../store.ts'
import { gainOf, useBetAmountValid } from '../widgets/amounts.ts'
import { BetAmountInput } from '../widgets/bet-amount-input.tsx'
import { formatTimes } from '../widgets/formats.ts'
import { useMoves } from '../widgets/use-moves.ts'
import { cashOutMines, revealCell, startMines } from './actions.ts'
import { MinesBombIcon, MinesGemIcon } from './icons.tsx'
import '../widgets/game-board.css'
import './mines.css'

const MINES_COUNTS = [1, 3, 5, 10] as const

export function MinesScreen() {
  const game = useBets(({ mines }) => mines)
  const [bet, setBet] = useState(5)
  const [count, setCount] = useState<number>(3)
  const [lastCell, setLastCell] = useState<number | null>(null)
  const { busy, submit, press } = useMoves()
  const isValid = useBetAmountValid(bet)
  const played = game?.status === 'playing' ? game : null

  function reveal(cell: number): void {
    if (!played || busy || played.revealed.includes(cell)) return
    setLastCell(cell)
    void submit(() => revealCell(played, cell))
  }

  return (
    <div className="casino-game">
      <div className="casino-board mines-board">
        <div className={classes('mines-grid', game && !played && 'over')}>
          {Array.from({ length: MINES_CELLS }, (_, cell) => {
            const isGem = game?.revealed.includes(cell)
            const isBomb = !isGem && game?.board?.includes(cell)
            return (
              <Piece
                key={cell}
                className={classes(
                  'mines-cell',
                  isGem && 'gem',
                  isBomb && 'bomb',
                  isBomb && cell === lastCell && 'hit',
                  busy && played && cell === lastCell && 'asked',
                )}
                aria-label={`Casa ${cell + 1}${isGem ? ': gema' : isBomb ? ': mina' : ''}`}
                disabled={!played}
                // Disabled, it would pass the keyboard on, and a second Enter would open the next one.
                aria-disabled={isGem || undefined}
                onClick={() => reveal(cell)}
              >
                {isGem ? <MinesGemIcon /> : isBomb ? <MinesBombIcon /> : null}
              </Piece>
            )
          })}
        </div>
        {game?.status === 'cashed' && gainOf(game) > 0 && <Sprinkles key={game.id} />}
      </div>
      <div className="casino-side play-panel">
        <Outcome game={game} />
        <BetAmountInput value={played?.bet ?? bet} onChange={setBet} disabled={!!played} />
        <div className="mines-count">
          <span>Minas:</span>
          <SegmentedChoice
            label="Minas"
            value={played?.mines ?? count}
            options={MINES_COUNTS}
            onChange={setCount}
            disabled={!!played}
          />
        </div>
        {played ? (
          <GoButton
            key="out"
            disabled={busy || !played.revealed.length}
            onClick={() => void press(() => cashOutMines(played))}
          >
            Sacar +{formatAmount(gainOf({ ...played, payout: worthAt(played.bet, played.multiplier) }))} (
            {formatTimes(played.multiplier)})
          </GoButton>
        ) : (
          <GoButton
            key="bet"
            disabled={busy || !isValid}
            // It lies where one has just cashed out.
            onClick={() => void submit(() => startMines(bet, count))}
          >
            Apostar {formatAmount(bet)}
          </GoButton>
        )}
        <p className="hint">
          Próxima casa sem mina: {formatTimes(played?.next ?? minesMultiplier(count, 1))}. Mais minas, prêmio
          maior a cada casa.
        </p>
      </div>
    </div>
  )
}

/** Its line stays free during a game, so that nothing moves under the pointer. */
function Outcome({ game }: { game: MinesGame | null }) {
  const ended = game?.status === 'playing' ? null : game
  const isWon = ended?.status === 'cashed'
  return (
    <div role="status">
      {game && !ended && game.revealed.length > 0 && (
        <span className="visually-hidden">Gema! {formatTimes(game.multiplier)}</span>
      )}
      <p key={ended?.id} className={classes('casino-outcome', isWon ? 'won play-pop' : 'lost')}>
        {ended &&
          (isWon
            ? `Sacou ${formatTimes(ended.multiplier)} · +${formatAmount(gainOf(ended))}`
            : 'Achou uma mina!')}
      </p>
    </div>
  )
}
