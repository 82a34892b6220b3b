import { newerId } from '#shared/ids.ts'
import type {
  Channel,
  FullServer,
  Member,
  Presence,
  ReadState,
  ReadyPayload,
  Relationship,
  RelationshipType,
  Role,
  Server,
  User,
  VoiceState,
} from '#shared/protocol/records.ts'
import { createStore, writable } from '../state/store.ts'
import { isChannel, isRelationship, isServer, isUser, readable } from './readable.ts'

type ById<T> = Record<string, T>

interface EntityData {
  servers: ById<Server>
  /** The user's order of the rail. */
  serverOrder: string[]
  /** Server channels and conversations together. A new message changes its channel's record, not the map. */
  channels: ById<Channel>
  /** The channels of each server, in no order. */
  serverChannels: ById<string[]>
  /**
   * Grows with each change of a server, its channels or their read states, and under `dm` with those of conversations:
   * what is counted over them follows it.
   */
  revisions: ById<number>
  /** Conversations, most recent first. */
  dmOrder: string[]
  /** Everybody met in any payload. */
  users: ById<User>
  presences: ById<Presence>
  /** Under `<type>:<user id>`. */
  relationships: ById<Relationship>
  /** By user: nobody is in two voice channels. */
  voiceStates: ById<VoiceState>
  /** Changed in place; `revisions` tells. */
  readStates: ById<ReadState>
  members: ById<ById<Member>>
  /** Servers whose member list was fetched whole. */
  membersLoaded: ById<true>
  /** By channel and user: when the mark expires, in ms. */
  typing: ById<ById<number>>
}

export interface EntityState extends EntityData {
  loadReady: (payload: ReadyPayload) => void
  reset: () => void
  upsertUsers: (users: readonly User[]) => void
  upsertServer: (server: FullServer) => void
  patchServer: (server: Partial<Server> & { id: string }) => void
  removeServer: (id: string) => void
  upsertChannel: (channel: Channel) => void
  removeChannel: (id: string) => void
  upsertRole: (role: Role) => void
  removeRole: (serverId: string, roleId: string) => void
  setMembers: (serverId: string, members: readonly Member[]) => void
  upsertMember: (member: Member) => void
  removeMember: (serverId: string, userId: string) => void
  setPresence: (presence: Presence) => void
  upsertRelationship: (relationship: Relationship) => void
  removeRelationship: (id: string, type: RelationshipType) => void
  setVoiceState: (state: VoiceState) => void
  removeVoiceState: (userId: string) => void
  setReadState: (state: ReadState) => void
  setTyping: (channelId: string, userId: string, expiresAt: number | null) => void
  bumpChannel: (channelId: string, messageId: string) => void
  incrementMention: (channelId: string) => void
}

const empty = (): EntityData => ({
  servers: {},
  serverOrder: [],
  channels: {},
  serverChannels: {},
  revisions: {},
  dmOrder: [],
  users: {},
  presences: {},
  relationships: {},
  voiceStates: {},
  readStates: {},
  members: {},
  membersLoaded: {},
  typing: {},
})

function put<T>(map: ById<T>, entries: Iterable<readonly [string, T]>): ById<T> {
  const copy = writable(map)
  for (const [key, value] of entries) copy[key] = value
  return copy
}

function without<T>(map: ById<T>, keys: Iterable<string>): ById<T> {
  const copy = writable(map)
  for (const key of keys) delete copy[key]
  return copy
}

const withoutCalls = (states: ById<VoiceState>, ended: (state: VoiceState) => boolean): ById<VoiceState> =>
  without(
    states,
    Object.values(states)
      .filter(ended)
      .map(({ userId }) => userId),
  )

/** Every message brings its author's record anew; one that says the same changes nothing. */
function withUsers(known: ById<User>, users: readonly User[]): ById<User> {
  const news = users.filter((user) => isUser(user) && JSON.stringify(user) !== JSON.stringify(known[user.id]))
  return news.length
    ? put(
        known,
        news.map((user) => [user.id, user]),
      )
    : known
}
const recordOf = (server: FullServer): Server => {
  const { channels: _channels, voiceStates: _voiceStates, ...record } = server
  return record
}
const toFront = (order: string[], id: string) =>
  order[0] === id ? order : [id, ...order.filter((other) => other !== id)]
const byPosition = (a: Role, b: Role) => b.position - a.position

const touch = (revisions: ById<number>, serverId = 'dm'): ById<number> =>
  put(revisions, [[serverId, (revisions[serverId] ?? 0) + 1]])

/** A conversation belongs to no server: some leave that out, some say null. */
const withoutServer = (channel: Channel): Channel => ({ ...channel, serverId: undefined })

