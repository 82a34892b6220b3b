import { CellGrid } from './cell-grid.ts'
import type { Random } from './noise.ts'
import { evalList, type Primitive } from './rig/sdf.ts'
import { clamp, lerp } from './scalar.ts'
import { vDot, vectorAt, vLength, vLerp, vScale, vSub, type Rgb, type Vec3 } from './vec.ts'

/** What a vertex is made of: the fourth number of its tint. */
export const MATERIAL = {
  FUR: 0,
  NOSE: 1,
  DARK_SKIN: 2,
  MOUTH: 3,
  SKIN: 4,
  KERATIN: 5,
  SCALES: 6,
  WET_SKIN: 7,
  CHITIN: 8,
  FEATHER: 9,
  VANE: 10,
  FIN: 11,
  WHISKER: 12,
} as const

const HAIRY: readonly number[] = [MATERIAL.FUR, MATERIAL.SKIN, MATERIAL.CHITIN, MATERIAL.FEATHER]

/** Whether hair can grow on it. A tint may blend two materials: the nearer one counts. */
export const isHairy = (material: number): boolean => HAIRY.includes(Math.round(material))

/** Colour and opacity of patterns whose species gives none. */
export const PATTERN_COLOUR = [0.016, 0.0105, 0.0075, 1] as const

export function fillVec4(n: number, values: readonly [number, number, number, number]): Float32Array {
  return Float32Array.from({ length: 4 * n }, (_, at) => values[at % 4])
}

/** From 0xRRGGBB. */
export function hexToLinear(rgb: number): Rgb {
  const decode = (shift: number) => {
    const c = ((rgb >> shift) & 255) / 255
    return c <= 0.04045 ? c / 12.92 : ((c + 0.055) / 1.055) ** 2.4
  }
  return [decode(16), decode(8), decode(0)]
}

export const mixColor = (a: Rgb, b: Rgb, t: number): Rgb => [
  lerp(a[0], b[0], t),
  lerp(a[1], b[1], t),
  lerp(a[2], b[2], t),
]

/** The point of the body's surface that lies down the field's slope. */
export function projectToSurface(list: readonly Primitive[], point: Vec3, steps = 6): Vec3 {
  const reach = 5e-4
  let at = point
  for (let step = 0; step < steps; step++) {
    const [x, y, z] = at
    const field = evalList(list, x, y, z)
    const slope: Vec3 = [
      (evalList(list, x + reach, y, z) - field) / reach,
      (evalList(list, x, y + reach, z) - field) / reach,
      (evalList(list, x, y, z + reach) - field) / reach,
    ]
    at = vSub(at, vScale(slope, field / (vDot(slope, slope) || 1)))
  }
  return at
}

/** The signed distance to a line whose thickness changes from point to point, negative inside. */
export function taperedPolylineDistance(
  point: Vec3,
  points: readonly Vec3[],
  radii: readonly number[],
): number {
  let nearest = 1e9
  for (let i = 0; i < points.length - 1; i++) {
    const along = vSub(points[i + 1], points[i])
    const t = clamp(vDot(vSub(point, points[i]), along) / vDot(along, along), 0, 1)
    const distance =
      vLength(vSub(point, vLerp(points[i], points[i + 1], t))) - lerp(radii[i], radii[i + 1], t)
    // Two points in one place give NaN, which is never nearer.
    if (distance < nearest) nearest = distance
  }
  return nearest
}

/** Moves each vertex' value halfway to its neighbours' mean, in place. */
export function smoothVertexValues<Values extends Float32Array | Float64Array | number[]>(
  values: Values,
  neighbors: readonly (readonly number[])[],
  passes = 2,
  skip?: (vertex: number) => boolean,
): Values {
  const before = new Float64Array(values.length)
  const moving = neighbors.flatMap((around, vertex) => (around.length && !skip?.(vertex) ? [vertex] : []))
  for (let pass = 0; pass < passes; pass++) {
    before.set(values)
    for (const vertex of moving) {
      const around = neighbors[vertex]
      let sum = 0
      for (let n = 0; n < around.length; n++) sum += before[around[n]]
      values[vertex] = 0.5 * before[vertex] + (0.5 * sum) / around.length
    }
  }
  return values
}

export interface Spot {
  /** The vertex that it grew from; its place and normal. */
  v: number
  p: Vec3
  n: Vec3
  r: number
  /** Factor on the distance that it keeps. */
  room: number
  /** An axis along which it is longer, and how much. */
  c?: Vec3
  el?: number
}

export interface SpotSet<S extends Spot = Spot> {
  /** In the order in which they were placed. */
  spots: S[]
  grid: CellGrid<S>
}

interface SpotOptions<Extra> {
  pos: Float32Array
  nrm: Float32Array
  nV: number
  /** The wanted radius at a vertex; 0 for none. */
  radius: (vertex: number) => number
  R: Random
  /** Distance between two spots, in sums of their radii … */
  spacing?: number
  /** … and metres. */
  gap?: number
  /** Factor on the distance that a vertex' spot keeps. */
  room?: (vertex: number) => number
  cell?: number
  skip?: (vertex: number) => boolean
  extra?: (vertex: number, random: Random) => Extra
}

/** Scatters spots that don't touch. */
export function placeSpots<Extra extends object = object>(
  options: SpotOptions<Extra>,
): SpotSet<Spot & Extra> {
  const { pos, nrm, nV, radius, R, spacing = 1.52, gap = 0.0025, room, cell = 0.03, skip, extra } = options
  const grid = new CellGrid<Spot & Extra>(cell)
  const spots: (Spot & Extra)[] = []
  for (const v of shuffled(nV, R)) {
    const wanted = skip?.(v) ? 0 : radius(v)
    if (!(wanted > 0)) continue
    const r = wanted * (0.78 + 0.44 * R())
    const p = vectorAt(pos, v)
    const keeps = room?.(v) ?? 1
    const tooNear = (other: Spot) =>
      vLength(vSub(p, other.p)) < spacing * (r * keeps + other.r * other.room) + gap
    if (grid.near(...p).some(tooNear)) continue
    const n = vectorAt(nrm, v)
    const spot = { v, p, r, n, room: keeps, ...extra?.(v, R) } as Spot & Extra
    spots.push(spot)
    grid.add(spot, ...p)
  }
  return { spots, grid }
}

function shuffled(count: number, random: Random): Uint32Array {
  const order = Uint32Array.from({ length: count }, (_, i) => i)
  for (let i = count - 1; i > 0; i--) {
    const other = Math.floor(random() * (i + 1))
    const held = order[i]
    order[i] = order[other]
    order[other] = held
  }
  return order
}

/** The nearest spot's edge, negative inside it; [1e9, null] out of every spot's reach. */
export function nearestSpot<S extends Spot>(
  { grid }: SpotSet<S>,
  point: Vec3,
  normal: Vec3,
  scale = 1,
): [distance: number, spot: S | null] {
  let nearest = 1e9
  let found: S | null = null
  for (const spot of grid.near(...point)) {
    // On the far side of something thin, such as an ear.
    if (vDot(spot.n, normal) < 0.2) continue
    const off = vSub(point, spot.p)
    const along = spot.c ? vDot(off, spot.c) : 0
    const { el = 1 } = spot
    const distance =
      Math.sqrt(Math.max(0, vDot(off, off) - along * along * (1 - 1 / el ** 2))) - spot.r * scale
    if (distance >= nearest) continue
    nearest = distance
    found = spot
  }
  return [nearest, found]
}
