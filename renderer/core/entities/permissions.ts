import { useMemo } from 'react'
import {
  channelPermissions,
  DM_PERMISSIONS,
  hasPermission,
  type OverwriteInput,
  parsePermissions,
  type PermissionInput,
  serverPermissions,
  topRolePosition,
} from '#shared/protocol/permissions.ts'
import type { Channel, Member, Server } from '#shared/protocol/records.ts'
import { myId, useSession } from '../session/store.ts'
import { useEntities } from './store.ts'

/** The channel in which the call's music commands are typed: it never notifies and is never unread. */
export const isBaladinhaChannel = (channel: Channel | undefined): boolean => channel?.kind === 'baladinha'

export const permissionAllows = hasPermission

export function buildPermissionInput(
  server: Server,
  userId: string,
  roleIds: readonly string[],
): PermissionInput {
  return {
    ownerId: server.ownerId,
    userId,
    roles: server.roles.map(({ id, permissions, position, isDefault }) => ({
      id,
      permissions: parsePermissions(permissions),
      position,
      isDefault,
    })),
    memberRoleIds: [...roleIds],
  }
}

export function overwriteInputs(channel: Channel | undefined): OverwriteInput[] {
  return (channel?.overwrites ?? []).map(({ targetType, targetId, allow, deny }) => ({
    targetType,
    targetId,
    allow: parsePermissions(allow),
    deny: parsePermissions(deny),
  }))
}

function myInput(serverId: string): PermissionInput | undefined {
  const server = useEntities.getState().servers[serverId]
  const userId = myId()
  return server && userId ? buildPermissionInput(server, userId, server.myRoleIds) : undefined
}

export function myServerPermissions(serverId: string): bigint {
  const input = myInput(serverId)
  return input ? serverPermissions(input) : 0n
}

/** With `input` given, for many channels of one server without reading its roles again. */
export function myChannelPermissions(channelId: string, input?: PermissionInput): bigint {
  const { channels } = useEntities.getState()
  const channel = channels[channelId]
  if (!channel || !myId()) return 0n
  if (channel.serverId === undefined) return DM_PERMISSIONS
  const mine = input ?? myInput(channel.serverId)
  if (!mine) return 0n
  const category = channel.parentId ? channels[channel.parentId] : undefined
  return channelPermissions(mine, overwriteInputs(category), overwriteInputs(channel))
}

export interface Audience {
  server: Server
  /** Without a text channel it is every member. */
  channel?: Channel
  category?: Channel
}

/** Whom a text channel reaches. */
export function seesChannel({ server, channel, category }: Audience): (member: Member) => boolean {
  const [inherited, own] = [overwriteInputs(category), overwriteInputs(channel)]
  const input = buildPermissionInput(server, '', [])
  return ({ user, roleIds }) =>
    channel?.type !== 'text' ||
    channelPermissions({ ...input, userId: user.id, memberRoleIds: roleIds }, inherited, own) !== 0n
}

/** The channels of a server that the user may see. */
export function visibleChannels(serverId: string): Channel[] {
  const { channels, serverChannels } = useEntities.getState()
  const input = myInput(serverId)
  if (!input) return []
  return (serverChannels[serverId] ?? []).flatMap((id) =>
    myChannelPermissions(id, input) === 0n ? [] : channels[id]!,
  )
}

/** How high the user ranks in a server; nobody ranks above its owner. */
export function myTopRolePosition(serverId: string): number {
  const input = myInput(serverId)
  return input ? topRolePosition(input) : -1
}

export function memberTopRolePosition(serverId: string, userId: string, roleIds: readonly string[]): number {
  const server = useEntities.getState().servers[serverId]
  return server ? topRolePosition(buildPermissionInput(server, userId, roleIds)) : -1
}

export function useServerPermissions(serverId: string | null | undefined): bigint {
  const server = useEntities((s) => (serverId ? s.servers[serverId] : undefined))
  const userId = useSession((s) => s.user?.id)
  // eslint-disable-next-line react/exhaustive-deps -- read from the stores, which hold what is watched here
  return useMemo(() => (serverId ? myServerPermissions(serverId) : 0n), [serverId, server, userId])
}

export function useChannelPermissions(channelId: string | null | undefined): bigint {
  const channel = useEntities((s) => (channelId ? s.channels[channelId] : undefined))
  const category = useEntities((s) => (channel?.parentId ? s.channels[channel.parentId] : undefined))
  const server = useEntities((s) => (channel?.serverId ? s.servers[channel.serverId] : undefined))
  const userId = useSession((s) => s.user?.id)
  return useMemo(
    () => (channelId ? myChannelPermissions(channelId) : 0n),
    // eslint-disable-next-line react/exhaustive-deps -- read from the stores, which hold what is watched here
    [channelId, channel, category, server, userId],
  )
}
