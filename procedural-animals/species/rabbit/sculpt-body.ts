import type { Joints } from '../../core/rig/rig.ts'
import { vAdd, vLerp } from '../../core/vec.ts'
import type { Sculptor } from '../../kit/sculptor.ts'
import { onHead } from './head.ts'
import { archBack, NECK } from './skeleton.ts'
import type { RabbitParams } from './variation.ts'

export function trunk({ ell }: Sculptor): void {
  ell('ribcage', 'spine3', {
    at: [0, 0.128, 0.03],
    radii: [0.05, 0.054, 0.062],
    axis: [0, 0.35, 1],
    blend: 0,
  })
  ell('brisket', 'chest', {
    at: [0, 0.09, 0.066],
    radii: [0.035, 0.054, 0.036],
    axis: [0, -0.5, 1],
    blend: 0.03,
  })
  ell('withers', 'chest', {
    at: [0, 0.167, 0.048],
    radii: [0.034, 0.024, 0.042],
    axis: [0, 0.35, 1],
    blend: 0.03,
  })
  ell('back', 'spine2', { at: archBack([0, 0.162, -0.018]), radii: [0.046, 0.03, 0.06], blend: 0.035 })
  ell('abdomen', 'spine2', { at: archBack([0, 0.082, -0.03]), radii: [0.05, 0.062, 0.06], blend: 0.035 })
  ell('loin', 'spine1', {
    at: archBack([0, 0.153, -0.062]),
    radii: [0.05, 0.032, 0.05],
    axis: [0, -0.55, 1],
    blend: 0.03,
  })
  ell('rump', 'pelvis', { at: archBack([0, 0.092, -0.094]), radii: [0.044, 0.068, 0.053], blend: 0.035 })
  ell('rumpback', 'pelvis', { at: archBack([0, 0.066, -0.108]), radii: [0.04, 0.04, 0.04], blend: 0.03 })
}

export function neck({ cone, ell }: Sculptor, { sex, domestic }: RabbitParams): void {
  cone('neck', 'neck1', { from: [0, 0.155, 0.074], to: NECK.middle, radii: [0.036, 0.03], blend: 0.03 })
  cone('neck', 'neck2', { from: NECK.middle, to: onHead(0, 0, -0.02), radii: [0.03, 0.026], blend: 0.025 })
  ell('throat', 'neck1', { at: [0, 0.145, 0.1], radii: [0.03, 0.03, 0.03], blend: 0.03 })
  if (sex === 'female' && domestic) {
    ell('dewlap', 'neck1', { at: [0, 0.14, 0.114], radii: [0.024, 0.02, 0.018], blend: 0.02 })
  }
}

export function tail({ cone, sphere }: Sculptor, { tail0, tail1, tail2, tail3 }: Joints): void {
  cone('tailroot', 'tail0', { from: tail0, to: tail1, radii: [0.0095, 0.0105], blend: 0.008 })
  cone('tail', 'tail1', { from: tail1, to: tail2, radii: [0.009, 0.008], blend: 0.006 })
  cone('tail', 'tail2', { from: tail2, to: tail3, radii: [0.007, 0.006], blend: 0.006 })
  const puff = vAdd(vLerp(tail1, tail2, 0.6), [0, 0, -0.003])
  sphere('scut', 'tail1', { at: puff, radius: 0.0125, blend: 0.006 })
}
