/*
 * Sculpts skull, face, eyes, teeth, lower jaw and tongue. Apart from the tongue, which runs
 * between two rig joints, shapes are given in the head's frame and mapped by headOf, so one set of
 * numbers serves every head shape. Paired features are written for one side and mirrored by
 * bothSides. Jaw and tongue are marked as parts of their own, under the names that the mesh
 * regions ask for.
 */
import type { Joints } from '../../core/rig/rig.ts'
import { vLength, vLerp, vSub } from '../../core/vec.ts'
import { hollowedEye } from '../../kit/carnivore-head.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { eyeSpecFor } from './eyes.ts'
import { HEAD_ORIGIN, headOf } from './head.ts'
import type { DogParams } from './variation.ts'

export function head(tools: Sculptor, params: DogParams): void {
  const { juv, stop, dome, headW, muzzle, muzzleDepth } = params
  const { point, radii } = headOf(params)
  const { ell, cone } = tools
  // Shared by cranium and forehead so that they rise together, by 0.007 when juv and dome are both
  // 1.
  const raised = 0.004 * juv + 0.003 * dome
  ell('cranium', 'head', {
    at: point(0, 0.016 + raised, -0.034),
    radii: radii(0.05 + 0.004 * juv, 0.048 + 0.008 * juv + 0.003 * dome, 0.064),
    blend: 0.035,
  })
  // A greater stop moves the forehead up and forward and levels it: its tilt goes from -0.35 at 0
  // to none at 1.
  ell('forehead', 'head', {
    at: point(0, 0.027 + 0.011 * stop + raised, 0.008 + 0.008 * stop),
    radii: radii(0.034, 0.03, 0.042),
    axis: [0, -0.35 + 0.35 * stop, 1],
    blend: 0.026,
  })
  ell('crest', 'head', { at: point(0, 0.05, -0.055), radii: radii(0.016, 0.013, 0.048), blend: 0.03 })
  bothSides(tools, (left) => sideOfFace(left, params))
  // The radius is taken off the height at both ends, so a wider head widens the bridge without
  // raising it. The upper edge stays at 0.033 less the stop's share behind, and at 0.007 in front.
  cone('nasal', 'head', {
    from: point(0, 0.033 - 0.004 * stop - 0.023 * headW, 0.055),
    to: point(0, 0.007 - 0.016 * headW, 0.1505 - 0.0145 / muzzle),
    radii: [0.023 * headW, 0.016 * headW],
    blend: 0.016,
  })
  // Only a muzzle below 1 changes this length; a longer one adds nothing here.
  ell('muzzle', 'head', {
    at: point(0, -0.02, 0.084),
    radii: radii(0.033, 0.027 * muzzleDepth, 0.064 * Math.min(1, muzzle)),
    axis: [0, -0.1, 1],
    blend: 0.02,
  })
  ell('nose', 'head', {
    at: point(0, -0.006, 0.1505),
    radii: radii(0.02, 0.0135, 0.0095),
    axis: [0, 0.4, 1],
    blend: 0.008,
  })
  ell('philtrum', 'head', { at: point(0, -0.031, 0.146), radii: radii(0.01, 0.012, 0.008), blend: 0.01 })
}

/**
 * Holds what lies off the midline, with positive x throughout; the caller runs it once for each
 * side.
 */
function sideOfFace({ ell }: Sculptor, params: DogParams): void {
  const { stop, zyg, ruff, flews, muzzle, muzzleDepth } = params
  const { point, radii } = headOf(params)
  ell('brow', 'head', {
    at: point(0.028, 0.037 + 0.006 * stop, 0.034),
    radii: radii(0.016, 0.008 + 0.002 * stop, 0.014),
    blend: 0.012,
  })
  ell('zygomatic', 'head', {
    at: point(0.05, 0.002, -0.006),
    radii: radii(0.015 * zyg, 0.02, 0.042),
    axis: [-0.3, 0, 1],
    blend: 0.024,
  })
  ell('cheek', 'head', { at: point(0.034, -0.022, -0.006), radii: radii(0.021, 0.027, 0.04), blend: 0.03 })
  ell('maxilla', 'head', { at: point(0.029, -0.02, 0.046), radii: radii(0.021, 0.025, 0.038), blend: 0.03 })
  // The thickness shrinks with ruff and is down to 0.0028 at the limit, so leaving the shape out
  // below it makes little visible jump.
  if (ruff > 0.2) {
    ell('cheekruff', 'head', {
      at: point(0.046, -0.026, -0.046),
      radii: radii(0.014 * ruff, 0.036, 0.04),
      axis: [0.3, 0, 1],
      blend: 0.03,
    })
  }
  ell('mastoid', 'head', { at: point(0.034, -0.02, -0.062), radii: radii(0.023, 0.03, 0.03), blend: 0.03 })
  // Flews lower the centre and deepen the radius together: from 0 to 1 the lower edge goes from
  // -0.058 to -0.069.
  ell('lip', 'head', {
    at: point(0.025, -0.045 - 0.006 * flews, 0.078),
    radii: radii(0.015 + 0.002 * flews, 0.013 + 0.005 * flews, 0.058),
    axis: [-0.2, -0.06, 1],
    blend: 0.016,
  })
  ell('whisker', 'head', {
    at: point(0.021, -0.027 - 0.003 * flews, 0.121),
    radii: radii(0.015 + 0.002 * flews, 0.015 * muzzleDepth, 0.026 * Math.min(1, muzzle)),
    blend: 0.016,
  })
}

