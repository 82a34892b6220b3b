import { type KeyboardEvent, memo, type MouseEvent, useRef, useState } from 'react'
import { formatAmount } from '#core/text/amounts.ts'
import { classes } from '#core/ui/play/style.ts'
import type { TablePlayer } from '#shared/casino/records.ts'
import { ROULETTE_SPOTS } from '#shared/casino/roulette-bets.ts'
import { pocketColor } from '#shared/casino/roulette-wheel.ts'
import { clamp } from '#shared/numbers.ts'
import { chipColorFor, playerColor } from '../rounds/colors.ts'
import type { Draft } from '../rounds/use-table-bets.ts'
import { BetChip } from './bet-chip.tsx'
import { ANCHORS, BOARD_OUTSIDE_CELLS, CELL, cellOf, spotAtPoint } from './board.ts'
import './roulette-board.css'

const NUMBERS = Array.from({ length: 36 }, (_, at) => at + 1)
const ZERO_SHAPE = 'M56 0V174H18L0 87L18 0Z'

const diamond = (x: number, y: number) =>
  `M${x} ${y + 7}L${x + 18} ${y + 20}L${x} ${y + 33}L${x - 18} ${y + 20}Z`

/** All that never changes, but for the felt. */
const Cloth = memo(function Cloth() {
  return (
    <>
      <path className="board-cell" d={ZERO_SHAPE} />
      <text className="board-number" x={32} y={95}>
        0
      </text>
      {NUMBERS.map((n) => {
        const [x, y] = cellOf(n)
        return (
          <g key={n}>
            <rect className="board-cell" x={x} y={y} width={CELL} height={CELL} />
            <circle className={`board-${pocketColor(n)}`} cx={x + 29} cy={y + 29} r={17} />
            <text className="board-number" x={x + 29} y={y + 36}>
              {n}
            </text>
          </g>
        )
      })}
      {BOARD_OUTSIDE_CELLS.map(({ id, x, y, w, h, text }) => (
        <g key={id}>
          <rect className="board-cell" x={x} y={y} width={w} height={h} />
          {text ? (
            <text className="board-word" x={x + w / 2} y={y + h / 2 + 6}>
              {text}
            </text>
          ) : (
            <path className={`board-${id === 'vermelho' ? 'red' : 'black'}`} d={diamond(x + w / 2, y)} />
          )}
        </g>
      ))}
    </>
  )
})

function CellMark({ n, className }: { n: number; className: string }) {
  if (n === 0) return <path className={className} d={ZERO_SHAPE} />
  const [x, y] = cellOf(n)
  return <rect className={className} x={x} y={y} width={CELL} height={CELL} />
}

/** One step of the arrow keys: from a number to the line beside it. */
const STEP = CELL / 2
const ARROWS: Record<string, readonly [number, number]> = {
  ArrowLeft: [-STEP, 0],
  ArrowRight: [STEP, 0],
  ArrowUp: [0, -STEP],
  ArrowDown: [0, STEP],
}

interface RouletteBoardProps {
  mine: Draft
  myId: string
  players: readonly TablePlayer[]
  /** The winning number, once it may be seen. */
  result: number | null
  /** Numbers to light while no spot is under the pointer. */
  glow: readonly number[]
  disabled: boolean
  onPlace: (spotId: string) => void
  onRemove: (spotId: string) => void
}

