/*
 * A flinch of 1.4 s. `start` picks the side from the blow, and `apply` drives bend, neck and jaws
 * with a single pulse, so that they come and go together.
 */
import { smoothstep } from '../../../scalar.ts'
import { left } from '../../surroundings.ts'
import { tmpVec } from '../../scratch.ts'
import type { SnakeOneShotDefinition } from '../action-plan.ts'
import { smootherBetween } from '../lunge.ts'
import { raiseNeck } from '../pose.ts'
import { rattleTail } from '../rattle.ts'

/** Flinches: the forebody bends the way it was pushed, and its tail the other way. */
export const hit: SnakeOneShotDefinition = {
  fade: 0.2,
  start(record, { engine }) {
    const { direction } = record.opts
    // Compares the blow with the snake's left; without a direction the side is random.
    const toLeft = direction ? direction.dot(left(engine.heading, tmpVec())) > 0 : engine.rand() >= 0.5
    record.side = toLeft ? 1 : -1
    record.dur = 1.4
  },
  update: ({ t, dur }) => t >= dur,
  apply(P, weight, { t, side = 1 }, { engine }) {
    const { segments, joints, body, cfg } = engine
    // Full from 0.3 to 0.45 s and gone by 1.35, just before the action ends.
    const flinch = smootherBetween(0, 0.3, t) * (1 - smootherBetween(0.45, 1.35, t))
    for (let at = 0; at < segments.length; at++) {
      const middle = (joints[at].along + segments[at].length / 2) / body.length
      // Runs from 1 at the head through 0 at mid-body to -0.55 at the tail.
      const share = 1 - smoothstep(0, 0.45, middle) - 0.55 * smoothstep(0.55, 1, middle)
      P.dyaw[at] += weight * side * 0.75 * flinch * share
    }
    for (const joint of joints) joint.held += weight * flinch
    const { totalLength } = body
    raiseNeck(engine, 0.035 * totalLength * flinch, -0.3 * side * flinch, 0.12 * totalLength, weight)
    P.headYaw += weight * side * 0.35 * flinch
    P.gape += weight * flinch * (cfg.viper ? 0.45 : 0.2)
    P.speedScale *= 1 - weight * flinch
    P.lookW *= 1 - weight * flinch
    P.stackW *= 1 - weight * flinch
    // Follows the weight and not the pulse, so the rattle outlasts the flinch.
    if (cfg.rattle) rattleTail(engine, weight * smoothstep(0, 0.3, t), t)
  },
}
