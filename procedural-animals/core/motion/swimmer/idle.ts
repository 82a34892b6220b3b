/*
 * Gives an idle fish a slow bob, a point to look at and now and then a new heading, with timers
 * kept in the layer's idle record between frames.
 */
import { Vector3 } from 'three'
import type { SwimmerIdle, SwimmerLayer } from './action-plan.ts'
import type { SwimmerPose } from './pose.ts'

export const newIdle = (): SwimmerIdle => ({
  w: 0,
  stress: 0,
  bob: 0,
  lookT: 1,
  look: new Vector3(),
  hasLook: false,
  turnT: 4,
})

/** It drifts up and down, turns now and then, and looks around. */
export function applyIdle(
  pose: SwimmerPose,
  weight: number,
  dt: number,
  { engine, idle }: SwimmerLayer,
): void {
  // Once faded out it drops its look, so the next idling doesn't begin by staring at an old point.
  if (weight <= 0.001) {
    idle.hasLook = false
    return
  }
  const { cfg, input, rand, heading, pos } = engine
  const { length } = cfg
  idle.bob += dt
  pose.vy = length * (0.03 * Math.sin(0.9 * idle.bob) + 0.015 * Math.sin(2.3 * idle.bob + 1))
  pose.vyW = 0.6 * weight
  idle.turnT -= dt
  if (input.look) return

  // The timer runs on below zero while the weight is low, so a turn that came due waits for idling
  // to take over.
  if (idle.turnT <= 0 && weight > 0.9) {
    idle.turnT = 5 + 8 * rand()
    if (rand() < 0.6) input.heading = heading + (rand() - 0.5) * 0.8
  }
  idle.lookT -= dt
  if (idle.lookT <= 0) {
    idle.lookT = 1.2 + 2.6 * rand()
    idle.hasLook = rand() >= 0.25
    if (idle.hasLook) {
      const bearing = heading + (rand() - 0.5) * 2.2
      const distance = (3 + 6 * rand()) * length
      const rise = (rand() - 0.5) * 2 * length
      // A fixed point in the world, so the gaze stays on it while the fish drifts.
      idle.look.set(Math.sin(bearing) * distance, rise, Math.cos(bearing) * distance).add(pos)
    }
  }
  if (!idle.hasLook) return
  pose.look = idle.look
  pose.lookW = weight
}
