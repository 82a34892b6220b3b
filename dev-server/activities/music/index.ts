import {
  controlMusicSchema,
  favouriteTrackSchema,
  queueMusicSchema,
  reportTrackSchema,
  restartMusicSchema,
  type ControlMusicRequest,
} from '#shared/protocol/requests/music.ts'
import { callers } from '../../calls/voice-states.ts'
import { post } from '../../chat/posting.ts'
import type { App } from '../../core/app.ts'
import { check, Failure, found } from '../../core/failure.ts'
import type { Call } from '../../core/routes.ts'
import { realPeople } from '../../house/players.ts'
import { demoChannel } from '../../seed/demo.ts'
import { channelFor, channelsOf, sees } from '../../servers/rights.ts'
import { SONGS } from '../../songs/songs.ts'
import { mustBeInCall } from '../registry.ts'
import { additionCard, songsFor } from './additions.ts'
import { musicCommands } from './commands.ts'
import { advance, begin, currentOf, goBack, remove, resume } from './queue.ts'
import {
  addSongs,
  change,
  close,
  favouritesOf,
  listen,
  listListeners,
  musicRooms,
  positionOf,
  presenceOf,
  runningIn,
  stateOf,
  type MusicRoom,
} from './rooms.ts'

/** Every listener reports the end of a track; a late report must not end the next start of it. */
const END_MARGIN_SECONDS = 2
const TRACK_GONE = 'Essa música não está mais na fila'

/** One queue of songs for everybody in a call. */
export function music(app: App): void {
  const { routes } = app
  for (const song of SONGS) favouritesOf(app, demoChannel(app, 'Varanda').id).add(song)
  musicCommands(app)

  routes.get('/music/active', ({ me }) => ({
    rooms: [...musicRooms(app).keys()].filter((id) => sees(app, id, me.id)).map((id) => presenceOf(app, id)),
  }))
  routes.get('/music/:channel', ({ me, params }) => {
    const { id } = channelFor(app, params.channel, me.id)
    // Whoever comes into a call asks this, and listens from then on.
    listListeners(app, id)
    return stateOf(app, id)
  })

  function ownCall({ me, params }: Call): string {
    mustBeInCall(app, params.channel, me.id)
    return params.channel
  }
  /** A request to the running music, answered with its state unless the handler has another answer. */
  const act = (path: string, handler: (room: MusicRoom, call: Call) => object | void) =>
    routes.post(`/music/:channel/${path}`, (call) => {
      const room = runningIn(app, ownCall(call))
      return handler(room, call) ?? stateOf(app, room.channelId)
    })

  routes.post('/music/:channel/start', (call) =>
    stateOf(app, listen(app, ownCall(call), call.me.id).channelId),
  )

  act('stop', (room) => close(app, room))

  act('leave', (room, { me }) => {
    change(app, room, () => room.out.add(me.id))
    listListeners(app, room.channelId)
  })

  act('restart', (room, { body }) => {
    const { keep } = check(restartMusicSchema, body)
    change(app, room, () => {
      room.gen++
      room.out.clear()
      if (!keep) room.tracks = []
      begin(room, currentOf(room))
    })
    listListeners(app, room.channelId)
  })

  act('queue', (room, { me, body }) => {
    const { input, noLog } = check(queueMusicSchema, body)
    const wanted = songsFor(input)
    const result = addSongs(app, room, wanted.songs, me.id)
    const serverId = app.data.channels.get(room.channelId)?.serverId
    const log = serverId && channelsOf(app, serverId).find(({ kind }) => kind === 'baladinha')
    const card = additionCard(app, room.channelId, wanted, result.added)
    if (log && !noLog) post(app, log, me.id, { content: input, music: card, mentions: [] })
    return result
  })

  act('fav', (room, { body }) => {
    const { trackId, on } = check(favouriteTrackSchema, body)
    const { song } = found(
      room.tracks.find(({ id }) => id === trackId),
      TRACK_GONE,
    )
    change(app, room, () => favouritesOf(app, room.channelId)[on ? 'add' : 'delete'](song))
  })

  act('favs/play', (room, { me }) => {
    const songs = [...favouritesOf(app, room.channelId)]
    if (!songs.length) throw new Failure(409, 'Este canal ainda não tem favoritas')
    return addSongs(app, room, songs, me.id)
  })

  act('control', (room, { me, body }) => {
    const request = check(controlMusicSchema, body)
    change(app, room, () => control(room, request, me.id))
  })

  function control(
    room: MusicRoom,
    { action, trackId, index = -1, position = 0, on = false }: ControlMusicRequest,
    userId: string,
  ): void {
    const isOver = trackId && currentOf(room)?.id !== trackId
    if (isOver && (action === 'next' || action === 'prev' || action === 'seek')) return
    if (action === 'play') resume(room)
    else if (action === 'pause') room.playing = false
    else if (action === 'next') advance(room, app.random)
    else if (action === 'prev') goBack(room, userId)
    else if (action === 'seek') room.position = Math.min(position, currentOf(room)?.song.duration ?? 0)
    else if (action === 'shuffle' || action === 'repeat') room[action] = on
    else {
      const named = trackId ? room.tracks.find(({ id }) => id === trackId) : room.tracks[index]
      if (trackId && !named && action === 'remove') return
      const track = found(named, TRACK_GONE)
      if (action === 'remove') remove(room, track, app.random)
      else if (track.error) throw new Failure(409, track.error)
      else begin(room, track)
    }
  }

  act('report', (room, { body }) => {
    const { trackId, kind } = check(reportTrackSchema, body)
    const track = currentOf(room)
    if (track?.id !== trackId || kind === 'duration') return
    if (kind === 'ended' && positionOf(app, room) < track.song.duration - END_MARGIN_SECONDS) return
    change(app, room, () => {
      if (kind === 'unplayable')
        Object.assign(track, { status: 'error', error: 'Não dá para tocar esta música' })
      advance(room, app.random)
    })
  })

  app.onLeftCall.push((userId, channelId) => {
    const room = musicRooms(app).get(channelId)
    if (!room) return
    room.out.delete(userId)
    // Who moves to another call is still listed in this one.
    if (realPeople(app, callers(app, channelId)).every((id) => id === userId)) close(app, room)
    else listListeners(app, channelId, { leaving: userId })
  })
}
