/*
 * Builds the shape a tail wants in this frame, as a pitch and a yaw for each segment. Layers are
 * added in turn: carriage by speed, gait waves and wagging, idle movement, balance against
 * accelerations, and last the offsets that actions set in `P`. Smoothed accelerations and the
 * flick and swish timers persist on the tail between frames, while the angles start afresh.
 */
import { clamp, DEG, lerp, smoothstep, TAU } from '../../scalar.ts'
import { approach, sampleCurve } from '../easing.ts'
import type { QuadTail, QuadrupedEngine } from './state.ts'

/** How far each segment rises, and turns to the left: carried by speed, swayed by the gait and by moods. */
export function shapeTail(engine: QuadrupedEngine, moving: number): void {
  const { cfg, P, tail, gait, phase, time, speed } = engine
  const { n, pitch, yaw } = tail
  const { sway, curl, wag, balance } = cfg.tail
  const pace = speed / cfg.sq
  const galloping = gait.gallop * P.gaitW
  sampleCurve(cfg.tailCarry!, pace, pitch)
  feelForces(engine)

  // At a normalised speed of 3.5 or more, 45% of the sideways sway is left, and a full gallop
  // removes it.
  const swing = sway * DEG * moving * (1 - 0.55 * smoothstep(1.6, 3.5, pace)) * (1 - galloping)
  const wags = Math.max(wag * (1 - 0.6 * moving), P.tailWag)
  for (let at = 0; at < n; at++) {
    const place = at / Math.max(1, n - 1)
    const along = (10 * at) / n
    // A wave from root to tip: sideways at walk and trot, up and down at a gallop.
    yaw[at] = swing * (0.35 + 0.12 * along) * Math.sin(TAU * phase - 0.42 * along)
    pitch[at] += 0.06 * galloping * Math.sin(TAU * (phase + 0.3) - 0.3 * along) + curl * DEG * place ** 1.5
    if (wags > 0.01) yaw[at] += 0.5 * wags * Math.sin(TAU * 2.6 * time - 0.25 * at) * (0.4 + at / n)
  }
  const idle = (1 - moving) * P.tailIdle
  if (idle > 0.01) idleTail(engine, idle)
  if (balance) balanceTail(engine, galloping)
  for (let at = 0; at < n; at++) {
    const place = at / Math.max(1, n - 1)
    pitch[at] += P.tailLift * (1 - 0.5 * place)
    // Blends over what was added so far, so at weight 1 the earlier pitch is gone: -1.35 at the
    // root, -0.25 at the tip. Side and curl below still apply to yaw.
    if (P.tailGround > 0) pitch[at] = lerp(pitch[at], -1.35 + 1.1 * place * place, P.tailGround)
    yaw[at] += P.tailSide * (0.05 + place ** 1.3) + P.tailCurl * (1 - (1 - place) ** 3)
  }
}

/** Smoothed accelerations: ahead, and to the left both fast and slowly. */
function feelForces({ tail, speed, yawRate, frameDt }: QuadrupedEngine): void {
  // The limit tames jumps in speed: from 0 to 8 within 1/60 s would be 480, and counts as 14.
  const ahead = clamp((speed - tail.prevV) / frameDt, -14, 14)
  tail.prevV = speed
  tail.aFwdS = approach(tail.aFwdS, ahead, frameDt, 0.16)
  tail.aLatFast = approach(tail.aLatFast, speed * yawRate, frameDt, 0.04)
  tail.aLatSlow = approach(tail.aLatSlow, speed * yawRate, frameDt, 0.14)
}

