import { useEffect, useMemo } from 'react'
import { useEntities } from '#core/entities/store.ts'
import { fetchUserOnce } from '#core/people/fetch-user.ts'
import { idsToMentions, mentionIdsIn } from '#core/text/mentions.ts'
import { displayName } from '#core/text/names.ts'
import type { Draft } from './drafts.ts'

/** What somebody is called in a server or, without one, everywhere. */
export function nameOfUser(userId: string, serverId?: string | null): string {
  const { users, members } = useEntities.getState()
  const user = users[userId]
  return user ? displayName(user, serverId ? members[serverId]?.[userId]?.nickname : undefined) : 'usuário'
}

/** Every reader would ask for each of the thousand people whom one message may mention. */
const ASKED_MAX = 10

/** Draws a text anew when somebody whom it mentions gets another name, or becomes known at all. */
export function useMentionedNames(text: string, resolveUser: (userId: string) => string): string {
  const people = useMemo(() => [...new Set(mentionIdsIn(text))], [text])
  useEffect(() => {
    const { users } = useEntities.getState()
    for (const id of people.slice(0, ASKED_MAX)) if (!users[id]) void fetchUserOnce(id)
  }, [people])
  return useEntities(() => people.map(resolveUser).join('\n'))
}

/** A message's text as it is written, its mentions still meaning whom they meant. */
export const asWritten = (content: string, serverId?: string | null): Draft =>
  idsToMentions(content, (id) => {
    const user = useEntities.getState().users[id]
    return user ? { user, name: nameOfUser(id, serverId) } : null
  })

/** A text with its mentions by name, for where nobody knows what an id stands for. */
export const withNames = (text: string, serverId?: string | null): string =>
  text.replace(/<@(\d{1,20})>/g, (_, userId: string) => `@${nameOfUser(userId, serverId)}`)
