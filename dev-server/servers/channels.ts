/*
 * Routes that create, edit, delete and reorder a server's channels and set who may do what in
 * them. A request is checked against its schema and the user's rights first, and the stored data
 * changes after that, inside `changeSight`, which compares what members saw before and after and
 * tells them of channels gained or lost. `changed` then sends the new state to those who see the
 * channel, and `record` adds to the server's audit. A change made outside `changeSight` would
 * leave clients with an outdated list of channels.
 */
import { LIMITS } from '#shared/protocol/limits.ts'
import { CHANNEL_PERMISSIONS, parsePermissions, PERMISSIONS } from '#shared/protocol/permissions.ts'
import type { Overwrite } from '#shared/protocol/records.ts'
import {
  channelPositionsSchema,
  createChannelSchema,
  overwriteSchema,
  updateChannelSchema,
} from '#shared/protocol/requests/servers.ts'
import type { App } from '../core/app.ts'
import type { StoredChannel, StoredServer } from './records.ts'
import { check, Failure, found } from '../core/failure.ts'
import { newChannel } from '../core/make.ts'
import { changeSight, record } from './membership.ts'
import {
  channelFor,
  channelsOf,
  may,
  rightsIn,
  rightsInChannel,
  serverAt,
  serverFor,
  viewers,
} from './rights.ts'
import { refuseForeignRights } from './roles.ts'
import { channelView } from './views.ts'
import { endCall } from '../calls/voice-states.ts'

/**
 * Kept as a string, the form in which overwrites hold their bits.
 */
const VIEW = String(PERMISSIONS.VIEW_CHANNEL)

