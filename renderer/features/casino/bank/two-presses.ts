import { useEffect, useState } from 'react'
import { wallTime } from '#core/graphics/frames.ts'

/** The second press of a double click comes sooner. */
const DOUBLE_CLICK_MS = 400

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
    /** Whether this press can be meant as an answer. */
    isMeant: () => askedAt !== null && wallTime() - askedAt >= DOUBLE_CLICK_MS,
  }
}
