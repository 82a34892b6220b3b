import { type MouseEvent, useEffect, useState } from 'react'
import { wallTime } from '#core/graphics/frames.ts'

/** The second of two quick presses comes sooner. */
const QUICK_MS = 400

/** For a purchase that one press asks for and another confirms. `lastsMs` is how long the question stands. */
export function useTwoPresses(lastsMs?: number) {
  const [askedAt, setAskedAt] = useState<number | null>(null)
  useEffect(() => {
    if (askedAt === null || lastsMs === undefined) return
    const timer = setTimeout(() => setAskedAt(null), lastsMs)
    return () => clearTimeout(timer)
  }, [askedAt, lastsMs])
  return {
    isAsked: askedAt !== null,
    ask: () => setAskedAt(wallTime()),
    drop: () => setAskedAt(null),
    /** Whether this press can be meant as an answer. The rest of a double or triple click has read no question. */
    isMeant: ({ detail }: MouseEvent) => askedAt !== null && detail < 2 && wallTime() - askedAt >= QUICK_MS,
  }
}
