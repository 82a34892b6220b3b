import { easeField } from '../../core/motion/ease-pose.ts'
import type { LieRecord } from '../../core/motion/quadruped/actions/lie.ts'
import { QUADRUPED_POSTURES } from '../../core/motion/quadruped/actions.ts'
import type { QuadPosture, QuadPostureDefinition } from '../../core/motion/quadruped/hooks.ts'
import { layHead, reachFoot } from '../../core/motion/quadruped/pose.ts'
import { tmpVec } from '../../core/motion/scratch.ts'
import { smoothstep } from '../../core/scalar.ts'
import { raiseFront, rumpHeight } from './rearing.ts'

type Posture<Rec> = QuadPostureDefinition<Rec> & { kind: 'posture' }

/** Upright on its rump, with its hind legs stretched out and its front paws before its belly. */
export const sit: Posture<QuadPosture> = {
  kind: 'posture',
  fadeIn: 1.6,
  fadeOut: 1.3,
  apply(pose, weight, _record, { engine }) {
    const { cfg, heading, pos } = engine
    const { s, unit, zH } = cfg
    const down = smoothstep(0, 0.7, weight)
    const upright = smoothstep(0.3, 1, weight)
    const pitch = 0.95 * upright
    easeField(pose, 'gaitW', 0, weight)
    easeField(pose, 'legGait', 0, weight)
    const up = 0.08 * s * Math.sin(pitch) - rumpHeight(engine) * down
    raiseFront(pose, weight, engine, pitch, up, zH - 0.06 * s * down)
    easeField(pose, 'groundW', 1, down)

    for (let leg = 0; leg < 4; leg++) {
      const { s: side, cx, len, front } = cfg.legs[leg]
      const place = tmpVec()
      engine.bodyToWorld(
        (front ? 0.7 : 1.25) * cx * side,
        0,
        zH + (front ? 0.55 : 0.95) * len,
        heading,
        pos,
        place,
      )
      place.y = engine.terrainH(place.x, place.z) + (front ? 0.28 : 0.03) * s
      if (front) reachFoot(pose.legs[leg], place, smoothstep(0.45, 1, weight))
      else {
        pose.legs[leg].target.copy(place)
        easeField(pose.legs[leg], 'reach', 1, smoothstep(0.1, 0.8, weight))
      }
    }
    easeField(pose, 'headRaise', 0.02 / unit, upright)
    easeField(pose, 'headPitch', 0.45, upright)
    easeField(pose, 'tailGround', 1, down)
  },
}

interface Sleep extends LieRecord, Omit<QuadPosture, keyof LieRecord> {
  /** On its belly, with its chin on the ground, and not curled up. */
  prone?: boolean
}

export const sleep: Posture<Sleep> = {
  kind: 'posture',
  fadeIn: 1.4,
  fadeOut: 1.2,
  apply(pose, weight, record, layer, dt) {
    const { engine } = layer
    if (record.prone === undefined) {
      record.prone = (record.opts.style ?? (engine.rand() < 0.5 ? 'curl' : 'prone')) === 'prone'
      record.tune = { ...record.tune, style: 'curl' }
    }
    if (!record.prone) {
      QUADRUPED_POSTURES.sleep.apply(pose, weight, record, layer, dt)
      return
    }
    QUADRUPED_POSTURES.lie.apply(pose, weight, record, layer, dt)
    const deep = smoothstep(0.8, 2.6, record.t) * weight
    layHead(pose, engine, 0.8, 0, 0.1, deep)
    easeField(pose, 'headPitch', 0.3, deep)
    easeField(pose, 'headYaw', 0, deep)
    easeField(pose, 'headLimp', 0.2, deep)
    easeField(pose, 'eyelid', 1, smoothstep(1.6, 3.2, record.t) * weight)
    easeField(pose, 'breathRate', 0.45, deep)
    easeField(pose, 'breathAmp', 1.4, deep)
    easeField(pose, 'earFlat', 0.2, deep)
    easeField(pose, 'earTwitch', 0.3, deep)
    easeField(pose, 'lookW', 0, deep)
  },
}
