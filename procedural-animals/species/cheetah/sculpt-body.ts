import type { Joints } from '../../core/rig/rig.ts'
import { lerp } from '../../core/scalar.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { tailCones } from '../../kit/tail-cones.ts'
import { onHead } from './head.ts'

export function trunkAndNeck(tools: Sculptor): void {
  const { ell, cone } = tools
  ell('ribcage', 'spine3', { at: [0, 0.575, 0.13], radii: [0.1, 0.18, 0.22], axis: [0, 0.15, -1], blend: 0 })
  ell('brisket', 'chest', {
    at: [0, 0.478, 0.3],
    radii: [0.075, 0.095, 0.1],
    axis: [0, -0.35, 1],
    blend: 0.06,
  })
  ell('pectoral', 'chest', { at: [0, 0.49, 0.35], radii: [0.08, 0.08, 0.075], blend: 0.05 })
  ell('withers', 'chest', {
    at: [0, 0.705, 0.24],
    radii: [0.055, 0.058, 0.13],
    axis: [0, -0.08, 1],
    blend: 0.06,
  })
  ell('back', 'spine3', { at: [0, 0.7, 0], radii: [0.07, 0.05, 0.17], blend: 0.06 })
  ell('abdomen', 'spine2', {
    at: [0, 0.628, -0.17],
    radii: [0.076, 0.1, 0.2],
    axis: [0, 0.3, -1],
    blend: 0.07,
  })
  ell('loin', 'spine1', { at: [0, 0.695, -0.24], radii: [0.064, 0.055, 0.19], blend: 0.05 })
  ell('flank', 'spine1', { at: [0, 0.605, -0.31], radii: [0.068, 0.07, 0.1], blend: 0.05 })
  ell('pelvis', 'pelvis', { at: [0, 0.665, -0.47], radii: [0.078, 0.095, 0.135], blend: 0.06 })
  ell('croup', 'pelvis', { at: [0, 0.715, -0.46], radii: [0.06, 0.045, 0.125], blend: 0.04 })
  bothSides(tools, (left) => {
    left.ell('rump', 'pelvis', { at: [0.045, 0.625, -0.575], radii: [0.044, 0.075, 0.055], blend: 0.04 })
  })
  cone('neck', 'neck1', { from: [0, 0.61, 0.33], to: [0, 0.705, 0.455], radii: [0.088, 0.064], blend: 0.06 })
  cone('neck', 'neck2', { from: [0, 0.705, 0.455], to: [0, 0.772, 0.53], radii: [0.064, 0.052], blend: 0.04 })
  ell('nape', 'neck1', { at: [0, 0.765, 0.43], radii: [0.038, 0.028, 0.12], axis: [0, 0.35, 1], blend: 0.04 })
  ell('throat', 'neck1', {
    at: [0, 0.655, 0.47],
    radii: [0.046, 0.055, 0.09],
    axis: [0, 0.8, 0.6],
    blend: 0.05,
  })
  ell('throat', 'neck2', { at: onHead(0, -0.054, -0.042), radii: [0.035, 0.028, 0.062], blend: 0.03 })
}

const TAIL_SEGMENTS = 10

/** Radius of the tail, `t` from its root to its tip. */
function tailRadius(t: number): number {
  if (t < 0.4) return lerp(0.034, 0.024, t / 0.4)
  return t < 0.8 ? lerp(0.024, 0.021, (t - 0.4) / 0.4) : lerp(0.021, 0.019, (t - 0.8) / 0.2)
}

export function tail(tools: Sculptor, J: Joints): void {
  tools.cone('tailroot', 'tail0', {
    from: [0, 0.672, -0.545],
    to: J.tail1,
    radii: [0.05, tailRadius(0.1)],
    blend: 0.04,
  })
  tailCones(tools, J, { segments: TAIL_SEGMENTS, radius: tailRadius })
}
