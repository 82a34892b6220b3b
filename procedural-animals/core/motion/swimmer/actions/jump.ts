/*
 * Takes a fish up through the surface and back down in three phases kept on the record. `update`
 * alone changes the phase after `start`, mostly by watching `engine.air`, and stamps `since` with
 * the time of the change. `apply` then picks the pose for the phase. The rise is timed from the
 * start of the action, the other two from `since`.
 */
import { smoothstep } from '../../../scalar.ts'
import { easeField } from '../../ease-pose.ts'
import { GRAVITY } from '../../easing.ts'
import type { SwimmerLayer, SwimmerOneShot, SwimmerOneShotDefinition } from '../action-plan.ts'
import type { SwimmerPose } from '../pose.ts'
import type { SwimmerActionTunings } from '../table.ts'
import { eitherSide } from './aim.ts'
import { toSurface } from './feed.ts'

interface Jump extends SwimmerOneShot {
  tune: NonNullable<SwimmerActionTunings['jump']>
  phase: 'rise' | 'air' | 'dive'
  /** When the phase began. */
  since: number
  speed0: number
  /** Null where there is none to leap from. */
  surface: number | null
  /** To which side it rolls in the air; 0 before. */
  rollSide: number
}

/** Rushes up, leaps out and dives. */
export const jump: SwimmerOneShotDefinition<Jump> = {
  start(record, { engine, idle }) {
    const { cfg, pos } = engine
    const height = (record.tune.height ?? 1.5) * cfg.length
    const up = toSurface(engine)
    // A body thrown up to a height h needs a speed of sqrt(2gh); a tenth is added on top. The cap
    // at 1.4 times the burst speed means that a large `height` may not be reached.
    record.speed0 = Math.min(1.1 * Math.sqrt(2 * GRAVITY * height), 1.4 * cfg.burstSpeed)
    // A surface ten lengths away or farther counts as none, which makes the rise give up early.
    record.surface = up < 10 * cfg.length ? pos.y + up : null
    record.phase = 'rise'
    record.since = 0
    record.rollSide = 0
    idle.stress = 1
  },

  update(record, _dt, { engine }) {
    const { t, surface } = record
    const enter = (phase: Jump['phase']) => {
      record.phase = phase
      record.since = t
    }
    // The new phase is seen by the checks below, so a fish that leaves the water just as its time
    // runs out still flies. It cannot pass through the air in a single update, since the next
    // check needs `engine.air` to be false.
    if (record.phase === 'rise' && engine.air) enter('air')
    if (record.phase === 'air' && !engine.air) enter('dive')
    // Gives up the leap after 4 s, or after 0.9 s where there is no surface to reach.
    if (record.phase === 'rise' && (t > 4 || (surface === null && t > 0.9))) enter('dive')
    return record.phase === 'dive' && t - record.since > 1
  },

  apply(pose, w, record, layer) {
    if (record.phase === 'rise') rise(pose, w, record, layer)
    else if (record.phase === 'air') fly(pose, w, record, layer)
    else dive(pose, w, record, layer)
  },
}

function rise(
  pose: SwimmerPose,
  w: number,
  { t, speed0, surface, tune }: Jump,
  { engine }: SwimmerLayer,
): void {
  const { length } = engine.cfg
  const left = surface === null ? 2 * length : surface - engine.pos.y
  pose.pitch = left > 3 * length ? 0.75 : 1
  pose.pitchW = w * smoothstep(0, 0.35, t)
  easeField(pose, 'pitchK', 1.5, w)
  pose.speed = speed0
  pose.speedW = w * smoothstep(0.05, 0.3, t)
  easeField(pose, 'accelK', 5, w)
  easeField(pose, 'breach', 1, w)
  easeField(pose, 'surfaceOK', 1, w)
  easeField(pose, 'fold', 1, w)
  if (!tune.bite || surface === null) return
  // The mouth starts to open 1.4 lengths below the surface and is wide open at 0.3.
  const bites = 1 - smoothstep(0.3 * length, 1.4 * length, left)
  bite(pose, w, bites)
  easeField(pose, 'eyeRoll', 1, w * bites)
}

function bite(pose: SwimmerPose, w: number, open: number): void {
  easeField(pose, 'gape', open, w)
  easeField(pose, 'protrude', open, w)
  easeField(pose, 'headLift', 0.25 * open, w)
}

function fly(pose: SwimmerPose, w: number, record: Jump, { engine }: SwimmerLayer): void {
  const { tune } = record
  const t = record.t - record.since
  // One half sine: the arch peaks at 0.5 after 0.25 s and is gone after 0.5 s.
  easeField(pose, 'arch', 0.5 * Math.sin(Math.min(1, t / 0.5) * Math.PI), w)
  easeField(pose, 'breach', 1, w)
  easeField(pose, 'surfaceOK', 1, w)
  easeField(pose, 'ampK', 0.7 * (1 - smoothstep(0.1, 0.35, t)), w)
  easeField(pose, 'flare', 0.5, w)
  easeField(pose, 'fold', 0, w)
  easeField(pose, 'bend', 0.25 * Math.sin(9 * t) * (1 - smoothstep(0.1, 0.4, t)), w)
  if (tune.bite) {
    bite(pose, w, 1 - smoothstep(0.05, 0.35, t))
    easeField(pose, 'eyeRoll', 1, w * (1 - smoothstep(0.3, 0.6, t)))
  }
  if (!tune.roll) return
  // Chosen once per jump and then kept, because a new choice in a later frame could flip the roll
  // midway. `dive` needs the same side to unroll.
  record.rollSide ||= eitherSide(engine)
  pose.roll = record.rollSide * tune.roll * smoothstep(0, 0.9, t)
  pose.rollW = w
  easeField(pose, 'rollK', 0.8, w)
}

function dive(pose: SwimmerPose, w: number, record: Jump, { engine }: SwimmerLayer): void {
  const { tune, rollSide } = record
  const t = record.t - record.since
  pose.pitch = -0.4 * (1 - smoothstep(0.2, 0.9, t))
  pose.pitchW = w
  easeField(pose, 'pitchK', 1, w)
  pose.speed = engine.wantSpeed
  pose.speedW = w * (1 - smoothstep(0.6, 1, t))
  easeField(pose, 'brake', 1, w * (1 - smoothstep(0.3, 0.8, t)))
  easeField(pose, 'surfaceOK', 1, w * (1 - smoothstep(0, 0.5, t)))
  // A rise that was given up never set a side, so there is no roll to undo.
  if (!tune.roll || !rollSide) return
  pose.roll = rollSide * tune.roll * (1 - smoothstep(0.1, 0.9, t))
  pose.rollW = w
  easeField(pose, 'rollK', 0.5, w)
}
