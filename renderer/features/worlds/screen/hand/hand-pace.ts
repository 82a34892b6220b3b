import { frameTime } from '#core/graphics/frames.ts'

/** Between two uses; the server takes no quicker ones. */
const STROKE_MS = 380
const SPARE_MS = 30

/** The hand works at one thing at a time, and at half the speed without energy. */
export function createPace() {
  let last = -Infinity
  let isBusy = false
  const since = () => frameTime() - last
  return {
    isReady: (isTired = false): boolean => !isBusy && since() >= STROKE_MS * (isTired ? 2 : 1) + SPARE_MS,
    /** Since the last use, in milliseconds. */
    since,
    /** It has been used, and rests for so much longer than usual. */
    used: (restMs = 0): void => void (last = frameTime() + restMs),
    /** What is asked for meanwhile is dropped, not kept for later. */
    async during<T>(request: () => Promise<T>): Promise<T> {
      isBusy = true
      try {
        return await request()
      } finally {
        isBusy = false
      }
    },
  }
}

export type Pace = ReturnType<typeof createPace>
