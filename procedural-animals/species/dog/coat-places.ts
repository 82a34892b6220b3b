/*
 * Sets up the lookup that tells the painters where each vertex lies on the dog. The shared
 * carnivore finder does the work; this code supplies the dog's measurements, its head frame, its
 * light underparts and the direction of its spine. coat.ts runs the result once per vertex, before
 * any painting.
 */
import type { CoatContext } from '../../core/species.ts'
import { vAdd, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { carnivorePlaceFinder, lightUnderparts, type CarnivorePlace } from '../../kit/carnivore-coat.ts'
import { headOf } from './head.ts'
import { towardHead } from './regions.ts'
import type { DogParams } from './variation.ts'

const UNDERPARTS: Parameters<typeof lightUnderparts>[1] = {
  chest: { ahead: 0.2, heights: [0.46, 0.36], widths: [0.07, 0.03] },
  flanks: [0.5, 0.4],
  throat: [0.52, 0.44],
  legs: [0.06, 0.25],
}

export const placeFinder = (context: CoatContext<DogParams>): ((vertex: number) => CarnivorePlace) =>
  carnivorePlaceFinder(context, {
    toHead: headOf(context.params).local,
    towardHead,
    borders: { tail: 0.015, head: 0.01, seam: 0.02 },
    undersides: [0.42, 0.32],
    // The lighter of the two sources wins, and the underside alone can reach only 0.95.
    belly: (place) => Math.max(lightUnderparts(place, UNDERPARTS), 0.95 * place.underside),
    axisOf: smoothAxisFinder(context),
    hair: {
      nose: [0, -0.01, 0.16],
      cheeks: { behind: 0, beside: 0.035, toward: [0.4, -0.5, -0.8] },
      neck: 0.5,
    },
    noise: { coarse: 7, fine: 38, broad: 4 },
  })

/** From nose to tail, turning evenly from one segment of the spine to the next. */
function smoothAxisFinder({ rig, weights }: CoatContext): (vertex: number) => Vec3 {
  const points = rig.AXIAL!.points
  const ways = points.slice(1).map((point, i) => vNormalize(vSub(point, points[i])))
  const last = ways.length - 1
  // The last segment has no successor and is paired with itself, so its entry is simply its own
  // direction.
  const between = ways.map((way, i) => vNormalize(vAdd(way, ways[Math.min(i + 1, last)])))
  const blend = (a: Vec3, b: Vec3, t: number) => vNormalize(vAdd(vScale(a, 1 - t), vScale(b, t)))
  return (vertex) => {
    const segment = Math.min(weights.segT[2 * vertex], last)
    const t = weights.segT[2 * vertex + 1]
    // The first segment has no predecessor, so its own direction stands in and its front half does
    // not bend.
    if (t < 0.5) return blend(between[segment - 1] ?? ways[0], ways[segment], 0.5 + t)
    return blend(ways[segment], between[segment], t - 0.5)
  }
}
