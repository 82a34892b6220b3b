import type { Channel } from '#shared/protocol/records.ts'
import { useEntities } from '../../entities/store.ts'
import { type AppView, useUi } from '../store.ts'

export const viewOfChannel = ({ id, serverId }: Pick<Channel, 'id' | 'serverId'>): AppView =>
  serverId === undefined ? { kind: 'dm', channelId: id } : { kind: 'server', serverId, channelId: id }

/** They fill the window. Smaller dialogs stay: they may hold something half written. */
const COVERS = ['pet', 'settings']

/** Shows a channel or conversation; false when the user has no such one. */
export function openChannel(channelId: string): boolean {
  const channel = useEntities.getState().channels[channelId]
  if (!channel) return false
  const { navigate, modals, closeModal } = useUi.getState()
  navigate(viewOfChannel(channel))
  for (const { kind, entry } of modals) if (COVERS.includes(kind)) closeModal(entry)
  return true
}
