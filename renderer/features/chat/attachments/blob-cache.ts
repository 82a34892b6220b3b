import { useEffect, useState } from 'react'
import { api } from '#core/net/api.ts'
import { isRefusal } from '#core/net/errors.ts'
import { onSignOut } from '#core/session/steps.ts'

// Files need the session's token, so a picture can't name its path. They are fetched once and shown by object URLs, which
// hold memory until they are freed.

/** A browser opens six connections to one server: files leave some of them to everything else. */
const AT_ONCE = 2
let running = 0
const waiting: (() => void)[] = []

/** The one asked for last goes first: it is what the user looks at by now. */
async function inTurn<T>(work: () => Promise<T>): Promise<T> {
  if (running < AT_ONCE) running++
  else await new Promise<void>((go) => waiting.push(go))
  try {
    return await work()
  } finally {
    const next = waiting.pop()
    if (next) next()
    else running--
  }
}

interface CachedFile {
  stop: AbortController
  loading: Promise<string>
  /** Once it has loaded. */
  url: string | null
  /** The views that show it. */
  holders: number
}

interface HeldFile {
  url: Promise<string>
  release: () => void
}

interface BlobCache {
  /** The file stays until it is released. */
  hold: (path: string) => HeldFile
  /** The address of a file that is there already. */
  loaded: (path: string) => string | null
  holdUrl: (url: string) => HeldFile | null
  clear: () => void
}
const caches: BlobCache[] = []

/** Keeps the files of that many paths, and in any case those that are shown. */
export function blobCache(limit: number): BlobCache {
  const files = new Map<string, CachedFile>()

  function fetchFile(path: string): CachedFile {
    const stop = new AbortController()
    const file: CachedFile = {
      stop,
      holders: 0,
      url: null,
      loading: inTurn(() => api.blob(path, stop.signal)).then(
        (blob) => (file.url = URL.createObjectURL(blob)),
      ),
    }
    // The next view tries again.
    file.loading.catch(() => files.get(path) === file && files.delete(path))
    files.set(path, file)
    return file
  }

  function free(path: string, file: CachedFile): void {
    if (files.get(path) === file) files.delete(path)
    file.stop.abort()
    void file.loading.then((url) => URL.revokeObjectURL(url)).catch(() => {})
  }

  function trim(): void {
    for (const [path, file] of files) {
      if (files.size <= limit) return
      if (!file.holders) free(path, file)
    }
  }

  function holdFile(path: string, file: CachedFile): HeldFile {
    file.holders++
    trim()
    let held = true
    const release = () => {
      if (held) file.holders--
      held = false
      // Nobody waits for it any more, and what is shown now needs the line. A view that redraws takes it up at once.
      setTimeout(() => file.holders || file.url || free(path, file))
      trim()
    }
    return { url: file.loading, release }
  }

  const cache: BlobCache = {
    hold: (path) => holdFile(path, files.get(path) ?? fetchFile(path)),
    loaded: (path) => files.get(path)?.url ?? null,
    holdUrl(url) {
      const found = [...files].find(([, file]) => file.url === url)
      return found ? holdFile(...found) : null
    },
    clear: () => files.forEach((file, path) => free(path, file)),
  }
  caches.push(cache)
  return cache
}

/** For a viewer that was only given the address: the view that opened it may go first. */
export function holdBlobUrl(url: string): () => void {
  const held = caches.map((cache) => cache.holdUrl(url))
  return () => held.forEach((file) => file?.release())
}

// The next account must not find this one's pictures.
onSignOut(() => {
  for (const cache of caches) cache.clear()
})

const PREVIEWS_MAX = 150
const ATTACHMENT_CACHE_MAX = 200
const previews = blobCache(PREVIEWS_MAX)
const attachments = blobCache(ATTACHMENT_CACHE_MAX)

const attachmentPath = (id: string, inline: boolean) =>
  `/attachments/${id}/download${inline ? '?inline=1' : ''}`

export const holdAttachment = (id: string, inline: boolean): HeldFile =>
  attachments.hold(attachmentPath(id, inline))

const TRY_AGAIN_MS = 10_000

/** The file's address; null while it loads, false when there is none. What the server didn't refuse is tried again. */
export function useBlobUrl(
  path: string | null | undefined,
  cache: BlobCache = previews,
): string | null | false {
  const [answer, setAnswer] = useState<{ path: string; url: string | false }>()
  const url = !path ? false : answer?.path === path ? answer.url : cache.loaded(path)
  const [attempt, setAttempt] = useState(0)

  useEffect(() => {
    if (!path) return
    let here = true
    const { url: loading, release } = cache.hold(path)
    const show = (result: string | false) => here && setAnswer({ path, url: result })
    let timer: ReturnType<typeof setTimeout> | undefined
    loading.then(show, (error: unknown) => {
      show(false)
      if (here && !isRefusal(error)) timer = setTimeout(() => setAttempt(attempt + 1), TRY_AGAIN_MS)
    })
    return () => {
      here = false
      clearTimeout(timer)
      release()
    }
  }, [path, cache, attempt])
  return url
}

export const useAttachmentUrl = (id: string, inline = true): string | null | false =>
  useBlobUrl(attachmentPath(id, inline), attachments)
