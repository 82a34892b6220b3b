import { api } from '#core/net/api.ts'
import { lane } from '#shared/lane.ts'
import type { Pet } from '#shared/pet/records.ts'
import type { AddressOf } from '#shared/protocol/requests.ts'
import { sendForPet, toastInstead } from '../state/requests.ts'
import { usePet } from '../state/store.ts'

const inTurn = lane()

export const storeyNow = (): number => usePet.getState().pet?.home.storeys?.at ?? 0

/**
 * Changes of the room name no storey, so they go out one after another. One whose turn comes on another storey than
 * it was made for, or in another session, is called off. Fails by throwing.
 */
export function sendForRoom(
  method: 'post' | 'put',
  path: AddressOf<'POST' | 'PUT', Pet>,
  body?: object,
  storey?: number,
): Promise<Pet> {
  const { scope } = api
  return inTurn(async () => {
    if (api.scope !== scope || (storey ?? storeyNow()) !== storeyNow())
      throw new DOMException('O cômodo já é outro', 'AbortError')
    return sendForPet(method, path, body)
  })
}

/** The same, but a failure is a toast and gives null. */
export const roomRequest = (...request: Parameters<typeof sendForRoom>): Promise<Pet | null> =>
  sendForRoom(...request).catch(toastInstead)
