/*
 * Feeds and waters a swimmer. `start` chooses a way of eating or drinking and its duration from
 * the tuning and from where the fish is; `apply` keeps to that choice until the time is up. Eating
 * sucks, picks from the bottom or tears, and drinking away from the surface borrows the sucking
 * motion. The mouth itself is moved by the helpers shared with the attack.
 */
import { clamp } from '../../../scalar.ts'
import { easeField } from '../../ease-pose.ts'
import { plateau } from '../../easing.ts'
import type { SwimmerLayer, SwimmerOneShot, SwimmerOneShotDefinition } from '../action-plan.ts'
import { easeHeading, type SwimmerPose } from '../pose.ts'
import type { SwimmerEngine } from '../state.ts'
import type { SwimmerActionTunings } from '../table.ts'
import { surfaceAt } from '../water.ts'
import { eitherSide, snoutHeight, turnToward } from './aim.ts'
import { SHAKE, sharkBite, snapMouth } from './bite.ts'

interface Meal extends SwimmerOneShot {
  tune: NonNullable<SwimmerActionTunings['eat']>
  style: 'suction' | 'bottom' | 'tear'
  side: number
  /** It turned toward its food. */
  turned: boolean
}

export const eat: SwimmerOneShotDefinition<Meal> = {
  start(record, { engine }) {
    const { tune, opts } = record
    record.style = tune.style ?? 'suction'
    record.turned = false
    if (record.style === 'tear') {
      record.dur = 1.2 + SHAKE * (tune.shake ?? 0)
      record.side = eitherSide(engine)
      return
    }
    // Too far above the ground to pick from it: at length 0.5, a snout higher than 0.8 metres
    // falls back to suction. The duration is chosen afterwards, so that it fits the style that is
    // left.
    if (record.style === 'bottom' && snoutHeight(engine) > 1.6 * engine.cfg.length) record.style = 'suction'
    record.dur = record.style === 'bottom' ? 2.8 : 1.5
    if (!opts.target) return
    // Only sucking reads this flag, but the new heading goes to the input for picking from the
    // bottom too.
    record.turned = true
    engine.input.heading = engine.heading + turnToward(engine, opts.target)
  },
  update: ({ t, dur }) => t >= dur,
  apply(pose, w, record, layer) {
    if (record.style === 'tear') tear(pose, w, record, layer)
    else if (record.style === 'bottom') pickFromBottom(pose, w, record, layer)
    else suck(pose, w, record, layer)
  },
}

/** Tears a piece off as it swims on. */
function tear(pose: SwimmerPose, w: number, { t, dur, tune, side }: Meal, { engine }: SwimmerLayer): void {
  // Never slower than the caller wishes, so a bite doesn't brake a fish that is already swimming
  // fast.
  pose.speed = Math.max(engine.wantSpeed, 0.4 * engine.cfg.length)
  // The end is counted back from `dur`, so the swim lasts through however many shakes the tuning
  // adds.
  easeField(pose, 'speedW', plateau(t, 0, 0.2, dur - 0.4, dur), w)
  easeField(pose, 'accelK', 1, w)
  sharkBite(pose, w, t - 0.1, tune, side)
}

/** Tips its head down and picks twice. */
function pickFromBottom(pose: SwimmerPose, w: number, { t }: Meal, { engine }: SwimmerLayer): void {
  const { length } = engine.cfg
  const tipped = plateau(t, 0.1, 0.7, 2, 2.6)
  pose.pitch = -0.75
  easeField(pose, 'pitchW', tipped, w)
  easeField(pose, 'pitchK', 1, w)
  pose.speed = 0
  easeField(pose, 'speedW', 1, w)
  // Aims the snout at 0.06 lengths above the ground. At length 1 and a height of 0.2 it sinks at
  // 0.21 per second; below the aim the value turns negative and lifts the fish.
  const toBottom = clamp(1.5 * (snoutHeight(engine) - 0.06 * length), -0.3 * length, 0.35 * length)
  pose.vy = -toBottom * plateau(t, 0.2, 0.6, 1.8, 2.2)
  pose.vyW = w * tipped
  easeField(pose, 'groundW', 0.6, w)
  // The first pick is over at 1.15 seconds and the second starts at 1.35, so the sum stays within
  // 0 to 1.
  snapMouth(pose, w, plateau(t, 0.85, 0.95, 1.05, 1.15) + plateau(t, 1.35, 1.45, 1.55, 1.65), 0.9)
  easeField(pose, 'opFlare', 0.5, w * (plateau(t, 1.1, 1.2, 1.3, 1.4) + plateau(t, 1.6, 1.7, 1.8, 1.9)))
  easeField(pose, 'pectAmp', 1.3, w)
  easeField(pose, 'flare', 0.3, w * tipped)
}

