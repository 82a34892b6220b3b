/*
 * Shapes the skull, snout, jaw, tusks and ears. Most places are told in the head's own numbers
 * through the HEAD frame, so the whole head follows its origin and pitch. The tusks and ears are
 * the exception, because their points already lie on the body. Lower jaw and tusks are sculpted as
 * parts of their own, under the names that the mesh regions use. Snout length acts twice:
 * alongSnout moves the centres ahead, and the radii grow to match.
 */
import { sculptEyeSocket } from '../../core/rig/eye-frame.ts'
import type { Joints } from '../../core/rig/rig.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { vAdd, vCross, vLength, vLerp, vNormalize, vScale, vSub } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { EYE } from './eyes.ts'
import { alongSnout, HEAD, HEAD_ORIGIN } from './head.ts'
import { tuskLine } from './tusks.ts'
import type { BoarParams } from './variation.ts'

export function skull(tools: Sculptor, model: SdfModel): void {
  const head = tools.within({ frame: HEAD })
  head.ell('cranium', 'head', { at: [0, 0.02, -0.08], radii: [0.092, 0.078, 0.105], blend: 0.03 })
  head.ell('poll', 'head', { at: [0, 0.04, -0.14], radii: [0.084, 0.062, 0.065], blend: 0.04 })
  head.ell('forehead', 'head', { at: [0, 0.03, -0.005], radii: [0.068, 0.045, 0.075], blend: 0.032 })
  bothSides(head, ({ ell, side }) => {
    ell('jowl', 'head', { at: [0.058, -0.07, -0.06], radii: [0.058, 0.095, 0.1], blend: 0.045 })
    ell('zygoma', 'head', { at: [0.074, -0.012, -0.03], radii: [0.028, 0.034, 0.075], blend: 0.03 })
    ell('cheek', 'head', { at: [0.044, -0.045, 0.055], radii: [0.038, 0.05, 0.075], blend: 0.035 })
    ell('brow', 'head', { at: [0.066, 0.043, 0.005], radii: [0.018, 0.012, 0.026], blend: 0.015 })
    // The socket is written straight to the model and not through the mirrored tools, so it has to
    // be told its side.
    sculptEyeSocket(model, EYE, HEAD_ORIGIN, side, {
      orbit: { r: [0.013, 0.01, 0.009], at: [0, 0.001, 0.014], k: 0.006 },
    })
  })
}

/** Long and straight, with a flat disc at its end. */
export function snout(tools: Sculptor, params: BoarParams): void {
  const head = tools.within({ frame: HEAD })
  const { ell } = head
  const { snout: long, shield } = params
  const ahead = alongSnout(params)
  // Only 0.4 of this radius follows the snout, since the face also has to reach back to the skull.
  // A piglet's 0.72 gives 0.12 × 0.888 = 0.107, where a plain factor would give 0.086.
  ell('face', 'head', {
    at: [0, -0.01, ahead(0.135)],
    radii: [0.045, 0.045, 0.12 * (0.6 + 0.4 * long)],
    blend: 0.03,
  })
  ell('snout', 'head', {
    at: [0, -0.016, ahead(0.22)],
    radii: [0.04, 0.042, 0.075 * long + 0.01],
    blend: 0.025,
  })
  bothSides(head, (left) => {
    left.ell('upperlip', 'head', {
      at: [0.034, -0.056, ahead(0.13)],
      radii: [0.026, 0.029, 0.085 * long + 0.01],
      blend: 0.02,
    })
    // Over the upper tusk's root.
    left.ell('tuskboss', 'head', {
      at: [0.034, -0.045, ahead(0.175)],
      radii: [0.018 + 0.006 * shield, 0.018, 0.022],
      blend: 0.02,
    })
  })
  ell('disc', 'head', { at: [0, -0.021, ahead(0.287)], radii: [0.043, 0.039, 0.016], blend: 0.01 })
  bothSides(head, (left) => {
    // With a snout of 1 the disc's front is at 0.287 + 0.016 = 0.303. The nostril reaches back
    // from 0.307 to about 0.295, so it opens at the front and cuts some 8 mm deep.
    left.ell('nostril', 'head', {
      at: [0.014, -0.024, ahead(0.307)],
      radii: [0.0075, 0.011, 0.012],
      axis: [0.15, 0, 1],
      blend: 0.003,
      carve: true,
    })
  })
  ell('rostrum', 'head', {
    at: [0, -0.055, ahead(0.2)],
    radii: [0.032, 0.022, 0.07 * long + 0.01],
    blend: 0.02,
  })
}

