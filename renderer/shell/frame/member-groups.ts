import { buildPermissionInput, overwriteInputs } from '#core/entities/permissions.ts'
import { displayName } from '#core/text/names.ts'
import { channelPermissions } from '#shared/protocol/permissions.ts'
import type { Channel, Member, Presence, Server } from '#shared/protocol/records.ts'

interface MemberGroup {
  /** A role's id, "online" or "offline". */
  id: string
  label: string
  items: Member[]
}

const byName = new Intl.Collator('pt-BR').compare
export const nameOf = ({ user, nickname }: Member): string => displayName(user, nickname)

interface Audience {
  server: Server
  members: readonly Member[]
  /** Whom the list stands beside; without one every member is listed. */
  channel?: Channel
  category?: Channel
}

/** Who sees the channel, by name. Apart from the groups, which change whenever somebody comes or goes. */
export function membersWhoSee({ server, members, channel, category }: Audience): Member[] {
  const own = overwriteInputs(channel)
  const inherited = overwriteInputs(category)
  const input = buildPermissionInput(server, '', [])
  const sees = ({ user, roleIds }: Member) =>
    channel?.type !== 'text' ||
    channelPermissions({ ...input, userId: user.id, memberRoleIds: roleIds }, inherited, own) !== 0n
  return members.filter(sees).sort((a, b) => byName(nameOf(a), nameOf(b)))
}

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
