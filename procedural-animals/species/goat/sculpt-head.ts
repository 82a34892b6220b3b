/*
 * Models a goat's head, lower jaw and beard as overlapping blended ellipsoids and cones, with
 * nostrils and eye sockets cut in. Nearly all positions are in the head's own frame, which
 * `onHead` or `within` puts on the tools first; the beard's strands alone use points converted
 * beforehand. A kid differs by small offsets, by other cheeks and by a stretch applied to shapes
 * far enough forward. What `head` makes hangs on the head bone, while `jaw` and `beard` put their
 * shapes in the jaw group.
 */
import { sculptEyeSocket } from '../../core/rig/eye-frame.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { vAdd, vNormalize, vScale, type Vec3 } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { EYE } from './eyes.ts'
import { HEAD_ORIGIN, headOf, KID_MUZZLE } from './head.ts'
import { isKid, type GoatParams } from './variation.ts'

/** Where the face points; a little steeper than the head. */
const FACE: Vec3 = [0, -0.29, 1]

/** Tools that take the head's own numbers, and shorten a kid's muzzle. */
function onHead(tools: Sculptor, params: GoatParams): Sculptor {
  const head = tools.within({ frame: headOf(params) })
  if (!isKid(params)) return head
  // Wraps the tools again for each side, because the sculptor that `onSide` returns would
  // otherwise bring back the plain `ell`. Cones pass through with their radii unchanged.
  const shortened = (sculptor: Sculptor): Sculptor => ({
    ...sculptor,
    ell(tag, bone, shape) {
      const [across, high, along] = shape.radii
      // The centre alone decides: a shape counts as muzzle if its z lies beyond the limit, even if
      // part of it reaches behind. Just the third radius changes, not the position.
      const k = shape.at[2] > KID_MUZZLE.from ? KID_MUZZLE.stretch : 1
      return sculptor.ell(tag, bone, { ...shape, radii: [across, high, k * along] })
    },
    onSide: (side) => shortened(sculptor.onSide(side)),
  })
  return shortened(head)
}

export function head(tools: Sculptor, model: SdfModel, params: GoatParams): void {
  const { roman } = params
  // As a number it switches offsets on: the cranium's height radius is 0.041 for an adult and
  // 0.041 + 0.01 = 0.051 for a kid.
  const kid = isKid(params) ? 1 : 0
  const face = onHead(tools, params)
  const { ell } = face
  ell('cranium', 'head', {
    at: [0, 0.012 + 0.004 * kid, -0.042],
    radii: [0.055, 0.041 + 0.01 * kid, 0.058],
    blend: 0.03,
  })
  ell('poll', 'head', { at: [0, -0.014, -0.068], radii: [0.035, 0.037, 0.03], blend: 0.03 })
  ell('forehead', 'head', { at: [0, 0.026, 0.012], radii: [0.062, 0.018, 0.07], axis: FACE, blend: 0.025 })
  ell('face', 'head', { at: [0, -0.004, 0.105], radii: [0.029, 0.023, 0.095], axis: FACE, blend: 0.025 })
  // A second ellipsoid over the first raises the bridge. At `roman` 1 its centre is at y 0.013 and
  // its height radius is 0.028; at 0.05 or less it would add next to nothing and is left out.
  if (roman > 0.05) {
    ell('face', 'head', {
      at: [0, 0.013 * roman, 0.105],
      radii: [0.022 + 0.004 * roman, 0.016 + 0.012 * roman, 0.07],
      axis: FACE,
      blend: 0.03,
    })
  }
  ell('lowerface', 'head', {
    at: [0, -0.042 + 0.004 * kid, 0.082],
    radii: [0.035, 0.043 - 0.006 * kid, 0.088],
    blend: 0.03,
  })
  ell('muzzle', 'head', { at: [0, -0.032, 0.17], radii: [0.031 + 0.003 * roman, 0.027, 0.03], blend: 0.024 })
  ell('upperlip', 'head', { at: [0, -0.053, 0.181], radii: [0.025, 0.014, 0.021], blend: 0.016 })
  bothSides(face, (left) => {
    sideOfFace(left, kid)
    const orbit = { at: [0, 0.001, 0.017], r: [0.016, 0.012, 0.01], k: 0.007 } as const
    // The socket goes straight to the model, so neither the head's frame nor the kid's stretch is
    // applied here; it gets the origin and the side as arguments instead.
    sculptEyeSocket(model, EYE, HEAD_ORIGIN, left.side, { orbit })
    left.ell('nostril', 'head', {
      at: [0.018, -0.026, 0.199],
      radii: [0.0026, 0.0105, 0.0065],
      axis: [-0.4, 0.15, 1],
      up: [0.5, 1, 0],
      blend: 0.0025,
      carve: true,
    })
  })
  // A kid's is shorter at the rear only: 0.068 + 0.062 and 0.08 + 0.05 both put the front end near
  // z 0.13, before any stretch.
  ell('intermandible', 'head', {
    at: [0, -0.094 + 0.008 * kid, 0.068 + 0.012 * kid],
    radii: [0.018, 0.012 - 0.003 * kid, 0.062 - 0.012 * kid],
    axis: [0, 0.18, 1],
    blend: 0.02,
  })
}

