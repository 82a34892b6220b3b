import { compareIds } from '#shared/ids.ts'
import type { ReadState } from '#shared/protocol/records.ts'
import { settleNotices } from '../alerts/notices.ts'
import { onGatewayEvent, onNews } from '../net/events.ts'
import { myId } from '../session/store.ts'
import { showToast } from '../ui/store.ts'
import { leaveGoneChannel, leaveGonePlace, tellChannelsGone } from './gone.ts'
import { applyMemberChange, putUser } from './members.ts'
import {
  isChannel,
  isMember,
  isReadable,
  isRelationship,
  isServer,
  isServerPatch,
  isUser,
  onRecord,
} from './readable.ts'
import { useEntities } from './store.ts'

const TYPING_MS = 8_000
const entities = useEntities.getState

const FAREWELLS: Record<string, (name: string) => string> = {
  kicked: (name) => `Você foi removido de ${name}`,
  banned: (name) => `Você foi banido de ${name}`,
  deleted: (name) => `O servidor ${name} foi excluído`,
}

function onServerDelete({ id, reason }: { id: string; reason?: string }): void {
  const name = entities().servers[id]?.name
  const channelIds = entities().serverChannels[id] ?? []
  entities().removeServer(id)
  leaveGonePlace()
  tellChannelsGone(channelIds)
  const farewell = FAREWELLS[reason ?? '']
  if (name && farewell) showToast(farewell(name))
}

/** It was deleted, or the user may no longer see it. */
function onChannelDelete({ id }: { id: string }): void {
  const channel = entities().channels[id]
  entities().removeChannel(id)
  if (channel) leaveGoneChannel(channel)
  leaveGonePlace()
  tellChannelsGone([id])
}

function countMembers(serverId: string, change: number): void {
  const server = entities().servers[serverId]
  if (server) entities().patchServer({ id: serverId, memberCount: Math.max(0, server.memberCount + change) })
}

function onTyping({ channelId, userId }: { channelId: string; userId: string }): void {
  entities().setTyping(channelId, userId, performance.now() + TYPING_MS)
  // A newer sign of typing has moved the mark and survives this.
  setTimeout(() => {
    const expiresAt = entities().typing[channelId]?.[userId]
    if (expiresAt !== undefined && expiresAt <= performance.now())
      entities().setTyping(channelId, userId, null)
  }, TYPING_MS + 100)
}

function onReadState(state: ReadState): void {
  // In a lively channel the news of one mark comes when the user has read further, and would show it as unread.
  const known = entities().readStates[state.channelId]?.lastReadMessageId
  if (compareIds(state.lastReadMessageId, known) >= 0) entities().setReadState(state)
}

onRecord('PUBLIC_USER_UPDATE', isUser, putUser)
onGatewayEvent('PRESENCE_UPDATE', (presence) => entities().setPresence(presence))
onRecord('RELATIONSHIP_ADD', isRelationship, (relation) => {
  entities().upsertRelationship(relation)
  if (relation.type !== 'incoming') settleNotices('friend_request', relation.id)
})
onGatewayEvent('RELATIONSHIP_REMOVE', ({ id, type }) => {
  entities().removeRelationship(id, type)
  settleNotices('friend_request', id)
})
onRecord('SERVER_CREATE', isServer, (server) => entities().upsertServer(server))
onRecord('SERVER_UPDATE', isServerPatch, (server) => entities().patchServer(server))
onGatewayEvent('SERVER_DELETE', onServerDelete)
for (const name of ['CHANNEL_CREATE', 'CHANNEL_UPDATE', 'DM_CREATE'] as const)
  onRecord(name, isChannel, (channel) => entities().upsertChannel(channel))
onGatewayEvent('CHANNEL_DELETE', onChannelDelete)
for (const name of ['ROLE_CREATE', 'ROLE_UPDATE'] as const)
  onRecord(
    name,
    ({ id }) => id,
    (role) => entities().upsertRole(role),
  )
onGatewayEvent('ROLE_DELETE', ({ serverId, id }) => entities().removeRole(serverId, id))
onNews('MEMBER_ADD', (member) => {
  if (!isReadable(member, isMember)) return
  applyMemberChange(member.serverId, () => entities().upsertMember(member))
  countMembers(member.serverId, 1)
})
onRecord('MEMBER_UPDATE', isMember, (member) => {
  applyMemberChange(member.serverId, () => entities().upsertMember(member))
  entities().upsertUsers([member.user])
  if (member.user.id === myId())
    entities().patchServer({ id: member.serverId, myRoleIds: [...member.roleIds] })
})
onNews('MEMBER_REMOVE', ({ serverId, userId }) => {
  applyMemberChange(serverId, () => entities().removeMember(serverId, userId))
  countMembers(serverId, -1)
})
onGatewayEvent('TYPING_START', onTyping)
onGatewayEvent('READ_STATE_UPDATE', onReadState)
