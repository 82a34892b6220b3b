import { useEffect, useState } from 'react'
import { clamp } from '#shared/numbers.ts'
import { dayNightAt, NIGHT_FADE_MS } from '#shared/world/day-night.ts'
import { isServerTimeKnown, serverNow, syncServerTime } from '../state/clock.ts'

const FADE_STEP_MS = 200

/** From 0 by day to 1 by night. It redraws while one turns into the other. */
export function useNightness(): number {
  const [nightness, setNightness] = useState(() => dayNightAt(serverNow()).nightness)
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined
    let gone = false
    function look(): void {
      if (gone) return
      clearTimeout(timer)
      const now = serverNow()
      const { nightness, startedAt, nextAt } = dayNightAt(now)
      setNightness(nightness)
      const isFading = now - startedAt < NIGHT_FADE_MS
      timer = setTimeout(look, isFading ? FADE_STEP_MS : clamp(nextAt - now + 20, FADE_STEP_MS, 60_000))
    }
    look()
    if (!isServerTimeKnown()) void syncServerTime().then(look)
    return () => {
      gone = true
      clearTimeout(timer)
    }
  }, [])
  return nightness
}
