import type { Channel } from '#shared/protocol/records.ts'
import { visibleChannels } from './permissions.ts'
import { useEntities } from './store.ts'

/** Where a server opens: its first text channel that the user may see, else simply the first one. */
export function firstTextChannel(serverId: string): string | null {
  const { channels, serverChannels } = useEntities.getState()
  const first = (list: readonly (Channel | undefined)[]) =>
    list
      .filter((channel) => channel?.type === 'text')
      .reduce<Channel | undefined>((a, b) => (a && a.position <= b!.position ? a : b), undefined)
  const found =
    first(visibleChannels(serverId)) ?? first((serverChannels[serverId] ?? []).map((id) => channels[id]))
  return found?.id ?? null
}
