import { useEntities } from '../../entities/store.ts'
import { hasGameInDialog } from '../play/playing.ts'
import { type ModalEntry, showToast, useUi } from '../store.ts'
import { coversWindow } from './viewed-channel.ts'

/** Whether something would be lost with it: a flight's chips, a fish on the line, or what is being made there. */
const isNeeded = ({ kind }: ModalEntry) =>
  kind === 'pet' ? hasGameInDialog() : kind === 'createPoll' || kind === 'stickerEditor' || kind === 'clip'

/** Shows a channel, or a conversation where it has no server. */
export function showChannel(channelId: string, serverId: string | null | undefined): void {
  const { navigate, modals, closeModal } = useUi.getState()
  navigate(serverId ? { kind: 'server', serverId, channelId } : { kind: 'dm', channelId })
  for (const modal of modals) if (coversWindow(modal) && !isNeeded(modal)) closeModal(modal.entry)
  if (hasGameInDialog())
    showToast(serverId ? 'O canal abriu atrás do jogo' : 'A conversa abriu atrás do jogo')
}

/** The same, but false when the user has no such channel. */
export function openChannel(channelId: string): boolean {
  const channel = useEntities.getState().channels[channelId]
  if (channel) showChannel(channelId, channel.serverId)
  return Boolean(channel)
}

/** For a dialog that has led its user elsewhere: nothing else lies over that now, except what is needed. */
export function uncoverView(): void {
  const { modals, closeModal } = useUi.getState()
  for (const modal of modals) if (!isNeeded(modal)) closeModal(modal.entry)
}
