/*
 * Gives the goat its habits between and beneath its actions: chewing the cud, flicking tail and
 * ears, a kid's carriage, and small acts when idle. `update` advances the timers in the goat's
 * state and adjusts the pose. `pose` then turns single bones, reading the chewing phase and ear
 * flicks that `update` left there. Most adjustments add to, scale or take the maximum of what the
 * pose already holds, so their order in `update` matters.
 */
import { easeField } from '../../core/motion/ease-pose.ts'
import { approach } from '../../core/motion/easing.ts'
import type { QuadHooks, QuadLayer } from '../../core/motion/quadruped/hooks.ts'
import type { QuadPose } from '../../core/motion/quadruped/pose.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { tmpQuatAxisAngle } from '../../core/motion/scratch.ts'
import { smoothstep, TAU } from '../../core/scalar.ts'
import {
  boneAxis,
  endFeeding,
  isIdleActDue,
  isPlaying,
  playIdly,
  stateOf,
  turnBone,
  weightOf,
} from '../../kit/behaviour.ts'
import {
  calmness,
  flickEars,
  lieOnEars,
  newEarFlicks,
  passCudMood,
  stillness,
  waitForEarFlicks,
  type EarFlick,
} from '../../kit/habits.ts'
import { actions } from './actions.ts'
import { poseHanging } from './hanging.ts'
import { isKid, type GoatParams } from './variation.ts'

interface GoatState {
  /** How much it chews the cud, 0 to 1; whether it is in the mood, and for how many seconds more. */
  cud: number
  chews: boolean
  moodT: number
  /** Of the jaw, in radians. */
  chewPhase: number
  ears: readonly EarFlick[]
  /** Seconds to the next flick of the tail, and since the last one began. */
  tailT: number
  /**
   * From 0.8 on no flick is running, which is why it starts at 9.
   */
  tailAge: number
  nextAct: number
}

const goatOf = stateOf(({ rand }): GoatState => ({
  cud: 0,
  chews: rand() < 0.6,
  moodT: 6 + 10 * rand(),
  chewPhase: 0,
  ears: newEarFlicks(rand),
  tailT: 1 + 2 * rand(),
  tailAge: 9,
  nextAct: 5 + 6 * rand(),
}))

const ENDS_FEEDING = ['attack', 'jump', 'bleat', 'browse', 'paw']

function update(pose: QuadPose, dt: number, layer: QuadLayer): void {
  const { engine } = layer
  const params = engine.params as GoatParams
  const goat = goatOf(engine)
  const still = stillness(engine)
  if (isKid(params)) moveAsKid(pose, layer)
  chewCud(goat, pose, dt, layer, still)
  flickTail(goat, pose, dt, engine)
  waitForEarFlicks(engine, pose, goat.ears, still, params.ear === 'lop' ? 0.3 : 1, dt)
  restHorns(pose, layer, params)
  if (params.ear === 'lop') {
    // Scaled after the flicks and `restHorns`, so that whatever these put into the ear fields is
    // damped too.
    pose.earTwitch *= 0.25
    pose.earSwivel *= 0.3
    pose.earFlat *= 0.3
  }
  pose.tailSide *= 0.2
  lowerHeadFirst(pose, layer)
  if (isPlaying(layer, ENDS_FEEDING)) endFeeding(layer)
  idleAbout(goat, dt, layer)
}

/** It is slower, and carries its head low and forward unless something else wants it. */
function moveAsKid(pose: QuadPose, { engine, oneshots, postures }: QuadLayer): void {
  const { cfg, wantSpeed } = engine
  const top = 0.8 * cfg.maxSpeed
  // With a top speed of 4 and a wish for 5, the scale is multiplied by 0.8. Slower wishes are left
  // alone.
  if (wantSpeed > top) pose.speedScale *= top / wantSpeed
  // The strongest weight among all actions and postures. The kid's carriage fades out as one of
  // them fades in, so the head doesn't jump.
  let busy = 0
  for (const { w } of oneshots) busy = Math.max(busy, w)
  for (const { w } of postures) busy = Math.max(busy, w)
  pose.headRaise -= (0.045 / cfg.unit) * (1 - busy)
  pose.neckReach += (0.025 / cfg.unit) * (1 - busy)
  pose.headPitch += 0.1 * (1 - busy)
}

const BESIDES_CHEWING = ['hit', 'headshake']

