/*
 * Times the tongue's flicks and places its two bones. `solveTongue` first lets `flick` advance the
 * timers and the three springs, then builds the tongue's transform on the jaw and the tip's on the
 * tongue. Once `carryBone` has run for both, it reads the tip's world matrix and raises the two
 * bones together where they would sink into the ground.
 */
import { Matrix4, Vector3 } from 'three'
import { clamp, smoothstep, TAU } from '../../scalar.ts'
import { CriticalSpring } from '../easing.ts'
import { carryBone, hingeAt } from './head-bones.ts'
import type { SnakeEngine, SnakeTongue } from './state.ts'

/** Seconds in which it comes out or goes in. */
const SLIDE = 0.09

export const newTongue = (rand: () => number): SnakeTongue => ({
  t: 0,
  duration: 0,
  next: 1 + 2 * rand(),
  out: new CriticalSpring(),
  tip: new CriticalSpring(),
  pitch: new CriticalSpring(),
  lift: 0,
})

function flick({ tongue, P, cfg, rand }: SnakeEngine, gape: number, dt: number): void {
  const { rate, freq, amp } = cfg.tongue
  const allowed = P.tongue > 0.5 && gape < 0.25
  tongue.next -= dt * (0.4 + 0.6 * P.tongueRate)
  // The wait runs on below zero while flicks aren't allowed, so one starts as soon as they are.
  if (tongue.duration <= 0 && tongue.next <= 0 && allowed) {
    tongue.duration = 0.35 + 0.45 * rand()
    tongue.t = 0
    tongue.next = (0.5 + rand()) / Math.max(0.05, rate)
  }
  let out = 0
  let beat = 0
  if (tongue.duration > 0) {
    const { duration } = tongue
    tongue.t += dt
    // A flick cut short skips to its last 0.09 s, so the tongue slides in instead of vanishing.
    if (!allowed) tongue.t = Math.max(tongue.t, duration - SLIDE)
    const { t } = tongue
    out = smoothstep(0, SLIDE, t) * (1 - smoothstep(duration - SLIDE, duration, t))
    // Zero at both ends of the flick, so the beat fades in and out.
    const swell = Math.sin(Math.PI * clamp((t - 0.05) / (duration - 0.1), 0, 1))
    beat = amp * Math.sin(TAU * freq * Math.max(0, t - 0.05)) * swell
    if (t >= duration) tongue.duration = 0
  }
  const held = Math.max(out, P.tongueOut)
  const sag = 0.25 * P.tongueOut + (amp < 1 ? 0.08 * held : 0)
  tongue.out.step(held, 55, dt)
  tongue.tip.step(0.45 * beat * out, 55, dt)
  tongue.pitch.step((0.16 + 0.18 * beat) * out + sag, 55, dt)
}

const tongueAt = new Matrix4()
const tipAt = new Matrix4()
const hinged = new Matrix4()
const end = new Vector3()
const way = new Vector3()

/** `jawAt`: where the resting head's jaw has moved. */
export function solveTongue(engine: SnakeEngine, jawAt: Matrix4, gape: number, dt: number): void {
  flick(engine, gape, dt)
  const { tongue, cfg, body, sk, terrainH } = engine
  const { tongueDirection, tongueBase, tongueFork, tipLength } = body.head
  const out = clamp(tongue.out.x, 0, 1) * cfg.tongue.length * body.headLength
  way.copy(tongueDirection).multiplyScalar(out)
  // The rightmost acts first: bend at the base, slide out, then follow the jaw.
  tongueAt
    .makeTranslation(way)
    .premultiply(jawAt)
    .multiply(hingeAt(tongueBase, tongue.pitch.x, hinged))
  carryBone(engine, 'tongue', tongueAt)
  tipAt.multiplyMatrices(tongueAt, hingeAt(tongueFork, tongue.tip.x, hinged))
  carryBone(engine, 'tongueTip', tipAt)

  const tip = sk.byName.tongueTip.matrixWorld
  const fork = tip.elements[13]
  end.setFromMatrixColumn(tip, 1).multiplyScalar(tipLength)
  // `way` held the slide until here; from now on it is the fork's place in the world.
  way.setFromMatrixPosition(tip)
  end.add(way)
  const sunk = terrainH(end.x, end.z) + 0.0008 * body.size - Math.min(end.y, fork)
  // It rises at once, but sinks back gradually, which avoids a jolt when the ground falls away.
  tongue.lift = Math.max(out > 1e-5 ? sunk : 0, tongue.lift * Math.exp(-6 * dt), 0)
  sk.byName.tongue.matrixWorld.elements[13] += tongue.lift
  tip.elements[13] += tongue.lift
}
