/*
 * Shapes the skull, face, eyes, nostrils, lower jaw and ears. Most places and sizes are written
 * for a standard head and pass through point() and radii() of headOf, so they follow the fox's own
 * proportions. Paired parts are written once, for the side with positive x, and bothSides adds
 * them for both. The lower jaw is kept in a group of its own, while the ears are laid out along
 * their joints.
 */
import type { Joints } from '../../core/rig/rig.ts'
import { hollowedEye, prickEars } from '../../kit/carnivore-head.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { eyeSpecFor } from './eyes.ts'
import { HEAD_ORIGIN, headOf } from './head.ts'
import { fullness } from './sculpt-body.ts'
import type { FoxParams } from './variation.ts'

/**
 * A kit's braincase sits higher and is rounder: with juv at 1 the cranium's centre rises from
 * 0.016 to 0.024 and its height radius grows from 0.047 to 0.057.
 */
export function head(tools: Sculptor, params: FoxParams): void {
  const { juv, headW } = params
  const { point, radii } = headOf(params)
  const { ell, cone } = tools
  // Capped at 1: a muzzle factor of 1.02 leaves these radii as they are, while 0.7 cuts the
  // muzzle's 0.064 to 0.0448. The function is a const declared further down, which works because
  // head() runs only after the module has loaded.
  const short = shortness(params)
  ell('cranium', 'head', {
    at: point(0, 0.016 + 0.008 * juv, -0.035),
    radii: radii(0.05 + 0.004 * juv, 0.047 + 0.01 * juv, 0.065),
    blend: 0.04,
  })
  ell('forehead', 'head', {
    at: point(0, 0.03 + 0.005 * juv, 0.018),
    radii: radii(0.033, 0.028, 0.04),
    axis: [0, -0.3, 1],
    blend: 0.025,
  })
  bothSides(tools, (left) => sideOfFace(left, params))
  // The two radii of a cone are its ends, not x, y and z, so the head's width is multiplied in
  // here by hand.
  cone('nasal', 'head', {
    from: point(0, 0.027, 0.052),
    to: point(0, 0.004, 0.145),
    radii: [0.0125 * headW, 0.0078 * headW],
    blend: 0.014,
  })
  ell('muzzle', 'head', {
    at: point(0, -0.018, 0.088),
    radii: radii(0.02, 0.023, 0.064 * short),
    axis: [0, -0.12, 1],
    blend: 0.016,
  })
  ell('nose', 'head', {
    at: point(0, -0.006, 0.152),
    radii: radii(0.0135, 0.0105, 0.01),
    axis: [0, 0.4, 1],
    blend: 0.006,
  })
  ell('philtrum', 'head', { at: point(0, -0.029, 0.147), radii: radii(0.008, 0.011, 0.008), blend: 0.007 })
}

/** What lies along a short muzzle is shorter too, or it would bury the nose. */
const shortness = ({ muzzle }: FoxParams): number => Math.min(1, muzzle)

/**
 * Runs within bothSides, so x must stay positive here. Muzzle, lip and whisker pad share the
 * factor for short muzzles; jowl and buccal lie further back and keep their length.
 */
function sideOfFace({ ell }: Sculptor, params: FoxParams): void {
  const { point, radii } = headOf(params)
  const short = shortness(params)
  ell('brow', 'head', { at: point(0.029, 0.036, 0.03), radii: radii(0.015, 0.008, 0.014), blend: 0.012 })
  ell('zygomatic', 'head', {
    at: point(0.052, 0, -0.004),
    radii: radii(0.016, 0.022, 0.042),
    axis: [-0.3, 0, 1],
    blend: 0.025,
  })
  ell('cheek', 'head', { at: point(0.038, -0.026, -0.004), radii: radii(0.024, 0.027, 0.04), blend: 0.025 })
  // Uses the same fullness as the neck's ruff, so the hair of cheeks and neck widens together.
  ell('cheekruff', 'head', {
    at: point(0.064, -0.034, -0.035),
    radii: radii(0.036 * fullness(params), 0.044, 0.05),
    axis: [0.4, -0.1, 1],
    blend: 0.03,
  })
  ell('mastoid', 'head', { at: point(0.034, -0.018, -0.064), radii: radii(0.024, 0.03, 0.03), blend: 0.03 })
  ell('lip', 'head', {
    at: point(0.0145, -0.0435, 0.083),
    radii: radii(0.0088, 0.0118, 0.058 * short),
    axis: [-0.17, -0.06, 1],
    blend: 0.012,
  })
  ell('whisker', 'head', {
    at: point(0.012, -0.026, 0.125),
    radii: radii(0.0105, 0.011, 0.022 * short),
    blend: 0.012,
  })
  ell('jowl', 'head', {
    at: point(0.021, -0.0485, 0.006),
    radii: radii(0.0105, 0.0095, 0.036),
    axis: [-0.2, -0.06, 1],
    blend: 0.014,
  })
  ell('buccal', 'head', {
    at: point(0.027, -0.036, 0.035),
    radii: radii(0.011, 0.014, 0.036),
    axis: [-0.35, -0.05, 1],
    blend: 0.014,
  })
}

