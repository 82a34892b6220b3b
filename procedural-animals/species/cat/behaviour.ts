/*
 * Lays the cat's own manner over a quadruped's pose and keeps its moods and timers in the state
 * that catOf returns. In each update the mood moves first, because the tail, the eyelids and the
 * closing fan value read it; postures and feeding then shape the pose, and blinking and idle acts
 * come after them. Actions steer this code through the same state: a hit fills resents and a slow
 * blink resets blink, and both are counted here.
 */
import { easeField } from '../../core/motion/ease-pose.ts'
import { approach, plateau } from '../../core/motion/easing.ts'
import type { QuadHooks, QuadLayer, QuadPosture } from '../../core/motion/quadruped/hooks.ts'
import type { QuadPose } from '../../core/motion/quadruped/pose.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { clamp, lerp, smoothstep, TAU } from '../../core/scalar.ts'
import { isBusy, isIdleActDue, playIdly, weightOf } from '../../kit/behaviour.ts'
import { actions } from './actions.ts'
import { poseSenses } from './senses.ts'
import { catOf } from './state.ts'

function update(pose: QuadPose, dt: number, layer: QuadLayer): void {
  const { engine } = layer
  const cat = catOf(engine)
  changeMood(layer, dt)
  lashTail(pose, engine, dt)
  const pace = engine.speed / engine.cfg.sq
  const walks = plateau(pace, 0.05, 0.4, 1.2, 2.2) * pose.gaitW
  pose.headPitch -= 0.04 * walks
  for (const posture of layer.postures) settle(pose, engine, posture)
  const feeds = feed(pose, layer)
  // A resting droop of 0.12 that attention removes: full hunting brings it to 0, full annoyance to
  // 0.048. Lids that are already further shut stay so.
  pose.eyelid = Math.max(pose.eyelid, 0.12 * (1 - cat.hunts) * (1 - 0.6 * cat.annoyed))
  blinkSlowly(pose, layer, dt)
  idleAbout(layer, dt)
  if (cat.hunts > 0.01) {
    easeField(pose, 'tailLift', -0.35, cat.hunts)
    easeField(pose, 'tailIdle', 0, cat.hunts)
    easeField(pose, 'tailStiff', 1.3, cat.hunts)
    easeField(pose, 'earFlat', -0.15, cat.hunts)
  }
  // Stands after blinkSlowly because it reads the eyelids that the blink has just set.
  cat.fan = 0.4 * cat.hunts + 0.12 * walks - 0.5 * cat.annoyed - 0.4 * feeds - 0.3 * clamp(pose.eyelid, 0, 1)
}

/** A blow annoys it for longer than it shows; prey has all its attention until it leaps. */
function changeMood({ engine, oneshots }: QuadLayer, dt: number): void {
  const cat = catOf(engine)
  let annoyed = engine.input.mood === 'annoyed' ? 1 : 0
  let hunts = 0
  for (const { name, w, phase } of oneshots) {
    if (w <= 0) continue
    if (name === 'hit') annoyed = 1
    else if (name === 'stalk' || (name === 'attack' && phase !== 'air')) hunts = Math.max(hunts, w)
  }
  // The grudge holds at full strength until 2 s are left and then fades: with 1 s left it still
  // asks for 0.5. It goes on counting while the hit itself is shown.
  if (cat.resents > 0) {
    cat.resents -= dt
    annoyed = Math.max(annoyed, clamp(cat.resents / 2, 0, 1))
  }
  cat.annoyed = approach(cat.annoyed, annoyed, dt, annoyed > cat.annoyed ? 1 / 4 : 1 / 0.8)
  cat.hunts = approach(cat.hunts, hunts, dt, 1 / 5)
}

/** Less where the tail lies on the ground. */
function lashTail(pose: QuadPose, engine: QuadrupedEngine, dt: number): void {
  const cat = catOf(engine)
  const { annoyed } = cat
  if (annoyed <= 0.01) return
  // The phase is summed up frame by frame, so a change of mood alters the rate, between 0.7 and
  // 1.3 swings a second, without making the tail jump.
  cat.lash += dt * TAU * lerp(0.7, 1.3, annoyed)
  const lashes = annoyed * (1 - 0.7 * pose.tailGround)
  pose.tailSide += 0.85 * Math.sin(cat.lash) * lashes
  easeField(pose, 'tailIdle', 0, lashes)
  easeField(pose, 'earFlat', Math.max(pose.earFlat, 0.35), lashes)
}

