import * as z from 'zod'
import { idSchema } from '#shared/protocol/fields.ts'
import type { App } from '../core/app.ts'
import { check } from '../core/failure.ts'

const seenSchema = z.object({ ids: z.array(idSchema).min(1).max(200) })

export default function casino({ routes }: App): void {
  /** Sports bets that were decided and whose owner hasn't seen it yet, by person. */
  const settledBets = new Map<string, { id: string }[]>()

  routes.get('/bets/sports/unseen', ({ me }) => ({ bets: settledBets.get(me.id) ?? [] }))
  routes.post('/bets/sports/seen', ({ me, body }) => {
    const { ids } = check(seenSchema, body)
    const unseen = (settledBets.get(me.id) ?? []).filter(({ id }) => !ids.includes(id))
    settledBets.set(me.id, unseen)
  })
}
