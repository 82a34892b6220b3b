import { useSyncExternalStore } from 'react'

function subscribe(changed: () => void): () => void {
  document.addEventListener('fullscreenchange', changed)
  return () => document.removeEventListener('fullscreenchange', changed)
}

/** The element that now fills the screen, or null. */
export const useFullscreenElement = (): Element | null =>
  useSyncExternalStore(subscribe, () => document.fullscreenElement)
