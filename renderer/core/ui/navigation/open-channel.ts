import type { Channel } from '#shared/protocol/records.ts'
import { useEntities } from '../../entities/store.ts'
import { type AppView, useUi } from '../store.ts'

export const viewOfChannel = ({ id, serverId }: Pick<Channel, 'id' | 'serverId'>): AppView =>
  serverId === undefined ? { kind: 'dm', channelId: id } : { kind: 'server', serverId, channelId: id }

/** Shows a channel or conversation; false when the user has no such one. */
export function openChannel(channelId: string): boolean {
  const channel = useEntities.getState().channels[channelId]
  if (channel) useUi.getState().navigate(viewOfChannel(channel))
  return Boolean(channel)
}
