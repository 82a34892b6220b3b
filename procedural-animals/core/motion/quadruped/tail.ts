/*
 * Moves a tail from its wanted shape to placed bones once per frame. The wanted angles become
 * directions in a frame between heading and pelvis, are raised until they clear the terrain, and
 * then serve as goals for the spring chain, which also feels the root's sideways jolts. State in
 * `QuadTail` carries over between frames, and `frameDt` must be above zero because velocities are
 * divided by it.
 */
import { Quaternion, Vector3 } from 'three'
import { clamp, lerp, smoothstep } from '../../scalar.ts'
import { tmpVec } from '../scratch.ts'
import type { QuadConfig } from './config.ts'
import { flatten, tipTo } from './limb.ts'
import type { QuadrupedEngine, QuadTail } from './state.ts'
import { tailChainStep } from './tail-chain.ts'
import { liftTail, shapeTail } from './tail-shape.ts'

/**
 * Needs joints `tail0` to `tailN` in `J`, one more than there are segments. The ages start at 10,
 * past the end of a flick or swish, so nothing plays until a timer runs out.
 */
export function newTail({ J, tailN: n }: QuadConfig): QuadTail {
  const vectors = (count: number) => Array.from({ length: count }, () => new Vector3())
  const numbers = () => Array.from({ length: n }, () => 0)
  return {
    n,
    p: vectors(n + 1),
    len: numbers().map((_, at) => J[`tail${at}`].distanceTo(J[`tail${at + 1}`])),
    dir: vectors(n),
    want: vectors(n),
    spin: vectors(n),
    rel: Array.from({ length: n }, () => new Quaternion()),
    pitch: numbers(),
    yaw: numbers(),
    init: false,
    prevV: 0,
    aFwdS: 0,
    aLatFast: 0,
    aLatSlow: 0,
    flickT: 3,
    flickAmp: 0,
    flickAge: 10,
    swishT: 2,
    swishAmp: 0,
    swishAge: 10,
    root: new Vector3(),
    rootV: new Vector3(),
    rootA: new Vector3(),
  }
}

/**
 * Shared by all tails, so `solveTail` must set it before `pointTail` reads it.
 */
const frame = new Quaternion()

/** The tail wants a shape; its segments swing after it, and none goes into the ground. */
export function solveTail(engine: QuadrupedEngine): void {
  const { cfg, P, fr, gait, tail, lod, frameDt } = engine
  const { n, dir, want, spin, rel } = tail
  if (!n) return
  const pace = engine.speed / cfg.sq
  const galloping = gait.gallop * P.gaitW
  shapeTail(engine, smoothstep(0.05, 1, pace) * P.gaitW)
  // The tail follows the pelvis fully when standing, by 0.8 in a walk and by 0.4 in a full gallop.
  frame.copy(fr.qHeading).slerp(fr.qPel, lerp(0.8, 0.4, galloping) + 0.2 * (1 - P.gaitW))
  pointTail(tail)
  // Lifting changes only the angles, so the directions are rebuilt before the next check. Three
  // passes bound the work, and `placeTail` handles what remains.
  for (let pass = 0; pass < 3 && liftOffGround(engine); pass++) pointTail(tail)

  // The first frame starts at rest in the wanted shape. Without setting `root` here, `dragRoot`
  // would read the way from the origin as a huge velocity.
  if (!tail.init) {
    for (let at = 0; at < n; at++) {
      dir[at].copy(want[at])
      spin[at].set(0, 0, 0)
    }
    tail.root.copy(fr.tailBase)
    tail.rootV.set(0, 0, 0)
    tail.rootA.set(0, 0, 0)
    tail.init = true
  }
  // Must follow the lifting, since the chain bends each segment by the final wanted shape.
  for (let at = 1; at < n; at++) rel[at].setFromUnitVectors(want[at - 1], want[at])
  dragRoot(engine, pace)
  // A frame of 0.03 s takes 4 steps at level 0, 2 at level 1 and one at level 2.
  const steps = lod === 2 ? 1 : Math.ceil(frameDt * (lod ? 60 : 120))
  const stiffness = lerp(1, 1.5, galloping) * cfg.tail.stiffness * P.tailStiff
  tailChainStep(tail, steps, frameDt / steps, stiffness, lerp(0.3, 0.75, smoothstep(2, 10, pace)))
  placeTail(engine)
}

