/*
 * Defines a deer's actions: short ones that end by themselves, and postures that hold. For a short
 * one, start fills the record, update tells when it is over, and apply eases the pose towards its
 * targets by a weight. Several wrap the shared quadruped version and correct the pose after it, so
 * the base's apply has to run first. Distances scale with the animal's cfg.
 */
import { Vector3 } from 'three'
import { easeField, easeLegField } from '../../core/motion/ease-pose.ts'
import { GRAVITY, plateau } from '../../core/motion/easing.ts'
import type { JumpRecord } from '../../core/motion/quadruped/actions/jump.ts'
import type { LieRecord } from '../../core/motion/quadruped/actions/lie.ts'
import { QUADRUPED_ACTIONS, QUADRUPED_POSTURES } from '../../core/motion/quadruped/actions.ts'
import type {
  QuadAction,
  QuadOneShot,
  QuadOneShotDefinition,
  QuadPosture,
  QuadPostureDefinition,
} from '../../core/motion/quadruped/hooks.ts'
import { reachFoot } from '../../core/motion/quadruped/pose.ts'
import { tmpVec } from '../../core/motion/scratch.ts'
import { clamp, smoothstep } from '../../core/scalar.ts'
import { pointAround } from '../../kit/behaviour.ts'
import { fleeing } from '../../kit/fleeing.ts'
import { attack } from './attack.ts'
import { deerOf } from './state.ts'

interface Stomp extends QuadOneShot {
  /** Of the legs: 0 is the left front leg, 1 the right one. */
  leg: number
  /** When the hoof strikes, and how often it has. */
  strikes: number[]
  /**
   * Also the index of the next strike. After the last one strikes[struck] is undefined, the
   * comparison with t is false and no more footsteps are sent.
   */
  struck: number
  look: Vector3
}

/** Warns with a front hoof, and stares at what it fears. */
const stomp: QuadOneShotDefinition<Stomp> = {
  fade: 0.25,
  start(record, { engine }) {
    const { rand, cfg } = engine
    const { leg, count, target } = record.opts
    record.leg = leg ?? (rand() < 0.5 ? 0 : 1)
    // At least one strike, so that at(-1) finds one. Three strikes fall at 1.15, 1.57 and 1.99 and
    // end the action at 2.74.
    const strikes = Math.max(1, count ?? (rand() < 0.5 ? 2 : 3))
    record.strikes = Array.from({ length: strikes }, (_, i) => 1.15 + 0.42 * i)
    record.struck = 0
    record.dur = record.strikes.at(-1)! + 0.75
    record.look = pointAround(engine, 1.2, 8 * cfg.k, 0.6 * cfg.s, new Vector3())
    // Copied, so the stare stays put if the caller moves the target later.
    if (target) record.look.copy(target)
  },
  update(record, _dt, { engine }) {
    const { t, leg, strikes, struck } = record
    if (t >= strikes[struck]) {
      record.struck++
      const { def, plant } = engine.legs[leg]
      engine.emit('footstep', { foot: def.key, position: plant.clone(), speed: 0, strength: 1, stomp: true })
    }
    return t >= record.dur
  },
  apply(pose, weight, { t, leg, strikes, look }, { engine }) {
    const { s, unit } = engine.cfg
    easeField(pose, 'gaitW', 0, weight)
    easeField(pose, 'legGait', 0, weight)
    pose.look = look
    easeField(pose, 'lookW', 1, weight)
    easeField(pose, 'earFlat', -0.15, weight)
    easeField(pose, 'earTwitch', 0.2, weight)
    easeField(pose, 'headRaise', 0.035 / unit, weight)
    // A nod before the first strike: from 0.25 to 0.85, deepest at 0.55. It eases over the raised
    // head set just above, so it has to come after it.
    const dips = Math.sin(Math.PI * clamp((t - 0.25) / 0.6, 0, 1))
    easeField(pose, 'headRaise', -0.22 / unit, weight * dips * dips)
    easeField(pose, 'headPitch', 0.35, weight * dips)
    easeField(pose, 'lookW', 0, weight * dips)

    let lift = 0
    // The hoof rises from 0.3 before a strike and is down again right at it, when update sends the
    // footstep. Strikes lie 0.42 apart, so one lift is over before the next begins.
    for (const at of strikes) lift = Math.max(lift, plateau(t, at - 0.3, at - 0.1, at - 0.07, at))
    const last = strikes[strikes.length - 1]
    const stamping = weight * plateau(t, 0.8, 0.95, last, last + 0.3)
    // Built in a scratch vector to which the plant is added, so the leg's own plant stays
    // unchanged.
    const place = engine.forward(engine.heading, tmpVec()).multiplyScalar(0.02 * s * lift)
    place.add(engine.legs[leg].plant)
    place.y += 0.13 * s * lift
    reachFoot(pose.legs[leg], place, stamping)
    easeField(pose, 'dropF', 0.04 + 0.05 * (1 - lift), stamping)
  },
}

interface Alert extends QuadOneShot {
  look: Vector3
}

/** Lifts its head and stares. */
const alert: QuadOneShotDefinition<Alert> = {
  fade: 0.35,
  start(record, { engine }) {
    const { rand, cfg } = engine
    const { duration, target } = record.opts
    record.dur = duration ?? 2.5 + 2 * rand()
    record.look = pointAround(engine, 2, 12 * cfg.k, 0.5 * cfg.s, new Vector3())
    if (target) record.look.copy(target)
  },
  update: ({ t, dur }) => t >= dur,
  apply(pose, weight, { t, look }, { engine }) {
    const { unit } = engine.cfg
    const raised = weight * smoothstep(0, 0.3, t)
    easeField(pose, 'headRaise', 0.07 / unit, raised)
    easeField(pose, 'neckReach', -0.02 / unit, raised)
    easeField(pose, 'headPitch', -0.12, raised)
    pose.look = look
    easeField(pose, 'lookW', 1, raised)
    easeField(pose, 'earFlat', -0.2, raised)
    easeField(pose, 'earTwitch', 0.2, raised)
    easeField(pose, 'tailLift', 0.35, raised)
    easeField(pose, 'breathRate', 1.4, raised)
  },
}

