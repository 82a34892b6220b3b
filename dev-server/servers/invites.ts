/*
 * Creates, lists, shows, accepts and revokes the codes that let people into a server. Invites live
 * in their server's own list, so a bare code is found by `valid`, which goes through the servers
 * and skips invites that are expired or used up. Dead invites may stay in the list until the next
 * one is created, so readers of it filter with `isValid`.
 */
import { randomInt } from 'node:crypto'
import { LIMITS } from '#shared/protocol/limits.ts'
import type { Invite } from '#shared/protocol/records.ts'
import { createInviteSchema } from '#shared/protocol/requests/servers.ts'
import type { App } from '../core/app.ts'
import type { StoredInvite, StoredServer } from './records.ts'
import { check, Failure } from '../core/failure.ts'
import { addMember, record } from './membership.ts'
import { pictureUrl, publicUser } from '../people/people.ts'
import { post } from '../chat/posting.ts'
import { channelsOf, may, rightsIn, serverAt, serverFor } from './rights.ts'
import { refuseTooManyServers } from './servers.ts'
import { fullServerView } from './views.ts'

/**
 * Leaves out I, O, l, 0 and 1, which are easily mistaken for one another. Eight draws from these
 * 57 give about 10 ** 14 codes.
 */
const LETTERS = 'ABCDEFGHJKLMNPQRSTUVWXYZabcdefghijkmnopqrstuvwxyz23456789'

export function invites(app: App): void {
  const { routes } = app

  routes.get('/servers/:server/invites', ({ me, params }) => {
    const server = serverFor(app, params.server, me.id)
    // Without this right, members see just the invites they made themselves.
    const all = may(rightsIn(server, me.id), 'MANAGE_INVITES')
    return server.invites.filter((invite) => isValid(invite) && (all || invite.inviterId === me.id)).map(view)
  })

  routes.post('/servers/:server/invites', ({ me, params, body }) => {
    const { channelId = null, maxAgeSeconds, maxUses } = check(createInviteSchema, body)
    const server = serverAt(app, params.server, channelId, me.id, 'CREATE_INVITE')
    // Dead invites are dropped before the count, so they don't use up the server's limit.
    server.invites = server.invites.filter(isValid)
    if (server.invites.length >= LIMITS.INVITES_PER_SERVER) {
      throw new Failure(409, 'Este servidor já tem convites demais: revogue alguns')
    }
    // Zero or no `maxUses` means no limit, and zero or no age means no expiry; 3600 seconds expire
    // an hour from now.
    const invite: StoredInvite = {
      code: Array.from({ length: 8 }, () => LETTERS[randomInt(LETTERS.length)]).join(''),
      inviterId: me.id,
      uses: 0,
      maxUses: maxUses ?? 0,
      expiresAt: maxAgeSeconds ? new Date(Date.now() + maxAgeSeconds * 1000).toISOString() : null,
      channelId,
    }
    server.invites.push(invite)
    // An invite has no id of its own, so the audit points to the server and keeps the code as the
    // name.
    record(server, me.id, 'invite.create', { id: server.id, name: invite.code })
    return view(invite)
  })

  routes.get('/invites/:code', ({ params }) => {
    const { id, name, icon, members } = valid(params.code).server
    return { server: { id, name, iconUrl: pictureUrl(app, icon), memberCount: members.size } }
  })

  routes.post('/invites/:code/accept', ({ me, params }) => {
    const { server, invite } = valid(params.code)
    if (server.bans.has(me.id)) throw new Failure(403, 'Você foi banido deste servidor')
    // Somebody already inside just gets the server back, with no use counted. The check on too
    // many servers comes before `uses++`, so a refusal costs the invite nothing.
    if (!server.members.has(me.id)) {
      refuseTooManyServers(app, me.id)
      invite.uses++
      addMember(app, server, me.id)
      // The greeting goes to the first text channel without a `kind`; if there is none, the person
      // joins without one.
      const hall = channelsOf(app, server.id).find(({ type, kind }) => type === 'text' && !kind)
      if (hall) post(app, hall, me.id, { type: 'system', content: 'member_join' })
    }
    return fullServerView(app, server, me.id)
  })

  routes.delete('/invites/:code', ({ me, params }) => {
    const { server, invite } = valid(params.code)
    // People may revoke their own invites without the right to manage those of others.
    if (invite.inviterId !== me.id) serverFor(app, server.id, me.id, 'MANAGE_INVITES')
    server.invites.splice(server.invites.indexOf(invite), 1)
    record(server, me.id, 'invite.revoke', { id: server.id, name: invite.code })
  })

  // Throws the same 404 for an unknown code and a dead one, so callers get an invite that still
  // works.
  function valid(code: string): { server: StoredServer; invite: StoredInvite } {
    for (const server of app.data.servers.values()) {
      const invite = server.invites.find((candidate) => candidate.code === code && isValid(candidate))
      if (invite) return { server, invite }
    }
    throw new Failure(404, 'Este convite não existe ou já expirou')
  }

  const view = ({ inviterId, ...invite }: StoredInvite): Invite => ({
    ...invite,
    inviter: publicUser(app, inviterId),
  })
}

function isValid({ expiresAt, maxUses, uses }: StoredInvite): boolean {
  // Both limits must hold. With `maxUses` 1, the first accept raises `uses` to 1 and the invite is
  // dead.
  return (!expiresAt || Date.parse(expiresAt) > Date.now()) && (maxUses === 0 || uses < maxUses)
}
