import { useEffect } from 'react'
import { api } from '#core/net/api.ts'
import { useLoad } from '#core/ui/loading/use-load.ts'
import { useEvery } from '#core/ui/play/time.ts'
import { showToast } from '#core/ui/store.ts'
import type { AddressOf } from '#shared/protocol/requests.ts'

const ASK_AGAIN_MS = 30_000

/**
 * For a scene that the server begins. The user has no button to ask for it again, so a failure is told, and the server
 * asked until it answers.
 */
export function useOffer<T>(path: AddressOf<'GET', T>) {
  const load = useLoad((signal) => api.get(path, signal), [])
  const { loading, error, reload } = load
  useEvery(error && !loading ? ASK_AGAIN_MS : null, reload)
  useEffect(() => {
    if (error) showToast(error, 'error')
  }, [error])
  return load
}
