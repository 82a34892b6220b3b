/*
 * Softens the border between neck and head after all vertices have been painted. Furred vertices
 * of both zones are spread into a blurred grid, weighted by area, and each then moves toward the
 * local average by how mixed its surroundings are. The arrays are changed in place, but only once
 * the grid is complete, so the order of vertices doesn't matter.
 */
import { MATERIAL } from '../../core/coat-kit.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vectorAt, vDot, vLength, vLerp, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import type { CoatArrays } from '../../kit/paint.ts'
import type { Place } from './coat-places.ts'
import { shownAreas, SplatGrid } from './splat-grid.ts'

const SIGMA = 0.035

/**
 * Lets hair, colour and direction pass from the neck's to the head's, which end at each other in a sharp line.
 * @returns how many vertices changed.
 */
export function blendCoatSeam(
  context: CoatContext,
  places: readonly Place[],
  { comb, furLen, tint }: CoatArrays,
): number {
  // Bare skin and horn are left out, so that they neither change nor stain the hair around them.
  const blends = places.flatMap(({ zone }, vertex) =>
    (zone === 'neck' || zone === 'head') && tint[4 * vertex + 3] === MATERIAL.FUR ? [vertex] : [],
  )
  const onHead = blends.filter((vertex) => places[vertex].zone === 'head')
  if (!onHead.length) return 0

  const areas = shownAreas(context)
  const headPoints = onHead.map((vertex) => places[vertex].point)
  const grid = new SplatGrid(headPoints, SIGMA, 4 * SIGMA, 8)
  for (const vertex of blends) {
    const { point, zone } = places[vertex]
    // Eight values per vertex: three of direction, one of length, three of colour, and last the
    // share of head. The grid's size and the reading below must keep to this order.
    const coat = [...vectorAt(comb, vertex), furLen[vertex], ...tint.subarray(4 * vertex, 4 * vertex + 3)]
    grid.add(point, [...coat, zone === 'head' ? 1 : 0], areas[vertex])
  }
  grid.blur()

  let changed = 0
  for (const vertex of blends) {
    const { point, normal } = places[vertex]
    const around = grid.read(point)
    if (!around) continue
    const [x, y, z, fur, red, green, blue, headShare] = around
    // Largest where head and neck count equally. A head share of 0.5 gives 1, 0.1 gives about
    // 0.28, and 0.02 or 0.98 gives 0, so places far from the border keep their coat.
    const share = smoothstep(0.02, 0.25, Math.min(headShare, 1 - headShare))
    if (share <= 0) continue
    const mixed = vLerp(vectorAt(comb, vertex), [x, y, z], share)
    // Averaged directions can point out of the skin, so the part along the normal is removed. If
    // almost nothing is left, the old direction stays.
    const laid = vSub(mixed, vScale(normal, vDot(mixed, normal)))
    if (vLength(laid) > 1e-4) comb.set(vNormalize(laid), 3 * vertex)
    furLen[vertex] = lerp(furLen[vertex], fur, share)
    const colour: Vec3 = [tint[4 * vertex], tint[4 * vertex + 1], tint[4 * vertex + 2]]
    tint.set(vLerp(colour, [red, green, blue], share), 4 * vertex)
    changed++
  }
  return changed
}
