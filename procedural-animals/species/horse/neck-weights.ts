/*
 * Reworks the skin weights around the neck so that it bends smoothly. The first pass averages the
 * split between head and neck bones over the throat; the second gives head skin near the seam the
 * weights of the body skin that it overlaps. Both write straight into the context's weights, and
 * the second reads what the first has left there.
 */
import {
  addWeights,
  bindVertex,
  nearestTriangle,
  type BoneShares,
  type Triangle,
} from '../../core/build/seams.ts'
import { CellGrid } from '../../core/cell-grid.ts'
import type { Joints } from '../../core/rig/rig.ts'
import { DEG, smoothstep, TAU } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vectorAt, type Vec3 } from '../../core/vec.ts'
import { BODY_CELL, seamBands, towardHead } from './regions.ts'
import { shownAreas, SplatGrid } from './splat-grid.ts'

// How the skin bends where the head joins the neck. Both passes return how many vertices they changed.

const SIGMA = 0.1
/**
 * The position in this list is also the channel in the grid, so both loops below must go through
 * it in the same order.
 */
const CHAIN = ['head', 'neck2', 'neck1']

/** Lets the throat pass softly from the head's bone to the neck's: it would fold where they meet. */
export function spreadThroatWeights(context: CoatContext): number {
  const { pos, nV, rig, regionOf, regionNames, rigidBone, weights } = context
  const throat = throatShare(rig.J)
  const shares = new Float64Array(nV)
  const moving: number[] = []
  for (let vertex = 0; vertex < nV; vertex++) {
    const region = regionNames[regionOf[vertex]]
    // Vertices bound rigidly to one bone keep that binding and don't enter the average either.
    if ((region !== 'head' && region !== 'body') || rigidBone[vertex] >= 0) continue
    moving.push(vertex)
    shares[vertex] = throat(vectorAt(pos, vertex))
  }
  const onThroat = moving.filter((vertex) => shares[vertex] > 0)
  if (!onThroat.length) return 0

  const chain = CHAIN.map((bone) => rig.BONE[bone].index)
  const bonesOf = (vertex: number) => {
    const bones: BoneShares = new Map()
    addWeights(bones, weights, vertex, 1)
    return bones
  }
  const chainWeight = (bones: BoneShares) => chain.reduce((sum, bone) => sum + (bones.get(bone) ?? 0), 0)

  const areas = shownAreas(context)
  const points = onThroat.map((vertex) => vectorAt(pos, vertex))
  const grid = new SplatGrid(points, SIGMA, 3 * SIGMA, chain.length)
  // All movable skin of head and body is added, not just the throat, so that averages at the
  // throat's edge also know what lies beyond it.
  for (const vertex of moving) {
    const bones = bonesOf(vertex)
    const sum = chainWeight(bones)
    // Where less than half the weight is on the chain, the split says little about the neck, so it
    // is left out of the average.
    if (sum < 0.5) continue
    const split = chain.map((bone) => (bones.get(bone) ?? 0) / sum)
    grid.add(vectorAt(pos, vertex), split, areas[vertex])
  }
  grid.blur()

  let changed = 0
  for (const vertex of onThroat) {
    const around = grid.read(vectorAt(pos, vertex))
    if (!around) continue
    const share = shares[vertex]
    const bones = bonesOf(vertex)
    const sum = chainWeight(bones)
    chain.forEach((bone, at) => {
      // Multiplying by `sum` keeps the chain's total, and weights on other bones aren't touched.
      // With a share of 0.5, a sum of 0.8 all on the head and a local head average of 0.5, the
      // head gets 0.4 + 0.2 = 0.6.
      bones.set(bone, (1 - share) * (bones.get(bone) ?? 0) + share * sum * around[at])
    })
    bindVertex(weights, vertex, bones, 1e-4)
    changed++
  }
  return changed
}

