/*
 * Builds what others get to see of a person and works out who those others are. Profiles and
 * presence are derived from the account on each call, with an invisible status and the privacy
 * settings taken into account. When something changes, `acquaintances` supplies the audience and
 * the gateway sends out the new view. The rules about blocks and direct messages also live here,
 * based on relations that are stored separately for each side.
 */
import type { Activity, Presence, Relationship, RelationshipType, User } from '#shared/protocol/records.ts'
import type { App } from '../core/app.ts'
import { Failure } from '../core/failure.ts'
import type { Account } from './records.ts'
import type { StoredChannel } from '../servers/records.ts'

/** What everybody may know of an account. */
export function publicUser(app: App, id: string): User {
  const account = app.data.accounts.get(id)
  // Unknown and deleted accounts both get a placeholder, so callers can show an old author without
  // checking first.
  if (!account || account.deleted) return deletedUser(id, account)
  const { username, displayName, frame, customStatus, bio, createdAt, callPet } = account
  // A custom status would give away somebody who wants to look offline.
  const shown = account.status === 'invisible' ? null : customStatus
  return {
    id,
    username,
    displayName,
    avatarUrl: pictureUrl(app, account.avatar),
    frame,
    customStatus: shown,
    bio,
    createdAt,
    callPet,
  }
}

function deletedUser(id: string, account?: Account): User {
  return {
    id,
    username: `excluido_${id}`,
    displayName: 'Usuário excluído',
    avatarUrl: null,
    frame: null,
    customStatus: null,
    bio: null,
    createdAt: account?.createdAt ?? new Date(0).toISOString(),
    deleted: true,
  }
}

/**
 * The spread comes first so that the account's real custom status replaces the one `publicUser`
 * hides while the person is invisible.
 */
export function ownUser(app: App, { id, customStatus, status, isPlatformAdmin }: Account): User {
  return { ...publicUser(app, id), customStatus, status, isPlatformAdmin }
}

export const pictureUrl = (app: App, key: string | null) => (key ? `${app.url}/pictures/${key}` : null)

export function findByName(app: App, username: string): Account | undefined {
  // Lowers the case of the search alone, so it relies on usernames being stored in lower case.
  const name = username.toLowerCase()
  return [...app.data.accounts.values()].find((account) => !account.deleted && account.username === name)
}

/** How `reader` sees the person. */
export function presenceOf(app: App, userId: string, reader?: string): Presence {
  const account = app.data.accounts.get(userId)
  const online = app.gateway.online(userId) || account?.lively === true
  // Invisible looks the same as offline to others. Only the person themselves still gets their
  // custom status here.
  if (!account || !online || account.status === 'invisible') {
    const customStatus = reader === userId ? (account?.customStatus ?? null) : null
    return { userId, status: 'offline', customStatus, activity: null }
  }
  // Idleness replaces nothing but 'online'; another chosen status stays as it is. The person sees
  // their own activity even when the privacy setting hides it from others.
  const { status, customStatus, settings, activity, gambling = null } = account
  return {
    userId,
    status: status === 'online' && app.gateway.idle(userId) ? 'idle' : status,
    customStatus,
    activity: settings.privacy.showActivity || reader === userId ? activity : null,
    gambling,
  }
}

/** Everybody who shares a server, a direct message or a relation with the person, who is one of them. */
export function acquaintances(app: App, userId: string): Set<string> {
  const known = new Set([userId, ...(app.data.relations.get(userId)?.keys() ?? [])])
  // Relations are searched from the other side too, because a block may be stored on one side
  // alone.
  for (const [other, relations] of app.data.relations) if (relations.has(userId)) known.add(other)
  for (const { members } of app.data.servers.values()) {
    if (members.has(userId)) for (const id of members.keys()) known.add(id)
  }
  for (const { people } of app.data.channels.values()) {
    if (people?.includes(userId)) for (const id of people) known.add(id)
  }
  return known
}

export function presenceChanged(app: App, userId: string): void {
  // Passes a function, because the presence differs by reader: the person sees more of themselves
  // than others do.
  app.gateway.send(acquaintances(app, userId), 'PRESENCE_UPDATE', (reader: string) =>
    presenceOf(app, userId, reader),
  )
}

/** Tells both sides how the other is doing, when they first meet. */
export function introduce(app: App, userId: string, others: Iterable<string>): void {
  for (const other of others) {
    if (other === userId) continue
    app.gateway.send(userId, 'PRESENCE_UPDATE', presenceOf(app, other, userId))
    app.gateway.send(other, 'PRESENCE_UPDATE', presenceOf(app, userId, other))
  }
}

export function setActivity(app: App, account: Account, activity: Activity | null): void {
  // Clearing what is already empty tells nobody. Setting an activity starts its time anew, even if
  // it is the same one.
  if (!activity && !account.activity) return
  account.activity = activity && { ...activity, startedAt: new Date().toISOString() }
  presenceChanged(app, account.id)
}

export function userChanged(app: App, account: Account): void {
  app.gateway.send(account.id, 'USER_UPDATE', ownUser(app, account))
  const others = acquaintances(app, account.id)
  // The person has already had the fuller view, and the public one lacks their status and role.
  others.delete(account.id)
  app.gateway.send(others, 'PUBLIC_USER_UPDATE', publicUser(app, account.id))
}

export function relationship(app: App, id: string, type: RelationshipType): Relationship {
  return { id, type, user: publicUser(app, id) }
}

/**
 * Tells what `other` is to `userId`. The direction matters: a request is 'outgoing' on one side
 * and 'incoming' on the other.
 */
export function relationOf(app: App, userId: string, other: string): RelationshipType | undefined {
  return app.data.relations.get(userId)?.get(other)
}

export function isBlocked(app: App, a: string, b: string): boolean {
  return relationOf(app, a, b) === 'blocked' || relationOf(app, b, a) === 'blocked'
}

export function shareServer(app: App, a: string, b: string): boolean {
  return [...app.data.servers.values()].some(({ members }) => members.has(a) && members.has(b))
}

/**
 * Whether `userId` takes direct messages from `from`. A block on either side decides first. With
 * 'friends' only a friend gets through; with 'server_members' a friend or somebody on a shared
 * server does.
 */
export function acceptsDms(app: App, userId: string, from: string): boolean {
  if (isBlocked(app, userId, from)) return false
  const allowed = app.data.accounts.get(userId)?.settings.privacy.allowDmsFrom
  if (allowed === 'friends') return relationOf(app, userId, from) === 'friend'
  return (
    allowed !== 'server_members' ||
    relationOf(app, userId, from) === 'friend' ||
    shareServer(app, userId, from)
  )
}

/**
 * Asked anew for each message and call: friendships end, and people change their minds. But whoever gets a message
 * may answer it.
 */
export function refuseUnwelcome(app: App, channel: StoredChannel, userId: string): void {
  const partner = partnerIn(channel, userId)
  // Without a partner the channel isn't a direct message, and nothing is refused here.
  if (!partner || acceptsDms(app, partner, userId)) return
  // Looks at the partner's latest message alone: an earlier one that wanted an answer doesn't
  // count once they have written another.
  if (!channel.messages.findLast(({ authorId }) => authorId === partner)?.wantsAnswer) throw notAccepted()
}

export const notAccepted = (): Failure => new Failure(403, 'Essa pessoa não aceita mensagens suas')

/** The other side of a direct message. */
export function partnerIn(channel: StoredChannel, userId: string): string | undefined {
  return channel.people?.find((id) => id !== userId)
}
