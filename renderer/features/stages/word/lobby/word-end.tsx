import { useEffect } from 'react'
import { nameInCall } from '#core/call/person-in-call.ts'
import { playCue } from '#core/sound/play-cue.ts'
import { plural } from '#core/text/amounts.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Podium, PodiumSpot, Sprinkles } from '#core/ui/play/podium.tsx'
import { placeOf, Scoreboard } from '#core/ui/play/scoreboard.tsx'
import { Panel, PanelTitle, StageBody } from '#core/ui/play/stage.tsx'
import type { WordRecapEntry, WordView } from '#shared/call-games/word-view.ts'
import { HostButton } from '../../kit/host-button.tsx'
import { PlayerAvatar, PlayerName, PlayerRow, useMyId, usePlayerName } from '../../kit/players.tsx'
import { againWord } from '../client.ts'
import { WordTiles } from '../letter-row.tsx'
import { WordPet } from '../word-pet.tsx'
import './lobby.css'

const PODIUM_SPOTS = 3

export function WordEnd({ view: { players, recap = [], hostId } }: { view: WordView }) {
  const me = useMyId()
  const scores = players.map(({ score = 0 }) => score)
  const ranked = players
    .map(({ id, score = 0 }) => ({ id, score, place: placeOf(score, scores) }))
    .sort((a, b) => b.score - a.score)
  const [first, second] = ranked
  const winner = usePlayerName(first?.id)
  const host = usePlayerName(hostId)
  const hasWon = first?.id === me
  useEffect(() => {
    if (hasWon) playCue('win', 0.16)
  }, [hasWon])
  const headline = second?.place === 1 ? 'Empate na ponta! A coroa fica dividida.' : `${winner} leva a coroa!`

  return (
    <StageBody className="word-end">
      <div className="stage-result play-rays">
        <h2 className="play-shout">
          <Icon name="trophy" size={32} />
          {first ? headline : 'Fim de jogo'}
        </h2>
        <Podium>
          {ranked.slice(0, PODIUM_SPOTS).map(({ id, score, place }) => (
            <PodiumSpot
              key={id}
              place={place}
              points={`${score} pts`}
              isMe={id === me}
              name={<Winner userId={id} />}
            >
              <WordPet userId={id} mood={place === 1 ? 'proud' : 'win'} size={place === 1 ? 128 : 100} />
            </PodiumSpot>
          ))}
        </Podium>
      </div>
      <div className="stage-side">
        <Panel className="word-recap">
          {ranked.length > PODIUM_SPOTS && (
            <Scoreboard>
              {ranked.slice(PODIUM_SPOTS).map(({ id, score, place }) => (
                <PlayerRow key={id} userId={id} placeLabel={`${place}º`} points={score} />
              ))}
            </Scoreboard>
          )}
          {recap.length > 0 && <PanelTitle icon="book">As palavras</PanelTitle>}
          {recap.map((entry, turn) => (
            <RecapLine key={turn} entry={entry} />
          ))}
        </Panel>
        <HostButton hostId={hostId} others={`${host} pode começar outra.`} onClick={againWord}>
          Jogar de novo
        </HostButton>
      </div>
      <Sprinkles />
    </StageBody>
  )
}

function Winner({ userId }: { userId: string }) {
  return (
    <>
      <PlayerAvatar userId={userId} size={28} />
      <PlayerName userId={userId} />
    </>
  )
}

function RecapLine({ entry: { chooserId, word, results } }: { entry: WordRecapEntry }) {
  const finders = results.flatMap(({ id, rows }) =>
    rows === null ? [] : `${nameInCall(id)}: ${plural(rows, 'linha', 'linhas')}`,
  )
  return (
    <div className="recap-line">
      <span title={usePlayerName(chooserId)}>
        <PlayerAvatar userId={chooserId} size={24} />
      </span>
      {word ? <WordTiles word={word} /> : <span className="muted small">passou a vez</span>}
      {word && (
        <small className="muted" title={finders.join('\n')}>
          {finders.length}/{results.length} acertaram
        </small>
      )}
    </div>
  )
}
