import { locateOnFin, type FinPlace } from '../../core/rig/ray-fin.ts'
import { dist, type Primitive } from '../../core/rig/sdf.ts'
import { clamp } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vectorAt, type Vec3 } from '../../core/vec.ts'
import { nearestCut } from '../../kit/swimmer-body.ts'
import type { FishFrame } from './frame.ts'
import { finestCell } from './regions.ts'

/** Where on the fish a vertex lies. */
export interface Place {
  /** `lip`: the edge where head and lower jaw part. */
  part: 'body' | 'head' | 'jaw' | 'fin' | 'adipose' | 'lip' | 'mouth' | 'earflap'
  point: Vec3
  normal: Vec3
  /** From the snout (0) over the end of the body (1) into the tail fin. */
  u: number
  /** From the belly (−1) to the back (1). */
  up: number
  /** How far behind the gill cover's edge. */
  behindGills: number
  fin: (FinPlace & { name: string; rays: number }) | null
}

/** The gill cover's edge, which bows forward above and below. */
const gillLine = ({ kind }: FishFrame, up: number): number =>
  kind.head.gillCover + 0.003 - 0.045 * Math.min(1.44, up * up)

export function placeFinder(context: CoatContext, frame: FishFrame): (vertex: number) => Place {
  const { pos, nrm, lists, regionOf, regionNames } = context
  const jaw = regionNames.indexOf('jaw')
  const nearCut = 0.9 * finestCell(frame)
  return (vertex) => {
    const point = vectorAt(pos, vertex)
    const normal = vectorAt(nrm, vertex)
    const along = frame.u(point[2])
    const onBody = clamp(along, 0, 1)
    const up = (point[1] - frame.middle(onBody)) / Math.max(1e-6, frame.halfDepth(onBody))
    const gills = gillLine(frame, clamp(up, -1.2, 1.2))
    const solid = nearestSolid(lists[vertex], point)
    const { cut } = nearestCut(lists[vertex], point, nearCut)
    const u = clamp(along, 0, 1.3)
    const place: Place = { part: 'body', point, normal, u, up, behindGills: u - gills, fin: null }
    if (along < gills) place.part = 'head'
    if (regionOf[vertex] === jaw) place.part = 'jaw'
    if (solid?.tag === 'fin') {
      place.part = 'fin'
      const { name, rays } = solid.fin!
      place.fin = { ...locateOnFin(solid.fin!, point), name, rays: rays.length }
    }
    if (solid?.tag === 'adipose') place.part = 'adipose'
    if (cut?.tag === 'mouth') place.part = 'mouth'
    if ((cut?.tag === 'mouthcut' && normal[1] < -0.25) || (cut?.tag === 'jawcut' && normal[1] > 0.3)) {
      place.part = 'lip'
    }
    if (solid?.tag === 'earflap') place.part = 'earflap'
    return place
  }
}

/** The shape that a vertex lies on. */
function nearestSolid(list: readonly Primitive[], point: Vec3): Primitive | null {
  let solid: Primitive | null = null
  let nearest = Infinity
  for (const prim of list) {
    const away = prim.carve ? Infinity : dist(prim, ...point)
    if (away >= nearest) continue
    nearest = away
    solid = prim
  }
  return solid
}
