import { clamp } from '../scalar.ts'
import { frameFromAxis, vCross, vDot, vNormalize, vSub, type Vec3 } from '../vec.ts'

export const ELLIPSOID = 0
const ROUND_CONE = 1
export const LENS = 2
export const FIN = 3

/** One shape of a body model. Lengths in metres. */
export interface Primitive {
  type: typeof ELLIPSOID | typeof ROUND_CONE | typeof LENS | typeof FIN
  /** The shape's numbers, in the order that its builder writes them. */
  P: Float64Array
  /** Over this distance it melts into what stands before it; 0 keeps the edge. */
  k: number
  /** The bone that carries it. */
  bone: string
  /** Which vertices it wins for its bone: `axial`, a limb or an appendage. */
  group: string
  /** The mesh region's part that shows it. */
  part: string
  /** Cut out of what stands before it. */
  carve: boolean
  /** A species' own label. */
  tag: string
  /** Added reach when bones compete for a vertex. */
  bias: number
  /** Its place in the model. */
  id: number
  /** Thickened on coarse meshes, which would lose it. */
  thin?: boolean
  sharpen?: FinSharpening
  fin?: RayFin
  finOutline?: FinOutline
}

/** The whole outline of a fin that is made of several layers, in the plane that `origin`, `u` and `v` span. */
export interface FinOutline {
  name: string
  origin: Vec3
  u: Vec3
  v: Vec3
  outline: readonly (readonly [u: number, v: number])[]
}

/** The rays of a fish's fin, in the plane that `origin`, `u` and `v` span; `n` is its normal. */
export interface RayFin {
  rays: readonly (readonly [base: readonly [u: number, v: number], tip: readonly [u: number, v: number]])[]
  origin: Vec3
  u: Vec3
  v: Vec3
  n: Vec3
  name: string
}

/** How a fin thins toward its outline. */
export interface FinSharpening {
  /** Share of the thickness left at the outline; above 0. */
  edge: number
  /** Depth of the thinning, in mesh cells. */
  band: number
  /** Below 1, what lies outside the outline is pulled in by the rest. */
  rim?: number
}

interface PrimitiveOptions {
  /** 0.02 when absent. */
  k?: number
  bone: string
  group?: string
  part?: string
  carve?: boolean
  tag?: string
  bias?: number
  thin?: boolean
}

export interface EllipsoidOptions extends PrimitiveOptions {
  c: Vec3
  axis?: Vec3
  up?: Vec3
  /** Along the side, up and the axis. */
  r: Vec3
}
export interface SphereOptions extends Omit<EllipsoidOptions, 'r'> {
  rad: number
}
export interface ConeOptions extends PrimitiveOptions {
  a: Vec3
  b: Vec3
  ra: number
  rb: number
}
/** Where two discs overlap, drawn out along z. */
export interface LensOptions extends PrimitiveOptions {
  c: Vec3
  x: Vec3
  y: Vec3
  z: Vec3
  /** Radius of the discs; their centres lie `d` above and below. */
  R: number
  d: number
  zMin: number
  zMax: number
}
/** A polygon with a thickness. */
export interface FinOptions extends PrimitiveOptions {
  o: Vec3
  /** Two directions in the fin's plane. */
  u: Vec3
  v: Vec3
  /** Thickness. */
  t: number
  poly: readonly (readonly [u: number, v: number])[]
  /** Radius of its edges; half the thickness at most, and when absent. */
  round?: number
  /** How its half thickness grows along u and v. */
  grad?: readonly [number, number]
  /** How its middle bends off the plane: a constant, two slopes and three curvatures. */
  curve?: readonly [number, number, number, number, number, number]
}

/** An animal's body: shapes that melt into or cut what stands before them. */
export class SdfModel {
  readonly prims: Primitive[] = []

  ell({ c, axis = [0, 0, 1], up, r, ...options }: EllipsoidOptions): Primitive {
    return this.#add(ELLIPSOID, [...c, ...frameFromAxis(axis, up).flat(), ...r], options)
  }

  sphere({ rad, ...options }: SphereOptions): Primitive {
    return this.ell({ ...options, r: [rad, rad, rad] })
  }

