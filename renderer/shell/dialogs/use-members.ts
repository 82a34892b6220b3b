import { loadMembers } from '#core/entities/members.ts'
import { useEntities } from '#core/entities/store.ts'
import { type Load, useLoad } from '#core/ui/loading/use-load.ts'
import type { Member } from '#shared/protocol/records.ts'

/** A server's members, fetched whenever they are missing: each reconnection empties the list. */
export function useMembers(serverId: string): Pick<Load<Member[]>, 'value' | 'loading' | 'error' | 'reload'> {
  const isLoaded = useEntities((s) => Boolean(s.membersLoaded[serverId]))
  const members = useEntities((s) => s.members[serverId])
  const { loading, error, reload } = useLoad(() => loadMembers(serverId), [serverId, isLoaded])
  return { value: isLoaded ? Object.values(members ?? {}) : undefined, loading, error, reload }
}
