/*
 * Shapes the skull, muzzle, lips, nose, eyes and upper teeth, and holds the measures of the ears.
 * Places are in the head's own numbers and go through `headOf`, which fits them to the wolf's
 * parameters. What comes in pairs is given once, for the left with x above 0, and `bothSides` does
 * the other side. `head` puts down the flesh first; `eyesAndNostrils` then works the eyes and
 * nostrils into it and adds the teeth.
 */
import { throughPoints } from '../../kit/curves.ts'
import { hollowedEye, type PrickEar } from '../../kit/carnivore-head.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { lerp } from '../../core/scalar.ts'
import type { Vec3 } from '../../core/vec.ts'
import { eyeSpecFor } from './eyes.ts'
import { HEAD_ORIGIN, HEAD_SCALE, headOf } from './head.ts'
import {
  NOSE_PAD,
  NOSE_TOP,
  nosePadNormal,
  nosePadPoint,
  NOSTRIL_AT,
  NOSTRIL_RADII,
  NOSTRIL_SLIT,
} from './nose.ts'
import { ruffWidth } from './sculpt-body.ts'
import type { WolfParams } from './variation.ts'

/**
 * The third of `radii` runs along `axis`, as `nose.ts` reckons for the nose pad.
 */
interface HeadShape {
  at: Vec3
  radii: Vec3
  axis?: Vec3
  blend: number
}

/** An ellipsoid of the head, in the head's own numbers. */
const headEll = ({ ell }: Sculptor, params: WolfParams) => {
  const { point, radii } = headOf(params)
  return (tag: string, { at, radii: size, ...shape }: HeadShape) =>
    ell(tag, 'head', { ...shape, at: point(...at), radii: radii(...size) })
}

export function head(tools: Sculptor, params: WolfParams): void {
  const { juv, headW } = params
  const { point } = headOf(params)
  const ell = headEll(tools, params)
  // Needs a `headEll` of its own for each side: the `ell` above is tied to `tools` and would not
  // be mirrored.
  const onSides = (tag: string, shape: HeadShape) =>
    bothSides(tools, (side) => headEll(side, params)(tag, shape))
  // A pup's skull is higher and rounder: with `juv` 1 its top is at 0.026 + 0.058 = 0.084, with 0
  // at 0.077, while its length stays.
  ell('cranium', {
    at: [0, 0.024 + 0.002 * juv, -0.035],
    radii: [0.053 + 0.002 * juv, 0.053 + 0.005 * juv, 0.066],
    blend: 0.04,
  })
  onSides('temporal', { at: [0.03, 0.041, -0.045], radii: [0.03, 0.026, 0.045], blend: 0.03 })
  ell('forehead', {
    at: [0, 0.043 + 0.002 * juv, 0.014],
    radii: [0.037, 0.032, 0.038],
    axis: [0, -0.35, 1],
    blend: 0.025,
  })
  ell('crest', { at: [0, 0.052, -0.055], radii: [0.018, 0.014, 0.05], blend: 0.03 })
  bothSides(tools, (left) => sideOfFace(left, params))
  bothSides(tools, (left) => upperLip(left, params))
  onSides('whisker', { at: [0.0115, -0.0195, 0.116], radii: [0.009, 0.0088, 0.018], blend: 0.01 })
  // A cone's radii don't go through `headOf`, so the head's width is multiplied in here.
  tools.cone('nasal', 'head', {
    from: point(0, 0.021, 0.058),
    to: point(0, 0.0084, 0.126),
    radii: [0.024 * headW, 0.013 * headW],
    blend: 0.02,
  })
  ell('bridge', { at: [0, 0.009, 0.088], radii: [0.02, 0.012, 0.045], axis: [0, -0.25, 1], blend: 0.02 })
  ell('muzzle', { at: [0, -0.016, 0.082], radii: [0.025, 0.0245, 0.05], axis: [0, 0.1, 1], blend: 0.02 })
  ell('rostrum', { at: [0, -0.004, 0.13], radii: [0.0165, 0.012, 0.019], blend: 0.012 })
  // `nosePadPoint` and `nosePadNormal` reckon with this same ellipsoid, so change its numbers in
  // `NOSE_PAD`, not here, or the nostrils no longer sit on the pad.
  ell('nose', { ...NOSE_PAD, blend: 0.008 })
  ell('nosetop', { ...NOSE_TOP, blend: 0.006 })
}

function sideOfFace(tools: Sculptor, params: WolfParams): void {
  const ell = headEll(tools, params)
  ell('brow', { at: [0.029, 0.037, 0.032], radii: [0.016, 0.008, 0.014], blend: 0.012 })
  ell('zygomatic', {
    at: [0.056, 0.002, -0.004],
    radii: [0.016, 0.022, 0.045],
    axis: [-0.3, 0, 1],
    blend: 0.035,
  })
  ell('cheek', { at: [0.038, -0.028, -0.006], radii: [0.018, 0.026, 0.038], blend: 0.035 })
  ell('maxilla', {
    at: [0.022, -0.013, 0.052],
    radii: [0.02, 0.027, 0.062],
    axis: [-0.2, -0.1, 1],
    blend: 0.024,
  })
  ell('commissure', { at: [0.031, -0.036, 0.028], radii: [0.013, 0.012, 0.026], blend: 0.016 })
  ell('cheekruff', {
    at: [0.056, -0.036, -0.07],
    radii: [0.03 * ruffWidth(params), 0.045, 0.034],
    axis: [0.35, 0, 1],
    blend: 0.03,
  })
  ell('mastoid', { at: [0.036, -0.018, -0.062], radii: [0.024, 0.03, 0.03], blend: 0.03 })
  ell('lip', {
    at: [0.0195, -0.0395, 0.062],
    radii: [0.0095, 0.0108, 0.04],
    axis: [-0.2, 0.11, 1],
    blend: 0.014,
  })
}

