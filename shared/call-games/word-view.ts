import type { WordPower } from './word.ts'

export type WordPhase = 'lobby' | 'choose' | 'play' | 'reveal' | 'end'

export interface WordConfig {
  /** Laps: in each, every player chooses one word. */
  rounds: number
  seconds: number
  /** Whether the powers are on. */
  specials: boolean
}

export interface WordRow {
  /** The guess, in lower case. */
  w: string
  /** A mark for each letter: `g` in its place, `y` at another place, `x` not in the word. */
  m: string
}

export interface WordGrid {
  rows: WordRow[]
  /** Solved, or out of rows. */
  done: boolean
  solved: boolean
}

/** A guesser's grid as the chooser watches it. */
export interface WatchedGrid extends WordGrid {
  id: string
  /** The row being typed, a space for an empty cell, and its cursor. */
  draft: string
  cur: number
}

export interface WordRecapEntry {
  chooserId: string
  /** Null when the chooser passed. */
  word: string | null
  /** The rows that each guesser needed; null for who didn't find it. */
  results: { id: string; rows: number | null }[]
}

export interface WordView {
  channelId: string
  serverTime: number
  endsAt?: number | null
  phase: WordPhase
  /** Scores are told only at the end. */
  players: { id: string; score?: number }[]
  hostId: string
  config: WordConfig
  /** Who chooses in each turn of the whole game. */
  schedule: string[]
  turn: number
  chooserId?: string
  /** Letters of this turn's word. */
  len?: number
  /** For the chooser during `play`, for everybody in `reveal`. */
  word?: string
  /** Absent for who doesn't guess in this turn. */
  mine?: WordGrid
  board?: WatchedGrid[]
  /** The reader's, in the order of use. */
  powers: WordPower[]
  recap?: WordRecapEntry[]
}

/** `POST /word/{channelId}/guess` */
export interface WordGuessAnswer {
  row: WordRow
  done: boolean
  solved: boolean
  word?: string
  power?: WordPower
}

/** `GET /word/{channelId}/ranking` gives a list of them. */
export interface WordRankEntry {
  userId: string
  points: number
  wins: number
  games: number
}

/** What a `WORD` event brings besides views and notes: the row `d` and cursor `c` of the user `u`, or a power `k`. */
export type WordMove =
  | { t: 'type'; u: string; d: string; c: number }
  | { t: 'power'; k: string; from: string }
