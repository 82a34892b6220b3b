import { CellGrid } from '../cell-grid.ts'
import { smoothstep } from '../scalar.ts'
import type { CoatContext } from '../species.ts'
import { vAdd, vDot, vectorAt, vLength, vScale, vSub, type Vec3 } from '../vec.ts'
import type { SkinWeights } from './skin-weights.ts'

/**
 * Lets the body's skin move with the head's where one mesh fades into the other; otherwise the neck tears
 * open when the head turns. `distance` is metres from the seam toward the head, `band` half the fade's width.
 * @returns how many vertices changed.
 */
export function blendSeamWeights(
  { pos, index, regionOf, regionNames, weights, nV }: CoatContext,
  distance: (x: number, y: number, z: number) => number,
  band: number,
): number {
  const body = regionNames.indexOf('body')
  const head = regionNames.indexOf('head')
  if (body < 0 || head < 0) return 0
  const reach = band + 0.008
  const place = (vertex: number) => vectorAt(pos, vertex)

  const triangles = new CellGrid<Triangle>(0.004)
  for (let at = 0; at < index.length; at += 3) {
    const corners = [index[at], index[at + 1], index[at + 2]] as const
    if (corners.some((vertex) => vertex >= nV || regionOf[vertex] !== head)) continue
    const places = [place(corners[0]), place(corners[1]), place(corners[2])] as const
    if (Math.abs(distance(...places[0])) > reach + 0.006) continue
    triangles.add({ corners, places }, ...vScale(places.reduce(vAdd), 1 / 3))
  }

  const before = { skinIndex: weights.skinIndex.slice(), skinWeight: weights.skinWeight.slice() }
  let changed = 0
  for (let vertex = 0; vertex < nV; vertex++) {
    if (regionOf[vertex] !== body) continue
    const point = place(vertex)
    const toHead = distance(...point)
    if (Math.abs(toHead) > reach) continue
    const share = toHead > -band ? 1 : smoothstep(-reach, -band, toHead)
    const nearest = share > 0 && nearestTriangle(triangles.near(...point), point, 0.004)
    if (!nearest) continue
    const bones: BoneShares = new Map()
    addWeights(bones, before, vertex, 1 - share)
    nearest.corners.forEach((corner, at) => addWeights(bones, before, corner, share * nearest.shares[at]))
    bindVertex(weights, vertex, bones)
    changed++
  }
  return changed
}

/** By a bone's number. */
export type BoneShares = Map<number, number>
type Bindings = Pick<SkinWeights, 'skinIndex' | 'skinWeight'>

/** Adds a part of what moves a vertex. */
export function addWeights(
  bones: BoneShares,
  { skinIndex, skinWeight }: Bindings,
  vertex: number,
  part: number,
): void {
  for (let slot = 4 * vertex; slot < 4 * vertex + 4; slot++) {
    const weight = part * skinWeight[slot]
    if (weight > 0) bones.set(skinIndex[slot], (bones.get(skinIndex[slot]) ?? 0) + weight)
  }
}

/** Binds a vertex to the strongest four; shares up to `least` don't count. */
export function bindVertex(
  { skinIndex, skinWeight }: Bindings,
  vertex: number,
  bones: BoneShares,
  least = 0,
): void {
  const strongest = Array.from(bones)
    .filter(([, weight]) => weight > least)
    .toSorted(([, a], [, b]) => b - a)
    .slice(0, 4)
  const sum = strongest.reduce((total, [, weight]) => total + weight, 0)
  for (let slot = 0; slot < 4; slot++) {
    const [bone, weight] = strongest[slot] ?? [0, 0]
    skinIndex[4 * vertex + slot] = bone
    skinWeight[4 * vertex + slot] = weight / sum
  }
}

export interface Triangle {
  corners: readonly [number, number, number]
  places: readonly [Vec3, Vec3, Vec3]
}

/** Within some metres, with the shares of its corners. */
export function nearestTriangle(triangles: Iterable<Triangle>, point: Vec3, reach: number) {
  let least = reach
  let found: (Triangle & { shares: Vec3 }) | undefined
  for (const triangle of triangles) {
    const { d, u, v, w } = closestPointOnTriangle(point, ...triangle.places)
    if (!(d < least)) continue
    least = d
    found = { ...triangle, shares: [u, v, w] }
  }
  return found
}

/** The distance to a triangle, and the shares of a, b and c in its closest point. NaN for one without an area. */
export function closestPointOnTriangle(p: Vec3, a: Vec3, b: Vec3, c: Vec3) {
  const [u, v, w] = closestShares(p, a, b, c)
  const closest = [vScale(a, u), vScale(b, v), vScale(c, w)].reduce(vAdd)
  return { d: vLength(vSub(p, closest)), u, v, w }
}

function closestShares(p: Vec3, a: Vec3, b: Vec3, c: Vec3): Vec3 {
  const ab = vSub(b, a)
  const ac = vSub(c, a)
  const alongAb = [a, b, c].map((corner) => vDot(ab, vSub(p, corner)))
  const alongAc = [a, b, c].map((corner) => vDot(ac, vSub(p, corner)))
  if (alongAb[0] <= 0 && alongAc[0] <= 0) return [1, 0, 0]
  if (alongAb[1] >= 0 && alongAc[1] <= alongAb[1]) return [0, 1, 0]
  if (alongAc[2] >= 0 && alongAb[2] <= alongAc[2]) return [0, 0, 1]
  const beyondAb = alongAb[0] * alongAc[1] - alongAb[1] * alongAc[0]
  if (beyondAb <= 0 && alongAb[0] >= 0 && alongAb[1] <= 0) {
    const t = alongAb[0] / (alongAb[0] - alongAb[1])
    return [1 - t, t, 0]
  }
  const beyondAc = alongAb[2] * alongAc[0] - alongAb[0] * alongAc[2]
  if (beyondAc <= 0 && alongAc[0] >= 0 && alongAc[2] <= 0) {
    const t = alongAc[0] / (alongAc[0] - alongAc[2])
    return [1 - t, 0, t]
  }
  const beyondBc = alongAb[1] * alongAc[2] - alongAb[2] * alongAc[1]
  const fromB = alongAc[1] - alongAb[1]
  const fromC = alongAb[2] - alongAc[2]
  if (beyondBc <= 0 && fromB >= 0 && fromC >= 0) {
    const t = fromB / (fromB + fromC)
    return [0, 1 - t, t]
  }
  const area = beyondAb + beyondAc + beyondBc
  return [beyondBc / area, beyondAc / area, beyondAb / area]
}
