/*
 * Measures the gap between two surfaces that cross-fade, and derives from it how deep the fading
 * one should sink. Triangles in the fading band go into a grid; vertices near the middle of the
 * fade then look along their normals for a triangle of another surface. The sorted gaps give the
 * statistics.
 */
import { CellGrid } from '../cell-grid.ts'
import { vAdd, vCross, vDot, vectorAt, vScale, vSub, type Vec3 } from '../vec.ts'
import type { MergedMesh } from './merge.ts'

/** How far apart two overlapping surfaces lie where one takes over from the other. Metres. */
export interface SeamStats {
  /** How deep the fading one must sink to vanish under the other. */
  sink: number
  max: number
  /**
   * The gap at 99 % of the sorted list, so that a few outliers do not set the sink.
   */
  p99: number
  /**
   * How many vertices found a partner; with 0 the gaps count as 0.
   */
  samples: number
  /** The cell size along the seam. */
  hBand: number
}

interface Triangle {
  corners: readonly [Vec3, Vec3, Vec3]
  /**
   * One fade for each corner, in the order of `corners`.
   */
  fades: Vec3
  surface: number
}

export function seamSinkStats(
  mesh: Pick<MergedMesh, 'pos' | 'nrm' | 'index' | 'nV' | 'fade' | 'regionOf' | 'patchOf' | 'hOf'>,
): SeamStats {
  const { pos, nrm, index, nV, fade, regionOf, patchOf, hOf } = mesh
  const place = (vertex: number) => vectorAt(pos, vertex)
  // Gives a region's patch a number apart from its coarse mesh: region 3 has 6 outside patches and
  // 7 inside.
  const surfaceOf = (vertex: number) => 2 * regionOf[vertex] + patchOf[vertex]

  const band: Triangle[] = []
  let hBand = 0
  for (let at = 0; at < index.length; at += 3) {
    const [a, b, c] = index.subarray(at, at + 3)
    // Drops triangles that are wholly hidden or wholly shown; one with fades 0, 0 and 0.5 stays.
    if (Math.max(fade[a], fade[b], fade[c]) <= 0.02 || Math.min(fade[a], fade[b], fade[c]) >= 0.98) continue
    hBand = Math.max(hBand, hOf[regionOf[a]])
    band.push({
      corners: [place(a), place(b), place(c)],
      fades: [fade[a], fade[b], fade[c]],
      surface: surfaceOf(a),
    })
  }
  // No triangle is fading, so there is no seam to measure.
  if (!(hBand > 0)) return { sink: 0, max: 0, p99: 0, samples: 0, hBand: 0 }

  const reach = 0.75 * hBand
  const grid = new CellGrid<Triangle>(Math.max(reach, 0.004))
  for (const triangle of band) {
    const along = (pick: (...values: number[]) => number) =>
      [0, 1, 2].map((axis) => pick(...triangle.corners.map((corner) => corner[axis]))) as unknown as Vec3
    grid.addBox(triangle, along(Math.min), along(Math.max))
  }

  const gaps: number[] = []
  for (let vertex = 0; vertex < nV; vertex++) {
    // Near the middle of the fade both surfaces are clearly present.
    if (fade[vertex] <= 0.3 || fade[vertex] >= 0.7) continue
    const normal = vectorAt(nrm, vertex)
    const gap = gapAlong(place(vertex), normal, fade[vertex], surfaceOf(vertex), grid, reach)
    if (gap < Infinity) gaps.push(gap)
  }
  gaps.sort((a, b) => a - b)
  // Of 200 gaps this takes index 198. An empty list gives index -1, hence the 0.
  const p99 = gaps[Math.min(gaps.length - 1, Math.floor(0.99 * gaps.length))] ?? 0
  // Keeps `sink` between a tenth and four tenths of a cell: with `hBand` 0.01 and `p99` 0.002 it
  // is 0.003, within 0.001 to 0.004.
  return {
    sink: Math.min(0.4 * hBand, Math.max(0.1 * hBand, 1.5 * p99)),
    max: gaps.at(-1) ?? 0,
    p99,
    samples: gaps.length,
    hBand,
  }
}

/** The distance along a vertex' normal to the surface that takes over there. */
function gapAlong(
  point: Vec3,
  normal: Vec3,
  fade: number,
  surface: number,
  grid: CellGrid<Triangle>,
  reach: number,
): number {
  // Neighbouring steps often hit the same cell, so the set keeps each triangle once.
  const near = new Set<Triangle>()
  // Nine points from -reach to +reach, since the other surface may lie on either side.
  for (let step = -4; step <= 4; step++) {
    for (const triangle of grid.at(...vAdd(point, vScale(normal, (step / 4) * reach)))) near.add(triangle)
  }
  let least = Infinity
  for (const triangle of near) {
    if (triangle.surface === surface) continue
    // A vertex with fade 0.4 accepts a crossing whose fade is between 0.3 and 0.9.
    const hit = crossing(point, normal, triangle)
    // Only the other side of this cross-fade: there both fades sum to 1.
    if (!hit || hit.away > reach || hit.away >= least || Math.abs(hit.fade + fade - 1) > 0.3) continue
    least = hit.away
  }
  return least
}

/** Where a line crosses a triangle. */
function crossing(point: Vec3, direction: Vec3, { corners: [a, b, c], fades }: Triangle) {
  const ab = vSub(b, a)
  const ac = vSub(c, a)
  const across = vCross(direction, ac)
  const determinant = vDot(ab, across)
  // The line runs almost parallel to the triangle, or the triangle has no area; dividing would
  // blow up.
  if (Math.abs(determinant) < 1e-14) return null
  const from = vSub(point, a)
  const v = vDot(from, across) / determinant
  const turned = vCross(from, ab)
  const w = vDot(direction, turned) / determinant
  if (v < 0 || w < 0 || v + w > 1) return null
  // `v` and `w` weigh corners b and c, and a gets the rest. `away` counts in lengths of
  // `direction`, so it is in metres only for a unit normal.
  return { away: Math.abs(vDot(ac, turned) / determinant), fade: vDot([1 - v - w, v, w], fades) }
}
