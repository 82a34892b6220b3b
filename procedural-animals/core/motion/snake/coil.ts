import { Vector3 } from 'three'
import { clamp, lerp, smoothstep, TAU } from '../../scalar.ts'
import { angleDelta } from '../easing.ts'
import type { SnakeEngine } from './state.ts'
import { pathHeading } from './weave.ts'

/** The head's way into a flat spiral, in which the body then lies turn beside turn. Metres and radians. */
export interface Coil {
  /** Of the way, and how much of it is done. */
  length: number
  run: number
  speed: number
  done: boolean
  /** 1: it turns to the left. */
  side: number
  inner: number
  /** Between turns. */
  pitch: number
  /** What keeps a coil from being perfect. */
  wobbles: readonly { share: number; length: number; phase: number }[]
  heading: number
  /** Per metre, where it began. */
  firstCurvature: number
}

const head = new Vector3()
const neck = new Vector3()
const back = new Vector3()

/** Lets the head wind the body up. */
export function startCoil(engine: SnakeEngine, side: number): Coil {
  const { body, cfg, rand, trail, leader } = engine
  const { totalLength, size, pace, joints } = body
  const { pitch = 0.88, speed = 0.34 } = cfg.actions.coil ?? {}
  const wobbleLengths = [0.16, 0.07].map((share) => share * totalLength * (0.8 + 0.4 * rand()))
  const wobblePhases = [TAU * rand(), TAU * rand()]
  const heading = pathHeading(engine, 0.03 * totalLength)
  trail.sample(trail.end, head)
  trail.sample(trail.end - 0.03 * totalLength, neck)
  trail.sample(trail.end - 0.06 * totalLength, back)
  const before = Math.atan2(neck.x - back.x, neck.z - back.z)
  const coil: Coil = {
    length: 1.08 * body.length,
    run: 0,
    speed: speed * pace,
    done: false,
    side,
    inner: Math.max(0.022 * totalLength, 1.8 * joints[0].halfWidth + 0.008 * size),
    pitch: 2 * body.widest * pitch,
    wobbles: [0.13, 0.06].map((share, at) => ({ share, length: wobbleLengths[at], phase: wobblePhases[at] })),
    heading,
    firstCurvature: clamp(angleDelta(before, heading) / (0.03 * totalLength), -30, 30),
  }
  leader.place.copy(head)
  engine.coil = coil
  engine.coiled = true
  engine.speed = engine.yawRate = 0
  return coil
}

/** Of a spiral whose turns lie `pitch` apart around a circle, which the head reaches at its end. */
function curvatureAt({ length, side, inner, pitch, wobbles }: Coil, run: number): number {
  let factor = 1
  for (const wobble of wobbles) factor += wobble.share * Math.sin((TAU * run) / wobble.length + wobble.phase)
  return (side * factor) / Math.sqrt(inner ** 2 + (pitch * Math.max(0, length - run)) / Math.PI)
}

/** Moves the head on, which starts and ends slowly. */
export function layCoil(engine: SnakeEngine, coil: Coil, dt: number): void {
  const { body, leader, pos, trail } = engine
  const { totalLength, size } = body
  const { place } = leader
  const left = coil.length - coil.run
  const starting = lerp(0.25, 1, smoothstep(0, 0.05 * totalLength, coil.run))
  const ending = Math.max(0.12, smoothstep(0, 0.08 * totalLength, left))
  const distance = Math.min(left, coil.speed * starting * ending * dt)
  const steps = Math.max(1, Math.ceil(distance / (0.004 * size)))
  const step = distance / steps
  for (let at = 0; at < steps; at++) {
    const own = curvatureAt(coil, coil.run + step / 2)
    const curvature = lerp(coil.firstCurvature, own, smoothstep(0, 0.07 * totalLength, coil.run))
    coil.heading += curvature * step
    place.x += step * Math.sin(coil.heading)
    place.z += step * Math.cos(coil.heading)
    coil.run += step
  }
  place.y = engine.terrainH(place.x, place.z)
  pos.copy(place)
  trail.lead(place.x, place.y, place.z, 0.005 * size)
  engine.velocity.set(0, 0, 0)
  engine.freq = 0
  if (coil.run < coil.length - 1e-6) return
  coil.done = true
  leaveCoil(engine)
}

/** Done or given up: the next way starts from there. */
export function leaveCoil(engine: SnakeEngine): void {
  engine.coil = null
  engine.setOut = true
  engine.leader.on = false
}
