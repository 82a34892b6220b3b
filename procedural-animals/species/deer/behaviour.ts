/*
 * Gives the deer its habits on top of the common quadruped motion. The update works on the pose,
 * in steps that each ease some fields, so a later step can override an earlier one; the pose hook
 * then works on the bones. Both share the deer's own state, above all its alarm, which the update
 * raises or lets fade and which drives the tail and the restlessness of the ears.
 */
import { easeField } from '../../core/motion/ease-pose.ts'
import { plateau } from '../../core/motion/easing.ts'
import type { QuadHooks, QuadLayer, QuadOneShot } from '../../core/motion/quadruped/hooks.ts'
import type { QuadPose } from '../../core/motion/quadruped/pose.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { tmpQuatAxisAngle } from '../../core/motion/scratch.ts'
import { clamp, smoothstep } from '../../core/scalar.ts'
import {
  boneAxis,
  doesMoreThanFeed,
  endFeeding,
  isIdleActDue,
  playIdly,
  pointAround,
  turnBone,
} from '../../kit/behaviour.ts'
import { nodWalking, steerFlight } from '../../kit/habits.ts'
import { actions } from './actions.ts'
import { clearAntlers } from './antler-clearance.ts'
import { deerOf } from './state.ts'
import { raiseFlag } from './tail-flag.ts'
import type { DeerParams } from './variation.ts'

function update(pose: QuadPose, dt: number, layer: QuadLayer): void {
  const { engine } = layer
  const deer = deerOf(engine)
  watch(pose, dt, layer)
  nodWalking(engine, pose, WALKING_NOD)
  lookUpFromMeal(pose, dt, layer)
  // The flight is dropped as soon as steering reports that it is over.
  if (deer.flight && !steerFlight(engine, deer.flight, ZIGZAG, dt)) deer.flight = null
  rest(pose, layer)
  if (doesMoreThanFeed(layer)) endFeeding(layer)
  idleAbout(layer, dt)
}

const WALKING_NOD = { starts: [0.12, 0.6], ends: [1.4, 1.9], drop: 0.03, pitch: 0.05 } as const
const ZIGZAG = { start: 0.4, swerve: 0.35, swerves: [0.5, 1.2], turns: [0.9, 1.6] } as const

/** Danger raises the white tail, and so does a run. */
function watch(pose: QuadPose, dt: number, layer: QuadLayer): void {
  const { engine, postures } = layer
  const deer = deerOf(engine)
  const pace = engine.speed / engine.cfg.sq
  // Alarm jumps up at once but fades by 0.5 a second, so a full fright takes two seconds to pass.
  deer.alarm = Math.max(alarmOf(pose, layer, pace), deer.alarm - 0.5 * dt)
  let lies = 0
  // The strongest posture counts, so a deer that is fully down keeps its tail down however alarmed
  // it is.
  for (const { w } of postures) lies = Math.max(lies, w)
  const raised = clamp(deer.alarm, 0, 1) * (1 - lies)
  const { flag } = deer
  // The tail goes up faster than it comes down. The clamped value is written back so that the next
  // step starts within 0 to 1.
  flag.x = clamp(flag.step(raised, raised > flag.x ? 9 : 5, dt), 0, 1)
  if (flag.x <= 0.3) return
  easeField(pose, 'earFlat', 0.25, smoothstep(5, 9, pace) * flag.x)
  easeField(pose, 'tailIdle', 0, flag.x)
}

/**
 * Being in the air, an alarm from the input, or a hit, flight or jump gives full alarm. Otherwise
 * the strongest cause wins: at a pace of 5.35 running gives 0.5 of the gait's weight, and an
 * attack at least 0.6.
 */
function alarmOf({ gaitW }: QuadPose, { engine, oneshots }: QuadLayer, pace: number): number {
  if (engine.air.active || engine.input.alarm) return 1
  let alarm = smoothstep(4.2, 6.5, pace) * gaitW
  for (const { name, stopping, w, t } of oneshots) {
    // An action that has nearly faded out no longer frightens.
    if (stopping && w < 0.3) continue
    if (name === 'hit' || name === 'flee' || name === 'jump') return 1
    if (name === 'stomp') alarm = Math.max(alarm, 0.9 * smoothstep(0.6, 1.2, t))
    else if (name === 'attack') alarm = Math.max(alarm, 0.6)
  }
  return alarm
}

function mealOf({ oneshots }: QuadLayer): QuadOneShot | null {
  for (const record of oneshots) if (record.name === 'eat' || record.name === 'drink') return record
  return null
}

