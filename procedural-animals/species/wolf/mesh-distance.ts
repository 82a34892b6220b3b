/*
 * Measures distances along the edges of a mesh with Dijkstra's method, spreading from the seeds to
 * the nearest vertex first.
 */
import { MinHeap } from '../../core/min-heap.ts'
import type { CoatContext } from '../../core/species.ts'
import { vectorAt, vLength, vSub } from '../../core/vec.ts'

type Mesh = Pick<CoatContext, 'pos' | 'weights'>

export const edgeLength = ({ pos }: Pick<Mesh, 'pos'>, a: number, b: number): number =>
  vLength(vSub(vectorAt(pos, a), vectorAt(pos, b)))

/**
 * How far each vertex is from the nearest seed, along edges that `joins` allows; Infinity beyond `reach`. `seeds` tells
 * how far those are already.
 */
export function distancesOverMesh(
  mesh: Mesh,
  seeds: ReadonlyMap<number, number>,
  reach: number,
  joins: (from: number, to: number) => boolean,
): Float64Array {
  const { neighbors } = mesh.weights
  const distances = new Float64Array(neighbors.length).fill(Infinity)
  const waiting = new MinHeap()
  const reached = (vertex: number, distance: number) => {
    // A seed beyond `reach` is dropped as well. Only a shorter way is queued, so a vertex can wait
    // in the heap several times.
    if (distance > reach || distance >= distances[vertex]) return
    distances[vertex] = distance
    waiting.push(distance, vertex)
  }
  for (const [vertex, distance] of seeds) reached(vertex, distance)
  const final = new Uint8Array(neighbors.length)
  // A negative vertex means that the heap is empty.
  for (let vertex = waiting.pop(); vertex >= 0; vertex = waiting.pop()) {
    // The first time a vertex comes out its distance is the shortest; later entries are outdated.
    // This holds because no edge has a negative length.
    if (final[vertex]) continue
    final[vertex] = 1
    for (const other of neighbors[vertex]) {
      if (joins(vertex, other)) reached(other, distances[vertex] + edgeLength(mesh, vertex, other))
    }
  }
  return distances
}
