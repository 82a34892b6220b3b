import type { Joints } from '../../core/rig/rig.ts'
import { DEG } from '../../core/scalar.ts'
import { vAdd, vLerp, vNormalize, vSub, type Vec3 } from '../../core/vec.ts'
import { NECK_JOINTS, sculptNeck } from '../../kit/bird-sculpt.ts'
import type { Sculptor } from '../../kit/sculptor.ts'
import { onTrunk, TRUNK_AXIS } from './skeleton.ts'

/** Forward, and so many degrees up. */
const rising = (degrees: number): Vec3 => [0, Math.sin(degrees * DEG), Math.cos(degrees * DEG)]

export function trunk({ ell }: Sculptor): void {
  ell('breast', 'chest', {
    at: onTrunk(0.13, -0.02),
    radii: [0.077, 0.074, 0.135],
    axis: TRUNK_AXIS,
    blend: 0,
  })
  ell('mantle', 'chest', {
    at: onTrunk(0.08, 0.032),
    radii: [0.076, 0.058, 0.15],
    axis: TRUNK_AXIS,
    blend: 0.04,
  })
  ell('belly', 'pelvis', {
    at: onTrunk(-0.01, -0.03),
    radii: [0.062, 0.058, 0.13],
    axis: rising(40),
    blend: 0.04,
  })
  ell('rump', 'pelvis', {
    at: onTrunk(-0.07, 0.03),
    radii: [0.052, 0.046, 0.085],
    axis: rising(42),
    blend: 0.035,
  })
}

export function tail({ ell }: Sculptor, { tailBase, tailTip }: Joints): void {
  const axis = vNormalize(vSub(tailBase, tailTip))
  ell('undertail', 'tail', {
    at: vAdd(tailTip, [0, -0.018, 0.01]),
    radii: [0.038, 0.026, 0.1],
    axis,
    blend: 0.03,
  })
  ell('uppertail', 'tail', {
    at: vAdd(tailTip, [0, 0.012, -0.004]),
    radii: [0.038, 0.018, 0.07],
    axis,
    blend: 0.024,
  })
}

export function flankAndShoulder({ ell }: Sculptor): void {
  ell('flankfold', 'pelvis', {
    at: onTrunk(0.01, -0.036, 0.042),
    radii: [0.032, 0.054, 0.1],
    axis: TRUNK_AXIS,
    blend: 0.04,
  })
  ell('scapular', 'chest', {
    at: onTrunk(0.13, 0.045, 0.05),
    radii: [0.036, 0.028, 0.11],
    axis: TRUNK_AXIS,
    blend: 0.032,
  })
}

export function neck(tools: Sculptor, J: Joints): void {
  sculptNeck(tools, J, { from: 0.054, to: 0.042, power: 0.8, blend: 0.04 })
  const onNeck = (share: number) => {
    const bone = Math.min(3, Math.floor(4 * share))
    return vLerp(J[NECK_JOINTS[bone]], J[NECK_JOINTS[bone + 1]], 4 * share - bone)
  }
  tools.ell('throat', 'neck1', {
    at: vAdd(onNeck(0.4), [0, -0.004, 0.024]),
    radii: [0.04, 0.05, 0.034],
    axis: [0, 0.6, 1],
    blend: 0.04,
  })
  tools.ell('nape', 'neck2', {
    at: vAdd(onNeck(0.6), [0, 0.01, -0.026]),
    radii: [0.04, 0.046, 0.038],
    blend: 0.04,
  })
}
