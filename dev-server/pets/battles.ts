/*
 * Checks the form of a battle invite, then refuses it with 503, so a malformed body still gets its
 * own error first.
 */
import * as z from 'zod'
import { idSchema } from '#shared/protocol/fields.ts'
import type { App } from '../core/app.ts'
import { check, Failure } from '../core/failure.ts'

const inviteSchema = z.object({ targetId: idSchema })

export function battles({ routes }: App): void {
  routes.post('/battle/invite', ({ body }) => {
    check(inviteSchema, body)
    throw new Failure(503, 'As batalhas estão desligadas neste servidor')
  })
}
