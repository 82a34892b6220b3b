/*
 * Adds the sheep's own habits to the shared quadruped motion, in two passes. The update hook
 * changes pose fields and wanted movement; the pose hook then turns bones directly. Both share the
 * sheep's state: chewing advances in the first pass and grinds the jaw in the second, and the
 * attack's steering is read here. Grazing must come before chewing, which needs its result.
 */
import { easeField } from '../../core/motion/ease-pose.ts'
import { approach, fract } from '../../core/motion/easing.ts'
import type { QuadHooks, QuadLayer } from '../../core/motion/quadruped/hooks.ts'
import type { QuadPose } from '../../core/motion/quadruped/pose.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { tmpQuatAxisAngle } from '../../core/motion/scratch.ts'
import { clamp, smoothstep, TAU } from '../../core/scalar.ts'
import {
  boneAxis,
  endFeeding,
  isIdleActDue,
  isPlaying,
  playIdly,
  turnBone,
  weightOf,
} from '../../kit/behaviour.ts'
import {
  calmness,
  flickEars,
  lieOnEars,
  nodWalking,
  passCudMood,
  stillness,
  waitForEarFlicks,
} from '../../kit/habits.ts'
import { actions } from './actions.ts'
import { curveNeck } from './neck.ts'
import { hasLongTail } from './skeleton.ts'
import { stateOfSheep, type SheepState } from './state.ts'
import { isLamb, isRam, type SheepParams } from './variation.ts'

/**
 * Playing any of these ends feeding.
 */
const ENDS_FEEDING = ['attack', 'jump', 'bleat', 'alert', 'stamp', 'pronk']
const WALKING_NOD = { starts: [0.15, 0.6], ends: [1.4, 1.9], drop: 0.025, pitch: 0.04 } as const

function update(pose: QuadPose, dt: number, layer: QuadLayer): void {
  const { engine } = layer
  const params = engine.params as SheepParams
  const sheep = stateOfSheep(engine)
  const still = stillness(engine)
  nodWalking(engine, pose, WALKING_NOD)
  const grazing = graze(pose, layer)
  chewCud(sheep, pose, dt, layer, still, grazing)
  flickTail(sheep, pose, dt, layer, hasLongTail(params))
  waitForEarFlicks(engine, pose, sheep.ears, still, params.ear === 'droop' ? 0.5 : 1, dt)
  restHead(pose, layer, params)
  pose.tailSide *= 0.3
  if (isPlaying(layer, ENDS_FEEDING)) endFeeding(layer)
  // Set by a charging ram, this replaces whatever speed and heading were wanted before.
  if (sheep.steer) {
    engine.wantSpeed = sheep.steer.speed
    engine.wantHeading = sheep.steer.heading
  }
  idleAbout(sheep, dt, layer, params)
}

/** Bites, tears the grass off to one side and then the other, and chews: how much it does that, or −1 if it doesn't eat. */
function graze(pose: QuadPose, { engine, oneshots }: QuadLayer): number {
  for (const { name, w, t } of oneshots) {
    if (name !== 'eat' || w <= 0) continue
    const eats = smoothstep(0, 1, w) * smoothstep(0.5, 1.2, t)
    // Just under one bite a second. The whole part picks the side and the fraction is the way
    // through the bite: at 2 seconds, 1.9 means the second bite, nearly over.
    const bites = 0.95 * t
    const bite = fract(bites)
    const side = Math.floor(bites) % 2 ? 1 : -1
    const opened = bite < 0.3 ? Math.sin((Math.PI * bite) / 0.3) : 0
    // Tears between 0.3 and 0.55 of the bite, hardest at 0.425; squaring lets the pull start and
    // stop gently.
    const torn = eats * Math.sin(Math.PI * clamp((bite - 0.3) / 0.25, 0, 1)) ** 2
    pose.headPos.y += 0.022 * engine.cfg.s * torn
    pose.headPitch -= 0.12 * torn
    pose.headYaw += 0.08 * side * torn
    easeField(pose, 'jaw', 0.05 + 0.12 * opened, eats)
    easeField(pose, 'earFlat', -0.15, eats)
    easeField(pose, 'earTwitch', 0.6, eats)
    // Chewing fills the rest of the bite and peaks at 0.775. A 0 still means that it eats, which
    // chewCud tells apart from -1.
    return bite < 0.55 ? 0 : eats * Math.sin((Math.PI * (bite - 0.55)) / 0.45)
  }
  return -1
}

const BESIDES_CHEWING = ['hit', 'headshake', 'eat']
/** Chews between two swallows. */
const BOUT = 50

function chewCud(
  sheep: SheepState,
  pose: QuadPose,
  dt: number,
  layer: QuadLayer,
  still: number,
  grazing: number,
): void {
  passCudMood(sheep, layer.engine, dt)
  const eats = grazing >= 0
  const bites = Math.max(0, grazing)
  const wanted = sheep.chews ? calmness(layer, still, BESIDES_CHEWING) : 0
  sheep.cud = approach(sheep.cud, Math.max(wanted, bites), dt, 1 / 4)

  // Taken before the phase advances, so that the comparison below notices when a new bout begins.
  const bouts = sheep.chewPhase / TAU / BOUT
  // Over the last 12 percent of a bout, from the 44th chew of 50, chewing slows towards 0.15 of
  // its pace, as if to swallow.
  const slows = 1 - 0.85 * smoothstep(0.88, 1, fract(bouts))
  sheep.chewPhase += TAU * (eats ? 1.6 : 1.25) * slows * dt
  // It changes sides with each mouthful.
  if (Math.floor(sheep.chewPhase / TAU / BOUT) !== Math.floor(bouts)) sheep.chewSide += Math.PI

  const opened = 0.5 + 0.5 * Math.sin(sheep.chewPhase)
  if (eats) {
    pose.jawOmega = Math.max(pose.jawOmega, 20)
    // Added to the opening that `graze` has set; cud chewing only makes sure of a minimum, so a
    // wider open mouth stays as it is.
    pose.jaw += 0.03 * bites * opened
  } else if (sheep.cud > 0.001) {
    pose.jaw = Math.max(pose.jaw, 0.013 * opened * sheep.cud)
    pose.jawOmega = Math.max(pose.jawOmega, 18)
    easeField(pose, 'eyelid', 0.2, 0.5 * sheep.cud)
  }
}

