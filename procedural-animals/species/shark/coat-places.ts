import { dist, type FinOutline, type Primitive } from '../../core/rig/sdf.ts'
import { clamp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vectorAt, type Vec3 } from '../../core/vec.ts'
import { nearestCut } from '../../kit/swimmer-body.ts'
import { finestCell, type SharkFrame } from './frame.ts'

/** Where on the shark a vertex lies. */
export interface Place {
  part: 'skin' | 'fin' | 'tooth' | 'mouth' | 'lip' | 'socket'
  jaw: boolean
  point: Vec3
  normal: Vec3
  /** From the snout (0) to the tip of the tail. */
  u: number
  /** The same, but never beyond the trunk. */
  onTrunk: number
  halfDepth: number
  /** From the belly (−1) to the back (1). */
  up: number
  /** How much it is fin, 0 to 1, and which one: null for a clasper. */
  finWeight: number
  /** How close it is to what cut the surface there: 1 at the edge itself. */
  cut: number
  fin: FinOutline | null
}

const FINS = new Set(['fin', 'finCore', 'clasper'])

export function placeFinder(context: CoatContext, frame: SharkFrame): (vertex: number) => Place {
  const { pos, nrm, lists, regionOf, regionNames } = context
  const { kind, TL } = frame
  const cell = finestCell(frame)
  return (vertex) => {
    const point = vectorAt(pos, vertex)
    const along = frame.u(point[2])
    const u = clamp(along, 0, 1.3)
    const onTrunk = Math.min(u, kind.tailBase)
    const halfDepth = Math.max(frame.halfDepth(onTrunk), 0.03 * TL)
    const region = regionNames[regionOf[vertex]]
    const place: Place = {
      part: 'skin',
      jaw: region === 'jaw',
      point,
      normal: vectorAt(nrm, vertex),
      u,
      onTrunk,
      halfDepth,
      up: (point[1] - frame.middle(onTrunk)) / halfDepth,
      finWeight: 0,
      cut: 0,
      fin: null,
    }
    if (region === 'uteeth' || region === 'lteeth') return { ...place, part: 'tooth' }
    const { fin, toFin, toBody } = nearest(lists[vertex], point)
    const { cut, distance: toCut } = nearestCut(lists[vertex], point, 0.9 * cell)
    if (fin) {
      place.finWeight = smoothstep(-0.25, 1, (toBody - toFin) / (0.012 * TL))
      place.fin = fin.finOutline ?? null
      if (place.finWeight > 0.5) place.part = 'fin'
    }
    place.cut = smoothstep(0.9 * cell, 0.2 * cell, toCut)
    if (cut) place.part = partOfCut(cut, along > kind.head.mouth.corner + 0.004) ?? place.part
    return place
  }
}

function partOfCut(cut: Primitive, behindMouth: boolean): Place['part'] | null {
  switch (cut.tag) {
    case 'gillslit':
    case 'nostril':
      return 'skin'
    case 'mouthcut':
    case 'jawcut':
      return behindMouth ? 'skin' : 'lip'
    case 'mouth':
      return 'mouth'
    case 'eyesocket':
      return 'socket'
    default:
      return null
  }
}

/** The fin and the body around a vertex. */
function nearest(list: readonly Primitive[], point: Vec3) {
  let fin: Primitive | null = null
  let toFin = Infinity
  let toBody = Infinity
  for (const prim of list) {
    if (prim.carve || prim.tag === 'pecBase') continue
    const away = dist(prim, ...point)
    if (!FINS.has(prim.tag)) toBody = Math.min(toBody, away)
    else if (away < toFin) {
      toFin = away
      fin = prim
    }
  }
  return { fin, toFin, toBody }
}
