import type { Message, UserSettings } from './protocol/records.ts'

/**
 * Whether a message in a server calls this person. Server and page count by it. What the person has switched off calls
 * nobody.
 */
export function callsPerson(
  { mentions, mentionEveryone }: Pick<Message, 'mentions' | 'mentionEveryone'>,
  serverId: string,
  userId: string,
  { notifications, everyoneMutedServerIds }: UserSettings,
): boolean {
  if (notifications.mentions && mentions.includes(userId)) return true
  return mentionEveryone && notifications.everyone !== false && !everyoneMutedServerIds?.includes(serverId)
}
