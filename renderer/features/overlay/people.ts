import { useCall } from '#core/call/store.ts'
import { callersIn } from '#core/entities/callers.ts'
import { useEntities } from '#core/entities/store.ts'
import { useSession } from '#core/session/store.ts'
import { colorFromId, displayName, initials } from '#core/text/names.ts'

/** A person as the overlay draws them. */
export interface OverlayPerson {
  id: string
  name: string
  avatar: string | null
  color: string
  ini: string
  me: boolean
  muted: boolean
  deaf: boolean
  speaking: boolean
  video: boolean
  stream: boolean
}
type Flags = Partial<Pick<OverlayPerson, 'me' | 'muted' | 'deaf' | 'speaking' | 'video' | 'stream'>>

export const overlayPerson = (
  id: string,
  name: string,
  avatar: string | null,
  flags: Flags = {},
): OverlayPerson => ({
  id,
  name,
  avatar,
  color: colorFromId(id),
  ini: initials(name),
  me: false,
  muted: false,
  deaf: false,
  speaking: false,
  video: false,
  stream: false,
  ...flags,
})

/** Somebody to show outside of calls: the user with three invented friends. */
export function samplePeople(): OverlayPerson[] {
  const { user } = useSession.getState()
  return [
    overlayPerson(user?.id ?? '1', displayName(user), user?.avatarUrl ?? null, { me: true }),
    overlayPerson('900000000000000001', 'Lua', null, { speaking: true, video: true }),
    overlayPerson('900000000000000002', 'Beto', null, { muted: true }),
    overlayPerson('900000000000000003', 'Duda', null, { muted: true, deaf: true, stream: true }),
  ]
}

/** The people of the user's call, in the order in which they came. */
export function useCallPeople(): OverlayPerson[] {
  const me = useSession((s) => s.user?.id)
  const { channelId, serverId, muted, deafened, speaking } = useCall(
    ({ channelId, serverId, muted, deafened, speaking }) => ({
      channelId,
      serverId,
      muted,
      deafened,
      speaking,
    }),
  )
  const states = useEntities((s) =>
    callersIn(s, channelId).filter((state) => !state.pending || state.userId === me),
  )
  const users = useEntities((s) => states.map(({ userId }) => s.users[userId]))
  const nicknames = useEntities((s) =>
    states.map(({ userId }) => (serverId ? s.members[serverId]?.[userId]?.nickname : null)),
  )
  if (!channelId) return []
  return states.flatMap((state, at) => {
    const user = users[at]
    if (!user) return []
    const { userId, selfMute, selfDeaf, serverMute, selfVideo, selfStream } = state
    const isMe = userId === me
    return overlayPerson(userId, displayName(user, nicknames[at]), user.avatarUrl, {
      me: isMe,
      muted: isMe ? muted || deafened : selfMute || selfDeaf || serverMute,
      deaf: isMe ? deafened : selfDeaf,
      speaking: speaking[userId] ?? false,
      video: selfVideo,
      stream: selfStream,
    })
  })
}
