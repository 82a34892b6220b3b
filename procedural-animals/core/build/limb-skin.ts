/*
 * Works out how strongly vertices follow one limb. Distances to the shape groups sort them into
 * sure members at 1, outsiders at 0 and a band between. relax then evens out the band, while the
 * sure vertices hold their values and act as its borders.
 */
import type { Limb, RigRecord } from '../rig/rig.ts'
import { clamp, smoothstep } from '../scalar.ts'
import { vDot, vectorAt, vSub } from '../vec.ts'
import type { NearShapes, SkinnedMesh } from './near-shapes.ts'

/**
 * How fully each vertex belongs to a limb, from 0 to 1. The limb's core and the body are certain; between
 * them the skin passes over as evenly as a stretched sheet.
 */
export function limbMembership(
  { pos, nV }: SkinnedMesh,
  { J, unit, LIMBS }: RigRecord,
  neighbors: readonly (readonly number[])[],
  near: NearShapes,
  limb: Limb,
): Float32Array {
  const { field, side } = limb
  const { tCore, midX = 0, soft0 = -0.006, soft1 = 0.01, lateralAxis = [side, 0, 0], noMidline } = field
  const limbs = Object.values(LIMBS)
  const own = limbs.indexOf(limb)
  // Group 0 is the axis and limb n is group 1 + n, as measureShapes numbers them; appendages are
  // not compared.
  const others = [0, ...limbs.flatMap((_, other) => (other === own ? [] : [1 + other]))]
  const axis = vSub(J[field.b], J[field.a])
  const axis2 = vDot(axis, axis)
  const member = new Float32Array(nV)
  const between: number[] = []

  near.limbs[own].forEach((place, vertex) => {
    if (!place || near.onTail(vertex)) return
    const toOthers = Math.min(...others.map((group) => near.toGroup(vertex, group)))
    // Positive where the limb's own shapes are nearer than the axis and the other limbs.
    const margin = toOthers - near.toGroup(vertex, 1 + own)
    const point = vectorAt(pos, vertex)
    const along = vDot(vSub(point, J[field.a]), axis) / axis2
    const outward = noMidline ? 1 : vDot(point, lateralAxis)
    const { onTop, web } = place
    if (margin > field.aCore * unit && (along > tCore || !onTop) && !web && outward > 0) {
      member[vertex] = 1
    } else if (margin >= field.aBody * unit && outward >= midX * unit) {
      // A starting value for relax. With the default softness and a unit of 1, a margin of 0.002
      // lies halfway from -0.006 to 0.01 and gives 0.5, less where `along` is below `tCore`.
      member[vertex] = smoothstep(soft0 * unit, soft1 * unit, margin) * clamp(along / tCore, 0, 1)
      between.push(vertex)
    }
  })
  relax(member, between, neighbors)
  return member
}

/** Brings each of these vertices to the mean of those around it, by over-relaxation. */
function relax(
  values: Float32Array,
  vertices: readonly number[],
  neighbors: readonly (readonly number[])[],
): void {
  // Without neighbours the mean would divide by zero, so such a vertex keeps its starting value.
  const moving = Uint32Array.from(vertices.filter((vertex) => neighbors[vertex].length))
  const around = Uint32Array.from(Array.from(moving).flatMap((vertex) => neighbors[vertex]))
  const counts = Uint8Array.from(moving, (vertex) => neighbors[vertex].length)
  for (let sweep = 0; sweep < 320; sweep++) {
    for (let at = 0, next = 0; at < moving.length; at++) {
      const count = counts[at]
      let sum = 0
      for (const end = next + count; next < end; next++) sum += values[around[next]]
      // Goes past the mean to settle sooner: from 0.2 with a mean of 0.6 it lands on 0.94.
      // Vertices later in the sweep already see the new value.
      values[moving[at]] += 1.85 * (sum / count - values[moving[at]])
    }
  }
  // Overshooting can leave a value outside the range.
  for (const vertex of moving) values[vertex] = clamp(values[vertex], 0, 1)
}
