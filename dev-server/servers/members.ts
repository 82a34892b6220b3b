/*
 * Lists and edits a server's members, and kicks, bans and unbans them. Acting on somebody else
 * takes both a right and a rank that `refuseHigherRank` accepts. Leaving, kicking and banning end
 * in the same `removeMember`, with a different reason. Role changes pass through `changeSight`,
 * because roles decide which channels a member sees.
 */
import { banSchema, updateMemberSchema } from '#shared/protocol/requests/servers.ts'
import type { App } from '../core/app.ts'
import type { StoredMember, StoredServer } from './records.ts'
import { recount } from '../chat/reading.ts'
import { check, Failure, found } from '../core/failure.ts'
import { changeSight, record, removeMember, toMembers } from './membership.ts'
import { publicUser } from '../people/people.ts'
import { channelsOf, may, refuseHigherRank, rightsIn, serverFor, viewers } from './rights.ts'
import { manageable, roleOf } from './roles.ts'
import { memberView } from './views.ts'

export function members(app: App): void {
  const { routes } = app
  // The audit's target: the user name is copied into the entry, so it stays readable if the
  // account is renamed later.
  const named = (id: string) => ({ id, name: publicUser(app, id).username })

  routes.get('/servers/:server/members', ({ me, params }) => {
    const server = serverFor(app, params.server, me.id)
    return [...server.members.values()].map((member) => memberView(app, server, member))
  })

  routes.patch('/servers/:server/members/:user', ({ me, params, body }) => {
    const server = serverFor(app, params.server, me.id)
    const member = memberOf(server, params.user)
    const { nickname, roleIds } = check(updateMemberSchema, body)
    const rights = rightsIn(server, me.id)
    const isSelf = member.userId === me.id
    // Rank is compared just for others; what members may change on themselves is left to the
    // rights below.
    if (!isSelf) refuseHigherRank(server, me.id, member.userId)
    if (nickname !== undefined) {
      // One's own nickname needs the lesser right, another's the greater one. An empty nickname is
      // stored as null, which removes it.
      if (!may(rights, 'MANAGE_NICKNAMES') && !(isSelf && may(rights, 'CHANGE_NICKNAME')))
        throw new Failure(403, 'Você não pode mudar este apelido')
      member.nickname = nickname || null
    }
    if (roleIds) {
      if (!may(rights, 'MANAGE_ROLES')) throw new Failure(403, 'Você não pode mudar cargos')
      changeRoles(server, me.id, member, roleIds)
      // Sent after the change, so it carries the new roles. This one tells the member of their own
      // roles; the MEMBER_UPDATE below goes to the whole server.
      app.gateway.send(member.userId, 'SERVER_UPDATE', { id: server.id, myRoleIds: member.roleIds })
    }
    app.gateway.send(toMembers(server), 'MEMBER_UPDATE', memberView(app, server, member))
    record(server, me.id, 'member.update', named(member.userId))
    return memberView(app, server, member)
  })

  routes.delete('/servers/:server/members/@me', ({ me, params }) => {
    const server = serverFor(app, params.server, me.id)
    // An owner who left would leave `ownerId` naming somebody who is no longer a member.
    if (server.ownerId === me.id) {
      throw new Failure(409, 'Você é dono deste servidor: transfira a posse ou exclua o servidor')
    }
    removeMember(app, server, me.id, 'left')
  })

  routes.delete('/servers/:server/members/:user', ({ me, params }) => {
    const server = serverFor(app, params.server, me.id, 'KICK_MEMBERS')
    const { userId } = memberOf(server, params.user)
    refuseHigherRank(server, me.id, userId)
    removeMember(app, server, userId, 'kicked')
    record(server, me.id, 'member.kick', named(userId))
  })

  routes.get('/servers/:server/bans', ({ me, params }) => {
    const { bans } = serverFor(app, params.server, me.id, 'BAN_MEMBERS')
    return [...bans].map(([userId, { reason }]) => ({ user: publicUser(app, userId), reason }))
  })

  routes.put('/servers/:server/bans/:user', ({ me, params, body }) => {
    const server = serverFor(app, params.server, me.id, 'BAN_MEMBERS')
    // Looks among all accounts, not the members, so somebody who has left or never joined can be
    // banned too.
    const { id } = found(app.data.accounts.get(params.user), 'Usuário não encontrado')
    const { reason, deleteMessageSeconds = 0 } = check(banSchema, body)
    refuseHigherRank(server, me.id, id)
    // A second ban replaces the reason. `removeMember` does nothing more for those who aren't
    // members, so it needs no check here.
    server.bans.set(id, { reason: reason || null })
    removeMember(app, server, id, 'banned')
    deleteRecent(server, id, deleteMessageSeconds)
    record(server, me.id, 'member.ban', named(id))
  })

  routes.delete('/servers/:server/bans/:user', ({ me, params }) => {
    const server = serverFor(app, params.server, me.id, 'BAN_MEMBERS')
    if (!server.bans.delete(params.user)) throw new Failure(404, 'Esse banimento já foi removido')
    record(server, me.id, 'member.unban', named(params.user))
  })

  function changeRoles(server: StoredServer, actorId: string, member: StoredMember, wanted: string[]): void {
    // Repeated ids are merged and the default role is dropped, so it isn't stored in `roleIds`.
    const roleIds = [...new Set(wanted)].filter((id) => !roleOf(server, id).isDefault)
    // Just the roles that differ are tested. From [a, b] to [b, c], a and c must be manageable but
    // b needn't be, so a member can keep a role above the actor's reach.
    for (const id of new Set([...roleIds, ...member.roleIds]))
      if (roleIds.includes(id) !== member.roleIds.includes(id)) manageable(server, id, actorId)
    changeSight(app, server, () => (member.roleIds = roleIds))
  }

  function deleteRecent(server: StoredServer, authorId: string, seconds: number): void {
    // ISO times in UTC sort as text in order of time, so strings can be compared below. With 0
    // seconds this is the present moment, and messages written before it stay.
    const since = new Date(Date.now() - seconds * 1000).toISOString()
    for (const channel of channelsOf(app, server.id)) {
      const gone = channel.messages.filter(
        (message) => message.authorId === authorId && message.createdAt > since,
      )
      if (gone.length === 0) continue
      // Puts a new array in place of the old one, so don't hold on to `channel.messages` across
      // this call.
      channel.messages = channel.messages.filter((message) => !gone.includes(message))
      const ids = gone.map(({ id }) => id)
      app.gateway.send(viewers(app, channel), 'MESSAGE_DELETE_BULK', { channelId: channel.id, ids })
      // Runs once the messages are out of the channel, and so needs them handed over.
      recount(app, channel, gone)
    }
  }
}

function memberOf(server: StoredServer, userId: string): StoredMember {
  return found(server.members.get(userId), 'Essa pessoa não faz parte do servidor')
}
