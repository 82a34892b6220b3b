/*
 * Plays a lunge and bite along the record's clock. `start` settles the aim, the side, the length
 * and the kind of bite once; `apply` then shapes each frame from `t` alone, with overlapping
 * plateaus for cocking, lunging and biting. The aim is thus not corrected if the target moves.
 */
import { Vector3 } from 'three'
import { clamp } from '../../../scalar.ts'
import { easeField } from '../../ease-pose.ts'
import { plateau } from '../../easing.ts'
import { forward } from '../../surroundings.ts'
import type { SwimmerOneShot, SwimmerOneShotDefinition } from '../action-plan.ts'
import { easeHeading } from '../pose.ts'
import type { SwimmerActionTunings } from '../table.ts'
import { sideOf, turnToward } from './aim.ts'
import { SHAKE, sharkBite, snapMouth } from './bite.ts'

interface Attack extends SwimmerOneShot {
  tune: NonNullable<SwimmerActionTunings['attack']>
  shark: boolean
  side: number
  pitch: number
  hit: boolean
}

/** It cocks its body, lunges and bites. */
export const attack: SwimmerOneShotDefinition<Attack> = {
  start(record, { engine, idle }) {
    const { pos, heading, input, cfg } = engine
    const { headLift, shake, eye } = record.tune
    const target =
      record.opts.target ??
      forward(heading, new Vector3())
        .multiplyScalar(1.4 * cfg.length)
        .add(pos)
    // Any one of these three tunings makes it a shark's bite, which lasts longer with each shake:
    // `shake` 2 gives 1.3 + 2 * 0.34 = 1.98 seconds.
    record.shark = Boolean(headLift || shake || eye)
    record.dur = record.shark ? 1.3 + SHAKE * (shake ?? 0) : 1.25
    record.hit = false
    const turn = turnToward(engine, target)
    const level = Math.sqrt((target.x - pos.x) ** 2 + (target.z - pos.z) ** 2)
    // A target one metre up and one away would need 0.785 radians; the clamp keeps it at 0.6.
    record.pitch = clamp(Math.atan2(target.y - pos.y, level), -0.6, 0.6)
    record.side = sideOf(turn)
    // Written to the input, so the new heading remains the wish after the attack ends.
    input.heading = heading + turn
    idle.stress = 1
  },

  update: ({ t, dur }) => t >= dur,

  apply(pose, w, record, { engine }) {
    const { t, side, tune } = record
    const { cfg, input, heading, body, emit } = engine
    easeHeading(pose, input.heading, w)
    easeField(pose, 'turnK', 4, w)
    pose.pitch = record.pitch
    pose.pitchW = w * plateau(t, 0, 0.15, 0.35, 0.6)
    // The body bends away from the target's side and is straightening again from 0.12 seconds,
    // just as the lunge takes hold.
    easeField(pose, 'bend', -0.5 * side * plateau(t, 0, 0.1, 0.12, 0.25), w)
    easeField(pose, 'bendK', 3, w)
    pose.speed = cfg.burstSpeed * 0.85 * (tune.lunge ?? 1)
    easeField(pose, 'speedW', plateau(t, 0.1, 0.22, 0.5, 0.9), w)
    easeField(pose, 'accelK', 6, w)
    easeField(pose, 'fold', 1, w * plateau(t, 0.05, 0.15, 0.7, 1))
    if (record.shark) sharkBite(pose, w, t - 0.16, tune, side)
    else snapMouth(pose, w, plateau(t, 0.22, 0.34, 0.42, 0.5), 1.1)
    easeField(pose, 'opFlare', 0.8, w * plateau(t, 0.45, 0.55, 0.8, 1.1))
    // The first frame at or after 0.44 seconds reports the bite, while the jaws close; the flag
    // keeps later frames from reporting it again. The position is cloned because the body's own
    // point goes on moving.
    if (record.hit || t < 0.44) return
    record.hit = true
    emit('attackHit', {
      position: body.world.at(-1)!.clone(),
      direction: forward(heading, new Vector3()),
      style: 'bite',
    })
  },
}
