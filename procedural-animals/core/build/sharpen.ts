/*
 * Thins fins after meshing: vertices near a fin's outline move toward its middle plane, and their
 * normals turn to match. Each vertex takes the nearest fin that asks for this, is measured in that
 * fin's own frame, and comes back changed or as null. Positions and normals are overwritten in
 * place; no vertex reads another, so their order doesn't matter.
 */
import { evalList, FIN, finPolygonDistance, dist, type Primitive } from '../rig/sdf.ts'
import { clamp, smoothstep } from '../scalar.ts'
import { vAdd, vDot, vectorAt, vNormalize, vScale, vSub, type Vec3 } from '../vec.ts'
import type { MergedMesh } from './merge.ts'

/** The mesher's cells round thin edges: presses the mesh flat again toward the outline of fins that ask for it. */
export function sharpenVertices(
  { pos, nrm, lists, nV, regionOf }: Pick<MergedMesh, 'pos' | 'nrm' | 'lists' | 'nV' | 'regionOf'>,
  hOf: readonly number[],
): number {
  let moved = 0
  for (let vertex = 0; vertex < nV; vertex++) {
    const point = vectorAt(pos, vertex)
    const normal = vectorAt(nrm, vertex)
    const sharp = sharpen(point, normal, lists[vertex], hOf[regionOf[vertex]])
    if (!sharp) continue
    pos.set(sharp.point, 3 * vertex)
    nrm.set(sharp.normal, 3 * vertex)
    moved++
  }
  return moved
}

/**
 * The derivative of smoothstep: 0 at both ends and beyond, steepest halfway, where a band 0.01
 * wide gives 1.5 / 0.01 = 150.
 */
function smoothstepSlope(from: number, to: number, x: number): number {
  const r = clamp((x - from) / (to - from), 0, 1)
  return (6 * r * (1 - r)) / (to - from)
}

function sharpen(point: Vec3, normal: Vec3, list: readonly Primitive[], cell: number) {
  const fin = nearestFin(point, list)
  if (!fin?.sharpen) return null
  const { P } = fin
  const { edge, rim = 1 } = fin.sharpen
  const frame = [3, 6, 9].map((at): Vec3 => [P[at], P[at + 1], P[at + 2]])
  const [alongU, alongV, across] = frame
  const [u, v, off] = frame.map((axis) => vDot(vSub(point, [P[0], P[1], P[2]]), axis))
  // Positive inside the outline and negative beyond it, so mesh that bulges past the outline is
  // treated too.
  const depth = -finPolygonDistance(P, u, v)
  const band = fin.sharpen.band * cell
  if (depth >= band) return null
  // Where the fin grows out of the body, its edge is no edge.
  const rest = list.filter(({ type, carve }) => type !== FIN && !carve)
  const free = smoothstep(1.5 * cell, 4 * cell, evalList(rest, ...point))
  if (free < 0.001) return null

  const thinning = free * (1 - edge)
  // With `free` 1 and `edge` 0.2 the outline keeps 0.2 of the offset, so 0.01 becomes 0.002; at
  // `band` it keeps all, which avoids a step.
  const thickness = 1 - thinning * smoothstep(band, 0, depth)
  const taper = thinning * smoothstepSlope(0, band, depth)
  const inward = inwardDirection(P, u, v, 0.25 * cell, alongU, alongV)
  const outside = Math.max(0, -depth)
  const pulled = vAdd(vScale(across, off * (thickness - 1)), vScale(inward, (1 - rim) * outside * free))

  // The inverse transpose of the squash: the part across the fin grows by 1 / `thickness`, and
  // `taper` adds the slope of the thinning.
  const alongFin = vDot(normal, across) / thickness
  let turned = vSub(
    normal,
    vScale(vAdd(vScale(across, thickness - 1), vScale(inward, off * taper)), alongFin),
  )
  if (outside > 0 && rim < 1) {
    const squeeze = 1 - (1 - rim) * free
    turned = vAdd(turned, vScale(inward, vDot(turned, inward) * (1 / squeeze - 1)))
  }
  const offEdge = smoothstep(0.15, 0.7, Math.abs(off) / Math.max(1e-9, P[12]))
  turned = vSub(turned, vScale(across, (1 - offEdge) * vDot(turned, across)))
  return { point: vAdd(point, pulled), normal: vNormalize(turned) }
}

function nearestFin(point: Vec3, list: readonly Primitive[]): Primitive | undefined {
  let least = Infinity
  let nearest: Primitive | undefined
  for (const fin of list) {
    if (fin.type !== FIN || !fin.sharpen || fin.carve) continue
    // Unsigned, so a vertex just inside a fin's surface counts as near as one just outside.
    const distance = Math.abs(dist(fin, ...point))
    if (distance >= least) continue
    least = distance
    nearest = fin
  }
  return nearest
}

function inwardDirection(
  P: Float64Array,
  u: number,
  v: number,
  step: number,
  alongU: Vec3,
  alongV: Vec3,
): Vec3 {
  // Distance falls toward the inside, so the differences point inward; normalizing makes their
  // scale irrelevant.
  const towardU = finPolygonDistance(P, u - step, v) - finPolygonDistance(P, u + step, v)
  const towardV = finPolygonDistance(P, u, v - step) - finPolygonDistance(P, u, v + step)
  return vNormalize(vAdd(vScale(alongU, towardU), vScale(alongV, towardV)))
}
