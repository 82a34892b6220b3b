import { hermite } from '../easing.ts'
import { lerp } from '../../scalar.ts'

/** Samples of the way that a head has come, oldest first; its body lies on it. Places and distances in metres. */
export class BodyPath {
  count = 0
  /** Counts changes. */
  version = 0
  /** Which stretch the last `sample` found, counted from the oldest. */
  hit = 0
  private first = 0
  private readonly x: Float64Array
  private readonly y: Float64Array
  private readonly z: Float64Array
  /** Distance along the path. */
  private readonly s: Float64Array

  constructor(capacity: number) {
    this.x = new Float64Array(capacity)
    this.y = new Float64Array(capacity)
    this.z = new Float64Array(capacity)
    this.s = new Float64Array(capacity)
  }

  /** How far along the path the head is. */
  get end(): number {
    return this.s[this.first + this.count - 1]
  }

  clear(): void {
    this.first = this.count = 0
    this.version++
  }

  push(x: number, y: number, z: number, s: number): void {
    const { x: xs, first, count } = this
    if (first + count === xs.length) {
      const kept = Math.floor(count / 2)
      for (const values of [xs, this.y, this.z, this.s]) {
        values.copyWithin(0, first + count - kept, first + count)
      }
      this.first = 0
      this.count = kept
    }
    this.write(this.first + this.count++, x, y, z, s)
  }

  /** Brings the head to a point. A sample stays behind whenever it has come a `step` further. */
  lead(x: number, y: number, z: number, step: number): void {
    const last = this.first + this.count - 1
    const moved = this.distance(last, x, y, z)
    if (moved < 1e-9) return
    const fromLast = this.distance(last - 1, x, y, z)
    if (fromLast >= step) this.push(x, y, z, this.s[last] + moved)
    else this.write(last, x, y, z, this.s[last - 1] + fromLast)
  }

  /** The point at a distance along the path. `hint`: a stretch near it, from an earlier `hit`. */
  sample<Out extends { set(x: number, y: number, z: number): unknown }>(s: number, out: Out, hint = -1): Out {
    const { first, count } = this
    const oldest = first
    const newest = first + count - 1
    this.hit = 0
    if (s <= this.s[oldest]) {
      const t = (s - this.s[oldest]) / this.span(oldest, oldest + 1)
      out.set(
        lerp(this.x[oldest], this.x[oldest + 1], t),
        lerp(this.y[oldest], this.y[oldest + 1], t),
        lerp(this.z[oldest], this.z[oldest + 1], t),
      )
      return out
    }
    if (s >= this.s[newest]) {
      this.hit = count - 2
      out.set(this.x[newest], this.y[newest], this.z[newest])
      return out
    }
    this.hit = this.find(s, hint)
    const at = first + this.hit
    const t = (s - this.s[at]) / this.span(at, at + 1)
    out.set(this.curve(this.x, at, t), this.curve(this.y, at, t), this.curve(this.z, at, t))
    return out
  }

  private write(at: number, x: number, y: number, z: number, s: number): void {
    this.x[at] = x
    this.y[at] = y
    this.z[at] = z
    this.s[at] = s
    this.version++
  }

  private distance(at: number, x: number, y: number, z: number): number {
    return Math.sqrt((x - this.x[at]) ** 2 + (y - this.y[at]) ** 2 + (z - this.z[at]) ** 2)
  }

  private span(from: number, to: number): number {
    return this.s[to] - this.s[from] || 1e-9
  }

  private find(s: number, hint: number): number {
    const { s: values, first, count } = this
    let low = 0
    if (hint >= 0 && hint < count - 1) {
      low = hint
      while (low > 0 && values[first + low] > s) low--
      while (low < count - 2 && values[first + low + 1] <= s) low++
      return low
    }
    let high = count - 1
    while (high - low > 1) {
      const middle = (low + high) >> 1
      if (values[first + middle] <= s) low = middle
      else high = middle
    }
    return low
  }

  private curve(values: Float64Array, at: number, t: number): number {
    const before = Math.max(at - 1, this.first)
    const after = Math.min(at + 2, this.first + this.count - 1)
    const span = this.span(at, at + 1)
    const slope = (span * (values[at + 1] - values[before])) / this.span(before, at + 1)
    const nextSlope = (span * (values[after] - values[at])) / this.span(at, after)
    return hermite(values[at], slope, values[at + 1], nextSlope, t)
  }
}
