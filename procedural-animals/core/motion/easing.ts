import { clamp, lerp, smoothstep, TAU } from '../scalar.ts'

/** Metres per second squared. */
export const GRAVITY = 9.81

/** The part after the point, also of negative numbers: 0 up to 1. */
export const fract = (x: number): number => x - Math.floor(x)

/** The short way from phase `a` to phase `b`, in cycles: above −0.5, up to 0.5. */
export function phaseDelta(a: number, b: number): number {
  const d = fract(b - a)
  return d > 0.5 ? d - 1 : d
}

/** The short way from angle `a` to angle `b`: −π to π. */
export function angleDelta(a: number, b: number): number {
  const d = (b - a) % TAU
  return d > Math.PI ? d - TAU : d < -Math.PI ? d + TAU : d
}

/** How far an action of `duration` has faded in and not yet out at `t`, from 0 to 1. */
export function envelope(t: number, duration: number, fadeIn: number, fadeOut: number): number {
  if (t <= 0) return 0
  const still = duration === Infinity ? 1 : 1 - smoothstep(duration - fadeOut, duration, t)
  return Math.min(smoothstep(0, fadeIn, t), still)
}

/** Where `x` is after `dt` on its way to `target`, whose distance falls to a third in each `tau` seconds. */
export const approach = (x: number, target: number, dt: number, tau: number): number =>
  x + (target - x) * (1 - Math.exp(-dt / tau))

/** Like `smoothstep` from 0 to 1, but it also starts and ends without a jolt. */
export function smootherstep(x: number): number {
  const t = clamp(x, 0, 1)
  return t * t * t * (t * (6 * t - 15) + 10)
}

/** Rises from `a` to `b` and falls until `c`. */
export const bump = (x: number, a: number, b: number, c: number): number => plateau(x, a, b, b, c)

/** Rises from `a` to `b`, stays 1 and falls from `c` to `d`. */
export const plateau = (x: number, a: number, b: number, c: number, d: number): number =>
  smoothstep(a, b, x) * (1 - smoothstep(c, d, x))

/** The curve from `a` to `b` that leaves and arrives with the given slopes, at `t` from 0 to 1. */
export function hermite(a: number, slopeA: number, b: number, slopeB: number, t: number): number {
  const t2 = t * t
  const t3 = t2 * t
  return (2 * t3 - 3 * t2 + 1) * a + (t3 - 2 * t2 + t) * slopeA + (3 * t2 - 2 * t3) * b + (t3 - t2) * slopeB
}

/** `max(x, 0)` with its corner rounded over from −`width` to `width`. */
export function softHinge(x: number, width: number): number {
  return x >= width ? x : x <= -width ? 0 : (x + width) ** 2 / (4 * width)
}

/** `x`, which bends off `knee` before `cap` and never reaches it. */
export function softCap(x: number, cap: number, knee: number): number {
  const start = cap - knee
  return x < start ? x : cap - knee * Math.exp((start - x) / knee)
}

/**
 * Two bones from a root to a target `distance` away: the cosine at the root between the first bone and the line
 * to the target. The middle joint lies `first` × cosine along that line and `first` × sine beside it.
 */
export const rootCosine = (first: number, second: number, distance: number): number =>
  clamp((first * first + distance * distance - second * second) / (2 * first * distance), -1, 1)

/** Critically damped: it reaches its target without swinging past it, however long the step is. */
export class CriticalSpring {
  x: number
  v = 0

  constructor(x = 0) {
    this.x = x
  }

  /** `omega`: how fast, per second. */
  step(target: number, omega: number, dt: number): number {
    const pull = omega * omega * dt
    this.v = (this.v + pull * (target - this.x)) / (1 + omega * dt) ** 2
    this.x += dt * this.v
    return this.x
  }

  reset(x: number): void {
    this.x = x
    this.v = 0
  }
}

/** A generator of numbers between 0 and 1, neither included. */
export function xorshift32(seed: number): () => number {
  let state = seed >>> 0 || 1
  return () => {
    state ^= state << 13
    state ^= state >>> 17
    state ^= state << 5
    return (state >>> 0) / 2 ** 32
  }
}

/** The row below `x` among rows that rise by `key`; the one after it is above. The last two serve beyond the end. */
export function rowBelow<Row>(rows: readonly Row[], x: number, key: (row: Row) => number): number {
  let row = 0
  while (row < rows.length - 2 && x > key(rows[row + 1])) row++
  return row
}

/** How far `x` has come from row `a` to row `b`, eased. */
const rowBlend = (a: number, b: number, x: number): number => (a === b ? 0 : smoothstep(a, b, x))

const speedOf = ({ v }: { v: number }) => v
const around = { a: { v: 0 }, b: { v: 0 }, t: 0 }

/** The gaits between which a speed lies, and how far it is from the first to the second. To be read at once. */
export function gaitsAround<Row extends { v: number }>(rows: readonly Row[], v: number) {
  const at = rowBelow(rows, v, speedOf)
  around.a = rows[at]
  around.b = rows[Math.min(at + 1, rows.length - 1)]
  around.t = rowBlend(around.a.v, around.b.v, v)
  return around as { readonly a: Row; readonly b: Row; readonly t: number }
}

/** The short way between two phases, `t` from 0 to 1. */
export const blendPhase = (a: number, b: number, t: number): number => fract(a + phaseDelta(a, b) * t)

const firstColumn = (row: readonly number[]) => row[0]

/** Rows of [x, …values], rising by x: writes the values at `x`, eased between rows and held beyond them. */
export function sampleCurve<Out extends number[]>(
  rows: readonly (readonly number[])[],
  x: number,
  out: Out,
): Out {
  const at = rowBelow(rows, x, firstColumn)
  const a = rows[at]
  const b = rows[Math.min(at + 1, rows.length - 1)]
  const t = rowBlend(a[0], b[0], x)
  for (let column = 1; column < a.length; column++) out[column - 1] = lerp(a[column], b[column], t)
  return out
}