/** Now and then it lifts its head out of the grass, and chews while it looks around. */
function lookUpFromMeal(pose: QuadPose, dt: number, layer: QuadLayer): void {
  const { engine } = layer
  const { rand, cfg } = engine
  const { lookUp } = deerOf(engine)
  const meal = mealOf(layer)
  if (!meal) {
    // A time of -1 means the head is not up. Without a meal the wait is drawn anew, so the first
    // look comes 1.5 to 3.5 seconds into feeding.
    lookUp.t = -1
    lookUp.next = 1.5 + 2 * rand()
    return
  }
  const drinks = meal.name === 'drink'
  if (lookUp.t >= 0) {
    lookUp.t += dt
    if (lookUp.t > lookUp.duration) {
      lookUp.t = -1
      lookUp.next = (drinks ? 3 : 2.2) + 4 * rand()
    }
  } else if (!meal.stopping && meal.w > 0.9) {
    // The wait runs only while the meal has nearly full weight and is not ending. A look already
    // begun goes on even then.
    lookUp.next -= dt
    if (lookUp.next <= 0) {
      lookUp.t = 0
      lookUp.duration = 1.4 + 1.8 * rand()
      pointAround(engine, 2.6, 10 * cfg.k, 0.8 * cfg.s, lookUp.look)
    }
  }
  if (lookUp.t < 0) return
  const { t, duration, look } = lookUp
  // With a duration of 2 the head is up by 0.35, stays until 1.55 and is down at 2. The shortest
  // look, 1.4, still leaves room for both ends. The meal's weight fades it out if the meal stops
  // midway.
  const up = smoothstep(0, 1, plateau(t, 0, 0.35, duration - 0.45, duration)) * smoothstep(0, 1, meal.w)
  easeField(pose, 'headW', 0, up)
  easeField(pose, 'headReach', 0, up)
  easeField(pose, 'headPitch', -0.05, up)
  easeField(pose, 'headYaw', 0, up)
  easeField(pose, 'headOmega', 1.4, up)
  easeField(pose, 'headRaise', 0.02 / cfg.unit, up)
  pose.look = look
  easeField(pose, 'lookW', 1, up)
  easeField(pose, 'earFlat', -0.12, up)
  easeField(pose, 'earTwitch', 0.3, up)
  easeField(pose, 'jaw', drinks ? 0.02 : 0.05 + 0.05 * Math.max(0, Math.sin(7.5 * t)), up)
}

/** It sleeps less curled than others, and dead antlers prop up the head. */
function rest(pose: QuadPose, { engine, postures }: QuadLayer): void {
  const { antlers } = engine.params as DeerParams
  for (const { name, w, t, side } of postures) {
    if (name === 'sleep') {
      // Settling into sleep starts after one second and is complete after three, and never exceeds
      // the posture's own weight. Values multiplied by side mirror with the side it lies on.
      const deep = smoothstep(0, 1, w) * smoothstep(1, 3, t)
      easeField(pose, 'roll', 0.1 * side, deep)
      easeField(pose, 'bend', 0.45 * side, deep)
      easeField(pose, 'tailCurl', 0, deep)
      easeField(pose, 'tailSide', 0.3 * side, deep)
      easeField(pose, 'earFlat', 0.6, deep)
      if (antlers) {
        // Laid aside, they would stick in its neck: it dozes with its head up.
        easeField(pose, 'headW', 0, deep)
        easeField(pose, 'headYaw', 0.3 * side, deep)
        easeField(pose, 'headRoll', 0, deep)
      }
    } else if (name === 'death') {
      const fallen = smoothstep(0, 1, w) * smoothstep(0.3, 1, t)
      easeField(pose, 'earFlat', 1, fallen)
      easeField(pose, 'earTwitch', 0, fallen)
      if (antlers) {
        easeField(pose, 'headRoll', 0, fallen)
        easeField(pose, 'headPitch', 0.05, fallen)
      }
      // Added to the head's height instead of eased toward a value, and scaled with the animal:
      // 0.09 at size 1 with antlers, 0.018 without.
      pose.headPos.y += (antlers ? 0.09 : 0.018) * engine.cfg.s * fallen
    }
  }
}

function idleAbout(layer: QuadLayer, dt: number): void {
  const { rand } = layer.engine
  const deer = deerOf(layer.engine)
  if (!isIdleActDue(layer, deer, dt, 4)) return
  // The next wait, 7 to 16 seconds, is drawn whatever the choice. In 30 percent of the cases
  // nothing is played: 0.5 gives an alert, 0.8 gives nothing.
  deer.nextAct = 7 + 9 * rand()
  const choice = rand()
  if (choice < 0.35) playIdly(layer, 'stomp')
  else if (choice < 0.7) playIdly(layer, 'alert')
}

function pose(engine: QuadrupedEngine, dt: number): void {
  // Must come before the ears are turned, because lifting the head swings the ears along with it.
  clearAntlers(engine, dt)
  if (engine.lod < 2) turnEars(engine, deerOf(engine), dt)
  raiseFlag(engine)
}

/** Each ear listens for itself, the more restlessly the more it fears. */
function turnEars({ bone, P, rand }: QuadrupedEngine, deer: ReturnType<typeof deerOf>, dt: number): void {
  const wary = clamp(deer.alarm + (P.lookW > 0 && P.look ? 0.3 : 0), 0, 1)
  // Closed eyes or flattened ears bring the target back to 0. Ears pricked forward have a negative
  // flatness, which the clamp counts as 0.
  const free = (1 - P.eyelid) * (1 - clamp(P.earFlat, 0, 1))
  for (let at = 0; at < 2; at++) {
    const side = at ? -1 : 1
    const ear = at ? bone.earR : bone.earL
    if (!ear) continue
    const swivel = deer.ears[at]
    // At full wariness the timer runs 2.5 times as fast, so a wait of 2 seconds is over in 0.8.
    swivel.next -= dt * (1 + 1.5 * wary)
    if (swivel.next <= 0) {
      swivel.next = 0.6 + 2.4 * rand()
      const choice = rand()
      // A quarter of the draws turn the ear slightly the other way, a quarter bring it to rest and
      // half turn it 0.3 to 1.2 radians. The side mirrors the two ears.
      swivel.target = side * (choice < 0.25 ? -0.25 : choice < 0.5 ? 0 : 0.3 + 0.9 * rand())
    }
    const angle = swivel.step(swivel.target * free, 14, dt)
    if (Math.abs(angle) >= 0.0001) turnBone(ear, tmpQuatAxisAngle(boneAxis(ear, 1), angle))
  }
}

export const hooks: QuadHooks = { update, pose, actions }
