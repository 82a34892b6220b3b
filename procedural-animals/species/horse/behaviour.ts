/*
 * Adds the horse's own habits on top of the shared pose: nodding at a walk, dozing on three legs,
 * grazing, lying on its side and swishing its tail. `update` runs once a frame, first moving on
 * the clocks kept for each engine and then layering the habits with weights that fade them in and
 * out. Later habits adjust what earlier ones wrote, so their order matters.
 */
import { easeField, easeLegField } from '../../core/motion/ease-pose.ts'
import type { QuadLayer } from '../../core/motion/quadruped/hooks.ts'
import { reachFoot, type QuadPose } from '../../core/motion/quadruped/pose.ts'
import { tmpVec } from '../../core/motion/scratch.ts'
import { clamp, smoothstep } from '../../core/scalar.ts'
import { stateOf, weightOf } from '../../kit/behaviour.ts'
import { nodWalking } from '../../kit/habits.ts'

/** Seconds. */
interface HorseState {
  /** How deep it dozes, 0 to 1. */
  doze: number
  /**
   * Which way `doze` is heading; the depth follows gradually, so this may flip at once.
   */
  dozes: boolean
  /** To when it falls asleep or wakes. */
  nextDoze: number
  /** The hind leg that it rests meanwhile: 2 is the left one, 3 the right one. */
  restLeg: number
  nextSwish: number
  /**
   * Starts far beyond the length of a swish, so that none plays at the beginning.
   */
  sinceSwish: number
}

const horseState = stateOf(({ rand }): HorseState => ({
  doze: 0,
  dozes: false,
  nextDoze: 10 + 6 * rand(),
  restLeg: 2,
  nextSwish: 3,
  sinceSwish: 9,
}))

const WALKING_NOD = { starts: [0.15, 0.7], ends: [1.9, 2.4], drop: 0.07, pitch: 0.06, late: 0.12 } as const

export function update(pose: QuadPose, dt: number, layer: QuadLayer): void {
  const { engine } = layer
  const state = horseState(engine)
  nodWalking(engine, pose, WALKING_NOD)
  passTime(state, layer, dt)
  // Also scaled by how idle the horse is, so the doze fades as soon as it moves off, even before
  // `doze` has run down.
  const dozing = smoothstep(0, 1, state.doze) * layer.idle.w
  if (dozing > 0.001) doze(pose, state, layer, dozing)
  graze(pose, layer)
  lieOnSide(pose, layer)
  swish(pose, state, layer, dt)
}

/** A horse that stands about falls asleep and wakes in turn. */
function passTime(state: HorseState, { engine, idle, postures }: QuadLayer, dt: number): void {
  const { rand } = engine
  // The countdown runs only while the horse simply stands. Otherwise it wakes, and the time left
  // is kept for when it stands again.
  if (idle.w > 0.9 && !postures.length) {
    state.nextDoze -= dt
    if (state.nextDoze <= 0) {
      state.dozes = !state.dozes
      // Sleeps for 14 to 28 seconds and stays awake for 5 to 11.
      state.nextDoze = state.dozes ? 14 + 14 * rand() : 5 + 6 * rand()
      if (state.dozes) state.restLeg = rand() < 0.5 ? 2 : 3
    }
  } else {
    state.dozes = false
  }
  // Falling asleep takes about 2.9 seconds (1 / 0.35), waking 1.25 (1 / 0.8).
  state.doze = clamp(state.doze + (state.dozes ? 0.35 : -0.8) * dt, 0, 1)
}

