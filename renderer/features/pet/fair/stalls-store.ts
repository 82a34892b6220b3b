import { createStore } from '#core/state/store.ts'
import { api } from '#core/net/api.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { wallTime } from '#core/graphics/frames.ts'
import type { RestockSessionInfo, StallsState } from '#shared/pet/stalls.ts'
import { endWithScene } from '../state/scene.ts'
import { emptyOnSignOut } from '../state/timers.ts'

interface StallsStore {
  /** Null until the first answer. */
  state: StallsState | null
  /** When it came: what counts down is counted from here. */
  at: number
  /** The place for which a kind is being chosen. */
  buyingSlot: number | null
  /** The game that restocks a stall. */
  restock: RestockSessionInfo | null
}

export const useStalls = createStore<StallsStore>(() => ({
  state: null,
  at: 0,
  buyingSlot: null,
  restock: null,
}))
emptyOnSignOut(useStalls)

export const setBuyingSlot = (buyingSlot: number | null): void => useStalls.setState({ buyingSlot })
endWithScene(() => setBuyingSlot(null))
export const setRestock = (restock: RestockSessionInfo | null): void => useStalls.setState({ restock })

const answers = { asked: 0, shown: 0 }

/** Call it before a request, and its result with the answer's stalls, which an older answer then can't replace. */
export function expectStalls(): (state: StallsState) => void {
  const number = ++answers.asked
  return (state) => {
    if (number < answers.shown) return
    answers.shown = number
    useStalls.setState({ state, at: wallTime() })
  }
}

/** `quiet` is for timers, which would report the same failure again and again while the server is away. */
export async function loadStalls({ quiet = false } = {}): Promise<void> {
  const show = expectStalls()
  try {
    show(await api.get('/pets/@me/stalls'))
  } catch (error) {
    if (!quiet) reportError(error)
  }
}

const POLL_MS = 10_000
const poll = { watchers: 0, timer: undefined as ReturnType<typeof setInterval> | undefined }

/** One poll for every fair on screen, until the result is called: the home column's stands behind the panel's. */
export function watchStalls(): () => void {
  void loadStalls({ quiet: useStalls.getState().state !== null })
  if (!poll.watchers++) poll.timer = setInterval(() => void loadStalls({ quiet: true }), POLL_MS)
  return () => {
    if (!--poll.watchers) clearInterval(poll.timer)
  }
}
