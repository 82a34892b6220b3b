import { useCallback, useEffect, useState } from 'react'
import { wallTime } from '#core/graphics/frames.ts'

const SHOWN_MS = 3600
const SHORTEST_MS = 50

/** Short texts that go by themselves. A new one takes the place of an old one with its key. */
export function useBubbles() {
  const [bubbles, setBubbles] = useState(new Map<string, { text: string; until: number }>())
  useEffect(() => {
    if (!bubbles.size) return
    const next = Math.min(...[...bubbles.values()].map(({ until }) => until))
    const timer = setTimeout(
      () => setBubbles((held) => new Map([...held].filter(([, { until }]) => until > wallTime()))),
      Math.max(SHORTEST_MS, next - wallTime()),
    )
    return () => clearTimeout(timer)
  }, [bubbles])
  return {
    say: useCallback((key: string, text: string, ms = SHOWN_MS) => {
      setBubbles((held) => new Map(held).set(key, { text, until: wallTime() + ms }))
    }, []),
    bubble: (key: string) => bubbles.get(key)?.text,
  }
}
