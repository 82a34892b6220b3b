import { useEntities } from '../../entities/store.ts'
import { hasUnsavedForm } from '../controls/use-draft.ts'
import type { DialogKind } from '../dialogs/dialog-props.ts'
import { openDialogs } from '../layers/open-layers.ts'
import { hasGameInDialog } from '../play/playing.ts'
import { type ModalEntry, showToast, useUi } from '../store.ts'

/** One only looks at them. Smaller dialogs may hold something half written. */
const CLOSED: DialogKind[] = ['pet', 'settings', 'serverSettings', 'imagePreview']

/** Whether something would be lost with it: a flight's chips, a fish on the line, or what is being written or made. */
function isNeeded({ kind, entry }: ModalEntry): boolean {
  if (kind === 'pet') return hasGameInDialog()
  return hasUnsavedForm(entry) || kind === 'createPoll' || kind === 'stickerEditor' || kind === 'clip'
}

/** Shows a channel, or a conversation where it has no server. */
export function showChannel(channelId: string, serverId: string | null | undefined): void {
  useUi.getState().navigate(serverId ? { kind: 'server', serverId, channelId } : { kind: 'dm', channelId })
  uncover(serverId ? 'O canal abriu' : 'A conversa abriu')
}

/** Closes what lies over the view, or over the dialog `under`, but for what is needed; that is told. */
export function uncover(opened: string, under = 0): void {
  const { modals, closeModal } = useUi.getState()
  const dialogs = openDialogs()
  // The pet's mail, its polaroid and the like are on no stack.
  const beside = dialogs.filter(({ entry }) => entry === undefined)
  const inside = dialogs.filter(({ entry }) => entry === under).slice(1)
  if (hasGameInDialog()) showToast(`${opened} atrás do jogo`)
  else for (const { close } of [...beside, ...inside]) close()
  for (const modal of modals.filter(({ kind, entry }) => entry > under && CLOSED.includes(kind)))
    if (!isNeeded(modal)) closeModal(modal.entry)
    else if (modal.kind !== 'pet')
      showToast(`${opened} atrás das configurações: falta salvar o que você mudou`)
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
