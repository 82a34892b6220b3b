/** Which sound and pictures of the others are received. The client never subscribes to anything by itself. */
import { Track, VideoQuality, type RemoteParticipant, type RemoteTrackPublication } from 'livekit-client'
import { useCall } from '#core/call/store.ts'
import { useVoiceFx } from '../audio/voice-fx.ts'
import { setBackground, useBackground } from '../background.ts'
import { FX, tileKey, userIdOf } from '../identity.ts'
import { isVideoHidden } from '../preferences.ts'
import { diagLog } from '../reports/diag-log.ts'
import { reportStreamDiag } from '../reports/stream-diag.ts'
import { getLive, isSteady } from './live.ts'
import { refreshTiles, screenPublication } from './tiles.ts'
import { syncState } from './voice-state.ts'
import { watched } from './watched.ts'

const { Camera, Microphone, ScreenShare, ScreenShareAudio } = Track.Source
/** A share that changes its way through the servers is away for a moment. */
const SHARE_RETURNS_MS = 4_000

/** The widest box of each tile in the in-game overlay, in pixels. */
let overlayWidths = new Map<string, number>()

function wanted(publication: RemoteTrackPublication, participant: RemoteParticipant): boolean {
  const { source } = publication
  const userId = userIdOf(participant.identity)
  if (source === Camera) return !isVideoHidden(userId)
  // Of the voice with an effect and the plain one exactly one is heard.
  if (source === Microphone && participant.getTrackPublicationByName(FX))
    return (publication.trackName === FX) !== useVoiceFx.getState().block
  // The sound of the user's own screen would come back as an echo.
  if (source === ScreenShareAudio && userId === getLive()?.room.localParticipant.identity) return false
  return source === ScreenShare || source === ScreenShareAudio ? watched.has(userId) : true
}

const keyOf = ({ source }: RemoteTrackPublication, { identity }: RemoteParticipant) =>
  tileKey(userIdOf(identity), source === Camera ? 'camera' : 'screen')

function layerFor(width: number | undefined): VideoQuality {
  if (!useBackground.getState().paused || width === undefined) return VideoQuality.HIGH
  return width <= 240 ? VideoQuality.LOW : width <= 480 ? VideoQuality.MEDIUM : VideoQuality.HIGH
}

function adjustVideo(publication: RemoteTrackPublication, participant: RemoteParticipant): void {
  if (publication.kind !== Track.Kind.Video || !publication.isDesired) return
  const width = overlayWidths.get(keyOf(publication, participant))
  publication.setEnabled(!useBackground.getState().paused || width !== undefined)
  if (publication.source === Camera) publication.setVideoQuality(layerFor(width))
}

function forEachPublication(
  visit: (publication: RemoteTrackPublication, participant: RemoteParticipant) => void,
): void {
  for (const participant of getLive()?.room.remoteParticipants.values() ?? [])
    for (const publication of participant.trackPublications.values()) visit(publication, participant)
}

export function syncSubscriptions(): void {
  forEachPublication((publication, participant) => {
    const want = wanted(publication, participant)
    if (want !== publication.isDesired) publication.setSubscribed(want)
    adjustVideo(publication, participant)
  })
}

/** Pauses the pictures that nobody sees, and asks for small ones where only small boxes show them. */
export const applyVideo = (): void => forEachPublication(adjustVideo)

export function setOverlayVideo(widths: Map<string, number>): void {
  const same =
    widths.size === overlayWidths.size &&
    [...widths].every(([key, width]) => overlayWidths.get(key) === width)
  if (same) return
  overlayWidths = new Map(widths)
  applyVideo()
}

/** Somebody looks at the pictures although the window counts as hidden. */
export function wake(reason: string): void {
  if (!useBackground.getState().paused) return
  diagLog({ t: 'video_retomado', motivo: reason, assistindo: [...watched] })
  reportStreamDiag('video_pausado_a_vista', reason)
  setBackground(false)
}

useBackground.subscribe(({ paused }) => {
  if (watched.size) diagLog({ t: 'video_pausado', pausado: paused, assistindo: [...watched] })
  applyVideo()
})
useVoiceFx.subscribe(({ block }, before) => {
  if (block !== before.block) syncSubscriptions()
})

export function watchScreen(userId: string, on: boolean): void {
  if (on) wake('assistir')
  if (on) watched.add(userId)
  else watched.delete(userId)
  void syncState()
  syncSubscriptions()
  refreshTiles()
  const { focusKey, set } = useCall.getState()
  const key = tileKey(userId, 'screen')
  if (on) set({ focusKey: key })
  else if (focusKey === key) set({ focusKey: null })
}

/** A watched screen has gone; unless it comes back soon, the user no longer watches it. */
export function screenGone(userId: string): void {
  if (!watched.has(userId)) return
  setTimeout(() => {
    if (screenPublication(userId)) return
    const connection = getLive()
    // While the user's own connection recovers, everybody is gone.
    if (!connection || !isSteady(connection)) return screenGone(userId)
    if (watched.has(userId)) watchScreen(userId, false)
  }, SHARE_RETURNS_MS)
}
