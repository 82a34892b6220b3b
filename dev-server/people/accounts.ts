import { CLOSE_CODES } from '#shared/protocol/gateway.ts'
import { LIMITS } from '#shared/protocol/limits.ts'
import type { LoginSession, ServerMeta } from '#shared/protocol/records.ts'
import {
  changePasswordSchema,
  changeUsernameSchema,
  activitySchema,
  loginSchema,
  registerSchema,
  updateProfileSchema,
  userSettingsSchema,
} from '#shared/protocol/requests/accounts.ts'
import type { App } from '../core/app.ts'
import type { Account, Session } from './records.ts'
import { check, Failure, found } from '../core/failure.ts'
import { newAccount } from '../core/make.ts'
import { findByName, ownUser, presenceChanged, publicUser, setActivity, userChanged } from './people.ts'
import { savePicture } from '../core/pictures.ts'
import type { Call } from '../core/routes.ts'
import { endSession, openSession, sessionsOf } from './sessions.ts'

/** The client closes its connection itself after signing out; a socket left behind goes after this time. */
const LOGOUT_GRACE_MS = 10_000

export function accounts(app: App): void {
  const { routes } = app
  const { accounts: all } = app.data

  routes.open('GET', '/meta', (): ServerMeta => ({
    version: '0.1.0',
    registrationOpen: true,
    mediaConfigured: app.media !== undefined,
    mediaUrl: app.media?.url ?? null,
    limits: { attachmentMaxBytes: LIMITS.ATTACHMENT_MAX_BYTES, avatarMaxBytes: LIMITS.AVATAR_MAX_BYTES },
  }))

  const signIn = (account: Account, { address, userAgent }: Call, deviceName?: string) => {
    const session = Object.assign(openSession(app, account.id, deviceName), { ip: address, userAgent })
    return { token: session.token, user: ownUser(app, account) }
  }

  routes.open('POST', '/auth/register', (call) => {
    const { username, password, displayName, deviceName } = check(registerSchema, call.body)
    refuseTakenName(username)
    const account = newAccount({ username, password, displayName: displayName || null })
    all.set(account.id, account)
    return signIn(account, call, deviceName)
  })

  routes.open('POST', '/auth/login', (call) => {
    const { login, password, deviceName } = check(loginSchema, call.body)
    const account = findByName(app, login)
    if (account?.password !== password) throw new Failure(401, 'Usuário ou senha incorretos')
    if (account.disabled) throw new Failure(403, 'Esta conta foi desativada')
    return signIn(account, call, deviceName)
  })

  routes.post('/auth/logout', ({ session }) => {
    endSession(app, session)
    setTimeout(() => closeSocketsOf(session), LOGOUT_GRACE_MS).unref()
  })

  routes.post('/auth/password/change', ({ me, session, body }) => {
    const { currentPassword, newPassword, revokeOtherSessions } = check(changePasswordSchema, body)
    confirmPassword(me, currentPassword)
    me.password = newPassword
    return { revokedSessions: revokeOtherSessions ? revokeOthers(session) : 0 }
  })

  routes.get('/auth/sessions', ({ me, session }) => {
    session.listed = true
    return sessionsOf(app, me.id)
      .sort((a, b) => b.lastUsedAt.localeCompare(a.lastUsedAt))
      .map(({ id, deviceName, userAgent, ip, createdAt, lastUsedAt }): LoginSession => ({
        id,
        deviceName,
        userAgent,
        ip,
        createdAt,
        lastUsedAt,
        current: id === session.id,
      }))
  })

  routes.post('/auth/sessions/revoke-others', ({ session }) => ({ revoked: revokeOthers(session) }))

  routes.delete('/auth/sessions/:id', ({ me, params }) => {
    revoke(
      found(
        sessionsOf(app, me.id).find((session) => session.id === params.id),
        'Essa sessão já terminou',
      ),
    )
  })

  routes.get('/users/@me', ({ me }) => ownUser(app, me))

  routes.get('/users/:user', ({ params }) => {
    found(all.get(params.user), 'Usuário não encontrado')
    return publicUser(app, params.user)
  })

  routes.patch('/users/@me', ({ me, body }) => {
    const change = check(updateProfileSchema, body)
    Object.assign(me, change, 'displayName' in change && { displayName: change.displayName || null })
    if (change.customStatus && !change.customStatus.text && !change.customStatus.emoji) me.customStatus = null
    userChanged(app, me)
    if ('status' in change || 'customStatus' in change) presenceChanged(app, me.id)
    return ownUser(app, me)
  })

  routes.put('/users/@me/avatar', ({ me, files }) => {
    me.avatar = savePicture(app, files[0])
    userChanged(app, me)
    return ownUser(app, me)
  })

  routes.delete('/users/@me/avatar', ({ me }) => {
    me.avatar = null
    userChanged(app, me)
    return ownUser(app, me)
  })

  routes.post('/users/@me/username', ({ me, body }) => {
    const { username, password } = check(changeUsernameSchema, body)
    confirmPassword(me, password)
    refuseTakenName(username, me)
    me.username = username
    userChanged(app, me)
    return ownUser(app, me)
  })

  routes.put('/users/@me/settings', ({ me, session, body }) => {
    const hadActivity = me.settings.privacy.showActivity
    me.settings = check(userSettingsSchema, body)
    // Not to the session that saved: an echo that comes late would pull a slider back.
    app.gateway.send(me.id, 'USER_SETTINGS_UPDATE', me.settings, session)
    if (me.settings.privacy.showActivity !== hadActivity) presenceChanged(app, me.id)
  })

  routes.put('/users/@me/activity', ({ me, body }) =>
    setActivity(app, me, check(activitySchema, body).activity),
  )
  app.onOffline.push((userId) => setActivity(app, all.get(userId)!, null))

  function refuseTakenName(username: string, me?: Account): void {
    const holder = findByName(app, username)
    if (!holder || holder === me) return
    const message = 'Esse nome de usuário já está em uso'
    throw new Failure(409, message, { details: [{ path: 'username', message }] })
  }

  const closeSocketsOf = (ended: Session) =>
    app.gateway.close(CLOSE_CODES.SESSION_REVOKED, (session) => session === ended)

  function revoke(session: Session): void {
    endSession(app, session)
    closeSocketsOf(session)
  }

  function revokeOthers(current: Session): number {
    const others = sessionsOf(app, current.userId).filter((session) => session !== current)
    others.forEach(revoke)
    return others.length
  }
}

export function confirmPassword(account: Account, password: string): void {
  if (account.password !== password) throw new Failure(403, 'Senha incorreta')
}
