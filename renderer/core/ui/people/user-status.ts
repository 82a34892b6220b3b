import type { PresenceStatus } from '#shared/protocol/records.ts'
import { useEntities } from '../../entities/store.ts'
import { useSession } from '../../session/store.ts'

/** The status to show for a user; one's own comes from the session, where `invisible` looks like offline. */
export function useUserStatus(userId: string | null | undefined): PresenceStatus {
  const me = useSession(({ user }) => (user?.id === userId ? user : null))
  const seen = useEntities(({ presences }) => (userId ? presences[userId]?.status : undefined))
  if (me?.status === 'invisible') return 'offline'
  return me?.status ?? seen ?? (me ? 'online' : 'offline')
}
