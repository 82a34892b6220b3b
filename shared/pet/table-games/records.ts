import type { PetActionResult } from '../records.ts'
import type { TableGameDifficulty, TableGameId, VersusGameId } from './games.ts'

/** Against the machine, the person is 1 and moves first. */
export type Side = 1 | 2
/** 0 is nobody's. */
export type Owner = 0 | Side

export const DRAW = 3
/** 0 while undecided. */
export type Winner = Owner | typeof DRAW

export const otherSide = (side: Side): Side => (side === 1 ? 2 : 1)

export const countOwned = (owners: readonly Owner[], side: Side): number =>
  owners.filter((owner) => owner === side).length

export function whoOwnsMore(owners: readonly Owner[]): Winner {
  const lead = countOwned(owners, 1) - countOwned(owners, 2)
  return lead === 0 ? DRAW : lead > 0 ? 1 : 2
}

export interface BoardState {
  /** Cells or boxes, row by row from the top. */
  board: Owner[]
  /** The drawn edges of "pontinhos". */
  lines?: string[]
  turn: Side
  winner?: Winner
}

/** A cell, a column or an edge. */
export type Move = number | string

/** A game against the machine, in the games tab or on a visit. */
export interface TableGameSession {
  id: string
  game: TableGameId
  difficulty: TableGameDifficulty
}

export interface TableGameReward extends PetActionResult {
  /** The XP that games may give is used up for now. */
  xpCapped?: boolean
  /** What the other pet of a visit has won. */
  opponentXp?: number
}

export interface DuelInvite {
  id: string
  fromName: string
  game: VersusGameId
  expiresAt: string
}

export interface DuelMatch {
  id: string
  game: VersusGameId
  /** Side 1, then side 2. */
  players: string[]
  names: string[]
  status: 'playing' | 'done'
  state: BoardState
  leftBy?: string
}

/** `PET_PVP` */
export type DuelEvent =
  | { kind: 'invite'; invite: DuelInvite }
  | { kind: 'declined'; byName: string }
  | { kind: 'match'; match: DuelMatch }

/** Tells which of two states of one match is the later. */
export const movesMade = ({ board, lines }: BoardState): number =>
  lines?.length ?? board.filter(Boolean).length
