// The boards hold no state: the machine's games and the duels draw theirs with them. What can't be played is
// `aria-disabled`, since a disabled button would drop the keyboard's focus at every turn.
import { type ComponentType, type KeyboardEvent, useState } from 'react'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Piece } from '#core/ui/play/pieces.tsx'
import { classes, cssVars } from '#core/ui/play/style.ts'
import { COLUMNS, connectFourLine, ROWS } from '#shared/pet/table-games/connect-four.ts'
import { BOXES } from '#shared/pet/table-games/dots.ts'
import { DOTS_EDGES, type VersusGameId } from '#shared/pet/table-games/games.ts'
import {
  type BoardState,
  countOwned,
  type Move,
  otherSide,
  type Owner,
  type Side,
} from '#shared/pet/table-games/records.ts'
import { ticTacToeLine } from '#shared/pet/table-games/tic-tac-toe.ts'
import './boards.css'

export interface BoardProps {
  state: BoardState
  mySide: Side
  /** Clicks are allowed. */
  myTurn: boolean
  play: (move: Move) => void
}

/** Gives a thing its owner's colour. */
export const whose = (owner: Owner, mySide: Side): 'me' | 'other' | undefined =>
  owner ? (owner === mySide ? 'me' : 'other') : undefined

const upTo = (count: number) => Array.from({ length: count }, (_, at) => at)

function pressing({ state, myTurn, play }: BoardProps, move: Move, isFree: boolean) {
  const isOpen = isFree && myTurn && !state.winner
  return { 'aria-disabled': !isOpen, onClick: isOpen ? () => play(move) : undefined }
}

interface OthersMoveProps {
  state: BoardState
  mySide: Side
  /** The label of what was pressed. */
  nameOf: (move: Move) => string
}

/** Only read out: where the other side has just played. */
function OthersMove({ state, mySide, nameOf }: OthersMoveProps) {
  const [{ seen, said }, keep] = useState({ seen: state, said: '' })
  if (seen !== state) {
    const { board, lines = [] } = state
    const cell = board.findIndex((owner, at) => owner && !seen.board[at])
    const move = state.lines ? lines.slice(seen.lines?.length).at(-1) : cell < 0 ? undefined : cell
    keep({ seen: state, said: seen.turn === mySide || move === undefined ? '' : nameOf(move) })
  }
  return (
    <p className="visually-hidden" role="status">
      {said && `Rival: ${said}`}
    </p>
  )
}

const MARKS = ['', ': X', ': O']

function TicTacToeBoard(props: BoardProps) {
  const { board } = props.state
  const line = ticTacToeLine(board)
  return (
    <div className="table-board velha" role="group" aria-label="Jogo da velha">
      {board.map((owner, cell) => (
        <Piece
          key={cell}
          aria-label={`Casa ${cell + 1}${MARKS[owner]}`}
          data-owner={whose(owner, props.mySide)}
          data-wins={line?.includes(cell) || undefined}
          {...pressing(props, cell, !owner)}
        >
          {owner === 1 && <Icon name="x" size={34} strokeWidth={3} className="play-pop" />}
          {owner === 2 && (
            <svg className="play-pop" width={30} height={30} viewBox="0 0 24 24" aria-hidden>
              <circle cx={12} cy={12} r={8} fill="none" stroke="currentColor" strokeWidth={3} />
            </svg>
          )}
        </Piece>
      ))}
      <OthersMove {...props} nameOf={(cell) => `Casa ${Number(cell) + 1}`} />
    </div>
  )
}

/** From the top, where the next disc comes to lie. */
function discsIn(column: number, { state: { board }, mySide }: BoardProps): string {
  const discs = upTo(ROWS).flatMap((row) => board[row * COLUMNS + column] || [])
  return discs.map((owner) => (owner === mySide ? 'sua' : 'do rival')).join(', ') || 'vazia'
}

