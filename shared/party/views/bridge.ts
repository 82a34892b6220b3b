export interface PonteView {
  phase: 'ready' | 'play' | 'over'
  round: number
  rounds: number
  seed: number
  /** The lamps' cycle counts from here. */
  startAt: number
  /** The round's players, with their places on the start pad. */
  spawns: Record<string, number>
  /** In the order of arrival. */
  done: string[]
  /** Points of this round, and of the game so far. */
  got: Record<string, number>
  pts: Record<string, number>
  falls: Record<string, number>
}
