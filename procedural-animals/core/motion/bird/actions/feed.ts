/*
 * Poses a bird that feeds on the ground, eating in one of three styles or drinking. Each frame,
 * the elapsed time is turned into a phase, and smoothstep windows over that phase weight the
 * fields of the pose, so no progress within a peck or a sip is stored. The usual path is to let
 * bowToGround work out how far the body must bow, place a target on the ground, and let
 * headForBill turn it into a head position; tear uses fixed body angles instead. The module-level
 * bows are shared, so a result has to be read before the next call overwrites it.
 */
import { clamp, DEG, lerp, smoothstep } from '../../../scalar.ts'
import { fract } from '../../easing.ts'
import { easeField } from '../../ease-pose.ts'
import { tmpVec } from '../../scratch.ts'
import { left } from '../../surroundings.ts'
import type { BirdOneShot, BirdOneShotDefinition } from '../action-plan.ts'
import { bowToGround, groundAhead, headForBill, type Bow } from '../bill.ts'
import type { BirdPose } from '../pose.ts'
import type { BirdEngine } from '../state.ts'

/**
 * Must be a different object from the request: bowToGround still reads the asked drop and reach
 * while it writes here.
 */
const bow: Bow = { pitch: 0, drop: 0, reach: 0 }
const asked: Bow = { pitch: 0, drop: 0, reach: 0 }
/** What the bird asks of its body before the neck decides. */
function ask(reach: number, pitch: number, drop: number): Bow {
  asked.reach = reach
  asked.pitch = pitch
  asked.drop = drop
  return asked
}

export const eat: BirdOneShotDefinition = {
  fade: 0.35,
  start(record) {
    const { loop, duration = 6 } = record.opts
    // A looping action gets an infinite duration, so the test in update never ends it.
    record.dur = loop ? Infinity : duration
  },
  update: ({ t, dur }) => t >= dur,
  apply(pose, w, record, { engine }) {
    const { style } = engine.cfg.actions.eat ?? {}
    pose.busyGround = true
    if (style === 'scratch') scratchAndPeck(pose, w, record, engine)
    else if (style === 'tear') tear(pose, w, record, engine)
    else peck(pose, w, record, engine)
    standStill(pose, w)
  },
}

function standStill(pose: BirdPose, w: number): void {
  easeField(pose, 'gaitW', 0.3, w)
  easeField(pose, 'speedScale', 0, w)
  easeField(pose, 'restep', 0, w)
}

/** In bouts, each time at another spot. */
function peck(pose: BirdPose, w: number, { t }: BirdOneShot, engine: BirdEngine): void {
  const { s, actions } = engine.cfg
  const { rate = 2.4, reach = 1.12, billPitch = 1.05, bodyPitch = -0.45, drop = 0.32 } = actions.eat ?? {}
  // A bout lasts while the slow sine stays above -0.55. Its cycle takes about 7 s, and the first
  // pause runs from about 4.1 s to 6.3 s.
  const bout = Math.sin(0.9 * t) > -0.55 ? 1 : 0
  const time = fract(t * rate)
  const count = Math.floor(t * rate)
  // The bill goes down from 0.3 to 0.5 of the phase, stays until 0.55 and is up again at 0.85. The
  // count changes as the phase wraps, so the move to a new spot falls while the head is up.
  const down = bout * smoothstep(0.3, 0.5, time) * (1 - smoothstep(0.55, 0.85, time))
  const pitch = Math.max(0.95, billPitch)
  bowToGround(engine, ask(reach, bodyPitch, drop), pitch, bow)
  const food = groundAhead(engine, bow.reach * (1 + 0.05 * Math.sin(2.3 * count)), tmpVec())
  food.addScaledVector(left(engine.heading, tmpVec()), 0.02 * s * Math.sin(1.7 * count))
  headForBill(engine, food, pitch, 0, pose.headPos)
  pose.headPos.y += (1 - down) * 0.035 * s
  easeField(pose, 'headW', 1, w)
  easeField(pose, 'headPitch', pitch, w)
  easeField(pose, 'lookW', 0, w)
  easeField(pose, 'headOmega', 2.6, w)
  easeField(pose, 'pitch', bow.pitch, w)
  easeField(pose, 'drop', bow.drop, w)
  const open = smoothstep(0.25, 0.42, time) * (1 - smoothstep(0.45, 0.6, time))
  // The faster it pecks, the less of this the bill has time for.
  easeField(pose, 'jaw', 0.18 * Math.max(1, rate / 2.4), w * bout * open)
  // Any lower, it would part from the folded wings.
  easeField(pose, 'tailPitch', -0.05, w)
}

