/*
 * Lays a rabbit's habits over the pose it is given: a crouch at rest, a limp head, a stretched
 * body on the move, a twitching nose and idle acts. What outlasts a frame, such as timers and the
 * depth of the crouch, is kept in the state that `rabbitOf` returns. Many steps add to pose fields
 * instead of setting them, so they rely on a pose made afresh for the frame. `crouch` has to run
 * before `stretchOut`, because it reads `dropH`, which the latter lowers.
 */
import { easeField } from '../../core/motion/ease-pose.ts'
import { approach } from '../../core/motion/easing.ts'
import type { QuadHooks, QuadLayer } from '../../core/motion/quadruped/hooks.ts'
import type { QuadPose } from '../../core/motion/quadruped/pose.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import {
  doesMoreThanFeed,
  endFeeding,
  isBusy,
  isIdleActDue,
  playIdly,
  weightOf,
} from '../../kit/behaviour.ts'
import { steerFlight } from '../../kit/habits.ts'
import { actions } from './actions.ts'
import { poseEars, poseNose } from './nose-and-ears.ts'
import { rabbitOf } from './state.ts'

/** It rests lower and farther forward than it was drawn: metres, and radians of its spine. */
const CROUCH = { drop: 0.031, forward: 0.034, flex: 0.15 }

function update(pose: QuadPose, dt: number, layer: QuadLayer): void {
  const { engine } = layer
  const rabbit = rabbitOf(engine)
  const pace = engine.speed / engine.cfg.sq
  const moves = smoothstep(0.08, 1.6, pace) * pose.gaitW
  // Its tail never lies down.
  pose.tailGround = pose.tailSide = 0
  crouch(engine, pose, pace, dt)
  goLimp(pose, layer)
  stretchOut(pose, engine, pace, moves)
  twitchNose(engine, moves, dt)
  rabbit.scan = pose.lookW > 0 && (engine.input.look ?? pose.look) ? 1.3 : 1
  // A flight lasts until `steerFlight` returns false; clearing it here ends the steering.
  if (rabbit.flight && !steerFlight(engine, rabbit.flight, ZIGZAG, dt)) rabbit.flight = null
  if (doesMoreThanFeed(layer)) endFeeding(layer)
  if (rabbit.thumpAfter > 0) thumpAfterHit(layer, dt)
  idleAbout(layer, dt)
}

const ZIGZAG = { start: 0.3, swerve: 0.7, swerves: [0.2, 0.6], turns: [0.3, 0.65] } as const

function crouch(engine: QuadrupedEngine, pose: QuadPose, pace: number, dt: number): void {
  const { cfg, hipY, height, pitch } = engine
  const rabbit = rabbitOf(engine)
  const drop = CROUCH.drop * cfg.s
  if (rabbit.crouched === null) {
    // A new rabbit already sits, and needn't settle.
    const length = cfg.zS - cfg.zH
    // With the hips lowered by `drop` and the shoulders left in place, the spine tilts. At z = 0
    // it sinks by drop × zS / length, which is half of `drop` if hips and shoulders are equally
    // far from there.
    hipY.reset(hipY.x - drop)
    height.reset(height.x - (drop * cfg.zS) / length)
    pitch.reset(pitch.x + Math.atan2(drop, length))
  }
  // On its haunches it couldn't reach the ground.
  const upright = (1 - clamp(pose.dropH, 0, 1)) * (1 - pose.groundW) * (1 - pose.headReach)
  // `upright` fades as the hips drop, the body lies down or the head reaches out; `rests` fades
  // with walking as well. It has to be worked out before `dropH` is added to below, or the crouch
  // would weaken itself.
  const rests = upright * (1 - smoothstep(0, 0.08, pace) * pose.gaitW)
  const crouched = (rabbit.crouched = approach(rabbit.crouched ?? 1, rests, dt, 1 / 4))
  // Turns metres into a share of the room below the pelvis; the lower bound prevents a division by
  // zero.
  pose.dropH += (drop / Math.max(0.0001, cfg.pelvis.y - cfg.pelvis.hh)) * upright
  pose.fwd += (CROUCH.forward / cfg.unit) * crouched
  pose.flex += CROUCH.flex * Math.min(crouched, upright)
}

