import { isSongOn, type KaraokeLiveEvent, type KaraokeView } from '#shared/call-games/karaoke-view.ts'
import {
  heardWordsSchema,
  karaokeConfigSchema,
  karaokeMicSchema,
  pickSongSchema,
  searchSongSchema,
  suggestSongSchema,
} from '#shared/protocol/requests/call-games.ts'
import { activityRooms } from '../../activities/rooms.ts'
import type { App } from '../../core/app.ts'
import { entry } from '../../core/data.ts'
import { check, Failure, found } from '../../core/failure.ts'
import { NO_SUCH_SONG, searchSongs } from '../../songs/songs.ts'
import { entryOf, hitOf, songOfRef, videosOf } from './catalogue.ts'
import { ear } from './ear/index.ts'
import { bringSong, singAlong } from './house.ts'
import { markHeard } from './marks.ts'
import {
  backToLobby,
  countIn,
  endSong,
  type KaraokeRoom,
  liveScores,
  newNight,
  nextSong,
  type Night,
  viewOf,
} from './night.ts'

const SILENT = { silent: true }
const ONLY_HOST = 'Só quem comanda a roda pode fazer isso'

export function karaoke(app: App): void {
  ear(app)
  const rooms = activityRooms<Night, KaraokeView>(app, 'karaoke', {
    start: newNight,
    view: viewOf,
    // The marks travel by themselves.
    news: (room) => ({ ...viewOf(room), live: null }),
    entered(room, id) {
      entry(room.state.crew, id, () => ({ id, pts: 0, wins: 0, songs: 0, mic: true })).mic = true
      bringSong(room, id)
    },
  })

  rooms.post(
    '/search',
    (room, userId, { body }) => {
      const hits = searchSongs(check(searchSongSchema, body).q).songs.map(hitOf)
      if (!hits.length) room.note(NO_SUCH_SONG, userId)
      return { hits }
    },
    SILENT,
  )
  const songAskedFor = (body: unknown) => songOfRef(check(suggestSongSchema, body).ref)
  rooms.post('/videos', (_room, _userId, { body }) => ({ videos: videosOf(app, songAskedFor(body)) }), SILENT)
  rooms.post('/suggest', ({ state }, userId, { body }) => {
    const song = songAskedFor(body)
    if (state.queue.some(({ title }) => title === song.title))
      throw new Failure(409, 'Essa música já está nas sugestões')
    state.queue.push(entryOf(app, song, String(++state.suggested), userId))
  })
  rooms.delete('/queue/:id', (room, userId, { params }) => {
    const song = suggestion(room, params.id)
    if (song.by !== userId) room.mustHost(userId, 'Só quem sugeriu ou quem comanda pode tirar essa música')
    room.state.queue = room.state.queue.filter((other) => other !== song)
  })
  rooms.put('/pick', (room, userId, { body }) => {
    room.mustHost(userId, ONLY_HOST)
    const { id } = check(pickSongSchema, body)
    room.state.pick = id && suggestion(room, id).id
  })
  rooms.put('/config', (room, userId, { body }) => {
    room.mustHost(userId, ONLY_HOST)
    if (room.state.phase !== 'lobby') throw new Failure(409, 'Volte para o lobby para mudar isso')
    room.state.config = check(karaokeConfigSchema, body)
  })

  rooms.post('/start', (room, userId) => {
    room.mustHost(userId, ONLY_HOST)
    mustBeBetweenSongs(room)
    const song = nextSong(room.state)
    if (!song) throw new Failure(409, 'Sugira uma música primeiro')
    countIn(room, song, singAlong)
  })
  rooms.post('/stop', (room, userId) => {
    room.mustHost(userId, ONLY_HOST)
    const { state } = room
    if (state.phase === 'sing') return endSong(room)
    if (state.phase !== 'count') throw new Failure(409, 'Não tem música tocando')
    state.queue.unshift(state.round!.song)
    backToLobby(room)
  })
  rooms.post('/again', (room) => {
    mustBeBetweenSongs(room)
    backToLobby(room)
  })

  rooms.put('/mic', ({ state }, userId, { body }) => {
    state.crew.get(userId)!.mic = check(karaokeMicSchema, body).on
  })
  rooms.post(
    '/heard',
    (room, userId, { body }) => {
      const heard = check(heardWordsSchema, body)
      const { phase, round, crew } = room.state
      const sheet = round?.sheets.get(userId)
      if (!round || !sheet || !isSongOn(phase) || !crew.get(userId)!.mic) return
      const seconds = (Math.min(app.clock.now(), round.endAt) - round.startAt) / 1000
      if (markHeard(sheet, heard, seconds))
        room.send<KaraokeLiveEvent>({ t: 'live', live: liveScores(round) })
    },
    SILENT,
  )
  // This server knows the length of its songs, and ends them by its own clock.
  rooms.post('/player', () => {}, SILENT)
}

const suggestion = ({ state }: KaraokeRoom, id: string) =>
  found(
    state.queue.find((song) => song.id === id),
    'Essa música não está mais nas sugestões',
  )

function mustBeBetweenSongs({ state }: KaraokeRoom): void {
  if (isSongOn(state.phase)) throw new Failure(409, 'Espere a música acabar')
}
