import { createStore } from '#core/state/store.ts'
import { normalizeRoomCamera, type RoomCamera } from '#shared/pet/room.ts'
import { toastInstead } from '../state/requests.ts'
import { emptyOnSignOut } from '../state/timers.ts'
import { sendForStorey } from './requests.ts'

/** The camera that the owner is changing, until it is saved. */
export const useRoomViewDraft = createStore<{ draft: RoomCamera | null }>(() => ({ draft: null }))
emptyOnSignOut(useRoomViewDraft)

export const setViewDraft = (draft: RoomCamera | null): void => useRoomViewDraft.setState({ draft })

export async function saveRoomView(view: RoomCamera): Promise<void> {
  const saved = normalizeRoomCamera(view)
  setViewDraft(saved)
  await sendForStorey('put', '/pets/@me/room/view', saved).catch(toastInstead)
  // The next pan may have begun meanwhile.
  if (useRoomViewDraft.getState().draft === saved) setViewDraft(null)
}
