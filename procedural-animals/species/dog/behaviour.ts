import { easeField } from '../../core/motion/ease-pose.ts'
import { plateau } from '../../core/motion/easing.ts'
import type { QuadHooks, QuadLayer } from '../../core/motion/quadruped/hooks.ts'
import type { QuadPose } from '../../core/motion/quadruped/pose.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import { isIdleActDue, playIdly } from '../../kit/behaviour.ts'
import { actions } from './actions.ts'
import { poseDog } from './posing.ts'
import { dogOf, type DogState } from './state.ts'
import type { DogParams } from './variation.ts'
import { variantOf, type DogVariant } from './variants.ts'

/** How far the tail rises in an attack and falls after a blow. */
const TAIL_MOODS: Readonly<Record<DogVariant, { up: number; down: number }>> = {
  shepherd: { up: 1.25, down: -1 },
  retriever: { up: 1, down: -1.3 },
  terrier: { up: 0.3, down: -2.2 },
}

/** What it may do: weights from 0 to 1. */
const NOTHING = {
  attack: 0,
  hurt: 0,
  greet: 0,
  playbow: 0,
  eat: 0,
  drink: 0,
  /** It sniffs or digs. */
  search: 0,
  sleep: 0,
  death: 0,
  lie: 0,
  sit: 0,
}
/** What it does now. One record serves all dogs, anew in each frame. */
const doing = { ...NOTHING }

function update(pose: QuadPose, dt: number, layer: QuadLayer): void {
  const { engine } = layer
  const dog = dogOf(engine)
  Object.assign(doing, NOTHING)
  seeActions(pose, layer, dog)
  seePostures(pose, layer)
  const { attack, hurt, greet, playbow, eat } = doing
  if (eat > 0) {
    pose.headPos.y += 0.02 * engine.cfg.s * eat
    pose.jaw = Math.min(pose.jaw, 0.22)
  }
  const joy = Math.max(greet, playbow)
  dog.happy = clamp(dog.happy + dt * (0.5 * joy - 0.012 - 0.6 * (attack + hurt)), 0.15, 1)
  holdTail(pose, variantOf(engine.params.variant), joy)
  wantWag(pose, layer, dog, dt)
  pant(pose, layer, dog)
  moveEars(pose, layer)
  cockHead(pose, layer, dog, dt)
  idleAbout(layer, dog, dt)
}

function seeActions(pose: QuadPose, { oneshots, engine }: QuadLayer, dog: DogState): void {
  for (const record of oneshots) {
    const { name, t } = record
    const weight = smoothstep(0, 1, record.w)
    if (weight <= 0) continue
    if (name === 'attack') {
      doing.attack = Math.max(doing.attack, weight)
      const snarl = plateau(t, 0, 0.12, 0.24, 0.32) * weight
      pose.jaw = Math.max(pose.jaw, 0.16 * snarl)
      easeField(pose, 'headRaise', -0.03 / engine.cfg.unit, snarl)
      if (dog.snarled !== record) {
        dog.snarled = record
        engine.emit('vocalize', { kind: 'snarl' })
      }
    } else if (name === 'hit') {
      doing.hurt = Math.max(doing.hurt, weight * (1 - smoothstep(0.9, 1.5, t)))
    } else if (name === 'greet' || name === 'playbow' || name === 'eat' || name === 'drink') {
      doing[name] = Math.max(doing[name], weight)
      if (name === 'drink') dog.lapping.t = t
    } else if (name === 'sniff' || name === 'dig') doing.search = Math.max(doing.search, weight)
  }
}

function seePostures(pose: QuadPose, { postures, engine }: QuadLayer): void {
  const params = engine.params as DogParams
  // Large heads lie higher, or they would sink into the ground.
  const higher = 0.06 * Math.max(0, params.headScale * params.headW - 1) * engine.cfg.s
  for (const { name, t, w, side, tune } of postures) {
    const weight = smoothstep(0, 1, w)
    if (name === 'sit') doing.sit = Math.max(doing.sit, weight)
    if (name === 'lie' || name === 'sleep') doing.lie = Math.max(doing.lie, weight)
    if (name === 'death') {
      doing.death = Math.max(doing.death, weight)
      const still = weight * smoothstep(0.3, 1, t)
      easeField(pose, 'earFlat', 1.1, still)
      easeField(pose, 'earTwitch', 0, still)
      // It lies on an ear.
      pose.headPos.y += (0.012 * engine.cfg.s + higher) * still
    }
    if (name !== 'sleep') continue
    const asleep = weight * smoothstep(1, 3, t)
    doing.sleep = Math.max(doing.sleep, asleep)
    if ((tune as { style?: string }).style !== 'lateral') {
      const curled = weight * smoothstep(1.2, 3.2, t)
      easeField(pose, 'tailSide', 3 * side, curled)
      easeField(pose, 'tailStiff', 0.7, curled)
      easeField(pose, 'bend', 1.35 * side, curled)
      easeField(pose, 'headYaw', 0.9 * side, curled)
      easeField(pose, 'headRoll', 0.3 * side, curled)
      if (params.variant === 'terrier') easeField(pose, 'roll', 0.45 * side, curled)
    }
    pose.headPos.y += higher * asleep
    easeField(pose, 'headPitch', 0.55, asleep)
  }
}