/** Pulls at what it holds on the ground, its wings spread over it. */
function tear(pose: BirdPose, w: number, { t }: BirdOneShot, engine: BirdEngine): void {
  const { s, actions } = engine.cfg
  const { rate = 0.8, reach = 0.95, mantle = 1 } = actions.eat ?? {}
  const bout = Math.sin(0.45 * t) > -0.7 ? 1 : 0
  const time = fract(t * rate)
  const down = bout * smoothstep(0, 0.3, time) * (1 - smoothstep(0.4, 0.75, time))
  // The pull starts at 0.35 of the phase, just before the head begins to lift at 0.4, where the
  // bill has closed. At its fullest the head is 0.03 * s back and its pitch has gone from 1.25 to
  // 0.8.
  const tug = bout * smoothstep(0.35, 0.6, time) * (1 - smoothstep(0.75, 1, time))
  headForBill(engine, groundAhead(engine, reach, tmpVec()), 1.2, 0, pose.headPos)
  pose.headPos.addScaledVector(engine.F, -tug * 0.03 * s)
  pose.headPos.y += ((1 - down) * 0.07 + tug * 0.03) * s
  easeField(pose, 'headW', 1, w)
  easeField(pose, 'headPitch', 1.25 - 0.45 * tug, w)
  easeField(pose, 'lookW', 0, w)
  easeField(pose, 'headOmega', 1.2, w)
  easeField(pose, 'pitch', -0.72, w)
  easeField(pose, 'drop', 0.1, w)
  easeField(pose, 'jaw', 0.22, w * bout * smoothstep(0.1, 0.3, time) * (1 - smoothstep(0.33, 0.4, time)))
  const spread = w * mantle
  easeField(pose, 'wingOpen', 0.9, spread)
  easeField(pose, 'wingDroop', 1.4, spread)
  easeField(pose, 'wingAlpha', -20 * DEG, spread)
  easeField(pose, 'wingElev', -4 * DEG, spread)
  easeField(pose, 'tailFan', 0.5, spread)
  easeField(pose, 'tailPitch', 0.1, w)
  easeField(pose, 'fluff', 0.35, w)
}

/** Seconds of a stroke and of a whole round, for a bird of size 1. */
const STROKE = 0.34
const ROUND = 3.8

