/*
 * Two one-shot actions bend the fish sharply and then drive it off on a new heading; the hit adds
 * a wobble, a knock and spread fins. Each `start` settles on a signed turn in radians and hands it
 * to `begin`, which stores the side and the timings on the record. From then on `apply` passes the
 * record to `escape`, which works out the pose from the elapsed `t` and those stored values, so
 * `begin` must have run first. An action ends when `t` reaches `dur`.
 */
import { clamp, DEG, lerp, smoothstep } from '../../../scalar.ts'
import { easeField } from '../../ease-pose.ts'
import { angleDelta, plateau } from '../../easing.ts'
import type { SwimmerLayer, SwimmerOneShot, SwimmerOneShotDefinition } from '../action-plan.ts'
import { easeHeading, type SwimmerPose } from '../pose.ts'
import { eitherSide, sideOf, turnInto } from './aim.ts'

/** A fish flees by bending into a C and stroking itself straight. */
interface Escape extends SwimmerOneShot {
  tune: { turn?: number; coast?: number }
  turn: number
  side: number
  /** The heading that it leaves. */
  from: number
  /** Seconds of bending, and of both. */
  bending: number
  stroke: number
}

interface Hit extends Escape {
  /** To which side it wobbles. */
  wobble: number
}

/**
 * In radians, about 149 degrees: a wish to turn right round is cut to this.
 */
const FARTHEST = 2.6

export const burst: SwimmerOneShotDefinition<Escape> = {
  fade: 0.03,
  start(record, layer) {
    const { engine } = layer
    const { direction, heading, side } = record.opts
    let turn: number
    if (direction) turn = turnInto(engine, direction)
    else if (heading !== undefined) turn = angleDelta(engine.heading, heading)
    else {
      const toSide = side || eitherSide(engine)
      // `tune.turn` is in degrees and is spread by 25 either way. With the default 90 and `rand`
      // between 0 and 1, the turn lies between 65 and 115 degrees.
      turn = toSide * ((record.tune.turn ?? 90) + (engine.rand() - 0.5) * 50) * DEG
    }
    begin(record, layer, clamp(turn, -FARTHEST, FARTHEST), 0.9)
  },
  update: ({ t, dur }) => t >= dur,
  apply: (pose, w, record, layer) => escape(pose, w, record, layer, 1),
}

export const hit: SwimmerOneShotDefinition<Hit> = {
  fade: 0.03,
  start(record, layer) {
    const { engine } = layer
    const { direction } = record.opts
    let turn = direction ? turnInto(engine, direction) : 1.6 * eitherSide(engine)
    turn = clamp(turn, -FARTHEST, FARTHEST)
    // A small turn would hardly show as a bend, so it is raised to half a radian on its own side:
    // 0.2 becomes 0.5.
    begin(record, layer, Math.abs(turn) < 0.5 ? 0.5 * sideOf(turn) : turn, 0.7)
    record.wobble = eitherSide(engine)
  },
  update: ({ t, dur }) => t >= dur,
  apply(pose, w, record, layer) {
    const { t, wobble, opts } = record
    escape(pose, w, record, layer, 0.85)
    pose.roll = wobble * 0.35 * Math.sin(9 * t) * plateau(t, 0, 0.1, 0.4, 0.9)
    pose.rollW = w
    easeField(pose, 'opFlare', 0.6, w * plateau(t, 0.05, 0.2, 0.6, 1.2))
    const { direction } = opts
    if (direction) {
      // The division below takes the vector's length out of the knock, so only its bearing counts;
      // the tiny floor keeps a zero vector from dividing by zero.
      const knock = plateau(t, 0, 0.03, 0.12, 0.35) * w * 1.6 * layer.engine.cfg.length
      pose.push.addScaledVector(direction, knock / Math.max(1e-6, direction.length()))
    }
    const spread = w * plateau(t, 0, 0.05, 0.25, 0.6)
    easeField(pose, 'flare', 1, spread)
    easeField(pose, 'pelvicAb', 18, spread)
  },
}

function begin(record: Escape, { engine, idle }: SwimmerLayer, turn: number, coast: number): void {
  const { heading, input, cfg } = engine
  record.from = heading
  record.turn = turn
  record.side = sideOf(turn)
  // Longer fish bend more slowly, within limits. At 0.3 m, bending takes 0.084 s and the whole
  // stroke 0.176 s; a burst with the default coast then lasts 1.08 s.
  record.bending = clamp(0.24 * cfg.length + 0.012, 0.035, 0.2)
  record.stroke = 2.1 * record.bending
  record.dur = record.stroke + (record.tune.coast ?? coast)
  // The wish moves to the end of the turn at once, so the fish has no cause to swing back to
  // `from` when `escape` lets go of the heading.
  input.heading = heading + turn
  idle.stress = 1
}

function escape(
  pose: SwimmerPose,
  w: number,
  { t, turn, side, from, bending, stroke, dur }: Escape,
  { engine: { cfg } }: SwimmerLayer,
  pace: number,
): void {
  // Turns of 1.6 radians and more get the full bend; small ones still get 0.45 of it.
  const bend = cfg.tuning.cBend * clamp(Math.abs(turn) / 1.6, 0.45, 1) * side
  const bent = Math.sin((Math.min(1, t / bending) * Math.PI) / 2)
  const straightened = smoothstep(bending, bending + 0.8 * (stroke - bending), t)
  const settled = 1 - smoothstep(stroke, stroke + 0.25, t)
  // The bend grows to its peak, swings past straight to 0.3 of it on the other side, then fades
  // within 0.25 s of the stroke's end. At `t` equal to `bending` both branches give `bend`, so
  // there is no jump.
  easeField(
    pose,
    'bend',
    t < bending ? bend * bent * bent : lerp(bend, -0.3 * bend, straightened) * settled,
    w,
  )
  easeField(pose, 'bendK', 5, w)
  easeField(pose, 'bendHold', 1, w * (1 - smoothstep(stroke, stroke + 0.4, t)))

  const turning = 0.85 * stroke
  easeHeading(
    pose,
    from + turn * smoothstep(0, turning, t),
    w * (1 - smoothstep(stroke + 0.2, stroke + 0.5, t)),
  )
  easeField(pose, 'turnK', 12, w)
  const turned = t / turning
  // This is the slope of the smoothstep that turns the heading above, so rate and heading agree.
  // Halfway through it is 1.5 * turn / turning; change one and the other must follow.
  easeField(pose, 'yawRate', turned < 1 ? (turn * 6 * turned * (1 - turned)) / turning : 0, w)

  pose.speed = cfg.burstSpeed * pace
  easeField(pose, 'speedW', smoothstep(0.5 * bending, stroke, t) * (1 - smoothstep(dur - 0.45, dur, t)), w)
  easeField(pose, 'accelK', 7, w)
  easeField(pose, 'fold', 1, w * (1 - smoothstep(dur - 0.5, dur, t)))
  easeField(pose, 'ampK', 1.15, w)
}
