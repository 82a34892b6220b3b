/*
 * Layers the boar's own habits over a pose that the engine has already made, once per update. Most
 * of the steps ease pose fields, weighted by the postures and one-shots now playing, while others
 * steer the engine or start idle acts. What must last between frames, such as hackles, ear timers,
 * the charge and the last blow taken, lives in the boar's state. The attack creates the charge and
 * moves it through its phases; here it is only steered.
 */
import { easeField } from '../../core/motion/ease-pose.ts'
import { approach } from '../../core/motion/easing.ts'
import type { QuadHooks, QuadLayer } from '../../core/motion/quadruped/hooks.ts'
import type { QuadPose } from '../../core/motion/quadruped/pose.ts'
import { clamp, smoothstep } from '../../core/scalar.ts'
import { endFeeding, isBusy, isIdleActDue, isPlaying, playIdly, weightOf } from '../../kit/behaviour.ts'
import { lieOnEars, steerCharge, stillness } from '../../kit/habits.ts'
import { actions } from './actions.ts'
import { boarOf, TURNS_S } from './state.ts'

const ENDS_FEEDING = ['attack', 'jump', 'sniff', 'headshake']

function update(pose: QuadPose, dt: number, layer: QuadLayer): void {
  const { engine, postures } = layer
  const boar = boarOf(engine)
  const still = stillness(engine)
  raiseHackles(pose, dt, layer)
  // An alarm during another act shows at 0.3 of its strength, so that the act still reads.
  if (engine.input.alarm) stiffen(pose, still * (isBusy(layer) ? 0.3 : 1), engine.cfg.unit)
  twitchEars(pose, dt, layer, still)
  lieOnEars(pose, weightOf(postures, 'death'), 1.1)
  restHead(pose, layer)
  pose.tailSide *= 0.35
  if (boar.charge) steerCharge(engine, boar.charge, 0.4)
  faceAttacker(dt, layer)
  if (isPlaying(layer, ENDS_FEEDING)) endFeeding(layer)
  idleAbout(dt, layer)
}

/** Alarm and fights raise them whole, a gallop halfway. */
function raiseHackles(pose: QuadPose, dt: number, { engine, oneshots }: QuadLayer): void {
  const { input, speed, cfg } = engine
  const boar = boarOf(engine)
  const shareOf = (name: string) => smoothstep(0, 1, weightOf(oneshots, name))
  // The strongest cause counts and they don't add up: a full hit alone gives 0.8, and with an
  // alarm it gives 1.
  const wanted = Math.max(
    input.alarm ? 1 : 0,
    0.55 * smoothstep(4.2, 6.5, speed / cfg.sq) * pose.gaitW,
    shareOf('attack'),
    0.8 * shareOf('hit'),
    0.25 * shareOf('sniff'),
  )
  boar.hackles = approach(boar.hackles, wanted, dt, wanted > boar.hackles ? 1 / 6 : 1 / 1.5)
  // Takes the larger value, so fur that something else has raised further isn't laid flat.
  pose.furRaise = Math.max(pose.furRaise, boar.hackles)
}

/** Listens with its head and tail up. */
function stiffen(pose: QuadPose, weight: number, unit: number): void {
  easeField(pose, 'headRaise', 0.05 / unit, weight)
  easeField(pose, 'headPitch', -0.2, weight)
  easeField(pose, 'earFlat', -0.2, weight)
  // The tail gets full weight rather than the caller's, so it goes up even when the boar moves or
  // is busy.
  easeField(pose, 'tailLift', 0.5, 1)
  easeField(pose, 'tailStiff', 1.6, 1)
}

function twitchEars(pose: QuadPose, dt: number, { engine }: QuadLayer, still: number): void {
  for (const flick of boarOf(engine).ears) {
    flick.age += dt
    // The wait runs at full pace when still is 1 and at half pace when it is 0, so a wait of 3 to
    // 10 seconds can stretch to 6 to 20.
    flick.next -= dt * (0.5 + 0.5 * still)
    if (flick.next <= 0) {
      flick.next = 3 + 7 * engine.rand()
      flick.age = 0
      flick.size = 0.6 + 0.5 * engine.rand()
    }
    if (flick.age >= 0.5) continue
    // Half a sine wave over 0.45 seconds, so the ear starts and ends at rest. Closed eyelids
    // suppress it, though the timers run on.
    const twitch = Math.sin(Math.PI * clamp(flick.age / 0.45, 0, 1)) * flick.size
    easeField(pose, 'earTwitch', 2.2, twitch * (1 - pose.eyelid))
  }
}

/** Metres at size 1 by which a head on its side is raised, and how much higher it is on its way down. */
const HEAD_RESTS = {
  death: { rest: 0.08, over: 0.12, lands: [0.35, 1], turns: [0.35, 1] },
  sleep: { rest: 0.12, over: 0.16, lands: [0.4, 3], turns: [1, 3] },
} as const

/** It lies on its ear, and its snout doesn't dig in as the front goes down. */
function restHead(pose: QuadPose, { engine, postures }: QuadLayer): void {
  // Without any weight on the head's placement there is nothing to correct.
  if (pose.headW <= 0) return
  for (const { name, w, t } of postures) {
    if (name !== 'death' && name !== 'sleep') continue
    const { rest, over, lands, turns } = HEAD_RESTS[name]
    const held = smoothstep(0, 1, w)
    const landed = held * smoothstep(lands[0], lands[1], t)
    // In death at full weight, halfway down gives 0.04 + 0.12 = 0.16 metres, and lying gives 0.08.
    // As the posture's weight fades, landed runs back through the same arc, so the snout clears
    // the ground on the way up too.
    pose.headPos.y += (rest * landed + over * Math.sin(Math.PI * landed)) * engine.cfg.s
    const turned = held * smoothstep(turns[0], turns[1], t)
    pose.headPitch -= 0.3 * turned
    pose.headRoll *= 1 - 0.5 * turned
  }
}

/**
 * After a blow it asks for the struck heading until TURNS_S has passed, then forgets the blow.
 * Anything that holds the boar still cancels the turn at once.
 */
function faceAttacker(dt: number, layer: QuadLayer): void {
  const { engine } = layer
  const boar = boarOf(engine)
  const { struck } = boar
  if (!struck) return
  struck.t += dt
  if (layer.holdsStill()) boar.struck = null
  else if (struck.t < TURNS_S) engine.wantHeading = struck.heading
  else {
    // It stays turned, unless it is on its way.
    if (engine.input.speed <= 0.05) engine.input.heading = struck.heading
    boar.struck = null
  }
}

function idleAbout(dt: number, layer: QuadLayer): void {
  const { rand } = layer.engine
  const boar = boarOf(layer.engine)
  if (!isIdleActDue(layer, boar, dt)) return
  // The next act comes 8 to 17 seconds on.
  boar.nextAct = 8 + 9 * rand()
  // One draw against rising limits: 35% sniff, 25% eat for 3.5 to 6.5 seconds, 15% shake the head
  // and 25% grunt.
  const choice = rand()
  if (choice < 0.35) playIdly(layer, 'sniff')
  else if (choice < 0.6) playIdly(layer, 'eat', { duration: 3.5 + 3 * rand() })
  else if (choice < 0.75) playIdly(layer, 'headshake')
  else playIdly(layer, 'grunt')
}

export const hooks: QuadHooks = { update, actions }
