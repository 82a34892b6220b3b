import { Vector3 } from 'three'
import { easeField, easeLegField } from '../../core/motion/ease-pose.ts'
import { plateau } from '../../core/motion/easing.ts'
import { grazeHeadTarget } from '../../core/motion/quadruped/actions/feed.ts'
import type { HitRecord } from '../../core/motion/quadruped/actions/hit.ts'
import type { LieRecord } from '../../core/motion/quadruped/actions/lie.ts'
import { QUADRUPED_ACTIONS, QUADRUPED_POSTURES } from '../../core/motion/quadruped/actions.ts'
import type {
  QuadAction,
  QuadOneShot,
  QuadOneShotDefinition,
  QuadPosture,
  QuadPostureDefinition,
} from '../../core/motion/quadruped/hooks.ts'
import { reachFoot, reachHead } from '../../core/motion/quadruped/pose.ts'
import { tmpVec } from '../../core/motion/scratch.ts'
import { lerp, smoothstep, TAU } from '../../core/scalar.ts'
import { durationOf, fadeOut } from '../../kit/behaviour.ts'
import { dogOf } from './state.ts'

const untilItsEnd = ({ t, dur }: QuadOneShot) => t >= dur

/** Its whole body wags with its tail. */
const greet: QuadOneShotDefinition = {
  fade: 0.3,
  start(record, { engine }) {
    record.dur = durationOf(record.opts, 3)
    engine.emit('vocalize', { kind: 'whine' })
  },
  update: untilItsEnd,
  apply(pose, weight, { t }, { engine }) {
    const { phase } = dogOf(engine).wag
    const wriggling = weight * smoothstep(0, 0.4, t)
    easeField(pose, 'bend', 0.14 * Math.sin(phase + 0.6), wriggling)
    easeField(pose, 'roll', 0.03 * Math.sin(phase), wriggling)
    easeField(pose, 'headRaise', -0.015 / engine.cfg.unit, wriggling)
    easeField(pose, 'headPitch', -0.1, wriggling)
    easeField(pose, 'dropF', 0.06 + 0.05 * Math.sin(TAU * 2.2 * t), wriggling)
    easeField(pose, 'eyelid', 0.2, wriggling)
  },
}

/** Chest down, rump up: it wants to play. */
const playbow: QuadOneShotDefinition = {
  fade: 0.3,
  needsStand: true,
  start(record, { engine }) {
    record.dur = record.opts.duration ?? 2.4
    if (engine.rand() < 0.5) engine.emit('vocalize', { kind: 'bark' })
  },
  update: untilItsEnd,
  apply(pose, weight, { t, dur }, { engine }) {
    const { unit } = engine.cfg
    const bowed = weight * plateau(t, 0, 0.5, dur - 0.5, dur)
    easeField(pose, 'gaitW', 0, weight)
    easeField(pose, 'legGait', 0, weight)
    easeField(pose, 'dropF', 0.88, bowed)
    easeField(pose, 'dropH', -0.06, bowed)
    for (let leg = 0; leg < 2; leg++) easeLegField(pose, leg, 'fold', 1, smoothstep(0, 0.35, bowed))
    easeField(pose, 'headRaise', 0.03 / unit, bowed)
    easeField(pose, 'headPitch', -0.3, bowed)
    easeField(pose, 'neckReach', 0.02 / unit, bowed)
    easeField(pose, 'lookW', 0, bowed)
  },
}

interface Sniff extends QuadOneShot {
  /** Shifts how its head wanders. */
  wander: number
}

/** Follows a scent along the ground with its nose. */
const sniff: QuadOneShotDefinition<Sniff> = {
  fade: 0.5,
  start(record, { engine }) {
    record.dur = durationOf(record.opts, 4)
    record.wander = 6 * engine.rand()
  },
  update: untilItsEnd,
  apply(pose, weight, { t, wander }, { engine }) {
    const { cfg, fr, terrainH } = engine
    const aside = 0.8 * Math.sin(1.3 * t + wander) + 0.2 * Math.sin(0.47 * t + 2 * wander)
    const head = grazeHeadTarget(engine, tmpVec(), 0.82, terrainH, 0.95)
    head.addScaledVector(fr.Lf, 0.07 * cfg.s * aside)
    head.y += (0.012 + 0.006 * Math.sin(TAU * 5 * t)) * cfg.s
    reachHead(pose, head, weight)
    easeField(pose, 'headReach', 1, weight)
    easeField(pose, 'headPitch', 0.82, weight)
    easeField(pose, 'headYaw', 0.3 * aside, weight)
    easeField(pose, 'lookW', 0, weight)
    easeField(pose, 'headOmega', 1.6, weight)
    easeField(pose, 'gaitW', 0, weight)
    easeField(pose, 'dropF', 0.18, weight)
    easeField(pose, 'speedScale', 0, weight)
  },
}

