import { hasGameInDialog } from '../play/playing.ts'
import { type AppView, type ModalEntry, useUi } from '../store.ts'

export const channelOfView = (view: AppView): string | null => (view.kind === 'home' ? null : view.channelId)

/** They fill the window. Smaller dialogs may hold something half written, and leave the channel in sight. */
export const coversWindow = ({ kind }: ModalEntry): boolean =>
  kind === 'pet' || kind === 'settings' || kind === 'serverSettings'

/** Whether the user has the channel or conversation before their eyes. */
export const isViewInSight = (): boolean =>
  document.hasFocus() &&
  !document.fullscreenElement &&
  !hasGameInDialog() &&
  !useUi.getState().modals.some(coversWindow)

/** The channel or conversation on screen. */
export const viewedChannelId = (): string | null => channelOfView(useUi.getState().view)
