/*
 * Runs a bear's attack as a sequence: a short charge or a lunge on the spot, coming to rest,
 * rearing with a blow of one paw, then dropping into a bite. `update` moves the sequence on,
 * steers the wanted speed and emits the two hits, while `apply` only reads the record and shapes
 * the pose. The two meet in the moment of rearing: the timings of blow, bite and end count from
 * it, so a change to the emitted times needs the matching curves of the pose changed too.
 */
import { Vector3 } from 'three'
import { easeField } from '../../core/motion/ease-pose.ts'
import { plateau } from '../../core/motion/easing.ts'
import type { QuadOneShot, QuadOneShotDefinition } from '../../core/motion/quadruped/hooks.ts'
import { reachFoot, type QuadPose } from '../../core/motion/quadruped/pose.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { tmpVec } from '../../core/motion/scratch.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import { directionTo, mouthPoint } from '../../kit/behaviour.ts'
import { rearUp } from './rearing.ts'

interface BearAttack extends QuadOneShot {
  target: Vector3 | null
  /** Seconds for which it runs on. From a stand it lunges instead. */
  charge: number
  lunges: boolean
  /** The front leg that strikes: 0 left, 1 right. */
  paw: 0 | 1
  /** Seconds that it has stood still, and when it reared. */
  still: number
  /**
   * `Infinity` until it rears, which both `update` and `apply` test for.
   */
  reared: number
  swatted: boolean
  bitten: boolean
}

/** Seconds after it has reared. */
const SWAT_S = 0.85
/**
 * Falls in the middle of the closing of the jaws in `bite`, from 1.8 to 1.9, and just after the
 * bear is down again at 1.8.
 */
const BITE_S = 1.85
const END_S = 2.6
/** It rears at the latest so long after its charge, even if it never came to rest. */
const PATIENCE_S = 4

/** Comes to rest, rears, strikes with a paw, drops and bites. */
export const attack: QuadOneShotDefinition<BearAttack> = {
  fade: 0.15,
  needsStand: true,
  start(record, { engine }) {
    const { speed, cfg, rand } = engine
    const { target } = record.opts
    // The curve passes 0.5 midway, so this asks whether the scaled speed is above 2.5.
    const runs = smoothstep(1.5, 3.5, speed / cfg.sq) > 0.5
    record.target = target ? new Vector3().copy(target) : null
    record.charge = runs ? 0.2 : 0
    record.lunges = !runs
    // The length isn't known beforehand, as it depends on when the bear comes to rest; `update`
    // ends the action by its result.
    record.dur = record.reared = Infinity
    record.paw = rand() < 0.5 ? 0 : 1
    record.still = 0
    record.swatted = record.bitten = false
  },
  update(record, dt, { engine }) {
    const { t, charge, target } = record
    if (t < charge) {
      // Only ever raises the speed: a bear that already wants to go faster than an amble isn't
      // slowed during the charge.
      engine.wantSpeed = Math.max(engine.wantSpeed, engine.cfg.gears.amble)
      return false
    }
    engine.wantSpeed = 0
    // Counts unbroken rest: a single frame of movement sets it back to 0.
    record.still = isStill(engine) ? record.still + dt : 0
    if (record.reared === Infinity) {
      // Rest alone isn't enough after a lunge, which has to have passed its peak beginning at 0.25
      // seconds.
      const ready = record.still > 0.08 && t > (record.lunges ? 0.3 : 0)
      if (ready || t > charge + PATIENCE_S) record.reared = t
    }
    // Minus infinity before it has reared, so none of the comparisons below holds yet.
    const since = t - record.reared
    // The flag makes the hit go out once, and `>=` keeps a long frame from skipping it.
    if (!record.swatted && since >= SWAT_S) {
      record.swatted = true
      const position = engine.legs[record.paw].contact.clone()
      engine.emit('attackHit', { position, direction: directionTo(engine, target), style: 'swat' })
    }
    if (!record.bitten && since >= BITE_S) {
      record.bitten = true
      const direction = directionTo(engine, null)
      engine.emit('attackHit', { position: mouthPoint(engine), direction, style: 'bite' })
    }
    return since >= END_S
  },
  apply(pose, weight, record, { engine }) {
    const { t, target, charge, reared } = record
    const { unit } = engine.cfg
    if (target) {
      pose.look = target
      easeField(pose, 'lookW', 1, weight)
    }
    easeField(pose, 'earFlat', 1, weight * smoothstep(0, 0.2, t))
    easeField(pose, 'earTwitch', 0, weight)
    easeField(pose, 'jawOmega', 30, weight)
    // Falls as time goes on, since the later edge comes first: for a charge of 0.2 it is full
    // until 0.1 seconds and gone at 0.6.
    const nears = weight * smoothstep(charge + 0.4, charge - 0.1, t)
    easeField(pose, 'headRaise', -0.06 / unit, nears)
    easeField(pose, 'headPitch', 0.2, nears)
    if (record.lunges) lunge(pose, weight, t, unit)
    if (reared === Infinity) return
    const since = t - reared
    // Up at 0.6, held to 1 and down at 1.8. The blow, emitted at 0.85, lies within the held part.
    const up = weight * plateau(since, 0.1, 0.6, 1, 1.8)
    rearUp(pose, 0.8 * up, engine, 0.4)
    easeField(pose, 'jaw', 0.35, up * smoothstep(0.3, 0.6, since))
    swat(pose, up * plateau(since, 0.45, 0.7, 0.95, 1.15), record, engine)
    bite(pose, weight, since, unit)
  },
}

