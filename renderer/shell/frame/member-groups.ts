import { type Audience, seesChannel } from '#core/entities/permissions.ts'
import { displayName } from '#core/text/names.ts'
import type { Member, Presence, Server } from '#shared/protocol/records.ts'

interface MemberGroup {
  /** A role's id, "online" or "offline". */
  id: string
  label: string
  items: Member[]
}

const byName = new Intl.Collator('pt-BR').compare
export const nameOf = ({ user, nickname }: Member): string => displayName(user, nickname)

/** Who sees the channel, by name. Apart from the groups, which change whenever somebody comes or goes. */
export const membersWhoSee = ({ members, ...where }: Audience & { members: readonly Member[] }): Member[] =>
  members.filter(seesChannel(where)).sort((a, b) => byName(nameOf(a), nameOf(b)))

interface Everybody {
  server: Server
  members: readonly Member[]
  presences: Record<string, Presence>
  me: { id: string; invisible: boolean }
}

/** Each member under the first of the shown roles that they hold, in the order given. */
export function groupMembers({ server, members, presences, me }: Everybody): MemberGroup[] {
  const shown = server.roles
    .filter(({ hoist, isDefault }) => hoist && !isDefault)
    .sort((a, b) => b.position - a.position)
  const groups: MemberGroup[] = [
    ...shown.map(({ id, name }) => ({ id, label: name, items: [] })),
    { id: 'online', label: 'Online', items: [] },
    { id: 'offline', label: 'Offline', items: [] },
  ]
  const isOffline = (id: string) =>
    id === me.id ? me.invisible : (presences[id]?.status ?? 'offline') === 'offline'

  for (const member of members) {
    const role = shown.find(({ id }) => member.roleIds.includes(id))
    const group = isOffline(member.user.id) ? 'offline' : (role?.id ?? 'online')
    groups.find(({ id }) => id === group)!.items.push(member)
  }
  return groups.filter(({ items }) => items.length > 0)
}
