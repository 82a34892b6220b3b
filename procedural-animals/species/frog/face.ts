import type { Bone } from 'three'
import { approach } from '../../core/motion/easing.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { tmpVec } from '../../core/motion/scratch.ts'
import { clamp, TAU } from '../../core/scalar.ts'
import { boneAxis } from '../../kit/behaviour.ts'
import { frogOf } from './state.ts'

/** Blinking and swallowing draw the eyes down into the head. */
export function poseEyes(engine: QuadrupedEngine, dt: number): void {
  const frog = frogOf(engine)
  frog.sunk = approach(frog.sunk, clamp(Math.max(frog.wants.sunk, frog.blink.closed), 0, 1), dt, 1 / 30)
  if (frog.sunk <= 0.0001) return
  const depth = engine.cfg.s * frog.sunk
  sinkEye(engine.bone.eyeL, depth)
  sinkEye(engine.bone.eyeR, depth)
}

function sinkEye(eye: Bone | undefined, depth: number): void {
  if (!eye) return
  const place = tmpVec()
    .setFromMatrixPosition(eye.matrixWorld)
    .addScaledVector(boneAxis(eye, 1), -0.0048 * depth)
    .addScaledVector(boneAxis(eye, 2), -0.0012 * depth)
  eye.matrixWorld.setPosition(place)
}

/** The throat pumps air, and a croak fills the vocal sac. */
export function poseThroat(engine: QuadrupedEngine, dt: number): void {
  const { throat, wants } = frogOf(engine)
  throat.phase += dt * TAU * throat.rate
  const swell = engine.lod >= 2 ? 0 : 0.5 + 0.5 * Math.sin(throat.phase)
  const pumped = swell * throat.strength * wants.pump
  throat.sac = approach(throat.sac, wants.sac, dt, wants.sac > throat.sac ? 1 / 9 : 1 / 6)
  const { sac } = throat
  if (pumped <= 0.0001 && sac <= 0.0001) return
  engine.bone.throat?.matrixWorld.scale(
    tmpVec(1 + 0.05 * pumped + 0.35 * sac, 1 + 0.14 * pumped + 0.8 * sac, 1 + 0.05 * pumped + 0.3 * sac),
  )
}
