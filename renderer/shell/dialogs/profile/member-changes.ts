import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { showToast } from '#core/ui/store.ts'
import { lane } from '#shared/lane.ts'
import type { Member } from '#shared/protocol/records.ts'
import type { UpdateMemberRequest } from '#shared/protocol/requests/servers.ts'

const inOrder = lane()

async function update({ serverId, user }: Member, request: UpdateMemberRequest): Promise<Member> {
  const changed = await api.patch(`/servers/${serverId}/members/${user.id}`, request)
  useEntities.getState().upsertMember(changed)
  return changed
}

/** The server takes the whole list of roles: it is made when the request's turn comes, from what the one before left. */
export function setRole(member: Member, roleId: string, has: boolean): Promise<void> {
  return inOrder(async () => {
    const { serverId, user } = member
    const { members, servers } = useEntities.getState()
    const { roleIds } = members[serverId]?.[user.id] ?? member
    // The server refuses the list for a role that was deleted, which members keep here.
    const others = roleIds.filter(
      (id) => id !== roleId && servers[serverId]?.roles.some((role) => role.id === id),
    )
    await update(member, { roleIds: has ? [...others, roleId] : others })
  }).catch(reportError)
}

/** The nickname as the server keeps it, or undefined after a failure, which has been reported. */
export async function setNickname(member: Member, nickname: string): Promise<string | null | undefined> {
  try {
    const changed = await inOrder(() => update(member, { nickname: nickname.trim() || null }))
    showToast('Apelido atualizado', 'success')
    return changed.nickname
  } catch (error) {
    reportError(error)
    return undefined
  }
}
