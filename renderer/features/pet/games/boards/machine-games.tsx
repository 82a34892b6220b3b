import { useEffect, useEffectEvent, useState } from 'react'
import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import { Piece } from '#core/ui/play/pieces.tsx'
import { cssVars } from '#core/ui/play/style.ts'
import { machineMove, newBoard, playMove } from '#shared/pet/table-games/boards.ts'
import type {
  TableGameDifficulty,
  TableGameId,
  TableGameResult,
  VersusGameId,
} from '#shared/pet/table-games/games.ts'
import {
  flipCard,
  memoryMove,
  memoryResult,
  newMemory,
  settleCards,
  showsPair,
} from '#shared/pet/table-games/memory.ts'
import { DRAW, type Move, type Owner, type Side, type Winner } from '#shared/pet/table-games/records.ts'
import { DUEL_BOARDS, ScoreLine, whose } from './boards.tsx'

const MACHINE_MOVE_DELAY_MS = 420
/** The four discs, or the full board, are seen before the result. */
const CONNECT_FOUR_REPORT_MS = { line: 1200, draw: 300 }
const MEMORY_MS = { secondCard: 550, pair: 500, miss: 900 }

const RESULTS = { 1: 'win', 2: 'loss', 3: 'draw' } as const

const MEMORY_SYMBOLS: [icon: IconName, colour: string, name: string][] = [
  ['heart', '#fb7185', 'coração'],
  ['bolt', '#facc15', 'raio'],
  ['moon', '#a78bfa', 'lua'],
  ['sun', '#fb923c', 'sol'],
  ['food', '#4ade80', 'talheres'],
  ['ball', '#38bdf8', 'bola'],
  ['gamepad', '#f472b6', 'controle'],
  ['sparkle', '#fde047', 'brilho'],
  ['crown', '#fbbf24', 'coroa'],
  ['rocket', '#22d3ee', 'foguete'],
]

interface GameProps {
  difficulty: TableGameDifficulty
  /** Called once, and not after the screen has closed. */
  onEnd: (result: TableGameResult) => void
}

/** Does `work` once, `ms` after each new `state`; null does nothing. */
function useAfter(state: unknown, ms: number | null, work: () => void): void {
  const onTime = useEffectEvent(work)
  useEffect(() => {
    if (ms === null) return
    const timer = setTimeout(() => onTime(), ms)
    return () => clearTimeout(timer)
  }, [state, ms])
}

function useReport(winner: Winner, onEnd: GameProps['onEnd'], ms = 0): void {
  useAfter(winner, winner ? ms : null, () => winner && onEnd(RESULTS[winner]))
}

function MachineScore({
  turn,
  winner,
  ...score
}: {
  turn: Side
  winner: Winner
  owners?: Owner[]
  per?: number
}) {
  const status = winner ? '' : turn === 1 ? 'Sua vez' : 'Vez da máquina…'
  return <ScoreLine {...score} mySide={1} opponent="Máquina" status={status} myTurn={turn === 1} />
}

function BoardGame({ game, difficulty, onEnd }: GameProps & { game: VersusGameId }) {
  const [state, setState] = useState(() => newBoard(game))
  const { turn, winner = 0 } = state
  const Board = DUEL_BOARDS[game]
  const play = (move: Move) => setState(playMove(game, state, move) ?? state)
  useAfter(state, turn === 2 && !winner ? MACHINE_MOVE_DELAY_MS : null, () =>
    play(machineMove(game, state, difficulty, Math.random)),
  )
  useReport(winner, onEnd, game === 'quatro' ? CONNECT_FOUR_REPORT_MS[winner === DRAW ? 'draw' : 'line'] : 0)
  return (
    <div className="table-game">
      <MachineScore {...{ turn, winner }} owners={game === 'pontinhos' ? state.board : undefined} />
      <Board state={state} mySide={1} myTurn={turn === 1} play={play} />
    </div>
  )
}

function MemoryGame({ difficulty, onEnd }: GameProps) {
  const [state, setState] = useState(() => newMemory(difficulty, Math.random))
  const [machinesSecond, setMachinesSecond] = useState(0)
  const { deck, owners, faceUp, turn } = state
  const winner = memoryResult(state)
  const isThinking = turn === 2 && !winner

  useAfter(state, isThinking && faceUp.length === 0 ? MACHINE_MOVE_DELAY_MS : null, () => {
    const [first, second] = memoryMove(state, difficulty, Math.random)
    setMachinesSecond(second)
    setState(flipCard(state, first))
  })
  useAfter(state, isThinking && faceUp.length === 1 ? MEMORY_MS.secondCard : null, () =>
    setState(flipCard(state, machinesSecond)),
  )
  useAfter(state, faceUp.length === 2 ? MEMORY_MS[showsPair(state) ? 'pair' : 'miss'] : null, () =>
    setState(settleCards(state)),
  )
  useReport(winner, onEnd)

  return (
    <div className="table-game">
      <MachineScore {...{ turn, winner, owners }} per={2} />
      <div
        className="table-board memoria"
        role="group"
        aria-label="Jogo da memória"
        style={cssVars({ columns: deck.length >= 20 ? 5 : 4 })}
      >
        {deck.map((symbol, card) => {
          const [icon, color, name] = MEMORY_SYMBOLS[symbol]
          const isOpen = owners[card] > 0 || faceUp.includes(card)
          return (
            <Piece
              key={card}
              aria-label={`Carta ${card + 1}${isOpen ? '' : ' virada'}`}
              aria-description={isOpen ? name : undefined}
              aria-disabled={isOpen || turn !== 1}
              data-open={isOpen || undefined}
              data-owner={whose(owners[card], 1)}
              onClick={() => turn === 1 && setState(flipCard(state, card))}
            >
              {isOpen ? (
                <Icon key="face" name={icon} size={26} className="play-pop" style={{ color }} />
              ) : (
                <Icon name="sparkle" size={18} />
              )}
            </Piece>
          )
        })}
      </div>
      <p className="visually-hidden" role="status">
        {faceUp.map((card) => `Carta ${card + 1}: ${MEMORY_SYMBOLS[deck[card]][2]}`).join(', ')}
      </p>
    </div>
  )
}

/** One game from its first move to its end: the next needs another `key`. */
export function MachineGame({ game, ...rest }: GameProps & { game: TableGameId }) {
  return game === 'memoria' ? <MemoryGame {...rest} /> : <BoardGame game={game} {...rest} />
}
