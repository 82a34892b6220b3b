import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import { Scoreboard } from '#core/ui/play/scoreboard.tsx'
import type { ArtPlayer, ArtView } from '#shared/call-games/art-view.ts'
import { PlayerName, PlayerRow } from '../kit/players.tsx'
import './art-players.css'

export const byScore = (players: ArtPlayer[]): ArtPlayer[] => players.toSorted((a, b) => b.score - a.score)

/** Undefined for who only watches, or has left the game. */
export const playerIn = ({ players }: ArtView, userId: string): ArtPlayer | undefined =>
  players.find(({ id, gone }) => id === userId && !gone)

export function ArtPlayers({ view: { phase, config, players, hostId, drawerId } }: { view: ArtView }) {
  const isScored = phase !== 'lobby' && config.mode !== 'fone'
  return (
    <Scoreboard className="art-players" aria-label="Jogadores">
      {(isScored ? byScore(players) : players).map(({ id, score, got, gone, gain }, at) => {
        const isDrawing = id === drawerId && (phase === 'choose' || phase === 'draw')
        const name = (
          <>
            {id === hostId && <Mark icon="crown" label="Comanda o jogo" />}
            <PlayerName userId={id} />
          </>
        )
        return (
          <PlayerRow
            key={id}
            userId={id}
            name={name}
            place={isScored && score > 0 ? at + 1 : undefined}
            placeLabel={isScored ? at + 1 : undefined}
            points={isScored ? score : undefined}
            detail={phase === 'reveal' && gain > 0 && `+${gain}`}
            isOut={gone}
            data-drawing={isDrawing || undefined}
            data-got={got || undefined}
          >
            {isDrawing && <Mark icon="pencil" label="Desenhando" />}
            {got && <Mark icon="check" label="Acertou" />}
          </PlayerRow>
        )
      })}
    </Scoreboard>
  )
}

function Mark({ icon, label }: { icon: IconName; label: string }) {
  return <Icon name={icon} size={14} role="img" aria-hidden={false} aria-label={label} />
}
