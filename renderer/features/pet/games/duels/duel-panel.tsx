import { startTransition, useEffect, useOptimistic, useRef } from 'react'
import { GameDialog } from '#core/ui/play/game-dialog.tsx'
import { useGameShown } from '#core/ui/play/playing.ts'
import { Sprinkles } from '#core/ui/play/podium.tsx'
import { StageHead } from '#core/ui/play/stage.tsx'
import { tableGameName } from '#shared/pet/table-games/games.ts'
import { playMove } from '#shared/pet/table-games/boards.ts'
import { DRAW, type DuelMatch, type Move, type Side } from '#shared/pet/table-games/records.ts'
import { useCalmMode } from '../../state/store.ts'
import { useMyId } from '../../visits/store.ts'
import { DUEL_BOARDS, ScoreLine } from '../boards/boards.tsx'
import { closeDuel, playDuelMove, usePetDuel } from './store.ts'
import './duel-panel.css'

function statusText({ state: { winner, turn }, leftBy }: DuelMatch, mySide: Side, opponent: string): string {
  if (!winner) return turn === mySide ? 'Sua vez' : `Vez de ${opponent}…`
  if (winner === DRAW) return 'Empate!'
  if (winner === mySide) return leftBy ? `${opponent} saiu: você venceu!` : 'Você venceu!'
  return leftBy ? 'Você saiu da partida' : `${opponent} venceu!`
}

export function DuelPanel({ match }: { match: DuelMatch }) {
  const { game } = match
  // One's own move shows at once; the answer confirms it, or takes it back.
  const [state, show] = useOptimistic(match.state)
  const mySide = match.players[0] === useMyId() ? 1 : 2
  const opponent = match.names[2 - mySide]
  const isPlaying = match.status === 'playing'
  useGameShown('dialog', isPlaying)
  const myTurn = isPlaying && state.turn === mySide
  const isUnheard = usePetDuel(({ unheard }) => unheard === match) && isPlaying && !myTurn
  const Board = DUEL_BOARDS[game]

  // The dialog may open while the user types: their next key must neither move nor give up.
  const table = useRef<HTMLDivElement>(null)
  useEffect(() => table.current?.focus(), [])

  const play = (move: Move) =>
    startTransition(async () => {
      show(playMove(game, state, move) ?? state)
      await playDuelMove(match.id, move)
    })

  return (
    <GameDialog
      mood="pet"
      calm={useCalmMode()}
      label="Desafio"
      className="duel-panel"
      // Escape or a click beside the board must not give the match away.
      onClose={() => isPlaying || closeDuel()}
    >
      <StageHead
        logo={
          <>
            Você <small>×</small> <span className="cut">{opponent}</span>
          </>
        }
      />
      <p role="status">
        {isUnheard
          ? 'A conexão caiu, e uma jogada pode ter se perdido. Se nada mudar, desista da partida.'
          : `${tableGameName(game)} · sem XP, só pela glória`}
      </p>
      <div className="table-game" ref={table} tabIndex={-1} data-over={!isPlaying || undefined}>
        <ScoreLine
          {...{ mySide, opponent, myTurn }}
          owners={game === 'pontinhos' ? state.board : undefined}
          status={statusText({ ...match, state }, mySide, opponent)}
        />
        <Board {...{ state, mySide, play }} myTurn={myTurn && state === match.state} />
      </div>
      <button type="button" className={isPlaying ? 'btn secondary' : 'btn'} onClick={closeDuel}>
        {isPlaying ? 'Desistir' : 'Fechar'}
      </button>
      {state.winner === mySide && <Sprinkles />}
    </GameDialog>
  )
}
