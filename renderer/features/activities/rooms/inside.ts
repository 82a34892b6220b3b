import { useCall } from '#core/call/store.ts'
import { createStore } from '#core/state/store.ts'
import type { RoomKind } from '#shared/call-games/activities.ts'

/** The activities of which the user holds a view. Their clients write it. */
export const useInside = createStore<Partial<Record<RoomKind, boolean>>>(() => ({}))

/** `activity` is the game of the games site. */
type FocusKey = RoomKind | 'activity'

export const focusActivity = (focusKey: FocusKey): void => useCall.setState({ focusKey, pipHidden: false })

/** Whatever else is shown large stays so. */
export function unfocusActivity(key: FocusKey): void {
  if (useCall.getState().focusKey === key) useCall.setState({ focusKey: null })
}
