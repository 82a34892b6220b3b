import { frameTime, wallTime } from '#core/graphics/frames.ts'

/**
 * The server's clock less `frameTime()`, which nobody sets, by a record that has just come. What a server says can only
 * come late, never early, so the best of the `known` samples stays. Where many come, a `lateShare` of each lets it follow
 * a clock that runs slow. A server that tells no time goes by this computer's.
 */
export function serverOffset(serverTime = wallTime(), known = -Infinity, lateShare = 0): number {
  const sample = serverTime - frameTime()
  // Nothing comes so late: the server's clock was set.
  if (sample >= known || known - sample > 60_000) return sample
  return known + (sample - known) * lateShare
}

/** A moment on the server's clock as this computer's shows it now. */
export const localMoment = (moment: number, offset: number): number =>
  wallTime() + moment - (frameTime() + offset)
