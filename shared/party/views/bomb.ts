export type BombPhase = 'prep' | 'wait' | 'run' | 'pass' | 'boom'

export interface BombaView {
  phase: BombPhase
  /** The bomb's number, counted on through the whole game. */
  round: number
  /** Of seats and turns. */
  order: string[]
  turn: string | null
  /** Who has just stopped the clock. */
  prev: string | null
  runAt: number
  /** What the clock had run before this turn. */
  acc: number
  /** The fuse time. */
  target: number
  /** Where the victim stopped the clock; null without a stop. */
  last: number | null
  victim: string | null
  lives: Record<string, number>
  /** Lives at the start. */
  max: number
  /** The first to go comes first. */
  out: string[]
}
