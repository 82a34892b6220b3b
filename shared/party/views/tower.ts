import type { TowerItemId } from '../tower-rules.ts'

export interface TowerPoint {
  x: number
  y: number
  z: number
}

/** Its point is the ground under it. */
export interface TowerBox extends TowerPoint {
  id: string
  /** A player dropped it. */
  d?: boolean
}

/** What an item has left on the course. */
export interface TowerMark extends TowerPoint {
  id: string
  k: Extract<TowerItemId, 'banana' | 'trampolim' | 'portal' | 'fumaca'>
  by: string
  /** A portal's other end, and when it vanishes; without the other end, by when that must be placed. */
  pair?: string
  until?: number
  /** Where a smoke bomb was thrown from, and when it lands. */
  o?: TowerPoint
  t0?: number
}

/** An item, and the uses that are left of it. */
export interface TowerHeld {
  k: TowerItemId
  n: number
}

export interface TowerView {
  seed?: number
  /** The players, each with the number of their spawn. */
  spawns: Record<string, number>
  round: number
  rounds: number
  phase: 'ready' | 'play'
  /** Of `play`. */
  startAt: number
  boxes: TowerBox[]
  marks: TowerMark[]
  held: Record<string, TowerHeld | undefined>
  /** Until when each is confused, and shielded. */
  conf: Record<string, number>
  shield: Record<string, number>
  /** Who stands on the top, and since when. */
  on: Record<string, number>
  /** Milliseconds on the top, without the stay that still goes on. */
  score: Record<string, number>
  /** Overtime. */
  ot?: boolean
}

/** A punch, the spring glove or a shot, along `dx` and `dz`. `to` is who was hit; `b`: their shield took it. */
export interface TowerBlow {
  k: 'soco' | 'luva' | 'tiro'
  by: string
  to?: string
  dx: number
  dz: number
  b?: boolean
}

export interface AnvilDrop {
  x: number
  z: number
  /** Of the impact. */
  at: number
}

export type TowerFx =
  | TowerBlow
  | { k: 'pega'; id: string; item: TowerItemId }
  | { k: 'bigorna'; by: string; drops: AnvilDrop[] }
  | { k: 'slip'; id: string; b?: boolean }
  | { k: 'confuso'; by: string }
  | { k: 'pula'; id: string; mark: string }
