import { wallTime } from '#core/graphics/frames.ts'

/**
 * The server's clock less this computer's, by a record that has just come. What a server says can only come late, never
 * early, so the best of the `known` samples stays. Where many come, a `lateShare` of each lets it follow a clock that
 * was set.
 */
export function serverOffset(serverTime: number, known = -Infinity, lateShare = 0): number {
  const sample = serverTime - wallTime()
  // Nothing comes so late: this computer's clock was set.
  if (sample >= known || known - sample > 60_000) return sample
  return known + (sample - known) * lateShare
}
