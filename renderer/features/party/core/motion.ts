import type { Camera, Vector3Like } from 'three'
import { clamp } from '#shared/numbers.ts'

/** Radians for each pixel that the mouse moves, before the user's sensitivity. */
export const LOOK_SPEED = 0.0022

/** The share of the way that `damp` covers in this frame, for `lerp` and `lerpAngle`. */
export const easing = (rate: number, dt: number): number => 1 - Math.exp(-rate * dt)

/** Moves `from` toward `to`, equally fast at any frame rate. */
export const damp = (from: number, to: number, rate: number, dt: number): number =>
  from + (to - from) * easing(rate, dt)

/** `damp` for each axis, in place. */
export function dampPoint(
  point: { x: number; y: number; z: number },
  to: Vector3Like,
  rate: number,
  dt: number,
): void {
  const share = easing(rate, dt)
  point.x += (to.x - point.x) * share
  point.y += (to.y - point.y) * share
  point.z += (to.z - point.z) * share
}

export const clamp01 = (value: number): number => clamp(value, 0, 1)

export function smoothstep01(value: number): number {
  const share = clamp01(value)
  return share * share * (3 - 2 * share)
}

/** Overshoots a little before it settles at 1. */
export function easeOutBack(value: number): number {
  const rest = clamp01(value) - 1
  return 1 + 2.70158 * rest ** 3 + 1.70158 * rest ** 2
}

const TURN = 2 * Math.PI

/** Turns the short way round. */
export function lerpAngle(from: number, to: number, share: number): number {
  const way = to - from
  return from + (way - TURN * Math.round(way / TURN)) * share
}

const SHAKE_DECAY = 2.4
const SHAKE_REACH = 0.12

export class CameraShake {
  amount = 0
  /** A first-person camera wants less. */
  scale = 1
  readonly off = { x: 0, y: 0, z: 0 }

  kick(amount: number): void {
    this.amount = Math.max(this.amount, amount)
  }

  /** After the camera has been placed for this frame. */
  apply(camera: Camera, dt: number): void {
    this.amount = Math.max(0, this.amount - SHAKE_DECAY * dt)
    const reach = this.amount ** 2 * SHAKE_REACH * this.scale
    this.off.x = (Math.random() - 0.5) * reach
    this.off.y = (Math.random() - 0.5) * reach
    this.off.z = (Math.random() - 0.5) * reach
    camera.position.add(this.off)
  }
}

/** Anywhere between the two; only for looks, which may differ from screen to screen. */
export const between = (low: number, high: number): number => low + Math.random() * (high - low)