function isStill({ speed, cfg, legs }: QuadrupedEngine): boolean {
  if (speed > 0.08 * cfg.sq) return false
  // Low speed isn't enough: a foot still in the air would be caught in mid-step by the rearing.
  for (const { state } of legs) if (state !== 'stance') return false
  return true
}

function lunge(pose: QuadPose, weight: number, t: number, unit: number): void {
  const thrust = weight * plateau(t, 0, 0.25, 0.35, 0.7)
  easeField(pose, 'fwd', 0.1 / unit, thrust)
  easeField(pose, 'dropF', 0.08, thrust)
  easeField(pose, 'headRaise', -0.06 / unit, thrust)
  easeField(pose, 'headPitch', 0.25, thrust)
  easeField(pose, 'breathAmp', 2.5, thrust)
  easeField(pose, 'jaw', 0.2, thrust * smoothstep(0.1, 0.25, t))
}

/** From high at its own side to low before the other. */
function swat(pose: QuadPose, weight: number, { t, reared, paw }: BearAttack, engine: QuadrupedEngine): void {
  if (weight <= 0) return
  const { cfg, fr, heading } = engine
  const side = cfg.legs[paw].s
  // Drives the paw, the bend and the head together. Halfway, at 0.75 seconds, the paw is 0.4 ahead
  // of `shC`, 0.125 to its own side and 0.025 above it, times the size, and bend and yaw aim at 0.
  const swept = smoothstep(0.6, 0.9, t - reared)
  const place = tmpVec().copy(fr.shC)
  place.addScaledVector(engine.forward(heading, tmpVec()), lerp(0.25, 0.55, swept) * cfg.s)
  place.addScaledVector(engine.left(heading, tmpVec()), lerp(0.4, -0.15, swept) * side * cfg.s)
  place.y += lerp(0.25, -0.2, swept) * cfg.s
  reachFoot(pose.legs[paw], place, weight)
  easeField(pose, 'bend', -0.25 * side * (swept - 0.5), weight)
  easeField(pose, 'headYaw', 0.3 * side * (0.5 - swept), weight)
}

/** Its jaws snap shut, and it shakes what it holds. */
function bite(pose: QuadPose, weight: number, since: number, unit: number): void {
  const thrust = weight * plateau(since, 1.5, 1.75, 2, 2.5)
  easeField(pose, 'fwd', 0.054 / unit, thrust)
  easeField(pose, 'neckReach', 0.06 / unit, thrust)
  easeField(pose, 'headRaise', -0.05 / unit, thrust)
  easeField(pose, 'jaw', 0.55 * smoothstep(1.9, 1.8, since), thrust)
  // The sine starts from 0 at `BITE_S` and its strength grows from the same moment, so the head
  // doesn't jerk as the shaking begins.
  const shakes = Math.sin(22 * (since - BITE_S)) * smoothstep(1.85, 1.95, since)
  easeField(pose, 'headRoll', 0.25 * shakes, thrust)
}
