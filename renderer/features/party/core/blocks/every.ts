export interface Beat {
  /** Counts the frame's seconds off. True at the first frame, and then once in each period. */
  due: (dt: number) => boolean
  /** The next one comes after so many milliseconds; without them, after a whole period. */
  restart: (ms?: number) => void
}

/** The pace of poses and reports. */
export function every(periodMs: number): Beat {
  let leftMs = 0
  return {
    due(dt) {
      if ((leftMs -= dt * 1000) > 0) return false
      leftMs = periodMs
      return true
    },
    restart: (ms = periodMs) => void (leftMs = ms),
  }
}
