import { Vector3 } from 'three'
import type { ActionOptions } from '../core/motion/actions.ts'
import type { AttackRecord } from '../core/motion/quadruped/actions/attack.ts'
import type { JumpRecord } from '../core/motion/quadruped/actions/jump.ts'
import { QUADRUPED_ACTIONS } from '../core/motion/quadruped/actions.ts'
import type { QuadLayer, QuadOneShot, QuadOneShotDefinition } from '../core/motion/quadruped/hooks.ts'
import type { QuadPose } from '../core/motion/quadruped/pose.ts'
import type { QuadrupedEngine } from '../core/motion/quadruped/state.ts'
import { smoothstep } from '../core/scalar.ts'
import { directionTo } from './behaviour.ts'

const { jump, attack } = QUADRUPED_ACTIONS

/** An attack that waits for its moment and leaps, or out of a run lunges at once. */
export interface Pounce extends QuadOneShot {
  /** Seconds until it leaps. */
  delay: number
  /** The jump and the lunge within it, on records of their own. */
  leap: JumpRecord | null
  lunge: AttackRecord | null
  /** When it landed; Infinity before. */
  landT: number
}

interface PounceForm<Rec extends Pounce> {
  leap: JumpRecord['tune']
  /** Seconds that an animal of size 1 waits. */
  delay: (options: ActionOptions) => number
  /** Seconds from landing to the end. */
  rest: number
  /** False: it never lunges. */
  lunges?: boolean
  begin?: (record: Rec, layer: QuadLayer) => void
  /** Eases the pose before and beside the leap … */
  wait: (pose: QuadPose, weight: number, record: Rec, engine: QuadrupedEngine) => void
  /** … and over it, once it has begun. */
  fly: (pose: QuadPose, weight: number, record: Rec, leap: JumpRecord, engine: QuadrupedEngine) => void
}

/** A record for an action inside another, whose `start` adds what is its own. */
const within = <Inner extends QuadOneShot>(record: QuadOneShot, changes: Partial<Inner>) =>
  ({ ...record, ...changes }) as Inner

export const pounce = <Rec extends Pounce>({
  leap: tune,
  delay,
  rest,
  lunges = true,
  begin,
  wait,
  fly,
}: PounceForm<Rec>): QuadOneShotDefinition<Rec> => ({
  fade: 0.15,
  needsStand: true,
  airborne: true,
  start(record, layer) {
    const { cfg, speed } = layer.engine
    record.dur = Infinity
    record.leap = record.lunge = null
    record.landT = Infinity
    const runs = lunges && smoothstep(1.2, 3, speed / cfg.sq) > 0.5
    record.delay = runs ? 0 : delay(record.opts) * cfg.sq
    if (runs) {
      record.lunge = within<AttackRecord>(record, { tune: { style: 'bite-lunge' } })
      attack.start(record.lunge, layer)
    }
    begin?.(record, layer)
  },
  update(record, dt, layer) {
    const { t, lunge, landT } = record
    if (lunge) {
      lunge.t = t
      return attack.update(lunge, dt, layer)
    }
    if (t < record.delay) return false
    if (!record.leap) {
      const { target } = record.opts
      record.leap = within<JumpRecord>(record, { t: 0, tune, opts: { target } })
      jump.start(record.leap, layer)
    }
    const { leap } = record
    leap.t = t - record.delay
    jump.update(leap, dt, layer)
    record.phase = leap.phase
    return t - landT >= rest
  },
  onLand(record, layer) {
    const { engine } = layer
    const { lunge, leap, opts } = record
    if (lunge) attack.onLand?.(lunge, layer)
    if (!leap || record.landT < Infinity) return
    jump.onLand?.(leap, layer)
    record.landT = record.t
    const [left, right] = engine.legs
    engine.emit('attackHit', {
      position: new Vector3().lerpVectors(left.ft.c, right.ft.c, 0.5),
      direction: directionTo(engine, opts.target ?? null),
      style: 'pounce',
    })
  },
  apply(pose, weight, record, layer, dt) {
    const { lunge, leap } = record
    if (lunge) return attack.apply(pose, weight, lunge, layer, dt)
    wait(pose, weight, record, layer.engine)
    if (!leap) return
    jump.apply(pose, weight, leap, layer, dt)
    fly(pose, weight, record, leap, layer.engine)
  },
})
