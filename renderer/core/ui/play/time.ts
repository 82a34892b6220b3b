import { useEffect, useEffectEvent, useReducer } from 'react'
import { wallTime } from '../../graphics/frames.ts'

const SECONDS_CHECK_MS = 250

/** One timer for each pace, so that what ticks together is drawn together. */
const tickers = new Map<number, { timer: ReturnType<typeof setInterval>; listeners: Set<() => void> }>()

function onEvery(ms: number, listener: () => void): () => void {
  const listeners = tickers.get(ms)?.listeners ?? new Set()
  const timer = tickers.get(ms)?.timer ?? setInterval(() => listeners.forEach((tick) => tick()), ms)
  tickers.set(ms, { timer, listeners })
  listeners.add(listener)
  return () => {
    listeners.delete(listener)
    if (listeners.size) return
    clearInterval(timer)
    tickers.delete(ms)
  }
}

/** Calls the newest `tick` every `ms`; null rests. */
export function useEvery(ms: number | null, tick: () => void): void {
  const onTick = useEffectEvent(tick)
  useEffect(() => (ms === null ? undefined : onEvery(ms, () => onTick())), [ms])
}

/** Where a server lacks a whole area, what is missing never comes. */
const RAREST_RETRY_MS = 300_000

/** Asks again after `ms`, then each time after twice as long; null rests. */
export function useRetry(ms: number | null, ask: () => void): void {
  const onAsk = useEffectEvent(ask)
  useEffect(() => {
    if (ms === null) return
    let wait = ms
    const again = () => {
      onAsk()
      wait = Math.min(wait * 2, RAREST_RETRY_MS)
      timer = setTimeout(again, wait)
    }
    let timer = setTimeout(again, wait)
    return () => clearTimeout(timer)
  }, [ms])
}

/** A plain value that follows from the time. It is looked at every `everyMs`, and redraws only when it has changed. */
export function useTimed<T>(read: (now: number) => T, everyMs: number | null): T {
  const value = read(wallTime())
  const [, redraw] = useReducer((count: number) => count + 1, 0)
  useEvery(everyMs, () => {
    if (!Object.is(read(wallTime()), value)) redraw()
  })
  return value
}

/** Redraws at every tick: for the small component that shows a time, not for a screen. */
export const useNow = (everyMs: number | null = 1000): number => useTimed((now) => now, everyMs)

/** A moment on this computer's clock. */
type Deadline = number | null | undefined

/** Whole seconds, rounded up; 0 without a deadline. */
export const secondsLeft = (deadline: Deadline, now: number): number =>
  deadline ? Math.max(0, Math.ceil((deadline - now) / 1000)) : 0

/** True until the deadline. Nothing ticks after it. */
export function useIsBefore(deadline: Deadline, everyMs = SECONDS_CHECK_MS): boolean {
  const isBefore = (now: number) => secondsLeft(deadline, now) > 0
  return useTimed(isBefore, isBefore(wallTime()) ? everyMs : null)
}

/** Redraws once a second. Nothing ticks after the deadline. */
export function useSecondsLeft(deadline: Deadline): number {
  const left = (now: number) => secondsLeft(deadline, now)
  return useTimed(left, left(wallTime()) ? SECONDS_CHECK_MS : null)
}

/** "1:31" for 90,500 ms. */
export function formatCountdown(ms: number): string {
  const seconds = Math.max(0, Math.ceil(ms / 1000))
  return `${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, '0')}`
}
