/*
 * Finds how far the resting skin reaches. One function walks the vertices that follow chosen
 * bones, and the class keeps the point with the largest projection on each direction. The
 * coordinates passed to `visit` are the ones `add` takes.
 */
import { Vector3 } from 'three'
import type { AnimalData } from '../animal-data.ts'

/** Calls `visit` for each vertex at rest that these bones move by at least `least`, where its surface shows. */
export function eachSkinVertex(
  { bones, pos, coat, skinIndex, skinWeight }: AnimalData,
  names: readonly string[],
  least: number,
  visit: (x: number, y: number, z: number) => void,
  alsoHidden = false,
): void {
  const counts = bones.map(({ name }) => names.includes(name))
  const vertices = (pos?.length ?? 0) / 3
  // Names without a bone are ignored; if none matches, nothing is visited.
  if (!skinIndex || !skinWeight || !counts.includes(true)) return
  for (let vertex = 0; vertex < vertices; vertex++) {
    if (!alsoHidden && coat && coat[4 * vertex + 3] < 0.5) continue
    let weight = 0
    for (let at = 4 * vertex; at < 4 * vertex + 4; at++) {
      // Weights of the listed bones add up: 0.3 and 0.3 pass a `least` of 0.5 that neither passes
      // alone.
      if (counts[skinIndex[at]]) weight += skinWeight[at]
    }
    if (weight >= least) visit(pos[3 * vertex], pos[3 * vertex + 1], pos[3 * vertex + 2])
  }
}

/** Keeps the farthest point in each direction. */
export class FarthestPoints {
  readonly points: (Vector3 | null)[]
  private readonly reach: number[]
  private readonly directions: readonly Vector3[]

  constructor(directions: readonly Vector3[]) {
    this.directions = directions
    this.points = directions.map(() => null)
    // Lets the first point win even when its projection is negative.
    this.reach = directions.map(() => -Infinity)
  }

  add(x: number, y: number, z: number): void {
    for (let at = 0; at < this.directions.length; at++) {
      const direction = this.directions[at]
      const reach = x * direction.x + y * direction.y + z * direction.z
      if (reach <= this.reach[at]) continue
      this.reach[at] = reach
      this.points[at] = (this.points[at] ?? new Vector3()).set(x, y, z)
    }
  }

  /** Null when some direction has none. */
  all(): Vector3[] | null {
    // The live array and its vectors are handed out, so a later `add` changes them.
    return this.points.every((point) => point !== null) ? this.points : null
  }
}