  cone({ a, b, ra, rb, ...options }: ConeOptions): Primitive {
    const along = vSub(b, a)
    const length2 = vDot(along, along)
    const taper = ra - rb
    return this.#add(
      ROUND_CONE,
      [...a, ...along, length2, taper, length2 - taper * taper, 1 / length2, ra, rb],
      options,
    )
  }

  lens({ c, x, y, z, R, d, zMin, zMax, ...options }: LensOptions): Primitive {
    return this.#add(LENS, [...c, ...x, ...y, ...z, R, d, zMin, zMax], options)
  }

  fin({ o, u, v, t, poly, round = t / 2, grad, curve, ...options }: FinOptions): Primitive {
    const normal = vNormalize(vCross(u, v))
    const alongU = vNormalize(u)
    const bends = curve?.some(Boolean) ? curve : []
    const grows = bends.length || grad?.some(Boolean) ? (grad ?? [0, 0]) : []
    return this.#add(
      FIN,
      [
        ...o,
        ...alongU,
        ...vCross(normal, alongU),
        ...normal,
        t / 2,
        Math.min(round, t / 2),
        poly.length,
        ...poly.flat(),
        ...grows,
        ...bends,
      ],
      options,
    )
  }

  forPart(name: string): Primitive[] {
    return this.prims.filter((prim) => prim.part === name)
  }

  #add(type: Primitive['type'], numbers: number[], options: PrimitiveOptions): Primitive {
    const {
      k = 0.02,
      bone,
      group = 'axial',
      part = 'body',
      carve = false,
      tag = '',
      bias = 0,
      thin,
    } = options
    const prim: Primitive = {
      type,
      P: Float64Array.from(numbers),
      k,
      bone,
      group,
      part,
      carve,
      tag,
      bias,
      id: this.prims.length,
      thin,
      sharpen: undefined,
      fin: undefined,
      finOutline: undefined,
    }
    this.prims.push(prim)
    return prim
  }
}

/** The signed distance to one shape, negative inside. Called tens of millions of times for a mesh. */
export function dist(prim: Primitive, x: number, y: number, z: number): number {
  const { type, P } = prim
  const fromX = x - P[0]
  const fromY = y - P[1]
  const fromZ = z - P[2]
  if (type === ROUND_CONE) return coneDistance(P, fromX, fromY, fromZ)
  const a = fromX * P[3] + fromY * P[4] + fromZ * P[5]
  const b = fromX * P[6] + fromY * P[7] + fromZ * P[8]
  const c = fromX * P[9] + fromY * P[10] + fromZ * P[11]
  if (type === ELLIPSOID) return ellipsoidDistance(P, a, b, c)
  return type === LENS ? lensDistance(P, a, b, c) : finDistance(P, a, b, c)
}

function ellipsoidDistance(P: Float64Array, a: number, b: number, c: number): number {
  const u = a / P[12]
  const v = b / P[13]
  const w = c / P[14]
  const du = u / P[12]
  const dv = v / P[13]
  const dw = w / P[14]
  const slope = Math.sqrt(du * du + dv * dv + dw * dw)
  if (slope < 1e-12) return -Math.min(P[12], P[13], P[14])
  const reach = Math.sqrt(u * u + v * v + w * w)
  return (reach * (reach - 1)) / slope
}

function coneDistance(P: Float64Array, wx: number, wy: number, wz: number): number {
  const ex = P[3]
  const ey = P[4]
  const ez = P[5]
  const length2 = P[6]
  const taper = P[7]
  const flank2 = P[8]
  const perLength2 = P[9]
  const y = wx * ex + wy * ey + wz * ez
  const z = y - length2
  const offX = wx * length2 - ex * y
  const offY = wy * length2 - ey * y
  const offZ = wz * length2 - ez * y
  const off2 = offX * offX + offY * offY + offZ * offZ
  const y2 = y * y * length2
  const z2 = z * z * length2
  const side = Math.sign(taper) * taper * taper * off2
  if (Math.sign(z) * flank2 * z2 > side) return Math.sqrt(off2 + z2) * perLength2 - P[11]
  if (Math.sign(y) * flank2 * y2 < side) return Math.sqrt(off2 + y2) * perLength2 - P[10]
  return (Math.sqrt(off2 * flank2 * perLength2) + y * taper) * perLength2 - P[10]
}

function lensDistance(P: Float64Array, a: number, b: number, c: number): number {
  const above = b + P[13]
  const below = b - P[13]
  const disc = Math.sqrt(a * a + Math.max(above * above, below * below)) - P[12]
  return Math.max(disc, P[14] - c, c - P[15])
}

