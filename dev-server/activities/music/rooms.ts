import { MUSIC_LIMITS, type MusicAdded, type MusicPresence, type MusicState } from '#shared/music.ts'
import { callers } from '../../calls/voice-states.ts'
import { areaState, type App } from '../../core/app.ts'
import { entry } from '../../core/data.ts'
import { Failure } from '../../core/failure.ts'
import { newId } from '../../core/ids.ts'
import { viewers } from '../../servers/rights.ts'
import { coverUrl } from '../../songs/covers.ts'
import type { Song } from '../../songs/songs.ts'
import { setCallActs } from '../registry.ts'
import { advance, currentOf, emptyQueue, insert, isSounding, type Queue, type Track } from './queue.ts'

const LOADING_MS = 400
const AWAY_AFTER_MS = 5 * 60_000
const CLOSE_AFTER_MS = 15 * 60_000

export interface MusicRoom extends Queue {
  channelId: string
  /** When `position` was right. */
  settledAt: number
  soundedAt: number
  gen: number
  out: Set<string>
  cancelTimer?: () => void
}

export const musicRooms = areaState(() => new Map<string, MusicRoom>())

/** By channel. They outlive its music. */
const favourites = areaState(() => new Map<string, Set<Song>>())
export const favouritesOf = (app: App, channelId: string) =>
  entry(favourites(app), channelId, () => new Set<Song>())

/** What has played in the calls of a server. */
const histories = areaState(() => new Map<string | undefined, Set<Song>>())
export const historyOf = (app: App, channelId: string) =>
  entry(histories(app), app.data.channels.get(channelId)?.serverId, () => new Set<Song>())

export const positionOf = (app: App, room: MusicRoom): number =>
  room.position + (isSounding(room) ? (app.clock.now() - room.settledAt) / 1000 : 0)

export function stateOf(app: App, channelId: string): MusicState {
  const room = musicRooms(app).get(channelId)
  const { tracks, index, playing, play, shuffle, repeat } = room ?? emptyQueue()
  const favs = favouritesOf(app, channelId)
  return {
    channelId,
    active: Boolean(room),
    index,
    playing,
    play,
    shuffle,
    repeat,
    gen: room?.gen ?? 0,
    out: [...(room?.out ?? [])],
    serverTime: app.clock.now(),
    position: room ? positionOf(app, room) : 0,
    favs: favs.size,
    queue: tracks.map(({ song, played: _played, ...track }) => ({
      ...track,
      videoId: song.videos.original,
      title: song.title,
      artist: song.artist,
      duration: song.duration,
      thumb: coverUrl(app, song),
      fav: favs.has(song),
    })),
  }
}

export function presenceOf(app: App, channelId: string): MusicPresence {
  const room = musicRooms(app).get(channelId)
  return {
    channelId,
    serverId: app.data.channels.get(channelId)?.serverId ?? null,
    active: Boolean(room),
    playing: Boolean(room?.playing),
    away: room !== undefined && !isSounding(room) && app.clock.now() - room.soundedAt >= AWAY_AFTER_MS,
  }
}

/** The call without those who left the music. `leaving` is still listed in the call while they move to another. */
export function listListeners(
  app: App,
  channelId: string,
  { startedBy, leaving }: { startedBy?: string; leaving?: string } = {},
): void {
  const out = musicRooms(app).get(channelId)?.out
  const people = out ? callers(app, channelId).filter((id) => id !== leaving && !out.has(id)) : []
  setCallActs(app, channelId, 'music', people, { startedBy })
}

function tell(app: App, channelId: string): void {
  const channel = app.data.channels.get(channelId)
  if (channel) app.gateway.send(viewers(app, channel), 'MUSIC_PRESENCE', presenceOf(app, channelId))
  app.gateway.send(callers(app, channelId), 'MUSIC_STATE', stateOf(app, channelId))
}

/** Every change of a room goes through here: its clock is read before, and everybody is told after. */
export function change<T>(app: App, room: MusicRoom, work: () => T): T {
  const now = app.clock.now()
  room.position = positionOf(app, room)
  room.settledAt = now
  if (isSounding(room)) room.soundedAt = now
  const result = work()

  room.cancelTimer?.()
  const silentMs = now - room.soundedAt
  if (isSounding(room)) {
    const { song } = currentOf(room)!
    historyOf(app, room.channelId).add(song)
    const leftMs = Math.ceil((song.duration - room.position) * 1000)
    room.cancelTimer = app.clock.after(leftMs, () => change(app, room, () => advance(room, app.random)))
  } else if (silentMs < AWAY_AFTER_MS) {
    room.cancelTimer = app.clock.after(AWAY_AFTER_MS - silentMs, () => change(app, room, () => {}))
  } else room.cancelTimer = app.clock.after(CLOSE_AFTER_MS - silentMs, () => close(app, room))
  tell(app, room.channelId)
  return result
}

export function runningIn(app: App, channelId: string): MusicRoom {
  const room = musicRooms(app).get(channelId)
  if (!room) throw new Failure(409, 'O Bramblo Music não está aberto nesta call')
  return room
}

/** Opens the music of a call where there is none, and lets the person hear it. */
export function listen(app: App, channelId: string, userId: string): MusicRoom {
  const running = musicRooms(app).get(channelId)
  if (running && !running.out.has(userId)) return running
  const now = app.clock.now()
  const room = running ?? {
    ...emptyQueue(),
    channelId,
    settledAt: now,
    soundedAt: now,
    gen: 0,
    out: new Set(),
  }
  musicRooms(app).set(channelId, room)
  change(app, room, () => room.out.delete(userId))
  listListeners(app, channelId, { startedBy: running ? undefined : userId })
  return room
}

export function close(app: App, room: MusicRoom): void {
  room.cancelTimer?.()
  musicRooms(app).delete(room.channelId)
  tell(app, room.channelId)
  listListeners(app, room.channelId)
}

export function addSongs(
  app: App,
  room: MusicRoom,
  songs: Song[],
  addedBy: string,
  asNext = false,
): MusicAdded {
  const space = Math.min(MUSIC_LIMITS.PLAYLIST_MAX, MUSIC_LIMITS.QUEUE_MAX - room.tracks.length)
  if (!space) throw new Failure(409, `A fila está cheia: cabem ${MUSIC_LIMITS.QUEUE_MAX} músicas`)
  const tracks = songs
    .slice(0, space)
    .map((song): Track => ({ id: newId(), song, status: 'loading', addedBy }))
  change(app, room, () => insert(room, tracks, asNext))
  app.clock.after(LOADING_MS, () => {
    if (musicRooms(app).get(room.channelId) !== room) return
    change(app, room, () => {
      for (const track of tracks) if (track.status === 'loading') track.status = 'ready'
    })
  })
  return { added: tracks.length, skipped: songs.length - tracks.length }
}
