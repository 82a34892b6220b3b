/*
 * Shapes the bear's skull, face, lower jaw and ears. Places on the head go through the `point`
 * function that headOf makes for this individual, so a change of muzzle or head width carries the
 * features along together. Solid masses are laid down before the nostrils and nose groove are
 * carved out of them, and paired features are written once, for the left, and run through
 * bothSides. The jaw is built in a group of its own, and the ears hang on the rig's joints instead
 * of on headOf.
 */
import type { Joints } from '../../core/rig/rig.ts'
import { hollowedEye, prickEars } from '../../kit/carnivore-head.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { eyeSpecFor } from './eyes.ts'
import { HEAD_ORIGIN, headOf } from './head.ts'
import type { BearParams } from './variation.ts'

/**
 * The order matters: eyeAndNostril and the groove carve into masses that sideOfFace and snout must
 * have laid down already. The groove lies on the midline, so it is cut once, outside bothSides.
 */
export function head(tools: Sculptor, params: BearParams): void {
  skull(tools, params)
  bothSides(tools, (left) => sideOfFace(left, params))
  snout(tools, params)
  bothSides(tools, (left) => eyeAndNostril(left, params))
  const { point } = headOf(params)
  tools.ell('nosegroove', 'head', {
    at: point(0, -0.0132, 0.2228),
    radii: [0.0021, 0.0056, 0.0032],
    axis: [0, -0.3, 1],
    blend: 0.0015,
    carve: true,
  })
}

/** A cub's is higher and rounder. */
function skull({ ell, cone }: Sculptor, params: BearParams): void {
  // With `juv` going from 0 to 1 the cranium's middle rises from 0.028 to 0.042 and its half
  // height grows from 0.076 to 0.092, which lifts the top from 0.104 to 0.134 before headOf's
  // scaling.
  const { juv, dish, headW } = params
  const { point, radii } = headOf(params)
  ell('cranium', 'head', {
    at: point(0, 0.028 + 0.014 * juv, -0.04),
    radii: radii(0.094, 0.076 + 0.016 * juv, 0.1),
    blend: 0.05,
  })
  // A cone takes bare radii, so the head's width is multiplied in by hand. The front end drops as
  // the face grows more hollow: by 0.006 between a dish of 0 and one of 1, and slightly further
  // above 1.
  cone('forehead', 'head', {
    from: point(0, 0.02 + 0.006 * (1 - dish) + 0.008 * juv, 0.045),
    to: point(0, 0.042 + 0.012 * juv, -0.07),
    radii: [0.041 * headW, 0.068 * headW],
    blend: 0.05,
  })
  ell('crest', 'head', {
    at: point(0, 0.068 + 0.012 * juv, -0.066),
    radii: radii(0.1, 0.04, 0.075),
    blend: 0.05,
  })
}

function sideOfFace({ ell }: Sculptor, params: BearParams): void {
  const { point, radii } = headOf(params)
  ell('brow', 'head', {
    at: point(0.042, 0.0475, 0.056),
    radii: radii(0.021, 0.0095, 0.017),
    blend: 0.012,
  })
  ell('zygomatic', 'head', {
    at: point(0.079, 0.004, -0.014),
    radii: radii(0.043, 0.043, 0.066),
    axis: [-0.25, 0, 1],
    blend: 0.06,
  })
  ell('cheek', 'head', { at: point(0.05, -0.014, 0.035), radii: radii(0.036, 0.03, 0.052), blend: 0.05 })
  ell('cheekruff', 'head', {
    at: point(0.076, -0.016, -0.078),
    radii: radii(0.045, 0.056, 0.06),
    axis: [0.3, 0, 1],
    blend: 0.07,
  })
  ell('masseter', 'head', { at: point(0.055, -0.03, -0.04), radii: radii(0.032, 0.036, 0.048), blend: 0.06 })
  ell('lip', 'head', {
    at: point(0.029, -0.058, 0.112),
    radii: radii(0.018, 0.026, 0.09),
    axis: [-0.2, 0.06, 1],
    blend: 0.02,
  })
  // Carries the lip on toward the corner of the mouth, lower and farther from the midline than the
  // front piece, which it overlaps.
  ell('lip', 'head', {
    at: point(0.04, -0.07, 0.035),
    radii: radii(0.017, 0.017, 0.048),
    axis: [-0.3, 0.14, 1],
    blend: 0.018,
  })
  ell('whisker', 'head', { at: point(0.022, -0.035, 0.172), radii: radii(0.017, 0.019, 0.03), blend: 0.018 })
}

