import type { Vector3 } from 'three'
import { easeField, easeLegField } from '../../core/motion/ease-pose.ts'
import { CriticalSpring } from '../../core/motion/easing.ts'
import type { QuadOneShot } from '../../core/motion/quadruped/hooks.ts'
import { reachFoot, type QuadPose } from '../../core/motion/quadruped/pose.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { tmpVec } from '../../core/motion/scratch.ts'
import { clamp, smoothstep } from '../../core/scalar.ts'

/** An action that a rat does on its hind legs. */
export interface Rearing extends QuadOneShot {
  /** How free the front paws are, and when that was last said. */
  paws?: CriticalSpring
  pawsT?: number
}

interface Rise {
  /** Seconds to get up. */
  seconds?: number
  /** When it begins, and how long it lasts. */
  from?: number
  length?: number
}

/** Weights: of what it does once it is up, of the raised body, and of the paws. */
const risen = { up: 0, body: 0, paws: 0 }

/** How far it has risen. The paws stay up until the shoulders have come down. */
export function rise(
  record: Rearing,
  { fr, cfg, terrainH }: QuadrupedEngine,
  weight: number,
  { seconds = 0.45, from = 0, length = record.dur }: Rise = {},
): Readonly<typeof risen> {
  const t = record.t - from
  const up = weight * smoothstep(0, seconds, t)
  const body = length === Infinity ? up : up * (1 - smoothstep(length - 0.95, length - 0.4, t))
  const raised = fr.shC.y - terrainH(fr.shC.x, fr.shC.z) - cfg.yS
  const goal = Math.min(up, Math.max(body, weight * smoothstep(0.002 * cfg.s, 0.016 * cfg.s, raised)))
  const paws = (record.paws ??= new CriticalSpring(goal))
  paws.step(goal, 12, clamp(record.t - (record.pawsT ?? record.t), 0, 0.1))
  paws.x = clamp(paws.x, 0, 1)
  record.pawsT = record.t
  risen.up = up
  risen.body = body
  risen.paws = Math.min(up, paws.x)
  return risen
}

/** Stands on its hind legs; `height` 1 is upright. */
export function rearUp(pose: QuadPose, { cfg }: QuadrupedEngine, weight: number, height: number): void {
  easeField(pose, 'gaitW', 0, weight)
  easeField(pose, 'legGait', 0, weight)
  easeField(pose, 'dropF', -2.3 * height, weight)
  easeField(pose, 'dropH', 0.12, weight)
  easeField(pose, 'flex', -0.35 * height, weight)
  easeField(pose, 'pitch', 0.12 * height, weight)
  easeField(pose, 'fwd', (-0.01 * height * cfg.s) / cfg.unit, weight)
  easeField(pose, 'groundW', 1, weight)
  easeField(pose, 'tailGround', 0.5, weight)
}

/** Brings a front paw to a place by a share of its freedom; until then it is tucked in. */
export function movePaw(pose: QuadPose, leg: number, place: Vector3, free: number, share: number): void {
  reachFoot(pose.legs[leg], place, free * share)
  easeLegField(pose, leg, 'tuck', 1, free * (1 - share))
}

/** Metres at size 1 ahead of, below and to the left of its mouth. */
export function atMouth(engine: QuadrupedEngine, ahead: number, below: number, aside: number): Vector3 {
  const { cfg, headPose, heading } = engine
  const place = tmpVec().copy(cfg.mouthLocal).applyQuaternion(headPose.quaternion).add(headPose.position)
  place.addScaledVector(engine.forward(heading, tmpVec()), ahead * cfg.s)
  place.addScaledVector(engine.left(heading, tmpVec()), aside * cfg.s)
  place.y -= below * cfg.s
  return place
}
