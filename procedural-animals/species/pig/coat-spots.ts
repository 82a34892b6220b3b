/*
 * Places dark patches by trial: it guesses a point near the trunk or head, projects it onto the
 * body's surface, looks up the nearest vertex's place and drops the guess if that place, a joint
 * or an earlier patch forbids it. An accepted patch is a middle ball with one to three smaller
 * lobes around it. Patches come out in the order of acceptance, and the same random source gives
 * the same set.
 */
import { projectToSurface } from '../../core/coat-kit.ts'
import { CellGrid } from '../../core/cell-grid.ts'
import type { Random } from '../../core/noise.ts'
import type { CoatContext } from '../../core/species.ts'
import { clamp } from '../../core/scalar.ts'
import { mirrorX, vAdd, vDot, vLength, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import type { Place } from './coat-places.ts'
import { HEAD } from './head.ts'
import type { PigParams } from './variation.ts'

interface Ball {
  centre: Vec3
  radius: number
}
/** A patch is what its balls cut out of the skin. The first is its middle. */
type Patch = Ball[]

/** Snout and mouth stay clear. */
export const mayBeSpotted = ({ zone, onHead }: Place): boolean =>
  zone !== 'snout' && zone !== 'jaw' && (zone !== 'head' || onHead[2] < 0.06)

/**
 * Bounds the search: a pig with many or large spots may end up with fewer than `spotCount`.
 */
const ATTEMPTS = 400

/** Scatters the dark patches of a Spotted pig, away from where its legs bend. */
export function placePatches(
  { model, params, rig }: CoatContext<PigParams>,
  places: readonly Place[],
  random: Random,
): Patch[] {
  const surface = model.forPart('body').filter(({ carve }) => !carve)
  const grid = new CellGrid<Place>(0.025)
  for (const place of places) grid.add(place, ...place.point)
  // Gives null when the grid has nothing near the point, and the attempt is then dropped.
  const placeAt = (point: Vec3) => {
    const away = (place: Place) => vLength(vSub(place.point, point))
    const near = grid.near(...point)
    return near.length ? near.reduce((best, place) => (away(place) < away(best) ? place : best)) : null
  }
  const isClear = clearOfJoints(rig.J)

  const patches: Patch[] = []
  for (let attempt = 0; attempt < ATTEMPTS && patches.length < params.spotCount; attempt++) {
    // Each attempt takes the same number of draws.
    const guess: Vec3 = [0.5 * (random() - 0.5), 0.3 + 0.55 * random(), -0.62 + 1.3 * random()]
    const size = random()
    const lobes = 1 + Math.floor(2.2 * random())
    // Enough for three lobes of four numbers, drawn even if fewer are used. A rejected guess
    // therefore doesn't shift the guesses after it.
    const draws = Array.from({ length: 12 }, random)

    const centre = projectToSurface(surface, guess)
    const place = placeAt(centre)
    if (!place || !takesPatch(place)) continue
    const onHead = place.zone === 'head'
    // With `size` 0.5 and `spotSize` 1 this is 0.08 on the trunk and 0.044 on the head.
    const radius = (0.045 + 0.07 * size) * params.spotSize * (onHead ? 0.55 : 1)
    // 1.3 is the furthest a lobe can reach: its middle lies 0.55 radii out and its own radius is
    // at most 0.75. The head is exempt from this test.
    if (!onHead && !isClear(centre, 1.3 * radius)) continue
    // Two patches of 0.08 need 0.184 between their middles. Lobes reach further than that allows
    // for, so neighbours can still touch.
    if (patches.some(([other]) => vLength(vSub(other.centre, centre)) < 1.15 * (radius + other.radius))) {
      continue
    }
    patches.push([{ centre, radius }, ...lobesOf(centre, radius, draws.slice(0, 4 * lobes))])
  }
  return patches
}

/**
 * Tests the middle alone; the lobes may run on into places that would not be chosen here.
 */
const takesPatch = (place: Place): boolean =>
  (place.zone === 'trunk' || place.zone === 'head') &&
  place.leg < 0.08 &&
  place.tag !== 'teat' &&
  mayBeSpotted(place)

/**
 * Takes four draws a lobe, three for its direction and one for its size, so the length must be a
 * multiple of four.
 */
function lobesOf(centre: Vec3, radius: number, draws: readonly number[]): Ball[] {
  return Array.from({ length: draws.length / 4 }, (_, lobe) => {
    const [x, y, z, size] = draws.slice(4 * lobe)
    const way = vNormalize([x - 0.5, y - 0.5, z - 0.5])
    return { centre: vAdd(centre, vScale(way, 0.55 * radius)), radius: radius * (0.45 + 0.3 * size) }
  })
}

function clearOfJoints({ neckBase, scapTopL, elbowL, hipL, kneeL }: CoatContext['rig']['J']) {
  // Lines that patches keep away from, in metres.
  const lines = [
    { from: scapTopL, to: elbowL, margin: 0.1 },
    { from: elbowL, to: vAdd(elbowL, [0, 0.05, -0.16]), margin: 0.07 },
    { from: hipL, to: kneeL, margin: 0.07 },
    { from: kneeL, to: kneeL, margin: 0.12 },
  ]
  return (point: Vec3, radius: number): boolean => {
    // Rejects the neck: ahead of its base, yet more than 0.1 behind the head's origin.
    if (point[2] > neckBase[2] - 0.03 && HEAD.local(point)[2] < -0.1) return false
    return [point, mirrorX(point)].every((at) =>
      lines.every(({ from, to, margin }) => distanceToLine(at, from, to) >= radius + margin),
    )
  }
}

function distanceToLine(point: Vec3, from: Vec3, to: Vec3): number {
  const way = vSub(to, from)
  const off = vSub(point, from)
  // The knee's line has no length, so `|| 1` avoids 0 / 0; t is then 0 and the distance is to the
  // point itself.
  const t = clamp(vDot(off, way) / (vDot(way, way) || 1), 0, 1)
  return vLength(vSub(off, vScale(way, t)))
}
