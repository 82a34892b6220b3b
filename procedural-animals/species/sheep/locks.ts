/*
 * Covers the wool's smooth volume with small ellipsoids that look like locks. Random starts on the
 * volume's shapes are moved onto their blended surface, thinned to an even spacing, and then each
 * gets a lock, sunk in and turned along the body. All chance comes from one generator seeded by
 * the coat seed, so the number and order of its draws decide the result: an added draw changes
 * every later lock.
 */
import { CellGrid } from '../../core/cell-grid.ts'
import { mulberry32, type Random } from '../../core/noise.ts'
import type { Joints } from '../../core/rig/rig.ts'
import { cull, dist, ELLIPSOID, evalList, type Primitive, type SdfModel } from '../../core/rig/sdf.ts'
import { clamp, smoothstep } from '../../core/scalar.ts'
import { vAdd, vDot, vLength, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { faceZone } from './face-zone.ts'
import type { SheepParams } from './variation.ts'

/** Radius of a lock, in metres. */
export const lockSize = ({ wool, variant }: Pick<SheepParams, 'wool' | 'variant'>): number =>
  Math.min(0.032, 0.01 + 0.2 * wool) * (variant === 'merino' ? 0.75 : 1)

const SPINE = [
  ...['occiput', 'neckMid', 'neckBase', 'chestMid', 'thoraxRear'],
  ...['lumbarMid', 'lumbosacral', 'tailBase'],
]

/** Finds how a lock lies: tailward along the body, and hanging on its sides. */
export function lockAxisFinder(J: Joints): (normal: Vec3, point: Vec3) => Vec3 {
  const segments = SPINE.slice(1).map((name, i) => {
    const from = J[SPINE[i]]
    const along = vSub(J[name], from)
    return { from, along, length2: vDot(along, along), direction: vNormalize(along) }
  })
  // Scratch space shared by all calls of the returned function; each call refills it before
  // reading.
  const distances = segments.map(() => 0)
  return (normal, point) => {
    segments.forEach(({ from, along, length2 }, i) => {
      const off = vSub(point, from)
      const t = clamp(vDot(off, along) / length2, 0, 1)
      distances[i] = vLength(vSub(off, vScale(along, t)))
    })
    // The nearest segment weighs 1, and one 0.05 farther away about 0.37, so the direction turns
    // smoothly where segments meet instead of jumping.
    const nearest = Math.min(...distances)
    const tailward = segments
      .map(({ direction }, i) => vScale(direction, Math.exp((nearest - distances[i]) / 0.05)))
      .reduce(vAdd)
    const falling = vAdd(vNormalize(tailward), [0, -1.2, 0])
    // Removing the part along the normal lays the lock on the surface. On top of the back this
    // cancels the downward pull and leaves tailward; on a flank the pull of 1.2 outweighs it, so
    // locks hang.
    const flat = vSub(falling, vScale(normal, vDot(normal, falling)))
    // Where the normal runs along `falling` nothing is left to normalise, so the lock simply
    // points backward.
    return vLength(flat) > 1e-6 ? vNormalize(flat) : [0, 0, -1]
  }
}

interface Place {
  point: Vec3
  normal: Vec3
  /** The shape that it grows on. */
  owner: Primitive
}

/** Scatters locks over the wool's volume and sinks them into it. */
export function growLocks(
  model: SdfModel,
  J: Joints,
  params: SheepParams,
  volume: readonly Primitive[],
): void {
  const random = mulberry32(9127 + params.coatSeed)
  const size = lockSize(params)
  const axisOf = lockAxisFinder(J)
  // All places are found before the first lock is added, so new locks can't shift the surface that
  // others are placed on.
  for (const { point, normal, owner } of placesFor(volume, 1.55 * size, random)) {
    // Rises from 0 at 0.03 behind the face's edge, where placesFor stops, to 1 at 0.1, so locks
    // shrink to about a third near the face.
    const fromFace = smoothstep(-0.03, -0.1, faceZone(...point))
    const radius = size * (0.8 + 0.4 * random()) * (0.35 + 0.65 * fromFace)
    // The lock is 0.9 of its radius thick along the normal and sinks by 0.82 to 0.90, so at most
    // 0.08 of the radius stands out.
    const sunk = radius * (0.82 + 0.08 * random())
    model.ell({
      tag: owner.group === 'axial' ? 'lock' : 'lockleg',
      bone: owner.bone,
      group: owner.group,
      c: vSub(point, vScale(normal, sunk)),
      r: [radius, 0.9 * radius, radius * (1.3 + 0.35 * random())],
      axis: axisOf(normal, point),
      up: normal,
      k: 0.01 + 0.3 * radius,
    })
  }
}

/** Points of the wool's surface that keep `spacing` from each other. */
function placesFor(volume: readonly Primitive[], spacing: number, random: Random): Place[] {
  // For ellipsoids this sum grows like the surface area, so large shapes get more starts. Other
  // shapes share a fixed weight.
  const weights = volume.map(({ type, P: [, , , , , , , , , , , , a, b, c] }) =>
    type === ELLIPSOID ? a * b + b * c + a * c : 0.02,
  )
  const total = weights.reduce((sum, weight) => sum + weight, 0)
  // A spacing of 0.031 and a total of 0.3 give about 12,490 attempts; larger totals soon meet the
  // cap. An empty volume gives none.
  const attempts = Math.round(Math.min(16_000, (40 * total) / spacing ** 2))
  const near = shapesNear(volume)
  const grid = new CellGrid<Place>(spacing)
  const places: Place[] = []
  for (let attempt = 0; attempt < attempts; attempt++) {
    let left = random() * total
    let chosen = 0
    // Picks by weight: with weights 0.02 and 0.05, a draw of 0.03 passes the first and stops at
    // the second. The index check keeps rounding from running past the end.
    while (chosen < volume.length - 1 && left > weights[chosen]) left -= weights[chosen++]
    const point = toSurface(near, startOn(volume[chosen], random))
    if (!point || point[1] < 0.1 || faceZone(...point) > -0.03) continue
    if (grid.near(...point).some((other) => vLength(vSub(point, other.point)) < spacing)) continue
    const place = { point, normal: slope(near(point), point), owner: nearestShape(volume, point) }
    grid.add(place, ...point)
    places.push(place)
  }
  return places
}

function startOn({ type, P }: Primitive, random: Random): Vec3 {
  // Here P holds a start point and the vector to the end. The jitter of up to 0.025 leaves the
  // middle line, where the slope may have no clear direction.
  if (type !== ELLIPSOID) {
    const t = random()
    const jitter = () => (random() - 0.5) * 0.05
    return [P[0] + P[3] * t + jitter(), P[1] + P[4] * t + jitter(), P[2] + P[5] * t + jitter()]
  }
  const [a, b, c] = vNormalize([2 * random() - 1, 2 * random() - 1, 2 * random() - 1])
  // P holds the centre, then three axes, then their radii from index 12. A unit direction scaled
  // by these lands on the ellipsoid itself.
  const along = (axis: number) =>
    P[axis] + a * P[12] * P[3 + axis] + b * P[13] * P[6 + axis] + c * P[14] * P[9 + axis]
  return [along(0), along(1), along(2)]
}

type ShapesNear = (point: Vec3) => readonly Primitive[]

/** Most shapes are too far from a point to matter: they are left out once for each small cube. */
function shapesNear(volume: readonly Primitive[]): ShapesNear {
  const edge = 0.03
  // A cube's corners lie 0.026 from its centre, so this reach covers them and the 0.001 steps that
  // slope takes beyond.
  const reach = edge
  const widest = Math.max(...volume.map(({ k }) => k))
  const lists = new Map<number, Primitive[]>()
  return ([x, y, z]) => {
    const i = Math.floor(x / edge)
    const j = Math.floor(y / edge)
    const k = Math.floor(z / edge)
    // Distinct while j and k stay from -2048 to 2047, about 61 metres each way.
    const key = (i * 4096 + j) * 4096 + k
    let list = lists.get(key)
    if (!list) {
      list = cull(volume, (i + 0.5) * edge, (j + 0.5) * edge, (k + 0.5) * edge, reach, widest)
      lists.set(key, list)
    }
    return list
  }
}

function toSurface(near: ShapesNear, start: Vec3): Vec3 | null {
  let point = start
  for (let step = 0; step < 6; step++) {
    const shapes = near(point)
    const field = evalList(shapes, ...point)
    if (Math.abs(field) < 0.0003) return point
    // Steps along the unit slope by the field's value, which is only roughly the distance where
    // shapes blend, hence the repeats.
    point = vSub(point, vScale(slope(shapes, point), field))
  }
  // After six steps an error of up to 0.003 is still accepted; worse starts are dropped.
  return Math.abs(evalList(near(point), ...point)) > 0.003 ? null : point
}

function slope(shapes: readonly Primitive[], [x, y, z]: Vec3): Vec3 {
  const step = 0.001
  // Central differences; normalising makes the division by twice the step needless.
  return vNormalize([
    evalList(shapes, x + step, y, z) - evalList(shapes, x - step, y, z),
    evalList(shapes, x, y + step, z) - evalList(shapes, x, y - step, z),
    evalList(shapes, x, y, z + step) - evalList(shapes, x, y, z - step),
  ])
}

function nearestShape(volume: readonly Primitive[], point: Vec3): Primitive {
  const distances = volume.map((shape) => dist(shape, ...point))
  return volume[distances.indexOf(Math.min(...distances))]
}
