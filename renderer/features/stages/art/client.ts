import { useCall } from '#core/call/store.ts'
import { myId } from '#core/session/store.ts'
import { playCue } from '#core/sound/play-cue.ts'
import { createStore } from '#core/state/store.ts'
import { activityClient, localDeadline, StrokeDoc } from '#features/activities/index.ts'
import type { ArtFeedItem, ArtMove, ArtView, StepAnswer } from '#shared/call-games/art-view.ts'
import {
  ART_DEFAULT_SECONDS,
  type ArtMode,
  type StoredStroke,
  type Stroke,
} from '#shared/call-games/drawing.ts'

const FEED_MAX = 80

interface ArtState {
  /** The server's view. */
  v: ArtView | null
  /** Guesses and talk, oldest first. */
  f: ArtFeedItem[]
  /** The phase's deadline on this computer's clock. */
  d: number | null
  /** The guess being written, kept while the user looks at another channel. */
  guess: string
}

const OUTSIDE: ArtState = { v: null, f: [], d: null, guess: '' }
export const useArt = createStore<ArtState>(() => OUTSIDE)

/** The turn's drawing, which everybody sees. */
export const artDoc = new StrokeDoc()
/** The phone chain's pad, which stays private until it is handed in. */
export const padDoc = new StrokeDoc()
/** What undo takes back, the latest last. */
let myArtStrokes: string[] = []

interface ArtLoaded {
  view?: ArtView | null
  strokes?: StoredStroke[]
}

const client = activityClient<ArtView, ArtMove, ArtLoaded>('art', storeView, {
  onEvent: onMove,
  onLoaded({ view, strokes = [] }) {
    // The next turn may have begun while the answer was on its way: it belongs on a clean paper.
    if (view?.turn === useArt.getState().v?.turn) artDoc.set(strokes)
  },
})
export const { apply: applyArtView, load: loadArt, onEvent: onArt } = client

function storeView(view: ArtView | null, previous: ArtView | null): void {
  if (useCall.getState().artOn !== Boolean(view)) useCall.setState({ artOn: Boolean(view) })
  if (!view) {
    artDoc.reset()
    myArtStrokes = []
    padDoc.clear()
    return useArt.setState(OUTSIDE)
  }
  useArt.setState({ v: view, d: localDeadline(view) })
  if (!previous) return

  const { phase } = view
  const isNewPhase = phase !== previous.phase
  if (phase === 'pdraw' && (isNewPhase || view.step !== previous.step)) padDoc.clear()
  if (phase === 'choose' && view.drawerId === myId() && (isNewPhase || view.turn !== previous.turn))
    playCue('cue2', 0.16)
  if (isNewPhase && phase === 'end') playCue('cue3', 0.16)
  if (isNewPhase && (phase === 'write' || phase === 'album')) playCue('cue1', 0.12)
}

function onMove(move: ArtMove, known: Promise<unknown>): void {
  if (move.t === 'feed') return addToFeed(move.item)
  if (move.t === 'clear') myArtStrokes = []
  artDoc.apply(move, known)
}

function addToFeed(item: ArtFeedItem): void {
  // An event may come twice.
  if (useArt.getState().f.some(({ k }) => k === item.k)) return
  if (item.kind === 'hit' && item.u === myId()) playCue('cue3', 0.18)
  else if (item.kind === 'hit') playCue('cue2', 0.1)
  useArt.setState(({ f }) => ({ f: [...f, item].slice(-FEED_MAX) }))
}

export async function openArt(mode?: ArtMode): Promise<void> {
  const view = await client.open(mode && { mode })
  if (mode && view?.phase === 'lobby' && view.hostId === myId() && view.config.mode !== mode)
    await setArtConfig(withMode(mode))
}

export const withMode = (mode: ArtMode) => ({ mode, seconds: ART_DEFAULT_SECONDS[mode] })

export const closeArt = () => client.close()
export const { configure: setArtConfig, start: startArt } = client
export const joinArt = () => client.send('POST', '/join')
/** The user stays to watch. */
export const leaveArt = () => client.send('POST', '/leave')
export const againArt = () => client.send('POST', '/again')
export const pickArt = (choice: number) => client.send('POST', '/pick', { i: choice })
export const hintArt = () => client.send('POST', '/hint')
/** The drawer gives up the word; anybody else votes to skip it. */
export const skipArt = () => client.send('POST', '/skip')
export const sayArt = (text: string) => client.send('POST', '/guess', { text })
export const submitArt = (answer: StepAnswer) => client.send('POST', '/submit', answer)
export const unsubmitArt = () => client.send('POST', '/unsubmit')
export const draftArt = (answer: StepAnswer) => client.quietly('POST', '/draft', answer)
/** Without a chain: the next entry. */
export const albumArt = (chain?: number) => client.send('POST', '/album', { chain })

export const sendArt = (piece: Stroke) => artDoc.send(myId() ?? '', piece, client.draw(piece))
export const artStrokeDone = (id: string): void => void myArtStrokes.push(id)

export function undoArt(): void {
  const id = myArtStrokes.pop()
  if (!id) return
  artDoc.apply({ t: 'undo', id }, client.queue('/undo', { id }))
}

export const clearArt = () => onMove({ t: 'clear' }, client.queue('/clear'))
