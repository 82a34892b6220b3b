import { Vector3 } from 'three'
import type { Actor } from '../../core/blocks/cast.ts'
import type { Particles } from '../../core/effects/particles.ts'
import { between } from '../../core/motion.ts'
import { FLOOR_GRAVITY } from './floor-walker.ts'

export interface Falling {
  /** When the fall of a robot that is out begins, on the party's clock. */
  fall: number | null
  /** The velocity of one that is thrown. */
  eject: Vector3 | null
}
export type FloorBot = Actor<Falling>

const OUT_OF_SIGHT_Y = -16

/** Up, and away from the floor's centre. */
export function ejection({ x, z }: Vector3): Vector3 {
  const heading = Math.hypot(x, z) < 0.1 ? between(0, 2 * Math.PI) : Math.atan2(x, z)
  return new Vector3(11 * Math.sin(heading), 13, 11 * Math.cos(heading))
}

export function updateFall({ bot, eject }: FloorBot, sinceMs: number, dt: number, sparks: Particles): void {
  const { root } = bot
  if (!root.visible) return
  bot.animate(dt, { air: sinceMs >= 0 })
  if (sinceMs < 0) return
  if (eject) {
    eject.y -= 0.75 * FLOOR_GRAVITY * dt
    root.position.addScaledVector(eject, dt)
    root.rotation.x += 9 * dt
    root.rotation.z += 5 * dt
    if (Math.random() < 0.5)
      sparks.emit({ p: root.position, color: 0xffd23f, spread: 0.6, life: 0.6, size: 0.4 })
  } else {
    root.position.y -= (6 + sinceMs / 60) * dt
    root.rotation.z += 2 * dt
  }
  root.visible = root.position.y >= OUT_OF_SIGHT_Y
}
