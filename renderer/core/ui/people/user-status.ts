import type { PresenceStatus } from '#shared/protocol/records.ts'
import { useEntities } from '../../entities/store.ts'
import { useSession } from '../../session/store.ts'

/** The status to show for a user; one's own comes from the session, where `invisible` looks like offline. */
export function useUserStatus(userId: string | null | undefined): PresenceStatus {
  const own = useSession(({ user }) => (user && user.id === userId ? (user.status ?? 'offline') : null))
  const others = useEntities(({ presences }) => (userId ? presences[userId]?.status : undefined))
  return own === 'invisible' ? 'offline' : (own ?? others ?? 'offline')
}
