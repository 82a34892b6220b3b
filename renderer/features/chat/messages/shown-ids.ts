import { useState } from 'react'
import { compareIds } from '#shared/ids.ts'
import type { ChannelHistory } from '../store.ts'

/** A channel that is opened again shows its last rows; the others, though loaded, come when the reader goes up. */
const SHOWN_FIRST = 60
const SHOWN_MORE = 100
/** A channel that stays open for days must not grow with all that is written there. */
const SHOWN_MOST = 1000

/** How many of the ordered ids are not newer than the given one. */
export function countUpTo(ids: readonly string[], id: string): number {
  let [from, to] = [0, ids.length]
  while (from < to) {
    const middle = (from + to) >> 1
    if (compareIds(ids[middle], id) <= 0) from = middle + 1
    else to = middle
  }
  return from
}

interface ShownIds {
  /** The first shown id's place in the history. */
  start: number
  /** Shows more of what is loaded; false when everything is shown. */
  showMore: () => boolean
  /** For a reader at the end: rows far above go, and come back as they came. */
  showLess: () => void
}

/** `cleared` messages at the beginning are hidden in any case; the one of `focusId` is drawn however far up. */
export function useShownIds(
  { ids, map, era }: ChannelHistory,
  cleared: number,
  focusId: string | null,
): ShownIds {
  // Before it come only rows that are loaded but not drawn yet.
  const [first, setFirst] = useState({ era, id: ids.at(-SHOWN_FIRST) ?? null })
  if (first.era !== era) setFirst({ era, id: null })
  const below = first.era === era && first.id !== null ? Math.max(0, countUpTo(ids, first.id) - 1) : 0
  const showFrom = (at: number) => setFirst({ era, id: at > 0 ? ids[at]! : null })

  const focusAt = focusId && map[focusId] ? ids.indexOf(focusId) : -1
  if (focusAt >= 0 && focusAt < below) showFrom(focusAt - SHOWN_FIRST / 2)

  return {
    start: Math.max(cleared, below),
    showMore() {
      if (below <= cleared) return false
      showFrom(below - SHOWN_MORE)
      return true
    },
    showLess() {
      if (ids.length - below > SHOWN_MOST) showFrom(ids.length - SHOWN_FIRST)
    },
  }
}
