/*
 * Keeps the latest bets and tells the lobby's watchers of each one put in.
 */
import type { BetFeedEntry } from '#shared/casino/records.ts'
import { areaState, type App } from '../core/app.ts'
import { FEED_MAX } from './numbers.ts'
import { tell } from './tables.ts'

/** Whoever fetches the casino's state watches this. */
export const LOBBY = 'lobby'

/** Newest first. */
export const feed = areaState(() => ({ entries: [] as BetFeedEntry[] }))

export function putInFeed(app: App, entry: BetFeedEntry): void {
  // A settled bet returns under its old id: it replaces that entry and moves to the front.
  const others = feed(app).entries.filter(({ id }) => id !== entry.id)
  feed(app).entries = [entry, ...others].slice(0, FEED_MAX)
  tell(app, LOBBY, 'BET_FEED', entry)
}
