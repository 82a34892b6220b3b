/*
 * Evens out fur length and comb direction where trunk, neck and head meet. Distances over the mesh
 * from the border vertices pick out a band, and repeated averaging with furry neighbours then
 * mixes the values inside it. The results go straight into the caller's `furLen` and `comb`, so
 * both must already be painted.
 */
import { lerp } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vDot, vectorAt, vLength, vNormalize, vScale, vSub } from '../../core/vec.ts'
import { isFur, type CarnivorePlace } from '../../kit/carnivore-coat.ts'
import type { CoatArrays } from '../../kit/paint.ts'
import { distancesOverMesh, edgeLength } from './mesh-distance.ts'
import { headCellFor } from './regions.ts'

/** How far from a border fur and its direction even out, in metres. */
const REACH = 0.035
const SMOOTHED = 0.9 * REACH

/** Lets the fur of head, neck and trunk pass into each other. */
export function blendBorders(
  context: CoatContext,
  places: readonly CarnivorePlace[],
  arrays: Pick<CoatArrays, 'furLen' | 'comb' | 'tint'>,
): void {
  const { nrm, Q, weights } = context
  const { furLen, comb } = arrays
  const blends = places.map(({ zone }) => zone === 'trunk' || zone === 'neck' || zone === 'head')
  const atBorder = (vertex: number) =>
    blends[vertex] &&
    weights.neighbors[vertex].some((other) => blends[other] && places[other].zone !== places[vertex].zone)
  const seeds = new Map(places.flatMap((_, vertex) => (atBorder(vertex) ? [[vertex, 0] as const] : [])))
  // Only steps onto trunk, neck or head are allowed, so the band does not spread over ears, jaw or
  // tail.
  const distances = distancesOverMesh(context, seeds, REACH, (_, to) => blends[to])

  /** Its furry neighbours with their weights, which sum to 1. */
  const around = (vertex: number) => {
    // Furry neighbours outside the band count too; they keep their own values and so hold its edge
    // in place.
    const others = weights.neighbors[vertex].filter((other) => isFur(arrays, other))
    const near = others.map((other) => 1 / Math.max(0.0005, edgeLength(context, vertex, other)))
    const sum = near.reduce((total, weight) => total + weight, 0)
    return { vertex, others, shares: near.map((weight) => weight / sum) }
  }
  const smoothed = places.flatMap((_, vertex) =>
    distances[vertex] < SMOOTHED && isFur(arrays, vertex) ? [around(vertex)] : [],
  )
  // A vertex without furry neighbours has no shares, and averaging would pull its fur and comb
  // towards zero.
  const moving = smoothed.filter(({ others }) => others.length)
  const values = new Float64Array(4 * moving.length)
  // Values travel one edge per pass, so finer cells need quadratically more: 0.005 gives 32
  // passes, while 0.002 would give 200 and is held to 160.
  const passes = Math.min(160, Math.ceil(2 * (0.02 / headCellFor(Q)) ** 2))
  for (let pass = 0; pass < passes; pass++) {
    moving.forEach(({ vertex, others, shares }, at) => {
      let fur = 0
      let x = 0
      let y = 0
      let z = 0
      for (let i = 0; i < others.length; i++) {
        const other = others[i]
        fur += shares[i] * furLen[other]
        x += shares[i] * comb[3 * other]
        y += shares[i] * comb[3 * other + 1]
        z += shares[i] * comb[3 * other + 2]
      }
      values[4 * at] = lerp(furLen[vertex], fur, 0.5)
      values[4 * at + 1] = lerp(comb[3 * vertex], x, 0.5)
      values[4 * at + 2] = lerp(comb[3 * vertex + 1], y, 0.5)
      values[4 * at + 3] = lerp(comb[3 * vertex + 2], z, 0.5)
    })
    // Written back only once the whole pass is worked out, so the result does not depend on the
    // order of the vertices.
    moving.forEach(({ vertex }, at) => {
      furLen[vertex] = values[4 * at]
      comb.set(values.subarray(4 * at + 1, 4 * at + 4), 3 * vertex)
    })
  }
  // Averaging tilts and shortens the comb, so it is laid back into the skin at unit length. A
  // vector almost along the normal has no direction there and stays as averaged.
  for (const { vertex } of moving) {
    const normal = vectorAt(nrm, vertex)
    const way = vectorAt(comb, vertex)
    const along = vSub(way, vScale(normal, vDot(way, normal)))
    if (vLength(along) >= 1e-6) comb.set(vNormalize(along), 3 * vertex)
  }
}
