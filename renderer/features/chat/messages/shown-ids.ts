import { useState } from 'react'
import { compareIds } from '#shared/ids.ts'
import type { ChannelHistory } from '../store.ts'
import { rowsOf } from './blocks.ts'

/** A channel that is opened shows its last rows; the others, though loaded, come when the reader goes up. */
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

/** Where so many rows begin that end before the given place: fewer where people write much, but one at least. */
function rowsBefore({ ids, map }: ChannelHistory, end: number, rows: number): number {
  let at = end
  while (at > 0 && rows > 0) rows -= rowsOf(map[ids[--at]!]!)
  return at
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
export function useShownIds(history: ChannelHistory, cleared: number, focusId: string | null): ShownIds {
  const { ids, map, era } = history
  // Before it come only rows that are loaded but not drawn yet.
  const firstAt = (at: number) => ({ era, id: at > 0 ? ids[at]! : null })
  const firstOfLast = () => firstAt(rowsBefore(history, ids.length, SHOWN_FIRST))
  const [first, setFirst] = useState(firstOfLast)
  if (first.era !== era) setFirst(firstOfLast)
  const below = first.era === era && first.id !== null ? Math.max(0, countUpTo(ids, first.id) - 1) : 0

  const focusAt = focusId && map[focusId] ? ids.indexOf(focusId) : -1
  if (focusAt >= 0 && focusAt < below) setFirst(firstAt(rowsBefore(history, focusAt, SHOWN_FIRST / 2)))

  return {
    start: Math.max(cleared, below),
    showMore() {
      if (below <= cleared) return false
      setFirst(firstAt(rowsBefore(history, below, SHOWN_MORE)))
      return true
    },
    showLess() {
      if (rowsBefore(history, ids.length, SHOWN_MOST) > below) setFirst(firstOfLast)
    },
  }
}
