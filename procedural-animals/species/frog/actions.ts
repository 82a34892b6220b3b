/*
 * Defines what the frog can do on request: leaps, croaking, feeding, short acts, postures and
 * death. One-shots set their duration in start, end when update returns true and shape the pose in
 * apply; postures have fade times instead. Pose fields are eased by the action's weight, while
 * eyes and throat are asked for through the frog's own state. Those wishes are cleared after each
 * frame, so apply has to repeat them.
 */
import { easeField } from '../../core/motion/ease-pose.ts'
import { plateau } from '../../core/motion/easing.ts'
import type { HitRecord } from '../../core/motion/quadruped/actions/hit.ts'
import { QUADRUPED_ACTIONS } from '../../core/motion/quadruped/actions.ts'
import type {
  QuadAction,
  QuadOneShotDefinition,
  QuadPostureDefinition,
} from '../../core/motion/quadruped/hooks.ts'
import type { QuadPose } from '../../core/motion/quadruped/pose.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import { durationOf, holdLegs } from '../../kit/behaviour.ts'
import { croak } from './croak.ts'
import { hopAction } from './hop.ts'
import { frogOf, sinkEyes } from './state.ts'
import { attack, eat } from './tongue-strike.ts'

const hop = hopAction({
  height: 0.06,
  distance: 0.3,
  crouchS: 0.16,
  pushS: 0.09,
  landS: 0.34,
  pitch: 0.7,
  trail: 0.65,
  fold: 0.45,
  reachFront: 0.01,
  arcFront: 0.008,
})

/**
 * Higher and longer than the hop, with more time to crouch, push off and land.
 */
const jump = hopAction({
  height: 0.22,
  distance: 1,
  crouchS: 0.22,
  pushS: 0.12,
  landS: 0.45,
  pitch: 1,
  trail: 0.55,
  fold: 0.62,
  reachFront: 0.03,
  arcFront: 0.01,
})

/** It draws its eyes in. */
const blink: QuadOneShotDefinition = {
  fade: 0.05,
  start(record) {
    record.dur = 0.4
  },
  update: ({ t, dur }) => t >= dur,
  apply(_pose, _weight, { t }, { engine }) {
    // The eyes are back out at 0.36 s, shortly before the action ends at 0.4.
    sinkEyes(frogOf(engine), plateau(t, 0, 0.09, 0.16, 0.36))
  },
}

/** It drinks through the skin of its belly, which it presses to the ground. */
const drink: QuadOneShotDefinition = {
  fade: 0.6,
  start(record) {
    record.dur = durationOf(record.opts, 5)
  },
  update: ({ t, dur }) => t >= dur,
  apply(pose, weight, _record, { engine }) {
    easeField(pose, 'gaitW', 0, weight)
    easeField(pose, 'dropH', 1, weight)
    easeField(pose, 'dropF', 0.2, weight)
    easeField(pose, 'groundW', 1, weight)
    easeField(pose, 'eyelid', 0.3, weight)
    // A wish isn't eased like a pose field, so the weight is worked in here: 1 leaves the throat's
    // pumping alone, and a full weight brings it to 0.6.
    frogOf(engine).wants.pump = lerp(1, 0.6, weight)
  },
}

/** A blow throws it less far than others, and half the time it hops away a moment later. */
const hit: QuadOneShotDefinition<HitRecord> = {
  // The options are copied, so the caller's object keeps its strength. This must precede the
  // shared start, which gets the reduced value: a strength of 2 arrives as 0.3.
  start(record, layer) {
    const { engine } = layer
    record.opts = { ...record.opts, strength: 0.15 * (record.opts.strength ?? 1) }
    QUADRUPED_ACTIONS.hit.start(record, layer)
    // Only sets a timer in seconds; fleeAfterHit in behaviour.ts counts it down and starts the
    // hop.
    if (engine.rand() < 0.5) frogOf(engine).fleeAfter = 0.9
  },
  update: (record, dt, layer) => QUADRUPED_ACTIONS.hit.update(record, dt, layer),
  apply(pose, weight, { t, lx }, layer) {
    // The dead are pushed, but don't flinch.
    if (layer.dead()) return
    // Rises within 0.08 s and then dies away: 0.2 s after the peak about 37% is left.
    const flinch = smoothstep(0, 0.08, t) * Math.exp(-5 * Math.max(0, t - 0.08)) * weight
    easeField(pose, 'roll', 0.12 * lx, flinch)
    easeField(pose, 'bend', -0.15 * lx, flinch)
    // Whoever lies already isn't lifted.
    easeField(pose, 'dropF', Math.max(0.4, pose.dropF), flinch)
    easeField(pose, 'dropH', Math.max(0.15, pose.dropH), flinch)
    easeField(pose, 'headPitch', 0.08, flinch)
    sinkEyes(frogOf(layer.engine), flinch)
  },
}

