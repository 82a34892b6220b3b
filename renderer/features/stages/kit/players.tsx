import { usePersonInCall } from '#core/call/person-in-call.ts'
import { useSession } from '#core/session/store.ts'
import { UserAvatar } from '#core/ui/people/avatar.tsx'
import { ScoreRow } from '#core/ui/play/scoreboard.tsx'
import type { ComponentProps } from 'react'

export const useMyId = (): string => useSession((session) => session.user?.id ?? '')

export const usePlayerName = (userId: string | null | undefined): string => usePersonInCall(userId ?? '').name

export function PlayerName({ userId }: { userId: string | null | undefined }) {
  return usePlayerName(userId)
}

export function PlayerAvatar({ userId, size }: { userId: string; size: number }) {
  return <UserAvatar user={usePersonInCall(userId).user} size={size} />
}

/** A row of a `Scoreboard` with somebody's avatar and name. */
export function PlayerRow({ userId, ...row }: { userId: string } & Partial<ComponentProps<typeof ScoreRow>>) {
  return (
    <ScoreRow
      figure={<PlayerAvatar userId={userId} size={30} />}
      name={usePlayerName(userId)}
      isMe={useMyId() === userId}
      {...row}
    />
  )
}
