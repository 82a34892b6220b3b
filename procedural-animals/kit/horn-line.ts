import { clamp } from '../core/scalar.ts'
import { vDot, vLength, vScale, vSub, type Vec3 } from '../core/vec.ts'

/** How many segments of a horn's middle line, with a fraction, lie between its root and the place nearest to a point. */
export function placeOnHorn(line: readonly Vec3[], point: Vec3): number {
  let nearest = Infinity
  let found = 0
  for (let i = 0; i < line.length - 1; i++) {
    const way = vSub(line[i + 1], line[i])
    const off = vSub(point, line[i])
    const share = clamp(vDot(off, way) / vDot(way, way), 0, 1)
    const away = vLength(vSub(off, vScale(way, share)))
    if (away >= nearest) continue
    nearest = away
    found = i + share
  }
  return found
}
