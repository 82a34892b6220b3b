/*
 * Sculpts the rabbit's head out of blended and carved shapes: skull, eye sockets, snout, jaw and
 * ears. Fixed features are placed through `onHead`, while the ears are strung between the two ear
 * joints of the rig, so they follow its pose and length. Paired shapes are given once, for the
 * left, and `bothSides` takes care of the pair. The snout, jaw and ears each work in a group of
 * their own.
 */
import { sculptEyeSocket } from '../../core/rig/eye-frame.ts'
import type { Joints } from '../../core/rig/rig.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { vAdd, vCross, vDot, vLength, vLerp, vNormalize, vScale, vSub } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { EYE } from './eyes.ts'
import { HEAD_ORIGIN, onHead } from './head.ts'
import type { RabbitParams } from './variation.ts'

export function head(tools: Sculptor, { headWidth }: RabbitParams): void {
  const { ell, cone } = tools
  ell('cranium', 'head', {
    at: onHead(0, 0.005, -0.012),
    radii: [0.0245 * headWidth, 0.024, 0.031],
    blend: 0.02,
  })
  cone('nasal', 'head', {
    from: onHead(0, 0.012, -0.002),
    to: onHead(0, -0.009, 0.031),
    radii: [0.0175 * headWidth, 0.0128],
    blend: 0.014,
  })
  // The cheek moves outward with headWidth but keeps its radii, so it stays at the flank of a
  // widened cranium. At 1.06 its centre goes from 0.0175 to 0.01855. Brow and jowl stay where they
  // are.
  bothSides(tools, (left) => {
    left.ell('cheek', 'head', {
      at: onHead(0.0175 * headWidth, -0.02, -0.006),
      radii: [0.0145, 0.0195, 0.023],
      blend: 0.016,
    })
    left.ell('brow', 'head', {
      at: onHead(0.0125, 0.013, 0.002),
      radii: [0.009, 0.006, 0.012],
      blend: 0.01,
    })
    left.ell('jowl', 'head', {
      at: onHead(0.013, -0.031, -0.018),
      radii: [0.013, 0.013, 0.017],
      blend: 0.016,
    })
  })
  ell('muzzle', 'head', { at: onHead(0, -0.019, 0.023), radii: [0.0168, 0.0158, 0.0158], blend: 0.012 })
}

export function eyes(model: SdfModel): void {
  const orbit = { r: [0.0115, 0.0095, 0.006], at: [0, 0, 0.0095], k: 0.004 } as const
  for (const side of [1, -1] as const) sculptEyeSocket(model, EYE, HEAD_ORIGIN, side, { orbit })
}

/** What twitches with the nose. */
export function snout(tools: Sculptor): void {
  const front = tools.within({ group: 'snout' })
  bothSides(front, ({ ell, sphere }) => {
    ell('whisker', 'snout', {
      at: onHead(0.0077, -0.026, 0.0315),
      radii: [0.0097, 0.0092, 0.0095],
      blend: 0.006,
    })
    sphere('nostril', 'snout', {
      at: onHead(0.0036, -0.0185, 0.0412),
      radius: 0.0013,
      blend: 0.0012,
      carve: true,
    })
  })
  front.ell('nose', 'snout', {
    at: onHead(0, -0.0185, 0.0372),
    radii: [0.0064, 0.005, 0.0045],
    axis: [0, 0.45, 1],
    blend: 0.004,
  })
  front.cone('lipcleft', 'snout', {
    from: onHead(0, -0.022, 0.0422),
    to: onHead(0, -0.034, 0.0378),
    radii: [0.0011, 0.0013],
    blend: 0.0015,
    carve: true,
  })
}

export function jaw(tools: Sculptor): void {
  const { cone, ell } = tools.within({ group: 'jaw', part: 'jaw' })
  cone('mandible', 'jaw', {
    from: onHead(0, -0.029, -0.012),
    to: onHead(0, -0.032, 0.021),
    radii: [0.0105, 0.006],
    blend: 0,
  })
  ell('chin', 'jaw', { at: onHead(0, -0.0325, 0.019), radii: [0.0066, 0.0048, 0.0065], blend: 0.006 })
}

export function ears(
  tools: Sculptor,
  { earBaseL: base, earTipL: tip }: Joints,
  { lop, earWidth, hollowEars }: RabbitParams,
): void {
  const length = vLength(vSub(tip, base))
  const along = vNormalize(vSub(tip, base))
  // Hanging ears turn their hollow to the cheek.
  const toward = vNormalize(lop ? [-0.3, 0, 0.9] : [0.75, 0.05, 0.6])
  // Takes out of `toward` its share along the ear, which leaves the hollow facing square to the
  // blade. It needs `toward` not to run parallel to the ear, or nothing would be left to
  // normalise.
  const opening = vNormalize(vSub(toward, vScale(along, vDot(toward, along))))
  const across = vNormalize(vCross(along, opening))
  bothSides(tools.within({ group: 'earL' }), ({ cone, orientedEll }) => {
    cone('earbase', 'earL', {
      from: vLerp(base, tip, -0.05),
      to: vLerp(base, tip, 0.2),
      radii: [0.009, 0.0085],
      blend: 0.012,
    })
    // The radii go across, along and through the blade. A half-length of 0.5 about the point 0.52
    // covers 0.02 to 1.02 of the way from base to tip.
    orientedEll('ear', 'earL', {
      at: vLerp(base, tip, 0.52),
      along,
      across,
      radii: [0.0158 * earWidth, 0.5 * length, 0.0034],
      blend: 0.01,
      thin: true,
    })
    if (!hollowEars) return
    // Carved 0.0036 toward the opening with a half-thickness of 0.0028, so it reaches down to
    // 0.0008 above the blade's middle. Since the blade goes 0.0034 to the other side, about 0.0042
    // of skin is left behind the hollow, before blending.
    orientedEll('earinner', 'earL', {
      at: vAdd(vLerp(base, tip, 0.56), vScale(opening, 0.0036)),
      along,
      across,
      radii: [0.012 * earWidth, 0.44 * length, 0.0028],
      blend: 0.003,
      carve: true,
    })
  })
}
