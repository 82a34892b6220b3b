import { PARTY_RULES } from '../rules.ts'
import type { Arrangement, RoomProp } from './room-props.ts'

export type CrimePhase = 'prep' | 'look' | 'hide' | 'guess' | 'reveal'

/** A detective who put everything back. */
export const CRIME_FULL_POINTS = 2 * PARTY_RULES.CRIME_SWAPS

export interface CrimeView {
  phase: CrimePhase
  round: number
  rounds: number
  villain: string
  /** By piece number. */
  items: RoomProp[]
  /** What the reader may see; in the reveal, how it was at first. */
  board?: Arrangement
  /** The villain's pairs of places. Until the reveal only the villain gets them. */
  swaps?: [number, number][]
  /** By detective, the exchanges used. */
  moves?: Record<string, number>
  /** The places that the reader has put right, and how many each detective has. */
  ok?: number[]
  oks?: Record<string, number>
  /** In the reveal: as the reader left it. */
  mine?: Arrangement
  res?: Record<string, number>
  totals: Record<string, number>
}
