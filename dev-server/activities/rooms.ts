import type { ActivityView, RoomKind } from '#shared/call-games/activities.ts'
import type { App } from '../core/app.ts'
import { Failure } from '../core/failure.ts'
import type { Call } from '../core/routes.ts'
import { housePlayersIn, isHousePlayer, realPeople } from '../house/players.ts'
import { mustBeInCall, setCallActs } from './registry.ts'
import { Room, type RoomRules } from './room.ts'

type Move<State> = (room: Room<State>, userId: string, call: Call) => unknown

/**
 * The rooms of one activity, one for each call: GET and DELETE `/{kind}/:channel`, POST `/open`, who is inside and who
 * hosts, the views and the registry. Gives the functions that add the activity's own calls.
 */
export function activityRooms<State, View extends ActivityView = ActivityView>(
  app: App,
  kind: RoomKind,
  rules: RoomRules<State, View>,
) {
  const rooms = new Map<string, Room<State>>()
  const base = `/${kind}/:channel`
  const field = rules.wire?.field ?? 'view'

  /** A room with this person inside. */
  function start(channelId: string, userId: string, body: unknown = {}): Room<State> {
    const state = rules.start({ app, channelId, userId, body })
    const room = new Room<State>(app, kind, channelId, state, rules, () => rooms.delete(channelId))
    rooms.set(channelId, room)
    room.enter(userId)
    if (rules.housePlayers !== false && !isHousePlayer(app, userId))
      for (const playerId of housePlayersIn(app, channelId)) room.enter(playerId)
    setCallActs(app, channelId, kind, room.people, { startedBy: userId, fone: rules.fone?.(room) })
    return room
  }

  function leave(userId: string, channelId: string): void {
    const room = rooms.get(channelId)
    if (!room?.people.includes(userId)) return
    const others = room.people.filter((id) => id !== userId)
    // House players keep no game alive.
    if (!(room.lasting ? others : realPeople(app, others)).length) return room.end()
    room.leave(userId)
    room.tell()
  }

  const answerFor = (room: Room<State>, userId: string, serverTime: number) => ({
    [field]: room.viewFor(userId, serverTime),
    ...rules.loaded?.(room, userId),
  })

  app.routes.get(base, ({ me, params }) => {
    const room = rooms.get(params.channel)
    return room?.people.includes(me.id) ? answerFor(room, me.id, app.clock.now()) : { [field]: null }
  })
  app.routes.post(`${base}/open`, ({ me, params, body }) => {
    mustBeInCall(app, params.channel, me.id)
    const room = rooms.get(params.channel) ?? start(params.channel, me.id, body ?? {})
    room.enter(me.id)
    return answerFor(room, me.id, room.tell())
  })
  app.routes.delete(base, ({ me, params }) => leave(me.id, params.channel))
  app.onLeftCall.push(leave)

  /** Only for those inside. Everybody is told afterwards; a move that returns nothing answers with the view. */
  const route =
    (method: 'get' | 'post' | 'put' | 'delete') =>
    (suffix: string, move: Move<State>, { silent = false } = {}) =>
      app.routes[method](base + suffix, (call) => {
        const { me, params } = call
        mustBeInCall(app, params.channel, me.id)
        const room = rooms.get(params.channel)
        if (!room?.people.includes(me.id)) throw new Failure(409, 'Você não está nessa atividade')
        const answer = move(room, me.id, call)
        if (silent) return answer
        const serverTime = room.tell()
        return answer ?? { [field]: room.people.includes(me.id) ? room.viewFor(me.id, serverTime) : null }
      })

  return {
    get: route('get'),
    post: route('post'),
    put: route('put'),
    delete: route('delete'),
    start,
    find: (channelId: string): Room<State> | undefined => rooms.get(channelId),
  }
}
