import { easeField } from '../../core/motion/ease-pose.ts'
import { fract, plateau } from '../../core/motion/easing.ts'
import type { LieRecord } from '../../core/motion/quadruped/actions/lie.ts'
import { QUADRUPED_POSTURES } from '../../core/motion/quadruped/actions.ts'
import type { QuadAction, QuadOneShot, QuadOneShotDefinition } from '../../core/motion/quadruped/hooks.ts'
import { smoothstep } from '../../core/scalar.ts'
import { durationOf } from '../../kit/behaviour.ts'
import { attack } from './attack.ts'

interface Roar extends QuadOneShot {
  calls: readonly { from: number; to: number }[]
}

/** Longer calls open the mouth more slowly and wider. Seconds. */
const GRUNT_S = 0.5

/** Two long roars, and a row of grunts that grow longer. */
const roar: QuadOneShotDefinition<Roar> = {
  fade: 0.6,
  start(record, { engine }) {
    const calls = [
      { from: 0.7, to: 1.7 },
      { from: 2.2, to: 3.3 },
    ]
    const grunts = 8 + Math.floor(7 * engine.rand())
    let from = 3.9
    for (let grunt = 0; grunt < grunts; grunt++) {
      const length = 0.32 + 0.02 * grunt
      calls.push({ from, to: from + 0.55 * length })
      from += length
    }
    record.calls = calls
    record.dur = from + 0.6
    engine.emit('vocalize', { kind: 'roar' })
  },
  update: ({ t, dur }) => t >= dur,
  apply(pose, weight, { t, dur, calls }) {
    let mouth = 0
    for (const { from, to } of calls) {
      const call =
        to - from > GRUNT_S
          ? plateau(t, from - 0.2, from + 0.25, to - 0.2, to + 0.3)
          : 0.7 * plateau(t, from - 0.06, from + 0.06, to - 0.05, to + 0.12)
      mouth = Math.max(mouth, call)
    }
    const raised = plateau(t, 0, 0.6, dur - 0.7, dur) * weight
    easeField(pose, 'lookW', 0, raised)
    easeField(pose, 'neckReach', 0.05, raised)
    easeField(pose, 'headRaise', 0.035, raised)
    easeField(pose, 'headPitch', -0.3 - 0.16 * mouth, raised)
    easeField(pose, 'jaw', 0.1 + 0.72 * mouth, raised)
    easeField(pose, 'jawOmega', 16, raised)
    pose.flex += 0.07 * mouth * raised
    pose.dropF += 0.06 * mouth * raised
    easeField(pose, 'breathAmp', 0.2, raised)
    easeField(pose, 'earFlat', 0.35, raised)
    easeField(pose, 'earTwitch', 0, raised)
    easeField(pose, 'eyelid', 0.4 * mouth, raised)
    easeField(pose, 'tailLift', 0.12 * mouth, raised)
  },
}

const yawn: QuadOneShotDefinition = {
  fade: 0.4,
  start(record, { engine }) {
    record.dur = 3.4 + 0.6 * engine.rand()
  },
  update: ({ t, dur }) => t >= dur,
  apply(pose, weight, { t, dur }) {
    const mouth = plateau(t, 0.35, 1.4, dur - 1.2, dur - 0.35)
    const raised = plateau(t, 0, 0.8, dur - 0.9, dur) * weight
    easeField(pose, 'lookW', 0, raised)
    easeField(pose, 'headPitch', -0.3 - 0.12 * mouth, raised)
    easeField(pose, 'headRaise', 0.02, raised)
    easeField(pose, 'neckReach', -0.015, raised)
    easeField(pose, 'jaw', 0.05 + 0.95 * mouth, raised)
    easeField(pose, 'jawOmega', 7, raised)
    easeField(pose, 'eyelid', 0.9 * mouth, raised)
    easeField(pose, 'earFlat', 0.7 * mouth, raised)
    easeField(pose, 'earTwitch', 0, raised)
    easeField(pose, 'breathAmp', 2.2, raised * mouth)
    easeField(pose, 'breathRate', 0.4, raised)
  },
}

interface Meal extends QuadOneShot {
  bed: LieRecord
}

/** Lies down to its food, and tears at it to one side and the other. */
const eat: QuadOneShotDefinition<Meal> = {
  fade: 1.3,
  start(record, { engine }) {
    record.dur = durationOf(record.opts, 7)
    record.bed = {
      t: 0,
      target: 1,
      side: engine.rand() < 0.5 ? 1 : -1,
      tune: { ...engine.cfg.actions.lie },
    }
  },
  update: ({ t, dur }) => t >= dur,
  apply(pose, weight, { t, bed }, layer, dt) {
    bed.t = t
    QUADRUPED_POSTURES.lie.apply(pose, weight, bed, layer, dt)
    const eats = smoothstep(0.4, 1, weight)
    const chew = fract(0.75 * t)
    const pull = plateau(chew, 0.35, 0.5, 0.6, 0.95)
    easeField(pose, 'headRaise', -0.06 + 0.03 * pull, eats)
    easeField(pose, 'neckReach', 0.03, eats)
    easeField(pose, 'headPitch', 0.75 - 0.3 * pull, eats)
    easeField(pose, 'headYaw', 0.2 * pull * Math.sin(2.3 * Math.floor(0.75 * t)), eats)
    easeField(pose, 'lookW', 0, eats)
    easeField(pose, 'headOmega', 2.2, eats)
    easeField(pose, 'jaw', 0.05 + 0.3 * plateau(chew, 0, 0.15, 0.25, 0.4), eats)
    easeField(pose, 'jawOmega', 12, eats)
    easeField(pose, 'earTwitch', 1.5, eats)
    easeField(pose, 'speedScale', 0, weight)
  },
}

const death: QuadAction = { ...QUADRUPED_POSTURES.death, kind: 'posture', fadeIn: 0.45 }

export const actions: Readonly<Record<string, QuadAction>> = { roar, yawn, attack, death, eat }
