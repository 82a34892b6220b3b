import { easeField, easeLegs } from '../../core/motion/ease-pose.ts'
import type { LieRecord } from '../../core/motion/quadruped/actions/lie.ts'
import { QUADRUPED_POSTURES } from '../../core/motion/quadruped/actions.ts'
import type { QuadPosture, QuadPostureDefinition } from '../../core/motion/quadruped/hooks.ts'
import { layHead, reachFoot } from '../../core/motion/quadruped/pose.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { tmpVec } from '../../core/motion/scratch.ts'
import { smoothstep } from '../../core/scalar.ts'
import { raiseFront, rumpHeight } from './rearing.ts'

type Posture<Rec> = QuadPostureDefinition<Rec> & { kind: 'posture' }

/** Radians by which the ground rises under its body. */
function slopeAhead(engine: QuadrupedEngine): number {
  const { heading, pos, cfg, terrainH } = engine
  const half = 0.3 * cfg.s
  const before = engine.bodyToWorld(0, 0, half, heading, pos, tmpVec())
  const behind = engine.bodyToWorld(0, 0, -half, heading, pos, tmpVec())
  return Math.atan2(terrainH(before.x, before.z) - terrainH(behind.x, behind.z), 2 * half)
}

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
    // As upright on a slope: leaning back, it would sit in the ground.
    const pitch = (0.95 - slopeAhead(engine)) * upright
    easeField(pose, 'gaitW', 0, weight)
    easeField(pose, 'legGait', 0, weight)
    const up = 0.08 * s * Math.sin(pitch) - rumpHeight(engine) * down
    raiseFront(pose, weight, engine, pitch, up, zH - 0.06 * s * down)
    easeField(pose, 'groundW', 1, down)

    // Flat on the ground, as far ahead as the body has moved back.
    easeLegs(pose, 'sit', 0, 1, weight)
    for (let leg = 0; leg < 2; leg++) {
      const { s: side, cx, len } = cfg.legs[leg]
      // Any nearer, and its elbows would bend into its trunk.
      const paw = engine.bodyToWorld(0.7 * cx * side, 0, zH + 0.95 * len, heading, pos, tmpVec())
      paw.y = engine.terrainH(paw.x, paw.z) + 0.28 * s
      reachFoot(pose.legs[leg], paw, smoothstep(0.45, 1, weight))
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
