/*
 * Decides when a wolf howls and bends its pose while it does. `howl` carries the state between
 * frames: `t` is negative while it waits and counts seconds while it howls, and `in` is the wait
 * that remains. A howl lasts 3 to 6 seconds plus the ending, then a new wait of 25 to 60 is drawn.
 */
import { easeField } from '../../core/motion/ease-pose.ts'
import { plateau } from '../../core/motion/easing.ts'
import type { QuadLayer } from '../../core/motion/quadruped/hooks.ts'
import type { QuadPose } from '../../core/motion/quadruped/pose.ts'
import type { WolfState } from './state.ts'

/** Seconds in which it lowers its head again. */
const ENDS_S = 1.2

/** A wolf that stands about howls now and then, and when its host asks for it. */
export function howlAtTimes(pose: QuadPose, dt: number, layer: QuadLayer, { howl }: WolfState): void {
  const { engine, idle } = layer
  const { input, rand } = engine
  const ready = idle.w > 0.95 && !isOccupied(layer)
  if (howl.t < 0) {
    // The wait runs down only while the wolf stands free, so walking does not use it up.
    if (ready) howl.in -= dt
    // Taken up once the wolf is coming to rest, and started when it is ready. A request made
    // during a howl stays set until that is over.
    if (input.howl && idle.w > 0.3) {
      input.howl = false
      howl.in = 0
    }
    if (howl.in > 0 || !ready) return
    howl.t = 0
    howl.duration = 3 + 3 * rand()
  } else {
    howl.t += dt
    // An interrupted howl skips to its ending instead of stopping dead.
    if (!ready && idle.w < 0.6) howl.t = Math.max(howl.t, howl.duration)
    if (howl.t > howl.duration + ENDS_S) {
      howl.t = -1
      howl.in = 25 + 35 * rand()
      return
    }
  }
  raiseMuzzle(pose, howl, idle.w)
}

function isOccupied({ postures, oneshots }: QuadLayer): boolean {
  if (postures.length) return true
  // A hit, or a movement that is already stopping, does not keep it from howling.
  for (const { name, stopping } of oneshots) if (!stopping && name !== 'hit') return true
  return false
}

function raiseMuzzle(pose: QuadPose, { t, duration }: WolfState['howl'], idle: number): void {
  // Reaches 0 just as `t` is reset, so the pose does not jump. The mouth opens after the head
  // starts to rise and shuts before it is down.
  const weight = plateau(t, 0, 0.9, duration, duration + ENDS_S) * idle
  const mouth = plateau(t, 0.5, 1.2, duration - 0.3, duration + 0.4)
  easeField(pose, 'lookW', 0, weight)
  easeField(pose, 'headRaise', 0.07, weight)
  easeField(pose, 'neckReach', -0.03, weight)
  easeField(pose, 'headPitch', -1, weight)
  easeField(pose, 'jaw', 0.2 + 0.03 * Math.sin(5.1 * t), mouth * weight)
  easeField(pose, 'jawOmega', 6, weight)
  easeField(pose, 'earFlat', 0.55, weight)
  easeField(pose, 'earTwitch', 0, weight)
  easeField(pose, 'breathAmp', 0.4, weight)
  easeField(pose, 'eyelid', 0.45, mouth * weight)
  easeField(pose, 'dropH', 0.05, weight)
}
