import { Track, type LocalParticipant, type RemoteParticipant, type TrackPublication } from 'livekit-client'
import { useCall, type CallTile } from '#core/call/store.ts'
import { companionOf, FX, screenOwnerId, tileKey } from '../identity.ts'
import { isVideoHidden } from '../preferences.ts'
import { getLive } from './live.ts'
import { watched } from './watched.ts'

const { Camera, Microphone, ScreenShare } = Track.Source

type Participant = LocalParticipant | RemoteParticipant

export const isPlainMic = ({ source, trackName }: TrackPublication): boolean =>
  source === Microphone && trackName !== FX

/** A participant's voice without effects. */
export const plainMicOf = (participant: Participant): TrackPublication | undefined =>
  [...participant.audioTrackPublications.values()].find(isPlainMic)

function participantOf(identity: string): Participant | undefined {
  const room = getLive()?.room
  if (!room) return undefined
  return identity === room.localParticipant.identity
    ? room.localParticipant
    : room.remoteParticipants.get(identity)
}

/** The screen that a user shares, through whichever of their connections. */
export function screenPublication(userId: string): TrackPublication | undefined {
  const companion = getLive()?.room.remoteParticipants.get(companionOf(userId))
  return (
    companion?.getTrackPublication(ScreenShare) ?? participantOf(userId)?.getTrackPublication(ScreenShare)
  )
}

export function videoTrack(identity: string, kind: string): Track | null {
  const publication =
    kind === 'screen' ? screenPublication(identity) : participantOf(identity)?.getTrackPublication(Camera)
  return publication?.track ?? null
}

const tile = (identity: string, source: CallTile['source'], local: boolean, watching: boolean): CallTile => ({
  key: tileKey(identity, source),
  identity,
  source,
  local,
  watching,
})

function tilesOf(participant: Participant, me: string): CallTile[] {
  const { identity } = participant
  const screen = participant.getTrackPublication(ScreenShare)
  const owner = screenOwnerId(identity)
  if (owner) return screen && !screen.isMuted ? [tile(owner, 'screen', owner === me, watched.has(owner))] : []

  const local = identity === me
  const camera = participant.getTrackPublication(Camera)
  const tiles: CallTile[] = []
  if (screen && !screen.isMuted && (!local || screen.track))
    tiles.push(tile(identity, 'screen', local, local || watched.has(identity)))
  if (camera?.track && !camera.isMuted && (local || !isVideoHidden(identity)))
    tiles.push(tile(identity, 'camera', local, true))
  return tiles
}

/** Brings what the call view shows in line with the room. */
export function refreshTiles(): void {
  const { set, revision } = useCall.getState()
  const room = getLive()?.room
  if (!room) return set({ tiles: [] })
  const { localParticipant, remoteParticipants } = room
  const everybody = [localParticipant, ...remoteParticipants.values()]
  const people = everybody.filter(({ identity }) => !screenOwnerId(identity))
  set({
    tiles: everybody.flatMap((participant) => tilesOf(participant, localParticipant.identity)),
    micMuted: Object.fromEntries(
      people.map((participant) => [participant.identity, plainMicOf(participant)?.isMuted ?? true]),
    ),
    revision: revision + 1,
  })
}