/**
 * Adds details to a head that is already there, so it has to follow head().
 */
export function eyesAndNostrils(tools: Sculptor, params: FoxParams): void {
  const { point } = headOf(params)
  bothSides(tools, (left) => {
    hollowedEye(left, {
      spec: eyeSpecFor(params),
      headOrigin: HEAD_ORIGIN,
      orbit: { at: [-0.0015, -0.0004, 0.0142], radii: [0.0135, 0.0094, 0.0068], blend: 0.006 },
      lidBlend: 0.004,
      opening: { blend: 0.0016, reach: [-0.0015, 0.018] },
    })
    // Carved out, not added. Its centre at z 0.161 is close to the front of the nose, 0.152 +
    // 0.01, so the hole opens at the surface; if the nose moves, this must move too.
    left.sphere('nostril', 'head', {
      at: point(0.0072, -0.009, 0.161),
      radius: 0.0023,
      blend: 0.0014,
      carve: true,
    })
    // An upper tooth: it hangs down to a thin tip and goes with the head, so it stays put when the
    // jaw moves.
    left.cone('canine', 'head', {
      from: point(0.0085, -0.036, 0.118),
      to: point(0.008, -0.047, 0.116),
      radii: [0.0022, 0.0007],
      blend: 0.0014,
    })
  })
}

/**
 * Its first shape has a blend of 0, as it starts the group; the rest blend into that one.
 */
export function jaw(tools: Sculptor, params: FoxParams): void {
  const { point, radii } = headOf(params)
  const lower = tools.within({ group: 'jaw', part: 'jaw' })
  lower.cone('mandible', 'jaw', {
    from: point(0, -0.05, -0.015),
    to: point(0, -0.054, 0.108),
    radii: [0.0078, 0.0038],
    blend: 0,
  })
  // Takes lower instead of tools, so that both side bars land in the jaw's group. They run
  // together from 0.025 off the midline at the back to 0.004 at the front.
  bothSides(lower, ({ cone }) => {
    cone('mandible', 'jaw', {
      from: point(0.025, -0.044, -0.03),
      to: point(0.004, -0.052, 0.105),
      radii: [0.0058, 0.0033],
      blend: 0.013,
    })
  })
  lower.ell('chin', 'jaw', { at: point(0, -0.055, 0.1), radii: radii(0.0085, 0.0068, 0.011), blend: 0.01 })
}

/**
 * A kit's ears are wider as well as larger: with ear at 1.12 the width factor is 1.12 * 1.1 =
 * 1.232. Thickness isn't scaled. The heights use ear just as the ear tip's joint does, so the
 * plates still overlap along a longer ear.
 */
export function ears(tools: Sculptor, J: Joints, { ear, juv }: FoxParams): void {
  const width = ear * (1 + 0.1 * juv)
  prickEars(tools, J, {
    opening: [0.45, 0.1, 1],
    plates: [
      { at: 0.2, radii: [0.034 * width, 0.032 * ear, 0.0068], blend: 0.009 },
      { at: 0.52, radii: [0.023 * width, 0.03 * ear, 0.0048], blend: 0.009 },
      { at: 0.83, radii: [0.009 * width, 0.021 * ear, 0.0034], blend: 0.007 },
    ],
    hollows: [
      { at: 0.34, out: 0.0062, radii: [0.023 * width, 0.031 * ear, 0.0045], blend: 0.003 },
      { at: 0.66, out: 0.0045, radii: [0.012 * width, 0.023 * ear, 0.0032], blend: 0.0022 },
    ],
  })
}