/** Turns the wanted shape into directions. */
function pointTail({ n, want, pitch, yaw }: QuadTail): void {
  for (let at = 0; at < n; at++) {
    // Zero angles point straight back along -z, and positive yaw turns towards +x.
    const level = Math.cos(pitch[at])
    want[at]
      .set(level * Math.sin(yaw[at]), Math.sin(pitch[at]), -level * Math.cos(yaw[at]))
      .normalize()
      .applyQuaternion(frame)
  }
}

/** How far the end of a segment keeps from the ground. */
const thickness = ({ s, tail: { radius }, tailN }: QuadConfig, at: number) =>
  s * lerp(radius[0], radius[1], (at + 1) / tailN)

/** Raises the wanted shape up to its deepest point. False when none is in the ground. */
function liftOffGround({ cfg, tail, fr, terrainH }: QuadrupedEngine): boolean {
  const end = tmpVec().copy(fr.tailBase)
  let deepest = 0
  let last = 0
  for (let at = 0; at < tail.n; at++) {
    end.addScaledVector(tail.want[at], tail.len[at])
    const depth = terrainH(end.x, end.z) + thickness(cfg, at) + 0.004 * cfg.k - end.y
    if (depth <= deepest) continue
    deepest = depth
    last = at
  }
  // A depth of 0.03 at `k` 1 raises the angles by up to 0.1 radians; 0.6 is the most per pass.
  if (deepest > 0) liftTail(tail, last, Math.min(0.6, deepest / (0.3 * cfg.k)))
  return deepest > 0
}

/** The hips swing the tail's root sideways; the tail lags behind. */
function dragRoot({ cfg, P, fr, tail, frameDt, yawRate, bobGate }: QuadrupedEngine, pace: number): void {
  const { root, rootV, rootA, n, len, dir, spin } = tail
  const velocity = tmpVec().subVectors(fr.tailBase, root).divideScalar(frameDt)
  const pull = tmpVec().subVectors(velocity, rootV).divideScalar(frameDt)
  root.copy(fr.tailBase)
  rootV.copy(velocity)
  flatten(pull, fr.F)
  // In a sharp turn the horizontal pull is dropped and the vertical part stays.
  const straight = 1 - smoothstep(0.2, 0.8, Math.abs(yawRate))
  pull.x *= straight
  pull.z *= straight
  rootA.lerp(pull.clampLength(0, 14 * cfg.sk), 1 - Math.exp(-frameDt / 0.03))

  const weight = (cfg.tail.inertia ?? 1) * P.gaitW * P.legGait * bobGate * smoothstep(0.05, 0.4, pace)
  // Returns only after the root's history is updated, so that setting off later causes no false
  // jolt.
  if (weight <= 0) return
  let along = len[0]
  for (let at = 1; at < n; at++) {
    along += len[at]
    // Measured to the segment's middle; the lower bound keeps short tails from spinning wildly.
    const arm = Math.max(along - 0.5 * len[at], 0.15 * cfg.k)
    const kick = tmpVec()
      .crossVectors(dir[at], rootA)
      .multiplyScalar((-weight * frameDt) / arm)
    spin[at].add(kick.clampLength(0, 120 * frameDt))
  }
}

/** Lays the bones from the root on. A segment that would enter the ground is tipped up and slowed down. */
function placeTail(engine: QuadrupedEngine): void {
  const { cfg, fr, tail, tailNames, terrainH } = engine
  const { n, p, len, dir, spin } = tail
  const side = tmpVec(1, 0, 0).applyQuaternion(fr.qPel)
  p[0].copy(fr.tailBase)
  for (let at = 0; at < n; at++) {
    const end = p[at + 1].copy(p[at]).addScaledVector(dir[at], len[at])
    const lowest = terrainH(end.x, end.z) + thickness(cfg, at)
    if (end.y < lowest) {
      // The wanted rise over the length is the direction's vertical share: 0.03 over 0.1 gives
      // 0.3. The clamp covers ground beyond the segment's reach.
      tipTo(dir[at], clamp((lowest - p[at].y) / len[at], -1, 1))
      spin[at].multiplyScalar(0.5)
      end.copy(p[at]).addScaledVector(dir[at], len[at])
    }
    // `side` is carried from bone to bone and only squared to each direction, so the roll changes
    // gradually along the tail.
    flatten(side, dir[at]).normalize()
    engine.setBoneF(tailNames[at], p[at], dir[at], side)
  }
}
