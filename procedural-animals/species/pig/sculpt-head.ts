import { eyeFrame, fromEye, type Side } from '../../core/rig/eye-frame.ts'
import type { Joints } from '../../core/rig/rig.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { vAdd } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { earPatches } from './ear-sheet.ts'
import { EYE } from './eyes.ts'
import { alongSnout, HEAD, HEAD_ORIGIN, snoutStretch } from './head.ts'
import type { Stature } from './stature.ts'
import { tuskSegments } from './tusks.ts'
import type { PigParams } from './variation.ts'

export function skull(tools: Sculptor, { head: wide }: Stature, params: PigParams): void {
  const { ell, cone } = tools.within({ frame: HEAD })
  const ahead = alongSnout(params)
  const stretch = snoutStretch(params)
  const { dish } = params
  ell('cranium', 'head', { at: [0, 0.008, -0.06], radii: [0.088 * wide, 0.064, 0.085], blend: 0.05 })
  ell('poll', 'head', { at: [0, 0.042, -0.08], radii: [0.075 * wide, 0.04, 0.05], blend: 0.04 })
  ell('forehead', 'head', { at: [0, 0.036, 0.01], radii: [0.074, 0.03, 0.08], blend: 0.04 })
  cone('snout', 'head', {
    from: [0, -0.004, 0.05],
    to: [0, -0.007, ahead(0.16)],
    radii: [0.057, 0.05],
    blend: 0.04,
  })
  ell('nasal', 'head', { at: [0, 0.018, ahead(0.1)], radii: [0.05, 0.022, 0.07 * stretch], blend: 0.03 })
  if (dish > 0.01) {
    ell('dish', 'head', {
      at: [0, 0.089 - 0.02 * dish, ahead(0.11)],
      radii: [0.11, 0.04, 0.075 * stretch],
      blend: 0.03,
      carve: true,
    })
  }
  ell('muzzle', 'head', { at: [0, -0.03, 0.05], radii: [0.064 * wide, 0.05, 0.09], blend: 0.04 })
}

export function sidesOfFace(
  tools: Sculptor,
  { head: wide }: Stature,
  params: PigParams,
  { earBaseL }: Joints,
): void {
  const ahead = alongSnout(params)
  const { fat, boar } = params
  bothSides(tools, (left) => {
    const { ell, cone } = left.within({ frame: HEAD })
    ell('jowl', 'head', {
      at: [0.066 * wide, -0.075, -0.035],
      radii: [0.06 * wide * fat, 0.08, 0.085],
      blend: 0.05,
    })
    ell('cheek', 'head', { at: [0.07, -0.01, -0.05], radii: [0.05 * fat, 0.055, 0.07], blend: 0.03 })
    cone('lip', 'head', {
      from: [0.058, -0.058, 0.045],
      to: [0.042, -0.042, ahead(0.155)],
      radii: [0.03, 0.02],
      blend: 0.03,
    })
    ell('brow', 'head', { at: [0.058, 0.05, 0], radii: [0.022, 0.012, 0.03], blend: 0.025 })
    eyeSocket(left)
    left.sphere('earbase', 'head', { at: vAdd(earBaseL, [-0.014, -0.006, 0]), radius: 0.02, blend: 0.045 })
  })
  if (!boar) return
  const onHead = tools.within({ frame: HEAD })
  bothSides(onHead, ({ ell }) => {
    ell('jowl', 'head', { at: [0.06, -0.09, -0.06], radii: [0.04 * boar, 0.05 * boar, 0.06], blend: 0.05 })
  })
  // The tusks lift the lips.
  bothSides(onHead, ({ ell }) => {
    ell('lip', 'head', { at: [0.036, -0.04, ahead(0.105)], radii: [0.014, 0.018, 0.026], blend: 0.025 })
  })
}

