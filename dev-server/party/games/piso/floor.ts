import { type FloorEvent, floorTileAt } from '#shared/party/floor-rules.ts'
import type { PisoView } from '#shared/party/views/floor.ts'

/** One round of the trick floor. */
export interface Floor extends Omit<PisoView, 'round' | 'rounds' | 'marked' | 'mine'> {
  ev: FloorEvent
  /** The events of the coming rounds. */
  bag: FloorEvent[]
  /** Each player's last report. */
  at: Record<string, { x: number; z: number; fell?: boolean }>
  /** How many of a player's steps in this sequence have been counted. */
  seen: Record<string, number>
  /** The tiles that fall in this drop. */
  dropped: number[]
  punchedAt: Record<string, number>
  /** The punch that a guest has yet to feel. */
  shoves: Record<string, { dx: number; dz: number }>
}

export const wordsOf = ({ seq = [] }: Floor): number[] => seq.map(({ w }) => w)

export function carries({ holes, dropped }: Floor, { x, z }: { x: number; z: number }): boolean {
  const tile = floorTileAt(x, z)
  return tile !== null && !holes.includes(tile) && !dropped.includes(tile)
}

export const canMove = ({ phase, ev }: Floor): boolean =>
  phase === 'show' || phase === 'pick' || (phase === 'drop' && ev === 'briga')