/** Lying on its side or dead, it lets its head hang. */
function goLimp(pose: QuadPose, { engine, postures }: QuadLayer): void {
  const onSide = smoothstep(0.3, 1.1, Math.abs(pose.roll))
  const limp = Math.max(smoothstep(0.4, 1, Math.abs(pose.roll)), weightOf(postures, 'death'))
  pose.earFlat = Math.max(pose.earFlat, onSide)
  easeField(pose, 'headLimp', 1, limp)
  pose.headRoll *= 1 - limp
  pose.headYaw *= 1 - 0.7 * limp
  // It rests on its cheek.
  if (pose.headW > 0) pose.headPos.y += 0.014 * engine.cfg.s * onSide
  pose.headW *= 1 - 0.5 * limp
}

/** Rises off its haunches and stretches its neck as it moves off. */
function stretchOut(pose: QuadPose, { cfg, yawRate }: QuadrupedEngine, pace: number, moves: number): void {
  const fast = smoothstep(1.5, 6, pace) * pose.gaitW
  pose.dropH -= 0.25 * moves + 0.08 * fast + 0.05 * smoothstep(0, 0.15, pace) * pose.gaitW
  pose.dropF += 0.45 * moves
  pose.neckReach += (0.004 * moves + 0.003 * fast) / cfg.unit
  // Turns the head against the yaw rate: a rate of 1 gives 0.165, and from about 1.8 it stays at
  // 0.3.
  pose.headYaw -= 0.75 * clamp(0.22 * yawRate, -0.4, 0.4)
  pose.headRaise -= (0.004 * moves + 0.002 * fast) / cfg.unit
}

/** In bouts, faster on the move. */
function twitchNose(engine: QuadrupedEngine, moves: number, dt: number): void {
  const { rand } = engine
  const { nose } = rabbitOf(engine)
  nose.next -= dt
  if (nose.next <= 0) {
    nose.next = 0.8 + 2.5 * rand()
    // One bout in five is still.
    nose.strength = rand() < 0.2 ? 0 : 0.6 + 0.5 * rand()
    nose.rate = 1.6 + 1.4 * rand()
  }
  // One call goes a tenth of the way to 4.5 at full speed, from 2 to 2.25, and leaves the rate
  // alone at rest.
  nose.rate = lerp(nose.rate, lerp(nose.rate, 4.5, moves), 0.1)
}

/** It warns the others as soon as it stands still, unless something else keeps it busy. */
function thumpAfterHit(layer: QuadLayer, dt: number): void {
  const { engine } = layer
  const rabbit = rabbitOf(engine)
  rabbit.thumpAfter -= dt
  if (rabbit.thumpAfter > 0) return
  // Cleared first, so that a busy rabbit gives up the thump for good. One that is merely moving
  // tries again every 0.1 s.
  rabbit.thumpAfter = 0
  if (isBusy(layer)) return
  if (standsStill(engine)) playIdly(layer, 'thump')
  else rabbit.thumpAfter = 0.1
}

function standsStill({ speed, legs }: QuadrupedEngine): boolean {
  for (const { state } of legs) if (state !== 'stance') return false
  return speed < 0.05
}

function idleAbout(layer: QuadLayer, dt: number): void {
  const { rand } = layer.engine
  const rabbit = rabbitOf(layer.engine)
  if (!isIdleActDue(layer, rabbit, dt)) return
  rabbit.nextAct = 6 + 9 * rand()
  // Of the acts, 35% are grooming, 25% standing up and 10% thumping. The other 30% only twitch the
  // nose harder, until its next bout sets a new strength.
  const choice = rand()
  if (choice < 0.35) playIdly(layer, 'groom')
  else if (choice < 0.6) playIdly(layer, 'periscope')
  else if (choice < 0.7) playIdly(layer, 'thump')
  else rabbit.nose.strength = 1.2
}

function pose(engine: QuadrupedEngine, dt: number): void {
  poseNose(engine, dt)
  poseEars(engine, dt)
}

export const hooks: QuadHooks = { update, pose, actions }
