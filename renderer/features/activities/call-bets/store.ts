import { useCall } from '#core/call/store.ts'
import { api } from '#core/net/api.ts'
import { createStore } from '#core/state/store.ts'
import { createRegistry } from '../registry.ts'

/** A bet among the people of a call. */
export interface CallPool {
  id: string
  channelId: string
  status: 'open' | 'voting' | 'done'
  /** When the server wrote this down. */
  serverTime: number
}

/** `m`: by id. */
export const useCallPools = createStore<{ m: Record<string, CallPool> }>(() => ({ m: {} }))

const registry = createRegistry<CallPool>({
  get: () => useCallPools.getState().m,
  put: (m) => useCallPools.setState({ m }),
})

export const loadCallPools = () =>
  registry.load(
    async () => (await api.get<CallPool[]>('/call-pools')).map((pool) => [pool.id, pool]),
    // The server lists what still runs; the results of this call stay to be seen.
    ({ status, channelId }) => status === 'done' && channelId === useCall.getState().channelId,
  )

export function onCallPool(pool: CallPool): void {
  const held = useCallPools.getState().m[pool.id]
  // Answers and pushes overtake each other; a settled bet is final.
  if (held && (held.status === 'done' || pool.serverTime < held.serverTime)) return
  registry.change(pool.id, pool)
}
