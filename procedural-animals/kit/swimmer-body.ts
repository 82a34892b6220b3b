import { dist, type Primitive } from '../core/rig/sdf.ts'
import { spineName } from '../core/rig/swimmer-rig.ts'
import { clamp } from '../core/scalar.ts'
import type { Vec3 } from '../core/vec.ts'

/** Where the outline of a fish passes: `u` runs from the snout (0) backward, the rest is measured from its axis. */
export type Station = readonly [u: number, top: number, bottom: number, halfWidth: number]

/** A smooth curve through the stations. The snout is rounded off. */
export function profileOf(stations: readonly Station[]) {
  const sample = (column: 1 | 2 | 3) => (u: number) => {
    const last = stations.length - 1
    if (u <= stations[0][0]) return stations[0][column] * Math.sqrt(Math.max(0, u) / stations[0][0])
    if (u >= stations[last][0]) return stations[last][column]
    let at = 0
    while (at < last - 1 && u > stations[at + 1][0]) at++
    const value = (row: number) => stations[clamp(row, 0, last)][column]
    const t = (u - stations[at][0]) / (stations[at + 1][0] - stations[at][0])
    return clampedCatmullRom(value(at - 1), value(at), value(at + 1), value(at + 2), t)
  }
  const widest = (column: 1 | 2 | 3) => Math.max(...stations.map((station) => station[column]))
  return {
    top: sample(1),
    bottom: sample(2),
    halfWidth: sample(3),
    largest: { top: widest(1), bottom: widest(2), halfWidth: widest(3) },
  }
}

/** From `b` to `c`, which it hardly leaves however far away `a` and `d` are. */
export function clampedCatmullRom(a: number, b: number, c: number, d: number, t: number): number {
  const smooth =
    0.5 * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t)
  const slack = Math.abs(c - b) / 4
  return clamp(smooth, Math.min(b, c) - slack, Math.max(b, c) + slack)
}

type Point = readonly [x: number, y: number]

/** A closed outline, grown by a distance. Sharp corners grow by it too, not by more. */
export function offsetPolygon(outline: readonly Point[], distance: number): Point[] {
  const count = outline.length
  const next = (at: number) => outline[(at + 1) % count]
  const area = outline.reduce((sum, [x, y], at) => sum + x * next(at)[1] - next(at)[0] * y, 0)
  const outward = area > 0 ? 1 : -1
  const normals = outline.map(([x, y], at) => {
    const [dx, dy] = [next(at)[0] - x, next(at)[1] - y]
    const length = Math.sqrt(dx * dx + dy * dy) || 1
    return [(dy * outward) / length, (-dx * outward) / length]
  })
  return outline.map(([x, y], at) => {
    const before = normals[(at + count - 1) % count]
    const [nx, ny] = [before[0] + normals[at][0], before[1] + normals[at][1]]
    const length = Math.sqrt(nx * nx + ny * ny) || 1
    return [x + (nx * distance) / length, y + (ny * distance) / length]
  })
}

interface Spine {
  /** Where it begins and ends, as shares of the body. */
  from: number
  to: number
  segments: number
}

/** The bone of an evenly divided spine that carries what lies at `u`. */
export const spineBoneAt = ({ from, to, segments }: Spine, u: number): string =>
  spineName(clamp(Math.floor(((u - from) / (to - from)) * segments), 0, segments - 1))

/** What cut the surface within `reach` of a point, such as a mouth, and how far away its edge is. */
export function nearestCut(
  list: readonly Primitive[],
  point: Vec3,
  reach: number,
): { cut: Primitive | null; distance: number } {
  let cut: Primitive | null = null
  let distance = reach
  for (const prim of list) {
    const away = prim.carve ? Math.abs(dist(prim, ...point)) : Infinity
    if (away >= distance) continue
    distance = away
    cut = prim
  }
  return { cut, distance }
}
