/*
 * Defines the boar's one-shot actions and gathers them in one table by name. Each keeps its state
 * in a record: start fills it, update advances timers, emits sounds and returns true when the
 * action is over, and apply writes the pose for the current time without changing the record.
 * Eating and being hit wrap the shared quadruped versions, whose work runs first so that the
 * boar's own movement lands on top of it. Lying, sleeping and head shaking come ready-made from
 * the kit with the boar's timings.
 */
import { easeField } from '../../core/motion/ease-pose.ts'
import { fract, plateau } from '../../core/motion/easing.ts'
import type { FeedRecord } from '../../core/motion/quadruped/actions/feed.ts'
import type { HitRecord } from '../../core/motion/quadruped/actions/hit.ts'
import { QUADRUPED_ACTIONS, QUADRUPED_POSTURES } from '../../core/motion/quadruped/actions.ts'
import type { QuadAction, QuadOneShot, QuadOneShotDefinition } from '../../core/motion/quadruped/hooks.ts'
import { tmpVec } from '../../core/motion/scratch.ts'
import { clamp, smoothstep, TAU } from '../../core/scalar.ts'
import { durationOf, fadeOut } from '../../kit/behaviour.ts'
import { headShake } from '../../kit/habits.ts'
import { lieDown } from '../../kit/lying.ts'
import { attack } from './attack.ts'
import { boarOf } from './state.ts'

/**
 * `nextGrunt` counts down in seconds. `side` is -1 or 1 and shifts the phase of the head's slow
 * sway, so that two boars need not swing alike.
 */
interface Rooting extends FeedRecord {
  nextGrunt: number
  side: number
}

/** Its snout ploughs forward through the soil, then flicks up, now to one side and now to the other. */
const eat: QuadOneShotDefinition<Rooting> = {
  ...QUADRUPED_ACTIONS.eat,
  start(record, layer) {
    QUADRUPED_ACTIONS.eat.start(record, layer)
    const { rand } = layer.engine
    record.nextGrunt = 1 + 2 * rand()
    record.side = rand() < 0.5 ? -1 : 1
  },
  update(record, dt, layer) {
    const { engine } = layer
    // One grunt at most per update. The wait is drawn afresh from 1.5 to 4 seconds, so time
    // overshot in a long frame is dropped, not made up.
    record.nextGrunt -= dt
    if (record.nextGrunt <= 0) {
      record.nextGrunt = 1.5 + 2.5 * engine.rand()
      engine.emit('vocalize', { kind: 'grunt' })
    }
    return QUADRUPED_ACTIONS.eat.update(record, dt, layer)
  },
  apply(pose, weight, record, layer, dt) {
    QUADRUPED_ACTIONS.eat.apply(pose, weight, record, layer, dt)
    const { t, side } = record
    const { engine } = layer
    const { cfg, heading } = engine
    // The rooting fades in between 0.6 and 1.4 seconds, after the shared action has begun to bring
    // the head down.
    const roots = weight * smoothstep(0.6, 1.4, t)
    const cycles = 1.1 * t
    const cycle = fract(cycles)
    // The push is at its full between 0.45 and 0.55 of a cycle and the flick between 0.6 and 0.62.
    // Both are back at 0 by 0.95, so nothing jumps when the next cycle starts.
    const pushes = plateau(cycle, 0, 0.45, 0.55, 0.95) * roots
    const flicks = plateau(cycle, 0.4, 0.6, 0.62, 0.95) * roots
    // Picks the flick's side from the cycle's number, with no state to keep: cycles 0, 1 and 2
    // give -1, 1 and 0, which is right, left and straight up, and then it repeats. It changes
    // while `flicks` is 0, so the switch does not show.
    const way = ((Math.floor(cycles) * 7919) % 3) - 1
    pose.headPos.addScaledVector(engine.forward(heading, tmpVec()), 0.045 * cfg.s * pushes)
    pose.headPos.addScaledVector(engine.left(heading, tmpVec()), 0.03 * cfg.s * way * flicks)
    pose.headPos.y += 0.035 * cfg.s * flicks
    pose.headPitch -= 0.3 * flicks
    pose.headYaw += 0.22 * Math.sin(0.8 * t + side) * roots + 0.15 * way * flicks
    pose.headRoll += 0.12 * way * flicks
    // Cutting off the negative half and raising the rest to the fourth power leaves short chomps
    // with the mouth shut in between.
    easeField(pose, 'jaw', 0.035 * Math.max(0, Math.sin(5.5 * t)) ** 4, weight)
    easeField(pose, 'earFlat', 0.15, roots)
  },
}

interface Sniff extends QuadOneShot {
  yaw: number
  snorted: boolean
}

