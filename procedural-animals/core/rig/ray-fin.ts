import { clamp, DEG, lerp } from '../scalar.ts'
import { vCross, vDot, vNormalize, vScale, vAdd, vSub, type Vec3 } from '../vec.ts'
import type { FinOptions, Primitive, RayFin, SdfModel } from './sdf.ts'

/** A place in a fin's plane, along its two axes. */
export type FinPoint = readonly [u: number, v: number]
export type FinRay = readonly [base: FinPoint, tip: FinPoint]

interface RayFinOptions extends Pick<
  FinOptions,
  'u' | 'v' | 't' | 'round' | 'k' | 'bone' | 'group' | 'part'
> {
  /** Along the fin, from its leading edge. */
  rays: readonly FinRay[]
  origin: Vec3
  tag: string
  /** The tag when absent. */
  name?: string
  /** How deep its base is sunk into the body. */
  sink?: number
  /** How far the outline falls back between two rays, from their tips (0) to their bases (1). */
  notch?: number | ((ray: number) => number)
  thin?: boolean
}

const between = (a: FinPoint, b: FinPoint, t: number): FinPoint => [lerp(a[0], b[0], t), lerp(a[1], b[1], t)]

/** A fin whose outline follows its rays. Coats find the rays again with `locateOnFin`. */
export function addRayFin(model: SdfModel, options: RayFinOptions): Primitive {
  const { rays, origin, u, v, t, bone, group, tag, k = t, round, part, thin = true, name = tag } = options
  const prim = model.fin({
    o: origin,
    u,
    v,
    t,
    poly: outline(options),
    bone,
    group,
    tag,
    k,
    round,
    part,
    thin,
  })
  const alongU = vNormalize(u)
  const n = vNormalize(vCross(u, v))
  prim.fin = {
    rays: rays.map(([base, tip]) => [[...base], [...tip]]),
    origin: [...origin],
    u: alongU,
    v: vCross(n, alongU),
    n,
    name,
  }
  return prim
}

function outline({ rays, sink = 0, notch = 0 }: RayFinOptions): FinPoint[] {
  const first = rays[0][0]
  const last = rays.at(-1)![0]
  const [du, dv] = [last[0] - first[0], last[1] - first[1]]
  const length = Math.sqrt(du * du + dv * dv) || 1
  const middle = rays[Math.floor(rays.length / 2)][1]
  const outward = -dv * (middle[0] - first[0]) + du * (middle[1] - first[1]) < 0 ? -1 : 1
  const sunk = (base: FinPoint): FinPoint => [
    base[0] + (outward * sink * dv) / length,
    base[1] - (outward * sink * du) / length,
  ]
  const points = [sunk(first)]
  for (const [i, [base, tip]] of rays.entries()) {
    points.push(tip)
    const depth = typeof notch === 'function' ? (i < rays.length - 1 ? notch(i) : 0) : notch
    if (!depth || i === rays.length - 1) continue
    const [nextBase, nextTip] = rays[i + 1]
    points.push(between(between(tip, nextTip, 0.5), between(base, nextBase, 0.5), depth))
  }
  return [...points, sunk(last)]
}

export interface FinPlace {
  /** Which rays the point lies between: 0 is the first, whole numbers are rays. */
  phase: number
  /** 0 at the base, 1 at the tip, up to 1.2. */
  along: number
  /** Where the ray points. */
  dir: Vec3
}

/** Where a point of the body lies on a fin. */
export function locateOnFin({ rays, origin, u, v }: RayFin, point: Vec3): FinPlace {
  const off = vSub(point, origin)
  const p: FinPoint = [vDot(off, u), vDot(off, v)]
  const phase = rayPhase(rays, p)
  const before = Math.min(rays.length - 2, Math.floor(phase))
  const base = between(rays[before][0], rays[before + 1][0], phase - before)
  const tip = between(rays[before][1], rays[before + 1][1], phase - before)
  const ray: FinPoint = [tip[0] - base[0], tip[1] - base[1]]
  const reached = (p[0] - base[0]) * ray[0] + (p[1] - base[1]) * ray[1]
  return {
    phase,
    along: clamp(reached / (ray[0] ** 2 + ray[1] ** 2 || 1e-12), 0, 1.2),
    dir: vNormalize(vAdd(vScale(u, ray[0]), vScale(v, ray[1]))),
  }
}

function rayPhase(rays: readonly FinRay[], point: FinPoint): number {
  const last = rays.length - 1
  const side = leftOf(rays[0], rays[last][0]) >= 0 ? 1 : -1
  let before = side * leftOf(rays[0], point)
  if (before <= 0) return 0
  if (side * leftOf(rays[last], point) >= 0) return last
  for (let i = 1; i <= last; i++) {
    const beyond = side * leftOf(rays[i], point)
    if (beyond <= 0) return i - 1 + before / (before - beyond)
    before = beyond
  }
  return last
}

/** How far a point lies to the left of a ray's line, seen from its base. */
function leftOf([base, tip]: FinRay, point: FinPoint): number {
  const [du, dv] = [tip[0] - base[0], tip[1] - base[1]]
  return (du * (point[1] - base[1]) - dv * (point[0] - base[0])) / (Math.sqrt(du * du + dv * dv) || 1)
}

interface RayFan {
  base0: FinPoint
  base1: FinPoint
  n: number
  /** Degrees of the first and the last ray in the fin's plane. */
  angle0: number
  angle1: number
  length: number | ((share: number, ray: number) => number)
}

export function fanRays({ base0, base1, n, angle0, angle1, length }: RayFan): FinRay[] {
  return Array.from({ length: n }, (_, ray) => {
    const share = n > 1 ? ray / (n - 1) : 0
    const base = between(base0, base1, share)
    const angle = lerp(angle0, angle1, share) * DEG
    const reach = typeof length === 'function' ? length(share, ray) : length
    return [base, [base[0] + reach * Math.cos(angle), base[1] + reach * Math.sin(angle)]]
  })
}
