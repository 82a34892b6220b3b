import type { User } from '#shared/protocol/records.ts'
import { putUser } from '../entities/members.ts'
import { useSession } from './store.ts'

/** Takes over the signed-in user's record as the server returned it. */
export function setSessionUser(user: User): void {
  useSession.setState({ user })
  putUser(user)
}
