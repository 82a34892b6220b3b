import { isHairy } from '../coat-kit.ts'
import { MinHeap } from '../min-heap.ts'

/** Fur may grow longer by `slope` metres per metre; more steeply where it is longer than `free`. */
export const FUR_SLOPE_DEFAULTS = { slope: 1, free: 0.025 }

interface SlopeOptions {
  slope?: number
  free?: number
  /** A slope for each vertex; 0 never shortens it. */
  perVertex?: ArrayLike<number> | null
}

/** Shortens hair, in place, where it would stick out of its surroundings. */
export function shortenFurOnSlopes(
  furLen: Float32Array | undefined,
  pos: Float32Array,
  index: Uint32Array,
  nV: number,
  tint: Float32Array,
  { slope = FUR_SLOPE_DEFAULTS.slope, free = FUR_SLOPE_DEFAULTS.free, perVertex }: SlopeOptions = {},
): { shortened: number; maxCut: number } {
  if (!furLen || !(slope > 0) || !(free > 0)) return { shortened: 0, maxCut: 0 }
  const before = furLen.slice(0, nV)
  const grows = (vertex: number) => vertex < nV && before[vertex] > 0 && isHairy(tint[4 * vertex + 3])
  const rates = Float64Array.from(before, (length, vertex) => {
    const own = perVertex ? perVertex[vertex] : slope
    return own > 0 ? own * Math.max(1, length / free) : 0
  })
  const { starts, ends } = edgesBetween(index, nV, grows)
  const edgeLength = (a: number, b: number) =>
    Math.sqrt(
      (pos[3 * a] - pos[3 * b]) ** 2 +
        (pos[3 * a + 1] - pos[3 * b + 1]) ** 2 +
        (pos[3 * a + 2] - pos[3 * b + 2]) ** 2,
    )

  // As in a search for the shortest way: the shortest hair is final, and limits its neighbours.
  const waiting = new MinHeap()
  for (let vertex = 0; vertex < nV; vertex++) if (grows(vertex)) waiting.push(furLen[vertex], vertex)
  const final = new Uint8Array(nV)
  for (let vertex = waiting.pop(); vertex >= 0; vertex = waiting.pop()) {
    if (final[vertex]) continue
    final[vertex] = 1
    for (let at = starts[vertex]; at < starts[vertex + 1]; at++) {
      const other = ends[at]
      if (final[other] || !rates[other]) continue
      const longest = furLen[vertex] + rates[other] * edgeLength(vertex, other)
      if (longest >= furLen[other]) continue
      furLen[other] = longest
      waiting.push(longest, other)
    }
  }
  const cuts = before.map((length, vertex) => length - furLen[vertex])
  return {
    shortened: cuts.filter((cut) => cut > 1e-4).length,
    maxCut: cuts.reduce((most, cut) => Math.max(most, cut), 0),
  }
}

/** The neighbours of vertex v stand in `ends` from `starts[v]` up to `starts[v + 1]`. */
function edgesBetween(index: Uint32Array, nV: number, takesPart: (vertex: number) => boolean) {
  const starts = new Uint32Array(nV + 1)
  const eachEdge = (visit: (from: number, to: number) => void) => {
    for (let at = 0; at < index.length; at++) {
      const from = index[at]
      const to = index[at % 3 === 2 ? at - 2 : at + 1]
      if (!takesPart(from) || !takesPart(to)) continue
      visit(from, to)
      visit(to, from)
    }
  }
  eachEdge((from) => starts[from + 1]++)
  for (let vertex = 0; vertex < nV; vertex++) starts[vertex + 1] += starts[vertex]
  const ends = new Uint32Array(starts[nV])
  const next = starts.slice()
  eachEdge((from, to) => (ends[next[from]++] = to))
  return { starts, ends }
}
