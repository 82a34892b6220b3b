/*
 * Defines what a goat can do on top of its gait: one-shots that end by themselves, and the
 * postures of lying, sleeping and dying. For the one-shots written out here, `start` fills the
 * record, `update` sends events and returns true once time is up, and `apply` eases the pose
 * toward target values by weight. Choices such as side or leg are drawn in `start` and kept in the
 * record, so they hold from frame to frame. Event times in `update` are matched by hand to the
 * windows in `apply`, so the two have to be changed together.
 */
import { Vector3 } from 'three'
import { easeField, easeLegField } from '../../core/motion/ease-pose.ts'
import { plateau } from '../../core/motion/easing.ts'
import type { HitRecord } from '../../core/motion/quadruped/actions/hit.ts'
import { QUADRUPED_ACTIONS, QUADRUPED_POSTURES } from '../../core/motion/quadruped/actions.ts'
import type {
  QuadAction,
  QuadOneShot,
  QuadOneShotDefinition,
  QuadPostureDefinition,
} from '../../core/motion/quadruped/hooks.ts'
import type { QuadPose } from '../../core/motion/quadruped/pose.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { clamp, lerp, smoothstep, TAU } from '../../core/scalar.ts'
import { durationOf, fadeOut, shoulderRise, tellHeadbutt } from '../../kit/behaviour.ts'
import { headShake, liftForefoot } from '../../kit/habits.ts'
import { lieDown, sleepHeadAside } from '../../kit/lying.ts'
import { isBuck, type GoatParams } from './variation.ts'

/**
 * Both are settled in `start`; a yaw drawn anew in each frame would make the head tremble.
 */
interface Browse extends QuadOneShot {
  rear: boolean
  yaw: number
}

/** Nibbles at leaves above its head, mostly on its hind legs. */
const browse: QuadOneShotDefinition<Browse> = {
  fade: 0.5,
  needsStand: true,
  start(record, { engine }) {
    record.rear = record.opts.rear ?? true
    record.dur = durationOf(record.opts, record.rear ? 5 : 4.5)
    // Up to a quarter radian to either side.
    record.yaw = (engine.rand() - 0.5) * 0.5
  },
  update: ({ t, dur }) => t >= dur,
  apply(pose, weight, record, { engine }) {
    const { t, rear, yaw } = record
    const { unit } = engine.cfg
    // Runs 1.1 times a second: the mouth opens from 0.2 of a cycle, is widest at 0.35 to 0.4 and
    // has shut by 0.7.
    const bite = plateau((1.1 * t) % 1, 0.2, 0.35, 0.4, 0.7)
    const reached = weight * smoothstep(0, 0.9, t)
    easeField(pose, 'lookW', 0, reached)
    easeField(pose, 'headPitch', -0.75 - 0.12 * bite, reached)
    easeField(pose, 'headRaise', (0.1 + 0.015 * bite) / unit, reached)
    easeField(pose, 'neckReach', 0.03 / unit, reached)
    easeField(pose, 'headYaw', yaw + 0.1 * Math.sin(0.8 * t), reached)
    easeField(pose, 'jaw', 0.05 + 0.18 * bite, reached)
    easeField(pose, 'jawOmega', 16, reached)
    easeField(pose, 'earFlat', -0.1, reached)
    easeField(pose, 'tailLift', 0.15, reached)
    // Comes last, since it eases some of the head fields set above toward other values.
    if (rear) standOnHindLegs(pose, weight, record, engine, bite)
  },
}

/**
 * Lifts the forehand, folds the front legs and turns the head back from the steep pitch that suits
 * a goat on all fours, as the trunk itself now points up.
 */
function standOnHindLegs(
  pose: QuadPose,
  weight: number,
  { t, dur }: Browse,
  engine: QuadrupedEngine,
  bite: number,
): void {
  const { k, unit } = engine.cfg
  const reared = weight * smoothstep(0.2, 1.3, t) * fadeOut(t, dur, 1.2, 0.2)
  // The front legs fold once the shoulders have left their height.
  const risen = smoothstep(0.004 * k, 0.04 * k, shoulderRise(engine))
  // Two limits on the folding. The first holds it back early on: at full weight and 0.45 s the
  // ramp is at 0.5, so the legs are at most half folded. The second ties it to the height of the
  // shoulders, so that the legs unfold again as the body comes down.
  const tucked = Math.min(weight * smoothstep(0.2, 0.7, t), weight * risen + reared)
  easeField(pose, 'gaitW', 0, weight)
  easeField(pose, 'legGait', 0, weight)
  easeField(pose, 'dropF', -1.2, reared)
  easeField(pose, 'dropH', 0.15, reared)
  foldFrontLegs(pose, 0.3, tucked)
  easeField(pose, 'headPitch', 0.1 - 0.1 * bite, reared)
  easeField(pose, 'headRaise', 0, reared)
  easeField(pose, 'neckReach', 0.045 / unit, reared)
}

