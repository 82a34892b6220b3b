import { useEntities } from '#core/entities/store.ts'
import { matcher } from '#core/text/search.ts'
import type { User } from '#shared/protocol/records.ts'

const MENTION_SUGGESTIONS_MAX = 8
/** Stands for everybody among the user ids. */
export const EVERYBODY = 'todos'

/** What was typed after the "@" right before the caret, perhaps nothing; null when there is none. */
export const mentionQuery = (beforeCaret: string): string | null =>
  /(?:^|\s)@([\p{L}\p{N}_.]{0,32})$/u.exec(beforeCaret)?.[1] ?? null

/** The ids of those who may be meant. */
export function useMentionChoices(
  channelId: string,
  query: string | undefined,
  canMentionEveryone: boolean,
): string[] {
  return useEntities(({ channels, members }) => {
    if (query === undefined) return []
    const fits = matcher(query)
    const { serverId, recipients = [] } = channels[channelId] ?? {}
    const people: { user: User; nickname?: string | null }[] =
      serverId === undefined ? recipients.map((user) => ({ user })) : Object.values(members[serverId] ?? {})

    const ids =
      canMentionEveryone && [EVERYBODY, 'everyone'].some((name) => name.startsWith(query.toLowerCase()))
        ? [EVERYBODY]
        : []
    const end = ids.length + MENTION_SUGGESTIONS_MAX
    for (const { user, nickname } of people) {
      if (ids.length === end) break
      if (fits(user.username, user.displayName, nickname)) ids.push(user.id)
    }
    return ids
  })
}
