/*
 * Adds the face's own movement to a posed head: lips draw off the teeth as the jaw opens, and
 * whiskers swing away from the ground. The lips follow the jaw directly, while the whiskers keep
 * their back and lift between frames and step toward a goal.
 */
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { tmpVec } from '../../core/motion/scratch.ts'
import { clamp, smoothstep } from '../../core/scalar.ts'
import { weightOf } from '../../kit/behaviour.ts'
import {
  bendWhiskers,
  dodgeGround,
  groundMargin,
  placeWhiskers,
  stepAbove0,
  whiskerPose,
} from '../../kit/whisker-sweep.ts'
import { lionOf } from './state.ts'

export function poseFace(engine: QuadrupedEngine, dt: number): void {
  raiseLips(engine)
  poseWhiskers(engine, dt)
}

/** An open mouth bares the teeth. */
function raiseLips({ jaw, bone, headPose, cfg }: QuadrupedEngine): void {
  const open = smoothstep(0.1, 0.8, jaw.x)
  if (open <= 0.0001) return
  // Up and back as the head sees it, then turned with the head. At jaw.x 0.45 the lips move half
  // of this, 0.0065 and 0.0055, times the scale.
  const drawn = tmpVec(0, 0.013, -0.011).applyQuaternion(headPose.quaternion)
  drawn.multiplyScalar(open * cfg.s)
  for (let side = 0; side < 2; side++) {
    const { matrixWorld } = side ? bone.lipR : bone.lipL
    // Adds to the position already there, so the world matrices must be fresh: a second call on
    // the same matrices would shift the lips twice.
    matrixWorld.setPosition(tmpVec().setFromMatrixPosition(matrixWorld).add(drawn))
  }
}

const WHISKER_SHYNESS = { least: 0.018, perSpeed: 0.2, most: 0.12 }

/** They bend where they touch the ground, and lie back while it rests. */
function poseWhiskers(engine: QuadrupedEngine, dt: number): void {
  const { cfg, terrainH, actionsLayer } = engine
  const { postures } = actionsLayer
  const rests = clamp(
    Math.max(weightOf(postures, 'lie'), weightOf(postures, 'sleep'), weightOf(postures, 'death')),
    0,
    1,
  )
  for (const whiskers of lionOf(engine).whiskers) {
    const { side, back, lift } = whiskers
    const pose = whiskerPose(engine, side)
    const { root } = pose
    const margin = groundMargin(engine, whiskers, pose, WHISKER_SHYNESS, dt)
    // Whiskers whose root is well above the ground skip the dodging.
    const nearGround = root.y - terrainH(root.x, root.z) < 0.2 * cfg.s + 2 * margin
    const dodge = nearGround ? dodgeGround(engine, whiskers, pose, margin, 0.08 * cfg.s) : null
    // They come forward again slowly.
    stepAbove0(back, Math.max(dodge?.back ?? 0, 1.3 * rests, back.x - dt), 55, dt)
    // The goal lies at most dt below the present lift, which slows the return; ground or rest can
    // raise it at once.
    stepAbove0(lift, Math.max(dodge?.lift ?? 0, 0.45 * rests, lift.x - dt), 55, dt)
    bendWhiskers(pose, whiskers)
    placeWhiskers(engine, side, pose)
  }
}
