/*
 * Builds the trunk, neck and tail from ellipsoids and cones, each tied to a bone by name and
 * melted into its surroundings over its blend distance. Places are metres in the rest pose, with y
 * up and z toward the head. The trunk stands at fixed coordinates, whereas the tail follows the
 * joints and the neck's upper end follows the head, so moving a joint does not move the trunk with
 * it. Sex, age and belly enter as factors on a few shapes.
 */
import type { Joints } from '../../core/rig/rig.ts'
import { lerp } from '../../core/scalar.ts'
import { vCross, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { tailCones } from '../../kit/tail-cones.ts'
import { onHead } from './head.ts'
import { TAIL_SEGMENTS } from './skeleton.ts'
import { grownMale, type LionParams } from './variation.ts'

export function trunk(tools: Sculptor, params: LionParams): void {
  const { ell, cone } = tools
  const { belly } = params
  const slender = 1 - grownMale(params)
  // The trunk's first shape, with nothing before it to blend into. Its axis runs backward and
  // slightly up, so the underside rises toward the hind legs.
  ell('ribcage', 'spine3', {
    at: [0, 0.745, 0.12],
    radii: [0.145, 0.245, 0.33],
    axis: [0, 0.12, -1],
    blend: 0,
  })
  ell('brisket', 'chest', { at: [0, 0.59, 0.3], radii: [0.1, 0.12, 0.14], axis: [0, -0.35, 1], blend: 0.08 })
  ell('pectoral', 'chest', { at: [0, 0.625, 0.41], radii: [0.11, 0.13, 0.1], blend: 0.07 })
  ell('withers', 'chest', {
    at: [0, 0.955, 0.3],
    radii: [0.085, 0.08, 0.2],
    axis: [0, -0.08, 1],
    blend: 0.08,
  })
  ell('back', 'spine3', { at: [0, 0.965, 0], radii: [0.11, 0.07, 0.25], blend: 0.08 })
  ell('abdomen', 'spine2', {
    at: [0, 0.735, -0.24],
    radii: [0.135, 0.215, 0.29],
    axis: [0, 0.18, -1],
    blend: 0.09,
  })
  ell('loin', 'spine1', { at: [0, 0.955, -0.34], radii: [0.105, 0.075, 0.25], blend: 0.07 })
  ell('flank', 'spine1', { at: [0, 0.79, -0.45], radii: [0.12, 0.12, 0.14], blend: 0.07 })
  // A fuller belly lowers this shape and thickens it. A grown male with belly 1 gets height 0.6
  // and half thickness 0.07; a lioness with belly 0.6 gets 0.626 and 0.0495, so her underline is
  // tucked up by about 5 cm.
  ell('pouch', 'spine1', {
    at: [0, 0.6 + 0.02 * slender + 0.015 * (1 - belly), -0.36],
    radii: [0.085, (0.07 - 0.015 * slender) * (0.75 + 0.25 * belly), 0.16],
    axis: [0, 0.2, -1],
    blend: 0.09,
  })
  ell('pelvis', 'pelvis', { at: [0, 0.885, -0.64], radii: [0.125, 0.14, 0.19], blend: 0.08 })
  ell('croup', 'pelvis', { at: [0, 0.975, -0.63], radii: [0.09, 0.06, 0.17], blend: 0.06 })
  for (const [i, [bone, from]] of SPINE.entries()) {
    // Each cone ends where the next one starts, so the ridge has no gaps; the last entry has no
    // successor and runs to SPINE_END.
    const to = SPINE[i + 1]?.[1] ?? SPINE_END
    cone('spine', bone, { from, to, radii: [0.024, 0.024], blend: 0.03 })
  }
  bothSides(tools, (left) => {
    left.ell('ilium', 'pelvis', { at: [0.08, 0.997, -0.53], radii: [0.052, 0.048, 0.08], blend: 0.04 })
    left.ell('rump', 'pelvis', { at: [0.07, 0.81, -0.755], radii: [0.066, 0.11, 0.063], blend: 0.06 })
  })
}

/** The ridge of the back, with the bone that carries it from each point on. */
const SPINE: readonly (readonly [bone: string, from: Vec3])[] = [
  ['chest', [0, 1, 0.3]],
  ['spine3', [0, 1.018, 0.08]],
  ['spine2', [0, 1.012, -0.2]],
  ['spine1', [0, 1.008, -0.42]],
]
const SPINE_END: Vec3 = [0, 1.018, -0.6]

export function neck({ ell, cone }: Sculptor, params: LionParams): void {
  // 1.12 for a grown male, otherwise 1. Both cones meet at `middle` with the same radius, 0.115
  // times this, so a change to one end there must be made to the other as well.
  const thick = 1 + 0.12 * grownMale(params)
  const middle: Vec3 = [0, 0.9, 0.585]
  cone('neck', 'neck1', {
    from: [0, 0.8, 0.43],
    to: middle,
    radii: [0.14 * thick, 0.115 * thick],
    blend: 0.08,
  })
  cone('neck', 'neck2', {
    from: middle,
    to: onHead(0, 0, -0.1),
    radii: [0.115 * thick, 0.1 * thick],
    blend: 0.06,
  })
  ell('nape', 'neck1', { at: [0, 0.95, 0.54], radii: [0.07, 0.05, 0.15], axis: [0, 0.35, 1], blend: 0.06 })
  ell('throat', 'neck1', { at: [0, 0.73, 0.57], radii: [0.085, 0.1, 0.12], axis: [0, 0.8, 0.6], blend: 0.07 })
  ell('throat', 'neck2', { at: onHead(0, -0.095, -0.075), radii: [0.07, 0.055, 0.09], blend: 0.05 })
}

/** Radius of the tail, `share` from its root to its tip. */
const tailRadius = (share: number): number =>
  share < 0.3 ? lerp(0.05, 0.034, share / 0.3) : lerp(0.034, 0.022, (share - 0.3) / 0.7)

export function tail(tools: Sculptor, J: Joints, { juv }: LionParams): void {
  tools.cone('tailroot', 'tail0', {
    from: [0, 0.935, -0.72],
    to: J.tail1,
    radii: [0.06, tailRadius(0.1)],
    blend: 0.06,
  })
  tailCones(tools, J, { segments: TAIL_SEGMENTS, radius: tailRadius, rootBlend: 0.015, thinFrom: 8 })
  // Cubs keep a plain tail: the tuft is the last thing added, so nothing else is skipped.
  if (juv >= 0.8) return
  const along = vNormalize(vSub(J.tail10, J.tail9))
  // The second radius lies along the tail. Set back 0.012 from the last joint, a grown lion's tuft
  // reaches 0.063 beyond it. The cross product with the vertical needs a last segment that does
  // not stand upright, or `across` would have no direction.
  tools.orientedEll('tuft', 'tail9', {
    at: vSub(J.tail10, vScale(along, 0.012)),
    along,
    across: vNormalize(vCross(along, [0, 1, 0])),
    radii: vScale([0.038, 0.075, 0.038], 1 - 0.6 * juv),
    blend: 0.03,
    thin: true,
  })
}