type Posture = QuadPostureDefinition & { kind: 'posture' }

const sit: Posture = {
  kind: 'posture',
  fadeIn: 0.6,
  fadeOut: 0.5,
  // A negative dropF lifts the front while the rear sinks a little, which gives the upright seat.
  apply(pose, weight, _record, { engine }) {
    holdLegs(pose, weight)
    easeField(pose, 'dropF', -0.55, weight)
    easeField(pose, 'dropH', 0.1, weight)
    // Dividing by the unit turns metres into the measure headRaise uses.
    easeField(pose, 'headRaise', 0.004 / engine.cfg.unit, weight)
    easeField(pose, 'headPitch', -0.1, weight)
  },
}

/**
 * Shared by lying and sleeping, so both rest in the same position and sleep only adds to it.
 */
function lieFlat(pose: QuadPose, weight: number, { cfg }: QuadrupedEngine): void {
  holdLegs(pose, weight)
  easeField(pose, 'dropF', 0.95, weight)
  easeField(pose, 'dropH', 1, weight)
  easeField(pose, 'groundW', 1, weight)
  easeField(pose, 'headRaise', -0.003 / cfg.unit, weight)
  easeField(pose, 'headPitch', 0.08, weight)
  easeField(pose, 'breathRate', 0.7, weight)
}

const lie: Posture = {
  kind: 'posture',
  fadeIn: 0.8,
  fadeOut: 0.6,
  apply: (pose, weight, _record, { engine }) => lieFlat(pose, weight, engine),
}

const sleep: Posture = {
  kind: 'posture',
  fadeIn: 1.2,
  fadeOut: 0.8,
  apply(pose, weight, { t }, { engine }) {
    lieFlat(pose, weight, engine)
    // Sleep deepens from 0.8 to 2.2 s, so the frog lies down first and shuts its eyes after; at
    // 1.5 s it is halfway. The weight as a factor opens them again as the posture fades.
    const deep = smoothstep(0.8, 2.2, t) * weight
    const frog = frogOf(engine)
    easeField(pose, 'eyelid', 1, deep)
    sinkEyes(frog, 0.6 * deep)
    frog.wants.pump = lerp(1, 0.5, deep)
    easeField(pose, 'breathRate', 0.5, deep)
    easeField(pose, 'lookW', 0, deep)
  },
}

const death: Posture = {
  kind: 'posture',
  fadeIn: 0.3,
  fadeOut: 1.6,
  apply(pose, weight, { t }, { engine }) {
    // The body sinks from a partial crouch to the ground in half a second, on top of the posture's
    // own fade.
    const down = smoothstep(0, 0.5, t)
    const frog = frogOf(engine)
    holdLegs(pose, weight)
    easeField(pose, 'bodyOmega', 1.4, weight)
    easeField(pose, 'dropF', lerp(0.4, 1, down), weight)
    easeField(pose, 'dropH', lerp(0.3, 1, down), weight)
    easeField(pose, 'groundW', 1, weight)
    easeField(pose, 'flex', -0.1 * smoothstep(0.3, 1.4, t), weight)
    easeField(pose, 'headPitch', 0.15, weight)
    easeField(pose, 'headLimp', 0.6, weight)
    easeField(pose, 'breathAmp', 0, weight)
    // Besides stopping the breath, this takes the rate below the 0.1 under which pumpThroat gives
    // the throat no strength.
    easeField(pose, 'breathRate', 0, weight)
    easeField(pose, 'lookW', 0, weight)
    easeField(pose, 'jaw', 0.08, down * weight)
    easeField(pose, 'eyelid', 0.6, down * weight)
    // Set without the weight, so the throat stops at once and not with the fade.
    frog.wants.pump = 0
    sinkEyes(frog, 0.5 * down * weight)
  },
}

export const actions: Readonly<Record<string, QuadAction>> = {
  hop,
  jump,
  croak,
  blink,
  attack,
  eat,
  sit,
  lie,
  sleep,
  drink,
  hit,
  death,
}
