import { round1 } from '#shared/numbers.ts'
import type { Point, Polygon } from '../geometry.ts'
import { valueNoise } from '../noise.ts'

/** An ellipse with an uneven outline; the phase says where it bulges. */
export const blob = (
  x: number,
  y: number,
  rx: number,
  ry: number,
  phase: number,
  wobble = 0.08,
  corners = 32,
): Polygon =>
  Array.from({ length: corners }, (_, i) => {
    const angle = (2 * Math.PI * i) / corners
    const swell = 1 + wobble * (0.6 * Math.sin(3 * angle + phase) + 0.4 * Math.sin(5 * angle + 1.7 * phase))
    return { x: round1(x + Math.cos(angle) * rx * swell), y: round1(y + Math.sin(angle) * ry * swell) }
  })

export const roundBlob = (x: number, y: number, radius: number, phase: number): Polygon =>
  blob(x, y, radius, radius, phase, 0.06, 20)

/** A river's outline around its centre line. */
export function ribbon(line: readonly Point[], width: number): Polygon {
  const bank = (side: number) =>
    line.map((point, i) => {
      const [before, after] = [line[i - 1] ?? point, line[i + 1] ?? point]
      const [dx, dy] = [after.x - before.x, after.y - before.y]
      const length = Math.hypot(dx, dy) || 1
      const out = side * (width / 2) * (0.85 + 0.3 * valueNoise(0.9 * i, 3.1))
      return { x: point.x - (dy / length) * out, y: point.y + (dx / length) * out }
    })
  return [...bank(1), ...bank(-1).reverse()]
}

const catmullRom = (before: number, from: number, to: number, after: number, t: number) =>
  0.5 *
  (2 * from +
    (to - before) * t +
    (2 * before - 5 * from + 4 * to - after) * t ** 2 +
    (3 * from - before - 3 * to + after) * t ** 3)

/** A curve through the points, with `steps` points for each stretch between two. */
export function smoothPath(line: readonly Point[], steps = 6): Point[] {
  const stretches = line.slice(1).flatMap((to, i) => {
    const from = line[i]
    const [before, after] = [line[i - 1] ?? from, line[i + 2] ?? to]
    return Array.from({ length: steps }, (_, step) => ({
      x: catmullRom(before.x, from.x, to.x, after.x, step / steps),
      y: catmullRom(before.y, from.y, to.y, after.y, step / steps),
    }))
  })
  return [...stretches, ...line.slice(-1)]
}
