import { Track } from 'livekit-client'
import { getLive } from '../engine/live.ts'

/** The user's own shared screen as a track of this page; none when the native engine sends it. */
export const ownScreen = (): Track | undefined =>
  getLive()?.room.localParticipant.getTrackPublication(Track.Source.ScreenShare)?.track