/** On three legs, with its head low. */
function doze(pose: QuadPose, { restLeg }: HorseState, { engine, idle }: QuadLayer, weight: number): void {
  const { cfg, legs, heading, pos } = engine
  const { s: side, cx, cz } = legs[restLeg].def
  stayOnFeet(idle)
  // The resting hoof goes 15% nearer the middle and a little forward, then down to the ground at
  // that very spot, so it also fits a slope.
  const place = engine.bodyToWorld(0.85 * side * cx, 0, cz + 0.1 * cfg.s, heading, pos, tmpVec())
  place.y = engine.terrainH(place.x, place.z)
  // The foot is in place at weight 0.6, before the body has fully settled.
  reachFoot(pose.legs[restLeg], place, smoothstep(0, 0.6, weight))
  // Roll and sideways shift take their sign from the resting leg, so the lean mirrors when the
  // other leg rests.
  easeField(pose, 'roll', -0.035 * side, weight)
  easeField(pose, 'dropH', 0.05, weight)
  easeField(pose, 'side', (-0.012 * side) / cfg.unit, weight)
  easeField(pose, 'headRaise', -0.3 / cfg.unit, weight)
  easeField(pose, 'headPitch', 0.18, weight)
  easeField(pose, 'neckReach', 0.06 / cfg.unit, weight)
  easeField(pose, 'eyelid', 0.6, weight)
  easeField(pose, 'jaw', 0.05, weight)
  easeField(pose, 'earFlat', 0.35, weight)
  easeField(pose, 'earSwivel', 0.5, weight)
  easeField(pose, 'earTwitch', 0.25, weight)
  easeField(pose, 'lookW', 0, weight)
  easeField(pose, 'breathRate', 0.75, weight)
  easeField(pose, 'tailIdle', 0.5, weight)
}

/** It puts no foot elsewhere for now. */
function stayOnFeet(idle: QuadLayer['idle']): void {
  // Must be repeated each frame, since it only keeps the wait for the next step from falling below
  // 1.
  idle.stepT = Math.max(idle.stepT, 1)
}

/** Its neck alone reaches the ground, with one front foot ahead. */
function graze(pose: QuadPose, { engine, oneshots, idle }: QuadLayer): void {
  // Takes the stronger of the two, so going from eating to drinking doesn't lower the head twice.
  const weight = smoothstep(0, 1, Math.max(weightOf(oneshots, 'eat'), weightOf(oneshots, 'drink')))
  if (weight <= 0.001) return
  pose.headReach *= 1 - weight
  easeField(pose, 'dropF', 0.055, weight)
  easeField(pose, 'dropH', 0, weight)
  stayOnFeet(idle)
  // Changes the engine rather than the pose, hence the threshold instead of a gradual weight: the
  // front foot steps ahead once the head is halfway down.
  if (weight > 0.5) engine.legs[0].idleOff.set(0, 0, 0.22 * engine.cfg.s)
}

/** Asleep or dead, its head rests on its cheek, and the front legs are drawn up a little. */
function lieOnSide(pose: QuadPose, { engine, postures }: QuadLayer): void {
  for (const { name, w, t } of postures) {
    if (name !== 'sleep' && name !== 'death') continue
    // Waits until the body is down: the head settles between 1 and 3 seconds into sleep, but
    // between 0.35 and 1 after death.
    const weight = smoothstep(0, 1, w) * (name === 'sleep' ? smoothstep(1, 3, t) : smoothstep(0.35, 1, t))
    // Added to what the posture has set, not eased toward a value, so this must run just once a
    // frame.
    pose.headPos.y += 0.14 * engine.cfg.s * weight
    pose.headPitch += 0.5 * weight
    easeField(pose, 'earFlat', 1, weight)
    easeField(pose, 'earTwitch', 0.1, weight)
    for (let leg = 0; leg < 2; leg++) {
      easeLegField(pose, leg, 'tuck', 1, 0.12 * weight)
      pose.legs[leg].extend = 1
    }
  }
}

const SWISH_S = 1.6

/** The tail drives off flies. */
function swish(pose: QuadPose, state: HorseState, { engine, idle }: QuadLayer, dt: number): void {
  // Only the countdown stops when the horse moves; a swish under way runs on and fades with the
  // idle weight.
  if (idle.w > 0.5) {
    state.nextSwish -= dt
    if (state.nextSwish <= 0) {
      state.nextSwish = 4 + 8 * engine.rand()
      state.sinceSwish = 0
    }
  }
  state.sinceSwish += dt
  // Half a sine wave: 0 at the start, full at 0.8 seconds and 0 again at 1.6, where the clamp
  // holds it until the next swish.
  const swung = Math.sin(Math.PI * clamp(state.sinceSwish / SWISH_S, 0, 1)) * idle.w
  // Keeps the stronger wag if something else already moves the tail.
  if (swung > 0.001) pose.tailWag = Math.max(pose.tailWag, 0.55 * swung)
}