function holdTail(pose: QuadPose, variant: DogVariant, joy: number): void {
  const { attack, hurt } = doing
  const { up, down } = TAIL_MOODS[variant]
  easeField(pose, 'tailLift', up, attack)
  easeField(pose, 'tailStiff', 2, attack)
  easeField(pose, 'tailIdle', 0.2, attack)
  easeField(pose, 'tailLift', down, hurt)
  easeField(pose, 'tailStiff', 1.6, hurt)
  easeField(pose, 'tailIdle', 0, hurt)
  pose.tailLift += joy * (variant === 'terrier' ? 0.1 : 0.55)
  pose.furRaise = Math.max(pose.furRaise, 0.8 * attack)
}

function wantWag(pose: QuadPose, { engine, idle }: QuadLayer, { wag, happy }: DogState, dt: number): void {
  const { attack, hurt, greet, playbow, eat, search, sleep, death, lie, sit } = doing
  const speed = engine.speed / engine.cfg.sq
  const moving = smoothstep(0.05, 0.8, speed) * pose.gaitW
  let wanted = idle.w * (0.1 + 0.35 * happy) * (wag.burst > 0 ? 1 : 0.35)
  let rate = lerp(2, 3, happy)
  wanted = Math.max(wanted, moving * (1 - smoothstep(1.5, 4, speed)) * 0.12 * happy, 0.25 * sit * happy)
  const joy = Math.max(greet, playbow)
  wanted = lerp(lerp(wanted, 0.62, joy), 0.18, search)
  rate = lerp(lerp(rate, 5.2, joy), 3.2, search)
  wanted *= (1 - attack) * (1 - hurt) * (1 - sleep) * (1 - death) * (1 - 0.8 * lie) * (1 - 0.6 * eat)
  // Stiff and quick.
  wag.wanted = wanted + 0.05 * attack
  wag.wantedRate = attack > 0.3 ? lerp(rate, 7, attack) : rate

  wag.burst -= dt
  if (wag.burst < -3 - 6 * (1 - happy) && idle.w > 0.5) wag.burst = 1.5 + 3 * engine.rand()
}

function pant(pose: QuadPose, { engine }: QuadLayer, { tongue, lapping, happy }: DogState): void {
  const { attack, greet, playbow, eat, drink, search, sleep, death } = doing
  const busy = (1 - attack) * (1 - sleep) * (1 - death) * (1 - eat) * (1 - drink) * (1 - search)
  const panting =
    smoothstep(0.12, 0.45, engine.heat) * (1 - smoothstep(5, 8, engine.speed / engine.cfg.sq)) * busy
  if (panting > 0.01) {
    pose.jaw += 0.13 * panting
    easeField(pose, 'breathAmp', 1.5, panting)
  }
  tongue.wanted = Math.max(panting, 0.35 * greet * happy, 0.25 * playbow)
  lapping.weight = drink
}

function moveEars(pose: QuadPose, { engine }: QuadLayer): void {
  const { attack, hurt, greet, playbow, search } = doing
  if (engine.input.look && attack < 0.01) easeField(pose, 'earFlat', -0.2, clamp(pose.lookW, 0, 1))
  easeField(pose, 'earFlat', 0.45, greet)
  easeField(pose, 'earFlat', -0.15, playbow + search)
  easeField(pose, 'earFlat', 1.1, hurt)
}

/** Seconds in which a tilted head comes up again. */
const TILT_END_S = 0.4

function cockHead(pose: QuadPose, { engine, idle }: QuadLayer, dog: DogState, dt: number): void {
  const { tilt } = dog
  if (!tilt) return
  tilt.t += dt
  const { t, duration, side } = tilt
  const tilted = plateau(t, 0, 0.35, duration, duration + TILT_END_S) * idle.w
  easeField(pose, 'headRoll', 0.42 * side, tilted)
  easeField(pose, 'headYaw', -0.12 * side, tilted)
  easeField(pose, 'headPitch', -0.08, tilted)
  easeField(pose, 'earFlat', -0.25, tilted)
  if (t > duration + TILT_END_S) {
    dog.tilt = tilt.again ? { t: -0.2, duration: 0.8 + 0.6 * engine.rand(), side: -side, again: false } : null
  }
  if (idle.w < 0.3) dog.tilt = null
}

function idleAbout(layer: QuadLayer, dog: DogState, dt: number): void {
  if (dog.tilt || !isIdleActDue(layer, dog, dt)) return
  const { rand } = layer.engine
  dog.nextAct = 5 + 9 * rand()
  const choice = rand()
  if (choice < 0.34) {
    dog.tilt = { t: 0, duration: 1 + 1.2 * rand(), side: rand() < 0.5 ? -1 : 1, again: rand() < 0.4 }
  } else if (choice < 0.54) playIdly(layer, 'sniff', { duration: 2.5 + 2 * rand() })
  else if (choice < 0.66) playIdly(layer, 'playbow')
  else if (choice < 0.76) playIdly(layer, 'dig', { duration: 1.8 + rand() })
  else {
    dog.wag.burst = 2 + 2 * rand()
    dog.happy = Math.min(1, dog.happy + 0.2)
  }
}

export const hooks: QuadHooks = { update, pose: poseDog, actions }
