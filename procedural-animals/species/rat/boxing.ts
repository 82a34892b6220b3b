/*
 * Lets the rat box on its hind legs and bite, alone or one after the other. Both actions share
 * `hitWithPaws`, which reports jabs as they land, and `boxWithPaws`, which poses them. `attack`
 * wraps the common bite in a record of its own, whose clock starts when the boxing ends, and
 * blends the two poses where they meet.
 */
import { Vector3 } from 'three'
import { easeField } from '../../core/motion/ease-pose.ts'
import { attack as bite, type AttackRecord } from '../../core/motion/quadruped/actions/attack.ts'
import type { QuadOneShotDefinition } from '../../core/motion/quadruped/hooks.ts'
import type { QuadPose } from '../../core/motion/quadruped/pose.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { tmpVec } from '../../core/motion/scratch.ts'
import { clamp, smoothstep } from '../../core/scalar.ts'
import { rearUp, rise, movePaw, type Rearing } from './rearing.ts'

interface Boxing extends Rearing {
  target: Vector3 | null
  /** Jabs that have hit. */
  hits: number
}

/** Seconds at which jabs hit, and at which the left and the right paw begin theirs. */
const HITS_S = [0.5, 0.68, 0.98]
/**
 * A jab peaks 0.15 seconds after it starts, so the first two peak at 0.53 and 0.71, just after
 * their hits at 0.5 and 0.68. The third hit, at 0.98, falls in the left paw's second jab.
 */
const JABS_S = [0.38, 0.56]

function hitWithPaws(record: Boxing, engine: QuadrupedEngine): void {
  // `hits` is also the index of the next time to wait for. At most one jab is reported in a frame,
  // so after a long frame the others follow in the next ones.
  if (record.hits >= HITS_S.length || record.t < HITS_S[record.hits]) return
  record.hits++
  const direction = engine.forward(engine.heading, new Vector3())
  const position = engine.fr.shC.clone().addScaledVector(direction, 0.04 * engine.cfg.s)
  engine.emit('attackHit', { position, direction, style: 'box' })
}

/**
 * 0 before the start and after 0.3 seconds, 1 halfway. The square makes it set off and come to
 * rest gently.
 */
const jab = (t: number): number => Math.sin(Math.PI * clamp(t / 0.3, 0, 1)) ** 2

function boxWithPaws(
  pose: QuadPose,
  weight: number,
  record: Boxing,
  engine: QuadrupedEngine,
  length: number,
): void {
  const { t, target } = record
  const { cfg, fr, heading } = engine
  const { body, paws } = rise(record, engine, weight, { seconds: 0.35, length })
  rearUp(pose, engine, body, 0.95)
  easeField(pose, 'bodyOmega', 1.8, body)
  easeField(pose, 'headPitch', -0.15, body)
  easeField(pose, 'earFlat', 1, body)
  for (let leg = 0; leg < 2; leg++) {
    // Each paw strikes again 0.42 seconds later, half as hard.
    const struck = jab(t - JABS_S[leg]) + 0.5 * jab(t - JABS_S[leg] - 0.42)
    const place = tmpVec().copy(fr.shC)
    place.addScaledVector(engine.forward(heading, tmpVec()), (0.046 + 0.02 * struck) * cfg.s)
    place.addScaledVector(engine.left(heading, tmpVec()), (leg ? -0.008 : 0.008) * cfg.s)
    place.y += (-0.02 + 0.016 * struck) * cfg.s
    // Drawn up to 15 percent toward the target at full strike. Taking the higher of the two
    // heights keeps a low target from pulling the paw down.
    if (target) place.lerp(tmpVec(target.x, Math.max(target.y, place.y), target.z), 0.15 * struck)
    movePaw(pose, leg, place, paws, smoothstep(0.1, 0.3, t))
  }
  easeField(pose, 'jaw', 0.25, body * smoothstep(0.1, 0.25, t))
  easeField(pose, 'jawOmega', 30, body)
}

const copyOf = (target: Vector3 | null | undefined) => (target ? new Vector3().copy(target) : null)

export const box: QuadOneShotDefinition<Boxing> = {
  fade: 0.2,
  needsStand: true,
  start(record) {
    record.dur = record.opts.duration ?? 2.2
    record.hits = 0
    record.target = copyOf(record.opts.target)
  },
  update(record, _dt, { engine }) {
    hitWithPaws(record, engine)
    return record.t >= record.dur
  },
  apply(pose, weight, record, { engine }) {
    if (record.target) {
      pose.look = record.target
      easeField(pose, 'lookW', 1, weight)
    }
    boxWithPaws(pose, weight, record, engine, record.dur)
  },
}

interface Attack extends Boxing {
  /** Seconds of boxing before the bite; 0 without it. */
  boxingS: number
  /** With a clock of its own. */
  bite: AttackRecord
}

/** Bites, and often boxes before it. */
export const attack: QuadOneShotDefinition<Attack> = {
  fade: 0.15,
  needsStand: true,
  start(record, layer) {
    const { speed, cfg, rand } = layer.engine
    const { style, target } = record.opts
    // An asked style decides it. Otherwise it boxes first half of the time, and only when slow or
    // standing.
    const boxes = style === 'box' || (style !== 'bite' && speed < 0.3 * cfg.sq && rand() < 0.5)
    record.boxingS = boxes ? 1.9 : 0
    // A full count means there is nothing left to report, so a plain bite gives no jab hits.
    record.hits = boxes ? 0 : HITS_S.length
    record.target = copyOf(target)
    // A shallow copy, so the bite can have its own clock and duration while sharing the options
    // and target. It has to be started before its duration is added to the boxing time below.
    record.bite = { ...record, tune: { style: 'bite-lunge' } } as unknown as AttackRecord
    bite.start(record.bite, layer)
    record.dur = record.boxingS + record.bite.dur
  },
  update(record, dt, layer) {
    hitWithPaws(record, layer.engine)
    // Negative during the boxing: at 1.5 seconds of 1.9 it is -0.4, and the bite isn't updated
    // until it reaches 0.
    record.bite.t = record.t - record.boxingS
    return record.bite.t >= 0 && bite.update(record.bite, dt, layer)
  },
  apply(pose, weight, record, layer, dt) {
    const { t, boxingS } = record
    // The poses overlap: the bite comes in from 1.75 to 1.95 seconds while the boxing is still
    // applied up to 2.1. Without boxing the bite begins at once, with about 0.84 of its weight.
    if (boxingS && t < boxingS + 0.2) boxWithPaws(pose, weight, record, layer.engine, boxingS)
    if (t <= boxingS - 0.15) return
    const [left, right] = pose.legs
    // Kept from before the bite, which changes `reach` in place, so that just 0.55 of what it adds
    // remains: from 0 to 1 becomes 0.55.
    const [reachLeft, reachRight] = [left.reach, right.reach]
    bite.apply(pose, weight * smoothstep(boxingS - 0.15, boxingS + 0.05, t), record.bite, layer, dt)
    // Its paws do less than a cat's.
    left.reach = reachLeft + 0.55 * (left.reach - reachLeft)
    right.reach = reachRight + 0.55 * (right.reach - reachRight)
  },
}
