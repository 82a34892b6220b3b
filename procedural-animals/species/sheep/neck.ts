import { Vector3 } from 'three'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { tmpQuat, tmpQuatAxisAngle, tmpQuatCopy, tmpVec, UP } from '../../core/motion/scratch.ts'
import { clamp, TAU } from '../../core/scalar.ts'
import { bonePose, swingBones } from '../../kit/behaviour.ts'

const HEAD = ['head', 'jaw', 'earL', 'earR']
const UPPER_NECK = ['neck2', ...HEAD]
const WHOLE_NECK = ['neck1', ...UPPER_NECK]

/** A head that turns takes the neck along: it curves toward where the sheep looks, and the head keeps its direction. */
export function curveNeck(engine: QuadrupedEngine): void {
  const { head, neck1, neck2 } = engine.bone
  if (!head || !neck1 || !neck2) return
  const turn = turnOnNeck(engine) * uprightness(engine)
  if (Math.abs(turn) <= 0.0001) return
  const swing = (bones: readonly string[], pivot: Vector3, share: number) =>
    swingBones(engine, bones, pivot, tmpQuatAxisAngle(UP as Vector3, share * turn))
  swing(WHOLE_NECK, placeOf(neck1), 0.22)
  swing(UPPER_NECK, placeOf(neck2), 0.42)
  swing(HEAD, placeOf(head), -0.64)
}

type Bone = QuadrupedEngine['bone'][string]
const placeOf = ({ matrixWorld }: Bone): Vector3 => tmpVec().setFromMatrixPosition(matrixWorld)

/** How far the head is turned about the upper neck, in radians. */
function turnOnNeck({ bone, bindQ, J }: QuadrupedEngine): number {
  const fromRest = (name: string) =>
    tmpQuatCopy(bonePose(bone[name]).rotation).multiply(tmpQuat().copy(bindQ[name]).invert())
  const turn = fromRest('neck2').invert().multiply(fromRest('head'))
  const axis = tmpVec().subVectors(J.occiput, J.neckMid).normalize()
  const angle = 2 * Math.atan2(turn.x * axis.x + turn.y * axis.y + turn.z * axis.z, turn.w)
  return angle > Math.PI ? angle - TAU : angle < -Math.PI ? angle + TAU : angle
}

/** A hanging or lying head turns alone. */
function uprightness({ bone }: QuadrupedEngine): number {
  const neck = placeOf(bone.head).sub(placeOf(bone.neck2))
  const upright = clamp((neck.y / Math.max(neck.length(), 1e-6) - 0.25) / 0.45, 0, 1)
  return upright * upright * (3 - 2 * upright)
}
