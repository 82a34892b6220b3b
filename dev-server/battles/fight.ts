import type { BattleMode, BattlePhase, BattleSummary, SideIndex } from '#shared/battle/records.ts'
import { PET_DUEL_RULES } from '#shared/battle/rules.ts'
import type { BattleState } from './engine/scene.ts'

export interface Fight {
  id: string
  mode: BattleMode
  phase: BattlePhase
  battle: BattleState
  /** Whose pets fight; a creature has nobody. */
  people: readonly [string | undefined, string | undefined]
  watchers: Set<string>
  startsAt: number
  deadline: number
  seq: number
  /** The coins that each side offers; null while it thinks. */
  offers: [number | null, number | null]
  /** Taken from each side when the fight began. */
  stake: number
  itemsUsed: [number, number]
  /** Turns let pass in a row. */
  missed: [number, number]
  results: (BattleSummary | undefined)[]
  stopTimer?: () => void
  /** May change what its person is told, before they are. */
  onEnd?: (fight: Fight) => void
}

export const sideOf = ({ people }: Fight, userId: string): SideIndex | undefined =>
  people[0] === userId ? 0 : people[1] === userId ? 1 : undefined

export const canFlee = ({ mode }: Fight): boolean => mode === 'wild' || mode === 'cave'
export const itemsLeft = ({ itemsUsed }: Fight, side: SideIndex): number =>
  PET_DUEL_RULES.itemsPerBattle - itemsUsed[side]
