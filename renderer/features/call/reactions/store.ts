import { readStored, readStoredRecord, writeStored } from '#core/state/stored.ts'
import { createStore } from '#core/state/store.ts'

/** A reaction that floats over a stream. */
export interface Burst {
  k: number
  /** The emoji or the text. */
  e: string
  name: string
  /** Its place across the tile, 0 to 1. */
  x: number
  /** A text instead of an emoji. */
  t: boolean
}

/** What of the reactions to their own stream the user sees over the screen that they share. */
interface OverlayChoices {
  /** Emojis. */
  e: boolean
  /** Texts. */
  t: boolean
}

interface StreamReactions {
  /** Live bursts by the streamer's id, the oldest first. */
  m: Record<string, Burst[]>
  /** The viewer's bar is open. */
  drawer: boolean
  ov: OverlayChoices
}

const DRAWER_KEY = 'kiv.sr.drawer'
const OVERLAY_KEY = 'kiv.sr.ov'

function storedChoices(): OverlayChoices {
  const { e, t } = readStoredRecord(OVERLAY_KEY)
  return { e: e !== false, t: t !== false }
}

export const useStreamReactions = createStore<StreamReactions>(() => ({
  m: {},
  drawer: readStored(DRAWER_KEY, (value): value is number => value === 1) !== undefined,
  ov: storedChoices(),
}))

export function setReactDrawer(drawer: boolean): void {
  useStreamReactions.setState({ drawer })
  writeStored(DRAWER_KEY, drawer ? 1 : 0)
}

export const closeReactionWindow = (): void => void talvio.streamReact?.close().catch(() => {})

export function setReactOverlayChoices(choices: Partial<OverlayChoices>): void {
  const ov = { ...useStreamReactions.getState().ov, ...choices }
  useStreamReactions.setState({ ov })
  writeStored(OVERLAY_KEY, ov)
  if (!ov.e && !ov.t) closeReactionWindow()
}

let overlayShows = () => false
/** The overlay over games tells whether it has a place for reactions now. */
export const showReactionsWhile = (shows: () => boolean): void => void (overlayShows = shows)
export const reactionsOverScreen = (): boolean => overlayShows()