/** Standing about, it sways, flicks its tip and swishes. */
function idleTail({ cfg, tail, time, rand, frameDt }: QuadrupedEngine, weight: number): void {
  const { n, pitch, yaw } = tail
  const sway = 14 * DEG * (0.6 * Math.sin(0.31 * time) + 0.4 * Math.sin(0.137 * time + 1.3))
  for (let at = 0; at < n; at++) yaw[at] += weight * sway * (0.25 + at / n)

  if (cfg.tail.flick) {
    // Counts down only while the idle layer runs, so walking pauses it. The next flick follows
    // after 3.5 to 9.5 seconds.
    tail.flickT -= frameDt
    if (tail.flickT <= 0) {
      tail.flickT = 3.5 + 6 * rand()
      tail.flickAmp = (rand() < 0.5 ? -1 : 1) * (0.6 + 0.4 * rand())
      tail.flickAge = 0
    }
    tail.flickAge += frameDt
    const { flickAge: age, flickAmp } = tail
    // The sine is held at π, so a flick is over after π / 9, about 0.35 s, and a large age means
    // silence.
    const pulse = weight * Math.exp(-3.2 * age) * Math.sin(Math.min(9 * age, Math.PI)) * cfg.tail.flick
    const first = Math.floor(0.6 * n)
    for (let at = first; at < n; at++) {
      // With 10 segments the flick starts at index 6, with shares 0.25, 0.5, 0.75 and 1.
      const share = (at - first + 1) / (n - first)
      yaw[at] += pulse * flickAmp * 22 * DEG * share
      pitch[at] += pulse * 12 * DEG * share
    }
  }

  if (cfg.tail.swish) {
    tail.swishT -= frameDt
    if (tail.swishT <= 0) {
      tail.swishT = 2 + 5 * rand()
      tail.swishAmp = rand() < 0.5 ? -1 : 1
      tail.swishAge = 0
    }
    tail.swishAge += frameDt
    const swish = Math.sin(Math.min(2.4 * tail.swishAge, Math.PI)) * cfg.tail.swish * tail.swishAmp
    for (let at = 0; at < n; at++) yaw[at] += weight * swish * 18 * DEG * (0.3 + at / n)
  }
}

/** It swings against turns, and rises against braking. */
function balanceTail({ cfg, P, tail, phase, speed }: QuadrupedEngine, galloping: number): void {
  const { n, pitch, yaw, aFwdS, aLatFast, aLatSlow } = tail
  const { balance } = cfg.tail
  const pace = speed / cfg.sq
  // On entering a turn the fast value leads and the first term dominates; in a steady turn both
  // agree and only the second is left, with the opposite sign. Held at 10, they give -0.66.
  const against = (0.18 * (aLatFast - aLatSlow) - 0.066 * aLatSlow) * smoothstep(2, 8, pace)
  const swing = clamp(against, -1.1, 1.1) * balance * P.gaitW
  const beat = clamp(Math.abs(aLatSlow) / 13, 0, 1) * 0.2 * galloping * balance
  const rise = 0.5 * beat * Math.cos(TAU * phase) * (aLatSlow < 0 ? -1 : 1)
  // Adding the acceleration to the pace keeps the gate open when a hard stop has already used up
  // the speed: at pace 0, a braking of 10 still counts fully.
  const brake =
    clamp(-0.042 * aFwdS, -0.34, 0.55) * smoothstep(0.5, 3, pace + 0.3 * Math.abs(aFwdS)) * balance
  for (let at = 0; at < n; at++) {
    const along = (10 * at) / n
    yaw[at] += swing * (0.55 + 0.06 * along) + beat * Math.sin(TAU * phase) * (0.5 + 0.06 * along)
    pitch[at] += 0.3 * Math.abs(swing) + rise + brake * (1 - (0.35 * at) / Math.max(1, n - 1))
  }
}

/** Lifts the segments from the root to `last`, most at that end. */
export function liftTail({ pitch }: QuadTail, last: number, by: number): void {
  // With `last` at 0 the root gets 0.4 of `by`; the `max` avoids 0 / 0 there.
  for (let at = 0; at <= last; at++) pitch[at] += by * (0.4 + (0.6 * at) / Math.max(1, last))
}
