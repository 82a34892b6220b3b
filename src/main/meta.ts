import { net } from 'electron'
import { loadConfig, saveConfig } from './config.ts'

interface Meta {
  apiUrl: string | null
  mediaUrl: string | null
}

const bare = (url: string) => url.replace(/\/+$/, '')
const text = (value: unknown) => (typeof value === 'string' ? value : null)

/** What the server says about its addresses; null when it can't be asked. */
export async function fetchMeta(apiUrl: string): Promise<Meta | null> {
  try {
    // A server that accepts the connection and stays silent would hold the window back for good.
    const answer = await net.fetch(`${bare(apiUrl)}/api/v1/meta`, { signal: AbortSignal.timeout(5000) })
    if (!answer.ok) return null
    const meta = await answer.json()
    return { apiUrl: text(meta.apiUrl), mediaUrl: text(meta.mediaUrl) }
  } catch {
    return null
  }
}

/** Follows the server when it moves, and keeps the media server's address. */
export async function refreshMediaOrigin(): Promise<void> {
  const asked = loadConfig().apiUrl
  const stale = () => loadConfig().apiUrl !== asked
  const meta = await fetchMeta(asked)
  if (!meta || stale()) return
  const { apiUrl } = meta
  if (apiUrl && apiUrl !== bare(asked) && apiUrl.startsWith('https://')) {
    const moved = await fetchMeta(apiUrl)
    if (stale()) return
    // Only an address that the new server confirms itself counts as a move.
    if (moved?.apiUrl === apiUrl) return void saveConfig({ apiUrl, mediaUrl: moved.mediaUrl })
  }
  if (meta.mediaUrl !== loadConfig().mediaUrl) saveConfig({ mediaUrl: meta.mediaUrl })
}
