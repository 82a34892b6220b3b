import { Podium, PodiumSpot, Sprinkles } from '#core/ui/play/podium.tsx'
import { Scoreboard } from '#core/ui/play/scoreboard.tsx'
import { StageBody } from '#core/ui/play/stage.tsx'
import type { ArtView } from '#shared/call-games/art-view.ts'
import { PlayerAvatar, PlayerName, PlayerRow, useMyId } from '../../kit/players.tsx'
import { byScore } from '../art-players.tsx'
import { ArtEndButtons } from './end-buttons.tsx'
import './lobby.css'

const PLACES = [1, 2, 3]

export function ArtPodium({ view: { players, hostId } }: { view: ArtView }) {
  const me = useMyId()
  const ranked = byScore(players)
  const rest = ranked.slice(PLACES.length)
  return (
    <StageBody className="art-end">
      <div className="art-standings">
        <div className="stage-result play-rays">
          <h2 className="play-shout">Fim de jogo!</h2>
          <Podium>
            {PLACES.map((place) => {
              const player = ranked.at(place - 1)
              return (
                <PodiumSpot
                  key={place}
                  place={place}
                  name={player && <PlayerName userId={player.id} />}
                  points={player && `${player.score} pts`}
                  isMe={player?.id === me}
                >
                  {player && <PlayerAvatar userId={player.id} size={place === 1 ? 64 : 48} />}
                </PodiumSpot>
              )
            })}
          </Podium>
        </div>
        {rest.length > 0 && (
          <Scoreboard start={PLACES.length + 1}>
            {rest.map(({ id, score }, at) => (
              <PlayerRow key={id} userId={id} placeLabel={PLACES.length + 1 + at} points={score} />
            ))}
          </Scoreboard>
        )}
      </div>
      <ArtEndButtons hostId={hostId} />
      <Sprinkles />
    </StageBody>
  )
}
