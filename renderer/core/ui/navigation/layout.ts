import { useSyncExternalStore } from 'react'

/** The narrow layout shows one pane at a time; the style sheets use the same width. */
const NARROW = '(max-width: 760px)'

export const isMobileLayout = (): boolean => matchMedia(NARROW).matches

function subscribe(changed: () => void): () => void {
  const query = matchMedia(NARROW)
  query.addEventListener('change', changed)
  return () => query.removeEventListener('change', changed)
}

export const useMobileLayout = (): boolean => useSyncExternalStore(subscribe, isMobileLayout)
