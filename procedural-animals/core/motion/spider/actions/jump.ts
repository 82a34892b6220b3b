/*
 * Runs a leap through its crouch, its flight and its landing. Start works out the speeds, update
 * takes off once the crouch is over, and onLand alone moves the phase on to the landing, after
 * which update ends the action. The pose follows from the phase, the times kept in the record and
 * the gradual hangs.
 */
import { clamp, smoothstep } from '../../../scalar.ts'
import type { OneShotRecord } from '../../actions.ts'
import { easeField } from '../../ease-pose.ts'
import { envelope, GRAVITY } from '../../easing.ts'
import type { SpiderOneShotDefinition } from '../action-plan.ts'
import { takeOff, touchDown } from '../flight.ts'
import { easePair } from '../pose.ts'
import type { SpiderActionTunings } from '../table.ts'

interface JumpRecord extends OneShotRecord {
  phase?: 'crouch' | 'air' | 'land'
  /** Seconds of crouching, and when it took off and landed. */
  crouch?: number
  tookOff?: number
  landed?: number
  /** Speeds at take-off. */
  vy?: number
  vh?: number
  /** 0 to 1: how far its legs hang. */
  hangs?: number
}

/** The legs push for so long before the body flies free. */
const PUSH = 0.055

/** Crouches, leaps and lands on all legs. */
export const jump: SpiderOneShotDefinition<JumpRecord> = {
  start(record, { engine }) {
    const { cfg, pos, speed } = engine
    const {
      crouch = 0.22,
      height = 0.014,
      distance = 0.05,
    } = record.tune as NonNullable<SpiderActionTunings['jump']>
    const { target } = record.opts
    const rise = height * cfg.size
    const usual = distance * cfg.size
    // Solves vy * PUSH + vy² / (2 * GRAVITY) = rise, so the way covered during the push counts
    // toward the height.
    const vy = GRAVITY * (Math.sqrt(PUSH * PUSH + (2 * rise) / GRAVITY) - PUSH)
    const reach = target
      ? clamp(Math.hypot(target.x - pos.x, target.z - pos.z), 0.3 * usual, 2 * usual)
      : usual
    record.crouch = crouch * cfg.pace
    record.vy = vy
    // The time to go up and come down, plus 0.075 seconds, must cover the reach. A spider already
    // running faster keeps its speed.
    record.vh = Math.max(speed, reach / ((2 * vy) / GRAVITY + 0.075))
    record.phase = 'crouch'
    record.hangs = 0
    // The length of the flight isn't known here; update ends the action 0.45 seconds after
    // landing.
    record.dur = Infinity
  },
  update(record, dt, { engine }) {
    const { t, crouch = 0, tookOff = 0, landed = 0, hangs = 0 } = record
    if (record.phase === 'crouch' && t >= crouch) {
      record.phase = 'air'
      record.tookOff = t
      takeOff(engine, record.vy!, record.vh!)
    } else if (record.phase === 'air' && t - tookOff > 3) touchDown(engine)
    // The legs come to hang within 0.1 seconds and are taken back within 0.25.
    const change = record.phase === 'air' ? dt / 0.1 : record.phase === 'land' ? -dt / 0.25 : 0
    record.hangs = clamp(hangs + change, 0, 1)
    return record.phase === 'land' && t - landed >= 0.45
  },
  onLand(record) {
    record.phase = 'land'
    record.landed = record.t
  },
  apply(pose, w, { phase, t, crouch = 0.22, tookOff = 0, landed = 0, hangs = 0 }) {
    const hanging = hangs * w
    const since = t - landed
    const lands = phase === 'land'
    const readies =
      phase === 'crouch' ? smoothstep(0, crouch, t) : phase === 'air' ? 1 : 1 - smoothstep(0, 0.3, since)
    const crouches = lands ? 0 : phase === 'air' ? 1 - smoothstep(0, 0.1, t - tookOff) : readies
    const bends = lands ? envelope(since, 0.45, 0.06, 0.35) : 0
    easeField(pose, 'crouch', 0.55, w * crouches)
    // Never competes with the crouch above: crouches is 0 after landing, bends is 0 before it.
    easeField(pose, 'crouch', 0.4, bends * w)
    easeField(pose, 'pitch', 0.1, readies * w * (1 - hanging))
    easeField(pose, 'air', 1, hanging)
    // Held at full weight for 0.3 seconds, then let go by 0.45, just as the action ends.
    if (lands) easeField(pose, 'gaitW', 0, (1 - smoothstep(0.3, 0.45, since)) * w)
    easeField(pose, 'palpRaise', 1, Math.max(smoothstep(0, 1, hanging), 0.5 * readies) * w)
    easeField(pose, 'fangOpen', 1, Math.max(hanging, 0.4 * readies) * w)
    easeField(pose, 'chelOpen', 0.8, hanging)
    easePair(pose.raise, 1, 1, Math.max(hanging, 0.35 * readies) * w)
    easePair(pose.hold, 1, 0.6, bends * (1 - hanging) * w)
    easePair(pose.raise, 2, 0.6, hanging)
  },
}
