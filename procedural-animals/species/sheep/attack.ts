/*
 * Runs a headbutt either as a charge with a run-up or as a butt on the spot, chosen when it
 * starts. In a charge, `steer` steps through the phases and writes speed and heading into the
 * sheep's shared state, from which the species' update hook drives the engine. Both ways are timed
 * around `hitAt`: the blow is reported then, and the poses lower the head ahead of it. The shared
 * steering must be cleared when the action ends.
 */
import { Vector3 } from 'three'
import { easeField } from '../../core/motion/ease-pose.ts'
import { angleDelta, plateau } from '../../core/motion/easing.ts'
import type { QuadOneShot, QuadOneShotDefinition } from '../../core/motion/quadruped/hooks.ts'
import type { QuadPose } from '../../core/motion/quadruped/pose.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { clamp, smoothstep } from '../../core/scalar.ts'
import { bearingTo, tellHeadbutt } from '../../kit/behaviour.ts'
import { liftForefoot } from '../../kit/habits.ts'
import { stampDown } from './stamp.ts'
import { stateOfSheep } from './state.ts'
import { isRam, type SheepParams } from './variation.ts'

interface Attack extends QuadOneShot {
  target: Vector3 | null
  /** When it butts, and whether it has. */
  hitAt: number
  hit: boolean
  /** How much it attacks out of a run, 0 to 1. */
  run: number
  /**
   * Null for a butt on the spot; this decides whether the sheep is steered and which pose it
   * takes.
   */
  charge: Charge | null
  /** Of a sheep that butts where it stands: whether it stamps first, with which leg, and whether it still has to. */
  warns: boolean
  leg: number
  stamps: boolean
}

interface Charge {
  phase: 'threat' | 'away' | 'turn' | 'charge' | 'recover'
  /**
   * First the bearing to the target, whose opposite is the way to back off; replaced by the line
   * of the run once the ram has turned.
   */
  heading: number
  /** Where it walked off from, and how far it goes. */
  from: Vector3
  backOff: number
  /** When it turned round, and when it began to run. */
  turnedAt: number
  ranAt: number
}

/** Of moments that are still open. Not infinite: poses are eased around them. */
const NOT_YET = 1e6
const CHARGE_SPEED = 4.2

/** Rams back off and charge; ewes and lambs stamp, and butt where they stand. */
export const attack: QuadOneShotDefinition<Attack> = {
  fade: 0.18,
  needsStand: true,
  start(record, { engine }) {
    const { style, target, backOff = 2.2 } = record.opts
    const { speed, cfg, pos, params, rand } = engine
    // A given style overrides the sex: with any style but 'charge', even a ram butts on the spot.
    const charges = style ? style === 'charge' : isRam(params as SheepParams)
    record.run = smoothstep(1.2, 3, speed / cfg.sq)
    record.target = target ? new Vector3().copy(target) : null
    record.hit = false
    record.charge = null
    record.warns = record.stamps = false
    const runs = record.run > 0.3
    if (charges) {
      // A ram that is already running skips the threat and the run-up, and its run counts from
      // time 0.
      record.charge = {
        phase: runs ? 'charge' : 'threat',
        heading: bearingTo(engine, record.target),
        from: pos.clone(),
        backOff: backOff * cfg.s,
        turnedAt: NOT_YET,
        ranAt: runs ? 0 : NOT_YET,
      }
      record.hitAt = NOT_YET
      // The end isn't known until the blow lands; `steer` then sets a finite duration.
      record.dur = Infinity
      return
    }
    record.warns = record.stamps = !runs
    // From a stand the blow falls at 1.65 seconds, after the warning stamp, and the action ends at
    // 2.35; out of a run it is 0.55 and 1.25.
    record.hitAt = (runs ? 0 : 1.1) + 0.55
    record.dur = record.hitAt + 0.7
    record.leg = rand() < 0.5 ? 0 : 1
  },

  update(record, _dt, { engine }) {
    // Steering comes first because it may set `hitAt`, which is tested below in the same frame.
    if (record.charge) steer(record, record.charge, engine)
    // At 0.62 seconds the leg lifted in poseButt is back on the ground.
    if (record.stamps && record.t > 0.62) {
      record.stamps = false
      stampDown(engine, record.leg)
    }
    if (!record.hit && record.t >= record.hitAt) {
      record.hit = true
      tellHeadbutt(engine, record.target)
    }
    return record.t >= record.dur
  },

  // However it ends: a ram that is still steered would run on for ever.
  end(_record, { engine }) {
    stateOfSheep(engine).steer = null
  },

  apply(pose, weight, record, { engine }) {
    const { t, hitAt, target, charge } = record
    if (target && charge?.phase !== 'away') {
      pose.look = target
      // The gaze lets go of the target between 0.6 and 0.3 seconds before the blow, leaving the
      // head free to go down.
      easeField(pose, 'lookW', 0.8, weight * (1 - smoothstep(hitAt - 0.6, hitAt - 0.3, t)))
    }
    if (charge) poseCharge(pose, weight, record, charge, engine)
    else poseButt(pose, weight, record, engine)
  },
}

const levelDistance = (a: Vector3, b: Vector3) => Math.hypot(a.x - b.x, a.z - b.z)

