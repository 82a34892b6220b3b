import type { RunnerPower } from '../runner-rules.ts'

export interface CorreView {
  seed: number
  round: number
  rounds: number
  phase: 'ready' | 'play' | 'over'
  startAt: number
  racers: string[]
  /** Who is out. */
  dead: string[]
  /** The power spots that anybody has taken. */
  used: number[]
  held: Record<string, RunnerPower>
  /** Until when each is boosted, invincible, or slowed by a shock wave. */
  boost: Record<string, number>
  inv: Record<string, number>
  slow: Record<string, number>
  /** The end of the last racer's minute alone. */
  solo: number | null
  /** Metres so far, and in `over` those of the round. */
  dist: Record<string, number>
  got: Record<string, number>
  /** Metres of the finished rounds. */
  pts: Record<string, number>
}

export type CorreFx =
  /** A shock wave, with those whom it caught. */
  { k: 'onda'; by: string; x: number; to: string[] } | { k: 'poder'; id: string; p: 'boost' | 'inv' }
