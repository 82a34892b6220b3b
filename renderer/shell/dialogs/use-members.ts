import { loadMembers } from '#core/entities/members.ts'
import { useEntities } from '#core/entities/store.ts'
import { type Load, useLoad } from '#core/ui/loading/use-load.ts'
import type { Member } from '#shared/protocol/records.ts'

/** A server's members, fetched anew after each reconnection. Until then the old list stays, with what is being edited in it. */
export function useMembers(serverId: string): Pick<Load<Member[]>, 'value' | 'loading' | 'error' | 'reload'> {
  const isLoaded = useEntities((s) => Boolean(s.membersLoaded[serverId]))
  const members = useEntities((s) => s.members[serverId])
  const { loading, error, reload } = useLoad(() => loadMembers(serverId), [serverId, isLoaded])
  return { value: members && Object.values(members), loading, error, reload }
}
