import type { ComponentType } from 'react'
import { createStore } from '#core/state/store.ts'

/** In the order in which they stand before the people; each name is also its `focusKey`. */
export const ACTIVITY_KEYS = ['karaoke', 'party', 'city', 'word', 'art', 'board', 'activity'] as const
export type ActivityKey = (typeof ACTIVITY_KEYS)[number]

export interface ActivityTileProps {
  focused: boolean
  /** It stands in the strip beside the focused one. */
  small: boolean
}

/** What goes on in the user's call besides people. Each activity puts its tile here and takes it away. */
export const useCallActivities = createStore<{
  tiles: Partial<Record<ActivityKey, ComponentType<ActivityTileProps>>>
}>(() => ({ tiles: {} }))

export const setCallActivity = (key: ActivityKey, tile: ComponentType<ActivityTileProps> | null): void =>
  useCallActivities.setState(({ tiles }) => ({ tiles: { ...tiles, [key]: tile ?? undefined } }))
