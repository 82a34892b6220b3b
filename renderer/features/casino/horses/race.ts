// How the horses run. The order is the server's; every screen works out the same race from its seed.
import { RUNNERS } from '#shared/casino/horses.ts'
import { mulberry32 } from '#shared/random.ts'

interface Wave {
  a: number
  w: number
  ph: number
}

/** Of one horse. */
export interface RaceCurve {
  /** Seconds after the start. */
  finish: number
  /** How long it takes to get going, as a share of the race. */
  tau: number
  waves: Wave[]
}

/** By lane. The order of the draws is part of the rule. */
export function raceCurves(seed: number, order: readonly number[]): RaceCurve[] {
  const draw = mulberry32(seed)
  let time = 13.4 + 1.4 * draw()
  const finishes = new Map<number, number>()
  for (const lane of order) {
    finishes.set(lane, time)
    time += 0.14 + 0.6 * draw()
  }
  const wave = (): Wave => {
    const a = 0.006 + 0.007 * draw()
    const w = (2 * Math.PI) / (4 + 5 * draw())
    return { a, w, ph: 6.28 * draw() }
  }
  return Array.from({ length: RUNNERS }, (_, lane) => {
    const tau = 0.04 + 0.16 * draw()
    return { finish: finishes.get(lane)!, tau, waves: [wave(), wave(), wave()] }
  })
}

/** From 0 at the start to 1 at the line, and a little beyond it. */
export function raceProgress({ finish, tau, waves }: RaceCurve, t: number): number {
  if (t <= 0) return 0
  if (t >= finish) return 1 + 0.06 * (1 - Math.exp(-(t - finish) / 1.2))
  const n = t / finish
  const g = (x: number) => x - tau * (1 - Math.exp(-x / tau))
  // They overtake each other on the way, and not at its ends.
  const surge = Math.sin(Math.PI * n) * waves.reduce((sum, { a, w, ph }) => sum + a * Math.sin(w * t + ph), 0)
  return Math.max(0, g(n) / g(1) + surge)
}

/** The lanes, the foremost first. */
export const standings = (progress: readonly number[]): number[] =>
  progress.map((_, lane) => lane).toSorted((a, b) => progress[b] - progress[a] || a - b)
