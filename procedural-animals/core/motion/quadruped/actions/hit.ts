import { Vector3 } from 'three'
import { smoothstep } from '../../../scalar.ts'
import { easeField } from '../../ease-pose.ts'
import { tmpVec } from '../../scratch.ts'
import type { QuadOneShot, QuadOneShotDefinition } from '../hooks.ts'

export interface HitRecord extends QuadOneShot {
  /** Where the blow pushes, and its parts to the animal's left and ahead. */
  dir: Vector3
  lx: number
  lz: number
}

export const hit: QuadOneShotDefinition<HitRecord> = {
  start(rec, { engine }) {
    const { direction, strength = 1 } = rec.opts
    const { heading, push, cfg } = engine
    const dir = direction ? new Vector3().copy(direction) : engine.forward(heading, new Vector3()).negate()
    dir.y = 0
    if (!(dir.length() >= 1e-3)) dir.set(0, 0, -1)
    rec.dir = dir.normalize()
    rec.lx = dir.dot(engine.left(heading, tmpVec()))
    rec.lz = dir.dot(engine.forward(heading, tmpVec()))
    rec.dur = 0.75
    push.addScaledVector(dir, 0.9 * cfg.sk * strength)
  },

  update: ({ t }) => t >= 0.75,

  apply(pose, weight, { t, lx, lz }, layer) {
    // The dead are pushed, but don't flinch.
    if (layer.dead()) return
    const jolt = smoothstep(0, 0.12, t) * (t < 0.12 ? 1 : 0.35 + 0.65 * Math.exp(-(t - 0.12) / 0.06))
    const flinch = jolt * Math.exp(-6 * Math.max(0, t - 0.3)) * weight
    easeField(pose, 'roll', 0.16 * lx, flinch)
    easeField(pose, 'bend', -0.25 * lx, flinch)
    easeField(pose, 'pitch', 0.08 * lz, flinch)
    // Whoever lies already isn't lifted.
    easeField(pose, 'dropF', Math.max(0.18, pose.dropF), flinch)
    easeField(pose, 'dropH', Math.max(0.12, pose.dropH), flinch)
    pose.headLocal.set(0.06 * lx, 0.02, 0.06 * lz - 0.03)
    easeField(pose, 'headLocalW', 1, flinch)
    easeField(pose, 'headYaw', -0.35 * lx, flinch)
    easeField(pose, 'headPitch', -0.15, flinch)
    easeField(pose, 'earFlat', 1, weight * (1 - smoothstep(0.4, 0.75, t)))
    easeField(pose, 'eyelid', 0.7, flinch)
    easeField(pose, 'jaw', 0.18, flinch)
    easeField(pose, 'tailLift', -0.15, flinch)
  },
}
