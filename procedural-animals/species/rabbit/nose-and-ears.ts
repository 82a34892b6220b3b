import type { Bone } from 'three'
import { approach } from '../../core/motion/easing.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { tmpQuatAxisAngle, tmpVec, UP } from '../../core/motion/scratch.ts'
import { clamp, smoothstep, TAU } from '../../core/scalar.ts'
import { boneAxis, turnBone, twitchSnout } from '../../kit/behaviour.ts'
import { rabbitOf, type RabbitEar } from './state.ts'
import type { RabbitParams } from './variation.ts'

export function poseNose(engine: QuadrupedEngine, dt: number): void {
  const { nose } = rabbitOf(engine)
  nose.phase = (nose.phase + dt * TAU * nose.rate) % TAU
  if (engine.lod >= 2) return
  const twitch = Math.max(0, Math.sin(nose.phase)) ** 2 * nose.strength * (1 - engine.P.eyelid)
  twitchSnout(engine, twitch, { drawnIn: 0.0012, pitch: 0.2 })
}

/** Each ear listens for itself, and stays off the ground. */
export function poseEars(engine: QuadrupedEngine, dt: number): void {
  const { ears } = rabbitOf(engine)
  for (let at = 0; at < 2; at++) {
    const bone = at ? engine.bone.earR : engine.bone.earL
    if (!bone) continue
    const ear = ears[at]
    const angle = scan(engine, ear, at ? -1 : 1, dt)
    if (Math.abs(angle) < 0.0001 && ear.lift < 0.0001 && !ear.nearGround) continue
    const along = boneAxis(bone, 1)
    turnBone(bone, tmpQuatAxisAngle(along, angle))
    const { earBaseL, earTipL } = engine.J
    ear.lift = approach(ear.lift, liftFromGround(engine, ear, bone, earBaseL.distanceTo(earTipL)), dt, 1 / 25)
    if (ear.lift > 0.0001) {
      turnBone(bone, tmpQuatAxisAngle(tmpVec().crossVectors(along, UP).normalize(), ear.lift))
    }
  }
}

const LISTENING = { wait: [1, 3], rests: 0.3, range: 1 } as const

/** The ear's angle about its length. */
function scan(engine: QuadrupedEngine, { swivel }: RabbitEar, side: number, dt: number): number {
  const { rand, P, speed, cfg } = engine
  const { scan: liveliness } = rabbitOf(engine)
  swivel.listen(rand, side, LISTENING, dt * (0.6 + 0.4 * liveliness))
  const free = (1 - smoothstep(0.5, 3, speed / cfg.sq)) * (1 - P.earFlat) * (1 - P.eyelid)
  const { lop } = engine.params as RabbitParams
  return swivel.step(swivel.target * free * (lop ? 0.12 : 1) * liveliness, 13, dt)
}

/** Radians by which the ear must rise. */
function liftFromGround(engine: QuadrupedEngine, ear: RabbitEar, bone: Bone, length: number): number {
  const { s } = engine.cfg
  const { x, y, z } = tmpVec().setFromMatrixPosition(bone.matrixWorld)
  ear.nearGround = y - engine.terrainH(x, z) < length + 0.03 * s
  if (!ear.nearGround) return 0
  return Math.max(
    liftAt(engine, bone, length, 0),
    liftAt(engine, bone, 0.6 * length, 0.02 * s),
    liftAt(engine, bone, 0.6 * length, -0.02 * s),
  )
}

/** For a point so far along the ear and to its side. */
function liftAt({ cfg, terrainH }: QuadrupedEngine, bone: Bone, far: number, aside: number): number {
  const fromBase = boneAxis(bone, 1).multiplyScalar(far).addScaledVector(boneAxis(bone, 0), aside)
  const point = tmpVec().setFromMatrixPosition(bone.matrixWorld).add(fromBase)
  const below = terrainH(point.x, point.z) + 0.014 * cfg.s - point.y
  return below > 0 ? 1.15 * Math.asin(clamp(below / fromBase.length(), 0, 1)) : 0
}
