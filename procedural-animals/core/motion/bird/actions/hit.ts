/*
 * Shoves the bird and makes it flinch for 0.8 s. At the start the blow becomes a horizontal unit
 * vector, which is added to engine.push and also split into its parts along the body's axes; apply
 * then bends the pose by those parts.
 */
import { DEG } from '../../../scalar.ts'
import { bump } from '../../easing.ts'
import { easeField } from '../../ease-pose.ts'
import { tmpVec } from '../../scratch.ts'
import { forward } from '../../surroundings.ts'
import type { BirdOneShot, BirdOneShotDefinition } from '../action-plan.ts'

interface Hit extends BirdOneShot {
  /** Where the blow pushes, in the body's frame. */
  toLeft: number
  ahead: number
}

/** A blow, from the front unless it has a direction. */
export const hit: BirdOneShotDefinition<Hit> = {
  start(record, { engine }) {
    const { direction, strength = 1 } = record.opts
    const { heading, push, cfg } = engine
    const blow = direction ? tmpVec(direction.x, 0, direction.z) : forward(heading, tmpVec()).negate()
    // A direction without a horizontal part cannot be normalized, so it becomes a blow along the
    // world's -z.
    if (blow.lengthSq() < 1e-6) blow.set(0, 0, -1)
    blow.normalize()
    record.dur = 0.8
    // These are dot products with the left and forward vectors. At heading 0, a blow along +x
    // gives toLeft 1 and ahead 0.
    record.toLeft = blow.x * Math.cos(heading) - blow.z * Math.sin(heading)
    record.ahead = blow.x * Math.sin(heading) + blow.z * Math.cos(heading)
    // Only this shove grows with strength; the flinch is the same for a weak blow.
    push.addScaledVector(blow, 0.9 * cfg.sq * strength)
  },
  update: ({ t, dur }) => t >= dur,
  apply(pose, w, { t, toLeft, ahead }) {
    const weight = bump(t, 0, 0.08, 0.6) * w
    easeField(pose, 'roll', -0.3 * toLeft, weight)
    easeField(pose, 'pitch', 0.2 * ahead, weight)
    easeField(pose, 'fluff', 1, weight)
    easeField(pose, 'wingOpen', 0.55, weight)
    easeField(pose, 'wingElev', 35 * DEG, weight)
    easeField(pose, 'tailFan', 0.8, weight)
    easeField(pose, 'headSide', 0.02 * toLeft, weight)
    easeField(pose, 'headUp', 0.015, weight)
    easeField(pose, 'headYaw', -0.5 * toLeft, weight)
    easeField(pose, 'jaw', 0.25, weight)
    easeField(pose, 'flap', 0.6, w * bump(t, 0.05, 0.15, 0.45))
    easeField(pose, 'eyelid', 0.5, w * bump(t, 0, 0.05, 0.25))
  },
}
