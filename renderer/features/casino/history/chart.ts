import type { BetsSummary } from '#shared/casino/records.ts'
import { roundCents } from '#shared/numbers.ts'

/** The chart's box and the plot inside it, in units of its drawing. */
export const CHART = { width: 720, height: 200, left: 48, right: 708, top: 14, bottom: 176 }
const DAY_LABELS = 6
/** Nearer to the last label, another one would run into it. */
const LABEL_ROOM = 72
const TICKS = 4

/** Round values within a range, with 0 among them whenever it lies there. */
export function niceTicks(low: number, high: number): number[] {
  const span = high - low || 1
  const unit = 10 ** Math.floor(Math.log10(span / 3))
  const step = [1, 2, 5, 10].map((factor) => factor * unit).find((one) => span / one <= TICKS)!
  const ticks: number[] = []
  for (let at = Math.ceil(low / step - 1e-9); at * step <= high + 1e-9; at++)
    ticks.push(roundCents(at * step))
  return ticks
}

/** Where each day's sum of all days so far lies. */
export function balanceChart(daily: BetsSummary['daily']) {
  let sum = 0
  const sums = daily.map(({ net }) => (sum = roundCents(sum + net)))
  const [lo, hi] = [Math.min(0, ...sums), Math.max(0, ...sums)]
  const pad = hi === lo ? 1.2 : 0.12 * (hi - lo)
  const [low, high] = [lo - pad, hi + pad]
  const { left, right, top, bottom } = CHART
  const yOf = (value: number) => top + (1 - (value - low) / (high - low)) * (bottom - top)
  const last = daily.length - 1
  const xOf = (at: number) => (last === 0 ? right : left + (at / last) * (right - left))
  const every = Math.max(1, Math.ceil(daily.length / DAY_LABELS))
  return {
    days: daily.map(({ d, net }, at) => ({
      d,
      net,
      sum: sums[at],
      x: xOf(at),
      y: yOf(sums[at]),
      hasLabel: at === last || (at % every === 0 && right - xOf(at) >= LABEL_ROOM),
    })),
    ticks: niceTicks(low, high).map((value) => ({ value, y: yOf(value) })),
    zero: yOf(0),
  }
}
