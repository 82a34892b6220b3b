/*
 * Measures for each vertex how much of its surrounding triangles a pattern or mark covers, and
 * turns that share into colour. The pattern's share scales its opacity, while the marks' share
 * blends their colour into the tint. Afterwards the distances are overwritten with constants, so
 * coverage has to be measured first.
 */
import { fillVec4, PATTERN_COLOUR } from '../coat-kit.ts'
import { clamp, lerp } from '../scalar.ts'
import type { CoatResult } from '../species.ts'
import type { Rgb } from '../vec.ts'

/** Without fur, a coarse mesh can't draw a pattern's edge: paints pattern and marks into colours, in place. */
export function paintBareMarks(
  coat: CoatResult,
  index: Uint32Array,
  nV: number,
  pos: Float32Array,
  markColor: Rgb,
): void {
  if (coat.pattern) {
    const covered = coverage(coat.pattern, index, nV, pos)
    coat.patternColor ??= fillVec4(nV, PATTERN_COLOUR)
    for (let vertex = 0; vertex < nV; vertex++) {
      // A share up to 0.12 vanishes and one from 0.55 on is full, with a smooth rise between:
      // 0.335 gives one half.
      const s = clamp((covered[vertex] - 0.12) / 0.43, 0, 1)
      coat.patternColor[4 * vertex + 3] *= s * s * (3 - 2 * s)
    }
    // Each vertex now counts as inside, so the opacity alone shapes the pattern.
    coat.pattern.fill(-1)
  }
  if (coat.mark) {
    const covered = coverage(coat.mark, index, nV, pos)
    for (let vertex = 0; vertex < nV; vertex++) {
      for (let channel = 0; channel < 3; channel++) {
        const at = 4 * vertex + channel
        coat.tint[at] = lerp(coat.tint[at], markColor[channel], covered[vertex])
      }
    }
    // Each vertex now counts as outside, as the marks already lie in the tint.
    coat.mark.fill(1)
  }
}

/** How much of the triangles around each vertex a pattern covers, whose value is negative inside. */
function coverage(values: Float32Array, index: Uint32Array, nV: number, pos: Float32Array): Float64Array {
  const coveredArea = new Float64Array(nV)
  const area = new Float64Array(nV)
  const edgeLengths = new Float64Array(nV)
  const edges = new Float64Array(nV)
  const depth = new Float64Array(nV)
  for (let at = 0; at < index.length; at += 3) {
    const [a, b, c] = index.subarray(at, at + 3)
    const abX = pos[3 * b] - pos[3 * a]
    const abY = pos[3 * b + 1] - pos[3 * a + 1]
    const abZ = pos[3 * b + 2] - pos[3 * a + 2]
    const acX = pos[3 * c] - pos[3 * a]
    const acY = pos[3 * c + 1] - pos[3 * a + 1]
    const acZ = pos[3 * c + 2] - pos[3 * a + 2]
    const size =
      Math.sqrt((abY * acZ - abZ * acY) ** 2 + (abZ * acX - abX * acZ) ** 2 + (abX * acY - abY * acX) ** 2) /
      2
    const lengths = Math.sqrt(abX ** 2 + abY ** 2 + abZ ** 2) + Math.sqrt(acX ** 2 + acY ** 2 + acZ ** 2)
    const share = negativeAreaFraction(values[a], values[b], values[c])
    const deepest = Math.max(0, -values[a], -values[b], -values[c])
    for (const corner of [a, b, c]) {
      coveredArea[corner] += size * share
      area[corner] += size
      edgeLengths[corner] += lengths
      edges[corner] += 2
      depth[corner] = Math.max(depth[corner], deepest)
    }
  }
  return area.map((around, vertex) => {
    // A vertex without triangles, or with only flat ones, would divide by zero.
    if (!around) return 0
    const halfEdge = (0.5 * edgeLengths[vertex]) / edges[vertex]
    // Shallow patterns are held back: if the deepest value nearby is half of `halfEdge`, the
    // result is at most 0.25, however much area is covered.
    return Math.min(coveredArea[vertex] / around, Math.min(1, (depth[vertex] / halfEdge) ** 2))
  })
}

/** The share of a triangle on which a value is negative that changes evenly between its corners. */
export function negativeAreaFraction(a: number, b: number, c: number): number {
  // Sorting leaves two mixed cases, in which the zero line cuts off the triangle at its lowest or
  // its highest corner.
  const [low, middle, high] = [a, b, c].toSorted((p, q) => p - q)
  if (low >= 0) return 0
  if (high < 0) return 1
  // The small triangle at the low corner: −1, 1 and 3 give 1 / (−2 × −4) = 1/8.
  if (middle >= 0) return low ** 2 / ((low - middle) * (low - high))
  // The rest after cutting off the high corner: −3, −1 and 1 give 1 − 1 / (4 × 2) = 7/8.
  return 1 - high ** 2 / ((high - low) * (high - middle))
}
