import { easeField } from '../../core/motion/ease-pose.ts'
import { reachFoot, type QuadPose } from '../../core/motion/quadruped/pose.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { tmpVec } from '../../core/motion/scratch.ts'
import { smoothstep } from '../../core/scalar.ts'
import { bearOf } from './state.ts'

/** Metres that a bear's rump is above the ground as it stands. */
export const rumpHeight = ({ cfg: { pelvis } }: QuadrupedEngine): number => pelvis.y - pelvis.hh

/** Turns the trunk up by `pitch` around the hips, which it raises by `up` and puts `ahead` in the body's frame. */
export function raiseFront(
  pose: QuadPose,
  weight: number,
  engine: QuadrupedEngine,
  pitch: number,
  up: number,
  ahead: number,
): void {
  const { zS, zH, yS, yH, k } = engine.cfg
  const sin = Math.sin(pitch)
  const cos = Math.cos(pitch)
  const apart = zS - zH
  const shoulders = (yS - yH) * (cos - 1) + apart * sin
  easeField(pose, 'dropH', -up / rumpHeight(engine), weight)
  easeField(pose, 'frontH', yS + up + shoulders, weight / Math.max(0.001, pose.frontHW + weight))
  easeField(pose, 'frontHW', 1, weight)
  // The engine pitches the trunk by the girdles' heights already.
  easeField(pose, 'pitch', pitch - Math.atan2(shoulders, apart), weight)
  easeField(pose, 'fwd', (ahead - (zH * cos - yH * sin)) / k, weight)
}

/** Stands on its hind legs, with its front paws before its chest. `headUp` scales how it holds its head. */
export function rearUp(pose: QuadPose, weight: number, engine: QuadrupedEngine, headUp = 1): void {
  if (weight <= 0.0001) return
  const { cfg, fr, legs, heading } = engine
  const { s, unit } = cfg
  const shifts = smoothstep(0, 0.2, weight)
  const rises = smoothstep(0.3, 1, weight)
  easeField(pose, 'gaitW', 0, shifts)
  easeField(pose, 'legGait', 0, shifts)
  const hindFeet =
    (engine.worldToBody(legs[2].plant, tmpVec()).z + engine.worldToBody(legs[3].plant, tmpVec()).z) / 2
  raiseFront(pose, shifts, engine, 1.2 * rises, -0.02 * s * rises, hindFeet - (0.04 + 0.08 * rises) * s)
  easeField(pose, 'bodyOmega', 1.4, shifts)

  const lifted = smoothstep(0.45, 0.9, weight)
  for (let leg = 0; leg < 2; leg++) {
    // Any nearer, and its elbows would bend into its chest.
    const paw = tmpVec().copy(fr.shC)
    paw.addScaledVector(engine.forward(heading, tmpVec()), 0.42 * s)
    paw.addScaledVector(engine.left(heading, tmpVec()), 0.1 * s * cfg.legs[leg].s)
    paw.y -= 0.42 * s
    paw.lerp(legs[leg].plant, 1 - lifted)
    reachFoot(pose.legs[leg], paw, smoothstep(0, 0.3, weight))
  }
  easeField(pose, 'headRaise', (0.03 * headUp) / unit, weight)
  easeField(pose, 'headPitch', 0.35 * headUp, weight)
  easeField(pose, 'earFlat', -0.1, weight)
  easeField(pose, 'tailIdle', 0.2, weight)
  const bear = bearOf(engine)
  bear.reared = Math.max(bear.reared, weight)
}
