import { useEffect, useReducer } from 'react'

/** Draws a clock again four times a second while it runs. */
export function useTicker(on: boolean): void {
  const [, tick] = useReducer((count: number) => count + 1, 0)
  useEffect(() => {
    if (!on) return
    const timer = setInterval(tick, 250)
    return () => clearInterval(timer)
  }, [on])
}