/**
 * Legs 0 and 1 are the front pair.
 */
function foldFrontLegs(pose: QuadPose, extend: number, weight: number): void {
  for (let leg = 0; leg < 2; leg++) {
    easeLegField(pose, leg, 'tuck', 1, weight)
    easeLegField(pose, leg, 'extend', extend, weight)
  }
}

interface Bleat extends QuadOneShot {
  said: boolean
}

/**
 * The voice is sent as an event, while the pose runs on two weights: `raised` for head, ears and
 * tail, and `voice` for mouth and breath.
 */
const bleat: QuadOneShotDefinition<Bleat> = {
  fade: 0.25,
  start(record) {
    record.dur = record.opts.duration ?? 1.7
    record.said = false
  },
  update(record, _dt, { engine }) {
    // Sent once, at 0.4 s, while the mouth is opening between 0.35 and 0.5 s.
    if (!record.said && record.t > 0.4) {
      record.said = true
      engine.emit('vocalize', { kind: 'bleat' })
    }
    return record.t >= record.dur
  },
  apply(pose, weight, { t, dur }, { engine }) {
    const { unit } = engine.cfg
    const raised = weight * smoothstep(0, 0.35, t)
    // The end hangs on the duration: with 1.7 s the mouth begins to close at 1.25 and is shut at
    // 1.55. The four times stay in order only if `dur` is more than 0.95.
    const voice = weight * plateau(t, 0.35, 0.5, dur - 0.45, dur - 0.15)
    easeField(pose, 'lookW', 0.3, raised)
    easeField(pose, 'headPitch', -0.55, raised)
    easeField(pose, 'headRaise', 0.04 / unit, raised)
    easeField(pose, 'neckReach', 0.015 / unit, raised)
    easeField(pose, 'earFlat', 0.3, raised)
    easeField(pose, 'tailLift', 0.2, raised)
    // The jaw trembles eleven times a second, between 0.35 and 0.49.
    easeField(pose, 'jaw', 0.42 + 0.07 * Math.sin(TAU * 11 * t), voice)
    easeField(pose, 'breathAmp', 2.2, voice)
    easeField(pose, 'jawOmega', 30, weight)
  },
}

interface Paw extends QuadOneShot {
  /** Of the legs: 0 is the left front leg, 1 the right one. */
  leg: number
  /**
   * How many scrapes have been reported so far.
   */
  strokes: number
}

/** Two strokes of a front hoof over the ground, and when the first begins. */
const STROKE_S = 0.9
const FIRST_STROKE_S = 0.35

/**
 * `stroke` in `apply` and `scraped` in `update` both derive from the same two constants, so the
 * sound stays with the hoof when these change.
 */
const paw: QuadOneShotDefinition<Paw> = {
  fade: 0.3,
  needsStand: true,
  start(record, { engine }) {
    const { side } = record.opts
    record.dur = 2.6
    // Side 1 takes the left leg and -1 the right one. With neither, chance decides, and only then
    // is a random number drawn.
    record.leg = side === -1 ? 1 : side === 1 || engine.rand() < 0.5 ? 0 : 1
    record.strokes = 0
  },
  update(record, _dt, { engine }) {
    const { t, leg } = record
    // The hoof scrapes in the last third of a stroke.
    const scraped = Math.floor(clamp((t - FIRST_STROKE_S - 0.68 * STROKE_S) / STROKE_S + 1, 0, 2))
    // The count reaches 1 at 0.35 + 0.68 * 0.9 = 0.962 s and 2 at 1.862 s. Comparing counts sends
    // one event for each rise, however many frames pass between.
    if (scraped > record.strokes) {
      record.strokes = scraped
      const { def, contact } = engine.legs[leg]
      engine.emit('footstep', {
        foot: def.key,
        position: contact.clone(),
        speed: 0,
        strength: 0.6,
        paw: true,
      })
    }
    return t >= record.dur
  },
  apply(pose, weight, { t, leg }, { engine }) {
    const { unit } = engine.cfg
    // Begins to fade at 2.2 s, just after the second stroke ends at 2.15.
    const pawing = weight * plateau(t, 0.15, 0.35, 2.2, 2.5)
    easeField(pose, 'gaitW', 0, weight)
    easeField(pose, 'legGait', 0, weight)
    easeField(pose, 'headPitch', 0.35, pawing)
    easeField(pose, 'headRaise', -0.05 / unit, pawing)
    easeField(pose, 'lookW', 0, pawing)
    const stroke = clamp((t - FIRST_STROKE_S) / STROKE_S, 0, 2)
    // At the end `stroke` stays at 2, whose fraction is 0. Taking 1 instead keeps the hoof where
    // the stroke left it, rather than at the start of a third.
    const way = stroke === 2 ? 1 : stroke - Math.floor(stroke)
    // Goes from -0.15 to 1 in the first fifth of a stroke, stays there, and is drawn back to -0.15
    // between 0.62 and 0.98. `lift` ends at 0.7, so most of the way back is made with the hoof
    // low.
    const ahead = -0.15 + 1.15 * (smoothstep(0, 0.2, way) - smoothstep(0.62, 0.98, way))
    const lift = plateau(way, 0, 0.16, 0.6, 0.7)
    liftForefoot(pose, engine, leg, { up: 0.1 * lift + 0.004, ahead: 0.07 * ahead }, pawing)
  },
}

