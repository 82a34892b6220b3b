/*
 * Builds the goat's trunk, neck, tail and soft parts from blended ellipsoids, cones and spheres,
 * each tied to a bone. Positions are in metres in the rest pose, with y up and z toward the head.
 * Functions add shapes to the sculptor they are given; those for udder, scrotum and wattles first
 * narrow it to a `part`, which sends the shapes to a mesh of their own. The mane differs in
 * needing the finished body shapes as input, because it searches for their surface.
 */
import type { Joints } from '../../core/rig/rig.ts'
import { evalList, type Primitive } from '../../core/rig/sdf.ts'
import { lerp } from '../../core/scalar.ts'
import { vAdd, vCross, vLength, vLerp, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { HEAD, NECK } from './head.ts'
import { hindShift } from './skeleton.ts'
import { isDoe, isKid, type GoatParams } from './variation.ts'

/** How much wider a buck's trunk and legs are. */
export const stoutness = ({ heavy }: GoatParams): number => 1 + 0.12 * heavy

export function trunk(tools: Sculptor, params: GoatParams): void {
  const { ell } = tools
  const { heavy, udder, variant } = params
  const stout = stoutness(params)
  const boer = variant === 'boer'
  const doe = isDoe(params)
  // Belly depth follows the udder's fullness in does and is 0 otherwise. With `heavy` 0, a value
  // of 1 moves the main abdomen's centre from 0.57 to 0.555 and its radius from 0.19 to 0.21, so
  // its underside sinks from about 0.38 to 0.345 before blending.
  const belly = doe ? udder * (boer ? 0.7 : 1) : 0

  ell('ribcage', 'spine3', {
    at: [0, 0.585, 0.105],
    radii: [0.122 * stout, 0.18, 0.25],
    axis: [0, 0.08, 1],
    blend: 0,
  })
  ell('girth', 'chest', { at: [0, 0.575, 0.28], radii: [0.1 * stout, 0.15, 0.12], blend: 0.08 })
  ell('abdomen', 'spine2', {
    at: [0, 0.57 - 0.015 * belly, -0.085],
    radii: [0.14 * stout, 0.19 - 0.02 * heavy + 0.02 * belly, 0.165],
    axis: [0, 0.1, -1],
    blend: 0.09,
  })
  // A second, lower bulge that Boer does go without, on top of their reduced `belly`.
  if (doe && !boer) {
    ell('abdomen', 'spine2', {
      at: [0, 0.43 - 0.008 * belly, -0.02],
      radii: [0.1, 0.075 + 0.012 * belly, 0.125],
      blend: 0.08,
    })
  }
  ell('flank', 'spine1', { at: [0, 0.62, -0.19], radii: [0.12 * stout, 0.12, 0.11], blend: 0.09 })
  ell('withers', 'chest', {
    at: [0, 0.735, 0.22],
    radii: [0.045, 0.05, 0.15],
    axis: [0, -0.12, 1],
    blend: 0.09,
  })
  ell('back', 'spine3', { at: [0, 0.72, 0.05], radii: [0.09 * stout, 0.05, 0.2], blend: 0.1 })
  ell('loin', 'spine1', { at: [0, 0.725, -0.13], radii: [0.1 * stout, 0.045, 0.12], blend: 0.1 })
  ell('pelvis', 'pelvis', { at: [0, 0.645, -0.3], radii: [0.115 * stout, 0.115, 0.105], blend: 0.05 })
  ell('croup', 'pelvis', {
    at: [0, 0.715, -0.29],
    radii: [0.085 * stout, 0.045, 0.11],
    axis: [0, -0.25, 1],
    blend: 0.05,
  })
  // The callback describes the left side and `bothSides` supplies the other. The hip point moves
  // outward with `stout` to stay on the widened pelvis, while the pin bones and rump keep their
  // place.
  bothSides(tools, (left) => {
    left.sphere('hippoint', 'pelvis', { at: [0.095 * stout, 0.715, -0.195], radius: 0.021, blend: 0.05 })
    left.sphere('pinbone', 'pelvis', { at: [0.045, 0.69, -0.362], radius: 0.022, blend: 0.04 })
    left.ell('rump', 'pelvis', { at: [0.05, 0.6, -0.335], radii: [0.055, 0.1, 0.055], blend: 0.06 })
  })
  ell('brisket', 'chest', { at: [0, 0.482, 0.272], radii: [0.075, 0.07, 0.07], blend: 0.05 })
  bothSides(tools, (left) => {
    left.ell('pectoral', 'chest', { at: [0.042, 0.475, 0.3], radii: [0.04, 0.055, 0.026], blend: 0.05 })
  })
  ell('pectoral', 'chest', { at: [0, 0.525, 0.325], radii: [0.075, 0.065, 0.065], blend: 0.05, bias: 0.03 })
}

/** A fuller one hangs lower. */
export function udder(tools: Sculptor, params: GoatParams): void {
  const full = params.udder
  const hind = hindShift(params)
  // The `udder` part must match the region's name for `part`, or these shapes would miss their
  // mesh.
  const own = tools.within({ group: 'udder', part: 'udder' })
  bothSides(own, ({ ell, cone }) => {
    ell('udder', 'udder', {
      at: [0.025, 0.35 - 0.03 * full, -0.338 + hind],
      radii: [0.032 + 0.013 * full, 0.047 + 0.03 * full, 0.052 + 0.022 * full],
      blend: 0.03,
    })
    // The teat's root sinks almost as fast as the udder's underside, so it stays embedded: empty,
    // 0.315 against 0.303; full, 0.26 against 0.243.
    const root: Vec3 = [0.033, 0.315 - 0.055 * full, -0.322 + hind]
    cone('teat', 'udder', {
      from: root,
      to: vAdd(root, [0.01, -0.035 - 0.01 * full, 0.013]),
      radii: [0.0105, 0.0078],
      blend: 0.012,
    })
  })
  // Lies on the middle line and ties the two halves together and to the belly above.
  own.ell('udder', 'udder', { at: [0, 0.43, -0.345 + hind], radii: [0.045, 0.085, 0.072], blend: 0.035 })
}

/** On the bone that carries a doe's udder. */
export function scrotumAndSheath(tools: Sculptor, params: GoatParams): void {
  const z = -0.385 + hindShift(params)
  // Same group and part as a doe's udder, so the one `udder` region and bone serve both sexes.
  const own = tools.within({ group: 'udder', part: 'udder' })
  own.cone('scrotum', 'udder', {
    from: [0, 0.575, z + 0.012],
    to: [0, 0.448, z - 0.002],
    radii: [0.034, 0.021],
    blend: 0.02,
  })
  own.ell('scrotum', 'udder', { at: [0, 0.392, z - 0.004], radii: [0.03, 0.05, 0.036], blend: 0.03 })
  bothSides(own, (left) => {
    left.ell('scrotum', 'udder', {
      at: [0.013, 0.375, z - 0.006],
      radii: [0.022, 0.05, 0.04],
      axis: [0, 0.12, 1],
      blend: 0.02,
    })
  })
  // Uses the plain `tools`, not `own`, so the sheath belongs to the trunk and moves with `spine2`
  // rather than swinging with the udder bone.
  tools.ell('sheath', 'spine2', {
    at: [0, 0.375, -0.02],
    radii: [0.017, 0.02, 0.045],
    axis: [0, 0.3, 1],
    blend: 0.03,
  })
}

const LOWER_NECK = vNormalize(vSub(NECK.middle, NECK.base))
const UPPER_NECK = vNormalize(vSub(NECK.occiput, NECK.middle))
/**
 * The sum of two unit vectors points halfway between them, which gives the direction at the neck's
 * bend.
 */
const MID_NECK = vNormalize(vAdd(LOWER_NECK, UPPER_NECK))
/** At right angles to a direction of the neck: to the throat's side, and to the crest's. */
const throatward = ([, y, z]: Vec3): Vec3 => [0, -z, y]
/**
 * A quarter turn in the goat's middle plane, so a unit vector there stays one. The lower neck's
 * direction, about [0, 0.80, 0.61], becomes [0, 0.61, -0.80], which is up and back; `throatward`
 * gives its exact opposite.
 */
const crestward = ([, y, z]: Vec3): Vec3 => [0, z, -y]

/**
 * Four overlapping ellipsoids run from the chest to the skull, their axes turning from the lower
 * to the upper direction so that the neck curves without a kink. `heavy` widens them twice as much
 * as it deepens them.
 */
export function neck(tools: Sculptor, params: GoatParams): void {
  const { ell, cone } = tools
  const { heavy } = params
  const { base, middle, occiput } = NECK
  const wide = 1 + 0.3 * heavy
  const deep = 1 + 0.15 * heavy
  ell('neck', 'neck1', {
    at: vAdd(base, [0, 0.008, 0.006]),
    radii: [0.072 * wide, 0.1, 0.095],
    axis: LOWER_NECK,
    blend: 0.07,
  })
  ell('neck', 'neck1', {
    at: vAdd(vLerp(base, middle, 0.72), [0, 0, 0.012]),
    radii: [0.052 * wide, 0.075 * deep, 0.1],
    axis: LOWER_NECK,
    blend: 0.07,
  })
  ell('neck', 'neck2', {
    at: vAdd(middle, [0, 0, 0.018]),
    radii: [0.047 * wide, 0.064 * deep, 0.075],
    axis: MID_NECK,
    blend: 0.07,
  })
  ell('neck', 'neck2', {
    at: vAdd(vLerp(middle, occiput, 0.39), [0, 0, 0.028]),
    radii: [0.042 * wide, 0.052 * deep, 0.08],
    axis: UPPER_NECK,
    blend: 0.06,
  })
  // Below this threshold there is no crest at all; above it the crest starts at nearly full base
  // size, since its radii have a constant term.
  if (heavy > 0.05) {
    ell('crest', 'neck1', {
      at: vAdd(vLerp(base, middle, 0.9), vScale(crestward(LOWER_NECK), 0.045)),
      radii: [0.05 + 0.02 * heavy, 0.035 + 0.025 * heavy, 0.13],
      axis: vAdd(LOWER_NECK, [0, 0.1, 0]),
      blend: 0.07,
    })
  }

  const kid = isKid(params)
  // Where the two throat cones meet. The second starts a centimetre back along the neck, so they
  // overlap instead of merely touching, even though they ride on different bones.
  const bend = vAdd(middle, vScale(throatward(MID_NECK), 0.07))
  cone('throat', 'neck1', {
    from: [vScale(LOWER_NECK, -0.02), vScale(throatward(LOWER_NECK), 0.07)].reduce(vAdd, base),
    to: bend,
    radii: [0.038, 0.031],
    blend: 0.045,
  })
  cone('throat', 'neck2', {
    from: vAdd(bend, vScale(MID_NECK, -0.01)),
    to: HEAD.point(0, kid ? -0.09 : -0.105, -0.06),
    radii: [0.03, 0.027],
    blend: 0.04,
  })
  // Kids also end their throat nearer the skull, at -0.09 instead of -0.105.
  if (!kid) {
    ell('throat', 'neck2', { at: HEAD.point(0, -0.13, 0.036), radii: [0.02, 0.015, 0.022], blend: 0.03 })
  }
}

/**
 * Tied to `neck2`, the same bone that the wattle region is rigid to; change both together.
 */
export function wattles(tools: Sculptor): void {
  const root = HEAD.point(0.018, -0.128, -0.068)
  bothSides(tools.within({ part: 'wattle' }), ({ cone }) => {
    cone('wattle', 'neck2', {
      from: root,
      to: vAdd(root, [0.006, -0.052, -0.006]),
      radii: [0.0065, 0.0095],
      blend: 0.008,
    })
  })
}

/** Along the neck's top line, however thick it is, and over the withers. */
export function mane({ ell }: Sculptor, body: readonly Primitive[], { mane: full }: GoatParams): void {
  const { base, middle, occiput } = NECK
  /** Just inside the surface. */
  const under = (from: Vec3, direction: Vec3): Vec3 => {
    // Walks outward in steps of 2 mm while the body's distance is negative, meaning inside, then
    // steps back 12 mm. A surface 0.051 away stops the walk at 0.052 and puts the tuft at 0.040.
    // The walk gives up at 0.25, so a start deep inside cannot loop forever.
    let away = 0
    while (away < 0.25 && evalList(body, ...vAdd(from, vScale(direction, away))) < 0) away += 0.002
    return vAdd(from, vScale(direction, away - 0.012))
  }
  // Ordered from head to back, because each tuft takes its axis from the one after it. The last
  // two have fixed places over the withers and need no search.
  const tufts: [bone: string, at: Vec3][] = [
    ['neck2', under(vLerp(middle, occiput, 0.75), crestward(UPPER_NECK))],
    ['neck2', under(vLerp(middle, occiput, 0.35), crestward(UPPER_NECK))],
    ['neck1', under(vLerp(base, middle, 0.85), crestward(LOWER_NECK))],
    ['neck1', under(vLerp(base, middle, 0.4), crestward(LOWER_NECK))],
    ['spine3', [0, 0.765, 0.2]],
    ['spine3', [0, 0.745, 0.08]],
  ]
  // The last tuft has no successor, so its `axis` is undefined. The constant terms in the radii
  // keep a thin tuft even when `full` is 0.
  tufts.forEach(([bone, at], i) => {
    const next = tufts[i + 1]
    ell('mane', bone, {
      at,
      radii: [0.028 * full + 0.01, 0.022 * full + 0.006, 0.055],
      axis: next && vSub(at, next[1]),
      blend: 0.03,
    })
  })
}

const TAIL_SEGMENTS = 5

export function tail({ cone, ell }: Sculptor, J: Joints): void {
  // Radius at a share `t` of the tail, from 0.0173 at the root to 0.0058 at the tip. Neighbouring
  // cones evaluate it at the same `t`, so their ends match.
  const width = (t: number) => 0.72 * lerp(0.024, 0.008, t)
  for (let i = 0; i < TAIL_SEGMENTS; i++) {
    // Five segments need six joints, `tail0` to `tail5`.
    const [from, to] = [J[`tail${i}`], J[`tail${i + 1}`]]
    const along = vSub(to, from)
    const middle = (i + 0.5) / TAIL_SEGMENTS
    cone(i ? 'tail' : 'tailhead', `tail${i}`, {
      from,
      to,
      radii: [width(i / TAIL_SEGMENTS), width((i + 1) / TAIL_SEGMENTS)],
      blend: i ? 0.012 : 0.03,
    })
    // Wider than it is thick, and growing wider toward the tip as the core thins. Its half-length
    // is 0.95 of the segment, so neighbouring tufts overlap and cover the joints when the tail
    // bends.
    ell('tailhair', `tail${i}`, {
      at: vLerp(from, to, 0.55),
      radii: [0.015 + 0.01 * middle, 0.0095 + 0.002 * middle, 0.95 * vLength(along)],
      axis: along,
      up: vCross(along, [1, 0, 0]),
      blend: 0.02,
    })
  }
}
