import type { ElementId } from '#shared/battle/elements.ts'
import type { BattleView } from '#shared/battle/records.ts'
import type { HitAnswer } from '../farm/answers.ts'
import type { FarmState } from '../farm/state.ts'
import type { WorldRoom } from '../room.ts'

/** To a blow at a rock. */
export interface CaveHit extends HitAnswer {
  /** The ladder was under it. */
  ladder?: boolean
  /** A creature attacks. */
  battle?: BattleView
  /** It attacks a pet that can't fight. */
  fainted?: boolean
}

/** A boss that rises before its challenger. */
export interface RisingBoss {
  id: ElementId
  /** The bits of its variant. */
  v: number
  line: string
  battleId: string
}

/** To a change of floor. */
export interface CaveTravel {
  state: FarmState
  room?: WorldRoom
  boss?: RisingBoss
}
