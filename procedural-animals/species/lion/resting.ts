/*
 * Gives an idle lion a life of its own: timers in the lion's state run on dt, and random draws
 * pick the next act and the next wait. Standing leads to lying, then perhaps to sleep, then to
 * standing again, with roars and yawns between. The resting part goes on just as long as the
 * posture is the one it chose itself. Tail flicks run on a separate timer.
 */
import type { QuadLayer, QuadPosture } from '../../core/motion/quadruped/hooks.ts'
import { lionOf } from './state.ts'

/** Anything but flinching. */
export function isActing({ oneshots }: QuadLayer): boolean {
  for (const { name, stopping } of oneshots) if (!stopping && name !== 'hit') return true
  return false
}

function postureOf({ postures }: QuadLayer): QuadPosture | null {
  for (const posture of postures) if (posture.target > 0) return posture
  return null
}

/** Left alone it lies down after a while, falls asleep and gets up again; now and then it roars or yawns. */
export function restByItself(layer: QuadLayer, dt: number): void {
  const { engine } = layer
  const lion = lionOf(engine)
  // An explicit false switches this off; left undefined, it runs.
  if (engine.idleVariants === false) {
    lion.idle = 0
    return
  }
  const posture = postureOf(layer)
  // Whoever laid it down, or woke it, decides.
  if (posture?.name !== lion.rest) lion.rest = null
  if (isFree(layer)) standAbout(layer, dt)
  else {
    lion.idle = Math.max(0, lion.idle - 2 * dt)
    // The timer also runs down during sleep; this keeps the lion from roaring the moment it is up
    // or free again.
    if (!lion.rest) lion.nextAct = Math.max(lion.nextAct, 4)
  }
  if (lion.rest && posture?.w === 1) lieAbout(layer, posture, dt)
}

function isFree(layer: QuadLayer): boolean {
  const { engine, postures, idle } = layer
  const { follow, look } = engine.input
  // Postures still fading out count here, though postureOf passes them over.
  return idle.w > 0.97 && !postures.length && !isActing(layer) && !follow && !look
}

function standAbout(layer: QuadLayer, dt: number): void {
  const { rand } = layer.engine
  const lion = lionOf(layer.engine)
  lion.idle += dt
  lion.nextAct -= dt
  if (lion.idle > lion.restAfter) {
    lion.idle = 0
    lion.restAfter = 12 + 15 * rand()
    void layer.play('lie')
    // Set along with the call, so that the next update knows the posture as the lion's own and
    // doesn't clear it.
    lion.rest = 'lie'
    lion.rested = 0
    lion.restFor = 30 + 40 * rand()
  } else if (lion.nextAct <= 0) {
    lion.nextAct = 10 + 10 * rand()
    roarOrYawn(layer, 0.3, 0.6)
  }
}

function lieAbout(layer: QuadLayer, { side }: QuadPosture, dt: number): void {
  const { rand } = layer.engine
  const lion = lionOf(layer.engine)
  lion.rested += dt
  lion.nextAct -= dt
  if (lion.rested > lion.restFor) {
    lion.rested = 0
    if (lion.rest === 'sleep') {
      void layer.play('stand')
      lion.rest = null
      lion.idle = 0
    } else if (rand() < 0.7) {
      // Keeps the side it already lies on.
      void layer.play('sleep', { side })
      lion.rest = 'sleep'
      lion.restFor = 50 + 60 * rand()
    } else lion.restFor = 20 + 20 * rand()
  } else if (lion.rest === 'lie' && !isActing(layer) && lion.nextAct <= 0) {
    lion.nextAct = 12 + 14 * rand()
    roarOrYawn(layer, 0.25, 0.65)
  }
}

/** Below the first share it roars, below the second it yawns, else it does nothing. */
function roarOrYawn(layer: QuadLayer, roars: number, yawns: number): void {
  // One draw serves both: with 0.25 and 0.65 it roars in 25% of cases, yawns in 40% and stays
  // quiet in 35%.
  const choice = layer.engine.rand()
  if (choice < roars) void layer.play('roar')
  else if (choice < yawns) void layer.play('yawn')
}

/** Its tail flicks in bursts, without a pause between them while it stalks. */
export function flickTail(layer: QuadLayer, stalks: boolean, dt: number): void {
  const { rand, tail } = layer.engine
  const lion = lionOf(layer.engine)
  lion.nextFlick -= dt
  if (lion.nextFlick > 0) return
  if (lion.flicks > 0) {
    lion.flicks--
    lion.nextFlick = 0.55 + 0.35 * rand()
    // Starts the flick; the count and the wait for the next one are already set.
    tail.flickT = 0
  } else if (stalks) {
    lion.flicks = 3
    lion.nextFlick = 0.6
  } else {
    const posture = postureOf(layer)?.name
    const lies = posture === 'lie' || posture === 'sleep'
    // Two to four flicks or none, drawn now but played after the wait set below.
    lion.flicks = rand() < (lies ? 0.5 : 0.3) ? 2 + Math.floor(3 * rand()) : 0
    lion.nextFlick = 6 + 10 * rand()
  }
}
