import { Vector3 } from 'three'
import { stateOf } from '../../kit/behaviour.ts'

/** What a frog keeps from frame to frame. */
export interface FrogState {
  /** Its feet stand where this species rests them. */
  planted: boolean
  blink: {
    /** Seconds to the next one, and since it began; null when none runs. */
    next: number
    age: number | null
    /** 0 to 1. */
    closed: number
  }
  /** How deep its eyes are drawn into its head, 0 to 1. */
  sunk: number
  throat: {
    /** Radians, cycles per second, and 0 to 1. */
    phase: number
    rate: number
    strength: number
    /** How far the vocal sac is filled, 0 to 1. */
    sac: number
  }
  /** Seconds to the next croak of an idle male, and to a hop after a hit; 0 for none. */
  nextAct: number
  fleeAfter: number
  wants: FrogWishes
}

/** What actions ask in a frame of the bones that only this species has. Each 0 to 1 but for `pump`. */
interface FrogWishes {
  sunk: number
  sac: number
  /** Factor on how the throat pumps air. */
  pump: number
  /** The tongue folded out of the mouth, and stretched. */
  flip: number
  stretch: number
  /** What the tongue reaches for, when `aims`. */
  aim: Vector3
  aims: boolean
}

export const frogOf = stateOf(({ rand }): FrogState => ({
  planted: false,
  blink: { next: 2 + 4 * rand(), age: null, closed: 0 },
  sunk: 0,
  throat: { phase: 0, rate: 1.6, strength: 1, sac: 0 },
  nextAct: 12 + 20 * rand(),
  fleeAfter: 0,
  wants: { sunk: 0, sac: 0, pump: 1, flip: 0, stretch: 0, aim: new Vector3(), aims: false },
}))

/** Ready for the next frame. */
export function forgetWishes(wants: FrogWishes): void {
  wants.sunk = wants.sac = wants.flip = wants.stretch = 0
  wants.pump = 1
  wants.aims = false
}

/** Draws the eyes in at least so far. */
export function sinkEyes({ wants }: { wants: FrogWishes }, depth: number): void {
  wants.sunk = Math.max(wants.sunk, depth)
}
