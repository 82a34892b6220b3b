/*
 * Adds to the shared four-legged motion what is particular to a frog: splayed knees, blinking, a
 * pumping throat, idle croaks and flight after a blow. In each frame update adjusts the pose and
 * keeps the timers, and the pose hook then applies eyes, throat and tongue. The two are linked by
 * the state from frogOf, where actions also leave their wishes.
 */
import { easeField } from '../../core/motion/ease-pose.ts'
import { plateau } from '../../core/motion/easing.ts'
import type { QuadHooks, QuadLayer } from '../../core/motion/quadruped/hooks.ts'
import type { QuadPose } from '../../core/motion/quadruped/pose.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import { isBusy, isIdleActDue, playIdly } from '../../kit/behaviour.ts'
import { actions } from './actions.ts'
import { poseEyes, poseThroat } from './face.ts'
import { forgetWishes, frogOf, sinkEyes } from './state.ts'
import { poseTongue } from './tongue.ts'
import type { FrogParams } from './variation.ts'

function update(pose: QuadPose, dt: number, layer: QuadLayer): void {
  const { engine, idle } = layer
  const pace = engine.speed / engine.cfg.sq
  placeFeet(engine)
  easeField(pose, 'dropF', -0.3, idle.w)
  easeField(pose, 'headPitch', -0.05, idle.w)
  // The head turns against the body's turn, by 0.8 * 0.4 = 0.32 at most.
  pose.headYaw -= 0.8 * clamp(0.22 * engine.yawRate, -0.4, 0.4)
  blink(pose, engine, dt)
  pumpThroat(pose, engine, pace)
  const [frontLeft, , hindLeft] = engine.legs
  const leaps = pose.gaitW > 0.5 && pace > 0.25
  // With a front and a hind leg swinging at once at speed, the frog is in mid-leap and draws its
  // eyes in a little.
  if (leaps && frontLeft.state === 'swing' && hindLeft.state === 'swing') sinkEyes(frogOf(engine), 0.35)
  croakIdly(layer, dt)
  fleeAfterHit(layer, dt)
}

/** Its knees stand out, but not its feet. */
function placeFeet(engine: QuadrupedEngine): void {
  const frog = frogOf(engine)
  for (const leg of engine.legs) {
    leg.idleOff.x = -leg.def.s * engine.cfg.stance.sprawl * leg.def.len * 0.35
    // Standing feet are set to their neutral place only once, in the first frame. Doing it again
    // later would drag planted feet along with the body. Legs in swing are left to finish their
    // step.
    if (frog.planted || leg.state !== 'stance') continue
    engine.neutralContact(leg.def, 0, 0, leg.plant, leg)
    leg.contact.copy(leg.plant)
  }
  frog.planted = true
}

const BLINK_S = 0.36

/** Its eyes sink as they close. */
function blink(pose: QuadPose, engine: QuadrupedEngine, dt: number): void {
  const { blink: eyes, wants } = frogOf(engine)
  // The timer rests while the lids are already shut, at a coarse level of detail and after death.
  // A blink under way still runs to its end below.
  if (pose.eyelid <= 0.9 && engine.lod < 2 && !engine.actionsLayer.dead()) {
    eyes.next -= dt
    if (eyes.next <= 0 && eyes.age === null) {
      eyes.age = 0
      // The next blink comes 3 to 10 s after the start of this one; an age of null means that none
      // is running.
      eyes.next = 3 + 7 * engine.rand()
    }
  }
  if (eyes.age !== null) {
    eyes.age += dt
    if (eyes.age > BLINK_S) eyes.age = null
  }
  eyes.closed = eyes.age === null ? 0 : plateau(eyes.age, 0, 0.09, 0.16, BLINK_S)
  // Taking the larger value means a blink can't open lids that sleep has closed. A full blink
  // gives 0.85, fully sunken eyes alone 0.68.
  pose.eyelid = Math.max(pose.eyelid, 0.85 * Math.max(eyes.closed, 0.8 * wants.sunk))
}

/** It breathes with its throat: faster on the move, and not in the air or when it is dead. */
function pumpThroat(pose: QuadPose, engine: QuadrupedEngine, pace: number): void {
  const { throat } = frogOf(engine)
  // Drifts between 0.7 and 1.1 about every 48 s, so the resting rate of 1.5 wanders between 1.05
  // and 1.65.
  const varies = 0.9 + 0.2 * Math.sin(0.13 * engine.time)
  throat.rate = lerp(1.5, 2.6, smoothstep(0.2, 1.2, pace)) * varies
  const breathes = !engine.air.active && pose.breathRate > 0.1
  throat.strength = breathes ? 1 - 0.6 * smoothstep(0.2, 1, pace) : 0
}

function croakIdly(layer: QuadLayer, dt: number): void {
  const { engine } = layer
  const frog = frogOf(engine)
  if (!isIdleActDue(layer, frog, dt, 6)) return
  // Set before sex and age are looked at, so females and young also wait 18 to 48 s before the
  // next check.
  frog.nextAct = 18 + 30 * engine.rand()
  const { sex, age } = engine.params as FrogParams
  if (sex === 'male' && age !== 'juvenile') playIdly(layer, 'croak')
}

function fleeAfterHit(layer: QuadLayer, dt: number): void {
  const frog = frogOf(layer.engine)
  // Zero means that no flight is planned. If the frog is busy when the time runs out, the hop is
  // dropped, not put off.
  if (frog.fleeAfter <= 0) return
  frog.fleeAfter -= dt
  if (frog.fleeAfter > 0) return
  frog.fleeAfter = 0
  if (!isBusy(layer)) void layer.play('hop', { distance: 0.35 })
}

function pose(engine: QuadrupedEngine, dt: number): void {
  poseEyes(engine, dt)
  poseThroat(engine, dt)
  poseTongue(engine)
  // Comes last, so the wishes are still there for the steps above; a wish that isn't renewed ends
  // with its frame.
  forgetWishes(frogOf(engine).wants)
}

export const hooks: QuadHooks = { update, pose, actions }
