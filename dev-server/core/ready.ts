import { compareIds } from '#shared/ids.ts'
import type { ReadyPayload } from '#shared/protocol/records.ts'
import type { App } from './app.ts'
import type { Session } from '../people/records.ts'
import type { StoredChannel } from '../servers/records.ts'
import { acquaintances, ownUser, presenceOf, relationship } from '../people/people.ts'
import { readState } from '../chat/reading.ts'
import { sees } from '../servers/rights.ts'
import { channelView, fullServerView, visibleChannels, voiceView } from '../servers/views.ts'

/** The whole state of a signed-in person. */
export function readyFor(app: App, session: Session): ReadyPayload {
  const { data } = app
  const me = data.accounts.get(session.userId)!
  const servers = [...data.servers.values()].filter((server) => server.members.has(me.id))
  const dms = [...data.channels.values()].filter((channel) => channel.openFor?.has(me.id)).sort(newestFirst)
  const channels = [...servers.flatMap((server) => visibleChannels(app, server.id, me.id)), ...dms]
  return {
    user: ownUser(app, me),
    settings: me.settings,
    sessionId: session.id,
    unreadNotifications: (data.notifications.get(me.id) ?? []).filter(({ readAt }) => !readAt).length,
    servers: servers.map((server) => {
      const { voiceStates: _, ...view } = fullServerView(app, server, me.id)
      return view
    }),
    dms: dms.map((channel) => channelView(app, channel, me.id)),
    relationships: [...(data.relations.get(me.id) ?? [])].map(([id, type]) => relationship(app, id, type)),
    presences: [...acquaintances(app, me.id)]
      .map((id) => presenceOf(app, id, me.id))
      .filter(({ status, userId }) => status !== 'offline' || userId === me.id),
    voiceStates: [...data.voice.values()]
      .filter(({ channelId }) => sees(app, channelId, me.id))
      .map((state) => voiceView(app, state)),
    readStates: channels
      .filter(({ type }) => type !== 'category')
      .map((channel) => readState(app, channel, me)),
  }
}

const newestFirst = (a: StoredChannel, b: StoredChannel) =>
  compareIds(b.messages.at(-1)?.id ?? b.id, a.messages.at(-1)?.id ?? a.id)
