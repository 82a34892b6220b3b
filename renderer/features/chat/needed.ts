import { useUi } from '#core/ui/store.ts'
import { compareIds } from '#shared/ids.ts'
import { useMessages } from './store.ts'

/** For each list on screen the topmost message in sight, or null while its reader is at the end. */
export const topInSight = new Map<string, () => string | null>()

/** The oldest message of a channel that the user looks at, answers or edits. */
export function oldestNeeded(channelId: string): string | null {
  const { replyTo, editing } = useUi.getState()
  const { map } = useMessages.getState().ensure(channelId)
  // What isn't loaded can't be compared.
  const written = [replyTo[channelId], editing?.messageId].filter((id) => id && map[id])
  const ids = [topInSight.get(channelId)?.(), ...written].filter((id) => id != null)
  return ids.sort(compareIds)[0] ?? null
}
