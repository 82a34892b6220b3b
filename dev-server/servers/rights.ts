/*
 * Works out what a person may do in a server or channel, as a bigint of permission bits, and turns
 * a shortfall into a Failure. Stored records keep permissions as strings, so they are parsed here
 * before the shared functions combine them. The lookups for routes fetch the record, test the
 * rights and only then hand it back. Nothing is cached, so a changed role or overwrite counts from
 * the next call on.
 */
import {
  channelPermissions,
  DM_PERMISSIONS,
  hasPermission,
  parsePermissions,
  PERMISSIONS,
  serverPermissions,
  topRolePosition,
  type PermissionInput,
  type PermissionName,
} from '#shared/protocol/permissions.ts'
import type { Overwrite } from '#shared/protocol/records.ts'
import type { App } from '../core/app.ts'
import type { StoredChannel, StoredServer } from './records.ts'
import { Failure, found } from '../core/failure.ts'

const FORBIDDEN = 'Você não tem permissão para fazer isso'

function inputOf(server: StoredServer, userId: string): PermissionInput {
  return {
    ownerId: server.ownerId,
    userId,
    roles: server.roles.map((role) => ({ ...role, permissions: parsePermissions(role.permissions) })),
    memberRoleIds: server.members.get(userId)?.roleIds ?? [],
  }
}

const read = (overwrites: Overwrite[] = []) =>
  overwrites.map(({ allow, deny, ...target }) => ({
    ...target,
    allow: parsePermissions(allow),
    deny: parsePermissions(deny),
  }))

export function rightsIn(server: StoredServer, userId: string): bigint {
  return server.members.has(userId) ? serverPermissions(inputOf(server, userId)) : 0n
}

/**
 * A direct chat has no roles: its people get a fixed set and others 0n. In a server the category's
 * overwrites are passed ahead of the channel's own, and a missing category counts as having none.
 */
export function rightsInChannel(app: App, channel: StoredChannel, userId: string): bigint {
  if (!channel.serverId) return channel.people?.includes(userId) ? DM_PERMISSIONS : 0n
  const server = app.data.servers.get(channel.serverId)
  if (!server?.members.has(userId)) return 0n
  const category = channel.parentId ? app.data.channels.get(channel.parentId) : undefined
  return channelPermissions(inputOf(server, userId), read(category?.overwrites), read(channel.overwrites))
}

export const rankIn = (server: StoredServer, userId: string) => topRolePosition(inputOf(server, userId))

/** Nobody outranks themselves, so that no owner can put themselves out of their server. */
export function refuseHigherRank(server: StoredServer, actorId: string, userId: string): void {
  if (rankIn(server, userId) >= rankIn(server, actorId)) {
    throw new Failure(403, 'Essa pessoa tem um cargo igual ou acima do seu')
  }
}

export function may(rights: bigint, ...names: PermissionName[]): boolean {
  // Without names this is true, which lets serverFor ask for membership alone and channelFor for
  // sight alone.
  return names.every((name) => hasPermission(rights, PERMISSIONS[name]))
}

/** Everybody who sees the channel. */
export function viewers(app: App, channel: StoredChannel): string[] {
  if (!channel.serverId) return channel.people ?? []
  const server = app.data.servers.get(channel.serverId)
  return [...(server?.members.keys() ?? [])].filter((id) =>
    may(rightsInChannel(app, channel, id), 'VIEW_CHANNEL'),
  )
}

export function sees(app: App, channelId: string, userId: string): boolean {
  const channel = app.data.channels.get(channelId)
  return channel !== undefined && may(rightsInChannel(app, channel, userId), 'VIEW_CHANNEL')
}

/** The server, if the person belongs to it and holds the rights named. */
export function serverFor(app: App, id: string, userId: string, ...names: PermissionName[]): StoredServer {
  const server = found(app.data.servers.get(id), 'Servidor não encontrado')
  // Outsiders get the same answer as for an unknown id, so the reply does not reveal that the
  // server exists.
  if (!server.members.has(userId)) throw new Failure(404, 'Servidor não encontrado')
  if (!may(rightsIn(server, userId), ...names)) throw new Failure(403, FORBIDDEN)
  return server
}

/** The channel, if the person sees it and holds the rights named. */
export function channelFor(app: App, id: string, userId: string, ...names: PermissionName[]): StoredChannel {
  const channel = found(app.data.channels.get(id), 'Canal não encontrado')
  const rights = rightsInChannel(app, channel, userId)
  // Sight is tested before the named rights: a 403 here would tell someone that a hidden channel
  // exists.
  if (!may(rights, 'VIEW_CHANNEL')) throw new Failure(404, 'Canal não encontrado')
  if (!may(rights, ...names)) throw new Failure(403, FORBIDDEN)
  return channel
}

/** The server, if the person holds the right in this channel of it; without a channel, in all of it. */
export function serverAt(
  app: App,
  id: string,
  channelId: string | null | undefined,
  userId: string,
  name: PermissionName,
): StoredServer {
  if (!channelId) return serverFor(app, id, userId, name)
  // The right may come from an overwrite of the channel or its category, so it is judged there.
  // The id must match too, or a right in one server's channel would open another server.
  if (channelFor(app, channelId, userId, name).serverId !== id) throw new Failure(404, 'Canal não encontrado')
  // No right is named, because it was proved above and may not hold in the server as a whole.
  return serverFor(app, id, userId)
}

export function channelsOf(app: App, serverId: string): StoredChannel[] {
  return [...app.data.channels.values()]
    .filter((channel) => channel.serverId === serverId)
    .sort((a, b) => a.position - b.position)
}
