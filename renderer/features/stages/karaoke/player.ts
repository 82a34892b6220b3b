// Borrows the music's hidden player: for the song being sung, or else for a preview.
import { useCall } from '#core/call/store.ts'
import { wallTime } from '#core/graphics/frames.ts'
import { api } from '#core/net/api.ts'
import { writeStoredWord } from '#core/state/stored.ts'
import { type ExternalPlayer, PLAYER_STOP, setExternalPlayer } from '#features/activities/index.ts'
import type { KaraokeReport, KaraokeView } from '#shared/call-games/karaoke-view.ts'
import { secondsSince, useKaraoke, VOLUME_KEY } from './store.ts'

/** Told to play this close to the end, a player that has already ended would begin again. */
const PARKING_SECONDS = 0.4
const QUIETEST_PREVIEW = 0.15

let isHeld = false
const sentReports = new Set<string>()
/** The preview's second 0 on this computer's clock. */
let previewStart = 0

export const holdsPlayer = (): boolean => isHeld

const songPlayer: ExternalPlayer = {
  want() {
    const { v: view, vol: volume } = useKaraoke.getState()
    if (!view?.video || !view.startAt) return PLAYER_STOP
    const { video: id, videoDuration, phase } = view
    if (phase === 'count') return { id, at: 0, play: false, volume }
    if (phase !== 'sing') return PLAYER_STOP
    const seconds = secondsSince(view.startAt)
    if (videoDuration && seconds >= videoDuration - PARKING_SECONDS)
      return { id, at: videoDuration, play: false, volume }
    return { id, at: Math.max(0, seconds), play: seconds >= 0, volume }
  },
  onEvent(event) {
    const view = useKaraoke.getState().v
    if (!view || !('id' in event) || event.id !== view.video) return
    const video = event.id
    if (event.type === 'time') useKaraoke.setState({ pt: event.t })
    else if (event.type === 'duration' && !view.videoDuration)
      reportOnce(view, `duration:${video}`, { k: 'duration', video, d: event.duration })
    else if (event.type === 'ended' && view.phase === 'sing')
      reportOnce(view, `ended:${video}:${view.startAt}`, { k: 'ended', video })
  },
}

function reportOnce({ channelId }: KaraokeView, key: string, report: KaraokeReport): void {
  if (sentReports.has(key)) return
  sentReports.add(key)
  api.post(`/karaoke/${channelId}/player`, report).catch(() => {})
}

const previewPlayer: ExternalPlayer = {
  want() {
    const { pvPlay: id, vol } = useKaraoke.getState()
    return { id, at: (wallTime() - previewStart) / 1000, play: true, volume: Math.max(QUIETEST_PREVIEW, vol) }
  },
  onEvent(event) {
    if (!('id' in event) || event.id !== useKaraoke.getState().pvPlay) return
    if (event.type === 'time') useKaraoke.setState({ pvT: event.t })
    else if (event.type === 'ended') playKaraokePreview(null)
  },
}

/** Takes the player, sets it right or gives it back, as the stored view has it. */
export function followSong(): void {
  const view = useKaraoke.getState().v
  const isPlaying = view?.phase === 'count' || view?.phase === 'sing'
  const wasHeld = isHeld
  isHeld = isPlaying && Boolean(view.video) && view.channelId === useCall.getState().channelId
  if (isHeld) {
    useKaraoke.setState({ pvPlay: null })
    setExternalPlayer(songPlayer)
  } else if (wasHeld) {
    sentReports.clear()
    setExternalPlayer(null)
  }
}

/** Null stops it. */
export function playKaraokePreview(id: string | null, at = 0): void {
  if (isHeld || (!id && !useKaraoke.getState().pvPlay)) return
  previewStart = wallTime() - at * 1000
  useKaraoke.setState({ pvPlay: id, pvT: at })
  setExternalPlayer(id ? previewPlayer : null)
}

export function closeKaraokePreview(): void {
  playKaraokePreview(null)
  useKaraoke.setState({ pv: null })
}

export function setKaraokeVolume(vol: number): void {
  useKaraoke.setState({ vol })
  writeStoredWord(VOLUME_KEY, String(vol))
  if (isHeld) setExternalPlayer(songPlayer)
}
