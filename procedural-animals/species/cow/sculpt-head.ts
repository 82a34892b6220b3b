/*
 * Shapes the skull, face, mouth and ears. Most numbers are in the head's own frame, chosen with
 * `within({ frame: HEAD })`, while joints are already in the skeleton's space and must go through
 * tools without that frame. Carved shapes come after the solids they cut into. Jaw and tongue are
 * separate parts on bones of their own, so they can move apart from the skull.
 */
import { sculptEyeSocket } from '../../core/rig/eye-frame.ts'
import type { Joints } from '../../core/rig/rig.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { vAdd, vCross, vLerp, vNormalize, vScale, vSub } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { EYE } from './eyes.ts'
import { HEAD, HEAD_ORIGIN } from './head.ts'
import type { Stature } from './stature.ts'
import type { CowParams } from './variation.ts'

export function head(
  tools: Sculptor,
  { bull, head: wide }: Stature,
  { polledPeak, dished }: CowParams,
): void {
  const { ell } = tools.within({ frame: HEAD })
  ell('poll', 'head', { at: [0, 0.015, -0.14], radii: [0.095 * wide, 0.055, 0.055], blend: 0.05 })
  ell('cranium', 'head', { at: [0, 0, -0.06], radii: [0.1 * wide, 0.075, 0.11], blend: 0.05 })
  ell('forehead', 'head', { at: [0, 0.035, 0], radii: [0.104 * wide, 0.04, 0.12], blend: 0.04 })
  ell('face', 'head', { at: [0, 0.01, 0.2], radii: [0.08 * wide, 0.045, 0.19], blend: 0.05 })
  ell('lowerface', 'head', { at: [0, -0.07, 0.18], radii: [0.078 * wide, 0.08, 0.17], blend: 0.05 })
  ell('muzzle', 'head', { at: [0, -0.04, 0.33], radii: [0.086 * wide, 0.066, 0.064], blend: 0.05 })
  ell('upperlip', 'head', { at: [0, -0.1, 0.345], radii: [0.068 * wide, 0.032, 0.046], blend: 0.03 })
  if (polledPeak) {
    ell('polltop', 'head', {
      at: [0, 0.05, -0.15],
      radii: [0.04, 0.035 + 0.01 * polledPeak, 0.04],
      blend: 0.04,
    })
  }
  // Thickens a bull's forehead: 0.0175 at `bull` 0.25, 0.04 at 1. The test matters because the
  // radius would still be 0.01 at zero.
  if (bull > 0) {
    ell('forehead', 'head', { at: [0, 0.045, -0.06], radii: [0.09, 0.03 * bull + 0.01, 0.1], blend: 0.05 })
  }
  if (dished) {
    // It lies on the skin: any deeper, and it would hollow out the skull.
    ell('face', 'head', { at: [0, 0.075, 0.1], radii: [0.05, 0.02, 0.05], blend: 0.03, carve: true })
  }
}

/** Cheeks, eyes, nostrils and the roots of the ears. */
export function sidesOfFace(tools: Sculptor, model: SdfModel, { earBaseL }: Joints, wide: number): void {
  bothSides(tools, (left) => {
    const { ell, cone } = left.within({ frame: HEAD })
    ell('cheek', 'head', { at: [0.06 * wide, -0.105, 0], radii: [0.048, 0.1, 0.11], blend: 0.05 })
    cone('mandible', 'head', {
      from: [0.052, -0.19, -0.04],
      to: [0.036, -0.135, 0.27],
      radii: [0.036, 0.024],
      blend: 0.05,
    })
    ell('brow', 'head', { at: [0.1, 0.03, -0.006], radii: [0.03, 0.022, 0.04], blend: 0.03 })
    ell('nostrilwing', 'head', { at: [0.055, -0.03, 0.35], radii: [0.03, 0.035, 0.038], blend: 0.03 })
    // The socket works on the model itself and not through the sculptor, so it has to be told
    // which side it is on.
    sculptEyeSocket(model, EYE, HEAD_ORIGIN, left.side, {
      orbit: { r: [0.022, 0.016, 0.012], at: [0, 0.002, 0.022], k: 0.01 },
    })
    // Cut after `nostrilwing`, the swelling that it opens. The axis leans outward from the muzzle,
    // so the two nostrils point apart.
    ell('nostril', 'head', {
      at: [0.043, -0.035, 0.392],
      axis: [-0.35, 0.1, 1],
      up: [0.35, 1, 0],
      radii: [0.011, 0.022, 0.02],
      blend: 0.006,
      carve: true,
    })
    // Uses `left`, not the head-framed `ell` and `cone`: `earBaseL` is a joint, and the frame
    // would transform it a second time. The shift of 0.012 sinks the ball toward the skull.
    left.sphere('earbase', 'head', { at: vAdd(earBaseL, [-0.012, 0, 0]), radius: 0.032, blend: 0.03 })
  })
}

