import { sportsSeenSchema } from '#shared/protocol/requests/sports.ts'
import type { App } from '../core/app.ts'
import { check } from '../core/failure.ts'

export default function sports({ routes }: App): void {
  /** Sports bets that were decided and whose owner hasn't seen it yet, by person. */
  const settledBets = new Map<string, { id: string }[]>()

  routes.get('/bets/sports/unseen', ({ me }) => ({ bets: settledBets.get(me.id) ?? [] }))
  routes.post('/bets/sports/seen', ({ me, body }) => {
    const { ids } = check(sportsSeenSchema, body)
    const unseen = (settledBets.get(me.id) ?? []).filter(({ id }) => !ids.includes(id))
    settledBets.set(me.id, unseen)
  })
}
