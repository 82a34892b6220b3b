import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import { vAdd, vLength, vLerp, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import type { Sculptor } from '../../kit/sculptor.ts'
import { HEAD } from './head.ts'
import type { GoatParams, Horns } from './variation.ts'

/** A place on the left horn's middle line. */
export interface HornPoint {
  p: Vec3
  /** Radius there. */
  r: number
  /** Share of the horn's length, from its root. */
  t: number
}

type Horned = GoatParams & { horns: Horns }
export const hasHorns = (params: GoatParams): params is Horned => (params.horns?.len ?? 0) > 0

/** The thinnest radius that a mesh as coarse as `res` shows well. */
export const hornCell = ({ horns, tierRes }: Horned, res = tierRes): number =>
  clamp(0.13 * horns.base, 0.0025, 0.0039) * Math.min(res, 3)

/** Coarse meshes show the thin end of a horn in finer cells. */
export const hornTipCell = (params: Horned): number => hornCell(params, params.tierRes > 3.5 ? 2.25 : 2)

/** Backward from the skull, outward, and bending down toward the tip. */
export function hornPath(params: Horned): HornPoint[] {
  const { len, base, curve, spread, upright } = params.horns
  const [, up, back] = vNormalize([0, 0.15 + 0.35 * upright, -1])
  const thinnest = params.tierRes >= 1.9 ? 0.8 * hornTipCell(params) : 0
  const count = Math.max(8, Math.round(20 * Math.min(1.6, len / 0.2)))
  const path: HornPoint[] = []
  let p = HEAD.point(0.021, 0.035, -0.052)
  for (let i = 0; i <= count; i++) {
    const t = i / count
    const bend = curve * t ** 1.15
    path.push({ p, t, r: Math.max(thinnest, base * (1 - 0.92 * t) ** 0.85 + 0.0015) })
    const along = HEAD.direction(
      spread * (0.35 + 1.1 * t),
      up * Math.cos(bend) + back * Math.sin(bend),
      back * Math.cos(bend) - up * Math.sin(bend),
    )
    p = vAdd(p, vScale(vNormalize(along), len / count))
  }
  return path
}

/** Where the thin end begins that has a mesh of its own; null when the horn has a single one. */
export function hornTipStart(params: Horned, path: readonly HornPoint[]): number | null {
  if (params.tierRes < 2.5 || path.length < 6 || params.horns.len < 0.06) return null
  const thick = 1.3 * hornCell(params)
  const start = path.findIndex(
    ({ r, t }, i) => i > 0 && (i >= path.length - 3 || t >= 0.75 || (t >= 0.3 && r <= thick)),
  )
  return start
}

export interface HornRings {
  /** Metres from one to the next, and from the root to the first. */
  spacing: number
  first: number
  /** How much thicker the horn is there. */
  swelling: number
  /** Share of the length that has rings. */
  end: number
  /** How far a mesh can show them, 0 to 1. */
  shown: number
}

export function hornRings(params: GoatParams): HornRings | null {
  if (!hasHorns(params) || params.horns.len < 0.06) return null
  const { base } = params.horns
  const heavy = base > 0.02
  const spacing = clamp(0.45 * base, 0.0075, 0.0135)
  return {
    spacing,
    first: 0.012 + 0.5 * spacing,
    swelling: heavy ? 0.075 : 0.06,
    end: heavy ? 0.62 : 0.5,
    shown: smoothstep(2.4, 3, spacing / hornCell(params)),
  }
}

export function horn(tools: Sculptor, params: Horned): void {
  const path = hornPath(params)
  const tipStart = hornTipStart(params, path)
  const whole = tools.within({ part: 'horn' })
  const tip = tools.within({ part: 'horntip' })
  for (let i = 0; i < path.length - 1; i++) {
    const [from, to] = [path[i], path[i + 1]]
    const ends = { from: from.p, to: to.p, blend: 0.004 }
    if (tipStart === null || i < tipStart) whole.cone('horn', 'head', { ...ends, radii: [from.r, to.r] })
    if (tipStart === null || i < tipStart - 2) continue
    // Where both meshes exist, the tip's hides inside the other.
    const thinner = (at: number) => path[at].r * (at <= tipStart ? 0.96 : 1)
    tip.cone('horn', 'head', { ...ends, radii: [thinner(i), thinner(i + 1)] })
  }
  hornRoot(whole, path)
  hornGrowth(whole, params, path)
  tools.sphere('hornboss', 'head', {
    at: HEAD.point(0.021, 0.03, -0.05),
    radius: Math.min(0.016, 0.9 * params.horns.base),
    blend: 0.015,
  })
}

function hornRoot({ ell }: Sculptor, path: readonly HornPoint[]): void {
  const [root] = path
  const end = path.find(({ p }, i) => i > 0 && vLength(vSub(p, root.p)) >= 0.025) ?? path.at(-1)!
  const along = vSub(end.p, root.p)
  ell('horn', 'head', {
    at: vLerp(root.p, end.p, 0.5),
    radii: [0.75 * root.r, 1.15 * root.r, 0.8 * vLength(along)],
    axis: along,
    up: HEAD.forward,
    blend: 0.004,
  })
}

/** Rings that rise steeply from the root's side and fall gently toward the tip. */
function hornGrowth({ cone }: Sculptor, params: Horned, path: readonly HornPoint[]): void {
  const rings = hornRings(params)
  if (!rings || rings.shown <= 0.01) return
  const { spacing, first, swelling, end, shown } = rings
  const { len } = params.horns
  const sample = (along: number): HornPoint => {
    const at = (clamp(along, 0, len) / len) * (path.length - 1)
    const i = Math.min(Math.floor(at), path.length - 2)
    const [a, b] = [path[i], path[i + 1]]
    return { p: vLerp(a.p, b.p, at - i), r: lerp(a.r, b.r, at - i), t: lerp(a.t, b.t, at - i) }
  }
  for (let along = first; along < end * len; along += spacing) {
    const crest = sample(along)
    const before = sample(along - 0.35 * spacing)
    const after = sample(along + 0.6 * spacing)
    const swell = swelling * shown * (1 - smoothstep(0.55 * end, end, crest.t))
    if (swell < 0.01) continue
    const top = crest.r * (1 + swell)
    cone('horn', 'head', {
      from: before.p,
      to: crest.p,
      radii: [before.r * (1 + 0.15 * swell), top],
      blend: 0.0015,
    })
    cone('horn', 'head', {
      from: crest.p,
      to: after.p,
      radii: [top, after.r * (1 + 0.1 * swell)],
      blend: 0.0015,
    })
  }
}
