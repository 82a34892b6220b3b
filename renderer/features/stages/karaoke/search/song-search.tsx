import { type FormEvent, useRef } from 'react'
import { SearchBox, Spinner } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { useClearOfToasts } from '#core/ui/layers/toast-room.ts'
import { Tag } from '#core/ui/play/facts.tsx'
import { SongName } from '../parts.tsx'
import { useKaraoke } from '../store.ts'
import { loadKaraokeVideos, searchKaraoke } from './actions.ts'
import { artistLine, VideoPreview } from './video-preview.tsx'
import './search.css'

const [SHORTEST_TEXT, LONGEST_TEXT] = [2, 300]

export function SongSearch() {
  const { sought, hits, searching, adding, pv } = useKaraoke(({ sought, hits, searching, adding, pv }) => {
    return { sought, hits, searching, adding, pv }
  })
  const box = useRef<HTMLDivElement>(null)
  // They tell what was suggested or not found, and the next one is sought at once.
  useClearOfToasts(box)
  const text = sought.trim()
  const canSearch = !searching && text.length >= SHORTEST_TEXT
  function search(event: FormEvent): void {
    event.preventDefault()
    if (canSearch) void searchKaraoke(text)
  }
  return (
    <div ref={box} className="song-search">
      <form onSubmit={search}>
        <SearchBox
          placeholder="Nome da música, artista ou link"
          aria-label="Buscar música"
          maxLength={LONGEST_TEXT}
          value={sought}
          onChange={({ target }) => useKaraoke.setState({ sought: target.value })}
        />
        <button
          type="submit"
          className="btn secondary"
          title="Buscar"
          aria-label="Buscar"
          disabled={!canSearch}
        >
          {searching ? <Spinner /> : <Icon name="chevronRight" />}
        </button>
      </form>
      {pv ? (
        <VideoPreview preview={pv} isAdding={adding !== null} />
      ) : (
        hits?.map((hit) => (
          <div key={hit.ref} className="song-row">
            <button
              type="button"
              title="Ver os vídeos e ouvir antes de sugerir"
              disabled={adding !== null}
              onClick={() => void loadKaraokeVideos(hit)}
            >
              <SongName title={hit.title}>{artistLine(hit)}</SongName>
              {hit.synced && <Tag tone="var(--accent)">no ritmo</Tag>}
              <Icon name="chevronRight" size={16} />
            </button>
          </div>
        ))
      )}
      {adding !== null && (
        <p className="karaoke-note" role="status">
          Pegando a letra...
        </p>
      )}
    </div>
  )
}
