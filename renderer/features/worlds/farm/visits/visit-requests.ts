import { wallTime } from '#core/graphics/frames.ts'
import { api } from '#core/net/api.ts'
import { isAnswerLost } from '#core/net/errors.ts'
import { createStore } from '#core/state/store.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import type { FarmVisitAnswerRequest } from '#shared/protocol/requests/farm.ts'
import type { FarmVisitEvent } from '#shared/world/farm/visits.ts'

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

/** Whatever else it takes loads with the first such event. */
export async function onFarmVisit(event: FarmVisitEvent): Promise<void> {
  if (event.kind === 'ask') {
    const { from, name, avatarUrl } = event
    useFarmVisitAsks.setState({ asks: [...without(from), { from, name, avatarUrl, at: wallTime() }] })
  }
  const { onVisitNews } = await import('./visit-news.ts')
  await onVisitNews(event)
}

export async function answerVisitAsk(ask: FarmVisitAsk, ok: boolean): Promise<void> {
  const { from } = ask
  dropVisitAsk(from)
  try {
    await api.post('/farm/visit/answer', { from, ok } satisfies FarmVisitAnswerRequest)
  } catch (error) {
    reportError(error)
    // Who waits at the gate would wait in vain.
    if (isAnswerLost(error)) useFarmVisitAsks.setState({ asks: [ask, ...without(from)] })
  }
}
