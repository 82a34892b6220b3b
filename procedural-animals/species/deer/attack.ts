/*
 * Defines how a deer attacks, either butting with the head or rearing to strike with the front
 * hooves. The choice is made once at the start and kept on the record, and the later calls follow
 * it. Butting hands over to the common quadruped attack and adds a deeper, swinging head on top.
 * Striking has its own clock: the update reports each hit while the pose moves the legs by the
 * same blow times.
 */
import { Vector3 } from 'three'
import { easeField, easeLegField } from '../../core/motion/ease-pose.ts'
import { plateau } from '../../core/motion/easing.ts'
import type { AttackRecord } from '../../core/motion/quadruped/actions/attack.ts'
import { QUADRUPED_ACTIONS } from '../../core/motion/quadruped/actions.ts'
import type { QuadOneShotDefinition } from '../../core/motion/quadruped/hooks.ts'
import type { QuadPose } from '../../core/motion/quadruped/pose.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { tmpVec } from '../../core/motion/scratch.ts'
import { clamp, smoothstep } from '../../core/scalar.ts'
import { directionTo } from '../../kit/behaviour.ts'
import type { DeerParams } from './variation.ts'

interface Attack extends AttackRecord {
  /** With its hooves, and how many blows have landed. */
  strikes: boolean
  struck: number
}

/** Seconds at which a front hoof begins to strike, left and right in turn, and until it lands. */
const BLOWS_S = [0.5, 0.66, 0.82, 0.98]
const LANDS_S = 0.08

/** Antlers butt. Without any it rears and strikes with its front hooves, unless it runs. */
export const attack: QuadOneShotDefinition<Attack> = {
  needsStand: true,
  start(record, layer) {
    const { engine } = layer
    const { style, target } = record.opts
    // Striking needs a value below 0.3, which ends at a scaled speed of about 2.4. Faster than
    // that, even a deer without antlers butts.
    const run = smoothstep(1.5, 4, engine.speed / engine.cfg.sk)
    const wanted = style ?? ((engine.params as DeerParams).antlers ? 'antler' : 'strike')
    record.strikes = wanted !== 'antler' && run < 0.3
    if (!record.strikes) {
      // A new tune object, so the one it came from keeps its own style.
      record.tune = { ...record.tune, style: 'headbutt' }
      QUADRUPED_ACTIONS.attack.start(record, layer)
      return
    }
    // Just longer than the 1.7 seconds the pose needs to come down and give the legs back to the
    // gait.
    record.dur = 1.72
    record.struck = 0
    record.target = target ? new Vector3().copy(target) : null
  },
  update(record, dt, layer) {
    if (!record.strikes) return QUADRUPED_ACTIONS.attack.update(record, dt, layer)
    const { t, struck, target } = record
    // The first blow lands at 0.58 seconds. After the fourth, struck is 4 and there is no such
    // entry, so the comparison with NaN is false and no more hits are sent.
    if (t >= BLOWS_S[struck] + LANDS_S) {
      record.struck++
      const { engine } = layer
      // Uses the count from before the increase, so even blows are the left hoof's and odd ones
      // the right's.
      const hoof = engine.bone[struck % 2 ? 'fhoofR' : 'fhoofL']
      engine.emit('attackHit', {
        position: new Vector3().setFromMatrixPosition(hoof.matrixWorld),
        direction: directionTo(engine, target),
        style: 'strike',
      })
    }
    return t >= record.dur
  },
  apply(pose, weight, record, layer, dt) {
    if (record.strikes) {
      strike(pose, weight, record, layer.engine)
      return
    }
    QUADRUPED_ACTIONS.attack.apply(pose, weight, record, layer, dt)
    const { t } = record
    // Applied after the common attack so that these values have the last word on the head.
    easeField(pose, 'headPitch', 0.95, weight * plateau(t, 0, 0.35, 0.75, 1.1))
    easeField(pose, 'headRoll', 0.2 * Math.sin(8 * (t - 0.4)), weight * plateau(t, 0.35, 0.55, 0.65, 1))
    easeField(pose, 'earFlat', 1, weight)
    pose.fwd *= 1 - 0.65 * weight
  },
}

function strike(pose: QuadPose, weight: number, { t, target }: Attack, engine: QuadrupedEngine): void {
  const { cfg, fr, legs } = engine
  if (target) {
    pose.look = target
    easeField(pose, 'lookW', 1, weight)
  }
  easeField(pose, 'earFlat', 1, weight * smoothstep(0, 0.15, t))
  easeField(pose, 'earTwitch', 0, weight)
  const reared = plateau(t, 0.05, 0.42, 1.05, 1.42)
  // Wider than the rearing at both ends, so the gait lets go of the legs before they leave the
  // ground and takes them back only once they stand.
  const held = plateau(t, 0, 0.2, 1.5, 1.7)
  easeField(pose, 'gaitW', 0, held * weight)
  easeField(pose, 'legGait', 0, held * weight)
  easeField(pose, 'dropF', -1, reared * weight)
  easeField(pose, 'dropH', 0.22, reared * weight)
  easeField(pose, 'headRaise', 0.03 / cfg.unit, reared * weight)
  for (let leg = 0; leg < 2; leg++) {
    const { len, s, cx } = cfg.legs[leg]
    // Each leg has two of the four blows: the left at 0.5 and 0.82, the right at 0.66 and 0.98. A
    // pulse starts 0.06 seconds early and peaks 0.05 after its time.
    const blow = Math.max(pulse(t - BLOWS_S[leg]), pulse(t - BLOWS_S[leg + 2]))
    easeLegField(pose, leg, 'tuck', 1, reared * (1 - blow) * weight)
    const legPose = pose.legs[leg]
    legPose.extend = 0.2
    const struck = blow * reared * weight
    const stands = (1 - reared) * held * weight
    const place = tmpVec().copy(fr.shC)
    place.addScaledVector(fr.F, 0.42 * len).addScaledVector(fr.Lf, s * cx)
    place.y -= 0.55 * len
    // The foot goes from where it is planted to the striking place by the blow's share of the two
    // weights. Fully reared, standing counts 0 and the target is the striking place; the 0.001
    // avoids dividing by zero when neither counts.
    legPose.target.lerpVectors(legs[leg].plant, place, struck / Math.max(0.001, struck + stands))
    easeLegField(pose, leg, 'reach', 1, Math.max(struck, stands))
  }
}

/** A blow, by the seconds since it began. */
const pulse = (since: number): number => Math.sin(Math.PI * clamp((since + 0.06) / 0.22, 0, 1)) ** 2
