/*
 * Keeps members' clients in step with a server as people join and leave, rights change or the
 * server goes. `changeSight` is the centre: it wraps a change and turns the difference in visible
 * channels into `showChannel` and `hideChannel`. Joining and leaving don't use it, as the whole
 * server is sent or taken away at once. Stored data is changed before the events about it go out,
 * because the views are built from that data.
 */
import type { App } from '../core/app.ts'
import { entry } from '../core/data.ts'
import { newId } from '../core/ids.ts'
import type { StoredChannel, StoredServer } from './records.ts'
import { introduce } from '../people/people.ts'
import { markRead } from '../chat/reading.ts'
import { channelView, fullServerView, memberView, visibleChannels, voiceView } from './views.ts'
import { sourcesOf } from '../calls/sources.ts'
import { endCall } from '../calls/voice-states.ts'

/** Notes what somebody did to a server. */
export function record(
  server: StoredServer,
  actorId: string,
  action: string,
  target: { id: string; name?: string | null },
): void {
  // The part before the dot names the target's type: `channel.create` gives `channel`.
  const [targetType] = action.split('.')
  const metadata = target.name ? { name: target.name } : {}
  const createdAt = new Date().toISOString()
  server.audit.push({ id: newId(), actorId, action, targetType, targetId: target.id, metadata, createdAt })
}

/**
 * A Map iterator can be run through just once and follows later changes, so call this anew for
 * each use, or copy it.
 */
export const toMembers = (server: StoredServer) => server.members.keys()

/**
 * Makes a change to who may see what: each member gets the channels gained and loses those lost. Who is in a call may
 * from then on send what their rights allow.
 */
export function changeSight<T>(app: App, server: StoredServer, change: () => T): T {
  // Holds the channel objects themselves, so a change must edit channels in place: a copy put
  // under the same id would count as one lost and one gained. The change must also be done when it
  // returns, as sight is measured right after.
  const seen = () =>
    new Map([...toMembers(server)].map((id) => [id, new Set(visibleChannels(app, server.id, id))]))
  const before = seen()
  const result = change()
  for (const [userId, channels] of seen()) {
    // Somebody who became a member during the change had nothing before. Somebody removed by it
    // isn't in the second count and gets no events here.
    const had = before.get(userId) ?? new Set()
    for (const channel of channels) if (!had.has(channel)) showChannel(app, channel, userId)
    for (const channel of had) if (!channels.has(channel)) hideChannel(app, channel, userId)
  }
  // Covers everybody in this server's calls, since a change can take away the right to speak
  // without hiding the channel. It comes after `hideChannel` has ended the calls of those who lost
  // sight.
  for (const state of app.data.voice.values()) {
    const channel = app.data.channels.get(state.channelId)
    if (channel?.serverId === server.id)
      app.media?.permit(state.userId, channel.id, sourcesOf(app, channel, state))
  }
  return result
}

function showChannel(app: App, channel: StoredChannel, userId: string): void {
  // The channel goes first, so the client knows it when the voice states arrive.
  app.gateway.send(userId, 'CHANNEL_CREATE', channelView(app, channel, userId))
  startReading(app, channel, userId)
  for (const state of app.data.voice.values()) {
    if (state.channelId === channel.id) app.gateway.send(userId, 'VOICE_STATE_UPDATE', voiceView(app, state))
  }
}

function hideChannel(app: App, channel: StoredChannel, userId: string): void {
  // The call ends before the client is told to forget its channel.
  if (app.data.voice.get(userId)?.channelId === channel.id) endCall(app, userId)
  app.gateway.send(userId, 'CHANNEL_DELETE', { id: channel.id })
}

/** What was written before somebody came counts as read. */
function startReading(app: App, channel: StoredChannel, userId: string): void {
  const newest = channel.messages.at(-1)
  const account = app.data.accounts.get(userId)
  const reads = entry(app.data.reads, userId, () => new Map())
  // An existing mark is kept, so somebody who sees the channel again still has what came in
  // between as unread.
  if (newest && account && !reads.has(channel.id)) markRead(app, channel, account, newest.id)
}

export function addMember(app: App, server: StoredServer, userId: string): void {
  const member = { userId, nickname: null, roleIds: [], joinedAt: new Date().toISOString() }
  // Copied before the newcomer is added, which keeps them out of both sends below. Callers must
  // check membership first: adding a member again would wipe nickname and roles.
  const others = [...toMembers(server)]
  server.members.set(userId, member)
  app.gateway.send(userId, 'SERVER_CREATE', fullServerView(app, server, userId))
  for (const channel of visibleChannels(app, server.id, userId)) startReading(app, channel, userId)
  // The newcomer's own record of the server counts them already.
  app.gateway.send(others, 'MEMBER_ADD', memberView(app, server, member))
  introduce(app, userId, others)
}

export function removeMember(
  app: App,
  server: StoredServer,
  userId: string,
  reason: 'kicked' | 'banned' | 'left',
): void {
  // Ended first, while the person still belongs to the server.
  if (app.data.voice.get(userId)?.serverId === server.id) endCall(app, userId)
  // For somebody who wasn't a member nothing is sent, which lets a ban call this for any account.
  if (!server.members.delete(userId)) return
  app.gateway.send(userId, 'SERVER_DELETE', { id: server.id, reason })
  app.gateway.send(toMembers(server), 'MEMBER_REMOVE', { serverId: server.id, userId })
}

export function deleteServer(app: App, server: StoredServer): void {
  for (const state of app.data.voice.values()) if (state.serverId === server.id) endCall(app, state.userId)
  app.data.servers.delete(server.id)
  for (const channel of app.data.channels.values()) {
    if (channel.serverId === server.id) app.data.channels.delete(channel.id)
  }
  // The server has left `data`, but this object still holds its members, so they can be told.
  app.gateway.send(toMembers(server), 'SERVER_DELETE', { id: server.id, reason: 'deleted' })
}
