import { useEntities } from '#core/entities/store.ts'
import { displayName } from '#core/text/names.ts'

/** What somebody is called in a server or, without one, everywhere. */
export function nameOfUser(userId: string, serverId?: string | null): string {
  const { users, members } = useEntities.getState()
  const user = users[userId]
  return user ? displayName(user, serverId ? members[serverId]?.[userId]?.nickname : undefined) : 'usuário'
}

/** A text with its mentions by name, for where nobody knows what an id stands for. */
export const withNames = (text: string, serverId?: string | null): string =>
  text.replace(/<@(\d{1,20})>/g, (_, userId: string) => `@${nameOfUser(userId, serverId)}`)
