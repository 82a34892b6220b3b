import type { ComponentType } from 'react'
import { useCall } from '#core/call/store.ts'
import { createStore } from '#core/state/store.ts'
import type { ActivityTileProps } from '#features/call/index.ts'
import type { RoomKind } from '#shared/call-games/activities.ts'

export interface Activity {
  /** Enters or starts it. The phone chain's card asks the drawing game for its mode. */
  open: (mode?: 'fone') => unknown
  /** Brings what the call's grid shows while the user is inside: the stage when focused, else an `ActivityTile`. */
  tile: () => Promise<ComponentType<ActivityTileProps>>
}

export const ACTIVITIES = new Map<RoomKind, Activity>()

/** The activities of which the user holds a view. Their clients write it. */
export const useInside = createStore<Partial<Record<RoomKind, boolean>>>(() => ({}))

/** `activity` is the game of the games site. */
type FocusKey = RoomKind | 'activity'

export const focusActivity = (focusKey: FocusKey): void =>
  useCall.setState({ focusKey, pipHidden: false, smallCall: null })

/** Whatever else is shown large stays so. */
export function unfocusActivity(key: FocusKey): void {
  if (useCall.getState().focusKey === key) useCall.setState({ focusKey: null })
}