/** How much a place belongs to the throat, 0 to 1: below and behind the head, as seen from the occiput. */
function throatShare({ occiput, nose }: Joints): (point: Vec3) => number {
  const face = Math.atan2(nose[1] - occiput[1], nose[2] - occiput[2])
  return ([, y, z]) => {
    const up = y - occiput[1]
    const ahead = z - occiput[2]
    const away = Math.hypot(up, ahead)
    const below = face - Math.atan2(up, ahead)
    // Wraps the angle into -180 to 180 degrees. With the face at -37 and a point at 170, the
    // difference of -207 becomes 153, which is behind the head and already fading.
    const degrees = (below - TAU * Math.floor((below + Math.PI) / TAU)) / DEG
    // Full from 12 to 140 degrees below the line of the face and from 0.16 to 0.5 away from the
    // occiput. Near the joint itself, and beyond 0.6, it is 0.
    return (
      smoothstep(-5, 12, degrees) *
      (1 - smoothstep(140, 180, degrees)) *
      smoothstep(0.09, 0.16, away) *
      (1 - smoothstep(0.5, 0.6, away))
    )
  }
}

/** Moves the head's skin like the body's where both overlap: the neck would open between them. */
export function shareNeckWeights({
  pos,
  index,
  nV,
  regionOf,
  regionNames,
  patchOf,
  weights,
  Q: { res },
}: CoatContext): number {
  const body = regionNames.indexOf('body')
  const head = regionNames.indexOf('head')
  if (body < 0 || head < 0) return 0
  const { band, shift, bodyEnd, headEnd } = seamBands(res)
  const isNearSeam = (point: Vec3) => {
    // Slightly wider than the overlap, so that triangles just past its ends can still be found.
    const ahead = towardHead(...point)
    return ahead > headEnd - 0.01 && ahead < bodyEnd + 0.01
  }

  const triangles = new CellGrid<Triangle>(0.02)
  for (let at = 0; at < index.length; at += 3) {
    const corners = [index[at], index[at + 1], index[at + 2]] as const
    if (corners.some((vertex) => regionOf[vertex] !== body)) continue
    const places = [vectorAt(pos, corners[0]), vectorAt(pos, corners[1]), vectorAt(pos, corners[2])] as const
    if (!places.some(isNearSeam)) continue
    const edge = (pick: (...along: number[]) => number): Vec3 => [
      pick(...places.map(([x]) => x)),
      pick(...places.map(([, y]) => y)),
      pick(...places.map(([, , z]) => z)),
    ]
    triangles.addBox({ corners, places }, edge(Math.min), edge(Math.max))
  }

  // Reading from copies while writing to the live weights makes each result depend only on the
  // weights at the start of this pass.
  const before = { skinIndex: weights.skinIndex.slice(), skinWeight: weights.skinWeight.slice() }
  let changed = 0
  for (let vertex = 0; vertex < nV; vertex++) {
    if (regionOf[vertex] !== head || patchOf[vertex]) continue
    const point = vectorAt(pos, vertex)
    // 1 on the neck's side of the overlap, falling to 0 toward the head, where the vertex keeps
    // its own weights.
    const ofBody = 1 - smoothstep(shift + 0.6 * band, bodyEnd - 1.5 * BODY_CELL * res, towardHead(...point))
    if (ofBody < 0.001) continue
    // The set drops triangles that are listed more than once. If none lies within 0.03, the vertex
    // is left alone.
    const nearest = nearestTriangle(new Set(triangles.near(...point)), point, 0.03)
    if (!nearest) continue
    const bones: BoneShares = new Map()
    addWeights(bones, before, vertex, 1 - ofBody)
    // The triangle's corners count by their shares at the nearest point, so the head's skin
    // follows the body's surface there and not just its closest vertex.
    nearest.corners.forEach((corner, at) => addWeights(bones, before, corner, ofBody * nearest.shares[at]))
    bindVertex(weights, vertex, bones, 1e-5)
    changed++
  }
  return changed
}
