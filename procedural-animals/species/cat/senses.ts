/*
 * Turns the cat's moods into small movements laid over the pose the engine already has, one frame
 * at a time. Moods, ear swivels and whisker springs live in the cat's state, which is read here
 * and stepped on by `dt`. Ears and whiskers ease toward targets, while the tail tip follows a
 * running phase and rewrites world matrices directly, so the body must be posed before.
 */
import { Quaternion, Vector3 } from 'three'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { AXIS_Z, ONE3, tmpQuatAxisAngle, tmpVec, UP } from '../../core/motion/scratch.ts'
import { clamp, smoothstep, TAU } from '../../core/scalar.ts'
import { boneAxis, bonePose, turnBone } from '../../kit/behaviour.ts'
import {
  bendWhiskers,
  dodgeGround,
  fanWhiskers,
  groundMargin,
  placeWhiskers,
  stepAbove0,
  whiskerPose,
} from '../../kit/whisker-sweep.ts'
import { catOf } from './state.ts'

/** Ears, whiskers and the tip of the tail show what holds its attention. */
export function poseSenses(engine: QuadrupedEngine, dt: number): void {
  poseEars(engine, dt)
  poseWhiskers(engine, dt)
  twitchTail(engine, dt)
}

const LISTENING = { wait: [1, 3.5], rests: 0.35, range: 0.86 } as const

/** They turn to sounds, and out and down when it is annoyed. */
function poseEars(engine: QuadrupedEngine, dt: number): void {
  const { rand, P, speed, cfg, bone, headPose } = engine
  const { ears, hunts, annoyed } = catOf(engine)
  // These factors multiply, so a single one at zero stops the listening: running, full hunting or
  // a fully weighted head pose each suffice. Half-closed lids (0.5) leave 0.6 of it.
  const listens =
    (1 - smoothstep(0.5, 3, speed / cfg.sq)) *
    (1 - 0.8 * P.eyelid) *
    (1 - Math.max(0, P.earFlat)) *
    (1 - hunts) *
    (1 - smoothstep(0.25, 0.7, Math.abs(P.roll))) *
    (1 - clamp(P.headW, 0, 1))
  for (let at = 0; at < 2; at++) {
    const side = at ? -1 : 1
    const ear = at ? bone.earR : bone.earL
    const swivel = ears[at]
    swivel.listen(rand, side, LISTENING, dt)
    const angle = swivel.step(swivel.target * listens, 16, dt)
    // The swivel has already been stepped, so skipping a tiny turn loses no progress.
    if (Math.abs(angle) < 0.0001 && annoyed < 0.001) continue
    turnBone(ear, tmpQuatAxisAngle(boneAxis(ear, 1), angle + 0.42 * annoyed * side))
    if (annoyed < 0.001) continue
    const ahead = tmpVec().copy(AXIS_Z).applyQuaternion(headPose.quaternion)
    turnBone(ear, tmpQuatAxisAngle(ahead, -0.36 * annoyed * side))
  }
}

/** They point forward at prey, and bend where they touch the ground. */
function poseWhiskers(engine: QuadrupedEngine, dt: number): void {
  const { cfg, terrainH } = engine
  const cat = catOf(engine)
  for (const whiskers of cat.whiskers) {
    const { side, fan, back, lift } = whiskers
    const pose = whiskerPose(engine, side)
    fanWhiskers(pose, side, fan.step(cat.fan, 12, dt))
    const { root } = pose
    const margin = groundMargin(engine, whiskers, pose, { least: 0.009, perSpeed: 0.12, most: 0.06 }, dt)
    const nearGround = root.y - terrainH(root.x, root.z) < 0.09 * cfg.s + 2 * margin
    const dodge = nearGround ? dodgeGround(engine, whiskers, pose, margin, 0.05 * cfg.s) : null
    // Without a dodge the target is 0, so bent whiskers ease back instead of snapping. Both values
    // must be stepped before `bendWhiskers` reads them.
    stepAbove0(back, dodge?.back ?? 0, 40, dt)
    stepAbove0(lift, dodge?.lift ?? 0, 40, dt)
    bendWhiskers(pose, whiskers)
    placeWhiskers(engine, side, pose)
  }
}

/** The share of the tail that keeps still. */
const STILL_TAIL = 0.62

const carried = new Vector3()
const before = new Vector3()
const bend = new Quaternion()

/** Its tip whips from side to side while it hunts. */
function twitchTail(engine: QuadrupedEngine, dt: number): void {
  const { bone, tailNames, cfg } = engine
  const cat = catOf(engine)
  if (cat.hunts <= 0.01) return
  cat.twitch += dt * TAU * 2.2
  // Two sines at unrelated rates keep the whip from looking regular; together they stay within
  // 0.32 radians times `hunts`.
  const swing = cat.hunts * (0.2 * Math.sin(cat.twitch) + 0.12 * Math.sin(2.3 * cat.twitch + 1))
  // With ten segments this gives 6, so the last four bend.
  const first = Math.floor(STILL_TAIL * cfg.tailN)
  bend.identity()
  for (let at = first; at < cfg.tailN; at++) {
    const segment = bone[tailNames[at]]
    const { position, rotation } = bonePose(segment)
    if (at === first) carried.copy(position)
    else carried.add(before.subVectors(position, before).applyQuaternion(bend))
    // `before` was just borrowed for the turned offset, so it must get the unbent joint back
    // before the next segment measures from it.
    before.copy(position)
    // The turns add up along the chain: with four moving segments they are 1/4, 2/4, 3/4 and 4/4
    // of `swing`, and the last one ends up turned by 2.5 times `swing`.
    bend.premultiply(tmpQuatAxisAngle(UP as Vector3, (swing * (at - first + 1)) / (cfg.tailN - first)))
    segment.matrixWorld.compose(carried, rotation.premultiply(bend), ONE3)
  }
}
