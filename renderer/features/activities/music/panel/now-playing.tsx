import { Spinner } from '#core/ui/controls/controls.tsx'
import type { MusicState } from '#shared/music.ts'
import { NameInCall } from '../../name-in-call.tsx'
import { currentTrack, useMusic } from '../store.ts'
import { TrackCover } from './track.tsx'

export function NowPlaying({ state, lost }: { state: MusicState; lost: boolean }) {
  const buffering = useMusic((music) => music.buffering)
  const track = currentTrack(state)
  const isLoading = track !== undefined && !lost && (track.status !== 'ready' || (buffering && state.playing))
  const isSought = track?.status === 'loading' || track?.status === 'pending'
  const title = track?.title ?? (state.queue.length ? 'Fim da fila' : 'Nada tocando')
  return (
    <div className="now-playing">
      <div className="music-disc" data-turning={(track && state.playing && !lost && !isLoading) || undefined}>
        <TrackCover track={track} size="large" />
        {isLoading && <Spinner />}
      </div>
      <div className="grow">
        <h3 title={title}>{title}</h3>
        <p className={track && 'cut'}>{track ? track.artist : 'Adicione músicas na fila para começar'}</p>
        {track && (
          <p className="cut muted">
            Pedida por <NameInCall userId={track.addedBy} />
            {track.backBy && (
              <>
                {' - voltada por '}
                <NameInCall userId={track.backBy} />
              </>
            )}
          </p>
        )}
        {isLoading && (
          <p className="music-waiting cut">{isSought ? 'Procurando a música…' : 'Carregando…'}</p>
        )}
      </div>
    </div>
  )
}