/** Small eyes between thick lids. */
function eyeSocket({ ell, sphere, lens }: Sculptor): void {
  const eye = eyeFrame(EYE, HEAD_ORIGIN, 1)
  const facing = { axis: eye.z, up: eye.y }
  const ball = EYE.r + EYE.lid
  const corner = EYE.R - EYE.d
  ell('orbit', 'head', {
    ...facing,
    at: fromEye(eye, [0, 0.0015, 0.014]),
    radii: [0.016, 0.0115, 0.008],
    blend: 0.011,
    carve: true,
  })
  sphere('eyelid', 'head', { at: eye.c, radius: ball, blend: 0.4 * EYE.r })
  const lidRim = (height: number, sunk: number) =>
    fromEye(eye, [0, height, Math.sqrt(ball ** 2 - height ** 2) - sunk])
  ell('lidroll', 'head', {
    ...facing,
    at: lidRim(EYE.off + corner + 0.0016, 0.0012),
    radii: [0.0105, 0.0032, 0.0028],
    blend: 0.003,
  })
  ell('lidroll', 'head', {
    ...facing,
    at: lidRim(EYE.off - corner - 0.0012, 0.0017),
    radii: [0.0088, 0.0028, 0.0026],
    blend: 0.0035,
  })
  lens('eyesocket', 'head', {
    at: fromEye(eye, [0, EYE.off, 0]),
    frame: eye,
    radius: EYE.R,
    apart: EYE.d,
    reach: [-0.16 * EYE.r, 2 * EYE.r],
    blend: 0.18 * EYE.r,
    carve: true,
  })
}

export function chinSkin(tools: Sculptor, params: PigParams): void {
  const { ell } = tools.within({ frame: HEAD })
  ell('underjaw', 'head', { at: [0, -0.083, 0], radii: [0.05, 0.028, 0.06], blend: 0.04 })
  // Its underside is at one height wherever the snout's length puts its front end.
  const middle = 0.02
  const front = alongSnout(params)(0.105)
  const reach = front + 0.025 - middle
  const deep = 0.018
  const height = -0.1045 + deep * Math.sqrt(1 - ((front - middle) / reach) ** 2)
  tools.within({ frame: HEAD, group: 'jawskin' }).ell('underjaw', 'jaw', {
    at: [0, height, middle],
    radii: [0.054, deep, reach],
    blend: 0.03,
  })
}

/** A flat disc with two nostrils, on a bone of its own. */
export function snoutDisc(tools: Sculptor, params: PigParams): void {
  const snout = tools.within({ frame: HEAD, group: 'snout' })
  const ahead = alongSnout(params)
  const disc = ahead(0.178)
  snout.ell('disc', 'snout', { at: [0, -0.006, disc], radii: [0.058, 0.045, 0.026], blend: 0.012 })
  snout.cone('snoutend', 'snout', {
    from: [0, -0.006, ahead(0.13)],
    to: [0, -0.006, disc - 0.008],
    radii: [0.049, 0.048],
    blend: 0.02,
  })
  // A large ball cuts it almost flat.
  snout.sphere('discface', 'snout', {
    at: [0, -0.006, disc + 0.412],
    radius: 0.4,
    blend: 0.004,
    carve: true,
  })
  bothSides(snout, ({ ell }) => {
    ell('nostril', 'snout', {
      at: [0.025, -0.009, disc + 0.012],
      radii: [0.0135, 0.0088, 0.017],
      up: [-Math.sin(0.4), Math.cos(0.4), 0],
      blend: 0.005,
      carve: true,
    })
  })
}

export function jaw(tools: Sculptor, params: PigParams): void {
  const lower = tools.within({ frame: HEAD, group: 'jaw', part: 'jaw' })
  const ahead = alongSnout(params)
  const stretch = snoutStretch(params)
  lower.ell('chin', 'jaw', { at: [0, -0.077, ahead(0.09)], radii: [0.04, 0.027, 0.064 * stretch], blend: 0 })
  lower.ell('lowerlip', 'jaw', { at: [0, -0.067, ahead(0.122)], radii: [0.026, 0.015, 0.02], blend: 0.015 })
  lower.ell('tongue', 'jaw', {
    at: [0, -0.053, ahead(0.085)],
    radii: [0.024, 0.011, 0.05 * stretch],
    blend: 0.012,
  })
  bothSides(lower, ({ cone }) => {
    cone('mandible', 'jaw', {
      from: [0.032, -0.08, 0.02],
      to: [0.026, -0.076, ahead(0.13)],
      radii: [0.02, 0.016],
      blend: 0.02,
    })
  })
}

export function tusks(tools: Sculptor, size: number): void {
  bothSides(tools.within({ group: 'jaw', part: 'tusk' }), ({ cone }) => {
    for (const segment of tuskSegments(size)) cone('tusk', 'jaw', { ...segment, blend: 0 })
  })
}

/** Each is built by itself: their rims ripple differently. */
export function ears(model: SdfModel, J: Joints, params: PigParams): void {
  const ear = (name: 'earL' | 'earR', base: Joints[string], side: Side) => {
    for (const patch of earPatches(base, side, params)) {
      model.fin({ ...patch, tag: 'ear', bone: name, group: name, part: name, k: 0 })
    }
  }
  ear('earL', J.earBaseL, 1)
  ear('earR', J.earBaseR, -1)
}
