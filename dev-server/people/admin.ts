/*
 * Registers the routes for running the platform: claiming the administrator role with a setup
 * token, reading figures, accounts and the audit log, and resetting, disabling, enabling or
 * deleting accounts. Apart from the claim, the routes go through a wrapper that turns away callers
 * without the role before their handler runs. The account routes share a pattern: look up the
 * target, change it, end its sessions where access is cut, and log the action. The claim flag and
 * the log live in the closure of `admin`, so neither outlasts the process.
 */
import { randomBytes } from 'node:crypto'
import { claimAdminSchema } from '#shared/protocol/requests/accounts.ts'
import type { AuditEntry } from '#shared/protocol/records.ts'
import type { App } from '../core/app.ts'
import { newId } from '../core/ids.ts'
import type { Account } from './records.ts'
import { check, Failure, found } from '../core/failure.ts'
import { closeAccount, endSessions, ownedServers } from './closing-accounts.ts'
import { ownUser, publicUser, userChanged } from './people.ts'
import type { Call, Handler } from '../core/routes.ts'

/** Makes one account the administrator; good for one use in each run. */
const SETUP_TOKEN = 'bramblo-primeiro-acesso-local'

/** The administration of the whole platform. */
export function admin(app: App): void {
  const { data } = app
  let claimed = false
  /** Newest first. */
  const log: (Omit<AuditEntry, 'actor'> & { actorId: string })[] = []

  // The target's name is copied into the entry, while the actor is kept as an ID and resolved when
  // the log is read. So an entry still shows the name an account had at the time, even once that
  // account is deleted.
  const note = (me: Account, action: string, target: Account) => {
    const createdAt = new Date().toISOString()
    const metadata = { name: target.username }
    const entry = { id: newId(), actorId: me.id, action, targetType: 'user', targetId: target.id }
    log.unshift({ ...entry, metadata, createdAt })
  }
  const forAdmins =
    (handler: Handler): Handler =>
    (call) => {
      if (!call.me.isPlatformAdmin)
        throw new Failure(403, 'Só administradores da plataforma podem fazer isso')
      return handler(call)
    }
  // A new administrator route belongs here: registered on `app.routes` directly, it would skip the
  // check of the role.
  const routes = {
    get: (pattern: string, handler: Handler) => app.routes.get(pattern, forAdmins(handler)),
    post: (pattern: string, handler: Handler) => app.routes.post(pattern, forAdmins(handler)),
    delete: (pattern: string, handler: Handler) => app.routes.delete(pattern, forAdmins(handler)),
  }
  // Deleted accounts stay in the map, so they have to be treated like unknown IDs here. A second
  // deletion of the same account ends in this error.
  const target = ({ params }: Call) => {
    const account = data.accounts.get(params.user)
    return found(account?.deleted ? undefined : account, 'Usuário não encontrado')
  }

  // Goes past the wrapper on purpose: the caller isn't an administrator yet.
  app.routes.post('/setup/claim-admin', ({ me, body }) => {
    const { setupToken } = check(claimAdminSchema, body)
    // A wrong token leaves `claimed` as it was, so the right one still works afterwards.
    if (claimed || setupToken !== SETUP_TOKEN) throw new Failure(403, 'Token inválido ou já usado')
    claimed = true
    me.isPlatformAdmin = true
    userChanged(app, me)
    note(me, 'Assumiu a administração', me)
    return { user: ownUser(app, me) }
  })

  routes.get('/admin/stats', () => ({
    users: people().length,
    servers: data.servers.size,
    messages: [...data.channels.values()].reduce((sum, { messages }) => sum + messages.length, 0),
    attachments: data.files.size,
    active_sessions: [...data.sessions.values()].filter(({ listed }) => listed).length,
    voice_connections: data.voice.size,
  }))

  routes.get('/admin/users', ({ query }) => {
    // An empty search matches everybody, since each string includes ''. The line break between the
    // two names keeps a search from matching the end of one joined to the start of the other. A
    // limit that is absent, zero or not a number becomes 100, and 250 is cut to 100.
    const wanted = (query.q ?? '').trim().toLowerCase()
    return people()
      .filter(({ username, displayName }) =>
        `${username}\n${displayName ?? ''}`.toLowerCase().includes(wanted),
      )
      .slice(0, Math.min(100, Number(query.limit) || 100))
      .map(({ id, username, displayName, isPlatformAdmin, disabled = false }) => ({
        id,
        username,
        displayName,
        isPlatformAdmin,
        disabled,
      }))
  })

  routes.get('/admin/audit-log', ({ query }) =>
    log
      .slice(0, Math.min(100, Number(query.limit) || 50))
      .map(({ actorId, ...entry }) => ({ ...entry, actor: publicUser(app, actorId) })),
  )

  routes.post('/admin/users/:user/reset-password', (call) => {
    const account = target(call)
    // Nine bytes are 72 bits, which base64url writes as exactly 12 characters without padding.
    account.password = randomBytes(9).toString('base64url')
    endSessions(app, account.id)
    note(call.me, 'Redefiniu a senha', account)
    return { temporaryPassword: account.password }
  })

  routes.post('/admin/users/:user/disable', (call) => {
    const account = target(call)
    // The last administrator would lock everybody out of this page.
    if (account === call.me) throw new Failure(403, 'Você não pode desativar a sua própria conta')
    account.disabled = true
    endSessions(app, account.id)
    note(call.me, 'Desativou a conta', account)
  })

  routes.post('/admin/users/:user/enable', (call) => {
    const account = target(call)
    // Lifts the flag and no more: sessions ended by the disabling don't come back.
    account.disabled = false
    note(call.me, 'Reativou a conta', account)
  })

  routes.delete('/admin/users/:user', (call) => {
    const account = target(call)
    // The caller is an administrator too, so this also keeps them from deleting themselves.
    if (account.isPlatformAdmin) throw new Failure(403, 'Administradores não podem ser excluídos')
    // Counted first, because `closeAccount` deletes these servers and the count would then be 0.
    const deletedServers = ownedServers(app, account.id).length
    // Logged before closing, which replaces the username that the entry copies.
    note(call.me, 'Excluiu a conta', account)
    closeAccount(app, account)
    return { deletedServers }
  })

  // Handlers above can use this constant although it is declared last, because they run after
  // `admin` has finished.
  const people = () => [...data.accounts.values()].filter(({ deleted }) => !deleted)
}