/** Threatens, walks off, turns round, runs and comes to rest. */
function steer(record: Attack, charge: Charge, engine: QuadrupedEngine): void {
  const { pos, heading, speed, cfg } = engine
  const { t, target } = record
  const way = (stateOfSheep(engine).steer ??= { speed: 0, heading })
  // Standing still on the present heading is the default, so 'threat' and 'recover' need not set
  // anything.
  way.speed = 0
  way.heading = heading
  switch (charge.phase) {
    case 'threat':
      if (t > 0.9) charge.phase = 'away'
      break
    case 'away': {
      way.heading = charge.heading + Math.PI
      const toGo = Math.abs(angleDelta(heading, way.heading))
      // It turns before it walks: no speed while more than 1.2 radians are left, full speed below
      // 0.4.
      way.speed = cfg.sq * (1 - smoothstep(0.4, 1.2, toGo))
      // The limit of 12 seconds, counted from the start of the attack, lets a ram that can't get
      // far enough away go on.
      if (levelDistance(pos, charge.from) > charge.backOff || t > 12) {
        charge.phase = 'turn'
        charge.turnedAt = t
      }
      break
    }
    case 'turn': {
      way.heading = target ? bearingTo(engine, target) : charge.heading
      const turns = t - charge.turnedAt
      const faces = Math.abs(angleDelta(heading, way.heading)) < 0.12 && speed < 0.2 * cfg.sq
      // It must face the target, be nearly still and have taken 0.8 seconds; after 5 it runs
      // regardless.
      if ((faces && turns > 0.8) || turns > 5) {
        charge.phase = 'charge'
        charge.ranAt = t
        // Fixed here, so the run goes straight on even if the target moves aside.
        charge.heading = way.heading
      }
      break
    }
    case 'charge': {
      const runs = t - charge.ranAt
      way.heading = charge.heading
      way.speed = CHARGE_SPEED * cfg.sq * smoothstep(0, 0.5, runs)
      if (record.hitAt === NOT_YET) {
        // Without a target the distance left is estimated from the time spent running.
        const distance = target
          ? levelDistance(pos, target) - 0.55 * cfg.s
          : charge.backOff + 0.8 * cfg.s - 0.72 * CHARGE_SPEED * cfg.sq * runs
        // The floor of 0.5 avoids dividing by a speed near zero at the start of the run.
        const seconds = distance / Math.max(speed, 0.5)
        // The blow is set once, when it is less than 0.55 seconds off: 2 units left at speed 4
        // give 0.5. At least 0.25 remains for lowering the head.
        if (seconds < 0.55 || runs > 4) record.hitAt = t + clamp(seconds, 0.25, 0.55)
      }
      if (t >= record.hitAt) {
        charge.phase = 'recover'
        record.dur = t + 1.6
      }
    }
  }
}

function poseCharge(
  pose: QuadPose,
  weight: number,
  { t, hitAt }: Attack,
  { ranAt }: Charge,
  { cfg }: QuadrupedEngine,
): void {
  // `ranAt` is far in the future until the run begins, so the threat is held through backing off
  // and turning.
  const threatens = weight * plateau(t, 0, 0.4, ranAt, ranAt + 0.4)
  easeField(pose, 'headPitch', 0.15, threatens)
  easeField(pose, 'headRaise', 0.03 / cfg.unit, threatens)
  easeField(pose, 'earFlat', 0.7, weight)
  easeField(pose, 'earTwitch', 0, weight)
  easeField(pose, 'tailLift', -0.1, weight)
  // Begins 0.55 seconds before the blow, the longest notice that `steer` gives.
  const lowered = weight * plateau(t, hitAt - 0.55, hitAt - 0.1, hitAt + 0.25, hitAt + 1.1)
  easeField(pose, 'headPitch', 0.75, lowered)
  easeField(pose, 'headRaise', -0.11 / cfg.unit, lowered)
  easeField(pose, 'neckReach', 0.035 / cfg.unit, lowered)
  easeField(pose, 'dropF', 0.12, lowered)
  const thrownBack = weight * plateau(t, hitAt - 0.02, hitAt + 0.1, hitAt + 0.15, hitAt + 0.7)
  easeField(pose, 'dropF', -0.1, thrownBack)
  easeField(pose, 'headPitch', 0.35, thrownBack)
}

function poseButt(
  pose: QuadPose,
  weight: number,
  { t, hitAt, run, warns, leg }: Attack,
  engine: QuadrupedEngine,
): void {
  const { unit } = engine.cfg
  if (warns) {
    const warning = weight * plateau(t, 0.1, 0.25, 0.85, 1.05)
    const lift =
      t < 0.5 ? Math.sin((Math.PI / 2) * clamp((t - 0.15) / 0.35, 0, 1)) : 1 - smoothstep(0.5, 0.62, t)
    easeField(pose, 'gaitW', 0, warning)
    easeField(pose, 'legGait', 0, warning)
    liftForefoot(pose, engine, leg, { up: 0.09 * lift + 0.002 }, warning)
    easeField(pose, 'headPitch', -0.2, warning)
    easeField(pose, 'earFlat', -0.2, warning)
  }
  const butts = weight * plateau(t, hitAt - 0.45, hitAt - 0.05, hitAt + 0.15, hitAt + 0.65)
  easeField(pose, 'headPitch', 0.7, butts)
  easeField(pose, 'headRaise', -0.08 / unit, butts)
  easeField(pose, 'neckReach', 0.04 / unit, butts)
  // A standing sheep lunges forward; one that came running already has the momentum.
  easeField(pose, 'fwd', run > 0.3 ? 0 : 0.05 / unit, butts)
  easeField(pose, 'dropF', 0.1, butts)
  easeField(pose, 'earFlat', 0.6, butts)
}
