/*
 * Poses the tongue by writing its world matrix straight from the wishes in the frog's state.
 * `poseTongue` folds it out, swings it toward the point that `reachPoint` picks and then stretches
 * it. `tongueTip` reads the same matrix back, so its answer is as fresh as the last pose written.
 */
import { Vector3 } from 'three'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { tmpQuatAxisAngle, tmpVec } from '../../core/motion/scratch.ts'
import { clamp, smoothstep } from '../../core/scalar.ts'
import { boneAxis, bonePose } from '../../kit/behaviour.ts'
import { frogOf } from './state.ts'

const restLength = ({ J }: QuadrupedEngine): number => J.tongueBase.distanceTo(J.tongueTip)

/** Where it strikes: a new vector, for events. */
export function tongueTip(engine: QuadrupedEngine): Vector3 {
  const { matrixWorld } = engine.bone.tongue
  // Not normalized: the column carries the bone's stretch, so rest length times this vector
  // reaches the stretched tip.
  const along = tmpVec().setFromMatrixColumn(matrixWorld, 1)
  return new Vector3().setFromMatrixPosition(matrixWorld).addScaledVector(along, restLength(engine))
}

/** Folds the tongue out of the mouth, turns it toward what it aims at, and stretches it. */
export function poseTongue(engine: QuadrupedEngine): void {
  const { tongue } = engine.bone
  const { flip, stretch } = frogOf(engine).wants
  if (!tongue || (flip <= 0.0001 && stretch <= 0.0001)) return
  const length = restLength(engine)
  const across = boneAxis(tongue, 0)
  const { position: root, rotation } = bonePose(tongue)
  // A flip of 1 is half a turn.
  rotation.premultiply(tmpQuatAxisAngle(across, flip * Math.PI))

  const reach = reachPoint(engine, root, 2.2 * length).sub(root)
  // The swing waits until the tongue is half folded out, and is complete from 0.95 on.
  const swings = smoothstep(0.5, 0.95, flip)
  if (swings > 0) {
    const along = tmpVec(0, 1, 0).applyQuaternion(rotation)
    const hinge = tmpVec().crossVectors(along, reach)
    // A tongue already in line with its goal gives no hinge, and a zero vector can't serve as an
    // axis.
    if (hinge.length() < 1e-6) hinge.copy(across)
    const angle = Math.min(along.angleTo(reach), 1) * swings
    rotation.premultiply(tmpQuatAxisAngle(hinge.normalize(), angle))
  }
  // From 0 to 0.9, so a near goal never shortens the tongue. A goal 1.5 lengths away gives 0.5,
  // and at full stretch the tongue is 1.5 times as long, and thinner.
  const longer = clamp(reach.length() / length, 1, 1.9) - 1
  const scale = tmpVec(1 - 0.25 * stretch, 1 + longer * stretch, 1 - 0.2 * stretch)
  tongue.matrixWorld.compose(root, rotation, scale)
}

/** Ahead and down, or toward the aim if that lies about there; never in the ground. */
function reachPoint(engine: QuadrupedEngine, root: Vector3, far: number): Vector3 {
  const { headPose, cfg } = engine
  const { aim, aims } = frogOf(engine).wants
  const ahead = tmpVec(0, 0, 1).applyQuaternion(headPose.quaternion)
  // A raised head counts as level, so the tongue still leaves slightly downward.
  ahead.y = Math.min(ahead.y, 0) - 0.25
  ahead.normalize()
  const point = tmpVec().copy(root).addScaledVector(ahead, far)
  if (aims) {
    const toAim = tmpVec().subVectors(aim, root).normalize()
    // An aim more than about 70 degrees off `ahead` is ignored; within about 45 degrees it is
    // taken fully.
    point.lerp(aim, smoothstep(0.35, 0.7, ahead.dot(toAim)))
  }
  point.y = Math.max(point.y, engine.terrainH(point.x, point.z) + 0.009 * cfg.s)
  return point
}
