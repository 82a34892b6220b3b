/*
 * Registers the routes that create, reorder, edit and delete a server's roles. Each one first asks
 * for MANAGE_ROLES, then for rank or for the rights being given, and only then changes the stored
 * role. After a change the positions are closed up where needed, the members are told through the
 * gateway and the audit log gets an entry. The helpers below the routes hold the two limits on a
 * manager: reach only below one's own rank, and give only what one holds.
 */
import * as z from 'zod'
import { idSchema, integer } from '#shared/protocol/fields.ts'
import { LIMITS } from '#shared/protocol/limits.ts'
import { parsePermissions } from '#shared/protocol/permissions.ts'
import type { Role } from '#shared/protocol/records.ts'
import { roleSchema } from '#shared/protocol/requests/servers.ts'
import type { App } from '../core/app.ts'
import type { StoredServer } from './records.ts'
import { check, Failure, found } from '../core/failure.ts'
import { newRole } from '../core/make.ts'
import { changeSight, record, toMembers } from './membership.ts'
import { rankIn, rightsIn, serverFor } from './rights.ts'

const positionsSchema = z.array(z.object({ id: idSchema, position: integer(0, 1000) })).min(1)

export function roles(app: App): void {
  const { routes } = app

  routes.post('/servers/:server/roles', ({ me, params, body }) => {
    const server = serverFor(app, params.server, me.id, 'MANAGE_ROLES')
    const { name = 'novo cargo', permissions = '0', ...look } = check(roleSchema, body)
    if (server.roles.length >= LIMITS.ROLES_PER_SERVER) {
      throw new Failure(409, `Um servidor tem no máximo ${LIMITS.ROLES_PER_SERVER} cargos`)
    }
    refuseForeignRights(rightsIn(server, me.id), parsePermissions(permissions))
    // The position 0.5 puts the new role between the default role at 0 and the lowest other at 1.
    // closeGaps then makes it 1 and lifts the rest: 0, 0.5, 1, 2 become 0, 1, 2, 3.
    const role = newRole(server, name, parsePermissions(permissions), { ...look, position: 0.5 })
    server.roles.push(role)
    // The new role is left out, as ROLE_CREATE already carries its final position.
    const moved = closeGaps(server).filter((other) => other !== role)
    app.gateway.send(toMembers(server), 'ROLE_CREATE', role)
    tell(server, moved)
    record(server, me.id, 'role.create', role)
    return role
  })

  routes.patch('/servers/:server/roles/positions', ({ me, params, body }) => {
    const server = serverFor(app, params.server, me.id, 'MANAGE_ROLES')
    const moves = check(positionsSchema, body)
    const rank = rankIn(server, me.id)
    // All moves are checked before the first is written, so a refusal leaves the order as it was.
    for (const { id, position } of moves) {
      const role = roleOf(server, id)
      if (role.isDefault || role.position >= rank || position >= rank) throw new Failure(403, TOO_HIGH)
    }
    // The result of closeGaps would not do here. After a clean swap of 1 and 2 it finds both roles
    // in place and returns none, though both differ from before.
    const before = new Map(server.roles.map((role) => [role, role.position]))
    for (const { id, position } of moves) roleOf(server, id).position = position
    closeGaps(server)
    const changed = server.roles.filter((role) => role.position !== before.get(role))
    tell(server, changed)
    if (changed.length > 0) record(server, me.id, 'role.reorder', server)
    return changed
  })

  routes.patch('/servers/:server/roles/:role', ({ me, params, body }) => {
    const server = serverFor(app, params.server, me.id, 'MANAGE_ROLES')
    const role = manageable(server, params.role, me.id)
    const { name, ...change } = check(roleSchema, body)
    if (change.permissions !== undefined) {
      // Only bits the role lacks so far are tested. With 0b011 stored and 0b110 asked for, just
      // 0b100 must be held by the person.
      refuseForeignRights(
        rightsIn(server, me.id),
        parsePermissions(change.permissions) & ~parsePermissions(role.permissions),
      )
    }
    // The default role keeps its name: the last argument is then false, and Object.assign copies
    // nothing from it.
    changeSight(app, server, () => Object.assign(role, change, name && !role.isDefault && { name }))
    tell(server, [role])
    record(server, me.id, 'role.update', role)
  })

  routes.delete('/servers/:server/roles/:role', ({ me, params }) => {
    const server = serverFor(app, params.server, me.id, 'MANAGE_ROLES')
    const role = manageable(server, params.role, me.id)
    if (role.isDefault) throw new Failure(400, 'O cargo de todos não pode ser excluído')
    // The role and its id on the members go in one step, so no member is left pointing to a role
    // that is gone.
    changeSight(app, server, () => {
      server.roles.splice(server.roles.indexOf(role), 1)
      for (const member of server.members.values()) {
        member.roleIds = member.roleIds.filter((id) => id !== role.id)
      }
    })
    app.gateway.send(toMembers(server), 'ROLE_DELETE', { serverId: server.id, id: role.id })
    tell(server, closeGaps(server))
    record(server, me.id, 'role.delete', role)
  })

  const tell = (server: StoredServer, changed: Role[]) => {
    for (const role of changed) app.gateway.send(toMembers(server), 'ROLE_UPDATE', role)
  }
}

const TOO_HIGH = 'Você só pode mexer em cargos abaixo do seu'

export function roleOf(server: StoredServer, id: string): Role {
  return found(
    server.roles.find((role) => role.id === id),
    'Esse cargo não existe mais',
  )
}

/** A role that the person may change, give and take. Everybody's own role is within reach of all who manage roles. */
export function manageable(server: StoredServer, id: string, userId: string): Role {
  const role = roleOf(server, id)
  if (!role.isDefault && role.position >= rankIn(server, userId)) throw new Failure(403, TOO_HIGH)
  return role
}

/** One gives only the rights that one holds. Taking away is free. */
export function refuseForeignRights(own: bigint, given: bigint): void {
  // The mask leaves the bits given but not held: own 0b101 and given 0b110 leave 0b010, which is
  // refused.
  if ((given & ~own) !== 0n) throw new Failure(403, 'Você só pode dar permissões que você mesmo tem')
}

/** Positions run 0, 1, 2 … without gaps: clients look for a role's neighbour there. Gives the roles that moved. */
function closeGaps(server: StoredServer): Role[] {
  // Sorts the stored array itself, with the default role first whatever its position. Equal
  // positions keep their present order.
  server.roles.sort((a, b) => Number(b.isDefault) - Number(a.isDefault) || a.position - b.position)
  // The filter also writes. After the role at 1 is deleted, 0, 2, 3 become 0, 1, 2 and the last
  // two are returned.
  return server.roles.filter((role, position) => {
    if (role.position === position) return false
    role.position = position
    return true
  })
}