/** Scratches with one foot, then the other, and pecks at what has come to light. */
function scratchAndPeck(pose: BirdPose, w: number, { t }: BirdOneShot, engine: BirdEngine): void {
  const { s, sq } = engine.cfg
  const round = Math.floor(t / (ROUND * sq))
  // Counted in seconds of a bird of size 1. With sq at 2, a round really lasts 7.6 s.
  const time = t / sq - round * ROUND
  // A repeatable draw: the same round and k give the same number in each frame, so the choices
  // below hold for a whole round without being stored.
  const chance = (k: number) => fract(Math.sin((round + 1) * 12.9898 + k * 78.233) * 43758.5453)
  const firstFoot = chance(1) < 0.5 ? 0 : 1
  const strokes = chance(2) < 0.6 ? 4 : 3
  const fadeIn = smoothstep(0, 0.15, t)
  for (let at = 0; at < strokes; at++) {
    // The strokes cover 0.3 to 0.64, 0.64 to 0.98, 1.04 to 1.38 and 1.38 to 1.72. They do not
    // overlap, and the gap after the second is where the feet change over.
    const start = at === 0 ? 0.3 : at === 1 ? 0.64 : at === 2 ? 1.04 : 1.38
    const progress = (time - start) / STROKE
    if (progress <= 0 || progress >= 1) continue
    const foot = at < 2 ? firstFoot : 1 - firstFoot
    pose.scratchW[foot] = w * fadeIn
    pose.scratchU[foot] = progress
  }
  // The body leans over the foot that stands.
  const scratches =
    smoothstep(0.15, 0.3, time) * (1 - smoothstep(0.3 + STROKE * strokes, 0.5 + STROKE * strokes, time))
  const aside = (firstFoot ? 1 : -1) * lerp(1, -1, smoothstep(0.93, 1.09, time))
  easeField(pose, 'side', 0.01 * aside * scratches, w * fadeIn)

  const begin = 0.5 + STROKE * strokes
  const pecks = 1 + Math.floor(3 * chance(3))
  // The latest possible end is 0.5 + 4 * 0.34 + 3 * 0.36 = 2.94, and the head is up 0.35 later, at
  // 3.29. That is just before busy starts to fade at 3.35, so more strokes or pecks need a longer
  // round.
  const end = begin + pecks * 0.36
  const lowered = smoothstep(begin - 0.2, begin + 0.05, time) * (1 - smoothstep(end, end + 0.35, time))
  const done = clamp((time - begin) / 0.36, 0, pecks)
  const beat = fract(done)
  const down = done < pecks ? smoothstep(0.25, 0.5, beat) * (1 - smoothstep(0.55, 0.9, beat)) : 0

  bowToGround(engine, ask(1.25, -0.45, 0.22), 1.05, bow)
  // Copied out because the next call writes into the same bow. That call finds the raised posture
  // for scratching, and starts from the pecking reach so that it is never the farther one.
  const { pitch: peckPitch, drop: peckDrop, reach: peckReach } = bow
  bowToGround(engine, ask(peckReach, -0.3, 0.14), 0.8, bow, 0.075 * s)
  const reach = lerp(bow.reach, peckReach, lowered) * (1 + 0.04 * Math.sin(2.1 * round))
  const food = groundAhead(engine, reach, tmpVec())
  const spot = 0.012 * s * Math.sin(1.7 * round + 2.3 * Math.floor(done))
  food.addScaledVector(left(engine.heading, tmpVec()), spot)
  const billPitch = lerp(0.8, 1.05, lowered)
  headForBill(engine, food, billPitch, 0, pose.headPos)
  pose.headPos.y += lerp(0.075, 0.034, lowered) * (1 - down * lowered) * s

  // Is 0 at both ends of the round, so the new choices come in while the hold on the head is
  // weakest, at 0.35 of w.
  const busy = smoothstep(0, 0.3, time) * (1 - smoothstep(ROUND - 0.45, ROUND, time))
  const headWeight = w * lerp(0.35, 1, busy) * fadeIn
  easeField(pose, 'headW', 1, headWeight)
  easeField(pose, 'headPitch', billPitch, headWeight)
  easeField(pose, 'lookW', 0, w * busy)
  easeField(pose, 'headOmega', lerp(1.6, 2.6, lowered), w)
  easeField(pose, 'pitch', lerp(bow.pitch, peckPitch, lowered) * lerp(0.4, 1, busy), w * fadeIn)
  easeField(pose, 'drop', lerp(bow.drop, peckDrop, lowered), w * fadeIn)
  easeField(pose, 'fwd', -0.012 * lowered, w * fadeIn)
  easeField(pose, 'jaw', 0.18, w * down * lowered)
  easeField(pose, 'tailPitch', 0.12, w)
}

/** Dips its bill, then tips its head back to swallow. */
export const drink: BirdOneShotDefinition = {
  fade: 0.4,
  start(record) {
    const { loop, duration = 5.4 } = record.opts
    record.dur = loop ? Infinity : duration
  },
  update: ({ t, dur }) => t >= dur,
  apply(pose, w, { t }, { engine }) {
    const { s, actions } = engine.cfg
    const { billPitch = 1, reach = 1.12, bodyPitch = -0.45, drop = 0.3 } = actions.eat ?? {}
    const time = fract(t / 1.8)
    // One drink takes 1.8 s, so the default duration holds three. The swallow comes in from 0.52
    // while the sip is still fading until 0.58.
    const sip = w * smoothstep(0, 0.18, time) * (1 - smoothstep(0.42, 0.58, time))
    const swallow = w * smoothstep(0.52, 0.66, time) * (1 - smoothstep(0.9, 1, time))
    const pitch = billPitch + 0.15
    bowToGround(engine, ask(reach, bodyPitch, drop), pitch, bow, 0, true)
    headForBill(engine, groundAhead(engine, bow.reach, tmpVec(), true), pitch, 0, pose.headPos)
    pose.headPos.y += 0.004 * s
    easeField(pose, 'headW', 1, sip)
    easeField(pose, 'headPitch', pitch, sip)
    // The body keeps at least 0.3 of its bow, so it does not straighten up between sips.
    const bowed = Math.max(sip, 0.3 * w)
    easeField(pose, 'pitch', bow.pitch, bowed)
    easeField(pose, 'tailPitch', -0.3, bowed)
    easeField(pose, 'drop', bow.drop, w)
    easeField(pose, 'headPitch', -0.75, swallow)
    easeField(pose, 'headUp', 0.02, swallow)
    easeField(pose, 'neckReach', -0.01, swallow)
    easeField(pose, 'jaw', 0.08, swallow)
    easeField(pose, 'lookW', 0, w)
    easeField(pose, 'headOmega', 1.8, w)
    standStill(pose, w)
    pose.busyGround = true
  },
}
