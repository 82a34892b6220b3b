/*
 * Gives a vertex on a fin its colour and its two signed distances. `paintFin` fills in defaults,
 * turns the point into the fin's own two coordinates, and hands both to the painter for paired
 * fins, the tail or the fins on the midline, which overwrite the defaults in place. A mark below
 * zero is inside the black, so a minimum joins two black areas and a maximum keeps only their
 * overlap.
 */
import { mixColor } from '../../core/coat-kit.ts'
import type { FinPoint } from '../../core/rig/ray-fin.ts'
import type { FinOutline } from '../../core/rig/sdf.ts'
import { clamp, smoothstep } from '../../core/scalar.ts'
import { vCross, vDot, vNormalize, vSub, type Rgb } from '../../core/vec.ts'
import type { Place } from './coat-places.ts'
import type { SharkLook } from './coat-look.ts'

/** What a fin adds to the skin. Distances to the edges of the white belly and of black marks, in metres. */
interface FinPaint {
  colour: Rgb
  pattern: number
  mark: number
}

/** `skin` is the colour of the body there. */
export function paintFin(place: Place, skin: Rgb, look: SharkLook): FinPaint {
  const { fin } = place
  const { colours, back, flank, frame } = look
  const paint: FinPaint = { colour: back, pattern: 0.01 * frame.TL, mark: 1 }
  // Without an outline there is no origin or axis to measure from, so this must return before
  // `fin.origin` is read.
  if (!fin) {
    paint.colour = mixColor(colours.finUnder, flank, 0.5)
    return paint
  }
  const off = vSub(place.point, fin.origin)
  const at: FinPoint = [vDot(off, fin.u), vDot(off, fin.v)]
  if (fin.name.startsWith('pectoral') || fin.name.startsWith('pelvic')) {
    paintPairedFin(paint, place, fin, at, skin, look)
  } else if (fin.name === 'caudal') paintTail(paint, fin, at, look)
  else paintMedianFin(paint, fin, at, look)
  return paint
}

/** Pale below, and dark at the tip. */
function paintPairedFin(
  paint: FinPaint,
  { normal }: Place,
  { name, u, v, outline }: FinOutline,
  [along]: FinPoint,
  skin: Rgb,
  { frame: { TL }, colours, back, flank, white }: SharkLook,
): void {
  const pelvic = name.startsWith('pelvic')
  const face = vNormalize(vCross(u, v))
  // The cross product may point up or down depending on how the fin's axes lie, so its sign is
  // evened out: 1 is the upper face and −1 the lower one.
  const facesUp = vDot(normal, face) * (face[1] >= 0 ? 1 : -1)
  const under = smoothstep(-0.6, -0.85, facesUp)
  const pale = mixColor(skin, colours.finUnder, white ? 0.9 : 0.8)
  paint.colour = mixColor(mixColor(back, flank, 0.15), pale, under)
  // Zero at −0.74, within the range where the colour turns pale, so that the white edge and the
  // colour change fall together.
  const toUnderside = (facesUp + 0.74) * 0.03 * TL
  paint.pattern = clamp(toUnderside, -0.01 * TL, 0.01 * TL)
  const length = Math.max(...outline.map(([out]) => out))
  // On a pectoral fin 0.5 m long the black starts at 0.4 m, and the tip has (0.4 − 0.5) × 0.6 =
  // −0.06.
  if (!white) paint.mark = ((pelvic ? 0.72 : 0.8) * length - along) * 0.6
  else if (!pelvic) {
    // The maximum keeps the black to where both hold: the outer 14% of the fin and its underside.
    paint.mark = Math.max((0.86 * length - along) * 0.5, toUnderside)
    paint.colour = mixColor(paint.colour, back, smoothstep(0.55, 0.95, along / length) * 0.35 * under)
  }
}

function paintMedianFin(
  paint: FinPaint,
  { name, outline }: FinOutline,
  [, up]: FinPoint,
  { colours, back, flank, white }: SharkLook,
): void {
  const heights = outline.map(([, height]) => height)
  const top = Math.max(...heights)
  paint.colour = mixColor(back, flank, name === 'anal' ? 0.6 : 0.1)
  if (white) return
  // This fin's tip is its lowest point, hence the minimum: with a tip at −0.1 the black starts
  // below −0.05.
  if (name === 'anal') paint.mark = (up - 0.5 * Math.min(...heights)) * 0.6
  else if (name === 'dorsal2') paint.mark = (0.55 * top - up) * 0.6
  else {
    paint.mark = (0.78 * top - up) * 0.6
    const band = 1 - smoothstep(0.08, 0.2, Math.abs(up / top - 0.68))
    paint.colour = mixColor(paint.colour, colours.dorsalBand, 0.55 * band)
  }
}

function paintTail(
  paint: FinPaint,
  { outline }: FinOutline,
  at: FinPoint,
  { frame: { TL, caudal }, back, flank, white }: SharkLook,
): void {
  paint.colour = mixColor(back, flank, smoothstep(0.1, -0.15, at[1] / TL) * 0.4)
  if (white) {
    paint.colour = mixColor(paint.colour, [0.8 * back[0], 0.8 * back[1], 0.8 * back[2]], 0.3)
    return
  }
  // Signed distance to a disc around a lobe's tip, with a radius given as a share of that lobe's
  // length.
  const toDisc = (length: number, angle: number, radius: number) =>
    0.8 *
    (Math.hypot(at[0] - Math.cos(angle) * length * TL, at[1] - Math.sin(angle) * length * TL) -
      radius * length * TL)
  paint.mark = Math.min(
    toDisc(caudal.low, caudal.lowAngle, 0.42),
    toDisc(caudal.up, caudal.upAngle, 0.12),
    toTrailingEdge(outline, at) - 0.006 * TL,
  )
}

/** From the tip of the upper lobe over the fork to that of the lower one. */
function toTrailingEdge(outline: readonly FinPoint[], [x, y]: FinPoint): number {
  const heights = outline.map(([, height]) => height)
  // The walk needs the highest point to come before the lowest in the outline; otherwise the loop
  // doesn't run and 1e9 means no dark rim.
  const from = heights.indexOf(Math.max(...heights))
  const to = heights.indexOf(Math.min(...heights))
  let nearest = 1e9
  for (let i = from; i < to; i++) {
    const [ax, ay] = outline[i]
    const [dx, dy] = [outline[i + 1][0] - ax, outline[i + 1][1] - ay]
    const t = clamp(((x - ax) * dx + (y - ay) * dy) / (dx * dx + dy * dy || 1e-12), 0, 1)
    nearest = Math.min(nearest, Math.hypot(x - ax - dx * t, y - ay - dy * t))
  }
  return nearest
}
