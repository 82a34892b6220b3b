/*
 * Plays a threat of variable length followed by one second of lunge, and sends the bite out as an
 * event. Start fixes the times and may ask the engine to turn toward the target, update bites
 * once, and apply derives the whole pose from the record's time and the spider's speed.
 */
import { Vector3 } from 'three'
import { smoothstep } from '../../../scalar.ts'
import type { OneShotRecord } from '../../actions.ts'
import { easeField } from '../../ease-pose.ts'
import { angleDelta } from '../../easing.ts'
import { forward } from '../../surroundings.ts'
import type { SpiderOneShotDefinition } from '../action-plan.ts'
import { toWorld } from '../chain.ts'
import { easePair } from '../pose.ts'
import type { SpiderEngine } from '../state.ts'
import type { SpiderActionTunings } from '../table.ts'

interface AttackRecord extends OneShotRecord {
  /** Seconds of the threat before it lunges. */
  threat?: number
  hasBitten?: boolean
}

const tuning = ({ tune }: OneShotRecord) => tune as NonNullable<SpiderActionTunings['attack']>

/** Rears with raised legs and open fangs, then lunges and bites. */
export const attack: SpiderOneShotDefinition<AttackRecord> = {
  start(record, { engine }) {
    const { duration, target } = record.opts
    // A duration stretches the threat alone: 1.7 leaves it as tuned, 3.4 doubles 0.7 to 1.4, and
    // the action then lasts 2.4 seconds.
    record.threat = (tuning(record).threat ?? 0.7) * (duration ? duration / 1.7 : 1)
    record.dur = record.threat + 1
    if (!target || engine.input.follow) return
    const bearing = Math.atan2(target.x - engine.pos.x, target.z - engine.pos.z)
    // Within 0.2 radians, about 11 degrees, it doesn't turn.
    if (Math.abs(angleDelta(engine.heading, bearing)) > 0.2) engine.turnTo = bearing
  },
  update(record, _dt, { engine }) {
    // The lunge is at its fullest from 0.14 seconds, so the bite falls just after. A long frame
    // may step past the moment, hence a threshold with a flag.
    if (!record.hasBitten && record.t - record.threat! >= 0.16) {
      record.hasBitten = true
      bite(engine)
    }
    return record.t >= record.dur
  },
  apply(pose, w, record, { engine }) {
    const { speed, cfg } = engine
    const { rear = 0.32, raise2 = 0.45, lunge = 0.012 } = tuning(record)
    const { t, threat = 0.7 } = record
    const lunging = t - threat
    // Up within 0.35 seconds, or by the end of a shorter threat; down to a fifth as the lunge
    // begins, and gone by 0.95, before the action ends at 1.
    const threatens =
      smoothstep(0, Math.min(0.35, threat), t) *
      (1 - 0.8 * smoothstep(0.05, 0.2, lunging)) *
      (1 - smoothstep(0.45, 0.95, lunging))
    const lunges = smoothstep(0, 0.14, lunging) * (1 - smoothstep(0.4, 0.9, lunging))
    // At 30% of full speed the thrust forward is gone and a quarter of the pitch is left.
    const runs = smoothstep(0, 0.3 * cfg.maxSpeed, speed)
    const opens =
      smoothstep(0.1, 0.4, t) *
      (1 - 0.7 * smoothstep(0.3, 0.6, lunging)) *
      (1 - smoothstep(0.7, 0.95, lunging))
    easeField(pose, 'pitch', (rear * threatens - 0.12 * lunges) * (1 - 0.75 * runs), w)
    easeField(pose, 'crouch', 0.15 * threatens + 0.25 * lunges, w)
    easeField(pose, 'fwd', lunge * cfg.size * lunges * (1 - runs), w)
    easeField(pose, 'fangOpen', opens, w)
    easeField(pose, 'chelOpen', 0.8 * threatens + 0.3 * lunges, w)
    easeField(pose, 'palpRaise', 0.9 * threatens, w)
    easeField(pose, 'abdPitch', -0.15 * threatens, w)
    easePair(pose.raise, 1, threatens, w)
    easePair(pose.hold, 1, lunges * (1 - smoothstep(0.2, 0.5, lunging)), w)
    easePair(pose.raise, 2, raise2 * threatens, w)
  },
}

function bite(engine: SpiderEngine): void {
  const { body, cfg, heading, emit } = engine
  // Cloned because the mouth belongs to the body's measures and the next lines move the copy.
  const position = body.mouth.clone()
  position.y -= 0.002 * cfg.size
  position.z += 0.003 * cfg.size
  toWorld(engine, position, position)
  emit('attackHit', { position, direction: forward(heading, new Vector3()), style: 'bite' })
}