/** Darts forward, sucks its food in and chews twice. */
function suck(
  pose: SwimmerPose,
  w: number,
  { t, turned }: Pick<Meal, 't' | 'turned'>,
  { engine }: SwimmerLayer,
): void {
  pose.speed = Math.max(engine.wantSpeed, 2.2 * engine.cfg.length)
  easeField(pose, 'speedW', plateau(t, 0.05, 0.15, 0.3, 0.5), w)
  easeField(pose, 'accelK', 3, w)
  snapMouth(pose, w, plateau(t, 0.16, 0.24, 0.3, 0.4), 1)
  easeField(pose, 'opFlare', 0.9, w * plateau(t, 0.38, 0.48, 0.62, 0.8))
  // Chewing is added on top of the gape that `snapMouth` has just eased, so it must come after it.
  pose.gape += 0.35 * (plateau(t, 0.8, 0.88, 0.94, 1.02) + plateau(t, 1.08, 1.16, 1.22, 1.3)) * w
  // Without a target the heading is left to the steering.
  if (!turned) return
  easeHeading(pose, engine.input.heading, w)
  easeField(pose, 'turnK', 2, w)
}

interface Drink extends SwimmerOneShot {
  tune: NonNullable<SwimmerActionTunings['drink']>
  gulps: boolean
  turned: boolean
}

/** Metres from the fish up to the surface. */
export const toSurface = (engine: SwimmerEngine): number =>
  surfaceAt(engine, engine.pos.x, engine.pos.z) - engine.pos.y

/** Gulps at the surface if that is near. */
export const drink: SwimmerOneShotDefinition<Drink> = {
  start(record, { engine }) {
    // Decided once: a fish that starts out of reach doesn't switch to gulping when it drifts
    // upward. By default, one of length 0.3 gulps from less than 0.9 metres down.
    record.gulps = toSurface(engine) < (record.tune.reach ?? 3) * engine.cfg.length
    record.dur = record.gulps ? 3 : 1.5
    // Needed because `suck` reads it: a drink has no food to turn to.
    record.turned = false
  },
  update: ({ t, dur }) => t >= dur,
  apply(pose, w, record, layer) {
    const { t } = record
    if (!record.gulps) {
      suck(pose, w, record, layer)
      return
    }
    const { engine } = layer
    const { length } = engine.cfg
    const { x, y, z } = engine.body.world.at(-1)!
    const rising = plateau(t, 0, 0.5, 2.2, 2.9)
    pose.speed = 0
    easeField(pose, 'speedW', 1, w)
    pose.pitch = 0.5
    easeField(pose, 'pitchW', rising, w)
    // Measured from the snout, not the middle of the body, and aimed slightly under the surface.
    const below = surfaceAt(engine, x, z) - y - 0.02 * length
    // The rise slows as the gap closes: at length 1, a gap of 0.1 gives 0.3 per second. From 2.1
    // seconds it dives, while `rising` fades the pull out by 2.9.
    pose.vy = t < 2.1 ? clamp(3 * below, -0.3 * length, 0.8 * length) : -0.6 * length
    pose.vyW = w * rising
    easeField(pose, 'surfaceOK', 1, w * rising)
    snapMouth(pose, w, plateau(t, 1.1, 1.2, 1.35, 1.5) + plateau(t, 1.6, 1.7, 1.85, 2), 0.9)
    easeField(pose, 'opFlare', 0.6, w * plateau(t, 1.4, 1.5, 1.6, 1.75))
    easeField(pose, 'pectAmp', 1.4, w)
  },
}
