import { Meter } from '#core/ui/play/meter.tsx'
import { Scoreboard } from '#core/ui/play/scoreboard.tsx'
import { Panel } from '#core/ui/play/stage.tsx'
import { PlayerRow } from '../../kit/players.tsx'
import { MicOffMark, type ScreenProps, singerColor } from '../parts.tsx'
import { useKaraoke } from '../store.ts'

export function LiveBoard({ view: { singers, people, config } }: ScreenProps) {
  const live = useKaraoke((karaoke) => karaoke.live)
  const ranked = singers
    .map((id, at) => ({ id, tone: singerColor(at), record: live[id], score: live[id]?.s ?? 0 }))
    .sort((one, other) => other.score - one.score)
  return (
    <Panel className="live-board" icon="trophy" title="Ao vivo">
      <Scoreboard>
        {ranked.map(({ id, tone, record, score }, at) => (
          <PlayerRow
            key={id}
            userId={id}
            className="karaoke-row live-row"
            place={score > 0 ? at + 1 : undefined}
            placeLabel={at + 1}
            points={score}
          >
            {people.some((person) => person.id === id && !person.mic) && <MicOffMark />}
            <Meter label="Nota" value={score} max={100} tone={tone} thin />
            <small>{record ? `${Math.round(record.h)} de ${record.n} palavras` : '...'}</small>
          </PlayerRow>
        ))}
      </Scoreboard>
      {config.mode === 'memoria' && (
        <p className="karaoke-note">De cor: cada palavra aparece quando você acerta.</p>
      )}
    </Panel>
  )
}
