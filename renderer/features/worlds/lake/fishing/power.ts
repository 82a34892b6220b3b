import { frameTime } from '#core/graphics/frames.ts'
import { clamp } from '#shared/numbers.ts'

/** A shorter press casts nothing. */
const ARM_MS = 1000
/** From no power to full, or back. */
const SWING_MS = 1100

/** From 0 to 1, when releasing begins to cast. */
export const armProgress = (start: number): number => clamp((frameTime() - start) / ARM_MS, 0, 1)

/** From 0 to 1 and back again, for as long as the button is held. */
export function castPower(start: number): number {
  const legs = (frameTime() - start - ARM_MS) / SWING_MS
  if (legs < 0) return 0
  const leg = legs % 2
  return leg < 1 ? leg : 2 - leg
}