function ConnectFourBoard(props: BoardProps) {
  const { board } = props.state
  const line = connectFourLine(board)
  return (
    <div className="table-board quatro" role="group" aria-label="Quatro em linha">
      {upTo(COLUMNS).map((column) => (
        <button
          key={column}
          type="button"
          aria-label={`Coluna ${column + 1}`}
          aria-description={discsIn(column, props)}
          {...pressing(props, column, !board[column])}
        >
          {upTo(ROWS).map((row) => {
            const cell = row * COLUMNS + column
            return (
              <span key={row}>
                {board[cell] > 0 && (
                  <i
                    data-owner={whose(board[cell], props.mySide)}
                    data-wins={line?.includes(cell) || undefined}
                    style={cssVars({ row })}
                  />
                )}
              </span>
            )
          })}
        </button>
      ))}
      <OthersMove {...props} nameOf={(cell) => `Coluna ${(Number(cell) % COLUMNS) + 1}`} />
    </div>
  )
}

const DOTS = { size: 208, margin: 14, step: 60, radius: 5, inset: 4 }
const dotAt = (index: number) => DOTS.margin + DOTS.step * index

const edgeName = (edge: string) =>
  `Traço ${edge[0] === 'h' ? 'horizontal' : 'vertical'}, linha ${Number(edge[1]) + 1}, coluna ${Number(edge[2]) + 1}`

function DotsEdge({ edge, ...props }: BoardProps & { edge: string }) {
  const { lines = [] } = props.state
  const isAcross = edge[0] === 'h'
  const [row, column] = [Number(edge[1]), Number(edge[2])]
  const ends = {
    x1: dotAt(column),
    y1: dotAt(row),
    x2: dotAt(column + Number(isAcross)),
    y2: dotAt(row + Number(!isAcross)),
  }
  const isDrawn = lines.includes(edge)
  const press = pressing(props, edge, !isDrawn)

  function pressByKey(event: KeyboardEvent): void {
    if (event.key !== 'Enter' && event.key !== ' ') return
    event.preventDefault()
    press.onClick?.()
  }

  return (
    <g
      className={classes('dots-edge', isDrawn && 'is-drawn', edge === lines.at(-1) && 'is-last')}
      role="button"
      tabIndex={isDrawn ? -1 : 0}
      aria-label={edgeName(edge)}
      onKeyDown={pressByKey}
      {...press}
    >
      <line className="dots-hit" {...ends} />
      <line {...ends} />
    </g>
  )
}

function DotsBoard(props: BoardProps) {
  const side = DOTS.step - 2 * DOTS.inset
  const dots = upTo(BOXES + 1).map(dotAt)
  return (
    <>
      <svg
        className="table-board pontinhos"
        viewBox={`0 0 ${DOTS.size} ${DOTS.size}`}
        role="group"
        aria-label="Pontinhos e quadrados"
      >
        {props.state.board.map(
          (owner, box) =>
            owner > 0 && (
              <rect
                key={box}
                className="play-pop"
                data-owner={whose(owner, props.mySide)}
                x={dotAt(box % BOXES) + DOTS.inset}
                y={dotAt(Math.floor(box / BOXES)) + DOTS.inset}
                width={side}
                height={side}
                rx={6}
              />
            ),
        )}
        {DOTS_EDGES.map((edge) => (
          <DotsEdge key={edge} edge={edge} {...props} />
        ))}
        {dots.flatMap((cy) =>
          dots.map((cx) => <circle key={`${cx} ${cy}`} {...{ cx, cy }} r={DOTS.radius} />),
        )}
      </svg>
      <OthersMove {...props} nameOf={(edge) => edgeName(String(edge))} />
    </>
  )
}

export const DUEL_BOARDS: Record<VersusGameId, ComponentType<BoardProps>> = {
  velha: TicTacToeBoard,
  quatro: ConnectFourBoard,
  pontinhos: DotsBoard,
}

interface ScoreLineProps {
  /** Of the boxes or cards; without them the line tells only the status. */
  owners?: Owner[]
  /** How many of them make a point. */
  per?: number
  mySide: Side
  opponent: string
  status: string
  myTurn: boolean
}

export function ScoreLine({ owners, per = 1, mySide, opponent, status, myTurn }: ScoreLineProps) {
  const score = (name: string, side: Side) =>
    owners && (
      <span data-owner={whose(side, mySide)}>
        <span>{name}</span> <b>{countOwned(owners, side) / per}</b>
      </span>
    )
  return (
    <div className="table-score">
      {score('Você', mySide)}
      <p role="status" data-turn={myTurn || undefined}>
        {status}
      </p>
      {score(opponent, otherSide(mySide))}
    </div>
  )
}
