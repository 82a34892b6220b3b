import { displayName } from '#core/text/names.ts'
import { UserAvatar } from '#core/ui/avatar.tsx'
import { useChatPerson } from '../people.ts'

interface RollPersonProps {
  userId: string
  serverId: string | undefined
}

export function PersonName({ userId, serverId }: RollPersonProps) {
  const { user, nickname } = useChatPerson(userId, serverId)
  return displayName(user, nickname)
}

export function PersonPicture({ userId, serverId, size }: RollPersonProps & { size: number }) {
  const { user } = useChatPerson(userId, serverId)
  return <UserAvatar user={user ?? { id: userId, username: '', displayName: null }} size={size} />
}
