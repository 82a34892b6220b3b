/*
 * Plays the pig's attack, either an upward slash or a shove with a bite. The start settles style,
 * side and timing in the record, and the update emits a single hit event once the strike lands.
 * Meanwhile apply shapes the pose from two overlapping phases, a wind-up away from the chosen side
 * and a strike towards it. Both phases are timed around hitAt, so the event and the visible blow
 * stay together.
 */
import { Vector3 } from 'three'
import { easeField } from '../../core/motion/ease-pose.ts'
import { plateau } from '../../core/motion/easing.ts'
import type { QuadOneShot, QuadOneShotDefinition } from '../../core/motion/quadruped/hooks.ts'
import type { QuadPose } from '../../core/motion/quadruped/pose.ts'
import { tmpVec } from '../../core/motion/scratch.ts'
import { smoothstep } from '../../core/scalar.ts'
import { mouthPoint } from '../../kit/behaviour.ts'
import { pigOf } from './state.ts'
import type { PigParams } from './variation.ts'

interface Attack extends QuadOneShot {
  slashes: boolean
  target: Vector3 | null
  /** Strikes to its left, 1, or right, −1. */
  way: number
  /**
   * Seconds from the start of the move to the blow.
   */
  hitAt: number
  hit: boolean
}

/** Boars slash upward with their tusks, the others shove and bite. */
export const attack: QuadOneShotDefinition<Attack> = {
  fade: 0.15,
  needsStand: true,
  start(record, { engine }) {
    const { style, target } = record.opts
    const { boar } = engine.params as PigParams
    // A style given by the caller wins over the boar parameter. Anything but 'slash' ends up as a
    // shove.
    record.slashes = (style ?? (boar >= 0.5 ? 'slash' : 'shove')) === 'slash'
    // Copied, so the look stays on the spot chosen at the start even if the caller's vector
    // changes later.
    record.target = target ? new Vector3().copy(target) : null
    record.way = engine.rand() < 0.5 ? -1 : 1
    if (target) {
      const toTarget = tmpVec().subVectors(target, engine.pos)
      // A positive dot product with the left direction puts the target on the left. One straight
      // ahead gives 0 and counts as right.
      record.way = toTarget.dot(engine.left(engine.heading, tmpVec())) > 0 ? 1 : -1
    }
    record.dur = record.slashes ? 1.25 : 1.1
    record.hitAt = record.slashes ? 0.62 : 0.55
    record.hit = false
    // Attacking ends its fright, so the tail may curl again.
    pigOf(engine).fear = 0
  },
  update(record, _dt, { engine }) {
    const { t, dur, hitAt, slashes, way } = record
    // Tested with >= and a flag, so a long frame that steps over hitAt still lands the blow, and
    // lands it once. A move cut short before then emits nothing.
    if (!record.hit && t >= hitAt) {
      record.hit = true
      // A vector of its own rather than a scratch one, as it is handed out with the event.
      const direction = engine.forward(engine.heading, new Vector3())
      direction.addScaledVector(engine.left(engine.heading, tmpVec()), 0.6 * way).normalize()
      // The direction has length 1 before this. If it was level, a rise of 0.5 tilts it up by
      // about 27°.
      if (slashes) direction.setY(0.5).normalize()
      engine.emit('attackHit', {
        position: mouthPoint(engine),
        direction,
        style: slashes ? 'tusk' : 'bite',
      })
    }
    return t >= dur
  },
  apply(pose, weight, record, { engine }) {
    const { t, dur, hitAt, target, slashes } = record
    if (target) {
      pose.look = target
      easeField(pose, 'lookW', 1, weight)
    }
    easeField(pose, 'earFlat', 0.7, weight * smoothstep(0, 0.2, t))
    easeField(pose, 'earTwitch', 0, weight)
    // For a slash, hitAt is 0.62: the wind-up lets go from 0.57 to 0.72 s, while the strike builds
    // from 0.44 to 0.62 s.
    const winds = plateau(t, 0, 0.4, hitAt - 0.05, hitAt + 0.1)
    const strikes = plateau(t, hitAt - 0.18, hitAt, hitAt + 0.15, dur - 0.05)
    const { unit } = engine.cfg
    if (slashes) slash(pose, winds * weight, strikes * weight, record, unit)
    else shove(pose, winds * weight, strikes * weight, record, unit)
    if (!slashes) easeField(pose, 'jawOmega', 30, weight)
    if (winds + strikes > 0) easeField(pose, 'gaitW', 0.4, weight)
  },
}

/**
 * The strike is eased in after the wind-up on the same fields, so it takes over where both have
 * weight. Swapping the two groups would let the wind-up pull the blow back.
 */
function slash(pose: QuadPose, winds: number, strikes: number, { way }: Attack, unit: number): void {
  easeField(pose, 'headRaise', -0.07 / unit, winds)
  easeField(pose, 'headPitch', 0.45, winds)
  easeField(pose, 'headYaw', -0.3 * way, winds)
  easeField(pose, 'dropF', 0.15, winds)
  easeField(pose, 'fwd', -0.03 / unit, winds)
  easeField(pose, 'headRaise', 0.06 / unit, strikes)
  easeField(pose, 'headPitch', -0.45, strikes)
  easeField(pose, 'headYaw', 0.35 * way, strikes)
  easeField(pose, 'headRoll', 0.35 * way, strikes)
  easeField(pose, 'fwd', 0.06 / unit, strikes)
  easeField(pose, 'jaw', 0.25, strikes)
}

/**
 * Same order as in slash, wind-up first. The jaw's target falls from 0.45 to 0.05 between 0.03 s
 * before the hit and 0.05 s after it.
 */
function shove(
  pose: QuadPose,
  winds: number,
  strikes: number,
  { way, t, hitAt }: Attack,
  unit: number,
): void {
  easeField(pose, 'fwd', -0.03 / unit, winds)
  easeField(pose, 'headYaw', -0.25 * way, winds)
  easeField(pose, 'jaw', 0.3, winds)
  easeField(pose, 'fwd', 0.08 / unit, strikes)
  easeField(pose, 'side', (0.04 / unit) * way, strikes)
  easeField(pose, 'roll', -0.08 * way, strikes)
  easeField(pose, 'headYaw', 0.35 * way, strikes)
  easeField(pose, 'neckReach', 0.03 / unit, strikes)
  // The jaw snaps shut as it hits.
  easeField(pose, 'jaw', 0.4 * smoothstep(hitAt + 0.05, hitAt - 0.03, t) + 0.05, strikes)
}
