import { placeSpots, type SpotSet, type Spot } from '../../core/coat-kit.ts'
import { mulberry32 } from '../../core/noise.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import type { Vec3 } from '../../core/vec.ts'
import type { Place } from './coat-places.ts'
import { towardHead } from './regions.ts'
import type { CheetahParams } from './variation.ts'

export interface CheetahSpot extends Spot {
  /** How dark it is. */
  strength: number
}

/** Beyond this share of the tail, rings take over. */
const TAIL_SPOTS_END = 0.58

export function scatterSpots(
  { pos, nrm, nV, params }: CoatContext<CheetahParams>,
  places: readonly Place[],
): SpotSet<CheetahSpot> {
  return placeSpots<Pick<CheetahSpot, 'c' | 'el' | 'strength'>>({
    pos,
    nrm,
    nV,
    R: mulberry32(1337 + (params.coatSeed || 0)),
    cell: 0.042,
    spacing: 1.34,
    gap: 0.002,
    skip: (vertex) => !showsItself(places[vertex]) || places[vertex].tail > TAIL_SPOTS_END,
    radius: (vertex) => spotRadius(places[vertex]) * (1 - 0.35 * places[vertex].underside),
    room: (vertex) => 1 + 0.7 * paleness(places[vertex]),
    extra: (vertex, random) => ({
      c: places[vertex].comb,
      el: 1.05 + 0.25 * random(),
      strength: (1 - 0.55 * paleness(places[vertex])) * (1 - 0.55 * places[vertex].underside),
    }),
  })
}

/** Body and head overlap at the neck: a spot belongs to the mesh that shows there. */
function showsItself({ region, point }: Place): boolean {
  if (region === 'head') return towardHead(...point) >= 0
  return region !== 'body' || towardHead(...point) <= 0
}

/** Spots fade on the white belly behind the chest. */
const paleness = ({ zone, belly, point, leg }: Place) =>
  zone === 'trunk' ? smoothstep(0.45, 0.95, belly) * smoothstep(0.2, 0.06, point[2]) * (1 - leg) : 0

function spotRadius({ zone, belly, behindNeck, height, leg, onHead }: Place): number {
  switch (zone) {
    case 'trunk':
    case 'neck': {
      const ofBody = lerp(0.007, 0.0111 * lerp(1, 0.74, belly), smoothstep(-0.1, 0.05, behindNeck))
      return lerp(ofBody, lerp(0.0035, 0.0099, smoothstep(0.05, 0.55, height)), leg)
    }
    case 'head':
      return isPlainFace(onHead) ? 0 : lerp(0.0031, 0.0052, smoothstep(0.04, -0.06, onHead[2]))
    case 'tail':
      return 0.0104
    default:
      return 0
  }
}

/** Nose bridge, muzzle and chin. */
const isPlainFace = ([x, y, z]: Vec3) =>
  (z > 0.03 && Math.abs(x) < 0.02) || (y < -0.012 && z > 0.02) || z > 0.05
