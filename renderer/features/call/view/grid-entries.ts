import type { CallTile } from '#core/call/store.ts'
import { ACTIVITY_KEYS, type ActivityKey } from './activities.ts'

export type GridEntry =
  | { key: ActivityKey; activity: ActivityKey }
  | {
      key: string
      activity?: undefined
      identity: string
      /** Null for a person without a camera. */
      source: CallTile['source'] | null
      watching: boolean
    }

/** Everything that a call shows, in order: activities, screens, cameras, and the people without one. */
export function gridEntries(
  running: readonly string[],
  tiles: readonly CallTile[],
  people: readonly string[],
): GridEntry[] {
  const cameras = tiles.filter(({ source }) => source === 'camera')
  const seen = new Set(cameras.map(({ identity }) => identity))
  const videos = [...tiles.filter(({ source }) => source === 'screen'), ...cameras]
  return [
    ...ACTIVITY_KEYS.filter((key) => running.includes(key)).map((key) => ({ key, activity: key })),
    ...videos.map(({ key, identity, source, watching }) => ({ key, identity, source, watching })),
    ...people
      .filter((identity) => !seen.has(identity))
      .map((identity) => ({ key: `${identity}:avatar`, identity, source: null, watching: true })),
  ]
}
