import { evalList, type Primitive } from '../../core/rig/sdf.ts'
import type { Vec3 } from '../../core/vec.ts'

/** How far out a body's surface lies, on a way that starts inside and is at most `reach` long. */
export function wayToSurface(
  shapes: readonly Primitive[],
  reach: number,
  pointAt: (way: number) => Vec3,
): number {
  let inside = 0
  let outside = reach
  for (let halving = 0; halving < 30; halving++) {
    const middle = (inside + outside) / 2
    if (evalList(shapes, ...pointAt(middle)) < 0) inside = middle
    else outside = middle
  }
  return (inside + outside) / 2
}
