/*
 * Answers the pet, battle and sports bet requests from `data`. A battle invite ends in a failure
 * whatever the state; only its reason differs.
 */
import * as z from 'zod'
import { idSchema } from '#shared/protocol/fields.ts'
import type { App } from './app.ts'
import { check, Failure } from './failure.ts'

const inviteSchema = z.object({ targetId: idSchema })
const seenSchema = z.object({ ids: z.array(idSchema).min(1).max(200) })

/** Pets can't be had on this server yet; what needs one says so. */
export function pets({ routes, data }: App): void {
  routes.get('/pets/@me', ({ me }) => data.pets.get(me.id) ?? null)

  routes.post('/battle/invite', ({ me, body }) => {
    const { targetId } = check(inviteSchema, body)
    // The caller's own lack of a pet is named first; "Essa pessoa" is used when just the target
    // has none.
    const who = data.pets.has(me.id) ? 'Essa pessoa' : 'Você'
    if (data.pets.has(me.id) && data.pets.has(targetId))
      throw new Failure(503, 'As batalhas estão desligadas neste servidor')
    throw new Failure(409, `${who} ainda não tem um mascote para batalhar`)
  })

  routes.get('/bets/sports/unseen', ({ me }) => ({ bets: data.settledBets.get(me.id) ?? [] }))
  routes.post('/bets/sports/seen', ({ me, body }) => {
    const { ids } = check(seenSchema, body)
    // Ids that aren't in the list are ignored, so marking a bet as seen twice changes nothing.
    const unseen = (data.settledBets.get(me.id) ?? []).filter(({ id }) => !ids.includes(id))
    data.settledBets.set(me.id, unseen)
  })
}