/** Holds its snout into the wind, and snorts. */
const sniff: QuadOneShotDefinition<Sniff> = {
  fade: 0.4,
  start(record, { engine }) {
    // Between 3.2 and 4.7 seconds, unless the options say otherwise.
    record.dur = durationOf(record.opts, 3.2 + 1.5 * engine.rand())
    record.yaw = 0.7 * (engine.rand() - 0.5)
    record.snorted = false
  },
  update(record, _dt, { engine }) {
    const { t, dur } = record
    // The flag keeps the snort to one per action, though this condition stays true for the last
    // 0.6 seconds.
    if (!record.snorted && t > dur - 0.6) {
      record.snorted = true
      engine.emit('vocalize', { kind: 'snort' })
    }
    return t >= dur
  },
  apply(pose, weight, { t, dur, yaw }, { engine }) {
    const { unit } = engine.cfg
    const held = weight * smoothstep(0, 0.6, t)
    // Two unrelated rates, 2.3 and 3.7 a second, make the snout's tremble look irregular; the
    // pattern repeats after 10 seconds.
    const quiver = 0.05 * Math.sin(2.3 * TAU * t) + 0.035 * Math.sin(3.7 * TAU * t + 1)
    easeField(pose, 'lookW', 0, held)
    easeField(pose, 'headRaise', 0.1 / unit, held)
    easeField(pose, 'neckReach', 0.02 / unit, held)
    easeField(pose, 'headPitch', quiver - 0.5, held)
    easeField(pose, 'headOmega', 2.2, held)
    easeField(pose, 'headYaw', yaw + 0.25 * Math.sin(0.9 * t) + 0.4 * quiver, held)
    easeField(pose, 'earFlat', -0.25, held)
    easeField(pose, 'earTwitch', 0.3, held)
    // One factor rises while the other still holds and then falls, which makes a short pulse. Its
    // 0.6 matches the moment at which update emits the snort, so change both together.
    const snorts = (1 - fadeOut(t, dur, 0.6, 0.5)) * fadeOut(t, dur, 0.4, 0.2) * weight
    easeField(pose, 'breathAmp', 2.5, snorts)
    easeField(pose, 'headPitch', -0.3, snorts)
    easeField(pose, 'tailLift', 0.15, held)
  },
}

interface Grunt extends QuadOneShot {
  said: number
}

/**
 * These three set both the sound and the length: grunts are due after 0.2, 0.6 and 1.0 seconds,
 * and the action ends at 0.2 + 3 * 0.4 = 1.4.
 */
const GRUNTS = 3
const GRUNT_S = 0.4
const FIRST_GRUNT_S = 0.2

const grunt: QuadOneShotDefinition<Grunt> = {
  fade: 0.2,
  start(record) {
    record.dur = FIRST_GRUNT_S + GRUNTS * GRUNT_S
    record.said = 0
  },
  update(record, _dt, { engine }) {
    const { t, dur, said } = record
    // `said` is both the count and the index of the next grunt's time, so a late frame emits one
    // grunt and leaves the next to the following update.
    if (said < GRUNTS && t > FIRST_GRUNT_S + said * GRUNT_S) {
      record.said++
      engine.emit('vocalize', { kind: 'grunt' })
    }
    return t >= dur
  },
  apply(pose, weight, { t }) {
    const voice = Math.max(0, Math.sin(Math.PI * clamp((t - FIRST_GRUNT_S) / GRUNT_S, 0, GRUNTS)))
    easeField(pose, 'jaw', 0.05 * voice, weight)
    easeField(pose, 'jawOmega', 25, weight)
    easeField(pose, 'breathAmp', 1 + 1.5 * voice, weight)
    easeField(pose, 'headPitch', 0.08, weight * smoothstep(0, 0.3, t))
  },
}

interface Hit extends HitRecord {
  squealed: boolean
}

/** Squeals and turns to whoever struck it. */
const hit: QuadOneShotDefinition<Hit> = {
  ...QUADRUPED_ACTIONS.hit,
  start(record, layer) {
    // Must run before the lines below, which read the record's `dir` and replace its duration.
    QUADRUPED_ACTIONS.hit.start(record, layer)
    const { dir } = record
    record.dur = 1
    // The dead are pushed, but feel nothing.
    record.squealed = layer.dead()
    // The heading points against the push, back at whoever struck: a push along +x gives atan2(-1,
    // 0), a quarter turn toward -x. It is left in the boar's own state, where it outlasts this
    // record.
    if (!layer.dead()) boarOf(layer.engine).struck = { heading: Math.atan2(-dir.x, -dir.z), t: 0 }
  },
  update(record, _dt, { engine }) {
    if (!record.squealed && record.t > 0.05) {
      record.squealed = true
      engine.emit('vocalize', { kind: 'squeal' })
    }
    return record.t >= record.dur
  },
  apply(pose, weight, record, layer, dt) {
    // Runs for the dead as well, so a carcass is still shoved; the squeal's pose below is for the
    // living.
    QUADRUPED_ACTIONS.hit.apply(pose, weight, record, layer, dt)
    if (layer.dead()) return
    const { t } = record
    // The mouth starts to open at 0.03 seconds, just before update emits the squeal at 0.05, and
    // has closed by 0.8, within the action's one second.
    const squeals = plateau(t, 0.03, 0.12, 0.5, 0.8) * weight
    easeField(pose, 'jaw', 0.32 + 0.04 * Math.sin(12 * TAU * t), squeals)
    easeField(pose, 'jawOmega', 35, weight)
    easeField(pose, 'headPitch', -0.3, squeals)
    easeField(pose, 'eyelid', 0.4, squeals)
    easeField(pose, 'tailLift', 0.5, weight)
    easeField(pose, 'tailStiff', 1.5, weight)
  },
}

/**
 * Both `lie` and `sleep` use lieDown; `sleep` passes a posture of its own, while `lie` takes the
 * default.
 */
export const actions: Readonly<Record<string, QuadAction>> = {
  eat,
  sniff,
  grunt,
  headshake: headShake({
    rate: 4.5,
    roll: 0.35,
    yaw: 0.12,
    pitch: -0.05,
    duration: 0.9,
    calms: [0.5, 0.85],
  }),
  attack,
  hit,
  lie: lieDown({ fadeIn: 1.4, fadeOut: 1.3 }),
  sleep: lieDown({ fadeIn: 1.5, fadeOut: 1.4 }, QUADRUPED_POSTURES.sleep),
}
