import { recentList } from '#core/state/recent-list.ts'
import { createStore } from '#core/state/store.ts'
import { readStored, writeStored } from '#core/state/stored.ts'

const RECENT_ACTIVITIES_MAX = 3
const DRAWER_KEY = 'kiv.acts.drawer'
const stored = recentList('kiv.acts.recent', RECENT_ACTIVITIES_MAX)

/** `list`: kinds of activities, and games of the site as "vt:" and their id; the newest first. */
export const useActivityDrawer = createStore<{ list: string[]; open: boolean }>(() => ({
  list: stored.read(),
  open: readStored(DRAWER_KEY, (value) => value === true) ?? false,
}))

export function pushRecentActivity(entry: string): void {
  stored.remember(entry)
  useActivityDrawer.setState(({ list }) => ({
    list: [entry, ...list.filter((other) => other !== entry)].slice(0, RECENT_ACTIVITIES_MAX),
  }))
}

export function toggleActivityDrawer(): void {
  const open = !useActivityDrawer.getState().open
  useActivityDrawer.setState({ open })
  writeStored(DRAWER_KEY, open)
}
