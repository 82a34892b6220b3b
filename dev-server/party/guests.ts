import { encodePose, POSE_TOPIC } from '#shared/party/poses.ts'
import { isHousePlayer } from '../house/players.ts'
import type { Venue } from './match.ts'
import { type PartyRoom, partyTime } from './party.ts'

/** A guest's poses go through the media server like a person's, so the client needs no special case. */
export function venueOf(room: PartyRoom): Venue {
  const { app, channelId } = room
  return {
    now: () => partyTime(room),
    random: () => app.random(),
    isGuest: (userId) => isHousePlayer(app, userId),
    fx: (fx) => room.send({ t: 'fx', fx }),
    pose: (guestId, pose, to) => app.media?.sendAs(guestId, channelId, POSE_TOPIC, encodePose(pose), to),
  }
}

/** Clients drop data from somebody of whom the call has not heard. */
export function announceGuest({ app, channelId }: PartyRoom, userId: string, isThere: boolean): void {
  if (isHousePlayer(app, userId)) app.media?.announce(userId, channelId, isThere)
}
