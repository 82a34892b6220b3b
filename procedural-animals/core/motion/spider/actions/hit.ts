/*
 * Gives the body one shove at the start and then plays a flinch of 0.9 seconds. The shove goes
 * into the engine's push, apart from the pose, which only adds the crouch and a brief start
 * backward.
 */
import { Vector3 } from 'three'
import { envelope, plateau } from '../../easing.ts'
import { easeField } from '../../ease-pose.ts'
import { forward } from '../../surroundings.ts'
import type { SpiderOneShotDefinition } from '../action-plan.ts'
import { easePair } from '../pose.ts'

const away = new Vector3()
const back = new Vector3()

/** Is thrown back and raises its front legs. */
export const hit: SpiderOneShotDefinition = {
  fade: 0.06,
  start(record, { engine }) {
    const { heading, cfg, body, push } = engine
    const { direction } = record.opts
    record.dur = 0.9
    forward(heading, back).negate()
    if (direction) away.copy(direction).setY(0)
    // A missing direction, or one straight up or down, leaves nothing level to follow.
    if (!direction || away.lengthSq() <= 1e-8) away.copy(back)
    // Halfway between the blow and straight back: one from the side throws it off at 45 degrees.
    away.normalize().add(back).normalize()
    push.addScaledVector(away, (5.5 * body.length) / Math.max(0.5, cfg.pace))
  },
  update: ({ t, dur }) => t >= dur,
  apply(pose, w, { t, dur }, { engine }) {
    const cowers = envelope(t, dur, 0.05, 0.55)
    const starts = plateau(t, 0, 0.12, 0.15, 0.45)
    easeField(pose, 'crouch', 0.3 * cowers, w)
    easeField(pose, 'pitch', 0.18 * starts, w)
    easeField(pose, 'fwd', -0.06 * engine.body.length * starts, w)
    easeField(pose, 'palpRaise', 0.6 * cowers, w)
    easeField(pose, 'abdPitch', 0.12 * starts, w)
    easePair(pose.raise, 1, 0.45 * starts, w)
  },
}
