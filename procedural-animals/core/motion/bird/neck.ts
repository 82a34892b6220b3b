/*
 * Bends a bird's neck toward a wanted head position and sets its bones along the result. The
 * target is first brought within the neck's span; a cubic curve is then sampled, its length tuned
 * through its handles, and cut into equal parts for the joints. The twist comes last, as it turns
 * the sides and reads the stretch worked out before it. All this lives in the engine's neck
 * record, which each call overwrites.
 */
import { type Quaternion, Vector3 } from 'three'
import { clamp } from '../../scalar.ts'
import { softCap } from '../easing.ts'
import { AXIS_X, tmpQuat, tmpQuatAxisAngle, tmpVec } from '../scratch.ts'
import { aimBirdBone } from './bones.ts'
import type { BirdConfig } from './config.ts'
import { pointAtArcLength, sampleBezier } from './neck-curve.ts'
import type { BirdEngine } from './state.ts'

const SAMPLES = 17

const vectors = (count: number) => Array.from({ length: count }, () => new Vector3())

export const newNeck = ({ neckN }: BirdConfig): BirdEngine['neck'] => ({
  points: vectors(SAMPLES),
  lengths: new Float64Array(SAMPLES),
  joints: vectors(neckN + 1),
  directions: vectors(neckN),
  sides: vectors(neckN),
  stretch: new Float64Array(neckN),
})

/** Bends the neck from its base toward `target`, as one curve; the result is where the head then is. */
export function bendNeck(engine: BirdEngine, base: Vector3, target: Vector3, head: Quaternion): Vector3 {
  const { cfg, neck, qChest } = engine
  const { neckArc, neckChord0, neckN, neckL } = cfg
  const { points, lengths, joints, directions, sides, stretch } = neck
  const toHead = tmpVec().copy(target).sub(base)
  const farthest = Math.max(1.08 * neckChord0, 0.94 * neckArc)
  const chord = Math.max(softCap(toHead.length(), farthest, 0.08 * farthest), 0.5 * neckArc)
  // A target on the base gives no direction, so the resting one stands in, turned with the chest.
  if (toHead.lengthSq() < 1e-12) toHead.copy(cfg.neckSeg0).applyQuaternion(qChest)
  toHead.normalize()
  const end = tmpVec().copy(base).addScaledVector(toHead, chord)
  const leaving = towardHead(tmpVec().copy(cfg.neckT0).applyQuaternion(qChest), toHead)
  const arriving = towardHead(tmpVec().copy(cfg.neckT1).applyQuaternion(head), toHead)

  // A drawn-in neck also shortens: at half the resting chord the curve gets 0.62 + 0.19 = 0.81 of
  // its arc, and never less than 0.74.
  const wanted = neckArc * clamp(0.62 + (0.38 * chord) / neckChord0, 0.74, 1)
  let low = 0
  let high = Math.min(1.6 * neckArc, Math.max(0.6, 1.05 * cfg.neckK0) * chord)
  let total = sampleBezier(base, leaving, end, arriving, high, points, lengths)
  if (total > wanted) {
    // Longer handles make a longer curve, so halving the range finds the wanted length. If even
    // the straight way is longer, the handles shrink toward nothing and the bones stretch.
    for (let step = engine.lod === 2 ? 6 : 9; step > 0; step--) {
      const middle = (low + high) / 2
      if (sampleBezier(base, leaving, end, arriving, middle, points, lengths) > wanted) high = middle
      else low = middle
    }
    // The buffers still hold the last handle tried; the joints need points and total from one and
    // the same curve.
    total = sampleBezier(base, leaving, end, arriving, (low + high) / 2, points, lengths)
  }
  for (let at = 0; at <= neckN; at++) pointAtArcLength(points, lengths, (total * at) / neckN, joints[at])

  const before = tmpVec().copy(cfg.neckSeg0).applyQuaternion(qChest)
  const side = tmpVec(1, 0, 0).applyQuaternion(qChest)
  for (let at = 0; at < neckN; at++) {
    const direction = directions[at].subVectors(joints[at + 1], joints[at])
    const length = direction.length()
    if (length > 1e-9) direction.divideScalar(length)
    else direction.copy(before)
    stretch[at] = Math.max(length, 1e-6) / neckL[at]
    // The smallest turn between neighbouring bones carries the side along without adding twist;
    // the projection removes drift.
    side
      .applyQuaternion(tmpQuat().setFromUnitVectors(before, direction))
      .projectOnPlane(direction)
      .normalize()
    sides[at].copy(side)
    before.copy(direction)
  }
  twistNeck(engine, head)
  // This is the record's own vector, so the next call changes it.
  return joints[neckN]
}

/** A neck never leaves its base, nor reaches the head, from behind. */
function towardHead(direction: Vector3, toHead: Vector3): Vector3 {
  // Works in place, hence the copies passed in. At −0.5 it adds 0.7 of `toHead`, which leaves 0.2
  // along it before normalizing.
  const along = direction.dot(toHead)
  return along < 0.2 ? direction.addScaledVector(toHead, 0.2 - along).normalize() : direction
}

/** Spreads the head's turn over the neck, and places its bones. */
function twistNeck(engine: BirdEngine, head: Quaternion): void {
  const { cfg, neck, bones } = engine
  const { joints, directions, sides, stretch } = neck
  const last = cfg.neckN - 1
  const headSide = tmpVec()
    .copy(AXIS_X as Vector3)
    .applyQuaternion(head)
    .projectOnPlane(directions[last])
  const across = tmpVec().crossVectors(sides[last], headSide).dot(directions[last])
  const twist = Math.atan2(across, sides[last].dot(headSide))
  const thin = 1 - (cfg.shape?.neck ?? 0) * clamp(engine.shapeW.x, 0, 1)
  for (let at = 0; at <= last; at++) {
    // With three bones they take 1/4, 1/2 and 3/4 of the twist; the last quarter falls between
    // neck and head.
    const turn = (twist * (at + 1)) / (cfg.neckN + 1)
    const side = sides[at].applyQuaternion(tmpQuatAxisAngle(directions[at], turn))
    // A stretched bone thins: at 1.2 its width is about 0.94. The floor under `stretch` keeps this
    // power finite.
    const width = stretch[at] ** -0.35 * thin
    aimBirdBone(engine, bones.neck[at], joints[at], directions[at], side, tmpVec(width, stretch[at], width))
  }
}
