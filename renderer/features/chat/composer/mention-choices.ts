import { seesChannel } from '#core/entities/permissions.ts'
import { useEntities } from '#core/entities/store.ts'
import { matcher } from '#core/text/search.ts'
import { accentFold } from '#shared/accents.ts'
import type { User } from '#shared/protocol/records.ts'

const MENTION_SUGGESTIONS_MAX = 8
/** Stands for everybody among the user ids. */
export const EVERYBODY = 'todos'

/** What was typed after the "@" right before the caret, perhaps nothing; null when there is none. */
export const mentionQuery = (beforeCaret: string): string | null =>
  /(?:^|\s)@([\p{L}\p{N}_.]{0,32})$/u.exec(beforeCaret)?.[1] ?? null

/** "Ana" means whoever has that name, then Anabel, and only then all the Marianas. */
function nearness(query: string, names: (string | null | undefined)[]): number {
  const wanted = accentFold(query)
  const folded = names.map((name) => accentFold(name ?? ''))
  if (query && folded.includes(wanted)) return 0
  return folded.some((name) => name.startsWith(wanted)) ? 1 : 2
}

/** The ids of those who may be meant, the most likely first. */
export function useMentionChoices(
  channelId: string,
  query: string | undefined,
  canMentionEveryone: boolean,
): string[] {
  return useEntities(({ channels, members, servers, users }) => {
    if (query === undefined) return []
    const fits = matcher(query)
    const channel = channels[channelId]
    const server = servers[channel?.serverId ?? '']
    const category = channels[channel?.parentId ?? '']
    const people: { user: User; nickname?: string | null }[] = server
      ? Object.values(members[server.id] ?? {}).filter(seesChannel({ server, channel, category }))
      : (channel?.recipients ?? []).map((user) => ({ user: users[user.id] ?? user }))

    const ids =
      canMentionEveryone && [EVERYBODY, 'everyone'].some((name) => name.startsWith(query.toLowerCase()))
        ? [EVERYBODY]
        : []
    const found = people.flatMap(({ user, nickname }) => {
      const names = [user.username, user.displayName, nickname]
      return fits(...names) ? { id: user.id, at: nearness(query, names) } : []
    })
    found.sort((a, b) => a.at - b.at)
    return [...ids, ...found.slice(0, MENTION_SUGGESTIONS_MAX).map(({ id }) => id)]
  })
}
