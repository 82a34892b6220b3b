/*
 * Lowers the wanted speed when a wolf would turn too widely to reach its target, and lets its
 * heading settle once it has arrived. `wolf.target` carries the target from one call to the next,
 * which is how the end of a walk is noticed.
 */
import { angleDelta } from '../../core/motion/easing.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import { bearingTo } from '../../kit/behaviour.ts'
import { lastClear } from '../../kit/last-clear.ts'
import type { WolfState } from './state.ts'

/** Slows down for a target that it couldn't turn onto, and stays as it stands once it is there. */
export function steerToTarget(engine: QuadrupedEngine, wolf: WolfState): void {
  const { cfg, input, air, pos, speed } = engine
  const { target } = wolf
  if (target && !input.target && !input.follow && !input.speed) {
    if (Math.hypot(target.x - pos.x, target.z - pos.z) < 0.5 * cfg.k + 0.03 * speed) {
      input.heading = engine.wantHeading = engine.heading + 0.25 * engine.yawRate
    }
  }
  // Comes after the check above, which needs the target of the call before.
  wolf.target = input.follow ? null : input.target
  if (!wolf.target || engine.wantSpeed <= 0.05 || air.active) return

  const aside = Math.abs(angleDelta(engine.heading, bearingTo(engine, wolf.target)))
  // Straight ahead or behind there is no such circle, and the division below would be by almost 0.
  if (Math.sin(aside) < 0.001) return
  const distance = Math.hypot(wolf.target.x - pos.x, wolf.target.z - pos.z)
  // Of the circle that leads from where it heads to the target.
  const radius = (0.8 * distance) / (2 * Math.sin(aside))
  if (turningRadius(engine, engine.wantSpeed) <= radius) return
  const turnable = lastClear(0, engine.wantSpeed, 12, (wanted) => turningRadius(engine, wanted) <= radius)
  const near = 0.35 * cfg.k + 0.02 * speed
  // A target nearly ahead is passed closely anyway, so it slows the wolf less: with `cfg.k` 1 and
  // a `speed` of 0, the share goes from 0 at 0.14 metres aside to 1 at 0.28.
  const beside = aside >= 1.2 ? 1 : smoothstep(0.4 * near, 0.8 * near, distance * Math.sin(aside))
  engine.wantSpeed = lerp(engine.wantSpeed, turnable, beside)
}

function turningRadius({ cfg }: QuadrupedEngine, speed: number): number {
  const { turnRate, latAccelMax, sq, sk } = cfg
  const nimble = turnRate * lerp(0.55, 1, smoothstep(0.3, 2, speed / sq))
  // Once sideways acceleration is the limit, the radius grows with the square of the speed. `0.5 *
  // sk` keeps a standing wolf from dividing by 0.
  return speed / Math.min(nimble, latAccelMax / Math.max(speed, 0.5 * sk))
}
