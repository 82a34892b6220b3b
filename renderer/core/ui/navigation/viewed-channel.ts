import { openDialogs, useLayers } from '../layers/open-layers.ts'
import { type AppView, useUi } from '../store.ts'

export const channelOfView = (view: AppView): string | null => (view.kind === 'home' ? null : view.channelId)

/** Whether the user has the channel or conversation before their eyes. */
export const isViewInSight = (): boolean =>
  document.hasFocus() && !document.fullscreenElement && openDialogs().length === 0

/** Calls when the view may have come into sight, until the returned function is called. */
export function onSight(see: () => void): () => void {
  const stop = useLayers.subscribe(see)
  addEventListener('focus', see)
  document.addEventListener('fullscreenchange', see)
  return () => {
    stop()
    removeEventListener('focus', see)
    document.removeEventListener('fullscreenchange', see)
  }
}

/** The channel or conversation on screen. */
export const viewedChannelId = (): string | null => channelOfView(useUi.getState().view)
