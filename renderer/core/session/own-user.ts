import type { User } from '#shared/protocol/records.ts'
import { useEntities } from '../entities/store.ts'
import { useSession } from './store.ts'

/** Takes over the signed-in user's record as the server returned it. */
export function setSessionUser(user: User): void {
  useSession.setState({ user })
  useEntities.getState().upsertUsers([user])
}
