/*
 * Makes the fox listen to something in the ground, as a pose that can be blended in and as an
 * action of its own. `listen` sets up its record in `start`, and `apply` hands that record to
 * `listenClosely` and may raise a forepaw. `listenClosely` needs only a time and a `tilt`, so
 * other actions can use it while they wait.
 */
import { easeField } from '../../core/motion/ease-pose.ts'
import type { QuadOneShot, QuadOneShotDefinition } from '../../core/motion/quadruped/hooks.ts'
import type { QuadPose } from '../../core/motion/quadruped/pose.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import { fadeOut } from '../../kit/behaviour.ts'
import { liftForefoot } from '../../kit/habits.ts'
import { foxOf } from './state.ts'

/** Cocks its head from side to side over what stirs below. `tilt` shifts when it does. */
export function listenClosely(
  pose: QuadPose,
  weight: number,
  { t, tilt }: { t: number; tilt: number },
  engine: QuadrupedEngine,
): void {
  if (weight <= 0) return
  const { unit } = engine.cfg
  // One swing takes 1 / 0.55, about 1.8 seconds.
  const swings = 0.55 * t + tilt
  const side = swings % 2 < 1 ? 1 : -1
  // Turns over in the first 30% of a swing, then holds. Each swing starts from where the last one
  // ended, at minus its own side, so the head never jumps.
  const cocked = side * lerp(-1, 1, smoothstep(0, 0.3, swings % 1))
  easeField(pose, 'lookW', 0, weight)
  easeField(pose, 'headPitch', 0.4, weight)
  easeField(pose, 'headRaise', -0.008 / unit, weight)
  easeField(pose, 'neckReach', 0.014 / unit, weight)
  easeField(pose, 'earFlat', -0.25, weight)
  easeField(pose, 'earTwitch', 0, weight)
  easeField(pose, 'tailIdle', 0.2, weight)
  // Added to the pose, unlike the eased fields, so roll and yaw from other motion remain.
  pose.headRoll += 0.42 * cocked * weight
  pose.headYaw += 0.1 * cocked * weight
  const fox = foxOf(engine)
  // The largest weight counts, so a weaker call can't lower what another has set.
  fox.listens = Math.max(fox.listens, weight)
}

interface Listen extends QuadOneShot {
  tilt: number
  /** The front leg that it raises: 0 left, 1 right. */
  paw: number | null
}

export const listen: QuadOneShotDefinition<Listen> = {
  fade: 0.35,
  start(record, { engine: { rand } }) {
    const { opts } = record
    // A loop never reaches its end in `update`. Without a given duration it lasts 3.2 to 4.8
    // seconds.
    record.dur = opts.loop ? Infinity : (opts.duration ?? 3.2 + 1.6 * rand())
    // `side` repeats after two swings, so 0 to 2 covers every possible start.
    record.tilt = 2 * rand()
    record.paw = opts.paw ? (rand() < 0.5 ? 0 : 1) : null
  },
  update: ({ t, dur }) => t >= dur,
  apply(pose, weight, record, { engine }) {
    const { t, dur, paw } = record
    listenClosely(pose, weight, record, engine)
    easeField(pose, 'speedScale', 0.3, weight)
    // Compared with null because 0 is a leg too, the left one.
    if (paw === null) return
    const raised = weight * smoothstep(0.3, 0.8, t) * fadeOut(t, dur, 0.7, 0.2)
    liftForefoot(pose, engine, paw, { up: 0.07, ahead: -0.012, lean: 0.004 }, raised)
  },
}
