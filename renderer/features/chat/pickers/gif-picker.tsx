import { useState } from 'react'
import { arrowKeys, SearchBox, Spinner } from '#core/ui/controls/controls.tsx'
import { Popover } from '#core/ui/layers/popover.tsx'
import type { Gif } from '#shared/protocol/answers.ts'
import { rememberGifQuery, suggestedGifQueries } from './gif-queries.ts'
import { gifColumns, useGifSearch } from './gif-search.ts'
import './gif-picker.css'

const QUERY_MAX = 80
/** How near the end the next page is asked for. */
const AHEAD = 200

interface GifPickerProps {
  anchor: Element
  /** Searched for at once. */
  initial: string
  onPick: (url: string) => void
  onClose: () => void
}

export function GifPicker({ anchor, initial, onPick, onClose }: GifPickerProps) {
  const [query, setQuery] = useState(initial)
  const { items, isOld, loading, error, more, retry } = useGifSearch(query, initial)
  const [suggestions] = useState(suggestedGifQueries)

  const pick = ({ url }: Gif) => {
    rememberGifQuery(query)
    onPick(url)
  }
  return (
    <Popover
      anchor={anchor}
      side="top"
      align="end"
      className="gif-picker"
      label="Seletor de GIFs"
      onClose={onClose}
    >
      <SearchBox
        placeholder="Buscar GIFs"
        maxLength={QUERY_MAX}
        value={query}
        onChange={(event) => setQuery(event.currentTarget.value)}
      />
      {!query.trim() && (
        <div className="gif-suggestions">
          {suggestions.map((suggestion) => (
            <button key={suggestion} type="button" onClick={() => setQuery(suggestion)}>
              {suggestion}
            </button>
          ))}
        </div>
      )}
      <div
        className="gif-scroll"
        aria-busy={loading}
        onScroll={({ currentTarget: { scrollHeight, scrollTop, clientHeight } }) => {
          if (scrollHeight - scrollTop - clientHeight < AHEAD) more()
        }}
      >
        {error && (
          <p className="gif-note" role="alert">
            {error}
            <button type="button" className="btn sm secondary" onClick={retry}>
              Tentar novamente
            </button>
          </p>
        )}
        {!error && !loading && items.length === 0 && (
          <p className="gif-note">Nenhum GIF para "{query.trim()}"</p>
        )}
        <div className="gif-columns" inert={isOld} onKeyDown={(event) => arrowKeys(event, 'button', false)}>
          {gifColumns(items).map((column, side) => (
            <div key={side}>
              {column.map((gif) => (
                <button
                  key={gif.id}
                  type="button"
                  title={gif.title}
                  aria-label={gif.title || 'GIF'}
                  style={{ aspectRatio: `${gif.width || 1} / ${gif.height || 1}` }}
                  onClick={() => pick(gif)}
                >
                  <img src={gif.preview} alt="" loading="lazy" draggable={false} />
                </button>
              ))}
            </div>
          ))}
        </div>
        {loading && <Spinner />}
      </div>
      <p className="muted small">Busca pelo GIPHY</p>
    </Popover>
  )
}
