/*
 * Shapes each ear from four overlapping flattened ellipsoids, stacked from root to tip, and then
 * carves a shallow hollow into the front. Everything is placed in a frame made from the ear's bone
 * and the direction in which the cup opens, so the ear follows its two joints. Their distance
 * spaces the flaps but does not enlarge them.
 */
import type { Joints } from '../../core/rig/rig.ts'
import { clamp } from '../../core/scalar.ts'
import { vAdd, vCross, vLength, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { grownMale, type LionParams } from './variation.ts'

/** Radians by which ears lean outward from their bones. */
const LEAN = 0.16

/** Round cups, thinner toward their rims. */
export function ears(tools: Sculptor, { earBaseL, earTipL }: Joints, params: LionParams): void {
  const { juv } = params
  const male = grownMale(params)
  const root = (1 + 0.45 * juv) * (1 + 0.15 * male)
  // Age and sex never add up here, as grownMale is 0 for any cub: a lioness gets 1.1, a grown male
  // 1.7 and a cub 2.2.
  const wide = (1 + juv) * (1.1 + 0.6 * male)
  const high = (1 + 0.55 * juv) * (0.94 + 0.22 * male)

  const bone = vSub(earTipL, earBaseL)
  const length = vLength(bone)
  const straight = vScale(bone, 1 / length)
  const opening = vNormalize([0.7, 0.05, 1])
  const aside = vNormalize(vCross(straight, opening))
  const along = vNormalize(vSub(vScale(straight, Math.cos(LEAN)), vScale(aside, Math.sin(LEAN))))
  const across = vNormalize(vCross(along, opening))
  /** `up`: share of the ear's length. A grown male's stand farther out, or the mane would cover them. */
  const place = (up: number, outward: number, ahead = 0): Vec3 => {
    // Grows from 0 at the root to its full value at 0.45 of the length, so the base stays on the
    // head. At 0.26 a male's flap moves about 0.007 outward.
    const pushed = male * clamp(up / 0.45, 0, 1)
    return [
      vScale(along, up * length + 0.008 * pushed),
      vScale(across, outward + 0.012 * pushed),
      vScale(opening, ahead),
    ].reduce(vAdd, earBaseL)
  }

  bothSides(tools.within({ group: 'earL' }), ({ orientedEll }) => {
    const flap = (at: Vec3, radii: Vec3, blend: number) =>
      orientedEll('ear', 'earL', { at, along, across, radii, blend, thin: true })
    flap(place(0.26, 0), [0.046 * root, 0.042 * root, 0.013], 0.022)
    flap(place(0.45, 0.009 * wide), [0.046 * wide, 0.046 * high, 0.0085], 0.02)
    flap(place(0.64, 0.004 * wide), [0.036 * wide, 0.042 * high, 0.0075], 0.018)
    flap(place(0.77, 0), [0.025 * wide, 0.03 * high, 0.0065], 0.016)
    // Centred 0.0102 ahead with a half thickness of 0.005, it bites only into the front of the
    // flaps and leaves their backs whole.
    orientedEll('earinner', 'earL', {
      at: place(0.54, 0.002 * wide, 0.0102),
      along,
      across,
      radii: [0.028 * wide, 0.04 * high, 0.005],
      blend: 0.01,
      carve: true,
      thin: true,
    })
  })
}
