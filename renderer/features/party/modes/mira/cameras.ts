import { PerspectiveCamera, Vector3 } from 'three'
import { yawVector } from '#shared/party/rules.ts'
import { dampPoint } from '../../core/motion.ts'
import type { AimWalker } from './aim-walker.ts'

const SHOULDER = 0.85
const LOWEST = -12

const wanted = new Vector3()

/** Eases from one of its three views into another. */
export class AimCamera extends PerspectiveCamera {
  /** Its place without the shake. */
  private readonly eye = new Vector3(0, 14, 16)

  constructor() {
    super(60, 1, 0.1, 300)
    this.position.copy(this.eye)
  }

  overShoulder({ pos, yaw, pitch }: AimWalker, dt: number): void {
    const { x, z } = yawVector(yaw)
    const behind = 4.6 - 1.4 * pitch
    wanted.set(-x * behind - z * SHOULDER, 2.7 + 3.2 * pitch, -z * behind + x * SHOULDER).add(pos)
    this.approach(14, dt)
    this.lookAt(pos.x + 4 * x - (z * SHOULDER) / 2, pos.y + 0.5, pos.z + 4 * z + (x * SHOULDER) / 2)
  }

  watchFall({ pos, out }: AimWalker, radius: number, dt: number): void {
    wanted.copy(pos).multiplyScalar((radius + 5) / out)
    wanted.y = Math.max(pos.y + 4, LOWEST)
    this.approach(3, dt)
    this.lookAt(pos.x, pos.y + 0.6, pos.z)
  }

  orbit(t: number, radius: number, dt: number): void {
    const distance = 1.05 * radius + 3.5
    wanted.set(Math.sin(0.12 * t) * distance, 0.8 * radius + 3.5, Math.cos(0.12 * t) * distance)
    this.approach(2, dt)
    this.lookAt(0, 0, 0)
  }

  private approach(rate: number, dt: number): void {
    dampPoint(this.eye, wanted, rate, dt)
    this.position.copy(this.eye)
  }
}