export function eyesAndNostrils(tools: Sculptor, params: DogParams): void {
  const { point } = headOf(params)
  const spec = eyeSpecFor(params)
  // Relative to an eye of radius 0.0108. One of 0.0135 widens and heightens the orbit by 1.25 but
  // leaves its depth alone.
  const larger = spec.r / 0.0108
  bothSides(tools, (left) => {
    hollowedEye(left, {
      spec,
      headOrigin: HEAD_ORIGIN,
      orbit: {
        at: [-0.002, -0.0005, 0.018],
        radii: [0.017 * larger, 0.012 * larger, 0.0085],
        blend: 0.008,
      },
      lidBlend: 0.005,
      opening: { blend: 0.0021, reach: [-0.002, 0.024] },
    })
    // Cut out of the nose and not added. Its centre lies at the nose's front, 0.1505 plus 0.0095.
    left.sphere('nostril', 'head', {
      at: point(0.0078, -0.009, 0.16),
      radius: 0.0035,
      blend: 0.002,
      carve: true,
    })
    // The tip drops with the flews while the root stays, so the tooth lengthens as the lip
    // deepens.
    left.cone('canine', 'head', {
      from: point(0.014, -0.043, 0.118),
      to: point(0.013, -0.057 - 0.004 * params.flews, 0.115),
      radii: [0.0038, 0.0011],
      blend: 0.002,
    })
  })
}

export function jaw(tools: Sculptor, params: DogParams): void {
  const { point, radii } = headOf(params)
  // Sculpting through this keeps the jaw's surface apart from the head's, so that it can open.
  const lower = tools.within({ group: 'jaw', part: 'jaw' })
  lower.cone('mandible', 'jaw', {
    from: point(0, -0.05, -0.015),
    to: point(0, -0.058, 0.11),
    radii: [0.016, 0.0085],
    blend: 0,
  })
  // Two side bars start wide at the hinge and close in on the central one toward the chin. Only
  // the hinge end follows headW.
  bothSides(lower, ({ cone }) => {
    cone('mandible', 'jaw', {
      from: point(0.03 * params.headW, -0.044, -0.03),
      to: point(0.0065, -0.056, 0.108),
      radii: [0.012, 0.007],
      blend: 0.02,
    })
    // Set 0.006 behind the upper canine and a little closer to the midline, so the two pass each
    // other when the jaw shuts.
    cone('lowercanine', 'jaw', {
      from: point(0.0105, -0.05, 0.112),
      to: point(0.0115, -0.038, 0.109),
      radii: [0.0032, 0.001],
      blend: 0.001,
    })
  })
  lower.ell('chin', 'jaw', { at: point(0, -0.06, 0.104), radii: radii(0.0105, 0.0085, 0.012), blend: 0.015 })
}

/**
 * Both plates scale with the distance between the joints. The first covers about -0.11 to 1.01 of
 * it and the second 0.66 to 1.06, which keeps the front broad and rounds it off just past the tip
 * joint.
 */
export function tongue(tools: Sculptor, { tongueBase, tongueTip }: Joints, { headW }: DogParams): void {
  const along = vSub(tongueTip, tongueBase)
  const length = vLength(along)
  const { orientedEll } = tools.within({ group: 'jaw', part: 'tongue' })
  orientedEll('tongue', 'tongue', {
    at: vLerp(tongueBase, tongueTip, 0.45),
    along,
    radii: [0.018 * headW, 0.56 * length, 0.0055],
    blend: 0,
  })
  orientedEll('tongue', 'tongue', {
    at: vLerp(tongueBase, tongueTip, 0.86),
    along,
    radii: [0.019 * headW, 0.2 * length, 0.0045],
    blend: 0.01,
  })
}
