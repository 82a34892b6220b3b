/*
 * Closes accounts, at the person's own request or for an administrator, and ends sessions. The
 * person's own route checks the password and refuses while they own servers; `closeAccount` itself
 * deletes such servers, which the administrators' route relies on. Closing works in a fixed order:
 * collect who has to be told, undo calls, memberships and relations, mark the account as deleted,
 * then send the news and end the sessions.
 */
import { CLOSE_CODES } from '#shared/protocol/gateway.ts'
import { deleteAccountSchema } from '#shared/protocol/requests/accounts.ts'
import { confirmPassword } from './accounts.ts'
import type { App } from '../core/app.ts'
import type { Account, Session } from './records.ts'
import { check, Failure } from '../core/failure.ts'
import { deleteServer, removeMember } from '../servers/membership.ts'
import { acquaintances, publicUser } from './people.ts'
import { part } from './relationships.ts'
import { endSession } from './sessions.ts'
import { endCall } from '../calls/voice-states.ts'

export function closingAccounts(app: App): void {
  app.routes.delete('/users/@me', ({ me, session, body }) => {
    const { password } = check(deleteAccountSchema, body)
    confirmPassword(me, password)
    const servers = ownedServers(app, me.id).map(({ name }) => ({ name }))
    if (servers.length > 0) {
      throw new Failure(409, 'Transfira ou exclua os seus servidores primeiro', { details: { servers } })
    }
    // The current session is passed along so that its socket isn't closed under the client that
    // asked.
    closeAccount(app, me, session)
  })
}

export const ownedServers = (app: App, userId: string) =>
  [...app.data.servers.values()].filter(({ ownerId }) => ownerId === userId)

/** Leaves what the person wrote, without their name. `staying` is a session whose client leaves by itself. */
export function closeAccount(app: App, account: Account, staying?: Session): void {
  const { id } = account
  // Collected first: once the memberships and relations below are gone, nobody could be found
  // through them.
  const known = acquaintances(app, id)
  known.delete(id)
  endCall(app, id)
  // Owned servers go before the memberships, so that the next loop leaves just the servers of
  // others.
  for (const server of ownedServers(app, id)) deleteServer(app, server)
  for (const server of app.data.servers.values())
    if (server.members.has(id)) removeMember(app, server, id, 'left')
  for (const other of known) part(app, id, other)
  // The account stays in the map under a placeholder name, so its ID still resolves. The flag must
  // be set before `publicUser` below, or the others would be sent the old profile.
  Object.assign(account, { deleted: true, username: `excluido_${id}`, avatar: null, lively: false })
  app.gateway.send(known, 'PUBLIC_USER_UPDATE', publicUser(app, id))
  endSessions(app, id, staying)
}

/** Ends all sessions of a person and closes their sockets, but for one. */
export function endSessions(app: App, userId: string, staying?: Session): void {
  // `staying` spares the socket alone; `endSession` is called for that session as well.
  for (const session of app.data.sessions.values()) if (session.userId === userId) endSession(app, session)
  app.gateway.close(
    CLOSE_CODES.SESSION_REVOKED,
    (session) => session?.userId === userId && session !== staying,
  )
}
