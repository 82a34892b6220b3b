import { frameTime, wallTime } from '#core/graphics/frames.ts'
import { api } from '#core/net/api.ts'
import { serverOffset } from '#core/net/server-clock.ts'

/** See `serverOffset`; unknown until the server has told its time. */
let offset: number | undefined

export const isServerTimeKnown = (): boolean => offset !== undefined
/** The time of the worlds, with their day and night. */
export const serverNow = (): number => (offset === undefined ? wallTime() : frameTime() + offset)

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

export function setServerTime(now: number, lateShare?: number): void {
  offset = serverOffset(now, offset, lateShare)
}

/** In a window that stays open for weeks, the two clocks drift apart by seconds. */
const LATE_SHARE = 0.1

let syncing: Promise<void> | undefined

/** Asks for the server's time. It never fails: this computer's own clock will do. */
export function syncServerTime(): Promise<void> {
  syncing ??= api
    .get('/world/clock')
    .then(({ now }) => setServerTime(now, LATE_SHARE))
    .catch(() => {})
    .finally(() => (syncing = undefined))
  return syncing
}
