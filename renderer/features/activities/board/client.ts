import { myId } from '#core/session/store.ts'
import { createStore } from '#core/state/store.ts'
import { wallTime } from '#core/graphics/frames.ts'
import type { Board, BoardEvent } from '#shared/call-games/activities.ts'
import type { StoredStroke, Stroke } from '#shared/call-games/drawing.ts'
import { StrokeDoc } from '../drawing/stroke-doc.ts'
import { activityClient } from '../rooms/client.ts'

const UNDO_STEPS = 200

interface BoardState {
  /** Null while the user is not on the whiteboard. Its strokes are in `boardDoc`. */
  b: Omit<Board, 'strokes'> | null
  blockedSet: ReadonlySet<string>
}

export const useBoard = createStore<BoardState>(() => ({ b: null, blockedSet: new Set() }))
export const boardDoc = new StrokeDoc()
/** What the user can undo, the oldest first. */
let myBoardStrokes: string[] = []

/** A whole board may be this old when it comes, and lack what was drawn since. */
const BOARD_AGE_MS = 30_000
/** By author and stroke: when its last piece came or arrived; Infinity while one is on its way. */
const drawnAt = new Map<string, number>()
const keyOf = ({ u, id }: { u: string; id: string }) => `${u}:${id}`

/** The strokes of a board, with what it could not know yet. */
function upToDate({ strokes, blocked }: Board): StoredStroke[] {
  const since = wallTime() - BOARD_AGE_MS
  for (const [key, at] of drawnAt) if (at < since) drawnAt.delete(key)
  const all = new Map(strokes.map((stroke) => [keyOf(stroke), stroke]))
  for (const held of boardDoc.all()) {
    const key = keyOf(held)
    const isLonger = held.p.length > (all.get(key)?.p.length ?? 0)
    if (drawnAt.has(key) && isLonger && !blocked.includes(held.u)) all.set(key, held)
  }
  return [...all.values()]
}

function store(board: Board | null): void {
  const { strokes: _strokes, ...record } = board ?? {}
  const strokes = board ? upToDate(board) : []
  useBoard.setState({ b: board && (record as Omit<Board, 'strokes'>), blockedSet: new Set(board?.blocked) })
  boardDoc.set(strokes)
  myBoardStrokes = myBoardStrokes.filter((id) => boardDoc.get(myId() ?? '', id))
}

function onEvent(event: BoardEvent): void {
  if (event.t === 'full') return client.apply(event.board)
  if (!useBoard.getState().b) return
  if (event.t === 'draw') {
    drawnAt.set(keyOf(event.s), wallTime())
    boardDoc.add(event.s)
  }
  if (event.t === 'undo') boardDoc.remove(event.u, event.id)
  else if (event.t === 'clear') {
    boardDoc.clear(event.u)
    if (!event.u || event.u === myId()) myBoardStrokes = []
  }
}

const client = activityClient<Board, BoardEvent>('board', store, { onEvent, field: 'board' })

export const { close: closeBoard, onEvent: onBoard } = client
export const openBoard = () => client.open()
export function sendBoardStroke(piece: Stroke): void {
  const key = keyOf({ u: myId() ?? '', id: piece.id })
  drawnAt.set(key, Infinity)
  void client.draw(piece).then(() => drawnAt.set(key, wallTime()))
}

export function rememberMyStroke(id: string): void {
  myBoardStrokes = [...myBoardStrokes, id].slice(-UNDO_STEPS)
}

export function undoBoard(): void {
  const id = myBoardStrokes.pop()
  if (!id) return
  boardDoc.remove(myId() ?? '', id)
  void client.queue('/undo', { id })
}

/** Without a user the server decides: everything for the owner, their own strokes for the others. */
export const clearBoard = (userId?: string) => client.send('POST', '/clear', { userId })

export const blockBoardUser = (userId: string, blocked: boolean) =>
  client.send('PUT', '/block', { userId, blocked })
