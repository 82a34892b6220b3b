import { mixColor } from '../../core/coat-kit.ts'
import type { Joints } from '../../core/rig/rig.ts'
import { dist, type SdfModel } from '../../core/rig/sdf.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import { mirrorX, vDot, vectorAt, vLength, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { carnivoreFur, type CarnivorePaint } from '../../kit/carnivore-coat.ts'
import { cover, lockNoise } from '../../kit/paint.ts'
import type { Place } from './coat-places.ts'
import { onHead } from './head.ts'
import type { Palette } from './palette.ts'
import type { LionParams } from './variation.ts'

export type Painter = (place: Place) => CarnivorePaint

const BODY_FUR = 0.012

export const bodyPainter =
  (colours: Palette): Painter =>
  (place) => {
    const { normal, belly, leg, noise } = place
    const up = normal[1] + 0.2 * noise.coarse
    const flank = mixColor(colours.lowFlank, colours.flank, smoothstep(-0.4, 0.25, up))
    const back = mixColor(flank, colours.dorsal, 0.85 * smoothstep(0.3, 0.95, up))
    const paint = carnivoreFur(mixColor(back, colours.belly, belly), lerp(BODY_FUR, 0.017, belly))
    if (leg) paintLeg(paint, place, colours)
    return paint
  }

function paintLeg(paint: CarnivorePaint, place: Place, colours: Palette): void {
  const { point, normal, leg, foot, belly } = place
  const inward = smoothstep(0.1, -0.7, point[0] >= 0 ? normal[0] : -normal[0])
  const colour = mixColor(colours.legOuter, colours.legInner, clamp(Math.max(0.85 * inward, belly), 0, 1))
  cover(paint, foot ? mixColor(colour, colours.paw, 0.7) : colour, leg)
  const fur = foot ? 0.005 : lerp(0.006, BODY_FUR, smoothstep(0.15, 0.6, point[1]))
  paint.fur = lerp(paint.fur, fur, leg)
}

/** Grown males have dark hair on their elbows too. */
export function elbowTufts(
  { prims }: SdfModel,
  colours: Palette,
): (paint: CarnivorePaint, place: Place) => void {
  const tufts = prims.filter(({ tag }) => tag === 'elbowtuft')
  return (paint, { point, leg }) => {
    if (!leg) return
    for (const tuft of tufts) {
      const share = smoothstep(0.016, 0.002, dist(tuft, ...point))
      cover(paint, colours.maneMid, 0.75 * share)
      paint.fur = lerp(paint.fur, 0.03, share)
    }
  }
}

/** It ends in a dark tuft, which cubs don't have yet. */
export const tailPainter =
  (colours: Palette, { juv }: LionParams): Painter =>
  ({ normal, belly, tail }) => {
    const colour = mixColor(colours.flank, colours.dorsal, smoothstep(0, 0.8, normal[1]))
    const paint = carnivoreFur(mixColor(colour, colours.lowFlank, 0.6 * belly), BODY_FUR)
    cover(paint, colours.tailTip, (juv ? 0.6 : 0.9) * smoothstep(0.74, 0.88, tail))
    if (juv) return paint
    const tuft = smoothstep(0.85, 0.92, tail)
    cover(paint, colours.tuft, tuft)
    paint.fur = lerp(paint.fur, 0.05, tuft)
    return paint
  }

/** Dark backs with a paler root, and pale hair inside. */
export function earPainter({ prims }: SdfModel, colours: Palette, { earDark }: LionParams): Painter {
  const flaps = prims.filter(({ tag }) => tag === 'ear')
  /** The lowest flap of each ear says how it stands. */
  const [left, right] = [flaps[0], flaps[flaps.length / 2]].map(({ P }) => ({
    middle: vectorAt(P, 0),
    across: vectorAt(P, 1),
    along: vectorAt(P, 2),
    opening: vectorAt(P, 3),
  }))
  return ({ point, normal }) => {
    const { middle, across, along, opening } = point[0] >= 0 ? left : right
    const fromMiddle = vSub(point, middle)
    const up = vDot(fromMiddle, along)
    const ahead = vDot(fromMiddle, opening)
    const back = mixColor(colours.earBackCentre, colours.earBack, earDark * smoothstep(-0.005, 0.03, up))
    const aside = vDot(fromMiddle, across)
    const hollow = Math.exp(-(((up - 0.018) / 0.026) ** 2) - (aside / 0.024) ** 2)
    const cup = mixColor(colours.earInner, colours.earCup, 0.8 * hollow)
    // By place and by normal: where a coarse mesh is thin, one of them alone shows the dark back in front.
    const facing = vDot(normal, opening)
    const front = Math.max(smoothstep(0, 0.004, ahead), smoothstep(-0.1, 0.3, facing))
    const paint = carnivoreFur(colours.earBackCentre, lerp(0.005, 0.009, front))
    cover(paint, back, smoothstep(-0.001, -0.005, ahead) * smoothstep(0, -0.5, facing))
    cover(paint, cup, front)
    cover(paint, colours.crown, smoothstep(-0.01, -0.04, up))
    return paint
  }
}

const FACE_MIDDLE = onHead(0, -0.035, 0.02)

/** Blond around the face, darker behind and below. */
export function maneLayer(
  colours: Palette,
  { mane, maneDark }: LionParams,
): (paint: CarnivorePaint, place: Place) => void {
  const length = 0.04 + 0.08 * mane
  return (paint, { point, comb, mane: share }) => {
    if (!share) return
    const fromFace = vLength(vSub(point, FACE_MIDDLE))
    const lock = lockNoise(point, comb, 45, 6) - 0.5
    const deep = Math.max(smoothstep(0.19, 0.42, fromFace), 0.9 * smoothstep(0.86, 0.62, point[1]))
    const shade = clamp(deep + 0.35 * lock, 0, 1)
    const middle = mixColor(colours.maneBlond, colours.maneMid, shade * lerp(0.45, 1, maneDark))
    const colour = mixColor(middle, colours.maneDark, smoothstep(0.35, 1, shade) * maneDark)
    cover(paint, vScale(colour, 1 + 0.3 * lock), share)
    paint.fur = lerp(paint.fur, length, share)
  }
}

/** Longer hair would hide the ears: how long it may be at a place beside them. Metres. */
export function earRoomFinder({ earBaseL, earTipL }: Joints): (point: Vec3) => number {
  const root = vScale(vSub(earTipL, earBaseL), 0.55)
  const toLeftEar = (point: Vec3) => {
    const off = vSub(point, earBaseL)
    const along = clamp(vDot(off, root) / vDot(root, root), 0, 1)
    const [x, y, z] = vSub(off, vScale(root, along))
    return vLength([x, y, z < 0 ? 0.55 * z : z])
  }
  return (point) => {
    const toEar = Math.min(toLeftEar(point), toLeftEar(mirrorX(point)))
    return toEar < 0.026 ? 0.011 + 0.9 * Math.max(0, toEar - 0.008) : 1
  }
}
