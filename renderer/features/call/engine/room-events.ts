import {
  Track,
  type ConnectionQuality,
  type LocalParticipant,
  type LocalTrackPublication,
  type Participant,
  type RemoteAudioTrack,
  type RoomEventCallbacks,
  type TrackPublication,
} from 'livekit-client'
import { useCall, type CallQuality } from '#core/call/store.ts'
import { playCue } from '#core/sound/play-cue.ts'
import { atMostEvery } from '#core/state/at-most-every.ts'
import { handleDeviceError } from '../device-errors.ts'
import { screenOwnerId, userIdOf } from '../identity.ts'
import { screenEnded, syncScreen } from '../screen/share.ts'
import { cameraLost, cameraMuted, syncCamera } from './camera.ts'
import { followDevices } from './devices.ts'
import { play, stopPlaying, voiceGone } from './listening.ts'
import type { Connection } from './live.ts'
import { microphoneMuted, syncMicrophone } from './microphone.ts'
import { isMuting } from './muting.ts'
import { speechAllowed } from './silencing.ts'
import { screenGone, syncSubscriptions } from './subscriptions.ts'
import { isPlainMic, refreshTiles } from './tiles.ts'
import { tellStateAgain } from './voice-state.ts'

const { Camera, Microphone, ScreenShare } = Track.Source
/** The media server's numbers of the sources. */
const SOURCES: Record<string, number> = { camera: 1, microphone: 2, screen_share: 3 }
/** What is there when the user comes is no news. */
const QUIET_MS = 3_000
const timeForCue = atMostEvery(5_000)
const isFresh = ({ connectedAt }: Connection) => Math.abs(Date.now() - connectedAt) < QUIET_MS

const qualityOf = (quality: ConnectionQuality): CallQuality => quality as CallQuality

/** The first words about the connections come before anybody listens. */
export function readQualities({ room }: Connection): void {
  const others = [...room.remoteParticipants.values()].filter(({ identity }) => !screenOwnerId(identity))
  useCall.getState().set({
    quality: qualityOf(room.localParticipant.connectionQuality),
    peerQuality: Object.fromEntries(
      others.map(({ identity, connectionQuality }) => [identity, qualityOf(connectionQuality)]),
    ),
  })
}

/** Tells the ear that somebody's camera or screen has started. */
function mediaStarted(
  { source, isMuted }: TrackPublication,
  { identity }: Participant,
  on: Connection,
): void {
  const userId = userIdOf(identity)
  const cue = source === ScreenShare ? 'stream' : source === Camera ? 'camera' : null
  if (!cue || isMuted || userId === on.room.localParticipant.identity) return
  if (isFresh(on)) return
  if (timeForCue(`${userId}:${cue}`)) playCue(cue)
}

function permissionsChanged({ permissions }: LocalParticipant): void {
  if (!permissions) return
  const { canPublish, canPublishSources: allowed } = permissions
  // An empty list stands for everything.
  const may = (code: number) => canPublish && (allowed.length === 0 || (allowed as number[]).includes(code))
  const sources = Object.keys(SOURCES).filter((source) => may(SOURCES[source]!))
  useCall.getState().set({ canPublish: sources })
  speechAllowed(sources.includes('microphone'))
  // The stream engine sends by a connection of its own, and the button that ends the share is off from now on.
  if (!sources.includes('screen_share')) screenEnded()
}

function localTrackGone({ source, track }: LocalTrackPublication): void {
  // The client takes its tracks down and puts them up again when it recovers a connection; those go on.
  if (track?.mediaStreamTrack.readyState === 'live') return
  if (source === Camera) cameraLost()
  if (source === ScreenShare) screenEnded()
}

/** Keeps the stores and what is heard in line with what happens in the room. */
export function bindRoom(connection: Connection): void {
  const { room, signal } = connection
  const me = room.localParticipant
  const status = (next: 'connected' | 'reconnecting') => () => useCall.getState().set({ status: next })
  const person = ({ identity }: Participant) => !screenOwnerId(identity)
  // While the client recovers the connection everybody goes and comes back.
  const steady = () => useCall.getState().status === 'connected'

  const handlers = {
    trackSubscribed(track, publication, participant) {
      if (track.kind === Track.Kind.Audio) play(track as RemoteAudioTrack, participant, connection)
      refreshTiles()
    },
    trackUnsubscribed(track, publication, participant) {
      stopPlaying(track)
      if (publication.source === Microphone) voiceGone(participant, track)
      refreshTiles()
    },
    trackMuted(publication, participant) {
      if (participant === me && !isMuting(publication.track)) {
        if (isPlainMic(publication)) void microphoneMuted()
        if (publication.source === Camera) cameraMuted((publication as LocalTrackPublication).track)
      }
      refreshTiles()
    },
    trackUnmuted(publication, participant) {
      mediaStarted(publication, participant, connection)
      refreshTiles()
    },
    trackPublished(publication, participant) {
      mediaStarted(publication, participant, connection)
      syncSubscriptions()
      refreshTiles()
    },
    trackUnpublished({ source }, { identity }) {
      if (source === ScreenShare) screenGone(userIdOf(identity))
      syncSubscriptions()
      refreshTiles()
    },
    localTrackPublished: refreshTiles,
    localTrackUnpublished(publication) {
      localTrackGone(publication)
      refreshTiles()
    },
    participantConnected(participant) {
      syncSubscriptions()
      if (person(participant) && steady() && !isFresh(connection)) playCue('join')
      refreshTiles()
    },
    participantDisconnected(participant) {
      // The client lets everybody go just before it tells that it recovers the connection.
      if (person(participant)) setTimeout(() => steady() && playCue('leave'))
      refreshTiles()
    },
    connectionQualityChanged(quality, participant) {
      const { peerQuality, set } = useCall.getState()
      if (participant === me) set({ quality: qualityOf(quality) })
      else if (person(participant))
        set({ peerQuality: { ...peerQuality, [participant.identity]: qualityOf(quality) } })
    },
    signalReconnecting: status('reconnecting'),
    reconnecting: status('reconnecting'),
    reconnected() {
      // Everybody comes back right after this.
      connection.connectedAt = Date.now()
      status('connected')()
      void tellStateAgain()
      syncSubscriptions()
      refreshTiles()
      // What was wished meanwhile had to wait.
      for (const sync of [syncMicrophone, syncCamera, syncScreen]) void sync()
    },
    mediaDevicesChanged: () => void followDevices(),
    mediaDevicesError(error, kind) {
      if (kind) handleDeviceError(error, 'o dispositivo')
    },
    participantPermissionsChanged(_, participant) {
      if (participant === me) permissionsChanged(me)
    },
  } satisfies Partial<RoomEventCallbacks>

  for (const [name, handler] of Object.entries(handlers) as [
    keyof RoomEventCallbacks,
    (...args: unknown[]) => void,
  ][])
    room.on(name, (...args: unknown[]) => {
      if (!signal.aborted && connection.connectedAt) handler(...args)
    })
}
