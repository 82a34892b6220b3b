/*
 * Keeps sign-in sessions in `app.data.sessions`, keyed by token. A new token carries its user's id
 * and is stored with a session; a request's token is later looked up there, and the session counts
 * as long as its account is neither disabled nor deleted.
 */
import { randomBytes } from 'node:crypto'
import type { App } from '../core/app.ts'
import { newId } from '../core/ids.ts'
import type { Session } from './records.ts'

/** The fixed token of an account that the server starts with. */
export function demoToken(username: string): string {
  return `demo_${username.replace(/[^a-z0-9_]/g, '-')}_bramblo-local`
}

/**
 * Matches what `openSession` makes: 24 random bytes are exactly 32 base64url characters. The group
 * captures the user id; a demo token starts differently and doesn't match.
 */
const OWN_TOKEN = /^s(\d+)_[\w-]{32}$/

export function sessionOf(app: App, token: string | undefined): Session | undefined {
  if (!token) return undefined
  const session = app.data.sessions.get(token) ?? resumed(app, token)
  const account = session && app.data.accounts.get(session.userId)
  return account && !account.disabled && !account.deleted ? session : undefined
}

/** After a new start the server has forgotten its sessions, yet nobody should have to sign in again. */
function resumed(app: App, token: string): Session | undefined {
  const userId = OWN_TOKEN.exec(token)?.[1]
  if (!userId || app.endedTokens.has(token) || !app.data.accounts.has(userId)) return undefined
  return addSession(app, userId, token, 'Sessão retomada')
}

export function openSession(app: App, userId: string, deviceName?: string): Session {
  const token = `s${userId}_${randomBytes(24).toString('base64url')}`
  return addSession(app, userId, token, deviceName || 'Dispositivo sem nome')
}

function addSession(app: App, userId: string, token: string, deviceName: string): Session {
  const now = new Date().toISOString()
  const session = { id: newId(), token, userId, deviceName, createdAt: now, lastUsedAt: now, listed: true }
  app.data.sessions.set(token, session)
  return session
}

export function endSession(app: App, session: Session): void {
  // A demo session leaves its owner's list but stays in the map, so its fixed token goes on
  // working.
  session.listed = false
  if (session.demo) return
  app.data.sessions.delete(session.token)
  // Without this note `resumed` would open a session for the ended token again.
  app.endedTokens.add(session.token)
}

export function sessionsOf(app: App, userId: string): Session[] {
  return [...app.data.sessions.values()].filter((session) => session.userId === userId && session.listed)
}
