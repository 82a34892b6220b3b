import { memberColor } from '../entities/member-color.ts'
import { useEntities } from '../entities/store.ts'
import { colorFromId, colorToHex, displayName } from '../text/names.ts'

/** A person, and what they are called and which colour is theirs in a server or, without one, everywhere. */
export function usePerson(userId: string, serverId?: string | null) {
  const user = useEntities((s) => s.users[userId])
  const member = useEntities((s) => s.members[serverId ?? '']?.[userId])
  const roles = useEntities((s) => s.servers[serverId ?? '']?.roles)
  return {
    user,
    name: displayName(user, member?.nickname),
    color: colorToHex(member && roles && memberColor(roles, member.roleIds)) ?? colorFromId(userId),
  }
}
