/*
 * Adds small signs of life to a standing spider's pose, scaled by a weight. Two countdowns in the
 * idle record choose when a foot twitches and when the gaze changes.
 */
import { Vector3 } from 'three'
import type { SpiderIdle, SpiderLayer } from './action-plan.ts'
import { easePair, type SpiderPose } from './pose.ts'
import { twitchLeg } from './stepping.ts'

export const newIdle = (): SpiderIdle => ({
  w: 0,
  lookT: 1,
  look: new Vector3(),
  hasLook: false,
  twitchT: 2,
})

/** A standing spider feels ahead with its front legs, shifts a foot now and then, and looks about. */
export function applyIdle(P: SpiderPose, weight: number, dt: number, { engine, idle }: SpiderLayer): void {
  if (weight <= 0.001) {
    idle.hasLook = false
    return
  }
  const { cfg, time, rand, input } = engine
  easePair(P.raise, 1, cfg.idle.raiseFront * (0.5 + 0.5 * Math.sin(0.21 * time + 1.3)), weight)

  idle.twitchT -= dt
  if (idle.twitchT <= 0 && weight > 0.9) {
    // With `twitch` at 1 the next comes after 2.5 to 7.5 s; at 0 the floor of 0.05 stretches that
    // to 50 to 150 s.
    idle.twitchT = (2.5 + 5 * rand()) / Math.max(0.05, cfg.idle.twitch)
    twitchLeg(engine, Math.floor(8 * rand()))
  }

  // A look asked for from outside wins, and the glance countdown rests meanwhile.
  if (input.look) return
  idle.lookT -= dt
  if (idle.lookT <= 0) glance({ engine, idle })
  if (!idle.hasLook) return
  P.look = idle.look
  P.lookW = weight
}

function glance({ engine, idle }: Pick<SpiderLayer, 'engine' | 'idle'>): void {
  const { rand, heading, pos, cfg, body, terrainH } = engine
  idle.lookT = 1.5 + 3 * rand()
  // About a third of glances look nowhere, until the next countdown ends.
  idle.hasLook = rand() >= 0.35
  if (!idle.hasLook) return
  const bearing = heading + (rand() - 0.5) * 2 * cfg.idle.look
  const x = pos.x + 10 * body.length * Math.sin(bearing)
  const z = pos.z + 10 * body.length * Math.cos(bearing)
  idle.look.set(x, terrainH(x, z) + 3 * body.length * rand(), z)
}
