import { createStore } from '../../state/store.ts'
import { openDialogs, useLayers } from '../layers/open-layers.ts'
import { type AppView, useUi } from '../store.ts'

export const channelOfView = (view: AppView): string | null => (view.kind === 'home' ? null : view.channelId)

/** Whether the channel or conversation lies open before whoever sits there. */
export const isViewInSight = (): boolean =>
  document.hasFocus() && !document.fullscreenElement && openDialogs().length === 0

/** Nobody has touched this computer for a while. */
export const useAbsence = createStore(() => ({ isAway: false }))

/**
 * Whether what comes there now counts as read. Sounds don't ask for it: who watches a film without a touch would hear each
 * word of the chat beside it.
 */
export const isViewSeen = (): boolean => isViewInSight() && !useAbsence.getState().isAway

/** Calls when the view may have come into sight, until the returned function is called. */
export function onSight(see: () => void): () => void {
  const stops = [useLayers.subscribe(see), useAbsence.subscribe(see)]
  addEventListener('focus', see)
  document.addEventListener('fullscreenchange', see)
  return () => {
    stops.forEach((stop) => stop())
    removeEventListener('focus', see)
    document.removeEventListener('fullscreenchange', see)
  }
}

/** The channel or conversation on screen. */
export const viewedChannelId = (): string | null => channelOfView(useUi.getState().view)
