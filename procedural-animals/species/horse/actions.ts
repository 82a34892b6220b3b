/*
 * Adapts the shared quadruped actions to the horse. The attack becomes a kick that waits until the
 * horse has slowed down, and lying and sleeping release the legs early when it gets up. Each
 * wrapper changes the record or its clock and then leaves the movement to the shared action.
 */
import { easeField } from '../../core/motion/ease-pose.ts'
import { QUADRUPED_ACTIONS, QUADRUPED_POSTURES } from '../../core/motion/quadruped/actions.ts'
import type { AttackRecord } from '../../core/motion/quadruped/actions/attack.ts'
import type { LieRecord } from '../../core/motion/quadruped/actions/lie.ts'
import type {
  QuadAction,
  QuadOneShotDefinition,
  QuadPosture,
  QuadPostureDefinition,
} from '../../core/motion/quadruped/hooks.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { smoothstep } from '../../core/scalar.ts'

interface Kick extends AttackRecord {
  /** It still runs too fast to kick. */
  braking: boolean
  /** When the kick itself began. */
  from: number
}

const { attack: kick } = QUADRUPED_ACTIONS

const isFast = ({ speed, cfg }: QuadrupedEngine) => speed > 0.7 * cfg.sk
const LONGEST_BRAKING_S = 3

/** Kicks back with both hind legs. A horse that runs stops first. */
const attack: QuadOneShotDefinition<Kick> = {
  ...kick,
  start(record, layer) {
    record.braking = isFast(layer.engine)
    record.from = 0
    // Fills the record even while the horse still brakes; `update` starts the kick afresh once it
    // is slow enough.
    kick.start(record, layer)
  },
  update(record, dt, layer) {
    if (record.braking) {
      // Returning false keeps the action alive. After 3 seconds it kicks at whatever speed is
      // left.
      if (isFast(layer.engine) && record.t <= LONGEST_BRAKING_S) return false
      record.braking = false
      record.from = record.t
      // As its speed is now.
      kick.start(record, layer)
    }
    // The shared kick expects a clock that starts at 0. If braking ended at 1.2, it sees 0.3 at
    // time 1.5. The true time is put back afterwards, or the offset would be subtracted again on
    // the next frame.
    const { t } = record
    record.t = t - record.from
    const done = kick.update(record, dt, layer)
    record.t = t
    return done
  },
  apply(pose, weight, record, layer, dt) {
    const { t, braking, from } = record
    // Holds the horse back during both braking and kicking.
    easeField(pose, 'speedScale', 0, weight)
    if (braking) {
      easeField(pose, 'earFlat', 1, weight * smoothstep(0, 0.3, t))
      return
    }
    record.t = t - from
    kick.apply(pose, weight, record, layer, dt)
    record.t = t
  },
}

/** As it rises, its legs are free before it stands. */
const unfoldingEarly = (
  posture: QuadPostureDefinition<LieRecord>,
): QuadPostureDefinition<LieRecord & QuadPosture> & { kind: 'posture' } => ({
  ...posture,
  kind: 'posture',
  apply(pose, weight, record, layer, dt) {
    // Without a target the posture is fading out. At weight 0.15 the cap is 0.5, and from 0.3 up
    // it is 1 and has no effect. Storing the smaller value means that the fold can only decrease,
    // and it must happen before the shared `apply` reads it.
    if (!record.target && record.kF !== undefined) {
      const most = smoothstep(0, 0.3, weight)
      record.kF = Math.min(record.kF, most)
      record.kH = Math.min(record.kH ?? 0, most)
    }
    posture.apply(pose, weight, record, layer, dt)
  },
})

export const actions: Readonly<Record<string, QuadAction>> = {
  attack,
  lie: unfoldingEarly(QUADRUPED_POSTURES.lie),
  sleep: unfoldingEarly(QUADRUPED_POSTURES.sleep),
}
