import type { BomberCurse, BomberPowerup } from '../bomber-rules.ts'

/** The characters of a `grid`. Any other one is open floor too. */
export const BOMBER_CELL = { floor: '0', pillar: '1', brick: '2', wall: '3' } as const

/** A closing wall lands so long after its cell's turn. */
export const WALL_FALL_MS = 200

export interface BomberPlayer {
  alive: boolean
  /** Bombs at once, length of their flames, speed-ups taken. */
  b: number
  f: number
  sp: number
  heart: number
  kick: boolean
  glove: boolean
  remote: boolean
  /** Walks through bombs. */
  bpass: boolean
  /** Walks through bricks, until `wu`. */
  wpass: boolean
  wu: number
  /** In force until `cu`. */
  curse: BomberCurse | null
  cu: number
  /** Invulnerable until then. */
  inv: number
}

export interface BomberBomb {
  id: string
  /** The cell that it lies on, or will land on. */
  x: number
  y: number
  /** When it was laid. */
  at: number
  /** Null while it waits for its owner's remote. */
  fuse: number | null
  /** Thrown from there. */
  fly?: { x: number; y: number; at: number; ms: number }
  /** Kicked, and on its way from there to the next cell. */
  slide?: { x: number; y: number; dx: number; dy: number; at: number }
}

/** Cells are numbered row by row; y grows toward the camera. */
export interface BomberView {
  round: number
  rounds: number
  phase: 'ready' | 'play' | 'over'
  w: number
  h: number
  spawns: Record<string, number>
  players: Record<string, BomberPlayer>
  grid: string
  items: [cell: number, power: BomberPowerup][]
  bombs: BomberBomb[]
  /** `c` is the cells in flame, the bomb's own first. */
  blasts: { id: string; c: number[] }[]
  winner: string | null
  /** When the arena starts to close. */
  sdAt: number
  wins: Record<string, number>
  pts: Record<string, number>
}

export const isPillar = (x: number, y: number): boolean => x % 2 === 1 && y % 2 === 1

export const curseOn = ({ curse, cu }: BomberPlayer, now: number): BomberCurse | null =>
  (cu > now && curse) || null
