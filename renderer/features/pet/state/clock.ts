import { frameTime, wallTime } from '#core/graphics/frames.ts'
import { api } from '#core/net/api.ts'

/** The server's clock less one that nobody sets; unknown until an answer has told it. */
let ahead: number | undefined

export const isServerTimeKnown = (): boolean => ahead !== undefined
/** The time of the worlds, with their day and night. */
export const serverNow = (): number => (ahead === undefined ? wallTime() : frameTime() + ahead)

const DAY_MS = 86_400_000

/**
 * By how much this computer's clock is wrong. By days it isn't: no secure connection would come about. Then it is the
 * worlds that were begun at another time (`DEV_WORLD_TIME`).
 */
const clockError = () => {
  const error = serverNow() - wallTime()
  return Math.abs(error) < DAY_MS ? error : 0
}

/**
 * A moment that the server names, on this computer's clock. Where that one is wrong by a minute, challenges would be
 * over before they are seen.
 */
export const localTime = (moment: string): number => Date.parse(moment) - clockError()

/** To compare such moments with. */
export const deadlineNow = (): number => wallTime() + clockError()

export function setServerTime(now: number): void {
  ahead = now - frameTime()
}

/** A slower answer says little about the clock. */
const QUICK_MS = 2000

let syncing: Promise<void> | undefined

/** Asks for the server's time. It never fails: this computer's own clock will do. */
export function syncServerTime(): Promise<void> {
  const askedAt = wallTime()
  syncing ??= api
    .get('/world/clock')
    .then(({ now }) => {
      if (ahead === undefined || wallTime() - askedAt < QUICK_MS) setServerTime(now)
    })
    .catch(() => {})
    .finally(() => (syncing = undefined))
  return syncing
}
