import { useCallback, useEffect, useRef, useState } from 'react'
import { api } from '#core/net/api.ts'
import { ApiError, errorText, isCancelled } from '#core/net/errors.ts'
import type { Gif } from '#shared/protocol/answers.ts'

interface Results {
  /** What they were searched with. */
  text: string
  items: Gif[]
  hasMore: boolean
  loading: boolean
  error: string | null
}

const TYPING_PAUSE_MS = 350
const EMPTY: Results = { text: '', items: [], hasMore: false, loading: true, error: null }

/** GIFs for what is typed, page after page. Only the newest search counts. */
export function useGifSearch(query: string, initial: string) {
  const [results, setResults] = useState(EMPTY)
  const latest = useRef<AbortController>(null)

  const search = useCallback(async (text: string, known: Gif[]) => {
    latest.current?.abort()
    const { signal } = (latest.current = new AbortController())
    setResults((now) => ({ ...now, loading: true, error: null }))
    const wanted = new URLSearchParams({ offset: String(known.length) })
    if (text) wanted.set('q', text)
    try {
      const { items, page } = await api.get(`/gifs?${wanted}`, signal)
      if (signal.aborted) return
      const ids = new Set(known.map(({ id }) => id))
      const fresh = items.filter(({ id }) => !ids.has(id))
      const hasMore = fresh.length > 0 && items.length >= page
      setResults({ text, items: [...known, ...fresh], hasMore, loading: false, error: null })
    } catch (error) {
      if (signal.aborted || isCancelled(error)) return
      // The service is off: the server says so itself.
      const isOff = error instanceof ApiError && error.status === 503
      const message = isOff ? errorText(error) : `Não deu para buscar GIFs: ${errorText(error)}`
      setResults({ ...EMPTY, text, loading: false, error: message })
    }
  }, [])

  const text = query.trim()
  const pause = query === initial ? 0 : TYPING_PAUSE_MS
  useEffect(() => {
    // A page of the former search must not come in between.
    latest.current?.abort()
    const timer = setTimeout(() => void search(text, []), pause)
    return () => clearTimeout(timer)
  }, [search, text, pause])
  useEffect(() => () => latest.current?.abort(), [])

  const { items, hasMore, loading } = results
  return {
    ...results,
    /** They belong to the search before: a quick click would send one that nobody looked for. */
    isOld: results.text !== text,
    more: () => {
      if (!loading && hasMore && results.text === text) void search(text, items)
    },
    retry: () => void search(text, []),
  }
}

/** Two columns of about the same height. */
export function gifColumns(items: readonly Gif[]): [Gif[], Gif[]] {
  const columns: [Gif[], Gif[]] = [[], []]
  const heights = [0, 0]
  for (const gif of items) {
    const side = heights[1]! < heights[0]! ? 1 : 0
    columns[side].push(gif)
    heights[side]! += gif.height / Math.max(1, gif.width)
  }
  return columns
}