export function channels(app: App): void {
  const { routes, data } = app

  routes.post('/servers/:server/channels', ({ me, params, body }) => {
    const { privateRoleIds, topic, userLimit, ...fields } = check(createChannelSchema, body)
    const server = serverAt(app, params.server, fields.parentId, me.id, 'MANAGE_CHANNELS')
    const siblings = channelsOf(app, server.id)
    if (siblings.length >= LIMITS.CHANNELS_PER_SERVER) {
      throw new Failure(409, `Um servidor tem no máximo ${LIMITS.CHANNELS_PER_SERVER} canais`)
    }
    const parentId = checkParent(server, fields.parentId, fields.type)
    // The new channel goes one past the highest position: 0, 1 and 4 give 5. The -1 makes the
    // first channel 0, as the maximum of nothing is -Infinity.
    const channel = newChannel({
      ...fields,
      parentId,
      serverId: server.id,
      topic: topic || null,
      userLimit: userLimit || null,
      position: Math.max(-1, ...siblings.map(({ position }) => position)) + 1,
    })
    // An empty list counts too: the channel is then closed to the default role and opened to no
    // other. Ids of unknown roles are dropped, and so is the default role, which already has its
    // deny.
    if (privateRoleIds) {
      const everybody = server.roles.find((role) => role.isDefault)!
      channel.overwrites = [
        { targetType: 'role', targetId: everybody.id, allow: '0', deny: VIEW },
        ...privateRoleIds
          .filter((id) => server.roles.some((role) => role.id === id && !role.isDefault))
          .map((targetId): Overwrite => ({ targetType: 'role', targetId, allow: VIEW, deny: '0' })),
      ]
    }
    // The channel must enter `data` inside the callback, or it would count as seen before and
    // nobody would be told of it. The creator's own overwrite belongs here too, before sight is
    // measured again, so that they get the channel as well.
    changeSight(app, server, () => {
      data.channels.set(channel.id, channel)
      if (!may(rightsInChannel(app, channel, me.id), 'VIEW_CHANNEL')) {
        channel.overwrites.push({ targetType: 'member', targetId: me.id, allow: VIEW, deny: '0' })
      }
    })
    record(server, me.id, 'channel.create', channel)
    return channelView(app, channel, me.id)
  })

  routes.patch('/channels/:channel', ({ me, params, body }) => {
    const { channel, server } = managed(params.channel, me.id)
    const change = check(updateChannelSchema, body)
    // `in` tells a parent left out, which stays as it is, from null, which takes the channel out
    // of its category.
    if ('parentId' in change) {
      change.parentId = checkParent(server, change.parentId, channel.type)
      // Another category brings other rights.
      if (change.parentId !== channel.parentId)
        serverAt(app, server.id, change.parentId, me.id, 'MANAGE_CHANNELS')
    }
    changeSight(app, server, () => Object.assign(channel, change))
    record(server, me.id, 'channel.update', channel)
    return changed(channel, me.id)
  })

  routes.delete('/channels/:channel', ({ me, params }) => {
    const { channel, server } = managed(params.channel, me.id)
    // Ends calls while the channel is still in `data`, going by who is in it and not by who may
    // see it.
    for (const state of data.voice.values()) if (state.channelId === channel.id) endCall(app, state.userId)
    // Gathered before the deletion; only a category has any, as `checkParent` takes no other
    // parent. Clearing `parentId` in the same change leaves no child pointing at a channel that is
    // gone.
    const children = channelsOf(app, server.id).filter(({ parentId }) => parentId === channel.id)
    // Members lose the channel itself here, and may gain or lose those of a category.
    changeSight(app, server, () => {
      data.channels.delete(channel.id)
      for (const child of children) child.parentId = null
    })
    for (const child of children) changed(child, me.id)
    record(server, me.id, 'channel.delete', channel)
  })

  routes.put('/channels/:channel/overwrites/:type/:target', ({ me, params, body }) => {
    const { channel, server } = managed(params.channel, me.id)
    const { allow, deny } = check(overwriteSchema, body)
    const target = targetOf(server, params.type, params.target)
    // Bits that don't apply to channels are dropped, not refused.
    const only = (bits: string) => String(parsePermissions(bits) & CHANNEL_PERMISSIONS)
    overwrite(server, channel, me.id, target, { ...target, allow: only(allow), deny: only(deny) })
    record(server, me.id, 'channel.overwrite_update', channel)
    return changed(channel, me.id)
  })

  routes.delete('/channels/:channel/overwrites/:type/:target', ({ me, params }) => {
    const { channel, server } = managed(params.channel, me.id)
    // The target isn't looked up here, so an overwrite can still be removed after its role or
    // member has gone.
    overwrite(server, channel, me.id, { targetType: params.type, targetId: params.target })
    record(server, me.id, 'channel.overwrite_delete', channel)
    return changed(channel, me.id)
  })

  routes.patch('/servers/:server/channels/positions', ({ me, params, body }) => {
    const server = serverFor(app, params.server, me.id)
    // The whole list is checked before anything moves, so one bad id fails the request with no
    // channel changed. A missing `parentId` keeps the category, null leaves it.
    const moves = check(channelPositionsSchema, body).map(({ id, position, parentId }) => {
      const channel = data.channels.get(id)
      if (channel?.serverId !== server.id) throw new Failure(404, 'Canal não encontrado')
      const parent = parentId === undefined ? channel.parentId : checkParent(server, parentId, channel.type)
      return { channel, position, parentId: parent }
    })
    // Entries that change nothing are dropped here, so they need no rights below and send no
    // events.
    const moved = moves.filter(
      ({ channel, position, parentId }) => channel.position !== position || channel.parentId !== parentId,
    )
    // Who manages only some places puts in order what is there.
    if (!may(rightsIn(server, me.id), 'MANAGE_CHANNELS'))
      for (const { channel, parentId } of moved) {
        channelFor(app, channel.id, me.id, 'MANAGE_CHANNELS')
        if (parentId !== channel.parentId) serverAt(app, server.id, parentId, me.id, 'MANAGE_CHANNELS')
      }
    changeSight(app, server, () => {
      for (const { channel, position, parentId } of moved) Object.assign(channel, { position, parentId })
    })
    for (const { channel } of moved) changed(channel, me.id)
    if (moved.length > 0) record(server, me.id, 'channel.reorder', server)
  })

  function managed(id: string, userId: string): { channel: StoredChannel; server: StoredServer } {
    const channel = channelFor(app, id, userId, 'MANAGE_CHANNELS')
    return { channel, server: found(data.servers.get(channel.serverId ?? ''), 'Servidor não encontrado') }
  }

  /** Puts another in the place of what holds for the target, or none. */
  function overwrite(
    server: StoredServer,
    channel: StoredChannel,
    userId: string,
    target: { targetType: string; targetId: string },
    next?: Overwrite,
  ): void {
    const before = channel.overwrites.find((other) => isSame(other, target))
    // What the change hands out is tested: bits newly allowed and bits no longer denied. From
    // allow 0, deny 3 to allow 4, deny 1, that is 4 | 2 = 6. Without the second part, lifting a
    // deny could give out a right that the user lacks.
    const allowed = parsePermissions(next?.allow) & ~parsePermissions(before?.allow)
    const noLongerDenied = parsePermissions(before?.deny) & ~parsePermissions(next?.deny)
    refuseForeignRights(rightsInChannel(app, channel, userId), allowed | noLongerDenied)
    changeSight(app, server, () => {
      // Compares by identity. If the target had no overwrite, nothing is filtered out and `next`
      // is simply added, so a target keeps one at most.
      const others = channel.overwrites.filter((other) => other !== before)
      channel.overwrites = next ? [...others, next] : others
    })
  }

  // Has to run after `changeSight`, so that `viewers` goes by the new rights; whoever lost the
  // channel has been sent its CHANNEL_DELETE by then.
  function changed(channel: StoredChannel, reader: string) {
    app.gateway.send(viewers(app, channel), 'CHANNEL_UPDATE', channelView(app, channel, reader))
    return channelView(app, channel, reader)
  }

  // Gives null for no parent, and otherwise the id of a category in the same server. Categories
  // don't nest, so one with a parent is refused.
  function checkParent(
    server: StoredServer,
    parentId: string | null | undefined,
    type: StoredChannel['type'],
  ) {
    if (!parentId) return null
    const parent = data.channels.get(parentId)
    if (type === 'category' || parent?.type !== 'category' || parent.serverId !== server.id) {
      throw new Failure(400, 'Escolha uma categoria deste servidor')
    }
    return parentId
  }
}

function targetOf(
  server: StoredServer,
  type: string,
  id: string,
): Pick<Overwrite, 'targetType' | 'targetId'> {
  // Any type other than `role` is looked up among the members, so the test below must still refuse
  // an unknown type whose id happens to be a member's.
  const exists = type === 'role' ? server.roles.some((role) => role.id === id) : server.members.has(id)
  if (!exists || (type !== 'role' && type !== 'member'))
    throw new Failure(404, 'Cargo ou membro não encontrado')
  return { targetType: type, targetId: id }
}

const isSame = (a: Overwrite, b: { targetType: string; targetId: string }) =>
  a.targetType === b.targetType && a.targetId === b.targetId