function chewCud(goat: GoatState, pose: QuadPose, dt: number, layer: QuadLayer, still: number): void {
  passCudMood(goat, layer.engine, dt)
  const wanted = goat.chews ? calmness(layer, still, BESIDES_CHEWING) : 0
  goat.cud = approach(goat.cud, wanted, dt, 1 / 3)
  // It swallows after every forty bites.
  const swallows = smoothstep(0.85, 1, ((goat.chewPhase / TAU) % 40) / 40)
  // 1.3 bites a second, slowing from the 34th of each forty to a fifth of that. It never reaches
  // zero, so the phase can't get stuck in a swallow. It also runs on while the goat isn't chewing.
  goat.chewPhase += dt * TAU * 1.3 * (1 - 0.8 * swallows)
  if (goat.cud <= 0.001) return
  // The maximum leaves a mouth that an action holds open as it is.
  pose.jaw = Math.max(pose.jaw, 0.015 * goat.cud * (0.5 + 0.5 * Math.sin(goat.chewPhase)))
  pose.jawOmega = Math.max(pose.jawOmega, 18)
  easeField(pose, 'eyelid', 0.25, 0.6 * goat.cud)
}

function flickTail(goat: GoatState, pose: QuadPose, dt: number, { rand }: QuadrupedEngine): void {
  goat.tailT -= dt
  if (goat.tailT <= 0) {
    // At least 2 s, well over the 0.8 s of a flick, so one has ended before the next begins.
    goat.tailT = 2 + 5 * rand()
    goat.tailAge = 0
  }
  goat.tailAge += dt
  if (goat.tailAge >= 0.8) return
  // Half a sine wave: it starts and ends at zero.
  const flick = Math.sin((Math.PI * goat.tailAge) / 0.8)
  pose.tailWag = Math.max(pose.tailWag, 0.9 * flick * (1 - pose.groundW))
  easeField(pose, 'tailLift', 0.25, 0.5 * flick)
}

/** A head on the ground rests on its horns and ears. */
function restHorns(pose: QuadPose, { engine, postures }: QuadLayer, { ear, horns }: GoatParams): void {
  const dead = weightOf(postures, 'death')
  // Called before the return, since it works on the pose of a living goat as well.
  const flat = lieOnEars(pose, dead, 1.1)
  if (dead <= 0) return
  if (pose.headW > 0) {
    // For lop ears and horns of length 0.2 this is 0.035 + 0.03 + 0.024 = 0.089; without horns the
    // last part is 0.
    const thickness = 0.035 + (ear === 'lop' ? 0.03 : 0) + 0.12 * (horns?.len ?? 0)
    pose.headPos.y += thickness * engine.cfg.s * flat
  }
  pose.headRoll *= 1 - 0.45 * dead
}

/** Its nose points down before its head has come down to the food. */
function lowerHeadFirst(pose: QuadPose, { oneshots }: QuadLayer): void {
  for (const { name, stopping, w, tune } of oneshots) {
    if ((name !== 'eat' && name !== 'drink') || stopping || w <= 0 || w >= 1) continue
    const { pitch = 1.3 } = tune as { pitch?: number }
    // Lets the pitch run at three times the action's weight. At a weight of 0.3 it covers 0.6 of
    // the way still left; at 1 the extra is zero, so nothing jumps when the loop starts to skip
    // the action.
    pose.headPitch += (Math.min(1, 3 * w) - w) * (pitch - pose.headPitch)
  }
}

function idleAbout(goat: GoatState, dt: number, layer: QuadLayer): void {
  if (!isIdleActDue(layer, goat, dt)) return
  const { rand } = layer.engine
  goat.nextAct = 7 + 10 * rand()
  // One draw decides: 22 in 100 browse, 18 bleat, 18 shake the head, 12 paw, 15 flick both ears,
  // and in the other 15 nothing happens until the timer runs out again.
  const choice = rand()
  if (choice < 0.22) playIdly(layer, 'browse', { rear: rand() < 0.55 })
  else if (choice < 0.4) playIdly(layer, 'bleat')
  else if (choice < 0.58) playIdly(layer, 'headshake')
  else if (choice < 0.7) playIdly(layer, 'paw')
  else if (choice < 0.85) {
    // The second ear follows a quarter of a second after the first.
    goat.ears[0].next = 0
    goat.ears[1].next = 0.25
  }
}

function pose(engine: QuadrupedEngine, dt: number): void {
  const goat = goatOf(engine)
  poseHanging(engine, dt)
  if (engine.lod >= 2) return
  const { jaw } = engine.bone
  // Swings the jaw about another axis in the same phase that opens it in `chewCud`, so that the
  // two together make a grinding motion.
  if (jaw && goat.cud > 0.001) {
    turnBone(jaw, tmpQuatAxisAngle(boneAxis(jaw, 2), 0.07 * goat.cud * Math.sin(goat.chewPhase)))
  }
  flickEars(engine, goat.ears, { duration: 0.45, decay: 5, swing: 0.35, twist: 0.5 })
}

export const hooks: QuadHooks = { update, pose, actions }