function readyState(payload: ReadyPayload): EntityData {
  // Without a prototype an object is a dictionary from the start, which takes thousands of keys in half the time.
  const state = { ...empty(), channels: Object.create(null), readStates: Object.create(null) } as EntityData
  const meet = (user: User | undefined) => {
    if (user && isUser(user)) state.users[user.id] = user
  }
  meet(payload.user)
  const order = [...(payload.settings?.serverOrder ?? [])]
  for (const server of readable(payload.servers, isServer)) {
    order.push(server.id)
    state.servers[server.id] = recordOf(server)
    const ids: string[] = (state.serverChannels[server.id] = [])
    for (const channel of readable(server.channels, isChannel)) {
      ids.push(channel.id)
      state.channels[channel.id] = channel
    }
  }
  for (const channel of readable(payload.dms, isChannel)) {
    state.channels[channel.id] = withoutServer(channel)
    state.dmOrder.push(channel.id)
    channel.recipients!.forEach(meet)
  }
  for (const relation of readable(payload.relationships, isRelationship)) {
    state.relationships[`${relation.type}:${relation.id}`] = relation
    meet(relation.user)
  }
  state.serverOrder = [...new Set(order)].filter((id) => state.servers[id])
  for (const presence of readable(payload.presences, ({ userId }) => userId))
    state.presences[presence.userId] = presence
  for (const read of readable(payload.readStates, ({ channelId }) => channelId))
    state.readStates[read.channelId] = read
  for (const voice of readable(payload.voiceStates, ({ userId, channelId }) => userId && channelId)) {
    meet(voice.user)
    if (!voice.pending || voice.userId === payload.user.id) state.voiceStates[voice.userId] = voice
  }
  return state
}