const flee: QuadOneShotDefinition = {
  ...fleeing(deerOf, { duration: 4, straight: 1, speed: 11 }),
  fade: 0.25,
  apply(pose, weight) {
    easeField(pose, 'earFlat', 0.5, weight)
  },
}

/** A higher leap is also longer. */
function leapOf(tune: JumpRecord['tune'], { height, distance }: QuadOneShot['opts']): JumpRecord['tune'] {
  if (height === undefined && distance === undefined) return tune
  const higher = height !== undefined && tune.height ? height / tune.height : 1
  // Time in the air goes with the square root of height. Asked for 1.44 times the height, a leap
  // of 3.8 becomes 3.8 * 1.2 * 1.3 = 5.93; at 0.64 times it is 3.04, as the 1.3 is for higher
  // leaps alone.
  const farther = (tune.distance ?? 3.8) * Math.sqrt(higher) * (higher > 1 ? 1.3 : 1)
  return { ...tune, height: height ?? tune.height, distance: distance ?? farther }
}

const jump: QuadOneShotDefinition<JumpRecord> = {
  ...QUADRUPED_ACTIONS.jump,
  airborne: true,
  start(record, layer) {
    record.tune = leapOf(record.tune, record.opts)
    QUADRUPED_ACTIONS.jump.start(record, layer)
  },
  apply(pose, weight, record, layer, dt) {
    QUADRUPED_ACTIONS.jump.apply(pose, weight, record, layer, dt)
    if (record.phase !== 'air') return
    const flies = record.t - record.tAir
    // The front legs reach for the ground first.
    const reaches = smoothstep(0.62, 0.92, (flies * GRAVITY) / (2 * record.vy))
    // The whole flight takes 2 * vy / GRAVITY, so the reach runs from 62 to 92 percent of it. By
    // then tuck is down to a quarter in front and to 65 percent behind.
    for (let leg = 0; leg < 4; leg++) {
      const legPose = pose.legs[leg]
      legPose.tuck =
        Math.min(legPose.tuck, smoothstep(0, 0.26, flies)) * (1 - reaches * (leg < 2 ? 0.75 : 0.35))
    }
  },
}

type Posture<Rec = QuadPosture> = QuadPostureDefinition<Rec> & { kind: 'posture' }

/** Its legs stay almost straight as it falls. */
const death: Posture = {
  ...QUADRUPED_POSTURES.death,
  kind: 'posture',
  apply(pose, weight, record, layer, dt) {
    QUADRUPED_POSTURES.death.apply(pose, weight, record, layer, dt)
    const { t } = record
    const fallen = clamp((t - 0.3) / 0.55, 0, 1) ** 2
    for (let leg = 0; leg < 4; leg++) {
      // Keeps the legs from folding early on: at t 0.575, fallen is 0.5 squared, and the pull to 0
      // still has 0.75 of the weight.
      easeLegField(pose, leg, 'fold', 0, weight * (1 - fallen))
      pose.legs[leg].side *= smoothstep(0.6, 1.15, t)
    }
  },
}

interface Lying extends LieRecord, QuadPosture {
  tune: LieRecord['tune']
  /** The share of its weight that it has let go of, as it rises. */
  released?: number
}

/** Lets go early as the deer gets up, so that it rises briskly. */
const releasing = (base: QuadPostureDefinition<LieRecord>): Posture<Lying> => ({
  ...base,
  kind: 'posture',
  apply(pose, weight, record, layer, dt) {
    // As the deer rises, target is 0 and the share grows by 0.8 a second to its cap of 0.3,
    // reached after 0.375 s; a positive target resets it.
    const released = record.target > 0 ? 0 : Math.min(0.3, (record.released ?? 0) + 0.8 * dt)
    record.released = released
    // With 0.3 released, weight 1 stays 1, 0.65 becomes 0.5 and 0.3 becomes 0, so the lying pose
    // is gone before the weight is. The divisor is at least 0.7.
    base.apply(pose, clamp((weight - released) / (1 - released), 0, 1), record, layer, dt)
  },
})

const lie = releasing(QUADRUPED_POSTURES.lie)

/** Lies with its head up and its ears busy. */
const sit: Posture<Lying> = {
  ...lie,
  apply(pose, weight, record, layer, dt) {
    lie.apply(pose, weight, record, layer, dt)
    // Holds off until 0.6 s and is full by 1.6 s, so the head comes up once the deer is on its way
    // down.
    const awake = smoothstep(0, 1, weight) * smoothstep(0.6, 1.6, record.t)
    easeField(pose, 'headRaise', 0.06 / layer.engine.cfg.unit, awake)
    easeField(pose, 'headPitch', -0.1, awake)
    easeField(pose, 'earFlat', -0.15, awake)
    easeField(pose, 'earTwitch', 0.6, awake)
    easeField(pose, 'tailIdle', 0.4, awake)
  },
}

export const actions: Readonly<Record<string, QuadAction>> = {
  stomp,
  alert,
  flee,
  attack,
  hit: QUADRUPED_ACTIONS.hit,
  jump,
  death,
  lie,
  sit,
  sleep: releasing(QUADRUPED_POSTURES.sleep),
}
