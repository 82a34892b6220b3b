import { useEffect, useState } from 'react'
import { wallTime } from '#core/graphics/frames.ts'
import { api } from '#core/net/api.ts'
import { clamp } from '#shared/numbers.ts'
import { dayNightAt, NIGHT_FADE_MS } from '#shared/world/day-night.ts'

const FADE_STEP_MS = 200

/** By how much the server's clock is ahead; unknown until an answer has told it. */
let ahead: number | undefined

export const serverNow = (): number => wallTime() + (ahead ?? 0)

export function setServerTime(now: number): void {
  ahead = now - wallTime()
}

let syncing: Promise<void> | undefined

/** Asks for the server's time. It never fails: this computer's own clock will do. */
export function syncWorldClock(): Promise<void> {
  syncing ??= api
    .get<{ now: number }>('/world/clock')
    .then(({ now }) => setServerTime(now))
    .catch(() => {})
    .finally(() => (syncing = undefined))
  return syncing
}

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
    if (ahead === undefined) void syncWorldClock().then(look)
    return () => {
      gone = true
      clearTimeout(timer)
    }
  }, [])
  return nightness
}
