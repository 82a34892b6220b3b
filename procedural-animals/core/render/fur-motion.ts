import { Vector3 } from 'three'
import type { MotionState } from '../motion/engine.ts'
import type { CoatUniforms } from './coat-materials.ts'

/** Lets fur hang, trail behind a moving body and stand up. */
export function furMotion({ uFurForce, uFurRaise }: CoatUniforms) {
  const velocityBefore = new Vector3()
  const acceleration = new Vector3()
  const sudden = new Vector3()
  const force = new Vector3()
  let moved = false

  function bend({ velocity }: MotionState, dt: number, time: number): void {
    if (!moved) velocityBefore.copy(velocity)
    moved = true
    sudden.subVectors(velocity, velocityBefore).divideScalar(dt)
    velocityBefore.copy(velocity)
    if (isFinite(sudden.x + sudden.y + sudden.z)) acceleration.lerp(sudden, 1 - Math.exp(-10 * dt))
    force.set(0, -0.22, 0).addScaledVector(acceleration, -0.02).addScaledVector(velocity, -0.012)
    force.x += 0.05 * Math.sin(1.3 * time)
    force.clampLength(0, 0.9)
    if (isFinite(force.x + force.y + force.z)) uFurForce.value.copy(force)
  }

  return (state: Partial<MotionState> | undefined, dt: number, time: number): void => {
    if (dt > 1e-4 && state?.velocity) bend(state as MotionState, dt, time)
    const raised = Number.isFinite(state?.furRaise) ? state!.furRaise! : 0
    uFurRaise.value += (raised - uFurRaise.value) * (dt > 0 ? 1 - Math.exp(-8 * dt) : 1)
  }
}