export function mouth(tools: Sculptor, { tongueBase, tongueTip }: Joints): void {
  const { ell } = tools.within({ frame: HEAD })
  ell('philtrum', 'head', { at: [0, -0.07, 0.405], radii: [0.004, 0.03, 0.012], blend: 0.006, carve: true })
  // A slit 0.024 high between the upper lip and the jaw. The jaw is a part of its own, so it can
  // fill this space without being fused to the lip.
  ell('mouthcut', 'head', { at: [0, -0.13, 0.31], radii: [0.06, 0.012, 0.07], blend: 0.008, carve: true })

  const jaw = tools.within({ group: 'jaw', part: 'jaw', frame: HEAD })
  // Starts the jaw's part, so like the ribcage it has no blend.
  jaw.ell('chin', 'jaw', { at: [0, -0.138, 0.3], radii: [0.05, 0.038, 0.06], blend: 0 })
  jaw.ell('lowerlip', 'jaw', { at: [0, -0.125, 0.345], radii: [0.056, 0.026, 0.035], blend: 0.02 })
  bothSides(jaw, ({ cone }) => {
    cone('mandible', 'jaw', {
      from: [0.036, -0.14, 0.2],
      to: [0.03, -0.135, 0.3],
      radii: [0.022, 0.028],
      blend: 0.03,
    })
  })

  // No head frame here, since both ends are joints. The tongue shares the jaw's group, and its
  // bone hangs from the jaw's, so it follows when the mouth opens.
  const tongue = tools.within({ group: 'jaw', part: 'tongue' })
  tongue.cone('tongue', 'tongue', { from: tongueBase, to: tongueTip, radii: [0.03, 0.024], blend: 0.02 })
  tongue.ell('tongue', 'tongue', {
    at: vLerp(tongueBase, tongueTip, 0.7),
    radii: [0.036, 0.016, 0.07],
    axis: vSub(tongueTip, tongueBase),
    up: HEAD.up,
    blend: 0.02,
  })
}

/** Flat leaves that stand out sideways, hollow in front. */
export function ears(tools: Sculptor, { earBaseL, earTipL }: Joints, calf: boolean): void {
  const size = calf ? 1.1 : 1
  const along = vNormalize(vSub(earTipL, earBaseL))
  const opening = vNormalize([0, -0.25, 1])
  // The leaf's width, at right angles to both its length and the way it opens. Swapping the two
  // arguments would reverse its direction.
  const across = vNormalize(vCross(along, opening))
  const at = (share: number) => vLerp(earBaseL, earTipL, share)
  bothSides(tools.within({ group: 'earL' }), ({ orientedEll }) => {
    const leaf = { along, across, thin: true }
    // Centred halfway, the leaf reaches just past both joints: they are about 0.206 apart, and its
    // long radius is 0.108.
    orientedEll('ear', 'earL', {
      ...leaf,
      at: at(0.5),
      radii: [0.056 * size, 0.108 * size, 0.018],
      blend: 0.02,
    })
    orientedEll('ear', 'earL', { ...leaf, at: at(0.15), radii: [0.03, 0.05, 0.026], blend: 0.02 })
    // The hollow lies 0.016 in front of the leaf and is 0.013 deep to each side. It therefore
    // stops about 0.003 short of the leaf's middle and leaves the back whole.
    orientedEll('earinner', 'earL', {
      ...leaf,
      at: vAdd(at(0.55), vScale(opening, 0.016)),
      radii: [0.042 * size, 0.09 * size, 0.013],
      blend: 0.006,
      carve: true,
    })
  })
}
