/*
 * Builds the skull, face, nostrils, jaw and ears. Most shapes are given in the head's own frame,
 * where z runs toward the nose, while the ears start from joints already in world space. The
 * functions add to one model, and order matters: nostrils searches for the skin of what is there
 * already, so head and sidesOfFace must run before it. The jaw is kept as a separate part, which
 * regions.ts meshes on its own.
 */
import { sculptEyeSocket } from '../../core/rig/eye-frame.ts'
import type { Joints } from '../../core/rig/rig.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { vAdd, vCross, vLerp, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { EYE } from './eyes.ts'
import { HEAD, HEAD_ORIGIN } from './head.ts'
import { wayToSurface } from './surface-search.ts'

export function head(tools: Sculptor): void {
  const { ell } = tools.within({ frame: HEAD })
  ell('cranium', 'head', { at: [0, 0.02, -0.1], radii: [0.085, 0.075, 0.11], blend: 0.05 })
  ell('poll', 'head', { at: [0, -0.01, -0.17], radii: [0.065, 0.065, 0.06], blend: 0.05 })
  ell('forehead', 'head', { at: [0, 0.045, 0], radii: [0.095, 0.042, 0.12], blend: 0.04 })
  ell('face', 'head', { at: [0, 0.008, 0.2], radii: [0.056, 0.042, 0.19], blend: 0.04 })
  ell('lowerface', 'head', { at: [0, -0.055, 0.21], radii: [0.052, 0.062, 0.15], blend: 0.05 })
  ell('muzzle', 'head', { at: [0, -0.026, 0.35], radii: [0.05, 0.048, 0.06], blend: 0.04 })
  ell('upperlip', 'head', { at: [0, -0.066, 0.372], radii: [0.044, 0.026, 0.046], blend: 0.025 })
}

export function sidesOfFace(tools: Sculptor, model: SdfModel): void {
  bothSides(tools, (left) => {
    const { ell, cone } = left.within({ frame: HEAD })
    ell('cheek', 'head', { at: [0.055, -0.075, 0.07], radii: [0.048, 0.095, 0.11], blend: 0.05 })
    cone('mandible', 'head', {
      from: [0.05, -0.145, 0.07],
      to: [0.028, -0.108, 0.3],
      radii: [0.03, 0.02],
      blend: 0.04,
    })
    ell('facialcrest', 'head', { at: [0.075, -0.04, 0.08], radii: [0.016, 0.018, 0.08], blend: 0.03 })
    ell('brow', 'head', { at: [0.076, 0.034, -0.008], radii: [0.03, 0.022, 0.04], blend: 0.03 })
    ell('nostrilwing', 'head', { at: [0.036, -0.02, 0.352], radii: [0.02, 0.026, 0.032], blend: 0.02 })
    // This works on the model directly and not through the framed tools, so it has to be told the
    // head's origin and the side.
    sculptEyeSocket(model, EYE, HEAD_ORIGIN, left.side, {
      orbit: { r: [0.03, 0.022, 0.018], at: [0, 0.002, 0.03], k: 0.012 },
    })
  })
}

/** Slits that run up and back, cut into the surface of the muzzle. */
export function nostrils(tools: Sculptor, model: SdfModel): void {
  // Only shapes added so far are found, so a muzzle shape added later would not move the nostrils.
  const skull = model.prims.filter(({ bone, part }) => bone === 'head' && part !== 'jaw')
  const outward = vNormalize([0.6, 0.05, 0.8])
  // Starts at a point inside the muzzle and moves outward until it meets the skin. The search runs
  // along a line in head coordinates, but the skull's shapes are in world space, hence HEAD.point
  // for each probe.
  const onSkin = (from: Vec3): Vec3 => {
    const pointAt = (way: number) => vAdd(from, vScale(outward, way))
    return pointAt(wayToSurface(skull, 0.12, (way) => HEAD.point(...pointAt(way))))
  }
  const low = onSkin([0.02, -0.03, 0.34])
  const long = vNormalize(vSub(onSkin([0.03, -0.004, 0.33]), low))
  // Measured from the lower skin point: up along the slit, then back into the flesh.
  const inSkin = (up: number, deep: number) => vAdd(low, vSub(vScale(long, up), vScale(outward, deep)))
  bothSides(tools.within({ frame: HEAD }), ({ ell }) => {
    const slit = { axis: outward, up: long, carve: true }
    // The third radius lies along outward. Sunk 0.011 with a radius of 0.028, the cut still
    // reaches 0.017 out of the skin, so it opens the surface and leaves no closed hollow. The
    // second cut starts about 0.008 up the slit, well before the first ends at 0.017, and the two
    // join.
    ell('nostril', 'head', { ...slit, at: inSkin(0, 0.011), radii: [0.013, 0.017, 0.028], blend: 0.006 })
    ell('nostril', 'head', {
      ...slit,
      at: inSkin(0.022, 0.012),
      radii: [0.0085, 0.014, 0.024],
      blend: 0.008,
    })
  })
}

export function mouth(tools: Sculptor): void {
  // The part name keeps these shapes out of the skull that nostrils searches.
  const jaw = tools.within({ group: 'jaw', part: 'jaw', frame: HEAD })
  jaw.ell('chin', 'jaw', { at: [0, -0.104, 0.345], radii: [0.036, 0.03, 0.052], blend: 0 })
  jaw.ell('lowerlip', 'jaw', { at: [0, -0.09, 0.39], radii: [0.038, 0.022, 0.034], blend: 0.02 })
  bothSides(jaw, ({ cone }) => {
    cone('mandible', 'jaw', {
      from: [0.026, -0.104, 0.29],
      to: [0.018, -0.102, 0.35],
      radii: [0.018, 0.022],
      blend: 0.03,
    })
  })
}

/** Upright, open to the front and a little to the side. */
export function ears(tools: Sculptor, { earBaseL, earTipL }: Joints): void {
  const along = vNormalize(vSub(earTipL, earBaseL))
  const opening = vNormalize(vAdd(vScale(HEAD.forward, 0.9), [0.55, 0, 0]))
  // At right angles to both the ear's length and its opening, so the thin third radius faces the
  // way the ear opens.
  const across = vNormalize(vCross(along, opening))
  const at = (share: number) => vLerp(earBaseL, earTipL, share)
  bothSides(tools, (left) => {
    const { orientedEll } = left.within({ group: 'earL' })
    const leaf = { along, across, blend: 0.02, thin: true }
    orientedEll('ear', 'earL', { ...leaf, at: at(0.42), radii: [0.034, 0.083, 0.02] })
    orientedEll('eartip', 'earL', { ...leaf, at: at(0.8), radii: [0.019, 0.045, 0.013] })
    // Carves the hollow. Its centre is moved 0.016 toward the opening, more than its 0.014 half
    // thickness, so the back wall of the ear stays whole.
    orientedEll('earinner', 'earL', {
      at: vAdd(at(0.5), vScale(opening, 0.016)),
      radii: [0.024, 0.075, 0.014],
      along,
      across,
      blend: 0.006,
      carve: true,
    })
    // Tied to the head and outside the ear's group, so the root stays put when the ear turns.
    left.sphere('earbase', 'head', { at: vSub(earBaseL, vScale(along, 0.01)), radius: 0.035, blend: 0.035 })
  })
}
