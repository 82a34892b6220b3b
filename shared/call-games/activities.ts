import type { StoredStroke } from './drawing.ts'

/** The activities that one is inside of, each with a view of its own. Their names are paths and focus keys too. */
export type RoomKind = 'board' | 'art' | 'word' | 'city' | 'party' | 'karaoke'
export type CallActivity = RoomKind | 'music'

/** The activities of a voice channel's call, each with the ids of those who take part. */
export interface CallActs extends Partial<Record<CallActivity, string[]>> {
  channelId: string
  /** The drawing game is a phone chain. */
  fone?: boolean
}

export interface CallActsEvent extends CallActs {
  started?: { kind: CallActivity; userId: string }
}

/** What every activity's view carries. */
export interface ActivityView {
  channelId: string
  /** Absent where nothing runs out. */
  serverTime?: number
}

/** The whiteboard. */
export interface Board extends ActivityView {
  ownerId: string
  blocked: string[]
  strokes: StoredStroke[]
}

export type BoardEvent =
  | { t: 'full'; board: Board | null }
  | { t: 'draw'; s: StoredStroke }
  | { t: 'undo'; u: string; id: string }
  /** Without `u`: everybody's. */
  | { t: 'clear'; u?: string }
