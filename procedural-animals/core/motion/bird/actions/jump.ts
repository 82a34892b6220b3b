/*
 * Makes the bird jump by way of a takeoff that is only a hop. A height and a distance are turned
 * into starting speeds for startTakeoff, and the action then follows the engine through crouch,
 * flight and landing, with the wings posed for each.
 */
import { clamp, DEG, smoothstep } from '../../../scalar.ts'
import { GRAVITY } from '../../easing.ts'
import { easeField } from '../../ease-pose.ts'
import type { BirdOneShot, BirdOneShotDefinition } from '../action-plan.ts'
import type { BirdEngine } from '../state.ts'
import { startTakeoff } from '../takeoff.ts'

/** Hops that high and far; the wings carry a quarter of the weight. */
export function hop(engine: BirdEngine, height: number, distance: number): void {
  const gravity = 0.75 * GRAVITY
  // From v² = 2gh; the flight then takes 2 * vy / gravity. With GRAVITY near 9.8, a hop 0.35 high
  // and 0.6 far leaves at about 2.3 m/s and lasts about 0.6 s, so vh is about 1 m/s. The height
  // must be above 0, since the flight time is a divisor.
  const vy = Math.sqrt(2 * gravity * height)
  launch(engine, vy, distance / ((2 * vy) / gravity))
}

export function launch(engine: BirdEngine, vy: number, vh: number): void {
  // A running bird keeps its speed, so it may land farther off than asked.
  startTakeoff(engine, { hopOnly: true, quick: true, vy, vh: Math.max(engine.speed, vh) })
}

export const distanceTo = ({ pos }: BirdEngine, { x, z }: { x: number; z: number }): number =>
  Math.hypot(x - pos.x, z - pos.z)

interface Jump extends BirdOneShot {
  landedAt?: number
}

export const jump: BirdOneShotDefinition<Jump> = {
  start(record, { engine }) {
    const { s, actions } = engine.cfg
    const { height = 0.35, distance = 0.6 } = actions.jump ?? {}
    const { target, height: asked = height } = record.opts
    // A dur of 0 marks a jump that never began: update ends it at once and apply leaves the pose
    // alone.
    record.dur = 0
    if (engine.mode !== 'ground' && engine.mode !== 'perch') return
    record.dur = Infinity
    const far = distance * s
    // The target sets only the distance. At s 1 with the default settings, one that is 5 m away
    // gives a jump of 1.8 m.
    hop(engine, asked * s, target ? clamp(distanceTo(engine, target), 0.05, 3 * far) : far)
  },
  update: ({ t, dur, landedAt }) => dur === 0 || (landedAt === undefined ? t > 5 : t - landedAt > 0.4),
  onLand(record) {
    record.landedAt ??= record.t
  },
  apply(pose, w, { t, dur, landedAt }, { engine }) {
    const { to, vy } = engine
    if (dur === 0) return
    if (landedAt !== undefined) {
      const weight = w * (1 - smoothstep(0, 0.35, t - landedAt))
      easeField(pose, 'wingOpen', 1, weight)
      easeField(pose, 'wingElev', 35 * DEG, weight)
      easeField(pose, 'tailFan', 0.6, weight)
    } else if (to?.hopOnly && to.air) {
      // The wings beat on the way up, and are held high on the way down.
      const rising = smoothstep(-0.6, 0.4, vy)
      easeField(pose, 'wingOpen', 1, w)
      easeField(pose, 'flap', 1, w * rising)
      easeField(pose, 'flapAmp', 0.9, w)
      easeField(pose, 'tailFan', 0.6, w)
      easeField(pose, 'wingElev', 35 * DEG, w * (1 - rising))
    } else if (to?.hopOnly) {
      easeField(pose, 'wingOpen', 0.4, w)
      easeField(pose, 'wingElev', 25 * DEG, w)
      easeField(pose, 'tailFan', 0.3, w)
    }
  },
}