function flickTail(
  sheep: SheepState,
  pose: QuadPose,
  dt: number,
  { engine: { rand }, postures }: QuadLayer,
  long: boolean,
): void {
  sheep.tailT -= dt
  if (sheep.tailT <= 0) {
    // Counted from the start of this flick: 3 to 9 seconds for a long tail, 2 to 8 for a short
    // one.
    sheep.tailT = (long ? 3 : 2) + 6 * rand()
    sheep.tailAge = 0
    sheep.tailSize = 0.5 + 0.5 * rand()
  }
  sheep.tailAge += dt
  const duration = long ? 1.6 : 0.7
  if (sheep.tailAge >= duration) return
  // Checked after the timers have advanced, so they keep running while the sheep sleeps.
  for (const { name } of postures) if (name === 'sleep' || name === 'death') return
  const flick = Math.sin((Math.PI * sheep.tailAge) / duration)
  // On the ground the wag shrinks to 0.4 of its size.
  const wag = sheep.tailSize * flick * (long ? 0.7 : 1) * (1 - 0.6 * pose.groundW)
  pose.tailWag = Math.max(pose.tailWag, wag)
  if (!long) easeField(pose, 'tailLift', 0.2, 0.5 * flick)
}

/** A head on the ground rests on its horns and ears. */
function restHead(pose: QuadPose, { engine, postures }: QuadLayer, params: SheepParams): void {
  const dead = weightOf(postures, 'death')
  const flat = lieOnEars(pose, dead, 0.6)
  if (dead > 0) {
    const { turns, base } = params.horns ?? { turns: 0, base: 0 }
    // Room for the horns under the head: 0.05 without any, 0.15 for one turn at a base of 0.035,
    // and 1.3 times as much for a lamb.
    const thickness = (0.05 + (0.1 * turns * base) / 0.035) * (isLamb(params) ? 1.3 : 1)
    if (pose.headW > 0) pose.headPos.y += thickness * engine.cfg.s * flat
    pose.headRoll *= 1 - 0.45 * dead
    pose.headPitch += 0.5 * dead
  }
  // Ears that lay flatter would sink into the wool.
  if (pose.earFlat > 0.45 && dead < 0.01) pose.earFlat = 0.45 + 0.25 * (pose.earFlat - 0.45)
}

function idleAbout(sheep: SheepState, dt: number, layer: QuadLayer, params: SheepParams): void {
  if (!isIdleActDue(layer, sheep, dt)) return
  const { rand } = layer.engine
  sheep.nextAct = 5 + 8 * rand()
  const choice = rand()
  // One draw is compared with rising limits, so each act's chance is the gap to the limit before.
  // A failed condition passes the draw on: a ram at 0.78 gets no stamp and, unless it is a lamb,
  // flicks its ears.
  if (choice < 0.26) playIdly(layer, 'alert')
  else if (choice < 0.46) playIdly(layer, 'bleat')
  else if (choice < 0.64) playIdly(layer, 'eat', { duration: 4 + 6 * rand() })
  else if (choice < 0.74) playIdly(layer, 'headshake')
  else if (choice < 0.82 && !isRam(params)) playIdly(layer, 'stamp')
  else if (choice < 0.9 && isLamb(params)) playIdly(layer, 'pronk')
  else {
    // One ear is due at once and the other 0.3 seconds later.
    sheep.ears[0].next = 0
    sheep.ears[1].next = 0.3
  }
}

function pose(engine: QuadrupedEngine, dt: number): void {
  const sheep = stateOfSheep(engine)
  // Done before the return below, so the udder is drawn in at every level of detail.
  drawUdderIn(engine, sheep, dt)
  if (engine.lod >= 2) return
  curveNeck(engine)
  const { jaw } = engine.bone
  if (jaw && sheep.cud > 0.001) {
    // Half a turn added to `chewSide` flips the sign of the sine, so the jaw grinds towards the
    // other side.
    const ground = 0.026 * sheep.cud * Math.sin(sheep.chewPhase + sheep.chewSide)
    turnBone(jaw, tmpQuatAxisAngle(boneAxis(jaw, 2), ground))
  }
  flickEars(engine, sheep.ears, { duration: 0.4, decay: 5.5, swing: 0.4, twist: 0.45 })
}

/** It would hang into the ground while the sheep lies. */
function drawUdderIn({ P, cfg, params, bone }: QuadrupedEngine, sheep: SheepState, dt: number): void {
  if (!bone.udder) return
  const { udder } = params as SheepParams
  sheep.udderLift = approach(sheep.udderLift, P.groundW * (0.05 + 0.05 * udder) * cfg.s, dt, 1 / 12)
  // Element 13 of a three.js matrix is its y translation, so this raises the bone in world space.
  // The world matrix must be rebuilt before each call, or the lifts would add up.
  bone.udder.matrixWorld.elements[13] += sheep.udderLift
}

export const hooks: QuadHooks = { update, pose, actions }
