/*
 * Answers the music requests of clients while refusing to start or steer anything. Requests are
 * still checked in full first, so a wrong one gets its own error and a correct one gets a 503.
 * What is told about a call comes from one map of rooms, filtered by what the asker may see.
 */
import { musicCommandSchema } from '#shared/protocol/requests/music.ts'
import type { App } from '../core/app.ts'
import { check, Failure } from '../core/failure.ts'
import { channelFor, sees } from '../servers/rights.ts'

const switchedOff = () => new Failure(503, 'A música está desligada neste servidor')

/** This server has no music queue: it tells what plays in a call, but nobody can start or steer it. */
export function music(app: App): void {
  const { routes, data } = app
  const rooms = new Map<string, { track?: object; away: boolean }>()

  routes.post('/baladinha/:channel/cmd', ({ me, params, body }) => {
    check(musicCommandSchema, body)
    const { serverId } = channelFor(app, params.channel, me.id)
    // A channel outside a server is refused too; without the first test, two missing server ids
    // would count as equal.
    if (!serverId || data.voice.get(me.id)?.serverId !== serverId) {
      throw new Failure(409, 'Entre em uma chamada deste servidor para usar a música')
    }
    throw switchedOff()
  })

  routes.get('/music/active', ({ me }) => ({
    rooms: [...rooms]
      .filter(([channelId]) => sees(app, channelId, me.id))
      .map(([channelId, { track, away }]) => ({ channelId, active: true, playing: Boolean(track), away })),
  }))

  routes.get('/music/:channel', ({ me, params }) => stateIn(channelFor(app, params.channel, me.id).id))

  routes.post('/music/:channel/start', ({ me, params }) => {
    const state = stateIn(channelFor(app, params.channel, me.id).id)
    // Starting succeeds only where music is already active, and then just returns the state.
    if (!state.active) throw switchedOff()
    return state
  })

  // A call without a room gives an inactive state with an empty queue instead of an error. The
  // queue holds one track at most, so the index can stay 0.
  function stateIn(channelId: string) {
    const room = rooms.get(channelId)
    const queue = room?.track ? [{ ...room.track, status: 'ready' }] : []
    return { channelId, active: Boolean(room), playing: queue.length > 0, queue, index: 0 }
  }
}