interface Headbutt extends QuadOneShot {
  hit: boolean
  side: number
  /** How much it attacks out of a run, 0 to 1. */
  run: number
  target: Vector3 | null
}

/** Rears up and butts; out of a run it only lowers its head. */
const attack: QuadOneShotDefinition<Headbutt> = {
  fade: 0.15,
  needsStand: true,
  start(record, { engine }) {
    const { side, target } = record.opts
    record.dur = 2.1
    record.hit = false
    record.side = side ?? (engine.rand() < 0.5 ? -1 : 1)
    // 0 up to 0.8 times `sq` and 1 from 2.5 times on; between them the two ways of attacking are
    // blended.
    record.run = smoothstep(0.8, 2.5, engine.speed / engine.cfg.sq)
    record.target = target ? new Vector3().copy(target) : null
  },
  update(record, _dt, { engine }) {
    // Just before the thrust is complete at 1.2 s, when the forehand has all but come down.
    if (!record.hit && record.t >= 1.18) {
      record.hit = true
      tellHeadbutt(engine, record.target)
    }
    return record.t >= record.dur
  },
  apply(pose, weight, { t, run, side, target }, { engine }) {
    const { unit } = engine.cfg
    // What is left for rearing; `lowered` below takes the share of the run.
    const standing = weight * (1 - run)
    if (target) {
      pose.look = target
      easeField(pose, 'lookW', 0.6, weight)
    }
    const reared = standing * plateau(t, 0.1, 0.8, 0.92, 1.2)
    const butted = weight * plateau(t, 0.98, 1.2, 1.45, 2)
    // The legs fold faster than the body rises, fully by 0.4 s against 0.8, and begin to unfold at
    // 1.02 s to meet the ground. The maximum keeps them folded at least as far as the goat is
    // still reared.
    const tucked = Math.max(reared, standing * plateau(t, 0.1, 0.4, 1.02, 1.16))
    easeField(pose, 'gaitW', 0, standing * (1 - smoothstep(1.6, 2.05, t)))
    easeField(pose, 'legGait', 0, standing * (1 - smoothstep(1.5, 2, t)))
    const lowered = weight * run * plateau(t, 0.3, 0.9, 1.3, 1.9)
    easeField(pose, 'headPitch', 0.8, lowered)
    easeField(pose, 'headRaise', -0.06 / unit, lowered)

    easeField(pose, 'dropF', -1.35, reared)
    easeField(pose, 'dropH', 0.2, reared)
    easeField(pose, 'pitch', 0.05, reared)
    // From 0.85 s on the folded legs reach out for the landing.
    foldFrontLegs(pose, lerp(0.25, 0.9, smoothstep(0.85, 1.1, t)), tucked)
    easeField(pose, 'headRoll', 0.45 * side, reared)
    easeField(pose, 'headYaw', -0.2 * side, reared)
    easeField(pose, 'headPitch', 0.15, reared)
    easeField(pose, 'headRaise', 0.03 / unit, reared)

    // Eased after the rearing, so that from 0.98 to 1.2 s, where both have weight, the thrust wins
    // over it.
    easeField(pose, 'dropF', 0.28 * (1 - run), butted)
    easeField(pose, 'fwd', 0.07 / unit, butted)
    easeField(pose, 'headPitch', 0.95, butted)
    easeField(pose, 'headRaise', -0.07 / unit, butted)
    easeField(pose, 'neckReach', 0.03 / unit, butted)

    easeField(pose, 'earFlat', 0.8, weight * smoothstep(0, 0.2, t))
    easeField(pose, 'earTwitch', 0, weight)
    easeField(pose, 'tailLift', 0.4, weight)
    // The maximum keeps hair that something else has raised further.
    if (isBuck(engine.params as GoatParams)) pose.furRaise = Math.max(pose.furRaise, 0.6 * weight)
  },
}

interface Hit extends HitRecord {
  dead: boolean
}

