import { useEntities } from '../../entities/store.ts'
import { isPlaying } from '../play/playing.ts'
import { useUi } from '../store.ts'
import { coversWindow } from './viewed-channel.ts'

/** Shows a channel, or a conversation where it has no server. */
export function showChannel(channelId: string, serverId: string | null | undefined): void {
  const { navigate, modals, closeModal } = useUi.getState()
  navigate(serverId ? { kind: 'server', serverId, channelId } : { kind: 'dm', channelId })
  // With its panel, a flight's chips or a fish on the line would be lost: the channel waits behind it.
  if (isPlaying()) return
  for (const modal of modals) if (coversWindow(modal)) closeModal(modal.entry)
}

/** The same, but false when the user has no such channel. */
export function openChannel(channelId: string): boolean {
  const channel = useEntities.getState().channels[channelId]
  if (channel) showChannel(channelId, channel.serverId)
  return Boolean(channel)
}

/** For a dialog that has led its user elsewhere: nothing else lies over that now, except a panel with a game in it. */
export function uncoverView(): void {
  const { modals, closeModal } = useUi.getState()
  const hasGame = isPlaying()
  for (const modal of modals) if (!hasGame || !coversWindow(modal)) closeModal(modal.entry)
}