export function jaw(tools: Sculptor, params: BoarParams): void {
  // The group and the part keep the jaw apart from the face above it, so the lips don't melt
  // together and the mouth can open.
  const lower = tools.within({ frame: HEAD, group: 'jaw', part: 'jaw' })
  const { snout: long } = params
  const ahead = alongSnout(params)
  // First in its part, hence no blend.
  lower.ell('chin', 'jaw', {
    at: [0, -0.094, ahead(0.12)],
    radii: [0.038, 0.025, 0.075 * long + 0.02],
    blend: 0,
  })
  lower.ell('lowerlip', 'jaw', {
    at: [0, -0.08, ahead(0.205)],
    radii: [0.027, 0.015, 0.042 * long + 0.008],
    blend: 0.012,
  })
  bothSides(lower, ({ cone }) => {
    cone('mandible', 'jaw', {
      from: [0.035, -0.1, ahead(0.04)],
      to: [0.025, -0.085, ahead(0.19)],
      radii: [0.022, 0.018],
      blend: 0.015,
    })
  })
}

/**
 * The tools carry no head frame here: tuskLine has already put its points through HEAD, and a
 * frame would turn them a second time. The lower tusks move with the jaw, the upper ones with the
 * head.
 */
export function tusks(tools: Sculptor, params: BoarParams): void {
  bothSides(tools, (left) => {
    tusk(left.within({ group: 'jaw', part: 'tusk' }), 'jaw', tuskLine(params, 'lower'))
    tusk(left.within({ part: 'tuskup' }), 'head', tuskLine(params, 'upper'))
  })
}

function tusk({ cone }: Sculptor, bone: string, line: ReturnType<typeof tuskLine>): void {
  // Piglets have no tusks, and very short ones give no line either.
  if (!line) return
  const { points, radii } = line
  // Neighbouring cones share a point and its radius, so the tusk tapers without steps. A tusk of
  // 0.09 has 11 points and so 10 cones; a short one has at least 4.
  for (let i = 1; i < points.length; i++) {
    cone('tusk', bone, {
      from: points[i - 1],
      to: points[i],
      radii: [radii[i - 1], radii[i]],
      blend: 0.002,
    })
  }
}

const EAR_WIDTH = 0.054
/** Where the left ear opens. */
const EAR_OPENS = vAdd(vScale(HEAD.forward, 0.9), [0.32, -0.2, 0])

export function ears(tools: Sculptor, { earBaseL: base, earTipL: tip }: Joints): void {
  const along = vSub(tip, base)
  const length = vLength(along)
  // At right angles to both the ear and the way it opens, so it runs across the ear's width.
  const across = vNormalize(vCross(along, EAR_OPENS))
  // What is left of EAR_OPENS once its part along the ear is taken away. Swapping the factors in
  // either product alone would turn it round, and the hollow would be cut in the back of the ear.
  const outward = vNormalize(vCross(across, along))
  bothSides(tools, (left) => {
    const { orientedEll } = left.within({ group: 'earL' })
    // In orientedEll the middle radius lies along the shape. This one spans −0.04 to 0.8 of the
    // ear, and the tip's, centred at 0.74, ends exactly at 1.
    orientedEll('ear', 'earL', {
      at: vLerp(base, tip, 0.38),
      along,
      across,
      radii: [EAR_WIDTH, 0.42 * length, 0.009],
      blend: 0.012,
      thin: true,
    })
    orientedEll('eartip', 'earL', {
      at: vLerp(base, tip, 0.74),
      along,
      across,
      radii: [0.52 * EAR_WIDTH, 0.26 * length, 0.0065],
      blend: 0.014,
      thin: true,
    })
    // Moved outward by 0.0072 with a half-thickness of 0.0062, it starts 0.001 in front of the
    // ear's middle and passes the front face at 0.009. So it hollows the front and leaves the back
    // whole.
    orientedEll('earinner', 'earL', {
      at: vAdd(vLerp(base, tip, 0.45), vScale(outward, 0.0072)),
      along,
      across,
      radii: [0.72 * EAR_WIDTH, 0.38 * length, 0.0062],
      thin: true,
      blend: 0.004,
      carve: true,
    })
    // Belongs to the head and not to the ear's group, so it joins the ear to the skull. Dividing
    // by the length makes the shift 8 mm below the base for any ear.
    left.sphere('earbase', 'head', {
      at: vSub(base, vScale(along, 0.008 / length)),
      radius: 0.022,
      blend: 0.025,
    })
  })
}
