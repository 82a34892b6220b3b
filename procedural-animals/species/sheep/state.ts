import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { stateOf } from '../../kit/behaviour.ts'
import { newEarFlicks } from '../../kit/habits.ts'
import type { SheepParams } from './variation.ts'

/** Times in seconds. */
function newSheepState(engine: QuadrupedEngine) {
  widenTrunk(engine)
  const { rand } = engine
  return {
    /** Whether it is in the mood to chew the cud and for how long, and how much it does, 0 to 1. */
    chews: rand() < 0.5,
    moodT: 6 + 10 * rand(),
    cud: 0,
    /** Of the jaw, in radians. */
    chewPhase: 0,
    chewSide: 0,
    ears: newEarFlicks(rand),
    /** To the next flick of the tail, since the last one began, and its size. */
    tailT: 1 + 3 * rand(),
    tailAge: 9,
    tailSize: 0.6,
    nextAct: 3 + 5 * rand(),
    /** Where a charging ram goes, whatever it was told. */
    steer: null as { speed: number; heading: number } | null,
    /** Metres. */
    udderLift: 0,
  }
}

export type SheepState = ReturnType<typeof newSheepState>
export const stateOfSheep = stateOf(newSheepState)

/** A woolly trunk is thicker than the shorn one that the motion table knows. */
function widenTrunk({ cfg, params }: QuadrupedEngine): void {
  const { wool, heavy } = params as SheepParams
  if (wool <= 0) return
  for (const section of [cfg.chest, cfg.mid, cfg.pelvis, cfg.rump]) {
    section.hh += 0.62 * wool * cfg.s
    section.hw += (1.2 * wool + (wool > 0.02 ? 0.02 : 0)) * cfg.s
    section.hw *= 1 + 0.06 * heavy
  }
}
