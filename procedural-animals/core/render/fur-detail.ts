import type { Quality } from '../quality.ts'
import { clamp } from '../scalar.ts'

/** How many layers of fur and how much of the hair cards are shown, on the way from one quality to another. */
export class FurDetail {
  shells = 0
  fins = 0
  private target = { shells: 0, fins: 0 }
  /** Seconds; 0 when nothing changes. */
  private duration = 0

  /** Without a duration, and from or to a coat without layers, it changes at once. */
  set({ shells, fins }: Quality, duration = 0): void {
    this.target = { shells: Math.max(0, shells), fins: Number(fins) }
    this.duration = duration > 0 && this.target.shells > 0 && this.shells > 0 ? duration : 0
    if (this.duration) return
    this.shells = this.target.shells
    this.fins = this.target.fins
  }

  /** True when something has changed. */
  step(dt: number): boolean {
    const { duration, target } = this
    // A frame that stalled doesn't jump.
    const passed = clamp(dt, 0, 0.1)
    if (!duration || !(passed > 0)) return false
    if (this.shells === target.shells && this.fins === target.fins) {
      this.duration = 0
      return false
    }
    const layers = Math.max(6, Math.abs(target.shells - this.shells) / duration) * passed
    this.shells = toward(this.shells, target.shells, layers)
    this.fins = toward(this.fins, target.fins, passed / duration)
    return true
  }
}

const toward = (value: number, target: number, step: number): number =>
  Math.abs(target - value) <= step ? target : value + Math.sign(target - value) * step
