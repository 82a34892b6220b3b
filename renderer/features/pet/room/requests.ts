import { api } from '#core/net/api.ts'
import { lane } from '#shared/lane.ts'
import type { Pet } from '#shared/pet/records.ts'
import { petRequest } from '../state/requests.ts'
import { usePet } from '../state/store.ts'

const inTurn = lane()

export const storeyNow = (): number => usePet.getState().pet?.home.storeys?.at ?? 0

/**
 * Changes of the room name no storey, so they go out one after another. One whose turn comes on another storey than
 * it was made for, or in another session, is dropped.
 */
export function roomRequest(
  method: 'post' | 'put',
  path: string,
  body?: object,
  storey?: number,
): Promise<Pet | null> {
  const { scope } = api
  return inTurn(async () =>
    api.scope === scope && (storey ?? storeyNow()) === storeyNow() ? petRequest(method, path, body) : null,
  )
}