function snout({ ell, cone }: Sculptor, params: BearParams): void {
  const { dish, headW } = params
  const { point, radii } = headOf(params)
  // Just the rear end answers to `dish`: it lies at 0.028 for a straight face and at 0.016 for a
  // dish of 1, while the front stays at -0.008. Together with the forehead's front end this makes
  // the hollow in the profile.
  cone('nasal', 'head', {
    from: point(0, 0.016 + 0.012 * (1 - dish), 0.07),
    to: point(0, -0.008, 0.19),
    radii: [0.038 * headW, 0.024 * headW],
    blend: 0.03,
  })
  ell('muzzle', 'head', {
    at: point(0, -0.028, 0.13),
    radii: radii(0.04, 0.048, 0.08),
    axis: [0, -0.1, 1],
    blend: 0.03,
  })
  ell('nose', 'head', {
    at: point(0, 0.0078, 0.2105),
    radii: radii(0.0238, 0.0135, 0.0118),
    axis: [0, -0.12, 1],
    blend: 0.006,
  })
  // The lower half of the nose pad. The two middles are 0.0168 apart and the half heights add up
  // to 0.026, so the halves overlap without a gap.
  ell('nose', 'head', {
    at: point(0, -0.009, 0.2105),
    radii: radii(0.0218, 0.0125, 0.0115),
    axis: [0, -0.2, 1],
    blend: 0.008,
  })
  ell('philtrum', 'head', { at: point(0, -0.049, 0.194), radii: radii(0.018, 0.025, 0.013), blend: 0.014 })
}

function eyeAndNostril(tools: Sculptor, params: BearParams): void {
  const { ell, cone } = tools
  const { point } = headOf(params)
  hollowedEye(tools, {
    spec: eyeSpecFor(params),
    headOrigin: HEAD_ORIGIN,
    orbit: { at: [-0.002, 0, 0.02], radii: [0.02, 0.014, 0.012], blend: 0.01 },
    lidBlend: 0.006,
    opening: { blend: 0.0022, reach: [-0.002, 0.024] },
  })
  // The carved radii are bare numbers, so a wide head moves the nostrils apart without stretching
  // them.
  ell('nostril', 'head', {
    at: point(0.0135, -0.0138, 0.2172),
    radii: [0.0064, 0.0045, 0.009],
    axis: [0.35, -0.5, 0.8],
    blend: 0.002,
    carve: true,
  })
  // A slit that runs up and outward.
  ell('nostril', 'head', {
    at: point(0.0198, -0.0078, 0.2132),
    radii: [0.0026, 0.0068, 0.0058],
    axis: [0.8, -0.15, 0.6],
    up: [0.5, 1, 0],
    blend: 0.002,
    carve: true,
  })
  // The upper canine points down and ends at a height of -0.066; the lower one in `jaw` rises to
  // -0.068 and stands about 0.01 farther forward, so the two pass each other when the mouth is
  // shut.
  cone('canine', 'head', {
    from: point(0.019, -0.052, 0.148),
    to: point(0.018, -0.066, 0.146),
    radii: [0.0055, 0.002],
    blend: 0.002,
  })
}

export function jaw(tools: Sculptor, params: BearParams): void {
  const { point, radii } = headOf(params)
  // Shapes made through `lower` carry the jaw's group and part. The first has a blend of 0, since
  // nothing of the jaw is there yet to melt into.
  const lower = tools.within({ group: 'jaw', part: 'jaw' })
  lower.cone('mandible', 'jaw', {
    from: point(0, -0.07, -0.02),
    to: point(0, -0.076, 0.152),
    radii: [0.026, 0.012],
    blend: 0,
  })
  // Two bars converge from 0.05 beside the midline at the back to 0.014 at the front, and melt
  // into the middle cone that fills the floor between them.
  bothSides(lower, ({ cone }) =>
    cone('mandible', 'jaw', {
      from: point(0.05, -0.066, -0.035),
      to: point(0.014, -0.073, 0.152),
      radii: [0.02, 0.011],
      blend: 0.025,
    }),
  )
  lower.ell('chin', 'jaw', { at: point(0, -0.079, 0.1), radii: radii(0.016, 0.01, 0.02), blend: 0.02 })
  bothSides(lower, ({ cone }) =>
    cone('canine', 'jaw', {
      from: point(0.017, -0.078, 0.155),
      to: point(0.018, -0.068, 0.157),
      radii: [0.005, 0.0018],
      blend: 0.002,
    }),
  )
}

/**
 * `ear` scales the width and height of plates and hollow but not their thickness, the third
 * radius: at 1.3 the lower plate is 0.0585 wide from its middle and still 0.012 thick.
 */
export function ears(tools: Sculptor, J: Joints, { ear }: BearParams): void {
  prickEars(tools, J, {
    opening: [0.6, 0.05, 1],
    plates: [
      { at: 0.3, radii: [0.045 * ear, 0.043 * ear, 0.012], blend: 0.016 },
      { at: 0.7, radii: [0.045 * ear, 0.029 * ear, 0.0095], blend: 0.016 },
    ],
    hollows: [{ at: 0.45, out: 0.0105, radii: [0.026 * ear, 0.03 * ear, 0.0065], blend: 0.006 }],
  })
}
