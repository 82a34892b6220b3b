/*
 * Paints the ears: bare, blood-tinted skin in the hollow, short hair on the back, bristles along
 * the rim and, on pink pigs, veins. For each place it finds which way the hollow faces, and the
 * angle between that and the surface normal decides between inside, rim and back. The position
 * along the ear bone sets the inner colour and how much light passes. Veins come from a fixed
 * drawing in ear lengths, to which the distance is measured.
 */
import { hexToLinear, mixColor } from '../../core/coat-kit.ts'
import { fbmNoise3 } from '../../core/noise.ts'
import { dist, type Primitive } from '../../core/rig/sdf.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vCross, vDot, vLength, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { boneDirection } from '../../kit/anatomy.ts'
import { paintSkin, type Painter } from './coat-paint.ts'
import type { Place } from './coat-places.ts'
import type { Palette, Skin } from './palette.ts'
import type { PigParams } from './variation.ts'

const INSIDE_ROOT = hexToLinear(0xe8a098)
const INSIDE_TIP = hexToLinear(0xf2bcb2)

/** How much light passes, at root and tip. */
const THIN: Readonly<Record<Skin, readonly [root: number, tip: number]>> = {
  pink: [0.92, 1],
  red: [0.5, 0.75],
  black: [0.3, 0.5],
}
const RIM_BRISTLES = { pink: 0.0012, red: 0.0032, black: 0.003 }

/** `offset` moves the coat's noise. */
export function earPainter({ params }: CoatContext<PigParams>, colours: Palette, offset: Vec3): Painter {
  const { skin, ear, body, flush } = colours
  const pink = skin === 'pink'
  const outside = mixColor(ear, body, 0.5)
  const plainInside = vScale(mixColor(ear, flush, 0.1), skin === 'black' ? 1 : 1.06)
  return (place) => {
    const { point, normal, bone, near } = place
    const opening = hollowDirection(near, point)
    const way = vSub(bone.tail, bone.head)
    // Projected onto the bone and clamped: 0 at the root, 1 at the tip and beyond.
    const along = clamp(vDot(vSub(point, bone.head), way) / vDot(way, way), 0, 1)
    const inside = pink ? mixColor(INSIDE_ROOT, INSIDE_TIP, smoothstep(0.08, 0.55, along)) : plainInside
    // Near 1 in the hollow, near −1 on the back and about 0 at the edge, where the normal is
    // square to the opening.
    const facing = vDot(normal, opening)
    const inward = smoothstep(-0.45, 0.6, facing)
    const rim = 1 - smoothstep(0.3, 0.7, Math.abs(facing))
    // Deep in the hollow just 15% of 0.0022 is left, about 0.0003, while the back keeps 0.003.
    const bristles = lerp(0.003, 0.0022, inward) * (1 - 0.85 * inward)
    const paint = paintSkin(
      colours,
      mixColor(outside, inside, inward),
      lerp(bristles, RIM_BRISTLES[skin], rim),
    )
    paint.rim = rim
    paint.gloss = skin === 'black' ? 0.08 : 0.12
    paint.thin = lerp(...THIN[skin], smoothstep(0.1, 0.8, along))
    // Veins show on the back.
    if (pink && inward < 0.2 && rim < 0.3) {
      const [r, g, b] = paint.colour
      paint.vein = {
        distance: distanceToVein(place, opening, offset, params.coatSeed),
        colour: [0.9 * r, 0.74 * g, 0.78 * b],
      }
      paint.fur = 0
    }
    return paint
  }
}

/** Where the hollow of the ear looks, here. */
function hollowDirection(near: readonly Primitive[], point: Vec3): Vec3 {
  // Among the primitives near the point, the ear part whose surface is closest decides. With no
  // ear part near, the opening falls back to +z.
  let nearest = Infinity
  let opening: Vec3 = [0, 0, 1]
  for (const prim of near) {
    if (prim.tag !== 'ear') continue
    const away = Math.abs(dist(prim, ...point))
    if (away >= nearest) continue
    nearest = away
    // Slots 9 to 11 of an ear primitive hold the opening direction, so this depends on how the ear
    // is built.
    opening = [prim.P[9], prim.P[10], prim.P[11]]
  }
  return opening
}

interface Vein {
  /** In ear lengths: from the root, and to the side. */
  from: readonly [along: number, aside: number]
  to: readonly [along: number, aside: number]
  widths: readonly [from: number, to: number]
}

/**
 * Three trunks of two pieces each, then side branches. In the table the second piece of a trunk
 * starts where the first ends and at the same width, so an edit to one calls for the same edit to
 * the other.
 */
const VEINS: Vein[] = [
  { from: [0.04, 0], to: [0.5, 0.02], widths: [0.009, 0.006] },
  { from: [0.5, 0.02], to: [0.88, 0], widths: [0.006, 0.0025] },
  { from: [0.06, 0.05], to: [0.42, 0.17], widths: [0.008, 0.0055] },
  { from: [0.42, 0.17], to: [0.8, 0.22], widths: [0.0055, 0.0025] },
  { from: [0.06, -0.05], to: [0.4, -0.15], widths: [0.008, 0.0055] },
  { from: [0.4, -0.15], to: [0.78, -0.2], widths: [0.0055, 0.0025] },
  { from: [0.28, 0.12], to: [0.5, 0.29], widths: [0.004, 0.002] },
  { from: [0.55, 0.19], to: [0.7, 0.31], widths: [0.0035, 0.0018] },
  { from: [0.3, -0.12], to: [0.52, -0.27], widths: [0.004, 0.002] },
  { from: [0.6, -0.18], to: [0.72, -0.29], widths: [0.0035, 0.0018] },
  { from: [0.62, 0.015], to: [0.8, 0.11], widths: [0.003, 0.0016] },
  { from: [0.66, 0.01], to: [0.82, -0.1], widths: [0.003, 0.0016] },
]

function distanceToVein({ point, bone }: Place, opening: Vec3, [offsetX]: Vec3, seed: number): number {
  const [px, py, pz] = point
  const way = boneDirection(bone)
  const length = vLength(vSub(bone.tail, bone.head))
  const fromRoot = vSub(point, bone.head)
  // A slight wobble of the measured position bends the straight pieces.
  const wavy = 0.008 * (fbmNoise3(35 * px + offsetX, 35 * py, 35 * pz, 2) - 0.5)
  const across = vDot(fromRoot, vNormalize(vCross(way, opening))) / length + wavy
  const x = vDot(fromRoot, way) / length
  // Mirrored by the side of the body, so both ears can share one drawing.
  const y = px > 0 ? across : -across
  // Between −0.02 and about 0.017, depending on the seed. A seed of 0 gives −0.02, which scales
  // the sideways offsets by 0.94.
  const jitter = ((seed % 13) / 13 - 0.5) * 0.04

  let nearest = 1
  for (const { from, to, widths } of VEINS) {
    const [x0, y0] = [from[0], from[1] * (1 + 3 * jitter)]
    const [dx, dy] = [to[0] - x0, to[1] * (1 + 3 * jitter) + jitter - y0]
    // Nearest spot on the piece, from 0 at its start to 1 at its end. The clamp rounds off the
    // ends.
    const t = clamp(((x - x0) * dx + (y - y0) * dy) / (dx * dx + dy * dy), 0, 1)
    const away = Math.hypot(x - x0 - t * dx, y - y0 - t * dy)
    // Less than zero inside a vein, as a share of its width is taken off the distance to its
    // middle line.
    nearest = Math.min(nearest, away - 0.8 * lerp(...widths, t))
  }
  // Back from ear lengths to the units of the model.
  return nearest * length
}
