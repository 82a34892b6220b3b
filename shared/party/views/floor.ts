import type { FloorEvent, FloorWind } from '../floor-rules.ts'

export type FloorPhase = 'ready' | 'show' | 'pick' | 'mark' | 'drop' | 'over'

/** The colour that a word names, and the one that it is written in. */
export interface FloorWord {
  w: number
  i: number
}

export const UNLIT = -1
/** The chosen tiles begin to fall so long after the others. */
export const FLOOR_CUTS_AFTER_MS = 850

/** Colours are indices of `FLOOR_COLORS`. */
export interface PisoView {
  phase: FloorPhase
  round: number
  rounds: number
  /** From 1; 0 before the round's first word. */
  turn: number
  roundAt: number
  ev?: FloorEvent | null
  /** The round's players, with their first tiles. */
  spawns: Record<string, number>
  alive: string[]
  /** Tiles that are gone for the rest of the round. */
  holes: number[]
  /** By tile, its colour. */
  tiles?: number[]
  word?: number | null
  ink?: number | null
  word2?: number | null
  ink2?: number | null
  seq?: FloorWord[]
  wind?: FloorWind | null
  /** Who falls in this drop, and from where. */
  out: string[]
  spots: Record<string, { x: number; z: number }>
  /** The chosen tiles in the order of their fall, and who chose which. */
  cuts: number[]
  marks: Record<string, number>
  /** Who has chosen, and the reader's own choice. */
  marked: string[]
  mine: number | null
  /** Colours of the sequence done. */
  prog: Record<string, number>
  /** Turns survived. */
  surv: Record<string, number>
}

/** A punch; `to` is whom it hit. */
export interface PisoFx {
  k: 'soco'
  by: string
  to?: string
  dx: number
  dz: number
}