/** It staggers, then shakes the blow off. */
const hit: QuadOneShotDefinition<Hit> = {
  start(record, layer) {
    // Runs first, so that the duration set next is the one that counts.
    QUADRUPED_ACTIONS.hit.start(record, layer)
    record.dur = 1.4
    // Looked up once: a goat that is dying when struck keeps the weaker jolt for the whole action.
    record.dead = layer.postures.some(({ name }) => name === 'death')
  },
  update: ({ t, dur }) => t >= dur,
  apply(pose, weight, { t, lx, lz, dead }) {
    // Full from 0.1 s, weakened to 0.45 by 0.75 s, and gone at 1.25. On a dead goat the value at
    // 0.75 s is 0.18.
    const jolt =
      plateau(t, 0, 0.1, 0.75, 1.25) * (1 - 0.55 * smoothstep(0.3, 0.75, t)) * weight * (dead ? 0.4 : 1)
    easeField(pose, 'roll', 0.22 * lx, jolt)
    easeField(pose, 'bend', -0.36 * lx, jolt)
    easeField(pose, 'pitch', 0.1 * lz, jolt)
    easeField(pose, 'dropF', 0.2, jolt)
    easeField(pose, 'dropH', 0.13, jolt)
    pose.headLocal.set(0.08 * lx, 0.03, 0.07 * lz - 0.03)
    easeField(pose, 'headLocalW', 1, jolt)
    easeField(pose, 'headYaw', -0.5 * lx, jolt)
    easeField(pose, 'headPitch', -0.3, jolt)
    easeField(pose, 'earFlat', 1, weight * (1 - smoothstep(0.55, 0.95, t)))
    easeField(pose, 'eyelid', 0.7, jolt)
    easeField(pose, 'jaw', 0.16, jolt)
    easeField(pose, 'tailLift', -0.15, jolt)
    // The dead are jolted but don't shake themselves.
    if (dead) return
    const shaken = weight * plateau(t, 0.7, 0.85, 1.12, 1.32)
    easeField(pose, 'headOmega', 5, shaken)
    // Counted from 0.7 s, where `shaken` begins, so the roll sets out from zero.
    easeField(pose, 'headRoll', 0.3 * Math.sin(TAU * 4.2 * (t - 0.7)), shaken)
    easeField(pose, 'earTwitch', 2.5, shaken)
  },
}

const lie = lieDown({ fadeIn: 1.4, fadeOut: 1.3 })
const sleep = sleepHeadAside({
  fadeIn: 1.3,
  fadeOut: 1,
  headYaw: 0.8,
  headPitch: 0.45,
  bend: 0.35,
  earFlat: 0.45,
})

const { death: fall } = QUADRUPED_POSTURES
/** When the body hits the ground. */
const FALLEN_S = 0.85

/** It tips over while its legs still buckle, and its head comes down last. */
const death: QuadPostureDefinition & { kind: 'posture' } = {
  ...fall,
  kind: 'posture',
  // The shared fall writes the pose first; the drop and roll below are then eased over it, and its
  // head weight is scaled.
  apply(pose, weight, record, layer, dt) {
    fall.apply(pose, weight, record, layer, dt)
    const { t, side } = record
    const { air, speed, cfg } = layer.engine
    // A goat that falls out of a run doesn't buckle at first; this wears off between 0.3 and 0.7
    // s. In the air it counts as not running.
    const running = air.active ? 0 : smoothstep(0.08, 0.45, speed / cfg.sk) * (1 - smoothstep(0.3, 0.7, t))
    const buckled = smoothstep(0, 0.35, t) * (1 - running)
    const way = clamp((t - 0.3) / 0.55, 0, 1)
    // Squared, so that the fall gathers speed: halfway through its time, at 0.575 s, a quarter of
    // it is done. It ends at 0.3 + 0.55 s, which `FALLEN_S` has to equal.
    const fallen = way * way
    const after = t - FALLEN_S
    // The sine is zero on impact, so the bounce sets in without a jump, and then it dies away.
    const bounce = way < 1 ? 0 : 0.06 * Math.exp(-6 * after) * Math.sin(18 * after)
    easeField(pose, 'dropF', lerp(0.42 * buckled, 1, fallen), weight)
    // Buckling alone leans the body by 0.22 of the final 1.42 radians; the share shrinks as the
    // fall takes over.
    easeField(pose, 'roll', side * (1.42 * (fallen + 0.22 * buckled * (1 - fallen)) - bounce), weight)
    // Held at zero until 0.5 s and full at 1.05, which is 0.2 s after the body lands.
    pose.headW *= smoothstep(0.5, 1.05, t)
  },
}

const headshake = headShake({ rate: 4.2, roll: 0.42, yaw: 0.16, pitch: -0.1 })

/**
 * The keys are the names by which actions are played and looked up, as `hit` does with 'death', so
 * renaming one means changing those strings too.
 */
export const actions: Readonly<Record<string, QuadAction>> = {
  browse,
  bleat,
  headshake,
  paw,
  attack,
  hit,
  lie,
  sleep,
  death,
}
