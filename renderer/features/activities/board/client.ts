import { myId } from '#core/session/store.ts'
import { createStore } from '#core/state/store.ts'
import type { Board, BoardEvent } from '#shared/call-games/activities.ts'
import type { Stroke } from '#shared/call-games/drawing.ts'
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

function store(board: Board | null): void {
  const { strokes = [], ...record } = board ?? {}
  useBoard.setState({ b: board && (record as Omit<Board, 'strokes'>), blockedSet: new Set(board?.blocked) })
  if (board) boardDoc.set(strokes)
  else boardDoc.reset()
  myBoardStrokes = myBoardStrokes.filter((id) => boardDoc.get(myId() ?? '', id))
}

function onEvent(event: BoardEvent, known: Promise<unknown>): void {
  if (event.t === 'full') return client.apply(event.board)
  boardDoc.apply(event, known)
  if (event.t === 'clear' && (!event.u || event.u === myId())) myBoardStrokes = []
}

const client = activityClient<Board, BoardEvent>('board', store, { onEvent, field: 'board' })

export const { close: closeBoard, onEvent: onBoard } = client
export const openBoard = () => client.open()
export const sendBoardStroke = (piece: Stroke) => boardDoc.send(myId() ?? '', piece, client.draw(piece))

export function rememberMyStroke(id: string): void {
  myBoardStrokes = [...myBoardStrokes, id].slice(-UNDO_STEPS)
}

export function undoBoard(): void {
  const id = myBoardStrokes.pop()
  if (!id) return
  boardDoc.apply({ t: 'undo', u: myId() ?? '', id }, client.queue('/undo', { id }))
}

/** Without a user the server decides: everything for the owner, their own strokes for the others. */
export const clearBoard = (userId?: string) => client.send('POST', '/clear', { userId })

export const blockBoardUser = (userId: string, blocked: boolean) =>
  client.send('PUT', '/block', { userId, blocked })