/** The rim of the left upper lip, from the cheek to below the nose. */
const LIP_LINE: readonly { at: Vec3; radius: number }[] = [
  { at: [0.018, -0.031, 0.095], radius: 0.0072 },
  { at: [0.0158, -0.0218, 0.1235], radius: 0.0062 },
  { at: [0.0112, -0.0198, 0.1362], radius: 0.0048 },
  { at: [0, -0.0198, 0.1418], radius: 0.0043 },
]
/** It bends toward the right lip, so that both meet smoothly. */
const LIP_GOES_ON: Vec3 = [-0.0112, -0.0198, 0.1362]
/** Cones for each bend. */
const LIP_PIECES = 3

function upperLip({ cone }: Sculptor, params: WolfParams): void {
  const { point } = headOf(params)
  // The fifth point mirrors the third, so the curve crosses the middle straight to the side. If
  // the third moves, `LIP_GOES_ON` has to move with it, or the lips meet in a kink.
  const line = [...LIP_LINE.map(({ at }) => at), LIP_GOES_ON].map((at) => point(...at))
  // Twelve pieces over the four stretches between five points: three for each, so `curve[3 * n]`
  // lies at `line[n]`.
  const curve = throughPoints(line, LIP_PIECES * LIP_LINE.length)
  const radiusAt = (place: number) => {
    // `place` counts points of `LIP_LINE`. The limit keeps the last one, 3, between points 2 and
    // 3. A place of 4/3 gives 0.0062 − 0.0014 / 3, about 0.0057 before scaling.
    const before = Math.min(LIP_LINE.length - 2, Math.floor(place))
    return HEAD_SCALE * lerp(LIP_LINE[before].radius, LIP_LINE[before + 1].radius, place - before)
  }
  cone('lipfront', 'head', { from: line[0], to: line[1], radii: [radiusAt(0), radiusAt(1)], blend: 0.01 })
  // Runs from the second point to the middle, pieces 3 to 8. The stretch beyond only guides the
  // bend; the mirrored side makes the right lip.
  for (let at = LIP_PIECES; at < LIP_PIECES * (LIP_LINE.length - 1); at++) {
    cone('lipfront', 'head', {
      from: curve[at],
      to: curve[at + 1],
      radii: [radiusAt(at / LIP_PIECES), radiusAt((at + 1) / LIP_PIECES)],
      blend: 0,
    })
  }
}

export function eyesAndNostrils(tools: Sculptor, params: WolfParams): void {
  bothSides(tools, (left) => {
    hollowedEye(left, {
      spec: eyeSpecFor(params),
      headOrigin: HEAD_ORIGIN,
      orbit: { at: [-0.002, -0.0005, 0.019], radii: [0.018, 0.0125, 0.009], blend: 0.008 },
      lidBlend: 0.005,
      opening: { blend: 0.0022, reach: [-0.002, 0.024] },
    })
    nostril(left, params)
    upperTeeth(left, params)
  })
}

function nostril({ ell, cone }: Sculptor, params: WolfParams): void {
  const { point, radii } = headOf(params)
  const [x, y] = NOSTRIL_AT
  const [from, to] = NOSTRIL_SLIT
  // The centre lies 0.0009 in front of the pad and the third radius is 0.005 along the pad's
  // normal, so the hollow goes about 0.0041 deep.
  ell('nostril', 'head', {
    at: point(...nosePadPoint(x, y, 0.0009)),
    radii: radii(...NOSTRIL_RADII, 0.005),
    axis: nosePadNormal(x, y),
    blend: 0.0012,
    carve: true,
  })
  // Follows only the first two of the slit's three points and gets shallower to the side.
  cone('alar', 'head', {
    from: point(...nosePadPoint(from[0], from[1], 0.0003)),
    to: point(...nosePadPoint(to[0], to[1], 0.0002)),
    radii: [0.0014, 0.001],
    blend: 0.0008,
    carve: true,
  })
}

const UPPER_INCISORS = [
  { x: 0.0024, z: 0.1215, radius: 0.0014 },
  { x: 0.0066, z: 0.1202, radius: 0.0014 },
  { x: 0.0106, z: 0.1175, radius: 0.0017 },
]

function upperTeeth({ cone }: Sculptor, params: WolfParams): void {
  const { point } = headOf(params)
  cone('canine', 'head', {
    from: point(0.014, -0.0295, 0.1095),
    to: point(0.013, -0.0362, 0.1067),
    radii: [0.004, 0.0012],
    blend: 0.002,
  })
  for (const { x, z, radius } of UPPER_INCISORS) {
    cone('tooth', 'head', {
      from: point(x, -0.027, z + 0.001),
      to: point(1.03 * x, -0.034, z - 0.0004),
      radii: [radius, 0.0008],
      blend: 0.001,
    })
  }
}

/**
 * Plates narrow toward the tip. Between the first two, at 0.36, their first radius would be about
 * 0.03 and the hollow there has 0.024, which leaves a rim; widen a hollow only together with its
 * plates.
 */
export const EARS: PrickEar = {
  opening: [0.32, 0.05, 1],
  plates: [
    { at: 0.22, radii: [0.036, 0.036, 0.0095], blend: 0.012 },
    { at: 0.55, radii: [0.023, 0.034, 0.0068], blend: 0.012 },
    { at: 0.84, radii: [0.0085, 0.022, 0.0048], blend: 0.01 },
  ],
  hollows: [
    { at: 0.36, out: 0.0085, radii: [0.024, 0.034, 0.0062], blend: 0.004 },
    { at: 0.68, out: 0.0062, radii: [0.011, 0.026, 0.0045], blend: 0.003 },
  ],
}
