/*
 * Shapes the head, the jaw and the ears. Head and jaw are given in the frame of `HEAD` as x, up
 * and ahead, the same numbers by which the coat paints the face, so moving a shape here can leave
 * its colour behind. The coat also finds eye sockets, glands and nostrils by their tags. The ears
 * are laid between their own joints instead.
 */
import { sculptEyeSocket } from '../../core/rig/eye-frame.ts'
import type { Joints } from '../../core/rig/rig.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { vAdd, vCross, vLerp, vNormalize, vScale, vSub } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { EYE } from './eyes.ts'
import { HEAD, HEAD_ORIGIN } from './head.ts'

export function head(tools: Sculptor): void {
  const { ell } = tools.within({ frame: HEAD })
  ell('cranium', 'head', { at: [0, 0, -0.035], radii: [0.049, 0.04, 0.062], blend: 0.03 })
  ell('poll', 'head', { at: [0, -0.005, -0.07], radii: [0.036, 0.038, 0.035], blend: 0.03 })
  ell('forehead', 'head', { at: [0, 0.014, 0.02], radii: [0.046, 0.022, 0.058], blend: 0.025 })
  ell('face', 'head', { at: [0, 0.006, 0.1], radii: [0.031, 0.021, 0.09], blend: 0.025 })
  ell('lowerface', 'head', { at: [0, -0.024, 0.085], radii: [0.034, 0.037, 0.085], blend: 0.03 })
  ell('muzzle', 'head', { at: [0, -0.014, 0.16], radii: [0.027, 0.027, 0.032], blend: 0.02 })
  // Spans 0.167 to 0.197 ahead, which is where the coat puts the bare pad.
  ell('nose', 'head', { at: [0, -0.006, 0.182], radii: [0.024, 0.021, 0.015], blend: 0.012 })
  // Reaches under the nose, to 0.192 ahead. Its tag is what keeps the coat from painting it as
  // part of the pad.
  ell('upperlip', 'head', { at: [0, -0.034, 0.17], radii: [0.018, 0.012, 0.022], blend: 0.012 })
}

/** Cheeks, eyes, and the glands before them, nostrils. */
export function sidesOfFace(tools: Sculptor, model: SdfModel): void {
  // The socket is added to the model directly and not through the mirrored tools, so it has to be
  // told its `side`.
  bothSides(tools.within({ frame: HEAD }), ({ ell, cone, side }) => {
    ell('cheek', 'head', { at: [0.031, -0.04, -0.01], radii: [0.024, 0.036, 0.05], blend: 0.025 })
    // Its rear end is level with `THROAT` and 27 mm beside it, so the jaw's edge runs into the
    // neck.
    cone('mandible', 'head', {
      from: [0.027, -0.068, -0.045],
      to: [0.017, -0.052, 0.12],
      radii: [0.014, 0.01],
      blend: 0.02,
    })
    ell('brow', 'head', { at: [0.043, 0.022, -0.002], radii: [0.014, 0.01, 0.022], blend: 0.015 })
    ell('nostrilwing', 'head', { at: [0.019, -0.012, 0.18], radii: [0.011, 0.015, 0.016], blend: 0.01 })
    sculptEyeSocket(model, EYE, HEAD_ORIGIN, side, {
      orbit: { r: [0.017, 0.012, 0.01], at: [0, 0.001, 0.016], k: 0.007 },
    })
    ell('preorbital', 'head', {
      at: [0.045, -0.004, 0.034],
      axis: [-0.35, -0.15, 1],
      radii: [0.004, 0.0035, 0.011],
      blend: 0.004,
      carve: true,
    })
    ell('nostril', 'head', {
      at: [0.014, -0.01, 0.194],
      axis: [0.3, -0.2, 1],
      up: [0.5, 1, 0],
      radii: [0.0045, 0.009, 0.007],
      blend: 0.003,
      carve: true,
    })
  })
}

export function jaw(tools: Sculptor): void {
  // As a part of its own it is meshed apart from the skull, and the coat can measure from one to
  // the other to find the lips.
  const ofJaw = tools.within({ group: 'jaw', part: 'jaw', frame: HEAD })
  ofJaw.ell('chin', 'jaw', { at: [0, -0.051, 0.15], radii: [0.02, 0.014, 0.028], blend: 0 })
  ofJaw.ell('lowerlip', 'jaw', { at: [0, -0.043, 0.172], radii: [0.019, 0.01, 0.018], blend: 0.01 })
  bothSides(ofJaw, ({ cone }) => {
    cone('mandible', 'jaw', {
      from: [0.014, -0.051, 0.115],
      to: [0.01, -0.047, 0.158],
      radii: [0.009, 0.011],
      blend: 0.012,
    })
  })
}

/** Large leaves, hollow in front. */
export function ears(tools: Sculptor, { earBaseL, earTipL }: Joints): void {
  const along = vNormalize(vSub(earTipL, earBaseL))
  // Forward and a little up as the head is pitched, then turned outward for the left ear.
  const opening = vNormalize(vAdd(vScale(HEAD.direction(0, 0.3, 1), 0.8), [0.5, 0, 0]))
  // Square to both the ear's length and its opening, so the flat of the leaf faces the opening.
  const leaf = { along, across: vNormalize(vCross(along, opening)) }
  const at = (share: number) => vLerp(earBaseL, earTipL, share)
  bothSides(tools, (left) => {
    const { orientedEll } = left.within({ group: 'earL' })
    orientedEll('ear', 'earL', {
      ...leaf,
      at: at(0.45),
      radii: [0.045, 0.074, 0.011],
      blend: 0.012,
      thin: true,
    })
    orientedEll('eartip', 'earL', {
      ...leaf,
      at: at(0.8),
      radii: [0.028, 0.035, 0.008],
      blend: 0.012,
      thin: true,
    })
    // Moved 9 mm toward the opening, so that it hollows the front and leaves a wall at the back.
    orientedEll('earinner', 'earL', {
      ...leaf,
      at: vAdd(at(0.5), vScale(opening, 0.009)),
      radii: [0.036, 0.068, 0.008],
      blend: 0.004,
      carve: true,
      thin: true,
    })
    // Belongs to the head and not to the ear, so the root stays in place when the ear turns. It
    // sits 6 mm below the joint to close the gap there.
    left.sphere('earbase', 'head', {
      at: vSub(earBaseL, vScale(along, 0.006)),
      radius: 0.017,
      blend: 0.02,
    })
  })
}
