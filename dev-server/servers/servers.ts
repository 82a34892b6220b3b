/*
 * Registers the routes for a server itself: creating, editing, its icon, deleting, handing over
 * and reading the audit log. Most check a named right through serverFor, while deletion and
 * transfer demand the owner and a further proof. Edits and icon changes meet in one function that
 * writes, records and announces them. A new server is filled with roles, channels and its first
 * member before its view is built.
 */
import {
  ADMINISTRATOR_PERMISSIONS,
  MEMBER_PERMISSIONS,
  MODERATOR_PERMISSIONS,
  PERMISSIONS,
} from '#shared/protocol/permissions.ts'
import { LIMITS } from '#shared/protocol/limits.ts'
import {
  createServerSchema,
  deleteServerSchema,
  transferServerSchema,
  updateServerSchema,
} from '#shared/protocol/requests/servers.ts'
import { confirmPassword } from '../people/accounts.ts'
import type { App } from '../core/app.ts'
import type { StoredServer } from './records.ts'
import { check, Failure } from '../core/failure.ts'
import { newChannel, newRole, newServer } from '../core/make.ts'
import { addMember, changeSight, deleteServer, record, toMembers } from './membership.ts'
import { publicUser } from '../people/people.ts'
import { savePicture } from '../core/pictures.ts'
import { serverFor } from './rights.ts'
import { fullServerView, serverView } from './views.ts'

export function servers(app: App): void {
  const { routes, data } = app

  routes.post('/servers', ({ me, body }) => {
    const { name, description = null } = check(createServerSchema, body)
    refuseTooManyServers(app, me.id)
    const server = newServer({ name, description, ownerId: me.id })
    // The default role must be the first one pushed, because musicChannel takes roles[0] as the
    // role of everybody.
    server.roles.push(newRole(server, '@todos', MEMBER_PERMISSIONS))
    server.roles.push(newRole(server, 'Moderador', MODERATOR_PERMISSIONS))
    server.roles.push(newRole(server, 'Administrador', ADMINISTRATOR_PERMISSIONS))
    data.servers.set(server.id, server)
    const channels = [
      newChannel({ type: 'text', name: 'geral' }),
      newChannel({ type: 'voice', name: 'Sala', position: 1 }),
      newChannel({ type: 'text', name: 'baladinha', position: 2, ...musicChannel(server) }),
    ]
    for (const channel of channels) data.channels.set(channel.id, { ...channel, serverId: server.id })
    record(server, me.id, 'server.create', server)
    // Must come before the view: rightsInChannel gives 0n to anyone who is not a member, the owner
    // included, and the reply would list no channels.
    addMember(app, server, me.id)
    return fullServerView(app, server, me.id)
  })

  routes.patch('/servers/:server', ({ me, params, body }) => {
    const server = serverFor(app, params.server, me.id, 'MANAGE_SERVER')
    const change = check(updateServerSchema, body)
    // The change goes in twice, once to be stored and once to be sent to the members as it stands.
    return update(server, me.id, change, change)
  })

  routes.put('/servers/:server/icon', ({ me, params, files }) => {
    const server = serverFor(app, params.server, me.id, 'MANAGE_SERVER')
    // Nothing is passed to be told, because members get the iconUrl from the view and not the
    // stored icon value.
    return update(server, me.id, { icon: savePicture(app, files[0]) })
  })

  routes.delete('/servers/:server/icon', ({ me, params }) => {
    return update(serverFor(app, params.server, me.id, 'MANAGE_SERVER'), me.id, { icon: null })
  })

  routes.delete('/servers/:server', ({ me, params, body }) => {
    const server = ownServer(params.server, me.id)
    const proof = check(deleteServerSchema, body)
    // The body proves the intent in one of two ways, by password or by the server's name. Blanks
    // around the typed name are forgiven, but its case must match.
    if ('password' in proof) confirmPassword(me, proof.password)
    else if (proof.name.trim() !== server.name) throw new Failure(403, 'O nome não confere com o do servidor')
    deleteServer(app, server)
  })

  routes.post('/servers/:server/transfer', ({ me, params, body }) => {
    const server = ownServer(params.server, me.id)
    const { userId, password } = check(transferServerSchema, body)
    confirmPassword(me, password)
    if (!server.members.has(userId)) throw new Failure(400, 'Essa pessoa não faz parte do servidor')
    // Ownership feeds into the rights in every channel of the server, so the handover is wrapped
    // like a role change.
    changeSight(app, server, () => (server.ownerId = userId))
    record(server, me.id, 'server.transfer', { id: userId, name: publicUser(app, userId).username })
    app.gateway.send(toMembers(server), 'SERVER_UPDATE', { id: server.id, ownerId: userId })
  })

  routes.get('/servers/:server/audit-log', ({ me, params, query }) => {
    const server = serverFor(app, params.server, me.id, 'VIEW_AUDIT_LOG')
    // Entries are stored oldest first, so the end of the list is taken and reversed. A limit of 20
    // gives the last 20, 500 is cut to 100, and a missing one becomes NaN and falls back to 100.
    const newest = server.audit.slice(-Math.min(100, Number(query.limit) || 100)).toReversed()
    return newest.map(({ actorId, ...entry }) => ({ ...entry, actor: publicUser(app, actorId) }))
  })

  function update(server: StoredServer, actorId: string, change: Partial<StoredServer>, told: object = {}) {
    Object.assign(server, change)
    const view = serverView(app, server, actorId)
    // Tests for the key and not its value, so that removing the icon with null is announced too.
    // Without the key this is false, and spreading it adds nothing.
    const icon = 'icon' in change && { iconUrl: view.iconUrl }
    record(server, actorId, 'server.update', server)
    app.gateway.send(toMembers(server), 'SERVER_UPDATE', { id: server.id, ...told, ...icon })
    return view
  }

  function ownServer(id: string, userId: string): StoredServer {
    // No right is named, so outsiders get 404 here and members who are not the owner get 403
    // below.
    const server = serverFor(app, id, userId)
    if (server.ownerId !== userId) throw new Failure(403, 'Só quem é dono do servidor pode fazer isso')
    return server
  }
}

/**
 * Counts every server the person belongs to, owned or joined. Someone already at the limit is
 * refused the next one.
 */
export function refuseTooManyServers(app: App, userId: string): void {
  const joined = [...app.data.servers.values()].filter(({ members }) => members.has(userId))
  if (joined.length >= LIMITS.SERVERS_PER_USER) {
    throw new Failure(409, `Você já participa de ${LIMITS.SERVERS_PER_USER} servidores`)
  }
}

/** The channel for the call's music commands: everybody reads it, nobody chats there. */
export function musicChannel({ roles }: StoredServer) {
  const deny = String(PERMISSIONS.SEND_MESSAGES)
  return {
    kind: 'baladinha' as const,
    overwrites: [{ targetType: 'role' as const, targetId: roles[0].id, allow: '0', deny }],
  }
}
