import { BusyButton } from '#core/ui/controls/controls.tsx'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { PanelTitle } from '#core/ui/play/stage.tsx'
import { PlayerAvatar, usePlayerName } from '../../kit/players.tsx'
import { pickKaraokeSong, unqueueKaraoke } from '../client.ts'
import { type ScreenProps, SongCover, SongName } from '../parts.tsx'

export function SuggestionQueue({ view: { queue, pick, hostId }, me }: ScreenProps) {
  const isHost = me === hostId
  return (
    <section className="suggestion-queue">
      <PanelTitle icon="listMusic" note={String(queue.length)}>
        Sugestões{' '}
      </PanelTitle>
      {!queue.length && <p className="karaoke-note">Nenhuma ainda. Manda a primeira!</p>}
      {queue.map((song) => (
        <div key={song.id} className="song-row" data-picked={song.id === pick || undefined}>
          <BusyButton
            className=""
            title={isHost ? 'Escolher esta' : undefined}
            aria-pressed={song.id === pick}
            disabled={!isHost}
            onClick={() => pickKaraokeSong(song.id)}
          >
            <SongCover song={song} />
            <SongName title={song.title}>{song.artist}</SongName>
            <Suggester userId={song.by} />
          </BusyButton>
          {(isHost || song.by === me) && (
            <IconButton
              icon="x"
              size={16}
              label={`Tirar ${song.title} das sugestões`}
              onClick={() => unqueueKaraoke(song.id)}
            />
          )}
        </div>
      ))}
    </section>
  )
}

function Suggester({ userId }: { userId: string }) {
  return (
    <span className="suggester" title={`Sugerida por ${usePlayerName(userId)}`}>
      <PlayerAvatar userId={userId} size={20} />
    </span>
  )
}
