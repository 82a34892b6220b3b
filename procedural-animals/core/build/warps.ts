import { lerp, smoothstep } from '../scalar.ts'
import { vAdd, vCross, vDot, vLength, vNormalize, vScale, vSub, type Vec3 } from '../vec.ts'

/** A smooth change of an individual's proportions. Lengths in metres; `k` is a factor. */
export type Warp =
  /** Everything, about the ground below the middle. */
  | { type: 'scale'; k: number }
  /** Heights up to about `top`; the rest rises as a block. */
  | { type: 'legs'; k: number; top: number }
  /** The body between two places along it. */
  | { type: 'length'; k: number; z0: number; z1: number }
  /** What lies within `r0` of a centre, fading out at `r1`. */
  | { type: 'scaleAbout'; k: number; c: Vec3; r0: number; r1: number }
  /** The trunk's width, and its height about `cy`. */
  | { type: 'girth'; k: number; cy: number; z0: number; z1: number; fade?: number }
  /** Moves by `d` what lies beyond `b`, and nothing before `a`. */
  | { type: 'shift'; a: Vec3; b: Vec3; d: Vec3 }

export type PointFunction = (point: Vec3) => Vec3

/** The straight line x − (lo + hi) / 2 above `hi`, easing in from 0 at `lo`. */
function softRamp(x: number, lo: number, hi: number): number {
  const width = hi - lo
  if (x <= lo) return 0
  if (x >= hi) return width / 2 + (x - hi)
  const i = (x - lo) / width
  return width * (i ** 3 - i ** 4 / 2)
}

export function warpFunction(warp: Warp): PointFunction {
  switch (warp.type) {
    case 'scale':
      return (point) => vScale(point, warp.k)
    case 'legs': {
      const { k, top } = warp
      const soft = 0.15 * top
      return ([x, y, z]) => [x, y + (k - 1) * (Math.max(y, 0) - softRamp(y, top - soft, top + soft)), z]
    }
    case 'length': {
      const { k, z0, z1 } = warp
      const soft = 0.12 * (z1 - z0)
      const within = (z: number) => softRamp(z, z0 - soft, z0 + soft) - softRamp(z, z1 - soft, z1 + soft)
      const middle = within((z0 + z1) / 2)
      return ([x, y, z]) => [x, y, z + (k - 1) * (within(z) - middle)]
    }
    case 'scaleAbout': {
      const { k, c, r0, r1 } = warp
      return (point) => {
        const off = vSub(point, c)
        return vAdd(c, vScale(off, lerp(k, 1, smoothstep(r0, r1, vLength(off)))))
      }
    }
    case 'girth': {
      const { k, cy, z0, z1, fade = 0.08 } = warp
      return ([x, y, z]) => {
        const along = smoothstep(z0 - fade, z0 + fade, z) * smoothstep(z1 + fade, z1 - fade, z)
        const factor = 1 + (k - 1) * along * smoothstep(0.35 * cy, 0.7 * cy, y)
        return [factor * x, cy + factor * (y - cy), z]
      }
    }
    case 'shift': {
      const { a, b, d } = warp
      const along = vSub(b, a)
      const length2 = vDot(along, along)
      return (point) => vAdd(point, vScale(d, smoothstep(0, 1, vDot(vSub(point, a), along) / length2)))
    }
    default:
      throw new Error(`unknown warp ${(warp as Warp).type}`)
  }
}

/** All of them in order; null when there is none. */
export function composeWarps(warps: readonly (Warp | null | undefined)[] = []): PointFunction | null {
  const steps = warps.filter((warp) => warp != null).map(warpFunction)
  return steps.length ? (point) => steps.reduce((moved, step) => step(moved), point) : null
}

/** Where a point goes, and how its surroundings turn and stretch: a column per axis. */
function warpAround(warp: PointFunction, point: Vec3, step: number) {
  const to = warp(point)
  const column = (offset: Vec3) => vScale(vSub(warp(vAdd(point, offset)), to), 1 / step)
  return { to, jx: column([step, 0, 0]), jy: column([0, step, 0]), jz: column([0, 0, step]) }
}

/** Moves a mesh, in place. */
export function warpMesh(pos: Float32Array, nrm: Float32Array, warp: PointFunction, step = 0.002): void {
  for (let at = 0; at < pos.length; at += 3) {
    const { to, jx, jy, jz } = warpAround(warp, [pos[at], pos[at + 1], pos[at + 2]], step)
    // A normal turns with the surface, not with its points: by the inverse transpose.
    const turned = [
      vScale(vCross(jy, jz), nrm[at]),
      vScale(vCross(jz, jx), nrm[at + 1]),
      vScale(vCross(jx, jy), nrm[at + 2]),
    ].reduce(vAdd)
    pos.set(to, at)
    nrm.set(vNormalize(turned), at)
  }
}

/** How much larger the surroundings of a point become. */
export function warpScaleAt(warp: PointFunction, point: Vec3, step = 0.002): number {
  const { jx, jy, jz } = warpAround(warp, point, step)
  return Math.cbrt(Math.abs(vDot(jx, vCross(jy, jz))))
}
