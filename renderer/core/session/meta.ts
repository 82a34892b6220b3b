import type { ServerMeta } from '#shared/protocol/records.ts'
import { api } from '../net/api.ts'
import { ApiError } from '../net/errors.ts'
import { useSession } from './store.ts'

/** A server that accepts the connection but stays silent must not hold the start. */
export const BOOT_REQUEST_MS = 10_000

export async function loadMeta(): Promise<ServerMeta | null> {
  try {
    const meta = await api.request<ServerMeta | null>('GET', '/meta', undefined, {
      auth: false,
      signal: AbortSignal.timeout(BOOT_REQUEST_MS),
    })
    if (!meta) throw new Error('The server described itself with an empty answer')
    useSession.setState({ meta, metaError: null })
    return meta
  } catch (error) {
    useSession.setState({
      meta: null,
      metaError: error instanceof ApiError ? error.message : 'Servidor indisponível',
    })
    return null
  }
}
