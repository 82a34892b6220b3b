import { wallTime } from '#core/graphics/frames.ts'
import { api } from '#core/net/api.ts'
import { playCue } from '#core/sound/play-cue.ts'
import { createStore } from '#core/state/store.ts'
import { reportError } from '#core/ui/loading/report-error.ts'

export interface FarmVisitAsk {
  /** Who wants to come. */
  from: string
  name: string
  avatarUrl?: string | null
  /** When it arrived here. */
  at: number
}

/** Who waits at the gate of the user's farm, the oldest first. */
export const useFarmVisitAsks = createStore<{ asks: FarmVisitAsk[] }>(() => ({ asks: [] }))

const without = (from: string) => useFarmVisitAsks.getState().asks.filter((ask) => ask.from !== from)

export const dropVisitAsk = (from: string): void => useFarmVisitAsks.setState({ asks: without(from) })

export function onFarmVisit({ kind, ...ask }: Omit<FarmVisitAsk, 'at'> & { kind: string }): void {
  if (kind !== 'ask') return
  playCue('cue2')
  useFarmVisitAsks.setState({ asks: [...without(ask.from), { ...ask, at: wallTime() }] })
}

export async function answerVisitAsk(from: string, ok: boolean): Promise<void> {
  dropVisitAsk(from)
  try {
    await api.post('/farm/visit/answer', { from, ok })
  } catch (error) {
    reportError(error)
  }
}
