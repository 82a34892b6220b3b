import { useEntities } from '../../entities/store.ts'
import { hasGameInDialog } from '../play/playing.ts'
import { type ModalEntry, showToast, useUi } from '../store.ts'
import { coversWindow } from './viewed-channel.ts'

/** Shows a channel, or a conversation where it has no server. */
export function showChannel(channelId: string, serverId: string | null | undefined): void {
  const { navigate, modals, closeModal } = useUi.getState()
  navigate(serverId ? { kind: 'server', serverId, channelId } : { kind: 'dm', channelId })
  // With its panel, a flight's chips or a fish on the line would be lost: the channel waits behind it.
  if (hasGameInDialog())
    return showToast(serverId ? 'O canal abriu atrás do jogo' : 'A conversa abriu atrás do jogo')
  for (const modal of modals) if (coversWindow(modal)) closeModal(modal.entry)
}

/** The same, but false when the user has no such channel. */
export function openChannel(channelId: string): boolean {
  const channel = useEntities.getState().channels[channelId]
  if (channel) showChannel(channelId, channel.serverId)
  return Boolean(channel)
}

/** What is being made there would be lost. */
const isWorkshop = ({ kind }: ModalEntry) =>
  kind === 'createPoll' || kind === 'stickerEditor' || kind === 'clip'

/** For a dialog that has led its user elsewhere: nothing else lies over that now, except what would be lost. */
export function uncoverView(): void {
  const { modals, closeModal } = useUi.getState()
  const hasGame = hasGameInDialog()
  for (const modal of modals)
    if (!isWorkshop(modal) && !(hasGame && coversWindow(modal))) closeModal(modal.entry)
}
