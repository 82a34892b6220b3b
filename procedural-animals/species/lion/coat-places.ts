/*
 * Turns a vertex number into what the coat's painters need to know there: the shared carnivore
 * place, plus the point on the face's grid and a share of mane from 0 to 1. That share comes from
 * how far the skin stands off the body once the mane's shapes are left out. The shared finder's
 * comb direction is then turned toward the mane's flow by the same share.
 */
import { evalList, type Primitive } from '../../core/rig/sdf.ts'
import { smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vectorAt, vLerp, vNormalize, vSub, type Vec3 } from '../../core/vec.ts'
import { axisFinder } from '../../kit/anatomy.ts'
import { carnivorePlaceFinder, lightUnderparts, type CarnivorePlace } from '../../kit/carnivore-coat.ts'
import { tangent } from '../../kit/paint.ts'
import { HEAD_ORIGIN, toGrid } from './head.ts'
import { maneFlow } from './mane.ts'
import { towardHead } from './regions.ts'
import type { LionParams } from './variation.ts'

/** Where on the lion a vertex lies: told as on dogs, whose fur lies alike. */
export interface Place extends CarnivorePlace {
  /** The point on the head's grid. */
  onFace: Vec3
  /** How much of it is mane. */
  mane: number
}

export function placeFinder(context: CoatContext<LionParams>): (vertex: number) => Place {
  const { params } = context
  const maneAt = maneFinder(context)
  const find = carnivorePlaceFinder(context, {
    toHead: (point) => vSub(point, HEAD_ORIGIN),
    towardHead: towardHead(params),
    borders: { tail: 0.04, head: 0.015, seam: 0.03 },
    undersides: [0.72, 0.56],
    belly: (place) => lightUnderparts(place, LIGHT),
    axisOf: axisFinder(context),
    hair: {
      nose: [0, -0.03, 0.24],
      cheeks: { behind: -0.01, beside: 0.08, toward: [0.4, -0.5, -0.7] },
      neck: 0.3,
    },
    noise: { coarse: 9, fine: 60, broad: 4 },
  })
  return (vertex) => {
    const place = find(vertex)
    const { point, normal, comb, zone } = place
    // The jaw counts as free of mane, however near the mane's shapes are.
    const mane = zone === 'jaw' ? 0 : maneAt(vertex)
    // A blend of two directions is neither of unit length nor flat on the skin, so it is
    // normalised and then laid along the surface.
    const hair = mane ? tangent(vNormalize(vLerp(comb, maneFlow(point), mane)), normal) : comb
    return { ...place, comb: hair, onFace: toGrid(point), mane }
  }
}

const LIGHT = {
  chest: { ahead: 0.3, heights: [0.72, 0.56], widths: [0.1, 0.04] },
  flanks: [0.82, 0.64],
  throat: [0.8, 0.68],
  legs: [0.2, 0.55],
} as const

/** The mane begins where it rises off the body. Metres. */
const RISES = [0.004, 0.035] as const

function maneFinder({ pos, lists, params }: CoatContext<LionParams>): (vertex: number) => number {
  if (params.mane <= 0) return () => 0
  // Keyed by the list object itself: vertices that share a list share one filtered copy.
  const bodies = new Map<readonly Primitive[], readonly Primitive[]>()
  return (vertex) => {
    const near = lists[vertex]
    let body = bodies.get(near)
    if (!body) bodies.set(near, (body = near.filter(({ tag }) => tag !== 'mane')))
    // Equal lengths mean that no mane shape is near, so no distance is needed. Skin 0.0195 off the
    // body, halfway between the borders, counts as half mane.
    return body.length === near.length ? 0 : smoothstep(...RISES, evalList(body, ...vectorAt(pos, vertex)))
  }
}
