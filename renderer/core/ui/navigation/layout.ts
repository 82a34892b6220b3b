import { useMedia } from './media.ts'

/** The narrow layout shows one pane at a time; the style sheets use the same width. */
const NARROW = '(max-width: 760px)'

export const isMobileLayout = (): boolean => matchMedia(NARROW).matches

export const useMobileLayout = (): boolean => useMedia(NARROW)