interface Dig extends QuadOneShot {
  /** Where both front feet stood, and ahead. */
  base: readonly [Vector3, Vector3]
  ahead: Vector3
}

const dig: QuadOneShotDefinition<Dig> = {
  fade: 0.3,
  needsStand: true,
  start(record, { engine }) {
    const { legs, heading } = engine
    record.dur = durationOf(record.opts, 2.5)
    record.base = [legs[0].contact.clone(), legs[1].contact.clone()]
    record.ahead = engine.forward(heading, new Vector3())
  },
  update: untilItsEnd,
  apply(pose, weight, { t, dur, base, ahead }, { engine }) {
    const bent = weight * smoothstep(0, 0.3, t)
    easeField(pose, 'gaitW', 0, weight)
    easeField(pose, 'legGait', 0, weight)
    easeField(pose, 'dropF', 0.3, bent)
    easeField(pose, 'dropH', 0.05, bent)
    easeField(pose, 'headPitch', 0.75, bent)
    easeField(pose, 'headRaise', -0.06 / engine.cfg.unit, bent)
    easeField(pose, 'lookW', 0, bent)
    easeField(pose, 'earFlat', -0.1, bent)
    const digging = smoothstep(0.15, 0.4, t) * fadeOut(t, dur, 0.35)
    for (let leg = 0; leg < 2; leg++) {
      const { len } = engine.legs[leg].def
      // One paw rakes back while the other comes forward.
      const stroke = (3 * t + 0.5 * leg) % 1
      const back = smoothstep(0, RAKE_ENDS, stroke) - smoothstep(RAKE_ENDS, 1, stroke)
      const lift = 0.03 + 0.08 * Math.sin((Math.PI * Math.max(0, stroke - RAKE_ENDS)) / (1 - RAKE_ENDS))
      const place = tmpVec()
        .copy(base[leg])
        .addScaledVector(ahead, lerp(0.28, -0.12, back) * len)
      place.y = engine.terrainH(place.x, place.z) + lift * len
      reachFoot(pose.legs[leg], place.lerp(base[leg], 1 - digging), weight)
    }
  },
}
const RAKE_ENDS = 0.55

/** It flinches, and then cringes. */
const hit: QuadOneShotDefinition<HitRecord> = {
  start(record, layer) {
    QUADRUPED_ACTIONS.hit.start(record, layer)
    record.dur = 1.6
    if (!layer.dead()) layer.engine.emit('vocalize', { kind: 'yelp' })
  },
  update: untilItsEnd,
  apply(pose, weight, record, layer, dt) {
    QUADRUPED_ACTIONS.hit.apply(pose, weight, record, layer, dt)
    if (layer.dead()) return
    const cringing = weight * plateau(record.t, 0.12, 0.4, 1, 1.6)
    easeField(pose, 'dropF', Math.max(0.3, pose.dropF), cringing)
    easeField(pose, 'dropH', Math.max(0.42, pose.dropH), cringing)
    easeField(pose, 'headRaise', -0.035 / layer.engine.cfg.unit, cringing)
    easeField(pose, 'headPitch', 0.25, cringing)
    easeField(pose, 'eyelid', 0.35, cringing)
    easeField(pose, 'lookW', 0.3, cringing)
  },
}

const sleep: QuadPostureDefinition<LieRecord & QuadPosture> & { kind: 'posture' } = {
  ...QUADRUPED_POSTURES.sleep,
  kind: 'posture',
  fadeOut: 1.6,
}

export const actions: Readonly<Record<string, QuadAction>> = { greet, playbow, sniff, dig, hit, sleep }
