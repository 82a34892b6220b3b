/*
 * The postures in which a snake rests. `coil` and `sit` watch the winding kept in the record: the
 * first raises the head when it is done, the second lifts the forebody during its last part.
 * `sleep` just calms head, gaze and tongue, and `lie` eases the bends of the body where it is.
 */
import { smoothstep } from '../../../scalar.ts'
import { angleDelta } from '../../easing.ts'
import type { SnakePosture, SnakePostureDefinition } from '../action-plan.ts'
import { poseForebody, turnToward } from '../lunge.ts'
import { raiseNeck } from '../pose.ts'
import { rattleTail } from '../rattle.ts'
import type { SnakeEngine } from '../state.ts'

const FADES = { fadeIn: 0.8, fadeOut: 0.7 }

/** Lies wound up, with its head on top. */
export const coil: SnakePostureDefinition = {
  ...FADES,
  apply(P, weight, record, { engine }) {
    P.speedScale *= 1 - weight
    P.tongueRate *= 1 - 0.4 * weight
    // A record without a coil belongs to a body that was already wound, so the head may rise at
    // once.
    if (record.coil && !record.coil.done) return
    // Set once, so the 1.2 s rise counts from the end of the winding and not from the start of the
    // posture.
    record.restedAt ??= record.t
    const up = weight * smoothstep(0, 1.2, record.t - record.restedAt)
    const { widest, totalLength } = engine.body
    raiseNeck(engine, 1.5 * widest * up, -0.75 * record.side * up, 0.14 * totalLength, 1)
    P.headPitch += 0.06 * up
  },
}

export const sleep: SnakePostureDefinition = {
  ...FADES,
  apply(P, weight, { t }) {
    const asleep = weight * smoothstep(0.5, 2.5, t)
    P.tongue *= 1 - asleep
    P.lookW *= 1 - asleep
    P.stabW *= 1 - asleep
    P.headPitch += 0.04 * asleep
    P.headOmega = Math.min(P.headOmega, 4)
  },
}

/** Raises its forebody out of the coil, ready to strike. */
export const sit: SnakePostureDefinition = {
  ...FADES,
  apply(P, weight, record, { engine }) {
    const { coil: laid } = record
    // Nothing rises before 60% of the coil is laid; at 80% the forebody is half up.
    const up = laid ? weight * smoothstep(0.6, 1, laid.run / laid.length) : weight
    if (up <= 0) return
    const height = (engine.cfg.actions.sit?.raise ?? 0.1) * engine.body.totalLength
    poseForebody(engine, reachWhileSitting(engine, record, 2.6 * height), up, 0, 0.9, height)
    P.stackW *= 1 - up
    P.tongueRate += 1.5 * up
    if (engine.cfg.rattle) rattleTail(engine, up * smoothstep(0.5, 1.5, record.t), engine.time)
  },
}

/** It faces what it looks at. */
function reachWhileSitting(engine: SnakeEngine, record: SnakePosture, length: number) {
  const { joints, input } = engine
  // The same object is kept in the record and refilled on each call.
  const reach = (record.reach ??= { length: 0, base: 0, yaw: 0, lift: 0 })
  reach.base = 0
  while (reach.base < joints.length - 1 && joints[reach.base].along < length) reach.base++
  // The wanted length is rounded to a joint: the first one at or beyond it, or the last of all.
  reach.length = joints[reach.base].along
  reach.yaw = input.look ? 0.6 * turnToward(engine, reach.base, input.look) : 0
  return reach
}

/** Its bends relax. */
export const lie: SnakePostureDefinition = {
  ...FADES,
  apply(P, weight, { t }, { engine }) {
    const { segments, joints, body } = engine
    const around = 0.18 * body.totalLength
    const relaxed = 0.8 * weight * smoothstep(0, 1.4, t)
    for (let at = 0; at < segments.length; at++) {
      let bends = 0
      let count = 0
      for (let other = 0; other < segments.length; other++) {
        if (Math.abs(joints[other].along - joints[at].along) > around) continue
        // Averages how far the neighbours' headings differ from this one, which smooths the body
        // over 18% of its length to either side. A segment is its own neighbour, so `count` is at
        // least 1.
        bends += angleDelta(segments[at].yaw, segments[other].yaw)
        count++
      }
      P.dyaw[at] += (relaxed * bends) / count
      joints[at].held += relaxed
    }
    // There is one joint more than segments, and the loop leaves it out.
    joints[segments.length].held += relaxed
    P.speedScale *= 1 - weight
    P.headPitch -= 0.02 * weight
    P.tongueRate *= 1 - 0.5 * weight
  },
}
