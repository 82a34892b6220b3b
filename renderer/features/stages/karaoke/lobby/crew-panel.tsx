import { Icon } from '#core/ui/controls/icon.tsx'
import { Scoreboard } from '#core/ui/play/scoreboard.tsx'
import { Panel } from '#core/ui/play/stage.tsx'
import { cssVars } from '#core/ui/play/style.ts'
import type { KaraokePerson } from '#shared/call-games/karaoke-view.ts'
import { PlayerAvatar, PlayerRow, usePlayerName } from '../../kit/players.tsx'
import { MicOffMark, placeProps, rankedCrew, recordText, type ScreenProps, SongName } from '../parts.tsx'

const ROW_STEP_MS = 40

export function CrewPanel({ view: { people, hostId } }: ScreenProps) {
  const crew = rankedCrew(people)
  return (
    <Panel className="crew-panel" icon="users" title="Na roda " note={String(crew.length)}>
      {crew[0]?.pts > 0 ? (
        <Leader person={crew[0]} />
      ) : (
        <p className="karaoke-note">Ninguém pontuou ainda. A primeira música decide quem começa na frente.</p>
      )}
      <Scoreboard>
        {crew.map((person, at) => (
          <PlayerRow
            key={person.id}
            userId={person.id}
            className="karaoke-row crew-row"
            style={cssVars({ wait: `${at * ROW_STEP_MS}ms` })}
            figure={<PlayerAvatar userId={person.id} size={32} />}
            points={person.pts}
            detail={
              <>
                {person.id === hostId && (
                  <span className="crew-host">
                    <Icon name="crown" size={12} /> comanda
                  </span>
                )}
                {person.songs ? recordText(person) : 'ainda não cantou'}
              </>
            }
            {...placeProps(person, at)}
          >
            {!person.mic && <MicOffMark />}
          </PlayerRow>
        ))}
      </Scoreboard>
    </Panel>
  )
}

function Leader({ person }: { person: KaraokePerson }) {
  return (
    <div className="crew-leader">
      <span className="crowned">
        <Icon name="crown" />
        <PlayerAvatar userId={person.id} size={38} />
      </span>
      <SongName title={usePlayerName(person.id)}>Liderando a noite</SongName>
      <b className="score-points">{person.pts}</b>
    </div>
  )
}
