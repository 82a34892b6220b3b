// Keeps the hidden player in step with the server's clock, or with the activity that has borrowed it.
import { useCall } from '#core/call/store.ts'
import { api } from '#core/net/api.ts'
import type { ReportTrackRequest } from '#shared/protocol/requests/music.ts'
import { type PlayerEvent, type PlayerSync, syncPlayer } from './player-link.ts'
import { recoverMusic } from './recovery.ts'
import { currentTrack, forgetMusic, musicPosition, useMusic } from './store.ts'

export interface ExternalPlayer {
  want: () => PlayerSync
  /** Gets everything but `ready` and `loaded`. */
  onEvent: (event: PlayerEvent) => void
}

export const PLAYER_STOP: PlayerSync = { id: null, at: 0, play: false, volume: 0 }

const TICK_MS = 2000
/** A track that the server has not ended this long after its end means that the server is not heard. */
const OVERRUN_SECONDS = 6
/** Told to play this close to the end, a player that has already ended would begin again. */
const PARKING_SECONDS = 0.5
/** The embedded player's numbers: buffering, not started and cued; a video that is missing or may not be embedded. */
const WAITING_STATES = [3, -1, 5]
const UNPLAYABLE_CODES = [100, 101, 150]

let external: ExternalPlayer | null = null
let timer: ReturnType<typeof setInterval> | undefined
const sentReports = new Set<string>()

export function tickPlayer(): void {
  const { state, optedOut } = useMusic.getState()
  const { channelId, deafened } = useCall.getState()
  if (!external && (!state || state.channelId !== channelId || optedOut)) return syncPlayer(PLAYER_STOP)
  timer ??= setInterval(tickPlayer, TICK_MS)
  const wanted = external ? external.want() : wantedByMusic()
  syncPlayer(deafened ? { ...wanted, volume: 0 } : wanted)
}

function wantedByMusic(): PlayerSync {
  const { state, offset, volume, playerTime, lost } = useMusic.getState()
  const track = currentTrack(state)
  if (!state || track?.status !== 'ready' || !track.videoId) return PLAYER_STOP
  const holdAt = (at: number) => ({ id: track.videoId!, at, play: false, volume })
  const position = musicPosition(state, offset)
  const end = track.duration || Infinity
  if (lost) return holdAt(playerTime)
  if (state.playing && position > end + OVERRUN_SECONDS) {
    useMusic.setState({ lost: true })
    void recoverMusic()
    return holdAt(playerTime)
  }
  if (position >= end - PARKING_SECONDS) return holdAt(end)
  return { ...holdAt(Math.max(0, position)), play: state.playing }
}

export function onPlayerEvent(event: PlayerEvent): void {
  if (event.type === 'ready' || event.type === 'loaded') return tickPlayer()
  if (external) return external.onEvent(event)
  const { state } = useMusic.getState()
  const track = currentTrack(state)
  if (!state || !track?.videoId || event.id !== track.videoId) return
  if (event.type === 'time') {
    const buffering = state.playing && WAITING_STATES.includes(event.state)
    useMusic.setState({ buffering, playerTime: event.t ?? 0 })
  } else if (event.type === 'duration' && event.duration)
    reportTrack('duration', track.id, event.id, event.duration)
  else if (event.type === 'ended') reportTrack('ended', track.id, event.id)
  else if (event.type === 'error' && UNPLAYABLE_CODES.includes(event.code))
    reportTrack('unplayable', track.id, event.id)
}

/** Once for each start of a track. */
function reportTrack(
  kind: ReportTrackRequest['kind'],
  trackId: string,
  videoId: string,
  duration?: number,
): void {
  const key = `${kind}:${trackId}:${videoId}:${duration ? Math.round(duration) : ''}`
  if (sentReports.has(key)) return
  sentReports.add(key)
  const channelId = useMusic.getState().state?.channelId
  api.post(`/music/${channelId}/report`, { trackId, kind, videoId, duration }).catch(() => {})
}

function stopTimer(): void {
  clearInterval(timer)
  timer = undefined
}

/** Lends the player to another activity; null hands it back to the music. */
export function setExternalPlayer(client: ExternalPlayer | null): void {
  external = client
  // Without music nothing else would stop it.
  if (!client) stopTimer()
  useMusic.setState({ ext: client !== null })
  tickPlayer()
}

export function resetMusicPlayer(): void {
  forgetMusic()
  if (!external) syncPlayer(PLAYER_STOP)
  stopTimer()
  sentReports.clear()
}

const HEARD = ['state', 'volume', 'optedOut', 'lost'] as const

export function drivePlayer(): void {
  useMusic.subscribe((now, before) => {
    if (now.state?.play !== before.state?.play || now.state?.gen !== before.state?.gen) sentReports.clear()
    if (HEARD.some((field) => now[field] !== before[field])) tickPlayer()
  })
  useCall.subscribe(({ channelId, deafened }, before) => {
    if (channelId !== before.channelId) resetMusicPlayer()
    else if (deafened !== before.deafened) tickPlayer()
  })
}
