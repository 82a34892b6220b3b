import * as z from 'zod'
import { idSchema } from '#shared/protocol/fields.ts'
import type { App } from '../core/app.ts'
import { check, Failure } from '../core/failure.ts'
import { purseOf } from '../wallet/wallet.ts'
import { looks } from './looks.ts'

const inviteSchema = z.object({ targetId: idSchema })

/** Of a pet this server keeps only the purse so far. */
export default function pets(app: App): void {
  const { routes } = app
  looks(app)
  routes.get('/pets/@me', ({ me }) => purseOf(app, me.id) ?? null)

  routes.post('/battle/invite', ({ body }) => {
    check(inviteSchema, body)
    throw new Failure(503, 'As batalhas estão desligadas neste servidor')
  })
}