export const useEntities = createStore<EntityState>((set, get) => ({
  ...empty(),

  loadReady: (payload) => {
    const next = readyState(payload)
    // A revision that starts again at the same number would hide the change from whoever counted before.
    for (const id of Object.keys(next.servers)) next.revisions[id] = (get().revisions[id] ?? 0) + 1
    // Until each list has come anew: who is on screen keeps their name, and what is being written about them.
    const { users, members } = get()
    next.users = { ...users, ...next.users }
    next.members = Object.fromEntries(Object.entries(members).filter(([id]) => next.servers[id]))
    set(next)
  },

  reset: () => set(empty()),

  upsertUsers: (users) => set((s) => ({ users: withUsers(s.users, users) })),

  upsertServer: (server) =>
    set((s) => {
      const channels = without(s.channels, s.serverChannels[server.id] ?? [])
      for (const channel of server.channels) channels[channel.id] = channel
      const { voiceStates } = server
      return {
        servers: put(s.servers, [[server.id, recordOf(server)]]),
        serverOrder: s.serverOrder.includes(server.id) ? s.serverOrder : [...s.serverOrder, server.id],
        channels,
        serverChannels: put(s.serverChannels, [[server.id, server.channels.map(({ id }) => id)]]),
        revisions: touch(s.revisions, server.id),
        ...(voiceStates && {
          voiceStates: put(
            withoutCalls(s.voiceStates, (state) => state.serverId === server.id),
            voiceStates.map((state) => [state.userId, state]),
          ),
          users: withUsers(
            s.users,
            voiceStates.flatMap((state) => state.user ?? []),
          ),
        }),
      }
    }),

  patchServer: (server) =>
    set((s) => {
      const known = s.servers[server.id]
      if (!known) return {}
      return {
        servers: put(s.servers, [[server.id, { ...known, ...server }]]),
        revisions: touch(s.revisions, server.id),
      }
    }),

  // What is left behind would count as known when the user comes back by invitation.
  removeServer: (id) =>
    set((s) => {
      const channelIds = s.serverChannels[id] ?? []
      return {
        servers: without(s.servers, [id]),
        serverOrder: s.serverOrder.filter((other) => other !== id),
        channels: without(s.channels, channelIds),
        serverChannels: without(s.serverChannels, [id]),
        readStates: without(s.readStates, channelIds),
        voiceStates: withoutCalls(s.voiceStates, (state) => state.serverId === id),
        members: without(s.members, [id]),
        membersLoaded: without(s.membersLoaded, [id]),
        revisions: touch(s.revisions, id),
      }
    }),

  upsertChannel: (news) =>
    set((s) => {
      const channel = news.serverId ? news : withoutServer(news)
      const known = s.channels[channel.id]
      // An answer may come after the news that it overtook: the last message never goes back.
      const newest = newerId(known?.lastMessageId ?? null, channel.lastMessageId)
      const channels = put(s.channels, [[channel.id, { ...channel, lastMessageId: newest }]])
      const { serverId } = channel
      if (serverId === undefined)
        return {
          channels,
          dmOrder: toFront(s.dmOrder, channel.id),
          users: withUsers(s.users, channel.recipients ?? []),
        }
      const siblings = s.serverChannels[serverId] ?? []
      return {
        channels,
        serverChannels: siblings.includes(channel.id)
          ? s.serverChannels
          : put(s.serverChannels, [[serverId, [...siblings, channel.id]]]),
        revisions: touch(s.revisions, serverId),
      }
    }),

  removeChannel: (id) =>
    set((s) => {
      const serverId = s.channels[id]?.serverId
      return {
        channels: without(s.channels, [id]),
        dmOrder: s.dmOrder.includes(id) ? s.dmOrder.filter((other) => other !== id) : s.dmOrder,
        ...(serverId !== undefined && {
          serverChannels: put(s.serverChannels, [
            [serverId, (s.serverChannels[serverId] ?? []).filter((other) => other !== id)],
          ]),
          // Nobody tells who leaves a channel that the user can't see.
          voiceStates: withoutCalls(s.voiceStates, (state) => state.channelId === id),
          revisions: touch(s.revisions, serverId),
        }),
      }
    }),

  upsertRole: (role) => {
    const server = get().servers[role.serverId]
    if (!server) return
    const roles = [...server.roles.filter(({ id }) => id !== role.id), role].sort(byPosition)
    get().patchServer({ id: server.id, roles })
  },

  removeRole: (serverId, roleId) => {
    const server = get().servers[serverId]
    if (!server) return
    get().patchServer({
      id: serverId,
      roles: server.roles.filter(({ id }) => id !== roleId),
      myRoleIds: server.myRoleIds.filter((id) => id !== roleId),
    })
  },

  setMembers: (serverId, members) =>
    set((s) => ({
      members: put(s.members, [
        [serverId, Object.fromEntries(members.map((member) => [member.user.id, member]))],
      ]),
      membersLoaded: put(s.membersLoaded, [[serverId, true]]),
      users: withUsers(
        s.users,
        members.map(({ user }) => user),
      ),
    })),

  upsertMember: (member) =>
    set((s) => ({
      members: put(s.members, [
        [member.serverId, put(s.members[member.serverId] ?? {}, [[member.user.id, member]])],
      ]),
      users: withUsers(s.users, [member.user]),
    })),

  removeMember: (serverId, userId) =>
    set((s) => ({
      members: put(s.members, [[serverId, without(s.members[serverId] ?? {}, [userId])]]),
    })),

  setPresence: (presence) => set((s) => ({ presences: put(s.presences, [[presence.userId, presence]]) })),

  // A friend has been a request, and who is blocked a friend: not every server tells the end of that.
  upsertRelationship: (relationship) =>
    set((s) => ({
      relationships: put(
        without(
          s.relationships,
          Object.keys(s.relationships).filter((key) => key.endsWith(`:${relationship.id}`)),
        ),
        [[`${relationship.type}:${relationship.id}`, relationship]],
      ),
      users: withUsers(s.users, [relationship.user]),
    })),

  removeRelationship: (id, type) =>
    set((s) => ({ relationships: without(s.relationships, [`${type}:${id}`]) })),

  setVoiceState: (state) => set((s) => ({ voiceStates: put(s.voiceStates, [[state.userId, state]]) })),

  removeVoiceState: (userId) => set((s) => ({ voiceStates: without(s.voiceStates, [userId]) })),

  setReadState: (state) =>
    set((s) => {
      s.readStates[state.channelId] = state
      return { revisions: touch(s.revisions, s.channels[state.channelId]?.serverId) }
    }),

  setTyping: (channelId, userId, expiresAt) =>
    set((s) => {
      const marks = s.typing[channelId] ?? {}
      if (expiresAt === null && !(userId in marks)) return {}
      const next = expiresAt === null ? without(marks, [userId]) : put(marks, [[userId, expiresAt]])
      return { typing: put(s.typing, [[channelId, next]]) }
    }),

  bumpChannel: (channelId, messageId) =>
    set((s) => {
      const channel = s.channels[channelId]
      if (!channel) return {}
      // In place: with 20,000 channels a copy of the map takes as long as a frame, and messages come all the time.
      s.channels[channelId] = { ...channel, lastMessageId: newerId(channel.lastMessageId, messageId) }
      return {
        revisions: touch(s.revisions, channel.serverId),
        ...(channel.serverId === undefined && { dmOrder: toFront(s.dmOrder, channelId) }),
      }
    }),

  incrementMention: (channelId) => {
    const read = get().readStates[channelId] ?? { channelId, lastReadMessageId: null, mentionCount: 0 }
    get().setReadState({ ...read, mentionCount: read.mentionCount + 1 })
  },
}))
