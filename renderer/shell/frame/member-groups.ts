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

interface Everybody {
  server: Server
  members: readonly Member[]
  /** Whom the list stands beside; without one every member is listed. */
  channel?: Channel
  category?: Channel
  presences: Record<string, Presence>
  me: { id: string; invisible: boolean }
}

const byName = new Intl.Collator('pt-BR').compare
export const nameOf = ({ user, nickname }: Member): string => displayName(user, nickname)

/** Who sees the channel, under the first of the shown roles that they hold. */
export function groupMembers({
  server,
  members,
  channel,
  category,
  presences,
  me,
}: Everybody): MemberGroup[] {
  const shown = server.roles
    .filter(({ hoist, isDefault }) => hoist && !isDefault)
    .sort((a, b) => b.position - a.position)
  const groups: MemberGroup[] = [
    ...shown.map(({ id, name }) => ({ id, label: name, items: [] })),
    { id: 'online', label: 'Online', items: [] },
    { id: 'offline', label: 'Offline', items: [] },
  ]
  const own = overwriteInputs(channel)
  const inherited = overwriteInputs(category)
  const input = buildPermissionInput(server, '', [])
  const sees = ({ user, roleIds }: Member) =>
    channel?.type !== 'text' ||
    channelPermissions({ ...input, userId: user.id, memberRoleIds: roleIds }, inherited, own) !== 0n
  const isOffline = (id: string) =>
    id === me.id ? me.invisible : (presences[id]?.status ?? 'offline') === 'offline'

  for (const member of members) {
    if (!sees(member)) continue
    const role = shown.find(({ id }) => member.roleIds.includes(id))
    const group = isOffline(member.user.id) ? 'offline' : (role?.id ?? 'online')
    groups.find(({ id }) => id === group)!.items.push(member)
  }
  for (const { items } of groups) items.sort((a, b) => byName(nameOf(a), nameOf(b)))
  return groups.filter(({ items }) => items.length > 0)
}
