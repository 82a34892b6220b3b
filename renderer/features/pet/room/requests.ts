import { api } from '#core/net/api.ts'
import { lane } from '#shared/lane.ts'
import type { Pet } from '#shared/pet/records.ts'
import type { AddressOf } from '#shared/protocol/requests.ts'
import { sendForPet, toastInstead } from '../state/requests.ts'
import { loadPet, usePet } from '../state/store.ts'

const line = lane()

/** Changes of the room name no storey, so they go out one after another. Those still in line end with their session. */
function inTurn(change: () => Promise<Pet>): Promise<Pet> {
  const { scope } = api
  return line(() => {
    if (api.scope !== scope) throw new DOMException('A sessão terminou', 'AbortError')
    return change()
  })
}

/** A failure is a toast and gives null. */
export const roomRequest = (...change: Parameters<typeof sendForPet<Pet>>): Promise<Pet | null> =>
  inTurn(() => sendForPet(...change)).catch(toastInstead)

export const storeyNow = (): number => usePet.getState().pet?.home.storeys?.at ?? 0

/**
 * Changes the storey that is in sight now, or another. A start on another computer takes the pet to its home storey, and
 * not every server tells: what is bought or moved here would change that one. Fails by throwing.
 */
export const sendForStorey = (
  method: 'post' | 'put',
  path: AddressOf<'POST' | 'PUT', Pet>,
  body?: object,
  storey = storeyNow(),
): Promise<Pet> =>
  inTurn(async () => {
    if (usePet.getState().pet?.home.storeys) await loadPet()
    if (storey !== storeyNow()) await sendForPet('post', '/pets/@me/room/floor', { at: storey })
    return sendForPet(method, path, body)
  })
