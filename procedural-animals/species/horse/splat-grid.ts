/*
 * Smooths values held by scattered vertices, and measures the surface each vertex stands for.
 * SplatGrid shares every added value among the nodes of a regular grid, blurs the grid, and then
 * reads averages at any point. Calls must come in that order: add, one blur, read. A weight
 * travels with the values through each step, and dividing by it at the end turns sums into
 * averages.
 */
import type { CoatContext } from '../../core/species.ts'
import { vCross, vectorAt, vLength, vSub, type Vec3 } from '../../core/vec.ts'

/** Averages what vertices hold over the space around them, whichever mesh they belong to. */
export class SplatGrid {
  readonly #low: Vec3
  readonly #cell: number
  readonly #counts: Vec3
  readonly #channels: number
  #nodes: Float64Array

  /** Covers the given points and a margin around them; `sigma` is how far the average reaches. */
  constructor(points: readonly Vec3[], sigma: number, margin: number, channels: number) {
    // Reads the first point for its start, so the list must not be empty.
    const edge = (axis: number, pick: (...along: number[]) => number) =>
      points.reduce((most, point) => pick(most, point[axis]), points[0][axis])
    const span = (axis: number) => edge(axis, Math.max) - edge(axis, Math.min) + 2 * margin
    this.#cell = sigma / 2
    this.#low = [edge(0, Math.min) - margin, edge(1, Math.min) - margin, edge(2, Math.min) - margin]
    // The two spare nodes let the farthest point still have a neighbour on each side. A span of 1
    // with cells of 0.05 gives 22 nodes, and #around accepts positions up to 20.
    const count = (axis: number) => Math.ceil(span(axis) / this.#cell) + 2
    this.#counts = [count(0), count(1), count(2)]
    // The last channel of each node holds the weight.
    this.#channels = channels + 1
    this.#nodes = new Float64Array(this.#counts[0] * this.#counts[1] * this.#counts[2] * this.#channels)
  }

  add(point: Vec3, values: readonly number[], weight: number): void {
    // Written this way round, the test also turns away NaN.
    if (!(weight > 0)) return
    this.#around(point, (node, share) => {
      const part = share * weight
      // Values must be as many as the channels given to the constructor, since one more would land
      // in the weight.
      values.forEach((value, channel) => (this.#nodes[node + channel] += part * value))
      this.#nodes[node + this.#channels - 1] += part
    })
  }

  /** Spreads all that was added. */
  blur(): void {
    // Two cells are a sigma, and three sigmas matter.
    const kernel = Array.from({ length: 13 }, (_, i) => Math.exp(-0.5 * ((i - 6) / 2) ** 2))
    const [nx, ny] = this.#counts
    const strides = [1, nx, nx * ny]
    // A Gaussian can be spread along one axis after another, which takes 3 * 13 steps per node
    // where a full cube would take 2197. The kernel does not add up to 1, but values and weight
    // grow alike and read divides that out. A second call would widen the average.
    strides.forEach((stride, axis) => this.#blurAlong(stride, this.#counts[axis], kernel))
  }

  /** The average around a point; nothing where nothing was added, or outside. */
  read(point: Vec3): number[] | null {
    const sums = Array.from({ length: this.#channels }, () => 0)
    this.#around(point, (node, share) => {
      for (let channel = 0; channel < this.#channels; channel++) {
        sums[channel] += share * this.#nodes[node + channel]
      }
    })
    const weight = sums.pop()!
    return weight > 1e-9 ? sums.map((sum) => sum / weight) : null
  }

  #blurAlong(stride: number, count: number, kernel: readonly number[]): void {
    const from = this.#nodes
    // Spreads into a fresh array, because nodes changed in place would be spread again.
    const spread = new Float64Array(from.length)
    const channels = this.#channels
    for (let node = 0; node < from.length / channels; node++) {
      if (!from[node * channels + channels - 1]) continue
      // The node's place along this axis, which keeps the spread from running over into the next
      // row. With a stride of 10 and 8 nodes, node 137 is at 13 % 8 = 5.
      const at = Math.floor(node / stride) % count
      for (let step = -6; step <= 6; step++) {
        if (at + step < 0 || at + step >= count) continue
        const to = (node + step * stride) * channels
        for (let channel = 0; channel < channels; channel++) {
          spread[to + channel] += kernel[step + 6] * from[node * channels + channel]
        }
      }
    }
    this.#nodes = spread
  }

  /** The eight nodes around a point, with their shares. */
  #around(point: Vec3, visit: (node: number, share: number) => void): void {
    const [x, y, z] = vSub(point, this.#low).map((away) => away / this.#cell)
    const [nx, ny, nz] = this.#counts
    // A point outside is skipped without an error: add loses it and read returns null.
    if (x < 0 || y < 0 || z < 0 || x > nx - 2 || y > ny - 2 || z > nz - 2) return
    const [i, j, k] = [Math.floor(x), Math.floor(y), Math.floor(z)]
    for (let corner = 0; corner < 8; corner++) {
      const [di, dj, dk] = [corner & 1, (corner >> 1) & 1, corner >> 2]
      // For a point 0.3 of the way between two nodes this gives 0.7 to the near one and 0.3 to the
      // far one on that axis. The eight shares add up to 1.
      const share = Math.abs(1 - di - x + i) * Math.abs(1 - dj - y + j) * Math.abs(1 - dk - z + k)
      visit((((k + dk) * ny + j + dj) * nx + i + di) * this.#channels, share)
    }
  }
}

/** How much surface each vertex shows, in square metres. */
export function shownAreas({ pos, index, nV, fade }: CoatContext): Float64Array {
  const areas = new Float64Array(nV)
  for (let at = 0; at < index.length; at += 3) {
    const [a, b, c] = [0, 1, 2].map((corner) => vectorAt(pos, index[at + corner]))
    // The cross product is twice the triangle's area, so a sixth of it is one corner's third.
    const third = vLength(vCross(vSub(b, a), vSub(c, a))) / 6
    for (let corner = at; corner < at + 3; corner++) areas[index[corner]] += third
  }
  // Where meshes overlap, a vertex counts only as far as its fade lets it show.
  return areas.map((area, vertex) => area * fade[vertex])
}
