/*
 * Runs a tusk attack as a one-shot with a fixed timetable: threaten, run, strike, recover.
 * Starting it works out all the times once and puts a charge on the shared boar state. Each update
 * then moves that charge through its phases and sends out the hit, while posing only reads the
 * record and the clock. The species' behaviour hook steers by the same charge for as long as it is
 * set, so ending the attack has to clear it.
 */
import { Vector3 } from 'three'
import { easeField } from '../../core/motion/ease-pose.ts'
import { plateau } from '../../core/motion/easing.ts'
import type { QuadOneShot, QuadOneShotDefinition } from '../../core/motion/quadruped/hooks.ts'
import type { QuadPose } from '../../core/motion/quadruped/pose.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { clamp, smoothstep, TAU } from '../../core/scalar.ts'
import { bearingTo, mouthPoint } from '../../kit/behaviour.ts'
import { passCharge } from '../../kit/habits.ts'
import { boarOf } from './state.ts'

interface Attack extends QuadOneShot {
  target: Vector3 | null
  /** Hooks to its left, 1, or right, −1. */
  side: number
  /** How fast it already ran, 0 to 1. */
  run: number
  /** Seconds that it threatens before it runs, and until it strikes. */
  threat: number
  hitAt: number
  hit: boolean
}

/** It runs on for a moment past the blow. */
const RUNS_PAST = 0.1

/** Champs its tusks, charges with its head down and hooks upward. */
export const attack: QuadOneShotDefinition<Attack> = {
  fade: 0.18,
  needsStand: true,
  start(record, { engine }) {
    const { cfg, pos, speed, rand } = engine
    const { target, side } = record.opts
    // Speed is divided by cfg.sq so that small and large boars count as running at a comparable
    // gait.
    record.run = smoothstep(1.2, 3.5, speed / cfg.sq)
    // A copy, so that the aim stays where it was when the attack began, even if the caller goes on
    // changing its vector.
    record.target = target ? new Vector3().copy(target) : null
    record.side = side ?? (rand() < 0.5 ? -1 : 1)
    // A boar that already runs has little time to threaten. The switch comes at about 2.04 times
    // cfg.sq, where the smoothstep above passes 0.3.
    record.threat = record.run > 0.3 ? 0.15 : 0.9
    const distance = target ? Math.hypot(target.x - pos.x, target.z - pos.z) : 3.2 * cfg.s
    const pace = clamp(1.4 * distance, 4, 7) * cfg.sq
    // With both scales at 1 and no target, a standing boar has distance 3.2 and pace 4.48, so it
    // strikes at 0.9 + 3.2 / 3.36 + 0.4, about 2.25 seconds. The lower limit of 1 keeps the
    // lowering and the lifting of the head in threaten from overlapping at close range.
    record.hitAt = record.threat + clamp(distance / (0.75 * pace) + 0.4, 1, 2.8)
    record.dur = record.hitAt + 1.3
    record.hit = false
    const heading = bearingTo(engine, record.target)
    boarOf(engine).charge = { phase: 'threat', heading, speed: pace, runs: 0 }
  },
  update(record, dt, { engine }) {
    const { t, dur, threat, hitAt } = record
    const { charge } = boarOf(engine)
    if (charge) passCharge(charge, t, { threat, brakes: hitAt + RUNS_PAST }, dt)
    // The flag and the >= let a long frame that skips past hitAt still strike, and strike once.
    if (!record.hit && t >= hitAt) {
      record.hit = true
      const direction = engine.forward(engine.heading, new Vector3()).setY(0.6).normalize()
      engine.emit('attackHit', { position: mouthPoint(engine), direction, style: 'tusk' })
    }
    return t >= dur
  },
  // However it ends: a charge that goes on would carry the boar away, or hold it for ever.
  end(_record, { engine }) {
    boarOf(engine).charge = null
  },
  apply(pose, weight, record, { engine }) {
    const { t, target } = record
    if (target) {
      pose.look = target
      easeField(pose, 'lookW', 0.5, weight)
    }
    // The order matters: hook eases the same head fields afterwards, and so has the last word as
    // the blow lands.
    threaten(pose, weight, record, engine)
    easeField(pose, 'earFlat', 0.9, weight * smoothstep(0, 0.3, t))
    easeField(pose, 'earTwitch', 0, weight)
    easeField(pose, 'tailLift', 0.7, weight * smoothstep(0, 0.5, t))
    easeField(pose, 'tailStiff', 1.6, weight)
    hook(pose, weight, record, engine)
  },
}

/** First where it stands, then with its head down as it runs. */
function threaten(pose: QuadPose, weight: number, record: Attack, { cfg }: QuadrupedEngine): void {
  const { t, threat, hitAt, run } = record
  const { unit } = cfg
  // Champing fades out as the run begins, and a boar that came at full run doesn't champ at all.
  const champs = plateau(t, 0, 0.25, threat - 0.1, threat + 0.1) * (1 - run) * weight
  // Cutting off the negative half of the sine keeps the jaw shut for half of each beat, at 4.5
  // beats a second.
  easeField(pose, 'jaw', 0.12 * Math.max(0, Math.sin(4.5 * TAU * t)), champs)
  easeField(pose, 'jawOmega', 35, weight)
  easeField(pose, 'headPitch', 0.2, champs)
  easeField(pose, 'headRaise', -0.04 / unit, champs)
  easeField(pose, 'dropF', 0.08, champs)
  const lowered = plateau(t, threat - 0.1, threat + 0.3, hitAt - 0.12, hitAt) * weight
  easeField(pose, 'headRaise', -0.07 / unit, lowered)
  easeField(pose, 'headPitch', 0.3, lowered)
  easeField(pose, 'neckReach', 0.03 / unit, lowered)
}

function hook(pose: QuadPose, weight: number, { t, hitAt, side }: Attack, { cfg }: QuadrupedEngine): void {
  // Starts just as the lowered head is let go, so headPitch swings from 0.3 to -0.5 through the
  // blow. It is over 0.55 seconds before the attack ends.
  const hooks = plateau(t, hitAt - 0.12, hitAt + 0.08, hitAt + 0.25, hitAt + 0.75) * weight
  easeField(pose, 'headPitch', -0.5, hooks)
  easeField(pose, 'headRaise', 0.06 / cfg.unit, hooks)
  easeField(pose, 'headRoll', 0.45 * side, hooks)
  easeField(pose, 'headYaw', 0.35 * side, hooks)
  easeField(pose, 'headOmega', 3, weight * plateau(t, hitAt - 0.3, hitAt - 0.1, hitAt + 0.3, hitAt + 0.6))
  easeField(pose, 'jaw', 0.12, hooks)
  easeField(pose, 'dropF', -0.06, hooks)
  easeField(pose, 'pitch', -0.04, hooks)
}
