/*
 * Evens out a painted coat between neighbouring vertices. smoothFur works on length, banding and
 * colour, and smoothComb on direction. Both change the given arrays in place and tell fur by the
 * material in the fourth number of tint, so they need every vertex painted first.
 */
import { MATERIAL, smoothVertexValues } from '../../core/coat-kit.ts'
import { vAdd, vDot, vectorAt, vLength, vNormalize, vScale, vSub } from '../../core/vec.ts'
import type { CoatArrays } from '../../kit/paint.ts'
import type { Place } from './coat-places.ts'

type Neighbors = readonly (readonly number[])[]

/** Lets fur change slowly in length, banding and colour. Bare skin has no part in it. */
export function smoothFur(
  { tint, furLen, surf }: Pick<CoatArrays, 'tint' | 'furLen'> & { surf: Float32Array },
  neighbors: Neighbors,
): void {
  const isFur = (vertex: number) => tint[4 * vertex + 3] === MATERIAL.FUR
  // Bare vertices get an empty list and are dropped from the lists of others, so the colour of
  // skin doesn't bleed into fur.
  const furry = neighbors.map((around, vertex) => (isFur(vertex) ? around.filter(isFur) : []))
  smoothVertexValues(furLen, furry, 8)
  smoothChannel(surf, 2, furry, 8)
  // Colour gets 3 passes against 8 for length and banding, which keeps more of its pattern. The
  // material in channel 3 must not be averaged.
  for (const channel of [0, 1, 2]) smoothChannel(tint, channel, furry, 3)
}

function smoothChannel(values: Float32Array, channel: number, neighbors: Neighbors, passes: number): void {
  const own = Float32Array.from(neighbors, (_, vertex) => values[4 * vertex + channel])
  smoothVertexValues(own, neighbors, passes)
  own.forEach((value, vertex) => (values[4 * vertex + channel] = value))
}

/** Aligns each hair with those around it on the same part of the body. */
export function smoothComb(
  { comb, tint }: Pick<CoatArrays, 'comb' | 'tint'>,
  places: readonly Place[],
  neighbors: Neighbors,
): void {
  // Neck and trunk count as one part, so hair flows across their border without a break.
  const partOf = ({ zone }: Place) => (zone === 'neck' ? 'trunk' : zone)
  const moving = places.flatMap((place, vertex) => {
    if (tint[4 * vertex + 3] !== MATERIAL.FUR || place.zone === 'ear' || !neighbors[vertex].length) return []
    const around = neighbors[vertex].filter((other) => partOf(places[other]) === partOf(place))
    return [{ vertex, around, normal: place.normal }]
  })
  for (let pass = 0; pass < 6; pass++) {
    // Each pass reads from a copy, so the result doesn't depend on the order of the vertices.
    const before = comb.slice()
    for (const { vertex, around, normal } of moving) {
      let sum = vectorAt(before, vertex)
      for (const other of around) sum = vAdd(sum, vectorAt(before, other))
      // Taking out the part along the normal keeps the hair flat on the surface. If nothing is
      // left, the vertex keeps its earlier direction.
      const level = vSub(sum, vScale(normal, vDot(sum, normal)))
      if (vLength(level) > 0) comb.set(vNormalize(level), 3 * vertex)
    }
  }
}
