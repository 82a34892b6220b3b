import type { Participant, Room, TrackPublication } from 'livekit-client'
import { FX, screenOwnerId, userIdOf } from '../identity.ts'

/** Somebody or something to draw. */
export interface Figure {
  key: string
  userId: string
  local: boolean
  source: 'screen' | 'camera' | 'avatar'
  /** None for avatars. */
  track?: MediaStreamTrack
}

const liveTrack = (publication: TrackPublication): MediaStreamTrack | undefined => {
  const track = publication.track?.mediaStreamTrack
  return track?.readyState === 'live' ? track : undefined
}

function figuresOf(participant: Participant, me: string): Figure[] {
  const { identity } = participant
  const userId = userIdOf(identity)
  const figure = (source: Figure['source'], track?: MediaStreamTrack): Figure => ({
    key: `${identity}:${source}`,
    userId,
    local: userId === me,
    source,
    track,
  })
  const publications = [...participant.trackPublications.values()]
  // While the window is out of sight, the others' pictures are not received.
  const shown = (wanted: string) =>
    publications
      .filter(
        ({ source, isMuted, isEnabled }) => source === (wanted as typeof source) && !isMuted && isEnabled,
      )
      .map(liveTrack)
      .find(Boolean)
  const screen = shown('screen_share')
  const camera = shown('camera')
  return [
    ...(screen ? [figure('screen', screen)] : []),
    // A second connection that only shares the screen stands for nobody.
    ...(camera ? [figure('camera', camera)] : screenOwnerId(identity) ? [] : [figure('avatar')]),
  ]
}

function soundsOf(participant: Participant, local: boolean): [string, MediaStreamTrack][] {
  const publications = [...participant.trackPublications.values()]
  // My voice with its effect is what the others hear; the plain one beside it would double me.
  const withFx = local && publications.some(({ trackName }) => trackName === FX)
  return publications.flatMap((publication) => {
    const source: string = publication.source
    const track = liveTrack(publication)
    const heard =
      source === 'screen_share_audio' ||
      (source === 'microphone' && (!withFx || publication.trackName === FX))
    return heard && track ? [[`${participant.identity}:${source}:${track.id}`, track] as const] : []
  }) as [string, MediaStreamTrack][]
}

/** What a call shows and sounds like at the moment; nothing without a room. */
export function readScene(room: Room | null) {
  const people = room ? [room.localParticipant, ...room.remoteParticipants.values()] : []
  const me = room?.localParticipant.identity ?? ''
  return {
    figures: people.flatMap((participant) => figuresOf(participant, me)),
    sounds: new Map(
      people.flatMap((participant) => soundsOf(participant, participant === room?.localParticipant)),
    ),
  }
}
