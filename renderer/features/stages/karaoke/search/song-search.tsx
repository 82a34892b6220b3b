import { type FormEvent, useState } from 'react'
import { SearchBox, Spinner } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Tag } from '#core/ui/play/facts.tsx'
import { SongName } from '../parts.tsx'
import { useKaraoke } from '../store.ts'
import { loadKaraokeVideos, searchKaraoke } from './actions.ts'
import { artistLine, VideoPreview } from './video-preview.tsx'
import './search.css'

const [SHORTEST_TEXT, LONGEST_TEXT] = [2, 300]

export function SongSearch() {
  const { hits, searching, adding, pv } = useKaraoke(({ hits, searching, adding, pv }) => {
    return { hits, searching, adding, pv }
  })
  const [text, setText] = useState('')
  const canSearch = !searching && text.trim().length >= SHORTEST_TEXT
  function search(event: FormEvent): void {
    event.preventDefault()
    if (canSearch) void searchKaraoke(text.trim())
  }
  return (
    <div className="song-search">
      <form onSubmit={search}>
        <SearchBox
          placeholder="Nome da música, artista ou link"
          aria-label="Buscar música"
          maxLength={LONGEST_TEXT}
          value={text}
          onChange={(event) => setText(event.currentTarget.value)}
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
