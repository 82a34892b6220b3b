import type { Side } from '../../core/rig/eye-frame.ts'
import type { FinOptions } from '../../core/rig/sdf.ts'
import { clamp, lerp, smoothstep, TAU } from '../../core/scalar.ts'
import { vAdd, vCross, vDot, vLerp, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import type { EarType } from './breeds.ts'
import { EAR_OUTLINES } from './ear-forms.ts'
import { EAR_STEPS, earSpine, type EarParams, type EarSpine } from './ear-spine.ts'
import { leastSquares, pushEdges } from './patch-fit.ts'

/** Edge of an ear's mesh cells at full quality, in metres. */
export const EAR_CELL = 0.003

/** The place from root to tip, 0 to 1, and from one rim to the other, −1 to 1. */
type OnSheet<T> = (along: number, across: number) => T

interface SheetPoint {
  point: Vec3
  /** Out of the hollow. */
  normal: Vec3
}

/** A piece of the ear: what a fin can hold. */
export type EarPatch = Required<Pick<FinOptions, 'o' | 'u' | 'v' | 'poly' | 't' | 'grad' | 'curve'>>

/** An ear: a sheet around its middle line whose rims curl toward its hollow. */
export function earSurface(base: Vec3, side: Side, params: EarParams): OnSheet<SheetPoint> {
  return sheetSurface(earSpine(base, side, params), side, params)
}

/** The whole ear in pieces. */
export function earPatches(base: Vec3, side: Side, params: EarParams): EarPatch[] {
  const spine = earSpine(base, side, params)
  const { ns, na } = spine.form
  const surface = sheetSurface(spine, side, params)
  const thickness = sheetThickness(spine, params)
  // Corners and middles of all patches.
  const grid = Array.from({ length: 2 * ns + 1 }, (_, row) =>
    Array.from({ length: 2 * na + 1 }, (__, column) => surface(row / (2 * ns), column / na - 1)),
  )
  return Array.from({ length: ns * na }, (_, at) => {
    const row = Math.floor(at / na)
    const strip = at % na
    return fitPatch(
      [0, 1, 2].map((down) => grid[2 * row + down].slice(2 * strip, 2 * strip + 3)),
      CORNERS.map(([down, aside]) => thickness((row + down) / ns, (2 * (strip + aside)) / na - 1) / 2),
      { tip: row === ns - 1, rims: [strip === 0, strip === na - 1] },
    )
  })
}

/** Of a patch, in the order of its outline: toward the tip, and across. */
const CORNERS = [
  [0, 0],
  [1, 0],
  [1, 1],
  [0, 1],
] as const

function sheetSurface(
  { form, length, points, frames }: EarSpine,
  side: Side,
  { ear, earWide, coatSeed }: EarParams,
): OnSheet<SheetPoint> {
  const widest = form.width * length * earWide
  const ripple = (coatSeed % 628) / 100 + (side === 1 ? 0 : 2.1)
  const halfWidth = (along: number) => {
    const waves = form.wave * Math.sin(TAU * 3.4 * along + ripple) * smoothstep(0.1, 0.35, along)
    return Math.max(1e-4, outlineAt(ear, along) * widest * (1 + waves))
  }
  return (along, across) => {
    const place = clamp(along, 0, 1) * EAR_STEPS
    const step = Math.min(Math.floor(place), EAR_STEPS - 1)
    const between = (from: Vec3, to: Vec3) => vLerp(from, to, place - step)
    const middle = between(points[step], points[step + 1])
    const facing = vNormalize(between(frames[step].facing, frames[step + 1].facing))
    const aside = vNormalize(between(frames[step].across, frames[step + 1].across))
    const half = halfWidth(place / EAR_STEPS)
    const angle = across * lerp(...form.cup, place / EAR_STEPS)
    // The rims lie on an arc; on a flat ear it is a line.
    const radius = (across * half) / angle
    const out = angle ? radius * Math.sin(angle) : across * half
    const up = angle ? radius * (1 - Math.cos(angle)) : 0
    return {
      point: [vScale(aside, out), vScale(facing, up)].reduce(vAdd, middle),
      normal: vNormalize(vSub(vScale(facing, Math.cos(angle)), vScale(aside, Math.sin(angle)))),
    }
  }
}

function outlineAt(ear: EarType, along: number): number {
  const rows = EAR_OUTLINES[ear]
  const after = rows.findIndex(([share]) => share >= along)
  if (after <= 0) return rows.at(after)![1]
  const [from, narrow] = rows[after - 1]
  const [to, wide] = rows[after]
  return lerp(narrow, wide, (along - from) / (to - from))
}

/** Thick in the middle of its root. Coarse cells would lose a thinner ear. */
function sheetThickness({ form: { thick } }: EarSpine, { tierRes }: EarParams): OnSheet<number> {
  const [root, rim] = thick
  const least = (tierRes >= 1.9 ? 2.3 : 1.8) * EAR_CELL * tierRes
  return (along, across) => {
    const inner = (1 - smoothstep(0, 0.55, along)) * (1 - smoothstep(0.25, 1, Math.abs(across)))
    return Math.max(least, lerp(rim, root, inner))
  }
}

/** Which of a patch's edges are the ear's. */
interface FreeEdges {
  tip: boolean
  rims: readonly [first: boolean, last: boolean]
}

/** `samples`: three rows toward the tip, of three points across; `halves`: half the thickness at each corner. */
function fitPatch(
  samples: readonly (readonly SheetPoint[])[],
  halves: readonly number[],
  { tip, rims }: FreeEdges,
): EarPatch {
  const corners = CORNERS.map(([down, aside]) => samples[2 * down][2 * aside].point)
  const [q0, q1, q2, q3] = corners
  const o = vScale(corners.reduce(vAdd), 1 / 4)
  const v = vNormalize(vSub(vAdd(q1, q2), vAdd(q0, q3)))
  const wide = vSub(vAdd(q3, q2), vAdd(q0, q1))
  const square = vNormalize(vSub(wide, vScale(v, vDot(wide, v))))
  const u = vDot(vCross(square, v), samples[1][1].normal) < 0 ? vScale(square, -1) : square
  const normal = vCross(u, v)
  const onPlane = (point: Vec3) => [vDot(vSub(point, o), u), vDot(vSub(point, o), v)] as const

  const points = samples.flat().map(({ point }) => point)
  const bends = points.map(onPlane).map(([x, y]) => [1, x, y, (x * x) / 2, x * y, (y * y) / 2])
  const heights = points.map((point) => vDot(vSub(point, o), normal))
  const curve = leastSquares(bends, heights) as unknown as EarPatch['curve']

  const outline = corners.map(onPlane)
  const [half, growU, growV] = leastSquares(
    outline.map(([x, y]) => [1, x, y]),
    halves,
  )
  // A fin's edges are round: patches overlap, or a groove would run between them.
  const overlap = (from: number, to: number) => (halves[from] + halves[to]) / 2
  const poly = pushEdges(outline, [
    rims[0] ? 0 : overlap(0, 1),
    tip ? 0 : overlap(1, 2),
    rims[1] ? 0 : overlap(2, 3),
    overlap(3, 0),
  ])
  return { o, u, v, poly, t: 2 * half, grad: [growU, growV], curve }
}
