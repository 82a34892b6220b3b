import type { User } from '#shared/protocol/records.ts'
import type { EntityState } from './store.ts'

/** The other person of a conversation: `useEntities((s) => partnerOf(s, channelId))`. */
export function partnerOf({ channels, users }: EntityState, channelId: string): User | undefined {
  const other = channels[channelId]?.recipients?.[0]
  return other && (users[other.id] ?? other)
}