/** `kid` is 1 for a kid, whose cheeks are smaller and rounder. */
function sideOfFace({ ell, cone }: Sculptor, kid: number): void {
  ell('maxilla', 'head', {
    at: [0.026, -0.03, 0.045],
    radii: [0.018, 0.033, 0.065],
    axis: [0.18, 0, 1],
    blend: 0.03,
  })
  // The kid's single cheek sits so near the middle (0.012 with a radius of 0.02) that left and
  // right overlap. An adult's deep cheek needs the parotid behind it.
  if (kid) {
    ell('cheek', 'head', { at: [0.012, -0.055, -0.02], radii: [0.02, 0.028, 0.03], blend: 0.03 })
  } else {
    ell('cheek', 'head', { at: [0.035, -0.072, 0], radii: [0.012, 0.056, 0.045], blend: 0.05 })
    ell('parotid', 'head', { at: [0.022, -0.072, -0.085], radii: [0.024, 0.05, 0.05], blend: 0.035 })
  }
  // Fixed to the head, unlike the cone of the same tag in `jaw`. A kid's rear end lies 0.022
  // higher, and the front end is shared.
  cone('mandible', 'head', {
    from: [0.029 - 0.004 * kid, -0.124 + 0.022 * kid, -0.045 + 0.01 * kid],
    to: [0.013, -0.083, 0.17],
    radii: [0.014 - 0.002 * kid, 0.0085],
    blend: 0.025 + 0.012 * kid,
  })
  ell('buccal', 'head', {
    at: [0.022, -0.073 + 0.005 * kid, 0.085],
    radii: [0.012, 0.019 - 0.004 * kid, 0.07],
    axis: [-0.14, 0.14, 1],
    blend: 0.025,
  })
  ell('brow', 'head', { at: [0.048, 0.017, -0.005], radii: [0.012, 0.008, 0.016], blend: 0.015 })
  ell('nostrilwing', 'head', { at: [0.02, -0.026, 0.177], radii: [0.012, 0.014, 0.014], blend: 0.013 })
}

export function jaw(tools: Sculptor, params: GoatParams): void {
  // Uses the head's frame without the kid's stretch, so the chin and lip keep their radii at any
  // age.
  const lower = tools.within({ frame: headOf(params), group: 'jaw', part: 'jaw' })
  lower.ell('chin', 'jaw', { at: [0, -0.086, 0.168], radii: [0.017, 0.013, 0.02], blend: 0 })
  lower.ell('lowerlip', 'jaw', { at: [0, -0.071, 0.182], radii: [0.02, 0.0105, 0.015], blend: 0.012 })
  bothSides(lower, ({ cone }) => {
    cone('mandible', 'jaw', {
      from: [0.009, -0.085, 0.115],
      to: [0.008, -0.084, 0.152],
      radii: [0.006, 0.0065],
      blend: 0.015,
    })
  })
}

/**
 * Of unit length, so that a multiple of it is a distance down the strand.
 */
const HANGING = vNormalize([0, -1, -0.05])
const BEARD_STEPS = 4

/** Three strands that fan out, and their root on the chin. */
export function beard(tools: Sculptor, params: GoatParams): void {
  // Already converted out of the head's frame; the strand tools below therefore must not get that
  // frame too.
  const root = headOf(params).point(0, -0.094, 0.12)
  const { cone } = tools.within({ group: 'jaw', part: 'beard' })
  // Grows with length up to 0.15: a beard of 0.06 gives 0.0051, and one of 0.15 or more gives
  // 0.006. The tip has half of this, unless the floor for coarse meshes is higher.
  const thick = 0.0045 + 0.0015 * Math.min(1, params.beard / 0.15)
  // Coarse meshes would lose thinner tips.
  const radius = (t: number) => Math.max(params.tierRes >= 1.9 ? 0.004 : 0, thick * (1 - 0.5 * t))
  for (const strand of [-1, 0, 1]) {
    // The middle strand is 0, hence falsy, and keeps the full length.
    const length = params.beard * (strand ? 0.78 : 1)
    // Adds the drop and the fan to the root. An outer strand starts 0.006 to the side and ends
    // 0.014 out, while each strand drifts back by 0.024.
    const point = (t: number) =>
      [
        vScale(HANGING, t * length),
        [strand * (0.006 + 0.008 * t), 0, -0.024 * t - 0.004 * Math.abs(strand)] as const,
      ].reduce(vAdd, root)
    // Each cone starts with the point and radius at which the last one ended, so the strand has no
    // gaps or steps.
    for (let i = 0; i < BEARD_STEPS; i++) {
      const [from, to] = [i / BEARD_STEPS, (i + 1) / BEARD_STEPS]
      cone('beard', 'beard', {
        from: point(from),
        to: point(to),
        radii: [radius(from), radius(to)],
        blend: 0.008,
      })
    }
  }
  // Covers the strands' root, so that they grow out of the chin instead of sticking to it.
  onHead(tools.within({ group: 'jaw', part: 'jaw' }), params).ell('beard', 'jaw', {
    at: [0, -0.093, 0.13],
    radii: [0.019, 0.013, 0.026],
    blend: 0.016,
  })
}
