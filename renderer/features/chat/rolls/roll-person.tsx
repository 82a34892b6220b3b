import { usePerson } from '#core/people/person.ts'
import { UserAvatar } from '#core/ui/people/avatar.tsx'

interface RollPersonProps {
  userId: string
  serverId: string | undefined
}

export const PersonName = ({ userId, serverId }: RollPersonProps) => usePerson(userId, serverId).name

export function PersonPicture({ userId, serverId, size }: RollPersonProps & { size: number }) {
  const { user } = usePerson(userId, serverId)
  return <UserAvatar user={user ?? { id: userId, username: '', displayName: null }} size={size} />
}