/** How a cat sits, sleeps and lies dead. */
function settle(pose: QuadPose, { cfg }: QuadrupedEngine, posture: QuadPosture): void {
  const { name, t, side, w } = posture
  const { s, unit } = cfg
  const weight = smoothstep(0, 1, w)
  if (name === 'sit') {
    // The tail waits for the body: it begins to wrap 0.4 s after the cat starts to sit and is
    // round its feet at 1.4 s.
    const wrapped = weight * smoothstep(0.4, 1.4, t)
    easeField(pose, 'tailSide', 1.6 * side, wrapped)
    easeField(pose, 'tailCurl', 3.2 * side, wrapped)
    easeField(pose, 'tailStiff', 0.8, wrapped)
    easeField(pose, 'tailGround', 0.7, wrapped)
    easeField(pose, 'headRaise', (0.35 * 0.03) / unit, wrapped)
  } else if (name === 'death') {
    pose.headPos.y += 0.035 * s * weight * smoothstep(0.35, 1, t)
    pose.lift += (0.009 / unit) * weight * smoothstep(0.5, 0.9, t)
    easeField(pose, 'tailSide', -2.1 * side, weight * smoothstep(0.6, 1.4, t))
  } else if (name === 'sleep') {
    // Nose to tail.
    const curled = weight * smoothstep(1.2, 3.2, t)
    easeField(pose, 'bend', 1.02 * side, curled)
    easeField(pose, 'tailCurl', 3 * side, curled)
    easeField(pose, 'tailStiff', 0.6, curled)
    easeField(pose, 'tailGround', 0.9, curled)
    easeField(pose, 'headYaw', 0.75 * side, curled)
    easeField(pose, 'flex', 0.25, curled)
    pose.headPos.y += 0.005 * s * curled
  }
}

/** Laps, or chews with its head to one side and the other. Returns how much it does. */
function feed(pose: QuadPose, { oneshots }: QuadLayer): number {
  let most = 0
  for (const { name, t, w } of oneshots) {
    if (name !== 'drink' && name !== 'eat') continue
    const weight = smoothstep(0, 1, w)
    most = Math.max(most, w)
    easeField(pose, 'tailLift', -0.45, weight)
    easeField(pose, 'tailGround', 0.45, weight)
    if (name === 'drink') {
      easeField(pose, 'jaw', 0.06 + 0.09 * Math.max(0, Math.sin(TAU * 3.8 * t)), weight)
      easeField(pose, 'jawOmega', 40, weight)
      easeField(pose, 'earFlat', 0.1, weight)
    } else {
      // Opens only near the crest of a slow wave, so the quick shakes of the head come in short
      // bursts between calm chewing.
      const tugs = smoothstep(0.6, 0.9, Math.sin(1.7 * t))
      pose.headRoll += weight * (0.35 * Math.sin(0.9 * t) + 0.08 * Math.sin(11 * t) * tugs)
    }
  }
  return most
}

/**
 * A posture counts from its first trace of weight, whereas standing idle must be almost fully
 * faded in and free of other acts.
 */
const isCalm = (layer: QuadLayer): boolean =>
  (layer.idle.w > 0.9 && !isBusy(layer)) ||
  weightOf(layer.postures, 'sit') > 0 ||
  weightOf(layer.postures, 'loaf') > 0 ||
  weightOf(layer.postures, 'lie') > 0

/** A friendly blink now and then, with a nod. */
function blinkSlowly(pose: QuadPose, layer: QuadLayer, dt: number): void {
  const cat = catOf(layer.engine)
  // The wait runs down only while the cat is calm and not annoyed; otherwise it pauses and keeps
  // what is left. The next one is drawn between 6 and 16 s.
  if (cat.blink < 0 && cat.annoyed <= 0.01 && isCalm(layer)) {
    cat.nextBlink -= dt
    if (cat.nextBlink <= 0) {
      cat.blink = 0
      cat.nextBlink = 6 + 10 * layer.engine.rand()
    }
  }
  // Below 0 means that no blink is running. One that has begun is carried through even if the cat
  // stops being calm.
  if (cat.blink < 0) return
  cat.blink += dt
  const shut = plateau(cat.blink, 0, 0.55, 1.4, 2.1)
  pose.eyelid = Math.max(pose.eyelid, 0.88 * shut)
  pose.headPitch += 0.06 * shut
  if (cat.blink > 2.2) cat.blink = -1
}

function idleAbout(layer: QuadLayer, dt: number): void {
  const { rand } = layer.engine
  const cat = catOf(layer.engine)
  if (!isIdleActDue(layer, cat, dt)) return
  cat.nextAct = 7 + 9 * rand()
  // Four times in ten it grooms, three in ten it blinks and three in ten it moves its ears. The
  // blink is only made due: blinkSlowly ran earlier in this update, so it starts in a later one,
  // once the cat is calm. The second ear gets 0.15 so that it follows the first.
  const choice = rand()
  if (choice < 0.4) playIdly(layer, 'groom')
  else if (choice < 0.7) cat.nextBlink = 0
  else {
    cat.ears[0].next = 0
    cat.ears[1].next = 0.15
  }
}

function pose(engine: QuadrupedEngine, dt: number): void {
  if (engine.lod < 2) poseSenses(engine, dt)
}

export const hooks: QuadHooks = { update, pose, actions }