export function RouletteBoard(props: RouletteBoardProps) {
  const { mine, myId, players, result, glow, disabled, onPlace, onRemove } = props
  const svg = useRef<SVGSVGElement>(null)
  const [hovered, setHovered] = useState<string | null>(null)
  const cursor = useRef([27 + 2 * STEP, STEP])

  function spotUnder({ clientX, clientY }: MouseEvent): string | null {
    const matrix = svg.current?.getScreenCTM()
    if (!matrix) return null
    const { x, y } = new DOMPoint(clientX, clientY).matrixTransform(matrix.inverse())
    return spotAtPoint(x, y)
  }
  function press(event: MouseEvent, act: (spotId: string) => void): void {
    event.preventDefault()
    const spot = spotUnder(event)
    if (spot && !disabled) act(spot)
  }
  function onKeyDown(event: KeyboardEvent): void {
    const arrow = ARROWS[event.key]
    if (arrow) {
      const [x, y] = cursor.current
      cursor.current = [clamp(x + arrow[0], 27, 27 + 26 * STEP), clamp(y + arrow[1], STEP, 8 * STEP)]
      setHovered(spotAtPoint(cursor.current[0], cursor.current[1]))
    } else if (hovered && !disabled && (event.key === 'Enter' || event.key === ' ')) {
      if (!event.repeat) onPlace(hovered)
    } else if (hovered && !disabled && (event.key === 'Delete' || event.key === 'Backspace'))
      onRemove(hovered)
    else return
    event.preventDefault()
  }

  const spot = hovered === null ? undefined : ROULETTE_SPOTS.get(hovered)
  const others = players.filter(({ userId }) => userId !== myId)
  return (
    <div className="roulette-board">
      <svg
        ref={svg}
        viewBox="-2 -2 808 258"
        className={classes(disabled && 'closed')}
        role="application"
        aria-label="Pano da roleta"
        aria-disabled={disabled}
        tabIndex={0}
        onPointerMove={(event) => setHovered(spotUnder(event))}
        onPointerLeave={() => setHovered(null)}
        onBlur={() => setHovered(null)}
        onClick={(event) => press(event, onPlace)}
        onContextMenu={(event) => press(event, onRemove)}
        onKeyDown={onKeyDown}
      >
        <rect className="board-felt" x={-2} y={-2} width={808} height={258} rx={14} />
        {/* Under the numbers: a winning black one must stay black. */}
        {(spot?.numbers ?? glow).map((n) => (
          <CellMark key={n} n={n} className="board-lit" />
        ))}
        {BOARD_OUTSIDE_CELLS.map(({ id, x, y, w, h }) => {
          const hasWon = result !== null && ROULETTE_SPOTS.get(id)!.numbers.includes(result)
          if (!hasWon && id !== hovered) return null
          return (
            <rect key={id} className={hasWon ? 'board-won' : 'board-lit'} x={x} y={y} width={w} height={h} />
          )
        })}
        {result !== null && <CellMark n={result} className="board-won" />}
        <Cloth />
        {spot?.inside && !disabled && (
          <circle
            className="board-dot"
            cx={ANCHORS.get(spot.id)![0]}
            cy={ANCHORS.get(spot.id)![1]}
            r={spot.kind === 'pleno' ? 20 : 9}
          />
        )}
        {others.map(({ userId, color, bets }, k) =>
          bets.map(({ spot: id, amount }) => {
            const [x, y] = ANCHORS.get(id) ?? [0, 0]
            return (
              <BetChip
                key={`${userId} ${id}`}
                x={x - 7 + 5 * (k % 3)}
                y={y - 6 - 4 * (k % 2)}
                amount={amount}
                color={playerColor(color)}
                small
              />
            )
          }),
        )}
        {Object.entries(mine).map(([id, amount]) => {
          const [x, y] = ANCHORS.get(id) ?? [0, 0]
          return <BetChip key={id} x={x} y={y} amount={amount} color={chipColorFor(amount)} mine />
        })}
      </svg>
      <p className="board-hint" aria-live="polite">
        {spot ? (
          <>
            <b>{spot.label}</b> · paga {spot.pays} para 1
            {mine[spot.id] ? ` · sua ficha: ${formatAmount(mine[spot.id])}` : ''}
          </>
        ) : disabled ? (
          'Apostas fechadas: espere a bolinha parar'
        ) : (
          'Clique para pôr uma ficha · botão direito tira · bordas e cruzamentos fazem cavalos, transversais, quadrados e linhas'
        )}
      </p>
    </div>
  )
}