function finDistance(P: Float64Array, a: number, b: number, c: number): number {
  const extras = 15 + 2 * P[14]
  if (P.length === extras) return slabDistance(finPolygonDistance(P, a, b), c, P[12], P[13])
  const growU = P[extras]
  const growV = P[extras + 1]
  const half = Math.max(0.2 * P[12], P[12] + growU * a + growV * b)
  const round = Math.min(half, (P[13] * half) / P[12])
  let off = c
  let bend = 0
  if (P.length > extras + 2) {
    const bendUU = P[extras + 5]
    const bendUV = P[extras + 6]
    const bendVV = P[extras + 7]
    const slopeU = P[extras + 3] + bendUU * a + bendUV * b
    const slopeV = P[extras + 4] + bendUV * a + bendVV * b
    off -= P[extras + 2] + 0.5 * ((P[extras + 3] + slopeU) * a + (P[extras + 4] + slopeV) * b)
    bend = Math.sqrt(slopeU * slopeU + slopeV * slopeV)
  }
  const steep = Math.sqrt(growU * growU + growV * growV) + bend
  return slabDistance(finPolygonDistance(P, a, b), off, half, round) / Math.sqrt(1 + steep * steep)
}

/** A flat shape with a thickness and round edges. */
function slabDistance(outline: number, off: number, half: number, round: number): number {
  const inPlane = outline + round
  const across = Math.abs(off) - (half - round)
  const outU = Math.max(inPlane, 0)
  const outV = Math.max(across, 0)
  return Math.min(Math.max(inPlane, across), 0) + Math.sqrt(outU * outU + outV * outV) - round
}

/** The signed distance to a fin's outline in its own plane, negative inside. */
export function finPolygonDistance(P: Float64Array, u: number, v: number): number {
  const end = 15 + 2 * P[14]
  let nearest2 = (u - P[15]) ** 2 + (v - P[16]) ** 2
  let sign = 1
  for (let at = 15, before = end - 2; at < end; before = at, at += 2) {
    const edgeU = P[before] - P[at]
    const edgeV = P[before + 1] - P[at + 1]
    const toU = u - P[at]
    const toV = v - P[at + 1]
    const t = clamp((toU * edgeU + toV * edgeV) / (edgeU * edgeU + edgeV * edgeV || 1e-18), 0, 1)
    const offU = toU - edgeU * t
    const offV = toV - edgeV * t
    nearest2 = Math.min(nearest2, offU * offU + offV * offV)
    const above = v >= P[at + 1]
    const below = v < P[before + 1]
    const left = edgeU * toV > edgeV * toU
    if (above === below && below === left) sign = -sign
  }
  return sign * Math.sqrt(nearest2)
}

/** Beyond every shape. */
export const FAR = 1e9

/** The signed distance to the body that these shapes make together, in their order. */
export function evalList(list: readonly Primitive[], x: number, y: number, z: number): number {
  let field = FAR
  for (let at = 0; at < list.length; at++) {
    const prim = list[at]
    const d = dist(prim, x, y, z)
    const k = prim.k
    // Cutting is joining seen from inside. `smoothMin`, written out: this is the builder's innermost loop.
    const body = prim.carve ? -field : field
    let joined = body < d ? body : d
    const near = k - Math.abs(body - d)
    if (near > 0) joined -= (near * near) / (4 * k)
    field = prim.carve ? -joined : joined
  }
  return field
}

let distances = new Float64Array(256)

/** The shapes that can matter within `reach` of a point, where `kMax` is the model's largest blend. */
export function cull(
  list: readonly Primitive[],
  x: number,
  y: number,
  z: number,
  reach: number,
  kMax: number,
): Primitive[] {
  if (list.length > distances.length) distances = new Float64Array(2 * list.length)
  let nearest = FAR
  for (let at = 0; at < list.length; at++) {
    const d = dist(list[at], x, y, z)
    distances[at] = d
    if (!list[at].carve && d < nearest) nearest = d
  }
  const margin = 2.2 * reach + 0.5 * kMax
  return list.filter(({ carve, k }, at) =>
    carve ? distances[at] < k + margin + Math.max(0, -nearest) : distances[at] - nearest < margin + k,
  )
}

/** Which way the field grows, and how fast. */
export function fieldGradient(
  list: readonly Primitive[],
  x: number,
  y: number,
  z: number,
  step = 6e-4,
): Vec3 {
  const q1 = evalList(list, x + step, y - step, z - step)
  const q2 = evalList(list, x - step, y - step, z + step)
  const q3 = evalList(list, x - step, y + step, z - step)
  const q4 = evalList(list, x + step, y + step, z + step)
  const per = 1 / (4 * step)
  return [(q1 - q2 - q3 + q4) * per, (-q1 - q2 + q3 + q4) * per, (-q1 + q2 - q3 + q4) * per]
}
