import { wallTime } from '#core/graphics/frames.ts'
import { api } from '#core/net/api.ts'

/** By how much the server's clock is ahead; unknown until an answer has told it. */
let ahead: number | undefined

export const isServerTimeKnown = (): boolean => ahead !== undefined
export const serverNow = (): number => wallTime() + (ahead ?? 0)

/**
 * A moment that the server names, on this computer's clock. Where that one is wrong by a minute, challenges would be
 * over before they are seen.
 */
export const localTime = (moment: string): number => Date.parse(moment) - (ahead ?? 0)

export function setServerTime(now: number): void {
  ahead = now - wallTime()
}

/** A slower answer says little about the clock. */
const QUICK_MS = 2000

let syncing: Promise<void> | undefined

/** Asks for the server's time. It never fails: this computer's own clock will do. */
export function syncServerTime(): Promise<void> {
  const askedAt = wallTime()
  syncing ??= api
    .get<{ now: number }>('/world/clock')
    .then(({ now }) => {
      if (ahead === undefined || wallTime() - askedAt < QUICK_MS) setServerTime(now)
    })
    .catch(() => {})
    .finally(() => (syncing = undefined))
  return syncing
}
