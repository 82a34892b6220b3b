import { byPosition } from './channel-order.ts'
import { visibleChannels } from './permissions.ts'
import { useEntities } from './store.ts'

/** Where a server opens: its first text channel that the user may see, else simply the first one. */
export function firstTextChannel(serverId: string): string | null {
  const { channels, serverChannels } = useEntities.getState()
  const all = (serverChannels[serverId] ?? []).map((id) => channels[id]!)
  const found = [...visibleChannels(serverId).sort(byPosition), ...all.sort(byPosition)].find(
    ({ type }) => type === 'text',
  )
  return found?.id ?? null
}
